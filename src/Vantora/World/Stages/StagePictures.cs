using Vantora.Draw;

namespace Vantora.World.Stages;

/// <summary>What the collection of cards is painted with.</summary>
internal sealed class CardPictures(Images images)
{
    public TextureImage? Frame { get; } = images.Load("radar/0");

    /// <summary>How much of the collection the player has: the empty bar, and the full one.</summary>
    public TextureImage? CollectedFrame { get; } = images.Load("radar/20");
    public TextureImage? Collected { get; } = images.Load("radar/21");

    /// <summary>How far a card is, and how rare.</summary>
    public TextureImage? EmptyGauge { get; } = images.Load("radar/22");
    public TextureImage? Gauge { get; } = images.Load("radar/19");
    public TextureImage?[] Ranks { get; } = [.. Enumerable.Range(7, 7).Select(i => images.Load($"radar/{i}"))];

    public TextureImage? EmptyPlace { get; } = images.Load("radar/3");
    public TextureImage? ChosenShadow { get; } = images.Load("radar/4");
    public TextureImage? CardFrames { get; } = images.Load("radar/17");

    /// <summary>Over a card that the player doesn't have yet.</summary>
    public TextureImage? Veil { get; } = images.Load("radar/5");
    public TextureImage? Sparkle { get; } = images.Load("radar/23");
    public TextureImage? Scroll { get; } = images.Load("radar/18");

    public TextureImage?[] Buttons { get; } = [images.Load("radar/16"), images.Load("radar/6"), images.Load("radar/15")];
    public TextureImage? FilterIsOn { get; } = images.Load("radar/14");
    public TextureImage? Back { get; } = images.Load("radar/1");
    public TextureImage? On { get; } = images.Load("radar/2");
}

/// <summary>What the lantern draw is painted with.</summary>
internal sealed class LanternPictures(Images images)
{
    public TextureImage?[] Lanterns { get; } = [images.Load("lanterns/jade"), images.Load("lanterns/violet"), images.Load("lanterns/pink"), images.Load("lanterns/gold")];

    /// <summary>What comes out of an open one.</summary>
    public TextureImage? Light { get; } = images.Load("lanterns/light");
    public TextureImage? Petal { get; } = images.Load("lanterns/petal");

    /// <summary>The light in the player's hand, and its beam.</summary>
    public TextureImage? Burst { get; } = images.Load("e/e_0");
    public TextureImage? Beam { get; } = images.Load("e/e_1");

    public TextureImage? Rays { get; } = images.Load("lanterns/rays");
    public TextureImage? Sparkle { get; } = images.Load("radar/23");

    public TextureImage? Gold { get; } = images.Load("mainImage/imgMoney");
    public TextureImage? Gem { get; } = images.Load("mainImage/imgDiamond");
    public TextureImage? Ruby { get; } = images.Load("mainImage/luongkhoa");
    public TextureImage? Ticket { get; } = images.Load("mainImage/ticket12");

    public TextureImage? GoOn { get; } = images.Load("e/nut2");
    public TextureImage? GoAway { get; } = images.Load("e/nut3");
    public TextureImage? StartAutomatic { get; } = images.Load("mainImage/auto");
    public TextureImage? StopAutomatic { get; } = images.Load("mainImage/auto1");
}

/// <summary>What the gem cave is painted with.</summary>
internal sealed class CavePictures(Images images)
{
    public TextureImage? Frame { get; } = images.Load("dongngoc/bg_khung");
    public TextureImage? Title { get; } = images.Load("dongngoc/title");
    public TextureImage? Exit { get; } = images.Load("dongngoc/exit");

    /// <summary>The cave by its level.</summary>
    public TextureImage?[] Backdrops { get; } = [.. Enumerable.Range(0, 3).Select(i => images.Load($"dongngoc/bg_{i}"))];
    public TextureImage?[] Places { get; } = [.. Enumerable.Range(0, 5).Select(i => images.Load($"dongngoc/item_{i}"))];

    /// <summary>By colour, each in all its shapes.</summary>
    public TextureImage?[] Gems { get; } =
        [images.Load("dongngoc/gem_green"), images.Load("dongngoc/gem_blue"), images.Load("dongngoc/gem_gold"), images.Load("dongngoc/gem_violet"), images.Load("dongngoc/gem_red")];

    public TextureImage? Sparkle { get; } = images.Load("radar/23");

    /// <summary>A gem described, and the button that takes it out.</summary>
    public TextureImage? Detail { get; } = images.Load("dongngoc/bgpopup");
    public TextureImage? TakeOut { get; } = images.Load("dongngoc/getoutpopup");
}
