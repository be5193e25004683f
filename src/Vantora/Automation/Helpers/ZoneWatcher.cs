using Vantora.Automation.Routines;
using Vantora.Client;

namespace Vantora.Automation.Helpers;

/// <summary>Keeps the numbers of players in the list of zones up to date.</summary>
internal static class ZoneWatcher
{
    public static IEnumerable<Wait> Work(GameClient client)
    {
        while (true)
        {
            if (!client.World.Map.IsOwnHome)
                client.Requests.RequestZoneList();
            yield return Wait.Seconds(1);
        }
    }
}
