using Vantora.Client;
using Vantora.Draw;
using Vantora.World.Characters;

namespace Vantora.World.Effects;

/// <summary>Everything short-lived that plays over the map. A client that the player doesn't see starts none of it.</summary>
internal sealed class WorldEffects(GameClient client)
{
    /// <summary>Small animations drawn at once at the lowest zoom level: they would cover each other.</summary>
    private const int MostSmallOnes = 7;

    private readonly List<IOverlay> _overlays = [];
    private readonly List<IOverlay> _footprints = [];

    public FlyingTexts Texts { get; } = new(client);
    public Sparks Sparks { get; } = new(client);

    /// <param name="effect">Number of the small animation, from 1.</param>
    /// <param name="target">Whom it follows.</param>
    /// <param name="plays">How often.</param>
    public void AddOn(int effect, IWorldObject target, int plays) => Add(effect, target, target.X, target.Y, plays, Transform.None);

    public void AddAt(int effect, int x, int y, int plays, Transform transform = Transform.None) => Add(effect, null, x, y, plays, transform);

    /// <summary>Light that goes on around somebody; once a tick while it does.</summary>
    public void Glow(int effect, IWorldObject target)
    {
        int period = effect switch { Animations.Sparks => 25, Animations.GreenGlow => 4, _ => 7 };
        if (client.Canvas.TickCount % period == 0)
            AddOn(effect, target, 1);
    }

    /// <summary>Light around somebody who has eaten a bean.</summary>
    public void ShowRefreshment(IWorldObject eater)
    {
        AddOn(11, eater, 5);
        AddOn(104, eater, 4);
    }

    /// <summary>Something flies to a character and hurts it there, or only shows itself to others.</summary>
    /// <param name="dart">Number of the homing projectile.</param>
    /// <param name="x">Where it begins.</param>
    /// <param name="y">Where it begins.</param>
    /// <param name="target">Whom it finds.</param>
    /// <param name="load">What it brings.</param>
    public void Throw(int dart, int x, int y, IWorldObject target, ThrownLoad load)
    {
        if ((uint)dart >= (uint)client.Data.Darts.Length)
            return;
        var projectile = new HomingProjectile(client, client.Data.Darts[dart], x, y, target, load);
        _overlays.Add(projectile);
        if (projectile.IsAudible)
            client.Sounds.PlayHomingLaunch(dart);
    }

    public void AddFootprint(int x, int y, int direction, bool isRight)
    {
        if (client.IsShown)
            _footprints.Add(new Footprint(client, x, y, direction < 1 ? Transform.Mirror : Transform.None, isRight));
    }

    public void Clear()
    {
        _overlays.Clear();
        _footprints.Clear();
        Texts.Clear();
        Sparks.Clear();
    }

    public void Update()
    {
        Update(_overlays);
        Update(_footprints);
        Texts.Update();
        Sparks.Update();
    }

    /// <summary>Behind the figures.</summary>
    public void PaintFootprints(DrawContext g)
    {
        foreach (var footprint in _footprints)
            footprint.Paint(g);
    }

    public void PaintOverlays(DrawContext g)
    {
        int small = 0;
        foreach (var overlay in _overlays)
        {
            if (overlay is FrameEffect && g.Zoom == 1 && ++small > MostSmallOnes)
                continue;
            client.Log.Guard("Painting a small effect", (overlay, g), static p => p.overlay.Paint(p.g));
        }
    }

    /// <summary>One that fails is over, and the others go on.</summary>
    private void Update(List<IOverlay> overlays)
    {
        for (int i = overlays.Count - 1; i >= 0; i--)
        {
            bool goesOn = false;
            try
            {
                goesOn = overlays[i].Update();
            }
            catch (Exception e)
            {
                client.Log.Failure($"Updating a {overlays[i].GetType().Name}", e);
            }

            if (!goesOn)
                overlays.RemoveAt(i);
        }
    }

    private void Add(int effect, IWorldObject? target, int x, int y, int plays, Transform transform)
    {
        var anims = client.Data.SmallAnims;
        if (client.IsShown && (uint)(effect - 1) < (uint)anims.Length && anims[effect - 1].Frames.Length > 0)
            _overlays.Add(new FrameEffect(client, anims[effect - 1], target, plays) { X = x, Y = y, Transform = transform });
    }
}
