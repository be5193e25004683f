using Vantora.Core;
using Vantora.LocalServer.Accounts;
using Vantora.LocalServer.Data;
using Vantora.LocalServer.World;
using Vantora.Net;

namespace Vantora.LocalServer.Handlers;

/// <summary>The characters of an account: to choose from, to make, and to enter the world with.</summary>
internal sealed class CharacterHandlers(LocalGameServer server, ClanNews clans) : IRequestHandlers
{
    private const int MostCharacters = 3;

    public void Register(RequestTable table)
    {
        table.On(DataMessage.DataComplete, (_, _) => { });
        table.On(DataMessage.CreateCharacter, OnCreate);
        table.On(Command.ChooseCharacter, OnChoose);
        table.On(Command.CharacterRace, (_, _) => { });
    }

    private void OnChoose(Player player, DataReader request)
    {
        if (player.Account is not { } account)
            return;
        if (request.Available == 0)
        {
            SendCharacters(player, account);
            return;
        }

        int id = request.ReadInt();
        if (account.Characters.Find(c => c.Id == id) is { } character)
            Enter(player, character);
        else
            player.Alert("Nhân vật này không còn nữa");
    }

    private static void SendCharacters(Player player, Account account)
    {
        if (account.Characters.Count == 0)
        {
            player.Send(Command.CreateCharacter);
            return;
        }

        player.Send(Command.CharacterList, m =>
        {
            m.WriteByte(account.Characters.Count);
            foreach (var hero in account.Characters.Select(c => new Hero(player, c)))
            {
                m.WriteInt(hero.Id);
                m.WriteUTF(hero.Name);
                m.WriteShort(hero.Head);
                m.WriteShort(hero.Body);
                m.WriteShort(hero.Legs);
                m.WriteLong(hero.Record.Power);
                m.WriteByte(hero.Race);
            }
        });
    }

    private void OnCreate(Player player, DataReader request)
    {
        string name = request.ReadUTF();
        int race = request.ReadByte(), head = request.ReadInt();
        if (player.Account is not { } account)
            return;
        string? refusal =
            name.Length is < 5 or > 15 ? "Tên nhân vật dài từ 5 đến 15 ký tự"
            : name.Any(char.IsWhiteSpace) ? "Tên nhân vật không được có khoảng trắng, hãy viết liền"
            : !name.All(char.IsLetterOrDigit) ? "Tên nhân vật chỉ gồm chữ cái và chữ số"
            : server.Accounts.HasCharacter(name) ? "Tên nhân vật đã có người dùng"
            : account.Characters.Count >= MostCharacters ? $"Mỗi tài khoản có tối đa {MostCharacters} nhân vật"
            : race < 0 || race >= CharacterLooks.Heads.Length || !CharacterLooks.Heads[race].Contains(head) ? "Dáng vẻ này không có"
            : null;
        if (refusal is not null)
        {
            player.Alert(refusal);
            return;
        }

        var character = server.Accounts.CreateCharacter(account, name, race, head, server.HasLessons);
        server.Save();
        Enter(player, character);
    }

    private void Enter(Player player, CharacterRecord character)
    {
        if (player.Hero is { } old)
            server.World.Leave(old);
        TaskProgress.Resume(character);
        var hero = player.Hero = new Hero(player, character);
        HeroMessages.SendRecord(hero, server.Catalogue);
        GemCave.Send(hero);
        HeroMessages.SendStats(hero);
        HeroMessages.SendRank(hero);
        HeroMessages.SendTask(hero);
        HeroMessages.SendSkillSlots(hero);
        InnerPowers.Send(hero, server.Catalogue.IconOf(Items.SpiritStone));
        GrowthHandlers.SendFollowers(hero);
        if (server.Clans.Of(hero.Id) is not null)
            clans.SendClan(hero);
        server.World.Enter(hero, Maps.Find(character.Map) is { } map && hero.Level >= map.FromLevel ? map.Id : GameWorld.HomeOf(hero), character.X);
        player.Send(Command.NoticeList, m =>
        {
            m.WriteByte(News.Table.Length);
            foreach (var (id, title, text) in News.Table)
            {
                m.WriteShort(id);
                m.WriteUTF(title);
                m.WriteUTF(text);
            }
        });
        player.Notify("Chào mừng bạn!" + (server.Market.OwesTo(hero) ? " Món bạn kí gửi đã bán được, hãy ghé chợ để nhận tiền." : "") + (TaskProgress.CurrentStep(hero) is { } step ? $" Giờ hãy {char.ToLowerInvariant(step.Name[0])}{step.Name[1..]}." : ""));
        foreach (string loss in server.Losses)
            player.Notify(loss);
        server.Losses.Clear();
    }
}
