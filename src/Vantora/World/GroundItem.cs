using Vantora.Core;
using Vantora.Data;

namespace Vantora.World;

/// <summary>Something that lies on the ground, falls there, or flies to whoever picked it up.</summary>
/// <param name="client">Whose map it is on.</param>
/// <param name="ownerId">Who may pick it up first.</param>
/// <param name="itemMapId">Its number on the map.</param>
/// <param name="templateId">What it is.</param>
/// <param name="x">Its place.</param>
/// <param name="y">Its place.</param>
/// <param name="extra">Belongs to items of <see cref="OwnerWithExtra"/>.</param>
internal sealed class GroundItem(GameClient client, int ownerId, int itemMapId, int templateId, int x, int y, int extra = 0) : IWorldObject
{
    /// <summary>Stands for nobody; one more value follows in messages.</summary>
    public const int OwnerWithExtra = -2;

    public int OwnerId { get; } = ownerId;
    public int ItemMapId { get; } = itemMapId;
    public int Extra { get; } = extra;
    public ItemDefinition? Definition { get; set; } = client.Data.Items.Get(templateId);
    public int X { get; set; } = x;
    public int Y { get; set; } = y;
    public int Width => 20;
    public int Height => 20;
}
