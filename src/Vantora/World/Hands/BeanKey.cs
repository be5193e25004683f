using Vantora.Client;
using Vantora.Core;

namespace Vantora.World.Hands;

/// <summary>Eats a bean from the bag. The next one has to wait.</summary>
internal sealed class BeanKey(GameClient client)
{
    public const int CooldownMs = 10_000;

    private long _lastUse = long.MinValue / 2;
    private bool _hasToldLack;

    public long SinceLastUse => client.Clock.Now - _lastUse;

    public long CooldownLeft => CooldownMs - SinceLastUse;

    /// <param name="isByItself">Nobody has pressed anything: once is enough to say that there are no beans.</param>
    public void Use(bool isByItself = false)
    {
        var me = client.MyChar;
        if (CooldownLeft > 0 || me.Holds is { StopsMotion: true } or { IsLocked: true })
            return;
        if (!me.UseBean())
        {
            if (me.IsDead || (isByItself && _hasToldLack))
                return;
            _hasToldLack = true;
            client.Canvas.NoticeTicker.AddNotice(Texts.NoPillsLeft);
            return;
        }

        _hasToldLack = false;
        _lastUse = client.Clock.Now;
        client.World.Effects.ShowRefreshment(me);
        client.Sounds.Play(Cue.Refreshment);
    }
}
