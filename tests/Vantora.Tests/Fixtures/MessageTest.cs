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
    protected void Pass(int milliseconds)
    {
        for (int i = 0; i < milliseconds; i += 20)
        {
            Machine.Milliseconds += 20;
            _app.RunFrame();
        }
    }

    protected static string Text(string text) => $"{System.Text.Encoding.UTF8.GetByteCount(text):X4}{Convert.ToHexString(System.Text.Encoding.UTF8.GetBytes(text))}";
}
