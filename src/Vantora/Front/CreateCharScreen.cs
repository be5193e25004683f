using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.Ui;
using Vantora.World.Characters.Looks;

namespace Vantora.Front;

/// <summary>Where a new character gets its name, its people and its hair, and is seen on its homeland at once.</summary>
internal sealed class CreateCharScreen : FrontScreen
{
    private const int PanelWidth = 200;
    private const int ShortestName = 5;
    private const int LongestName = 15;
    private const int DragonClient = 7;

    /// <summary>From the panel's upper edge to the caption of the people and to the window on their homeland.</summary>
    private const int RaceY = 54, WindowY = 74;

    /// <summary>From the middle to an arrow, and how far around it a click counts.</summary>
    private const int ArrowX = 66, ArrowReach = 14;

    /// <summary>What somebody new wears, by people, and the heads to choose from.</summary>
    private static readonly (int Leg, int Body, int[] Heads)[] Looks = [(158, 157, [127, 108, 110]), (154, 153, [128, 111, 113]), (152, 151, [126, 101, 103])];

    private readonly TextField _name;
    private readonly HomeMap _home;
    private readonly Char _figure;
    private readonly TextureImage? _shadow;
    private string[] _races = Texts.Races;
    private string _server = "";
    private int _race, _hair;
    private Row _row;

    public CreateCharScreen(GameClient client) : base(client)
    {
        _home = new HomeMap(client);
        _figure = new Char(client);
        _shadow = client.Images.Load("mainImage/bong");
        _name = new TextField(client) { Hint = Texts.CharacterName, HasWhiteText = true };
        _name.At(Panel.X + 20, Panel.Y + 16, PanelWidth - 40);
        LeftButton = new Button(Texts.Close, AskLeave);
        CenterButton = new Button(Texts.Create, Create);
        if (!HasRoomForButtons)
            return;
        LeftButton.At(Canvas.HalfWidth - Button.DefaultWidth - 4, Panel.Bottom + 6);
        CenterButton.At(Canvas.HalfWidth + 4, Panel.Bottom + 6);
    }

    /// <summary>What Left and Right change.</summary>
    private enum Row
    {
        Name,
        Race,
        Hair,
        Count,
    }

    private int PanelHeight => Math.Min(220, Canvas.Height - SoftKeys.Height - 10);
    private Box Panel => new(Canvas.HalfWidth - PanelWidth / 2, Math.Max(0, (Canvas.Height - SoftKeys.Height - 10 - PanelHeight) / 2), PanelWidth, PanelHeight);
    private int FeetY => Panel.Bottom - 46;
    private int HairY => FeetY - 24;

    /// <summary>The next thing that the player sees is the world.</summary>
    public override bool IsSeenWhileWaiting => true;

    public override void Show()
    {
        Canvas.Menu.Close();
        Canvas.Dialogs.Close();
        base.Show();
        _server = ServerCaption;
        _races = Client.Settings.ClientType.Value == DragonClient ? Texts.DragonRaces : Texts.Races;
        (_race, _hair) = (Client.Random.Next(Looks.Length), Client.Random.Next(Looks[0].Heads.Length));
        Dress();
        _home.Load(_race, FeetY);
        _name.SetText("");
        Focus(Row.Name);
    }

    public override void Hide() => _name.Unfocus();

    public override void Update()
    {
        _name.Update();
        _home.Update();
    }

    public override void HandleInput()
    {
        if (Input.Take(GameKey.Up))
            Focus((Row)(((int)_row + (int)Row.Count - 1) % (int)Row.Count));
        else if (Input.Take(GameKey.Down) || Input.Take(GameKey.Tab))
            Focus((Row)(((int)_row + 1) % (int)Row.Count));
        int step = Input.Take(GameKey.Left) ? -1 : Input.Take(GameKey.Right) ? 1 : 0;
        if (step != 0)
            Change(_row, step);
        UpdatePointer();
        base.HandleInput();
        Input.ClearKeyPress();
    }

    public override void Paint(DrawContext g)
    {
        g.Reset();
        _home.Paint(g);
        if (!Canvas.Dialogs.IsOpen)
            PaintPanel(g);
        g.Reset();
        Client.Fonts.SmallWhite.DrawStringOutline(g, _server, 6, 4, TextAlign.Left, Client.Fonts.PlainSlate);
        if (!Canvas.Dialogs.IsOpen)
            base.Paint(g);
    }

    protected override void GoBack() => AskLeave();

    private void PaintPanel(DrawContext g)
    {
        int middle = Canvas.HalfWidth;
        Canvas.Frames.PaintFrame(g, Panel);
        _name.Paint(g);
        var font = _row == Row.Race ? Client.Fonts.SmallBlue : Client.Fonts.SmallBrown;
        font.DrawString(g, _races[_race], middle + 1, Panel.Y + RaceY - 6, TextAlign.Center);

        var window = new Box(Panel.X + 14, Panel.Y + WindowY, PanelWidth - 28, PanelHeight - WindowY - 14);
        g.SetColor(0x5A2B36);
        g.FillRect(window.Inset(-2));
        g.SetColor(0xF7C04A);
        g.FillRect(window.Inset(-1));
        var clip = g.NarrowClip(window);
        _home.Paint(g);
        g.DrawImage(_shadow, middle, FeetY, Anchor.Center);
        _figure.Look.Paint(g, middle, FeetY, 1, Pose.Breathing(Canvas.TickCount), withBag: false);
        g.RestoreClip(clip);

        PaintArrows(g, Panel.Y + RaceY);
        PaintArrows(g, HairY);
    }

    private void PaintArrows(DrawContext g, int y)
    {
        var arrow = Canvas.Frames.Pictures.Arrow;
        g.DrawImage(arrow, Canvas.HalfWidth - ArrowX, y, Anchor.Center, Transform.Rot180);
        g.DrawImage(arrow, Canvas.HalfWidth + ArrowX, y, Anchor.Center);
    }

    private void UpdatePointer()
    {
        _name.UpdatePointer();
        if (_name.IsFocused || _row == Row.Name)
            Focus(Row.Name);   // a click elsewhere doesn't take the keyboard from the name
        for (var row = Row.Race; row < Row.Count; row++)
        {
            int y = row == Row.Race ? Panel.Y + RaceY : HairY;
            if (IsClickAround(Canvas.HalfWidth - ArrowX, y))
                Click(row, -1);
            else if (IsClickAround(Canvas.HalfWidth + ArrowX, y))
                Click(row, 1);
        }
    }

    private bool IsClickAround(int x, int y) => Input.IsClickIn(Box.Around(x, y, 2 * ArrowReach, 2 * ArrowReach));

    private void Click(Row row, int step)
    {
        Input.ClearPointer();
        Client.Sounds.Play(Cue.Click);
        Change(row, step);
    }

    private void Focus(Row row)
    {
        _row = row;
        if (row == Row.Name)
            _name.Focus();
        else
            _name.Unfocus();
    }

    private void Change(Row row, int step)
    {
        switch (row)
        {
            case Row.Race:
                _race = (_race + step + Looks.Length) % Looks.Length;
                _home.Load(_race, FeetY);
                break;
            case Row.Hair:
                int count = Looks[_race].Heads.Length;
                _hair = (_hair + step + count) % count;
                break;
        }

        Dress();
    }

    private void Dress() => _figure.Look.SetParts(Looks[_race].Heads[_hair], Looks[_race].Body, Looks[_race].Leg, bag: -1);

    private void Create()
    {
        Focus(Row.Name);
        string name = _name.Text.Trim();
        string? refusal = name.Length switch
        {
            0 => Texts.MissingName,
            < ShortestName => Texts.NameTooShort,
            > LongestName => Texts.NameTooLong,
            _ => null,
        };
        if (refusal is not null)
        {
            Canvas.Dialogs.ShowMessage(refusal);
            return;
        }

        if (Canvas.Notice.IsWaiting)
            return;
        Canvas.Notice.ShowWaiting();
        Client.Requests.SendCreateChar(name, _race, Looks[_race].Heads[_hair]);
    }

    private void AskLeave()
    {
        if (Client.SignIn.IsGuest)
            Canvas.Dialogs.ShowYesNo(Texts.AskChangeGuest, Leave);
        else
            Leave();
    }

    private void Leave() => Client.Reset(Client.Front.Connect);
}
