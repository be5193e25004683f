using Vantora.Client;
using Vantora.Core;
using Vantora.Data;
using Vantora.Net;
using Vantora.World.Characters.Looks;
using Vantora.World.Effects;

namespace Vantora.World.Characters.Casting;

/// <summary>A skill gives a character back life and KI each second, until it moves or uses another one.</summary>
internal sealed class Recovery(GameClient client, Char owner)
{
    private readonly SecondHand _second = new(client.Clock);

    /// <summary>Small animation that shows it.</summary>
    private int _effect;

    public bool IsOn { get; private set; }

    /// <summary>The player hasn't asked for it: he has to wait until the server ends it.</summary>
    public bool IsImposed { get; private set; }

    /// <summary>The player uses the skill: it begins or ends.</summary>
    public void Toggle()
    {
        if (IsOn)
        {
            End();
            return;
        }

        Begin(effect: 1);
        client.Requests.SendSkillState(SkillState.RecoveringOn);
    }

    /// <summary>The server says that it begins. It says so to the player, too, who has begun it himself.</summary>
    public void Show(int effect)
    {
        IsImposed |= owner.IsMe && !IsOn;
        Begin(effect);
    }

    /// <summary>The server says that it is over.</summary>
    public void Stop() => IsOn = IsImposed = false;

    /// <summary>The character does something else.</summary>
    public void End()
    {
        if (!IsOn)
            return;
        Stop();
        if (owner.IsMe)
            client.Requests.SendSkillState(SkillState.RecoveringOff);
    }

    public void Update()
    {
        if (!IsOn)
            return;
        owner.Pose = Pose.Gathering;
        if (client.Canvas.TickCount % 4 == 0)
            client.World.Effects.AddAt(_effect, owner.X, owner.Y + client.World.Background.GroundOffsetY, 1);
        if (owner.IsMe && _second.Advance())
            Recover();
    }

    private void Begin(int effect)
    {
        IsOn = true;
        _effect = Math.Max(1, effect);
        _second.Restart();
    }

    private void Recover()
    {
        var vitals = owner.Vitals;
        int percent = owner.Skills.Find(SkillTemplate.Recovering)?.EffectValue ?? 0;
        double hp = vitals.MaxHp * percent / 100, ki = vitals.MaxKi * percent / 100;
        vitals.Hp += hp;
        vitals.Ki += ki;
        int top = owner.Y - owner.Height - 20;
        if (vitals.Hp < vitals.MaxHp)
            client.World.Effects.Texts.Add($"+{Texts.FormatBigNumber(hp)} {Texts.Hp}", owner.X, top, FlyingTextColour.Hp);
        if (vitals.Ki < vitals.MaxKi)
            client.World.Effects.Texts.Add($"+{Texts.FormatBigNumber(ki)} {Texts.Ki}", owner.X, top, FlyingTextColour.Ki);
        client.Requests.SendSkillState(SkillState.Recovering);
    }
}
