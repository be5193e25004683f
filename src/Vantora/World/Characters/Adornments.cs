using Vantora.Core;

namespace Vantora.World.Characters;

/// <summary>What surrounds a character's figure: light, hats, titles, effects. -1 stands for none.</summary>
internal sealed partial class Adornments
{
    public int AuraId { get; set; } = -1;

    /// <summary>Light at the feet.</summary>
    public int AuraId2 { get; set; } = -1;
    public int SetEffectId { get; set; } = -1;
    public int HatId { get; set; } = -1;

    /// <summary>Small image in lists of characters; -1 draws the head.</summary>
    public int ListIconId { get; set; } = -1;

    /// <summary>The signs of a known player beside the name.</summary>
    public bool ShowTitleA { get; set; }
    public bool ShowTitleB { get; set; }

    /// <summary>Marked names, written in colours of their own.</summary>
    public bool NameStyleA { get; set; }
    public bool NameStyleB { get; set; }

    /// <summary>False while somebody stands so near that the names would cover each other.</summary>
    public bool ShowName { get; set; } = true;
}
