using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;

namespace Vantora.World.Hud;

/// <summary>A lucky number: its digits turn ever slower and stop one after the other; then the server's word on it is shown.</summary>
internal sealed class NumberRoll(GameClient client)
{
    private const int SlowestTurn = 15, LastTurn = 10, TicksAtEnd = 100, LongestMs = 20_000;
    private const int Height = 35, Highest = 52;
    private const int Stopped = -1;

    private Wheel[] _wheels = [];
    private char[] _text = [];
    private string _result = "";
    private int _turning, _ticksLeft;
    private long _end;

    public bool IsShown => _ticksLeft > 0;

    public int Bottom => IsShown ? Top + Height : client.WorldScreen.Hud.Banner.Bottom;

    private int Top => Math.Max(Highest, client.WorldScreen.Hud.Banner.Bottom);

    public ReadOnlySpan<char> Text => _text;

    public void Start(string digits, string result)
    {
        _wheels = [.. digits.Select(digit => new Wheel { Target = char.IsAsciiDigit(digit) ? digit - '0' : 0, Shown = client.Random.Next(10), Delay = 1 })];
        _text = [.. Enumerable.Repeat(' ', 2 * digits.Length)];
        (_result, _turning, _ticksLeft, _end) = (result, 0, TicksAtEnd, client.Clock.Now + LongestMs);
    }

    public void Update()
    {
        if (!IsShown)
            return;
        if (client.Clock.Now > _end)
        {
            foreach (ref var wheel in _wheels.AsSpan())
                (wheel.Shown, wheel.Delay) = (wheel.Target, Stopped);
            _turning = _wheels.Length;
        }

        if (_turning < _wheels.Length)
            Turn();
        else if (--_ticksLeft == 0)
            Finish();
        for (int i = 0; i < _wheels.Length; i++)
            _text[2 * i] = (char)('0' + _wheels[i].Shown);
    }

    public void Paint(DrawContext g)
    {
        if (!IsShown)
            return;
        client.Canvas.Frames.PaintLacquerFrame(g, new Box(20, Top, 95, Height));
        client.Fonts.SmallWhite.DrawString(g, Texts.LuckyNumber, 68, Top + 4, TextAlign.Center);
        client.Fonts.SmallWhite.DrawString(g, _text, 68, Top + 18, TextAlign.Center);
    }

    private void Turn()
    {
        ref var next = ref _wheels[_turning];
        if (next.Delay != SlowestTurn)
        {
            if (client.Canvas.TickCount % 5 == 0)
                next.Delay++;
        }
        else if (next.Shown == next.Target)
        {
            next.Delay = Stopped;
            _turning++;
        }
        else if (next.Shown + 1 == next.Target)
        {
            next.Extra = LastTurn;
        }

        foreach (ref var wheel in _wheels.AsSpan())
        {
            if (wheel.Delay == Stopped || ++wheel.Ticks <= wheel.Delay + wheel.Extra)
                continue;
            wheel.Ticks = 0;
            wheel.Shown = (wheel.Shown + 1) % 10;
        }
    }

    private void Finish()
    {
        client.WorldScreen.Hud.Banner.Set("");
        client.Canvas.NoticeTicker.AddNotice(_result);
    }

    private struct Wheel
    {
        public int Target, Shown, Ticks, Extra;

        /// <summary>Ticks for one digit.</summary>
        public int Delay;
    }
}
