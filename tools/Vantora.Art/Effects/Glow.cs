namespace Vantora.Art.Effects;

/// <summary>The tones of one light, from its faint edge to its core.</summary>
internal sealed record Glow(string Edge, string Strong, string Pale, string Core)
{
    public static readonly Glow Jade = new("#1F7A6B", "#5FCFA4", "#D9FFF0", "#FFFDF5");
    public static readonly Glow Gold = new("#D98A2B", "#F7C04A", "#FFE9A0", "#FFFDF5");
    public static readonly Glow Fire = new("#C5362F", "#F0684B", "#F7C04A", "#FFE9A0");
    public static readonly Glow Ice = new("#3B8FD9", "#6FC4F2", "#9BDBFF", "#FFFDF5");
    public static readonly Glow Violet = new("#6F5A9A", "#9A6BE8", "#B79BDC", "#F3E6FF");
    public static readonly Glow Lotus = new("#B5566E", "#F3A6B4", "#FFDDE0", "#FFFDF5");
    public static readonly Glow Leaf = new("#3F8E6C", "#86C672", "#B4DE7C", "#FFFDF5");
    public static readonly Glow Dust = new("#CDB587", "#E5D8BB", "#F4EBD6", "#FFFDF5");
    public static readonly Glow Smoke = new("#8795A8", "#C9D3DA", "#F4EBD6", "#FFFDF5");
}
