using Vantora.Client;
using Vantora.Core;

namespace Vantora.Data.Sets;

/// <summary>A set that comes in one message and is stored as it came: its version, then its tables.</summary>
/// <param name="client">Whose set it is.</param>
/// <param name="record">Where the message is kept.</param>
/// <param name="request">Asks the server for the set.</param>
/// <param name="read">Reads all tables, then puts them in place of the old ones.</param>
internal sealed class TemplateSet(GameClient client, string record, Action request, Action<DataReader> read) : DataSet(client, record + "Version")
{
    public void Receive(DataReader message)
    {
        byte[] data = message.ReadBytes(message.Available);
        int version = Read(data);
        BeginStoring();
        Complete(version, isWhole: Client.Records.SaveRecord(record, data));
    }

    protected override void Request() => request();

    protected override bool Load()
    {
        if (LoadTable(record) is not { } data)
            return false;
        Read(data);
        return true;
    }

    private int Read(byte[] data)
    {
        var reader = new DataReader(data);
        int version = reader.ReadByte();
        read(reader);
        return version;
    }
}
