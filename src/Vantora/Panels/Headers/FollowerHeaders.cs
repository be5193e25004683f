using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.World.Characters;

namespace Vantora.Panels.Headers;

/// <summary>How strong a pet or companion is.</summary>
internal sealed class FollowerPowerHeader(GameClient client, Func<GameClient, Follower> who) : PanelHeader(client)
{
    private const int BarX = 100, BarY = 41;

    private readonly StaminaBar _stamina = new(client);

    private Follower Who => who(Client);

    protected override int Portrait => Who.Look.AvatarId;

    protected override int State => HashCode.Combine(Who.Power, Who.LevelText, Who.Vitals.Damage, Who.Vitals.MaxStamina, Who.Look.HeadId);

    protected override void Write()
    {
        Line($"{Texts.Spirit}: {Texts.FormatGrouped(Who.Power)}", 4, Gold);
        if (Who.Power > 0)
            Line(Who.LevelText, 16, Gold);
        if (Who.Vitals.Damage > 0)
            Line($"{Texts.Damage}: {Texts.FormatBigNumber(Who.Vitals.Damage)}", 27, Gold);
        if (Who.Vitals.MaxStamina > 0)
            Line(Texts.Stamina, 38, Gold);
    }

    public override void Paint(DrawContext g, in Box place)
    {
        base.Paint(g, place);
        _stamina.Paint(g, Who.Vitals, place.X + BarX, BarY);
    }
}

/// <summary>How a pet or companion is, and a last line that belongs to the page.</summary>
internal sealed class FollowerStateHeader(GameClient client, Func<GameClient, Follower> who, Func<Follower, string> lastLine) : PanelHeader(client)
{
    private Follower Who => who(Client);

    protected override int Portrait => Who.Look.AvatarId;

    protected override int State
    {
        get
        {
            var v = Who.Vitals;
            return HashCode.Combine(HashCode.Combine(v.Hp, v.MaxHp, v.Ki, v.MaxKi), v.Critical, v.Defence, Who.Potential, Who.Behaviour, Who.Look.HeadId);
        }
    }

    protected override void Write()
    {
        var v = Who.Vitals;
        Line($"HP: {Texts.FormatBigNumber(v.Hp)}/{Texts.FormatBigNumber(v.MaxHp)}", 4, White);
        Line($"MP: {Texts.FormatBigNumber(v.Ki)}/{Texts.FormatBigNumber(v.MaxKi)}", 16, White);
        Line($"{Texts.Critical}: {v.Critical}   {Texts.Armour}: {v.Defence}", 27, Gold);
        Line(lastLine(Who), 38, Gold);
    }
}
