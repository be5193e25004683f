using Vantora.Automation.Routines;
using Vantora.Client;

namespace Vantora.Automation.Fighting;

/// <summary>Eats a bean whenever a character that fights by itself has lost half of its life or KI.</summary>
internal static class Refresher
{
    private const double Pause = 2;

    public static IEnumerable<Wait> Work(GameClient client)
    {
        var me = client.MyChar;
        while (true)
        {
            bool isWeak = !me.IsDead && (me.Vitals.Hp < me.Vitals.HpMax / 2 || me.Vitals.Mp < me.Vitals.MpMax / 2);
            yield return isWeak && me.UseBean() ? Wait.Seconds(Pause) : Wait.Seconds(0.1);
        }
    }
}
