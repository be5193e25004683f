using Vantora.Client;
using Vantora.Core;
using Vantora.Data.Tables;
using Vantora.LocalServer;
using Vantora.LocalServer.Accounts;

namespace Vantora.Scenes;

/// <summary>Gives a client the figures and animations of the local server without signing in.</summary>
internal static class ServerTables
{
    public static void Fill(GameClient client)
    {
        var catalogue = new Catalogue(Path.Combine(AppContext.BaseDirectory, "Content"), new TableVersions(new Archive(null, Console.Error.WriteLine), Console.Error.WriteLine));
        var written = new DataWriter();
        catalogue.WriteDataTables(written);
        var tables = new DataReader(written.Written.ToArray());
        tables.ReadByte();
        var data = client.Data;
        data.Darts = Read(AnimationTables.ReadDart);
        data.ProjectileSets = Read(AnimationTables.ReadProjectile);
        data.SmallAnims = Read(AnimationTables.ReadSmallAnim);
        _ = tables.ReadBytes(tables.ReadInt());
        data.Parts = Read(AnimationTables.ReadPart);
        data.SkillAnims = AnimationTables.ArrangeSkillAnims(Read(AnimationTables.ReadSkillAnim), 0);
        int zoom = client.App.Scale.Zoom, count = catalogue.Images.Checks(zoom).Length;
        for (int id = 0; id < count; id++)
        {
            if (catalogue.Images.Picture(id, zoom) is not { } picture)
                continue;
            client.SmallImages.Find(id);
            client.SmallImages.Receive(id, picture);
        }

        T[] Read<T>(Func<DataReader, T> readOne)
        {
            var table = new DataReader(tables.ReadBytes(tables.ReadInt()));
            return table.ReadArray(table.ReadShort(), readOne);
        }
    }
}
