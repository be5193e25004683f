namespace Vantora.LocalServer.Pictures;

/// <summary>The bean tree as it grows: a picture for each size and the places of the beans on it.</summary>
internal sealed class BeanTreeArt
{
    private readonly (int Image, int[][] Beans)[] _sizes;

    public BeanTreeArt(ContentFolder content, SmallImages images)
    {
        var drawn = content.Table("beantrees.json", ContentJson.Default.DictionaryStringTreeEntry) ?? [];
        _sizes = [.. drawn.OrderBy(size => size.Key.Length).ThenBy(size => size.Key, StringComparer.Ordinal).Select(size => (images.Id(size.Value.Picture), size.Value.Beans))];
        if (_sizes.Length == 0)
            _sizes = [(images.Id("npc/cay-dau-1"), [[0, 0]])];
    }

    /// <param name="size">From 1; larger ones than are drawn look like the largest.</param>
    public (int Image, int[][] Beans) Get(int size) => _sizes[Math.Clamp(size, 1, _sizes.Length) - 1];

    internal sealed record TreeEntry(string Picture, int[][] Beans);
}
