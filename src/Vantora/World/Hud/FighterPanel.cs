using Vantora.Client;
using Vantora.Draw;

namespace Vantora.World.Hud;

/// <summary>A character's portrait with life and KI. On the right side everything is mirrored, and the bars fill toward the middle.</summary>
/// <param name="client">Whose display it is.</param>
/// <param name="isRight">It belongs to the opponent in a duel.</param>
internal sealed class FighterPanel(GameClient client, bool isRight)
{
    private const int BarStart = 55, BarWidth = 66, BarHeight = 10, HpTop = 19, KiTop = 34;

    private readonly ShownNumber _hp = new(client.Profile), _ki = new(client.Profile);

    /// <summary>How far a bar is filled: a value outside its range, or one without a maximum, leaves it empty or full.</summary>
    internal static int Fill(double value, double max, int width = BarWidth) => max > 0 ? (int)Math.Clamp(value * width / max, 0, width) : 0;

    /// <param name="g">Where to draw.</param>
    /// <param name="character">Whose values are shown.</param>
    /// <param name="inset">How far the panel stands from its side of the canvas.</param>
    public void Paint(DrawContext g, Char character, int inset)
    {
        var vitals = character.Vitals;
        var pictures = client.World.Pictures;
        bool isShielded = vitals.ShieldHp > 0;
        double hp = isShielded ? vitals.ShieldHp : vitals.Hp;
        g.DrawImage(pictures.Panel, At(g, inset), 0, isRight ? Anchor.Top | Anchor.Right : Anchor.TopLeft, isRight ? Transform.Mirror : Transform.None);
        PaintBar(g, pictures.LostHp, Fill(vitals.HpShown, vitals.MaxHp), inset, HpTop);
        PaintBar(g, isShielded ? pictures.ShieldHp : pictures.Hp, Fill(hp, vitals.MaxHp), inset, HpTop);
        if (character.IsMe)
            PaintBar(g, pictures.LostKi, Fill(vitals.KiShown, vitals.MaxKi), inset, KiTop);
        PaintBar(g, pictures.Ki, character.IsMe ? Fill(vitals.Ki, vitals.MaxKi) : Fill(vitals.KiPercent, 100), inset, KiTop);
        if (character.IsMe && vitals.Ki == 0 && client.Canvas.TickCount % 10 > 5)
            PaintBar(g, pictures.NoKi, 2, inset, KiTop);

        var fonts = client.Fonts;
        int middle = At(g, inset + BarStart + BarWidth / 2);
        (isShielded ? fonts.SmallYellow : fonts.SmallWhite).DrawStringOutline(g, _hp.Text(hp), middle, HpTop - 1, TextAlign.Center, fonts.PlainBlack);
        bool isKiKnown = character.IsMe || vitals.MaxKi > 0;
        fonts.SmallWhite.DrawStringOutline(g, isKiKnown ? _ki.Text(vitals.Ki) : _ki.Text(vitals.KiPercent, "%"), middle, KiTop - 1, TextAlign.Center, fonts.PlainBlack);
    }

    private int At(DrawContext g, int x) => isRight ? g.Width - x : x;

    private void PaintBar(DrawContext g, TextureImage? image, int width, int inset, int y)
    {
        if (width > 0)
            g.DrawRegion(image, 0, 0, width, BarHeight, isRight ? Transform.Mirror : Transform.None, At(g, inset + BarStart), y, isRight ? Anchor.Top | Anchor.Right : Anchor.TopLeft);
    }
}
