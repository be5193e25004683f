using Vantora.Automation.Overlay;
using Vantora.Client;
using Vantora.Core;
using Vantora.Core.Settings;
using Vantora.Data;
using Vantora.World.Characters;

namespace Vantora.Tests.Automation;

/// <summary>What is written over the world: where it stands, and what it says of odd values.</summary>
public sealed class OverlayTests
{
    /// <summary>Every size of window that the program opens, by chosen magnification, on usual screens.</summary>
    public static TheoryData<int, int, int, bool> Windows()
    {
        var data = new TheoryData<int, int, int, bool>();
        (int Width, int Height, int Level)[] windows =
        [
            (1024, 600, 0), (720, 320, 0), (1280, 750, 0), (1080, 480, 0), (1536, 900, 0), (1440, 640, 0), (2048, 1200, 0),
            (1024, 600, 1), (2048, 1200, 1), (1024, 600, 2), (720, 320, 2), (1536, 900, 3), (1366, 688, 3), (2048, 1200, 4), (1366, 688, 4),
        ];
        foreach (var (width, height, level) in windows)
        {
            data.Add(width, height, level, false);
            data.Add(width, height, level, true);
        }

        return data;
    }

    [Theory]
    [MemberData(nameof(Windows))]
    public void Nothing_lies_over_anything_else(int width, int height, int level, bool isTouch)
    {
        using var machine = new HeadlessMachine(width, height);
        new SharedSettings(new RecordStore(machine.DataFolder, new Log(machine), machine.RunInBackground)).ZoomLevel.Value = level;
        var client = new App(machine, isTouch: isTouch).First;
        foreach (int skills in (int[])[3, 12])
        {
            Fill(client, skills);
            client.Automation.InfoOverlay.Update();

            var (layout, hud) = (client.Automation.InfoOverlay.Layout, client.WorldScreen.Hud);
            (string Name, Box? Place)[] written =
            [
                ("target", layout.Target is { } target ? target with { Y = layout.Top, Height = 29 + 10 * layout.StateLines } : null),
                ("notices", layout.Strip), ("magnification", layout.Zoom), ("news", layout.NewsPlace), ("people", layout.PeoplePlace), ("pet", layout.PetPlace),
                ("work", layout.WorkPlace), ("offers", layout.Offers),
            ];
            var controls = hud.Controls.Where(control => control is { GivesWay: false, FollowsPointer: false }).Select((control, i) => ($"control {i}", control.Place()));
            (string Name, Box? Place)[] all = [.. written, .. controls, ("newest notice", client.Canvas.NoticeTicker.Room), ("portrait", new Box(0, 0, 125, 50)), ("other client", hud.Layout.OtherClient), ("stick", isTouch ? hud.Layout.Stick : null)];
            foreach (var (name, place) in written)
            {
                foreach (var (otherName, other) in all)
                {
                    if (name != otherName && place is { } a && other is { } b)
                        Assert.False(a.X < b.Right && b.X < a.Right && a.Y < b.Bottom && b.Y < a.Bottom, $"{name} {a} and {otherName} {b}, {skills} skills, canvas {client.Canvas.Width} x {client.Canvas.Height}");
                }
            }
        }
    }

    [Fact]
    public void A_click_chooses_somebody_and_another_one_leads_to_him()
    {
        using var world = new SmallWorld([.. Enumerable.Repeat(new string(' ', 40), 10), new string('#', 40)]);
        world.PlaceMe(2, 10);
        foreach (var (id, name) in (ReadOnlySpan<(int, string)>)[(1, ""), (2, "TRỌNG TÀI"), (3, "Liên Nhi"), (4, "Bạch Mi"), (5, "Sơn Ca")])
            world.AddOther(column: 5 * id, row: 10, id).Name = name;
        var list = new PeopleList(world.Client);
        var place = new Box(300, 50, 165, 100);

        list.Update(room: 10, width: 165);
        Assert.Equal(3, list.Needs.Rows);
        list.Press(place, y: place.Y + OverlayLayout.HeadingHeight + OverlayLayout.RowHeight + 5);
        Assert.Equal(("Bạch Mi", true, SmallWorld.MiddleOf(2)), (world.Me.Focus.Char?.Name, world.Me.Focus.IsLocked, world.Me.X));
        list.Press(place, y: place.Y + OverlayLayout.HeadingHeight + OverlayLayout.RowHeight + 5);
        Assert.Equal(SmallWorld.MiddleOf(20), world.Me.X);

        list.Update(room: 2, width: 165);   // the second row only says that there are more
        world.Me.Focus.Target = null;
        list.Press(place, y: place.Y + OverlayLayout.HeadingHeight + OverlayLayout.RowHeight + 5);
        Assert.Null(world.Me.Focus.Char);
    }

    [Theory]
    [InlineData(100, 100, 0)]
    [InlineData(99, 100, 1)]
    [InlineData(90, 100, 1)]
    [InlineData(19, 100, 9)]
    [InlineData(0, 100, 9)]
    [InlineData(-5, 100, 9)]
    [InlineData(7, 0, 9)]
    [InlineData(0, 0, 9)]
    [InlineData(3e18, 1e18, 0)]
    public void One_of_ten_marks_tells_how_much_life_is_left(double hp, double max, int mark) => Assert.Equal(mark, PeopleList.MarkOf(new Vitals { Hp = hp, MaxHp = max }));

    [Fact]
    public void States_share_lines_as_long_as_they_fit()
    {
        using var machine = new HeadlessMachine();
        var font = new App(machine).Fonts.Names(8, 0);
        int width = font.WidthOf("Có Khiên, Bị choáng");
        Assert.Equal(["Có Khiên, Bị choáng", "Thời Gian Ngưng Động trong một khoảnh khắc", "Bị Dính Tơ"],
            TargetPanel.Wrap(["Có Khiên", "Bị choáng", "Thời Gian Ngưng Động trong một khoảnh khắc", "Bị Dính Tơ"], width, font));
    }

    /// <summary>Everything that can be there at once.</summary>
    private static void Fill(GameClient client, int skills)
    {
        var settings = client.Settings;
        settings.ShowsPeople.IsOn = settings.ShowsPet.IsOn = settings.BossNotices.IsOn = settings.ShowsZoomSlider.IsOn = true;
        client.Pet.IsThere = true;
        Array.Fill(client.Player.EffectOffers, true);
        client.WorldScreen.KeySlots.Fill([.. Enumerable.Range(0, skills).Select(id => new Skill { Template = new SkillTemplate { TemplateId = id } })]);
        client.Canvas.NoticeTicker.AddNotice(string.Join(' ', Enumerable.Repeat($"Thông báo dài {skills}", 20)));
        for (int icon = 0; icon < 8; icon++)
            client.WorldScreen.Hud.Icons.StartItem(icon, 600);
        client.WorldScreen.Hud.Icons.StartLabel(1, "Tấn công tăng", 600);
        client.WorldScreen.Hud.Icons.StartLabel(2, "Kinh nghiệm gấp đôi", 600);
        client.World.Characters.Clear();
        for (int i = 0; i < 20; i++)
        {
            var person = new Char(client) { CharId = i + 1, Name = $"Người thứ {i}" };
            person.Vitals.Hp = person.Vitals.MaxHp = 1234;
            client.World.Characters.Add(person);
        }

        for (int i = 0; i < 5; i++)
            client.Automation.BossNews.Hear($"BOSS Cóc tướng {i} vừa xuất hiện tại Cao Nguyên Lá Phong khu vực {i}");

        var target = client.World.Characters[0];
        target.Vitals.ShieldHp = 100;
        target.Flags.TransformKind = 1;
        foreach (int state in (int[])[CharHolds.Asleep, CharHolds.Frozen, CharHolds.OutOfTime, CharHolds.Dizzy])
            target.Holds.Set(state, isOn: true);
        client.MyChar.Focus.Target = target;
    }
}
