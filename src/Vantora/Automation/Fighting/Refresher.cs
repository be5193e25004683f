using Vantora.Automation.Routines;
using Vantora.Client;

namespace Vantora.Automation.Fighting;

/// <summary>
/// Keeps a character in shape that fights by itself: it eats a bean whenever it has lost half of its life or KI, and gets up from
/// a rest when its life is full.
/// </summary>
internal static class Refresher
{
    private const double Pause = 2;

    public static IEnumerable<Wait> Work(GameClient client)
    {
        var me = client.MyChar;
        while (true)
        {
            if (me.Recovery.IsOn && me.Vitals.Hp >= me.Vitals.MaxHp)
                me.Recovery.End();
            bool isWeak = !me.IsDead && (me.Vitals.Hp < me.Vitals.MaxHp / 2 || me.Vitals.Ki < me.Vitals.MaxKi / 2);
            int? heard = client.MainConnection.Link?.Received;
            if (isWeak && me.UseBean())
            {
                yield return Wait.Seconds(Pause);
                yield return Wait.For(() => client.MainConnection.Link?.Received != heard);   // a server that stalls takes all beans that it was asked for when it wakes
            }

            yield return Wait.Seconds(0.1);
        }
    }
}
