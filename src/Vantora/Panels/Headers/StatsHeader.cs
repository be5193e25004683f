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
            return HashCode.Combine(v.Hp, v.HpMax, v.Ki, v.KiMax, v.Damage, v.Defense, v.Critical);
        }
    }

    protected override void Write()
    {
        var v = Client.MyChar.Vitals;
        Line($"HP: {Texts.FormatBigNumber(v.Hp)} / {Texts.FormatBigNumber(v.HpMax)}", 2, White);
        Line($"KI: {Texts.FormatBigNumber(v.Ki)} / {Texts.FormatBigNumber(v.KiMax)}", 14, Gold);
        Line($"Sức đánh: {Texts.FormatBigNumber(v.Damage)}", 26, Gold);
        Line($"Giáp: {Texts.FormatBigNumber(v.Defense)}, Chí mạng: {v.Critical}%", 38, Gold);
    }
}
