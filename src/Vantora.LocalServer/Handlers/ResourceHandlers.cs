using Vantora.Core;
using Vantora.LocalServer.Data;
using Vantora.Net;

namespace Vantora.LocalServer.Handlers;

/// <summary>Files, tables and pictures that a client doesn't have yet.</summary>
internal sealed class ResourceHandlers(LocalGameServer server) : IRequestHandlers
{
    /// <summary>Descriptions of animations give a piece's place in two bytes; this number says so.</summary>
    private const int WidePieces = 2;

    private readonly Dictionary<int, (string Name, byte[] File)[]> _files = [];

    public void Register(RequestTable table)
    {
        table.On(ResourceMessage.Start, OnAnnounceFiles);
        table.On(ResourceMessage.Files, OnSendFiles);
        table.On(ResourceMessage.Done, (_, _) => { });
        table.On(ResourceMessage.Music, (player, _) => player.Send(ResourceMessage.MusicDone));
        table.On(Command.DataTables, (player, _) => player.Send(Command.DataTables, server.Catalogue.WriteDataTables));
        table.On(DataMessage.MapTemplates, (player, _) => player.Send(DataMessage.MapTemplates, m =>
        {
            m.WriteByte(server.Catalogue.MapVersion);
            m.Write(server.Catalogue.MapTemplates);
        }));
        table.On(DataMessage.SkillTemplates, (player, _) => player.Send(DataMessage.SkillTemplates, m =>
        {
            m.WriteByte(server.Catalogue.SkillVersion);
            m.Write(server.Catalogue.SkillTemplates);
        }));
        table.On(DataMessage.ItemTemplates, OnItemTemplates);
        table.On(DataMessage.MapGrid, OnMapGrid);
        table.On(DataMessage.CardTopUp, (player, _) => player.Alert("Máy chủ này không nhận thẻ nạp."));
        table.On(Command.SmallImage, OnSmallImage);
        table.On(Command.BackgroundImage, OnBackgroundImage);
        table.On(Command.NamedImage, OnNamedImage);
        table.On(Command.EffectData, OnEffectData);
        table.On(Command.MobTemplate, OnMobTemplate);
        table.On(Command.ImageSources, (_, _) => { });
        table.On(Command.StoredData, (_, _) => { });
    }

    private (string Name, byte[] File)[] Files(int zoom) =>
        _files.TryGetValue(zoom, out var files) ? files : _files[zoom] = [.. server.Catalogue.Images.Sheets(zoom)];

    private void OnAnnounceFiles(Player player, DataReader request) => player.Send(ResourceMessage.Start, m =>
    {
        m.WriteShort(Files(player.Zoom).Length);
        m.WriteInt(Files(player.Zoom).Sum(f => f.File.Length));
    });

    private void OnSendFiles(Player player, DataReader request)
    {
        foreach (var (name, file) in Files(player.Zoom))
        {
            player.Send(ResourceMessage.Files, m =>
            {
                m.WriteUTF($"/x{player.Zoom}/img/{name}");
                m.WriteInt(file.Length);
                m.Write(file);
            });
        }

        player.Send(ResourceMessage.Done, m => m.WriteInt(server.Catalogue.ResourceVersion));
    }

    private void OnItemTemplates(Player player, DataReader request)
    {
        foreach (byte[] table in server.Catalogue.ItemTemplates)
        {
            player.Send(DataMessage.ItemTemplates, m =>
            {
                m.WriteByte(server.Catalogue.ItemVersion);
                m.Write(table);
            });
        }
    }

    private void OnMapGrid(Player player, DataReader request)
    {
        int map = request.ReadUnsignedByte();
        if (Maps.Find(map) is not null)
            player.Send(DataMessage.MapGrid, server.World.Zones(map)[0].Terrain.WriteGrid);
    }

    private void OnSmallImage(Player player, DataReader request)
    {
        int id = request.ReadInt();
        if (server.Catalogue.Images.Picture(id, player.Zoom) is { } file)
            player.Send(Command.SmallImage, m =>
            {
                m.WriteInt(id);
                WriteFile(m, file);
            });
    }

    private void OnBackgroundImage(Player player, DataReader request)
    {
        int id = request.ReadShort();
        if (server.Catalogue.Decorations.Picture(id, player.Zoom) is { } file)
            player.Send(Command.BackgroundImage, m =>
            {
                m.WriteShort(id);
                WriteFile(m, file);
            });
    }

    /// <summary>Auras and the like. A picture's frames stand below each other and are as high as wide, unless a file beside it counts them.</summary>
    private void OnNamedImage(Player player, DataReader request)
    {
        string name = request.ReadUTF(), path = "named/" + name;
        if (!name.All(c => char.IsAsciiLetterOrDigit(c) || c is '_' or '-') || !server.Catalogue.Content.Has(path))
            return;
        var (width, height) = server.Catalogue.Content.SizeOf(path);
        player.Send(Command.NamedImage, m =>
        {
            m.WriteUTF(name);
            m.WriteByte(Math.Max(1, height / width));
            WriteFile(m, server.Catalogue.Content.Picture(path, player.Zoom));
        });
    }

    private void OnEffectData(Player player, DataReader request)
    {
        int id = request.ReadShort();
        string path = "effect/" + id;
        if (server.Catalogue.Content.Description(path) is not { } description)
            return;
        player.Send(Command.EffectData, m =>
        {
            m.WriteShort(id);
            WriteFile(m, description);
            m.WriteByte(WidePieces);
            WriteFile(m, server.Catalogue.Content.Picture(path, player.Zoom));
        });
    }

    private void OnMobTemplate(Player player, DataReader request)
    {
        int id = request.ReadByte();
        if (Mobs.Find(id) is not { } mob)
            return;
        var art = server.Catalogue.MobArt.Get(mob);
        player.Send(Command.MobTemplate, m =>
        {
            m.WriteByte(id);
            m.WriteByte(WidePieces);
            WriteFile(m, art.Description);
            WriteFile(m, server.Catalogue.Content.Picture(art.Picture, player.Zoom));
            m.WriteByte(2);   // the rows follow
            m.WriteByte(art.Rows.Length);
            foreach (int[] row in art.Rows)
            {
                m.WriteByte(row.Length);
                foreach (int frame in row)
                    m.WriteByte(frame);
            }
        });
    }

    private static void WriteFile(DataWriter message, byte[] file)
    {
        message.WriteInt(file.Length);
        message.Write(file);
    }
}
