using Vantora.Client;

namespace Vantora.Net;

/// <summary>Starts the server that the program brings along, and finds another port for it where somebody else listens on its own.</summary>
internal sealed class OwnServer(GameClient client)
{
    /// <summary>How much higher the next port is that is tried when another program has taken one.</summary>
    private const int PortDetour = 10_000;
    private const int MostPorts = 5;

    /// <summary>Nobody listens there, so a connect fails at once.</summary>
    private const int NoPort = 0;

    /// <summary>The own server says its first word at once. Who listens in its place and is silent for so long is somebody else.</summary>
    private const int LongestSilence = 5_000;

    private int _detours;

    /// <summary>The port has refused once. That may have been a server that was just ending, and a new one can take its place.</summary>
    private bool _isRefused;
    private long? _answerDue;

    /// <summary>Why it couldn't start.</summary>
    public string? Trouble { get; private set; }

    /// <summary>It should have said something by now.</summary>
    public bool IsSilent => client.Clock.Now >= _answerDue;

    /// <summary>Another connect begins, perhaps to another server.</summary>
    public void Forget() => (Trouble, _answerDue) = (null, null);

    /// <summary>Returns the port where it listens. When it can't start, the connect fails and the player hears why.</summary>
    public int Start(int port)
    {
        _answerDue = client.Clock.Now + LongestSilence;
        try
        {
            return client.App.Machine.StartLocalServer(port + _detours * PortDetour);
        }
        catch (Exception e)
        {
            _answerDue = null;
            client.Log.Failure("Starting the own server", e);
            Trouble = $"{Texts.OwnServerFailed}: {e.Message}";
            return NoPort;
        }
    }

    /// <summary>The server has said its first word.</summary>
    public void OnAnswered() => (_answerDue, _isRefused) = (null, false);

    /// <summary>
    /// A connect was refused, or the line ended. The own server does neither before its first word: something else has its port, and
    /// the next connect looks elsewhere. False when the player has to be told.
    /// </summary>
    public bool TryElsewhere()
    {
        if (_answerDue is null)
            return false;
        _answerDue = null;
        _isRefused = !_isRefused;
        return _isRefused || TakeNextPort();
    }

    /// <summary>False when all have been tried: it begins anew with the first.</summary>
    public bool TakeNextPort() => (_detours = (_detours + 1) % MostPorts) != 0;
}
