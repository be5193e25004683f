using Vantora.Client;
using Vantora.Net;
using Vantora.World.Stages;

namespace Vantora.Messages;

/// <summary>Journeys, draws and collections: what the server plays with the player beside the main road.</summary>
internal sealed class StageHandlers(GameClient client) : IMessageHandlers
{
    private StageScreens Stages => client.WorldScreen.Stages;

    public void Register(MessageTable table) => table.On(Command.ShipTravel, message => Stages.Ship.Start(message.ReadShort(), message.ReadByte()));
}
