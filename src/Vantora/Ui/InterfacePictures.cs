using Vantora.Draw;

namespace Vantora.Ui;

/// <summary>Pictures that every part of the interface uses. They load while the player sees the game's sign.</summary>
internal sealed class InterfacePictures(Images images)
{
    private const int SignFrames = 20;

    /// <summary>Behind the screens before the world, and while the client waits.</summary>
    public TextureImage? Backdrop { get; } = images.LoadUnscaled("logo/bgloading");
    public TextureImage? Logo { get; } = images.LoadUnscaled("logo/logo");

    /// <summary>For reading, and its twin in jade for what is chosen.</summary>
    public TextureImage? Paper { get; } = images.Load("mainImage/imgPopup");
    public TextureImage? ChosenPaper { get; } = images.Load("mainImage/imgPopup2");
    public TextureImage? Lacquer { get; } = images.Load("mainImage/bgdetail");
    public TextureImage? Bubble { get; } = images.Load("mainImage/khungchat");
    public TextureImage? ActiveField { get; } = images.Load("mainImage/khungchat1");
    public TextureImage? ClearField { get; } = images.Load("mainImage/er");
    public TextureImage? Button { get; } = images.Load("mainImage/login");
    public TextureImage? PressedButton { get; } = images.Load("mainImage/login1");
    public TextureImage? Card { get; } = images.Load("mainImage/btMenu1");
    public TextureImage? ChosenCard { get; } = images.Load("mainImage/btMenu2");
    public TextureImage? Arrow { get; } = images.Load("mainImage/arrow3");
    public TextureImage? Spinner { get; } = images.Load("mainImage/f");

    /// <summary>Its first nine by six units are the sign that there is more to scroll to, and <see cref="UnderSign"/> lies below that.</summary>
    public TextureImage? MoreSign { get; } = images.Load("mainImage/mobHP");
    public TextureImage? UnderSign { get; } = images.Load("mainImage/ui-list-more");

    /// <summary>The moving signs beside the names of known players.</summary>
    public TextureImage?[] BlueSign { get; } = [.. Enumerable.Range(0, SignFrames).Select(i => images.Find($"blue_ticks/tick_{i}"))];
    public TextureImage?[] RedSign { get; } = [.. Enumerable.Range(0, SignFrames).Select(i => images.Find($"red_ticks/tick_{i}"))];
}
