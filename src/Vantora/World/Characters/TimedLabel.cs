using Vantora.Client;
using Vantora.Core;

namespace Vantora.World.Characters;

/// <summary>A caption with two values that the server shows for some seconds.</summary>
internal sealed class TimedLabel(GameClient client, string text, int value, int max, int seconds)
{
    private readonly SecondHand _second = new(client.Clock);

    public string Caption { get; } = $"{text}:{value}/{max}";
    public int Value { get; } = value;
    public int Max { get; } = max;
    public int SecondsLeft { get; private set; } = seconds;

    public void Update()
    {
        if (SecondsLeft > 0 && _second.Advance())
            SecondsLeft--;
    }
}
