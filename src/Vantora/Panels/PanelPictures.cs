using Vantora.Draw;

namespace Vantora.Panels;

/// <summary>Pictures that the panel's frame and all its pages share. They load when a panel is opened for the first time.</summary>
internal sealed class PanelPictures(Images images)
{
    public TextureImage? Frame { get; } = images.Load("mainImage/bgmenu");
    public TextureImage? Header { get; } = images.Load("mainImage/bgthongtinnhanvat");
    public TextureImage? TitleStrip { get; } = images.Load("mainImage/otabkhongmenu");
    public TextureImage? Tab { get; } = images.Load("mainImage/otabmenu");
    public TextureImage? OpenTab { get; } = images.Load("mainImage/otabmenu1");
    public TextureImage? Cross { get; } = images.Load("mainImage/btX");

    public TextureImage? Money { get; } = images.Load("mainImage/bgmoney");
    public TextureImage? Gold { get; } = images.Load("mainImage/imgMoney");
    public TextureImage? Gem { get; } = images.Load("mainImage/imgDiamond");
    public TextureImage? Ruby { get; } = images.Load("mainImage/luongkhoa");
    public TextureImage? SpiritStone { get; } = images.Load("mainImage/linhthach");

    /// <summary>Rows to read, and rows to press.</summary>
    public TextureImage? Paper { get; } = images.Load("mainImage/tab");
    public TextureImage? ChosenPaper { get; } = images.Load("mainImage/tab1");
    public TextureImage? Lacquer { get; } = images.Load("mainImage/bgname");
    public TextureImage? ChosenLacquer { get; } = images.Load("mainImage/bgname1");
    public TextureImage? Cell { get; } = images.Load("mainImage/otabshop");

    /// <summary>Behind somebody who is shown; his feet are 41 below its upper edge.</summary>
    public TextureImage? Stage { get; } = images.Load("mainImage/ui-stage");

    public TextureImage? MoreBeside { get; } = images.Load("mainImage/arrow3");
}
