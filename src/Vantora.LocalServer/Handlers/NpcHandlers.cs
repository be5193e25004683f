using Vantora.Core;
using Vantora.LocalServer.Accounts;
using Vantora.LocalServer.Data;
using Vantora.LocalServer.World;
using Vantora.Net;

namespace Vantora.LocalServer.Handlers;

/// <summary>Conversations, and what people do for the players.</summary>
internal sealed class NpcHandlers(LocalGameServer server) : IRequestHandlers
{
    public void Register(RequestTable table)
    {
        table.On(Command.NpcMenu, OnOpen);
        table.On(Command.NpcChoice, OnChoice);
        table.On(Command.MenuChoice, OnMenuChoice);
        table.On(Command.OptionList, OnLearn);
        table.On(Command.Captcha, OnLetter);
        table.On(Command.Combine, 1, OnForge);
        table.On(Command.InfoTabs, 0, (player, _) => AskForPower(player));
    }

    private void OnOpen(Player player, DataReader request)
    {
        int id = request.ReadShort();
        if (player.Hero is not { Zone: { } zone } hero || Npcs.Find(id) is not { } npc || !zone.Map.Npcs.Any(n => n.Npc == id))
            return;
        if (id == Npcs.Chest)
            OpenBox(hero);
        else if (id == Npcs.BeanTree)
            player.Send(Command.BeanTree, 1, m => m.WriteUTF("Thu\nhoạch"));
        else if (TaskProgress.Met(hero, id, server.World.Combat) is { } said)
            Say(hero, npc, new(said, ("Vâng ạ", "")));
        else
            Say(hero, npc, npc.Pages[zone.Map.Id == FarMaps.FloatingMarket && npc.Pages.ContainsKey("market") ? "market" : "start"]);
    }

    private void OnChoice(Player player, DataReader request)
    {
        int id = request.ReadShort(), choice = request.ReadByte();
        if (player.Hero is not { Conversation: { } talk } hero || talk.Npc.Id != id || choice < 0 || choice >= talk.Page.Answers.Length)
            return;
        string leads = talk.Page.Answers[choice].Leads;
        hero.Conversation = null;
        if (leads.StartsWith('!'))
            Act(hero, talk.Npc, leads[1..]);
        else if (leads.Length > 0)
            Say(hero, talk.Npc, talk.Npc.Pages[leads]);
    }

    private void OnMenuChoice(Player player, DataReader request)
    {
        if (player.Hero is { } hero && request.ReadInt() == Npcs.BeanTree)
            BeanTree.Harvest(hero, server);
    }

    private static void OnLetter(Player player, DataReader request)
    {
        if (player.Hero is { Riddle: { } riddle } hero)
            riddle.Type(hero, (char)request.ReadShort());
    }

    private int PowerIcon => server.Catalogue.IconOf(Items.SpiritStone);

    private void AskForPower(Player player)
    {
        if (player.Hero is { } hero)
            Say(hero, Npcs.Find(Npcs.Guide)!, InnerPowers.Menu);
    }

    private void OnForge(Player player, DataReader request)
    {
        int[] places = [.. request.ReadBytes(request.ReadUnsignedByte()).Select(b => (int)b)];
        if (player.Hero is not { Zone: { } zone } hero)
            return;
        if (zone.Map.Npcs.Any(n => n.Npc == Npcs.CrystalCutter))
        {
            hero.OnAnvil = places;
            Say(hero, Npcs.Find(Npcs.CrystalCutter)!, StarCutting.Judge(hero, places));
            return;
        }

        if (!zone.Map.Npcs.Any(n => n.Npc == Forge.Smith))
            return;
        var (text, isPossible) = Forge.Judge(hero, places);
        hero.OnAnvil = places;
        Say(hero, Npcs.Find(Forge.Smith)!, isPossible ? new(text, ("Nâng cấp", "!work"), ("Từ chối", "")) : new(text, ("Vâng ạ", "")));
    }

    private void Say(Hero hero, NpcDefinition npc, NpcPage page)
    {
        hero.Conversation = (npc, page);
        hero.Player.Send(Command.NpcChoice, m =>
        {
            m.WriteShort(npc.Id);
            m.WriteUTF(page.Text);
            m.WriteByte(page.Answers.Length);
            foreach (var (answer, _) in page.Answers)
                m.WriteUTF(answer);
            m.WriteShort(server.Catalogue.Portrait(npc.Avatar));   // read only by clients that look elsewhere
        });
    }

    /// <summary>Puts the dancer's costume on somebody, or takes it back; true when he wears it now.</summary>
    private static bool LendCostume(Hero hero)
    {
        ref var worn = ref hero.Record.Body[Belongings.WornPlace(ItemType.Costume)];
        worn = worn is null ? new(Items.DancerCostume) : null;
        return worn is not null;
    }

    private void Act(Hero hero, NpcDefinition npc, string deed)
    {
        switch (deed.Split(' '))
        {
            case ["shop", var shop]:
                server.Counter.Open(hero, shop);
                break;
            case ["heal"]:
                Combat.Heal(hero);
                Say(hero, npc, new("Xong rồi! Đi chậm thôi nhé.", ("Cảm ơn cô", "")));
                break;
            case ["glow", var level]:
                hero.Record.Glow = int.Parse(level, System.Globalization.CultureInfo.InvariantCulture);
                HeroMessages.SendStats(hero);
                Say(hero, npc, new("Xong! Ra ngoài mà thử, đừng chém trong tiệm của bác.", ("Cảm ơn bác", "")));
                break;
            case ["costume"]:
                bool isWorn = LendCostume(hero);
                ItemHandlers.ShowChange(hero);
                Say(hero, npc, new(isWorn ? "Vừa như may đo! Múa một vòng cho chị xem nào." : "Trả chị hả? Lúc nào thích lại ghé nhé.", ("Cảm ơn chị", "")));
                break;
            case ["home"]:
                server.World.Enter(hero, GameWorld.HomeOf(hero), 400, arrival: 1);
                break;
            case ["ferry"]:
                Rides.OfferFerry(hero);
                break;
            case ["go", var map]:
                server.World.Visit(hero, int.Parse(map, System.Globalization.CultureInfo.InvariantCulture));
                break;
            case ["stage"]:
                server.World.Visit(hero, FarMaps.Stage + hero.Race);
                break;
            case ["tomorrow"]:
                server.World.Visit(hero, hero.Zone?.Map.Id == FarMaps.Tomorrow ? FarMaps.Stage : FarMaps.Tomorrow);
                break;
            case ["sail", var journey]:
                Journey.Start(hero, journey, server.World);
                break;
            case ["task"]:
                Say(hero, npc, new(TaskProgress.Advice(hero), ("Vâng ạ", "")));
                break;
            case ["learn"]:
                OfferSkills(hero);
                break;
            case ["forge"]:
                Forge.Open(hero);
                break;
            case ["crystals"]:
                StarCutting.Open(hero);
                break;
            case ["star"]:
                StarCutting.Work(hero, hero.OnAnvil, server.World.Random);
                break;
            case ["powers"]:
                InnerPowers.List(hero, PowerIcon);
                break;
            case ["power"]:
                Say(hero, npc, InnerPowers.Awakening);
                break;
            case ["awaken"]:
                Say(hero, npc, InnerPowers.Awakening);
                if (InnerPowers.Awaken(hero, PowerIcon, server.World.Random) is { } poor)
                    hero.Player.Notify(poor);
                break;
            case ["work"]:
                Forge.Work(hero, hero.OnAnvil, server);
                break;
            case ["draw"]:
                if (hero.Zone?.Map.Id == Maps.LanternTerrace)
                    LanternDraw.Open(hero, server.Catalogue);
                else
                    InviteToDraw(hero);
                break;
            case ["number"]:
                if (Fortune.Roll(hero, server.World.Random) is { } refusal)
                    Say(hero, npc, new(refusal, ("Để lần sau", "")));
                break;
            case ["contest"] when hero.Zone is { } zone:
                if (zone.Mobs.Count > 0)
                    Contest.Start(zone, server.World);
                else
                    Say(hero, npc, new("Ở làng thì đánh ai? Ra Đồng Sen gặp em, đội mình thi với đội Na xem ai hạ được nhiều quái hơn!", ("Hẹn ở đó", "")));
                break;
            case ["riddle"]:
                Riddle.Ask(hero, server);
                break;
            case ["cave"]:
                Say(hero, npc, new(GemGarden.Endow(hero), ("Mình\nnhớ rồi", "")));
                break;
            case ["pride"]:
                Boards.ShowAchievements(hero);
                break;
            case ["ranking"]:
                Boards.ShowRanking(hero, server.Accounts.Characters);
                break;
            case ["market"]:
                server.Market.Open(hero);
                break;
            case ["pupil"]:
                Say(hero, npc, new(TakePartner(hero, isCompanion: false), ("Cảm ơn\nđại ca", "")));
                break;
            case ["sweetheart"]:
                Say(hero, npc, new(TakePartner(hero, isCompanion: true), ("Cảm ơn\nđại ca", "")));
                break;
            case ["bosses"]:
                Boards.ShowBosses(hero, server);
                break;
        }
    }

    /// <summary>Leads somebody to the terrace, and lights the lanterns when he has looked around.</summary>
    private void InviteToDraw(Hero hero)
    {
        const int LooksAround = 2_000;
        server.World.Enter(hero, Maps.LanternTerrace, 470, arrival: 2);
        server.World.Later(LooksAround, () =>
        {
            if (hero is { IsPresent: true, Zone.Map.Id: Maps.LanternTerrace })
                LanternDraw.Open(hero, server.Catalogue);
        });
    }

    private string TakePartner(Hero hero, bool isCompanion)
    {
        const int SweetheartFromLevel = 3;
        if (isCompanion ? hero.Companion is not null : hero.Pet is not null)
            return "Người ta đang chờ em kia kìa, còn hỏi gì nữa!";
        if (isCompanion && hero.Level < SweetheartFromLevel)
            return $"Bao giờ em thành {Levels.Table[SweetheartFromLevel].Name} thì hãy nói chuyện yêu đương.";
        int race = server.World.Random.Next(CharacterLooks.Heads.Length);
        var partner = new PartnerRecord { Race = race, Head = CharacterLooks.Heads[race][1] };
        if (isCompanion)
            hero.Record.Companion = partner;
        else
            hero.Record.Pet = partner;
        hero.MeetPartners();
        GrowthHandlers.SendPartners(hero);
        hero.Zone?.Welcome(hero.Partners.Single(p => p.Record == partner));
        return isCompanion ? "Có người nhờ anh hỏi thăm em mãi. Đối tốt với nhau nhé!" : "Đứa nhỏ này không nhà, mà tay chân nhanh lắm. Dạy nó cho tử tế!";
    }

    private static void OpenBox(Hero hero)
    {
        if (TaskProgress.Asks(hero, Deed.EmptyChest) && Array.TrueForAll(hero.Record.Box, static thing => thing is null))
            hero.Record.Box[0] = new(Items.RiceCake, 5);
        HeroMessages.SendBox(hero);
        hero.Player.Send(Command.BoxItems, m =>
        {
            m.WriteByte(1);
            m.WriteByte(1);
        });
    }

    private static void OfferSkills(Hero hero)
    {
        var lessons = Skills.Classes[hero.Race].Skills
            .Select(skill => (Skill: skill, Level: Lessons.NextLevel(hero, skill)))
            .Where(lesson => lesson.Level <= SkillTemplate.LevelCount).ToArray();
        hero.Player.Send(Command.OptionList, m =>
        {
            m.WriteUTF("");
            m.WriteByte(lessons.Length);
            foreach (var (skill, level) in lessons)
            {
                m.WriteUTF($"{skill.Name}\ncấp {level}");
                m.WriteShort(skill.Id);
            }
        });
    }

    private static void OnLearn(Player player, DataReader request)
    {
        int id = request.ReadShort();
        if (player.Hero is not { } hero || Array.Find(Skills.Classes[hero.Race].Skills, s => s.Id == id) is not { } skill)
            return;
        if (Lessons.Learn(hero, skill) is { } refusal)
            player.Notify(refusal);
    }
}
