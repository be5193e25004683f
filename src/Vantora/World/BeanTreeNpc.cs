using Vantora.Core;

namespace Vantora.World;

/// <summary>The tree at home that grows beans, and drops them at harvest.</summary>
internal sealed partial class BeanTreeNpc(GameClient client, int x, int y, int avatarId) : Npc(client, BeanTree, x, y, avatarId)
{
    public int TreeImageId { get; private set; }
    public int BeanCount { get; private set; }
    public int BeanMax { get; private set; }
    public bool IsUpgrading { get; private set; }

    /// <summary>Seconds until the next bean, or until the end of an upgrade.</summary>
    public int Countdown { get; private set; }
}
