using Vantora.Client;
using Vantora.Core;
using Vantora.Net;
using Vantora.World.Stages;

namespace Vantora.Messages;

/// <summary>Journeys, draws and collections: what is shown on a stage.</summary>
internal sealed class StageHandlers(GameClient client) : IMessageHandlers
{
    private StageLayer Stages => client.Canvas.Stages;

    public void Register(MessageTable table)
    {
        table.On(Command.ShipTravel, message => Stages.Ship.Start(message.ReadShort(), message.ReadByte()));
        table.On(LuckyDrawMessage.Open, message => Stages.LuckyDraw.Open(ReadPictures(message), message.ReadByte(), message.ReadInt(), message.ReadShort()));
        table.On(LuckyDrawMessage.Prizes, message => Stages.LuckyDraw.SetPrizes(ReadPictures(message)));
    }

    private static int[] ReadPictures(DataReader message) => message.ReadArray(message.ReadByte(), static m => (int)m.ReadShort());
}
