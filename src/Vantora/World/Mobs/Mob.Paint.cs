using Vantora.Draw;

namespace Vantora.World.Mobs;

/// <summary>Draws a monster, and a vortex's way to carry it about.</summary>
internal partial class Mob
{
    protected const int BarGap = 5;
    private const int DisguiseLift = 9;

    private (int X, int Y)? _carriedAt;
    private bool _isSwallowed;

    protected bool IsCarried => _carriedAt is not null;

    private bool IsChosen => Client.MyChar.Focus.Mob == this;

    private bool IsInView => Client.World.Camera.Sees(X, Y, Math.Max(Width, Height));

    public void HoldAt(int x, int y) => (_carriedAt, _isSwallowed) = ((x, y), false);

    public void Swallow() => _isSwallowed = true;

    public void LetGo() => (_carriedAt, _isSwallowed) = (null, false);

    public void Paint(DrawContext g)
    {
        if (_isSwallowed || Figure is null)
            return;
        if (_carriedAt is { } place)
            PaintBody(g, place.X, place.Y - Client.World.Background.GroundOffsetY);
        else if (IsInView)
            PaintWhole(g);
    }

    protected virtual void PaintWhole(DrawContext g)
    {
        if (Status == MobStatus.Gone)
            return;
        g.Opacity = Status == MobStatus.Dying && _fall is { } fall ? fall.Opacity : 1;
        Shadow.Paint(g);
        PaintBody(g, X, Y);
        g.Opacity = 1;
        if (!IsChosen || Hp <= 0)
            return;
        HitEffect.Paint(g);
        HealthBar.Paint(g, X, Y - Height - BarGap);
    }

    protected void PaintBody(DrawContext g, int x, int y)
    {
        var transform = Direction == 1 ? Transform.None : Transform.Mirror;
        if (DisguiseImageId is { } image)
            Client.SmallImages.Draw(g, image, x, y - DisguiseLift + Client.World.Background.GroundOffsetY, transform, Anchor.BottomCenter);
        else
            Figure?.PaintFrame(g, Frame, x, y, transform);
    }
}
