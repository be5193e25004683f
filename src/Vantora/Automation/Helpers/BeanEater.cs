using Vantora.Automation.Routines;
using Vantora.Client;

namespace Vantora.Automation.Helpers;

/// <summary>Eats a bean when life or KI runs low, and also every so many seconds if the player wants that.</summary>
internal sealed class BeanEater(GameClient client)
{
    public IEnumerable<Wait> Work()
    {
        while (true)
        {
            if (IsTime || IsLow)
                client.WorldScreen.Beans.Use(isByItself: true);
            yield return Wait.Seconds(1);
        }
    }

    private bool IsTime => client.Settings.BeanSeconds.Value is var seconds and > 0 && client.WorldScreen.Beans.SinceLastUse >= seconds * 1000L;

    private bool IsLow
    {
        get
        {
            var (life, settings) = (client.MyChar.Vitals, client.Settings);
            return !client.MyChar.IsDead
                && (life.Hp < life.MaxHp * settings.BeanHpPercent.Value / 100 || life.Ki < life.MaxKi * settings.BeanKiPercent.Value / 100);
        }
    }
}
