using Vantora.Client;
using Vantora.Core;
using Vantora.Data;
using Vantora.Net;
using Vantora.Panels;

namespace Vantora.Messages;

/// <summary>The flags under which players fight: who has which, what they look like, and those that the player can choose from.</summary>
internal sealed class FlagHandlers(GameClient client) : IMessageHandlers
{
    private const int NoItem = -1;

    public void Register(MessageTable table)
    {
        table.On(FlagMessage.List, OnFlags);
        table.On(FlagMessage.Choice, message => client.World.FindAnyone(message.ReadInt())?.Enmity.RaiseFlag(message.ReadByte()));
        table.On(FlagMessage.Image, OnImage);
    }

    private void OnFlags(DataReader message)
    {
        client.Player.Flags = message.ReadArray(message.ReadByte(), ReadFlag);
        client.Panels.Open(PanelKind.Flags);
    }

    private Item? ReadFlag(DataReader message)
    {
        int id = message.ReadShort();
        return id == NoItem ? null : new Item { Definition = client.Data.Items.Get(id), Attributes = message.ReadOptionalAttributes(client) };
    }

    private void OnImage(DataReader message) => client.Data.FlagImages[message.ReadByte()] = message.ReadShort();
}
