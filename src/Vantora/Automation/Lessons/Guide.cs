using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.Panels;
using Vantora.Panels.Bag;
using Vantora.Player;
using Vantora.Ui;
using Vantora.World;
using Vantora.World.Map;
using Vantora.World.Mobs;
using Vantora.World.Villagers;

namespace Vantora.Automation.Lessons;

/// <summary>
/// A hand that leads a new player through his first tasks. It points at what he has to touch next: somebody to talk to, a way out,
/// a monster, something in the panel. Beyond the edge of the view an arrow shows the way.
/// </summary>
internal sealed class Guide(GameClient client) : ILayer
{
    /// <summary>The thing that the third task asks for.</summary>
    private const int TaskThing = 73;

    /// <summary>Ticks from one movement of the hand to the next, and of a press within it.</summary>
    private const int Rhythm = 60, PressTicks = 10;
    private const int HandWidth = 14, HandHeight = 16, ArrowWidth = 13, ArrowHeight = 16, EdgeGap = 10, BelowFeet = 5;

    private readonly GameFont _font = client.Fonts.Names(10, 0xB4DE7C), _contour = client.Fonts.Names(10, 0x1C2030);
    private TextureImage? _hand, _arrow, _ring;
    private Mob? _mob;
    private int _tick;

    public bool IsOfWorld => true;

    /// <summary>Null when the player knows his way.</summary>
    public GuideTarget? Target { get; private set; }

    private TileMap Map => client.World.Map;
    private GameTask? Task => client.Player.Tasks.Current;

    /// <summary>The hand goes down twice, or once on what acts at the first press.</summary>
    private int Press => Target is { IsTwice: true } ? _tick % Rhythm % (PressTicks + 4) : _tick % Rhythm;

    private bool IsPressing => _tick % Rhythm < (Target is { IsTwice: true } ? 2 * (PressTicks + 4) : PressTicks) && Press < PressTicks;

    public void Update()
    {
        _tick++;
        Target = Task is { TaskId: <= 3 or 9 } task && !client.Canvas.Dialogs.IsOpen && !client.Canvas.IsLoadingMap && !client.Canvas.Stages.IsOpen ? Choose(task) : null;
        if (Target is null || _hand is not null)
            return;
        _hand = client.Images.Load("mainImage/bantay");
        _arrow = client.Images.Load("mainImage/arrow3");
        _ring = client.Images.Load("mainImage/handring");
    }

    public void Close() => (Target, _mob) = (null, null);

    /// <summary>Rings round the feet of whom the hand points at. The world draws them below its figures.</summary>
    public void PaintRing(DrawContext g)
    {
        if (Target is not { HasRing: true } target || !IsPressing)
            return;
        float age = (float)Press / PressTicks;
        g.DrawSprite(_ring, target.X, target.Y, 0.6f + 0.5f * age, 1 - age * 0.7f);
    }

    public void Paint(DrawContext g)
    {
        if (Target is not { } target || client.MyChar.Flags.IsArriving)
            return;
        g.Reset();
        var (x, y) = OnCanvas(target);
        if (target.IsOnMap && (x <= 0 || y <= 0 || x >= g.Width || y >= g.Height))
        {
            if (client.Canvas.TickCount % 10 >= 5)
                PaintArrow(g, target);
            return;
        }

        float age = (float)Press / PressTicks;
        if (!target.IsOnMap && IsPressing)
        {
            g.SetColor(0xFFFDF5, 1 - age);
            g.FillRing(x, y, 9 + 5 * age, 2, 1);
            g.SetColor(0xFFE9A0, 0.8f * (1 - age));
            g.FillRing(x, y, 14 + 6 * age, 1.5f, 1);
        }

        // The finger reaches its place from the lower left, near the left edge from the right.
        bool isFromRight = x < 2 * HandWidth;
        if (target.HasRing)
            y += BelowFeet;
        int pressed = IsPressing && Press < PressTicks / 2 ? 0 : 3, side = isFromRight ? 1 : -1;
        g.DrawSprite(_hand, x + side * (HandWidth / 2f + pressed), y + HandHeight / 2f + pressed, isMirrored: isFromRight);
        if (target.IsTwice)
            _font.DrawStringOutline(g, Texts.PressTwice, x + 6, y + 5, TextAlign.Left, _contour);
    }

    private static GuideTarget At(in Box place) => new(place.MiddleX, place.MiddleY, IsOnMap: false);

    /// <summary>Where the hand covers no words.</summary>
    private static GuideTarget AtCorner(in Box place) => new(place.X + 13, place.Bottom - 16, IsOnMap: false);

    /// <summary>The first press only chooses it, unless it is chosen already. Only villagers stand where the map says.</summary>
    private GuideTarget On(IWorldObject thing)
    {
        var focus = client.MyChar.Focus;
        int foot = thing is Npc ? thing.Y : thing.Y + client.World.Background.GroundOffsetY;
        return new(thing.X, foot, IsOnMap: true, HasRing: true, IsTwice: thing != focus.Npc && thing != focus.Mob && thing != focus.Item);
    }

    private (int X, int Y) OnCanvas(GuideTarget target)
    {
        var camera = client.World.Camera;
        return target.IsOnMap ? ((int)((target.X - camera.X) * camera.Zoom), (int)((target.Y - camera.Y) * camera.Zoom)) : (target.X, target.Y);
    }

    private GuideTarget? Choose(GameTask task)
    {
        var canvas = client.Canvas;
        if (task.TaskId == 9)
            return task.CurrentStep == 2 ? UpperExit() : null;
        if (canvas.Talk.IsOpen)
            return new(canvas.HalfWidth - 14, canvas.Height - 20, IsOnMap: false);
        if (canvas.Menu.IsOpen)
            return AtCorner(canvas.Menu.PlaceOf(0));
        if (client.WorldScreen.CenterButton is { } button)
            return At(button.Place);
        if (client.Panels.IsOpen)
            return InPanel(task);
        return (task.TaskId, task.CurrentStep) switch
        {
            (0, 0) => BeforeExit(),
            (0, 1) => Exit(0),
            (0, _) => Villager(task),
            (1, 0) => Map.IsRestrictedMap ? Exit(0) : Monster(),
            (1, 1) => Map.IsRestrictedMap ? Villager(task) : Exit(1),
            (2, 0) => Bean() ?? (task.Step?.MapId != Map.MapId ? Exit(0) : Thing() ?? Monster()),
            (3, 0) => Bean() ?? At(client.WorldScreen.Hud.Layout.Menu),
            _ => null,
        };
    }

    /// <summary>In the fourth task the player puts on something new; otherwise there is nothing to do in the panel now.</summary>
    private GuideTarget? InPanel(GameTask task)
    {
        var panels = client.Panels;
        if (task.TaskId != 3)
            return At(panels.Cross);
        if (panels.Main is not { Page: BagPage bag })
            return At(panels.Grid.Layout.TopButton(0));
        return bag.PlaceOfNewClothes() is { } place ? At(place) : null;
    }

    /// <summary>Whoever has spent his KI can neither fly nor strike.</summary>
    private GuideTarget? Bean() => client.MyChar.Vitals.Mp <= 0 && client.WorldScreen.Hud.Skills.BeanPlace is { } place ? At(place) : null;

    private GuideTarget? BeforeExit() => Map.Waypoints is [var exit, ..] ? new(exit.MinX - 100, client.MyChar.Y + client.World.Background.GroundOffsetY, IsOnMap: true, HasRing: true) : null;

    /// <summary>The name at one of the ways out; some have more rows of air above them, without a name.</summary>
    private GuideTarget? Exit(int number)
    {
        foreach (var exit in Map.Waypoints)
        {
            if (exit.Label is { Lines: [{ Length: > 0 }, ..] } label && number-- == 0)
                return new(label.Place.MiddleX, label.Place.MiddleY, IsOnMap: true);
        }

        return null;
    }

    private GuideTarget? UpperExit()
    {
        foreach (var exit in Map.Waypoints)
        {
            if (exit.Label is { Place.Y: <= TileMap.TileSize } label)
                return new(label.Place.MiddleX, label.Place.MiddleY, IsOnMap: true);
        }

        return null;
    }

    private GuideTarget? Villager(GameTask task) =>
        task.Step is { } step && client.World.FindNpc(step.NpcId) is { } npc ? On(npc) : null;

    /// <summary>The one that the player has chosen, or the next one until it has fallen.</summary>
    private GuideTarget? Monster()
    {
        if (client.MyChar.Focus.Mob is { IsAlive: true, IsPet: false } chosen)
            _mob = chosen;
        if (_mob is not { IsAlive: true } || !client.World.Mobs.Contains(_mob))
        {
            _mob = null;
            foreach (var mob in client.World.Mobs)
            {
                if (mob is { IsAlive: true, IsPet: false } && (_mob is null || Distance(mob) < Distance(_mob)))
                    _mob = mob;
            }
        }

        return _mob is null ? null : On(_mob);

        int Distance(Mob mob) => Math.Abs(mob.X - client.MyChar.X);
    }

    private GuideTarget? Thing()
    {
        foreach (var item in client.World.GroundItems)
        {
            if (item.OwnerId == client.MyChar.CharId && item.Definition?.DefId == TaskThing)
                return On(item);
        }

        return null;
    }

    /// <summary>At the edge of the view towards which the way is longer.</summary>
    private void PaintArrow(DrawContext g, GuideTarget target)
    {
        int dx = target.X - client.MyChar.X, dy = target.Y - client.MyChar.Y;
        bool isUpright = dx == 0 || Math.Abs(dx) < Math.Abs(dy);
        var (x, y, transform) = (isUpright, dx >= 0, dy >= 0) switch
        {
            (true, _, true) => (g.Width / 2, g.Height - EdgeGap, Transform.Rot90),
            (true, _, false) => (g.Width / 2, EdgeGap, Transform.Rot270),
            (false, true, _) => (g.Width - EdgeGap, g.Height / 2 + EdgeGap, Transform.None),
            _ => (EdgeGap, g.Height / 2 + EdgeGap, Transform.Rot180),
        };
        g.SetColor(0xFFE9A0, 0.6f);
        g.FillGlow(x, y, 22);
        g.DrawRegion(_arrow, 0, 0, ArrowWidth, ArrowHeight, transform, x, y, Anchor.Center);
    }
}
