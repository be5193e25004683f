using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;

namespace Vantora.World.Hud;

/// <summary>The controls of the display that take clicks.</summary>
internal enum HudPart
{
    None,
    Portrait,
    Chat,
    OtherClient,
    EffectRow,
    CharMenu,
    Bean,
    Skill,
    Zoom,
}

/// <summary>Everything that lies over the map in the game: panels, skills, buttons, notes.</summary>
internal sealed class HeadUpDisplay
{
    private readonly GameClient _client;
    private HudPart _held;

    public HeadUpDisplay(GameClient client)
    {
        _client = client;
        Fighters = new Fighters(client);
        Battlefield = new Battlefield(client);
        Skills = new SkillBar(client);
        Icons = new EffectIcons(client);
        Ticker = new BottomTicker(client);
        Roll = new NumberRoll(client);
        Banner = new Banner(client);
        Clan = new ClanGuide(client);
        CharMenu = new CharMenuButton(client);
        Zoom = new ZoomSlider(client);
    }

    public Fighters Fighters { get; }
    public Battlefield Battlefield { get; }
    public SkillBar Skills { get; }
    public EffectIcons Icons { get; }
    public BottomTicker Ticker { get; }
    public NumberRoll Roll { get; }
    public Banner Banner { get; }
    public ClanGuide Clan { get; }
    public CharMenuButton CharMenu { get; }
    public ZoomSlider Zoom { get; }

    public HudLayout Layout => new(_client.Canvas.Width, _client.Canvas.Height);

    /// <summary>In the first lessons the player sees the world alone.</summary>
    private bool HasPanels => _client.Player.Tasks.Current is null or { TaskId: > 3 };

    /// <summary>Something on top needs the lower edge for itself.</summary>
    private bool IsCovered => _client.Canvas.HasWidgetOnTop || _client.Player.Tasks.Current is { CurrentStep: 0, TaskId: 0 };

    private bool IsChatShown => !IsCovered && !_client.Canvas.Notice.IsShown && !_client.World.Map.IsArena && !Fighters.IsVersusLayout;

    /// <summary>The other client's window is one click away while it runs.</summary>
    private bool IsOtherClientShown => _client.App.Second is not null && !Fighters.IsVersusLayout && !_client.Canvas.Menu.IsOpen;

    /// <summary>The pointer holds a control down.</summary>
    public bool IsHeld(HudPart part) => _held == part;

    public void Update()
    {
        Fighters.Update();
        Battlefield.Update();
        Icons.Update();
        Ticker.Update();
        Roll.Update();
    }

    /// <summary>Takes the pointer when its press began on a control, which acts if the pointer is let go there.</summary>
    public bool UpdatePointer()
    {
        var input = _client.Input;
        _held = HudPart.None;
        if (!(input.IsPointerDown || input.IsPointerReleased))
            return false;
        var (x, y) = (input.PointerDownX, input.PointerDownY);
        var part = PartAt(x, y);
        if (part == HudPart.None)
            return false;
        if (part == HudPart.Zoom)
        {
            Zoom.Drag();
        }
        else if (input.IsPointerReleased)
        {
            bool isClick = input.IsPointerClick;
            input.ClearPointer();
            if (isClick)
                Click(part, x, y);
        }
        else if (input.IsPointerClick)
        {
            _held = part;
        }

        return true;
    }

    public void PaintPanels(DrawContext g)
    {
        if (HasPanels && !_client.Canvas.ChatLine.IsOpen)
            Fighters.Paint(g);
    }

    /// <summary>The way to the next level, along the lower edge: gold on lacquer.</summary>
    public void PaintLevel(DrawContext g)
    {
        const int Height = 2, Parts = 10, Whole = 10_000;
        int y = g.Height - Height, reached = (int)((long)_client.MyChar.LevelProgress * g.Width / Whole);
        g.SetColor(0x24121C);
        g.FillRect(0, y, g.Width, Height);
        g.SetColor(0xF7C04A);
        g.FillRect(0, y, reached, 1);
        g.SetColor(0xD98A2B);
        g.FillRect(0, y + 1, reached, 1);
        g.SetColor(0x8A4B1B);
        for (int i = 1; i < Parts; i++)
            g.FillRect(g.Width * i / Parts, y, 1, Height);
    }

    /// <summary>What is left of the giant of these two maps.</summary>
    public void PaintGiantBoss(DrawContext g)
    {
        int life = _client.World.GiantBossLife;
        if (life <= 0 || _client.World.Map.MapId is not (127 or 128))
            return;
        g.SetColor(0x1A0E16);
        g.FillRect(3, 88, 54, 8);
        g.SetColor(0xC5362F);
        g.FillRect(5, 90, life, 4);
        g.SetColor(0xF0684B);
        g.FillRect(5, 90, life, 1);
        _client.Fonts.SmallWhite.DrawStringOutline(g, "Torgo", 30, 98, TextAlign.Center, _client.Fonts.PlainBlack);
    }

    public void PaintControls(DrawContext g)
    {
        if (!IsCovered)
        {
            Skills.Paint(g);
            Skills.PaintBean(g);
            CharMenu.Paint(g);
            Zoom.Paint(g);
        }

        if (IsChatShown)
            PaintButton(g, Layout.Chat, HudPart.Chat, "mainImage/chat", "mainImage/chat2");
        if (IsOtherClientShown)
            PaintButton(g, Layout.OtherClient, HudPart.OtherClient, _client.Profile.SwitchPicture, _client.Profile.SwitchPicture);
    }

    public void PaintIcons(DrawContext g)
    {
        if (!IsCovered)
            Icons.Paint(g);
    }

    public void PaintBattle(DrawContext g)
    {
        if (HasPanels)
            Battlefield.Paint(g);
    }

    private HudPart PartAt(int x, int y)
    {
        var layout = Layout;
        if (Zoom.IsShown && layout.Zoom.Contains(x, y))
            return HudPart.Zoom;
        if (layout.Portrait.Contains(x, y))
            return HudPart.Portrait;
        if (IsChatShown && layout.Chat.Contains(x, y))
            return HudPart.Chat;
        if (IsOtherClientShown && layout.OtherClient.Contains(x, y))
            return HudPart.OtherClient;
        if (Icons.Items.Count > 0 && Icons.Toggle.Contains(x, y))
            return HudPart.EffectRow;
        if (CharMenu.Contains(x, y))
            return HudPart.CharMenu;
        if (layout.Bean.Contains(x, y) && !_client.MyChar.IsDead)
            return HudPart.Bean;
        return Skills.IsShown && Skills.SlotAt(x, y) >= 0 ? HudPart.Skill : HudPart.None;
    }

    private void Click(HudPart part, int x, int y)
    {
        if (part != HudPart.Skill)
            _client.MyChar.Motion.StopWalking();
        switch (part)
        {
            case HudPart.Portrait:
                Fighters.FlashPortrait();
                _client.Automation.OpenInfoMenu();
                break;
            case HudPart.Chat:
                _client.Sounds.Play(Cue.Click);
                _client.WorldScreen.OpenChat();
                break;
            case HudPart.OtherClient:
                _client.App.ShowOther(_client);
                _client.App.Shown.Sounds.Play(Cue.Click);
                break;
            case HudPart.EffectRow:
                _client.Sounds.Play(Cue.Click);
                Icons.Fold();
                break;
            case HudPart.CharMenu:
                CharMenu.Open();
                break;
            case HudPart.Bean:
                _client.WorldScreen.Beans.Use();
                break;
            case HudPart.Skill:
                _client.WorldScreen.Fight.Use(_client.WorldScreen.KeySlots[Skills.SlotAt(x, y)]);
                break;
        }
    }

    private void PaintButton(DrawContext g, Box box, HudPart part, string image, string heldImage)
    {
        bool isLit = IsHeld(part) || box.Contains(_client.Input.MouseX, _client.Input.MouseY);
        g.DrawImage(_client.Images.Load(isLit ? heldImage : image), box.MiddleX, box.MiddleY, Anchor.Center);
    }
}
