using Vantora.Client;
using Vantora.LocalServer.Accounts;
using Vantora.LocalServer.Data;
using Vantora.LocalServer.World;
using Vantora.Platform;

namespace Vantora.Tests.LocalServer;

/// <summary>What the people of the valley do for whoever talks with them, from the first word on.</summary>
public sealed class ConversationTests : IDisposable
{
    /// <summary>The bag's page shows first what is worn.</summary>
    private const int FirstInBag = 10;

    private readonly Playing _play = new();

    private GameClient Client => _play.Client;
    private Hero Hero => _play.Hero("TrucXanh");

    public void Dispose() => _play.Dispose();

    [Fact]
    public void A_gem_grows_in_the_buffalo_boy_s_cave_and_stays_there_until_the_bag_has_room()
    {
        const int Years = 140;
        Talk(Maps.LotusField, 7, "Động Ngọc", "Cho mình xin nhẫn", "Mình nhớ rồi");
        int ring = Array.FindIndex(Hero.Record.Bag, static item => item?.Id == Items.CaveRing);
        _play.Press(Key.F1);
        _play.PressRow(FirstInBag + ring);
        _play.Press(Texts.Use);
        _play.Read("Động Ngọc của bạn đã mở tới cấp 1");
        _play.PressRow(FirstInBag + ring + 1);
        _play.Press("Thêm vào Động");
        _play.Game.Write($"{Years}");
        _play.Press(Key.Enter);
        _play.Await(() => Client.Player.GemCave!.Gems[0].ItemId >= 0 && Client.Player.Bag.Items[ring + 1] is null);

        OwnedItem?[] full = [.. Enumerable.Repeat(new OwnedItem(Items.CaveRing), 20)];
        _play.OnServer(_ =>
        {
            Hero.Record.Cave[0] = Hero.Record.Cave[0]! with { Since = DateTime.UtcNow.AddDays(-1) };
            Hero.Record.Bag = [.. full];
        });
        Client.Canvas.Stages.Cave.Open();
        _play.Press(Key.Right);
        TakeOut();
        Assert.True(_play.Game.Reads("Hành trang đã đầy"));
        Assert.Equal(full, Hero.Record.Bag);
        _play.OnServer(_ => Hero.Record.Bag[3] = null);
        TakeOut();
        Assert.Equal((null, Years), (Hero.Record.Cave[0], Hero.Record.Bag[3]?.UpgradeLevel));
        _play.Press(Key.Escape);
        _play.Press(Key.F1);
        _play.PressRow(FirstInBag + 3);
        Assert.True(_play.Game.Reads($"Ngọc cấp 2 Đã tu luyện {Years} năm"));

        void TakeOut()
        {
            _play.Frames(5);
            _play.Press(Key.Enter);
            _play.Frames(10);
            Assert.True(_play.Game.Reads($"Tu luyện: {Years} Năm"));
            _play.Press(Key.Enter);
            _play.Frames(10);
        }
    }

    [Fact]
    public void Whoever_fights_for_the_buffalo_boy_sees_what_each_monster_brings_and_loses_with_his_third_fall()
    {
        _play.OnServer(_ => (Hero.Record.BaseDamage, Hero.Record.Power) = (10_000, Levels.Table[1].Power - 1));
        Talk(Maps.LotusField, 7, "Thi với đội Na");
        _play.Read("Đội Tẹo", "Đội Na");
        long power = Client.MyChar.Power = Hero.Record.Power;
        var strawMan = Client.World.Mobs[0];
        for (int i = 0; i < 2; i++)
        {
            _play.ClickMap(strawMan.X, strawMan.Y - 15);
            _play.Frames(10);
        }

        _play.Await(() => Hero.Record.Power > power);
        _play.Frames(5);
        Assert.True(_play.Game.Reads($"+{Hero.Record.Power - power}"));
        Assert.True(_play.Game.Reads($"Bạn đã đạt cảnh giới {Levels.Table[1].Name}!"));
        Assert.Equal((Hero.Record.Power, Hero.Record.Potential), (Client.MyChar.Power, Client.MyChar.Potential));
        Assert.True(Filled(isOurs: true) > 0);
        Assert.Equal(0, Filled(isOurs: false));
        _play.Pass(11_000);   // the others have beaten one, too
        Assert.Equal(Filled(isOurs: true), Filled(isOurs: false));
        for (int fall = 1; fall <= 3; fall++)
        {
            Assert.True(_play.Game.Reads("Đội Na"));
            _play.OnServer(world => world.Combat.Hurt(Hero, Hero.Hp, landsAfter: 0));
            _play.Pass(400);
            _play.OnServer(world => world.Combat.Heal(Hero));
            _play.Pass(400);
        }

        Assert.False(_play.Game.Reads("Đội Na"));

        // The picture has an empty bar, the right band's and the left one's below each other.
        float Filled(bool isOurs)
        {
            var bars = (HeadlessTexture)Client.Images.Load("mainImage/i_pve_bar_0")!.Texture;
            return _play.Game.Machine.Graphics.QuadsOf(bars).Where(quad => (int)(quad.A.V * 3 / bars.Height) == (isOurs ? 2 : 1)).Sum(static quad => quad.Width);
        }
    }

    [Fact]
    public void The_smith_says_what_is_missing_and_works_on_nothing_else_than_he_has_seen()
    {
        OwnedItem shirt = new(6), finerShirt = shirt with { UpgradeLevel = 1 }, stones = new(Items.SpiritStone, 5);
        _play.OnServer(_ =>
        {
            (Hero.Record.Gold, Hero.Record.Bag) = (10_000, [shirt, stones]);
            HeroMessages.SendBag(Hero);
        });
        Talk(Maps.Village, 54, "Nâng cấp trang bị");
        LayDown(0);
        Ask("Cần 1 linh thạch và 2.000 vàng.");
        Answer("Vâng ạ");
        LayDown(1);
        Ask("Áo vải trúc lên cấp 1: 1 linh thạch, 2.000 vàng, tỉ lệ thành công 100%.");
        _play.OnServer(_ => Hero.Record.Bag[0] = finerShirt);
        Answer(Texts.Upgrade);
        _play.Read(Texts.ThingHasGone);
        Assert.Equal([finerShirt, stones], Hero.Record.Bag);
        Assert.Equal(10_000, Hero.Record.Gold);

        void LayDown(int slot)
        {
            _play.PressRow(FirstInBag + slot, isSide: true);
            _play.Press("kết hợp");
        }

        void Ask(string answer)
        {
            _play.PressRow(Client.Player.Forge!.Chosen.Count);
            _play.Read(answer);
        }
    }

    [Fact]
    public void The_people_of_the_valley_keep_their_word()
    {
        const int SkyLantern = 6, TigerLightning = 9;
        _play.OnServer(_ =>
        {
            (Hero.Record.Gold, Hero.Record.Potential, Hero.Hp) = (5_000, 1_000_000, 1);
            HeroMessages.SendStats(Hero);
        });
        (int Map, int Column, string[] Answers, Func<bool> IsKept)[] promises =
        [
            (Maps.Home, 18, ["Nhận Đạo Lữ", "Dạ, đại ca"], () => Hero.Pet is { } pet && Client.World.FindChar(pet.Id) is { Name: "Đạo Lữ" } && Client.World.GroundItems.Any(static thing => thing.Definition?.DefId == Items.HomeMeal)),
            (Maps.Village, 18, ["Chữa thương", "Cảm ơn cô"], () => Client.MyChar.Vitals.Hp == Hero.MaxHp),
            (Maps.Village, 54, ["Hiệu ứng chiêu", "Sét Hổ vàng", "Cảm ơn bác"], () => Client.MyChar.Stats.HitEffectLevel == TigerLightning),
            (Maps.Village, 64, ["Học chiêu", "Đèn Trời cấp 1"], () => Client.MyChar.Skills.Find(SkyLantern) is { Level: 1 } && Client.MyChar.Potential == Hero.Record.Potential),
            (Maps.Village, 84, ["Con số may mắn"], () => _play.Game.Reads("Con số may mắn") && Client.Player.Purse.Gold is 4_900 or 5_900),
            (Maps.LanternTerrace, 15, ["Lên đài ngắm mây"], () => _play.Game.Reads("48.Đài Ngắm Mây")),
        ];
        foreach (var (map, column, answers, isKept) in promises)
        {
            Talk(map, column, answers);
            _play.Await(isKept, answers[0]);
        }

        Talk(Maps.Village, 64, "Đố chữ", "Trò xin thử");
        foreach (char letter in Hero.Captcha!.Answer)
        {
            _play.Press(char.IsAsciiDigit(letter) ? Key.D0 + (letter - '0') : Key.A + (letter - 'A'));
            _play.Frames(2);
        }

        _play.Await(() => _play.Game.Reads("Thưởng 500 vàng.") && Client.Player.Purse.Gold is 5_400 or 6_400);

        Talk(Maps.Village, 91, "Lên đò");
        _play.Press("Vịnh Cát Trắng");
        _play.Read("47.Vịnh Cát Trắng");

        Talk(Maps.LanternQuay, 16, "Thả đèn");
        _play.Await(() => Client.Canvas.Stages.IsOpen);
        long gold = Hero.Record.Gold;
        _play.Await(() =>
        {
            if (_play.HasPassed(frames: 20))
                Array.ForEach([Key.D1, Key.F1], _play.Press);
            return Hero.Record.Gold == gold - 2_000;   // for two rounds
        });
    }

    /// <summary>Turns to whoever stands there.</summary>
    private void Talk(int map, int column, params string[] answers)
    {
        _play.GoTo(map, column);
        _play.Press(Key.Enter);
        Answer(answers);
    }

    private void Answer(params string[] answers)
    {
        foreach (string answer in answers)
        {
            _play.Await(() => Client.Canvas.Menu is { IsOpen: true, IsMoving: false } && _play.Game.Reads(answer), answer);
            _play.Press(answer);
        }
    }
}
