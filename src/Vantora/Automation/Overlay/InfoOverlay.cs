using Vantora.Automation.Actions;
using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.Player;
using Vantora.World.Hud;

namespace Vantora.Automation.Overlay;

/// <summary>What the player asked to see over the world. Texts are written when their values change; painting only reads.</summary>
internal sealed class InfoOverlay
{
    private static readonly ActionId[] Offers = [ActionId.FirstEffect, ActionId.SecondEffect, ActionId.ThirdEffect];

    private const int Gap = 4, BattleHeight = 45, DuelHeight = 8;

    /// <summary>The slider is narrow; a finger may miss it by so much.</summary>
    private const int SliderReach = 5;

    /// <summary>Middle of the first offered effect, and how far they reach to both sides of it.</summary>
    private const int OfferX = 238, OfferAtLeft = 109, OfferAboveEdge = 66, OfferRadius = 15, OfferLength = 2 * 32 + OfferRadius;

    /// <summary>Room for the round buttons at the right edge.</summary>
    private const int RoundButtons = 44;

    /// <summary>So much of the lower part of the world stays free of lists.</summary>
    private const int FreeHeight = 98;

    /// <summary>Over the upper row of skills their keys are written.</summary>
    private const int KeyHeight = 10;

    private readonly GameClient _client;
    private readonly PlaceLine _place;
    private readonly NewsList _news;
    private readonly PeopleList _people;
    private readonly PetBlock _pet;
    private readonly TargetPanel _target;
    private readonly WorkBox _work;
    private readonly BossLines _lines;
    private readonly ZoomSlider _zoom;
    private readonly (TextureImage? Picture, TextureImage? Held)[] _offers;

    public InfoOverlay(GameClient client)
    {
        _client = client;
        _place = new PlaceLine(client);
        _news = new NewsList(client);
        _people = new PeopleList(client);
        _pet = new PetBlock(client);
        _target = new TargetPanel(client);
        _work = new WorkBox(client);
        _lines = new BossLines(client);
        _zoom = new ZoomSlider(client);
        Notices = new NoticeStrip(client);
        _offers = [Load("mahoa"), Load("phathoa"), Load("ngungdong")];
        Controls =
        [
            new(() => IsFree ? Layout.NewsPlace : null, static () => { }) { KeepsWalking = true, GivesWay = true },   // nobody means the sky behind it
            new(() => IsFree ? Layout.PeoplePlace : null, () => _people.Press(Layout.PeoplePlace!.Value, client.Input.PointerDownY)) { KeepsWalking = true, GivesWay = true },
            new(() => IsFree && client.Settings.ShowsZoomSlider.IsOn ? Layout.Zoom?.Inset(-SliderReach) : null, () => _zoom.Drag(Layout.Zoom!.Value), (g, place, _) => _zoom.Paint(g, place.Inset(SliderReach))) { FollowsPointer = true, GivesWay = true },
            .. Enumerable.Range(0, PlayerState.EffectButtons).Select(OfferControl),
        ];

        (TextureImage?, TextureImage?) Load(string name) => (client.Images.Load($"mainImage/{name}"), client.Images.Load($"mainImage/{name}1"));
    }

    /// <summary>Notices that the server lets run through the strip.</summary>
    public NoticeStrip Notices { get; }

    public OverlayLayout Layout { get; private set; }

    /// <summary>What can be pressed.</summary>
    public IReadOnlyList<HudControl> Controls { get; }

    /// <summary>Nothing else has the whole view.</summary>
    private bool IsShown => !_client.Panels.IsOpen && !_client.Canvas.Stages.IsOpen;

    private bool IsFree => IsShown && !_client.WorldScreen.Hud.IsCovered;

    /// <summary>The long list of notices lies where the offers would be.</summary>
    private bool HasOffers => !_client.Canvas.NoticeTicker.IsExpanded && Array.IndexOf(_client.Player.EffectOffers, true) >= 0;

    /// <summary>The menu's button stands at the left, and below it whatever the server lets the player see for a while.</summary>
    private int LeftTop => Math.Max(IsMenuAtLeft ? Menu.Bottom : 0, _client.WorldScreen.Hud.Roll.Bottom);

    /// <summary>At the right others speak, and offers come in.</summary>
    private int RightTop
    {
        get
        {
            int spoken = Math.Max(_client.Canvas.SpeechTicker.Bottom, _client.Canvas.TimedNotice.Bottom);
            return Math.Max(spoken, Math.Max(IsMenuAtLeft ? 0 : Menu.Bottom, _client.WorldScreen.Hud.Battlefield.IsShown ? BattleHeight : 0));
        }
    }

    private Box Menu => _client.WorldScreen.Hud.Layout.Menu;
    private bool IsMenuAtLeft => Menu.X == 0;

    public void Update()
    {
        _place.Update();
        _pet.Update();
        _target.Update();
        _work.Update();
        _zoom.Update();
        Notices.Update(Layout.Strip?.Width ?? 0);
        if (IsFree)
            Arrange();
    }

    public void Paint(DrawContext g)
    {
        if (!IsShown)
            return;
        _lines.Paint(g);
        _place.Paint(g);
        if (_target.IsShown && Layout.Target is { } target)
            _target.Paint(g, target, Layout.StateLines);
        if (Notices.IsShown && Layout.Strip is { } strip)
            Notices.Paint(g, strip);
        if (Layout.WorkPlace is { } work)
            _work.Paint(g, work);
        if (Layout.PetPlace is { } pet)
            _pet.Paint(g, pet);
        if (Layout.NewsPlace is { } news)
            _news.Paint(g, news);
        if (Layout.PeoplePlace is { } people)
            _people.Paint(g, people);
    }

    private HudControl OfferControl(int index) =>
        new(() => IsFree && HasOffers && _client.Player.EffectOffers[index] ? Layout.Offer(index) : null, () => _client.Automation.Perform(Offers[index]), (g, place, isHeld) =>
            g.DrawImage(isHeld ? _offers[index].Held : _offers[index].Picture, place.MiddleX, place.MiddleY, Anchor.Center)) { GivesWay = true };

    /// <summary>Gives everything its place among the controls of the display. What is there is known first, then how far it may reach.</summary>
    private void Arrange()
    {
        var (hud, canvas) = (_client.WorldScreen.Hud, _client.Canvas);
        bool isDuel = hud.Fighters.IsVersusLayout;
        int notices = canvas.NoticeTicker.Room?.Y ?? canvas.Height;
        var offers = PlaceOffers(hud, notices);
        var layout = new OverlayLayout(canvas.Width, canvas.Height)
        {
            Top = hud.Battlefield.IsShown ? BattleHeight : isDuel ? DuelHeight : 0,
            LeftTop = LeftTop + Gap,
            RightTop = RightTop + Gap,
            WorkTop = hud.Roll.Bottom > hud.Icons.Bottom || hud.Icons.Right > OverlayLayout.WorkLeft ? hud.Roll.Bottom : 0,
            StateLines = _target.Lines.Count,
            PetRows = _pet.Rows,
            WorkRows = _work.Lines,
            HasOffers = HasOffers,
            OfferX = offers.X,
            OfferY = offers.Y,
        };

        int middle = hud.FreeBelow(layout.MiddleLeft, layout.MiddleLeft + layout.MiddleWidth, layout.Top);
        int left = Math.Min(hud.FreeBelow(0, layout.PetRight, layout.LeftTop), hud.Layout.IsAnalog ? hud.Layout.Stick.Y : canvas.Height);
        int right = Math.Min(hud.FreeBelow(layout.ColumnLeft, layout.ColumnRight, layout.RightTop), notices);
        _news.Update(layout.ColumnWidth);
        layout = layout with
        {
            MiddleEnd = Math.Min(middle, notices),
            LeftBottom = left - KeyHeight,
            RightBottom = Math.Min(right - 2, Math.Max(canvas.Height - FreeHeight, canvas.Height * 3 / 5)),
            News = isDuel ? default : _news.Needs,
        };
        _people.Update(layout.PeopleRoom, layout.ColumnWidth);
        Layout = layout with { People = isDuel ? default : _people.Needs };
    }

    /// <summary>The offered effects stand above the notices, beside the skills or else above them.</summary>
    private (int X, int Y) PlaceOffers(HeadUpDisplay hud, int notices)
    {
        int rightmost = _client.Canvas.Width - RoundButtons - OfferLength, y = Math.Min(_client.Canvas.Height - OfferAboveEdge, notices - OfferRadius - 2);
        ReadOnlySpan<int> places = [OfferX, Math.Min(hud.Layout.SlotReach(SkillSlots.Count - 1).Right + OfferRadius + 2, rightmost), OfferAtLeft];
        foreach (int x in places)
        {
            if (x <= rightmost && FreeBelow(x) > y + OfferRadius)
                return (x, y);
        }

        return (places[1], FreeBelow(places[1]) - OfferRadius - 2);

        int FreeBelow(int x) => hud.FreeBelow(x - OfferRadius, x + OfferLength, y - OfferRadius);
    }
}
