using Vantora.Draw;
using Vantora.World.Characters;
using Vantora.World.Characters.Looks;

namespace Vantora.World.Npcs;

/// <summary>Draws a villager, the arrow over the chosen one, and his name.</summary>
internal partial class Npc
{
    private const int ChestImage = 265, ZoneStoneImage = 545;

    /// <summary>Stands on a pedestal.</summary>
    private const int Raised = 47;

    private string? _caption;
    private string _countdown = Texts.FormatTimer(0);

    protected bool IsChosen => Client.MyChar.Focus.Npc == this;

    private bool CanBeSeen => IsInView && Status != CharStatus.Hidden && TemplateId != Voice;

    /// <summary>Two kinds whose heads lie to the side.</summary>
    private (int Dx, int Dy) Lean => TemplateId is 28 or 41 ? (3, -12) : default;

    public override void Paint(DrawContext g)
    {
        if (!CanBeSeen)
            return;
        if (PkType != PkType.None)
        {
            base.Paint(g);
            return;
        }

        if (TemplateId is not (BeanTree or Pictured or PicturedTimer))
            g.DrawImage(Client.World.Pictures.Shadow, X, Y, Anchor.Center);
        PaintFigure(g);
        if (Mark is { } mark)
            Client.SmallImages.Draw(g, mark.ImageId, X + mark.Dx, Y + mark.Dy - (TemplateId == Chest ? 60 : 65), Transform.None, Anchor.Center);
    }

    /// <summary>Where the name stands; null when none is shown.</summary>
    public virtual NameBox? Caption
    {
        get
        {
            if (!CanBeSeen)
                return null;
            int top = Y - Height - Client.Fonts.RaisedBlack.Height;
            var (dx, dy) = Lean;
            int? y = TemplateId switch
            {
                Chest => top - (IsChosen ? 5 : 3),
                ZoneStone => top - (IsChosen ? 16 : 8),
                Pictured or PicturedTimer => Images.Length > 0 ? top - PictureHeight + (IsChosen ? 0 : 8) : null,
                _ => Client.World.Map is { HasWatchingNpcs: true } or { MapId: 113 } ? null : top + dy - (IsChosen ? 15 : 8) - (TemplateId == Raised ? 32 : 0),
            };
            return y is null ? null : new NameBox(X + dx, y.Value, Client.Fonts.SmallYellow.WidthOf(CaptionText));
        }
    }

    private string CaptionText => _caption ??= $"[{TemplateId}] {Name}";

    /// <summary>Over everything else, so that all names can be read.</summary>
    public override void PaintName(DrawContext g)
    {
        if (Caption is { } caption)
            Client.Fonts.SmallYellow.DrawStringOutline(g, CaptionText, caption.X, caption.Y, TextAlign.Center, Client.Fonts.PlainGrey);
    }

    /// <summary>Points at whoever is chosen, until he speaks.</summary>
    protected void PaintArrow(DrawContext g, int x, int y)
    {
        if (IsChosen && !Client.Canvas.HasWidgetOnTop)
            g.DrawRegion(Client.World.Pictures.Marks, 0, 0, 9, 6, Transform.None, x, y, Anchor.BottomCenter);
    }

    private int PictureHeight => Client.SmallImages.HeightOf(Picture);

    private int Picture => (uint)ImageIndex < (uint)Images.Length ? Images[ImageIndex] : -1;

    private void PaintFigure(DrawContext g)
    {
        switch (TemplateId)
        {
            case Chest:
                Client.SmallImages.Draw(g, ChestImage, X, Y, Transform.None, Anchor.BottomCenter);
                PaintArrow(g, X, Y - Height + 4);
                break;
            case ZoneStone:
                Client.SmallImages.Draw(g, ZoneStoneImage, X, Y + 5, Transform.None, Anchor.BottomCenter);
                PaintArrow(g, X, Y - Height - 9);
                break;
            case Pictured or PicturedTimer:
                if (Images.Length > 0)
                    PaintPicture(g);
                break;
            default:
                if (!Client.IsLowGraphic)
                {
                    Adornments.PaintSteadyAura(g, isFront: false);
                    Adornments.PaintSteadyAura(g, isFront: true);
                }

                Look.Paint(g, X, Y, Direction, Pose, withBag: false);
                var (dx, dy) = Lean;
                if (!Client.World.Map.HasWatchingNpcs)
                    PaintArrow(g, X + dx, Y + dy - Height - 7 - (TemplateId == Raised ? 32 : 0));
                break;
        }
    }

    /// <summary>A trembling picture with its time above it.</summary>
    private void PaintPicture(DrawContext g)
    {
        int tremble = Client.Canvas.TickCount % 3 == 0 ? -1 : 0, top = Y - PictureHeight - Height;
        Client.SmallImages.Draw(g, Picture, X + tremble, Y, Transform.None, Anchor.BottomCenter);
        PaintArrow(g, X, top + 7);
        Client.Fonts.SmallWhite.DrawStringOutline(g, _countdown, X, top - (IsChosen ? 20 : 12) - Client.Fonts.RaisedBlack.Height, TextAlign.Center, Client.Fonts.SmallBrown);
    }
}
