using Vantora.Client;

namespace Vantora.World;

/// <summary>Tells the server after every hundred moves how long they took.</summary>
internal sealed class MoveRate(GameClient client)
{
    private const int MovesPerReport = 100;

    private int _count;
    private long _start;

    public void Count()
    {
        if (_count++ == 0)
            _start = client.Clock.Now;
        if (_count < MovesPerReport)
            return;
        _count = 0;
        client.Requests.SendMoveRateReport((int)((client.Clock.Now - _start) / 1000));
    }
}
