namespace Vantora.Data;

/// <summary>A kind of thing that stands about on maps.</summary>
/// <param name="ImageId">Its picture; -1 for none.</param>
/// <param name="Layer">Among the other things of the map: 1 lies farthest back.</param>
/// <param name="OffsetX">From the corner of its tile to that of the picture.</param>
/// <param name="OffsetY">As <paramref name="OffsetX"/>, downwards.</param>
internal sealed record DecorationTemplate(int ImageId, int Layer, int OffsetX, int OffsetY);

/// <summary>What tiles do: the given flags hold for the tiles with these numbers.</summary>
internal sealed record TileFlags(int Flags, int[] Tiles);
