using Vantora.Automation.Routines;
using Vantora.Client;

namespace Vantora.Automation.Helpers;

/// <summary>Gets the player up again where he fell.</summary>
internal sealed class Reviver(GameClient client)
{
    /// <summary>Whoever falls here has lost, and leaves.</summary>
    private const int DuelMap = 130;

    private bool IsDown => client.MyChar.IsDead || client.MyChar.Vitals is { Hp: <= 0, HpMax: > 0 };

    public IEnumerable<Wait> Work()
    {
        bool hasToldPrice = false;
        while (true)
        {
            yield return Wait.For(() => IsDown && client.World.Map.MapId != DuelMap);
            yield return Wait.Seconds(1);
            if (!IsDown)
                continue;
            client.Requests.SendRevive();
            // Without gems the server refuses, and would refuse again.
            int gems = client.Player.Purse.TotalGems;
            if (gems == 0)
            {
                yield return Wait.For(() => !IsDown || client.Player.Purse.TotalGems != gems);
            }
            else if (!hasToldPrice)
            {
                client.Automation.Tell("Tự động hồi sinh tốn 1 ngọc mỗi lần. Chat ahs để tắt.");
                hasToldPrice = true;
            }
        }
    }
}
