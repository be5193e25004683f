using Vantora.Client;
using Vantora.Net;

namespace Vantora.Tests.Fixtures;

/// <summary>A client that gets messages byte by byte, as a server would write them, and is connected to nobody.</summary>
public abstract class MessageTest : IDisposable
{
    private readonly App _app;

    protected MessageTest()
    {
        _app = new App(Machine);
        Client.Servers.Adopt("Nobody:127.0.0.1:1:0,0,0");
        Client.Messages.Listener = null;
    }

    private protected HeadlessMachine Machine { get; } = new();
    private protected GameClient Client => _app.First;

    public virtual void Dispose()
    {
        _app.Close();
        Machine.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Handles a message: its command, then its fields, as hexadecimal digits.</summary>
    protected void Receive(string hex)
    {
        byte[] bytes = RawPeer.Bytes(hex);
        Client.Messages.Handle(new Message((sbyte)bytes[0], bytes[1..]));
    }

    /// <summary>Lets the game run for a while.</summary>
    /// <param name="milliseconds">How long.</param>
    /// <param name="step">What a frame lasts. Long ones cost far less.</param>
    protected void Pass(int milliseconds, int step = 20)
    {
        for (int i = 0; i < milliseconds; i += step)
        {
            Machine.Milliseconds += step;
            Machine.Graphics.Quads.Clear();
            _app.RunFrame();
        }
    }

    /// <summary>Reads what is written on the screen, and clicks there.</summary>
    protected void Press(string words)
    {
        Pass(400);
        Machine.Press(words);
        Pass(400);
    }

    protected static string Text(string text) => $"{System.Text.Encoding.UTF8.GetByteCount(text):X4}{Convert.ToHexString(System.Text.Encoding.UTF8.GetBytes(text))}";
}
