using Vantora.Client;
using Vantora.Core;
using Vantora.Data;
using Vantora.Net;
using Vantora.Player;

namespace Vantora.Messages;

/// <summary>The collection of cards, and the light that a card gives its owner.</summary>
internal sealed class CardHandlers(GameClient client) : IMessageHandlers
{
    private CardBook Cards => client.Player.Cards;

    public void Register(MessageTable table)
    {
        table.On(CardMessage.Collection, OnCollection);
        table.On(CardMessage.Use, message => Change(message, static (card, m) => card.IsInUse = m.ReadByte() == 1));
        table.On(CardMessage.Level, message => Change(message, static (card, m) => card.Level = m.ReadByte()));
        table.On(CardMessage.Progress, message => Change(message, static (card, m) => (card.Progress, card.Goal) = (m.ReadByte(), m.ReadByte())));
        table.On(CardMessage.Light, OnLight);
    }

    private void OnCollection(DataReader message)
    {
        int count = message.ReadShort(), number = 0;
        Cards.Fill(message.ReadArray(count, m => ReadCard(m, ++number)));
        client.Canvas.Stages.Cards.Open();
    }

    private Card ReadCard(DataReader message, int number)
    {
        int id = message.ReadShort(), icon = message.ReadShort(), rank = message.ReadByte(), progress = message.ReadByte(), goal = message.ReadByte();
        bool isPerson = message.ReadByte() != 0;
        int[] parts = isPerson ? message.ReadArray(4, static m => (int)m.ReadShort()) : [];
        return new Card(id, number)
        {
            IconId = icon,
            Rank = rank,
            Parts = parts,
            MobId = isPerson ? -1 : message.ReadShort(),
            Name = message.ReadUTF(),
            Info = message.ReadUTF(),
            Level = message.ReadByte(),
            IsInUse = message.ReadByte() == 1,
            Gifts = [.. message.ReadArray(message.ReadUnsignedByte(), ReadGift).OfType<ItemAttribute>()],
            Progress = progress,
            Goal = goal,
        };
    }

    private ItemAttribute? ReadGift(DataReader message)
    {
        var gift = ItemAttribute.Create(client.Data.ItemAttributes, message.ReadUnsignedByte(), message.ReadUnsignedShort());
        int level = message.ReadByte();
        return gift is null ? null : gift with { ActivationLevel = level };
    }

    private void Change(DataReader message, Action<Card, DataReader> change)
    {
        if (Cards.Find(message.ReadShort()) is not { } card)
            return;
        change(card, message);
        Cards.Count();
        client.Canvas.Stages.Cards.Refresh();
    }

    private void OnLight(DataReader message)
    {
        int id = message.ReadInt(), aura = message.ReadShort();
        if (client.World.FindAnyone(id) is not { } character)
            return;
        character.Adornments.AuraId = aura;
        character.Adornments.SetEffectId = message.ReadByte();
    }
}
