using Vantora.Client;
using Vantora.Net;

namespace Vantora.Messages;

/// <summary>Everything that the client understands, by subject.</summary>
internal static class AllHandlers
{
    public static void Register(GameClient client)
    {
        IMessageHandlers[] subjects =
        [
            new AccountHandlers(client),
            new ResourceHandlers(client),
            new DataHandlers(client),
            new PromptHandlers(client),
            new MapHandlers(client),
            new PresenceHandlers(client),
            new LookHandlers(client),
            new FightHandlers(client),
            new SkillStateHandlers(client),
            new CharacterStateHandlers(client),
            new PlayerHandlers(client),
            new TaskHandlers(client),
            new NpcHandlers(client),
            new ChatHandlers(client),
            new OwnRecordHandlers(client),
            new OwnValueHandlers(client),
            new OwnItemHandlers(client),
            new FollowerHandlers(client),
            new AttackHandlers(client),
            new MobHandlers(client),
            new BossHandlers(client),
            new PetMobHandlers(client),
            new GroundItemHandlers(client),
            new ShopHandlers(client),
            new TradeHandlers(client),
            new ForgeHandlers(client),
            new TravelHandlers(client),
            new PeopleHandlers(client),
            new ClanHandlers(client),
            new FlagHandlers(client),
            new RankingHandlers(client),
            new RewardHandlers(client),
            new InfoTabHandlers(client),
            new TalkHandlers(client),
            new DisplayHandlers(client),
            new StageHandlers(client),
            new CardHandlers(client),
        ];
        foreach (var subject in subjects)
            subject.Register(client.Messages.Table);
    }
}
