using Vantora.Automation.Routines;
using Vantora.Client;

namespace Vantora.Automation.Helpers;

/// <summary>Eats a bean when the pet is weak: it feels that, too.</summary>
internal sealed class PetFeeder(GameClient client)
{
    private const double Weak = 0.3;

    public IEnumerable<Wait> Work()
    {
        while (client.Pet.IsThere)
        {
            if (!client.Settings.ShowsPet.IsOn)
            {
                client.Requests.RequestPetInfo();
                client.Requests.RequestPetBaseValues();
            }

            if (IsWeak)
                client.WorldScreen.Beans.Use(isByItself: true);
            yield return Wait.Seconds(3);
        }

        client.Settings.AutoBeanForPet.IsOn = false;
        client.Canvas.NoticeTicker.AddNotice("Bạn không có Đạo Lữ");
    }

    private bool IsWeak
    {
        get
        {
            var life = client.Pet.Vitals;
            return !client.Pet.IsDead && (life.Stamina <= life.MaxStamina * 3 / 10 || life.Hp < life.MaxHp * Weak || life.Ki < life.MaxKi * Weak);
        }
    }
}
