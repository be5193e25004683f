namespace Vantora.Net;

/// <summary>Files, templates and pictures. They come over the auxiliary connection while there is one.</summary>
internal sealed partial class RequestSender
{
    /// <summary>
    /// The resource files came over the main connection once, for want of an auxiliary one. From then on, what becomes of the
    /// auxiliary connection no longer concerns the player.
    /// </summary>
    public bool ResourcesOnMainSession { get; private set; }

    /// <summary>The latest tables were asked for over the auxiliary connection: if it is lost, they never come.</summary>
    public bool TablesOnAuxiliary { get; private set; }

    private ServerConnection ResourceConnection => client.AuxConnection.IsConnected ? client.AuxConnection : client.MainConnection;

    /// <param name="step">A <see cref="ResourceMessage"/>.</param>
    public void RequestResource(FamilyMember step)
    {
        NoteResourceConnection();
        Send(ResourceConnection, step, null);
    }

    public void RequestDataTables() => Send(ConnectionForTables(), Command.DataTables, null);

    public void RequestMapTemplates() => Send(ConnectionForTables(), DataMessage.MapTemplates, null);

    public void RequestSkillTemplates() => Send(ConnectionForTables(), DataMessage.SkillTemplates, null);

    public void RequestItemTemplates() => Send(ConnectionForTables(), DataMessage.ItemTemplates, null);

    /// <summary>The client has all data in the versions that the server named.</summary>
    public void SendDataComplete() => Send(DataMessage.DataComplete);

    /// <summary>Asks for the tiles of a map.</summary>
    public void RequestMapInfo(int mapId) => Send(DataMessage.MapGrid, w => w.WriteByte(mapId));

    /// <summary>Asks for a picture, and connects for it if need be.</summary>
    public void RequestSmallImage(int id)
    {
        client.Servers.Connect();
        Send(ResourceConnection, Command.SmallImage, w => w.WriteInt(id));
    }

    public void RequestBackgroundImage(int id) => Send(ResourceConnection, Command.BackgroundImage, w => w.WriteShort(id));

    public void SendImageSources(params IReadOnlyList<string> names)
    {
        NoteResourceConnection();
        Send(ResourceConnection, Command.ImageSources, w =>
        {
            w.WriteShort(names.Count);
            WriteAll(w, names);
        });
    }

    /// <summary>Gives back what the server once stored here under this id; null when it is gone.</summary>
    public void SendStoredServerData(int id, byte[]? data) => Send(StoredDataMessage.Return, w =>
    {
        w.WriteInt(data is null ? -1 : id);
        if (data is null)
            return;
        w.WriteShort(data.Length);
        w.Write(data);
    });

    public void RequestNamedImage(string name) => Send(Command.NamedImage, w => w.WriteUTF(name));

    public void RequestCharEmblem(int id) => Send(Command.CharacterEmblem, w => w.WriteByte(id));

    public void RequestMobTemplate(int templateId) => Send(Command.MobTemplate, w => w.WriteByte(templateId));

    public void RequestEffectData(int effectId) => Send(Command.EffectData, w => w.WriteShort(effectId));

    private ServerConnection ConnectionForTables()
    {
        TablesOnAuxiliary = client.AuxConnection.IsConnected;
        return ResourceConnection;
    }

    private void NoteResourceConnection() => ResourcesOnMainSession |= !client.AuxConnection.IsConnected;
}
