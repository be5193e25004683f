using Vantora.Client;

namespace Vantora.Panels.Headers;

/// <summary>What the player's character can do: life, KI, strength and defence.</summary>
internal sealed class StatsHeader(GameClient client) : PanelHeader(client)
{
    protected override int State
    {
        get
        {
            var v = Client.MyChar.Vitals;
            return HashCode.Combine(v.Hp, v.MaxHp, v.Ki, v.MaxKi, v.Damage, v.Defence, v.Critical);
        }
    }

    protected override void Write()
    {
        var v = Client.MyChar.Vitals;
        Line($"HP: {Texts.FormatBigNumber(v.Hp)} / {Texts.FormatBigNumber(v.MaxHp)}", 2, White);
        Line($"KI: {Texts.FormatBigNumber(v.Ki)} / {Texts.FormatBigNumber(v.MaxKi)}", 14, Gold);
        Line($"Sức đánh: {Texts.FormatBigNumber(v.Damage)}", 26, Gold);
        Line($"Giáp: {Texts.FormatBigNumber(v.Defence)}, Chí mạng: {v.Critical}%", 38, Gold);
    }
}
