using Vantora.Client;
using Vantora.Draw;

namespace Vantora.World;

/// <summary>Pictures that much of the world shares, and those of the display over it. They load with the first map.</summary>
internal sealed class WorldPictures(GameClient client)
{
    public TextureImage? Shadow { get; } = client.Images.Load("mainImage/bong");
    public TextureImage? Flare { get; } = client.Images.Load("mainImage/flare");
    public TextureImage?[] Sparks { get; } = [client.Images.Load("e/sp0"), client.Images.Load("e/sp1"), client.Images.Load("e/sp2")];
    public TextureImage? DustRight { get; } = client.Images.Load("mainImage/move-1");
    public TextureImage? DustLeft { get; } = client.Images.Load("mainImage/move-3");
    public TextureImage? EyeGlow { get; } = client.Images.Load("redeye");
    public TextureImage? ClosedEyes { get; } = client.Images.Load("mainImage/mat-0");
    public TextureImage? ClosedGreenEyes { get; } = client.Images.Load("mainImage/mat-1");
    public TextureImage? BeanOnTree { get; } = client.Images.Load("mainImage/hatdau");

    /// <summary>Rings on the ground: two for the thing itself, one for the light that circles it.</summary>
    public TextureImage? RingBright { get; } = client.Images.Load("mainImage/itemaura1");
    public TextureImage? RingDim { get; } = client.Images.Load("mainImage/itemaura2");
    public TextureImage? RingLight { get; } = client.Images.Load("mainImage/itemaura3");

    /// <summary>Small marks over heads: arrows, and ten steps of life.</summary>
    public TextureImage? Marks { get; } = client.Images.Load("mainImage/mobHP");
    public TextureImage? WayArrow { get; } = client.Images.Load("mainImage/arrow3");
    public TextureImage? WayHand { get; } = client.Images.Load("mainImage/bantay");
    public TextureImage? BubbleTail { get; } = client.Images.Load("mainImage/gocnhon");

    /// <summary>The bar over characters and monsters, empty and in the colours of what is left.</summary>
    public TextureImage? EmptyLifeBar { get; } = client.Images.Load("mainImage/tm-xam");
    private TextureImage? LowLifeBar { get; } = client.Images.Load("mainImage/tm-do");
    private TextureImage? HalfLifeBar { get; } = client.Images.Load("mainImage/tm-vang");
    private TextureImage? FullLifeBar { get; } = client.Images.Load("mainImage/tm-xanh");

    /// <summary>The player's panel on the display, its bars, and what may look out from below it.</summary>
    public TextureImage? Panel { get; } = client.Images.Load("mainImage/panelnew");
    public TextureImage? Hp { get; } = client.Images.Load("mainImage/HPnew");
    public TextureImage? LostHp { get; } = client.Images.Load("mainImage/hpLostnew");
    public TextureImage? ShieldHp { get; } = client.Images.Load("mainImage/HPkhien");
    public TextureImage? Ki { get; } = client.Images.Load("mainImage/MPnew");
    public TextureImage? LostKi { get; } = client.Images.Load("mainImage/mpLostnew");
    public TextureImage? NoKi { get; } = client.Images.Load("mainImage/mpLost");
    public TextureImage? LabelPanel { get; } = client.Images.Load("mainImage/panel2");
    public TextureImage? LabelBar { get; } = client.Images.Load("mainImage/SP");
    public TextureImage? SmallPanel { get; } = client.Images.Load("mainImage/i_khung");
    public TextureImage? SmallBars { get; } = client.Images.Load("mainImage/i_hp");
    public TextureImage? DuelTime { get; } = client.Images.Load("mainImage/timeofisvs");

    public TextureImage? Chat { get; } = client.Images.Load("mainImage/chat");
    public TextureImage? LitChat { get; } = client.Images.Load("mainImage/chat2");
    public TextureImage? Menu { get; } = client.Images.Load("mainImage/menu");
    public TextureImage? HeldMenu { get; } = client.Images.Load("mainImage/menu1");
    public TextureImage? Skill { get; } = client.Images.Load("mainImage/buttonskill");
    public TextureImage? ChosenSkill { get; } = client.Images.Load("mainImage/buttonskill1");
    public TextureImage? SkillFlare { get; } = client.Images.Load("mainImage/buttonskillflare");
    public TextureImage? Bean { get; } = client.Images.Load("mainImage/Pea0");
    public TextureImage? PressedBean { get; } = client.Images.Load("mainImage/Pea1");

    /// <summary>The bean among the buttons round the thumb.</summary>
    public TextureImage? RoundBean { get; } = client.Images.Load("mainImage/Pea2");
    public TextureImage? PressedRoundBean { get; } = client.Images.Load("mainImage/Pea3");
    public TextureImage? FoldIcons { get; } = client.Images.Load("mainImage/OffItem");
    public TextureImage? UnfoldIcons { get; } = client.Images.Load("mainImage/ActiveItem");

    /// <summary>Over the world: the target's life, and ten small marks of how much life somebody has.</summary>
    public TextureImage? TargetPanel { get; } = client.Images.Load("mainImage/panelchar2");
    public TextureImage? TargetLife { get; } = client.Images.Load("mainImage/hpchar2");
    public TextureImage? TargetShield { get; } = client.Images.Load("mainImage/hpkhienchar2");
    public TextureImage? LifeMarks { get; } = client.Images.Load("mainImage/mobHP2");

    public TextureImage? MoreNotices { get; } = client.Images.Load("mainImage/arrowupnoti");
    public TextureImage? FewerNotices { get; } = client.Images.Load("mainImage/arrowdownnoti");

    public TextureImage? LifeBar(double percent) => percent switch
    {
        < 30 => LowLifeBar,
        < 60 => HalfLifeBar,
        _ => FullLifeBar,
    };
}
