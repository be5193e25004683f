using Vantora.Core;
using Vantora.LocalServer.Pictures;

namespace Vantora.LocalServer.Data;

/// <summary>The things that stand about on maps: houses, trees, lanterns. decorations.json says how each lies on its tile.</summary>
internal sealed class Decorations(ContentFolder content)
{
    /// <summary>Clients move or mirror pictures with some of the lower numbers.</summary>
    private const int FirstImage = 300;

    private readonly DecorationEntry[] _table = content.Table("decorations.json", ContentJson.Default.DecorationEntryArray) ?? [];

    public void Write(DataWriter message)
    {
        // A template's number is its place in the list, so places without a drawing are filled.
        int count = _table.Select(d => d.Id + 1).DefaultIfEmpty(0).Max();
        message.WriteShort(count);
        for (int id = 0; id < count; id++)
        {
            var entry = Array.Find(_table, d => d.Id == id);
            message.WriteShort(entry is null ? -1 : FirstImage + id);
            message.WriteByte(entry?.Layer ?? 0);
            message.WriteShort(entry?.Dx ?? 0);
            message.WriteShort(entry?.Dy ?? 0);
            message.WriteByte(0);
        }
    }

    public byte[]? Picture(int image, int zoom) =>
        Array.Exists(_table, d => d.Id == image - FirstImage) ? content.Picture($"decoration/{image - FirstImage}", zoom) : null;

    internal sealed record DecorationEntry(int Id, int Layer, int Dx, int Dy);
}
