using Vantora.Client;
using Vantora.Draw;

namespace Vantora.Automation.Bosses;

/// <summary>What the list of bosses is painted and written with.</summary>
internal sealed class BossListLook(GameClient client)
{
    public TextureImage? Frame { get; } = client.Images.Load("mainImage/bgmenuboss");
    public TextureImage? Back { get; } = client.Images.Load("mainImage/bgnenboss");
    public TextureImage? Cross { get; } = client.Images.Load("mainImage/btncloseboss");
    public TextureImage? Card { get; } = client.Images.Load("mainImage/ui-boss-card");
    public TextureImage? ChosenCard { get; } = client.Images.Load("mainImage/ui-boss-card-1");

    /// <summary>Where a boss stands while the player reads about it.</summary>
    public TextureImage? Stage { get; } = client.Images.Load("mainImage/ui-boss-stage");

    /// <summary>For a boss whose picture the server doesn't have.</summary>
    public TextureImage? Unknown { get; } = client.Images.Load("mainImage/thongtinboss");

    // On cards
    public GameFont Name { get; } = client.Fonts.Names(9, 0x0F4C4A);
    public GameFont OwnName { get; } = client.Fonts.Names(9, 0xC5362F);
    public GameFont Place { get; } = client.Fonts.Names(8, 0x3B5FA6);

    // In the description
    public GameFont Title { get; } = client.Fonts.Names(10, 0x7A1E25);
    public GameFont Rank { get; } = client.Fonts.Names(9, 0xB3701F);
    public GameFont WholePlace { get; } = client.Fonts.Names(9, 0x3B5FA6);
    public GameFont Sentence { get; } = client.Fonts.Sentences(7, 0x3A2018);
    public GameFont Button { get; } = client.Fonts.Names(10, 0x532905);
}
