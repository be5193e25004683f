using Vantora.Client;
using Vantora.Core;
using Vantora.Net;
using Vantora.World.Characters;
using Vantora.World.Npcs;

namespace Vantora.Messages;

/// <summary>Villagers as the server dresses, shows and hides them, and the bean tree.</summary>
internal sealed class NpcHandlers(GameClient client) : IMessageHandlers
{
    private readonly ServerChoices _choices = new(client);

    public void Register(MessageTable table)
    {
        table.On(Command.NpcAuras, OnAuras);
        table.On(Command.NpcValues, OnPictures);
        table.On(Command.NpcVisibility, OnVisibility);
        table.On(BeanTreeMessage.State, message => client.World.BeanTree?.ReadState(message));
        table.On(BeanTreeMessage.Menu, OnTreeMenu);
        table.On(BeanTreeMessage.Harvested, message => client.World.BeanTree?.Harvest(message.ReadShort(), message.ReadInt()));
    }

    private void OnAuras(DataReader message)
    {
        for (int count = message.ReadByte(); count > 0; count--)
        {
            var npc = client.World.FindNpc(message.ReadByte());
            int aura = message.ReadShort();
            if (npc is not null)
                npc.Adornments.AuraId = aura;
        }
    }

    private void OnPictures(DataReader message)
    {
        if (client.World.FindNpc(message.ReadShort()) is not { } npc)
            return;
        npc.Images = message.ReadArray(message.ReadByte(), static d => (int)d.ReadShort());
        npc.SetImageCountdown(message.ReadByte(), message.ReadInt());
    }

    private void OnVisibility(DataReader message)
    {
        if (client.World.FindNpc(message.ReadByte()) is { } npc)
            npc.Status = message.ReadByte() == 0 ? CharStatus.Hidden : CharStatus.Stand;
    }

    /// <summary>What can be done with the tree, one choice after the other until the message ends.</summary>
    private void OnTreeMenu(DataReader message)
    {
        List<string> entries = [];
        try
        {
            while (message.Available > 0)
                entries.Add(message.ReadUTF());
        }
        catch (EndOfDataException e)
        {
            client.Log.Failure("Reading the menu of the bean tree", e);
        }

        _choices.OpenMenu(Npc.BeanTree, entries);
    }
}
