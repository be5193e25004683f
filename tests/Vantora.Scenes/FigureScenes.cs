using System.Text.Json;
using Vantora.Client;
using Vantora.Core;
using Vantora.Data;
using Vantora.Draw;
using Vantora.World.Effects;
using Char = Vantora.World.Characters.Char;

namespace Vantora.Scenes;

/// <summary>The packaged effects, each where the game puts it on somebody.</summary>
internal sealed class EffectsScene : Scene
{
    private const int Spacing = 70, RowHeight = 96;

    /// <summary>Number, its place seen from the map point of whom it befalls, and its layer.</summary>
    private static readonly (int Id, int X, int Y, EffectLayer Layer)[] Places =
    [
        .. new[] { (32, 24), (34, 0), (37, 20), (38, 0), (39, 0), (41, 0), (66, 15), (70, 15), (107, 25) }.Select(e => (e.Item1, 0, e.Item2, EffectLayer.Front)),
        (105, 0, 20, EffectLayer.Middle), (19, -5, 20, EffectLayer.Middle), (22, 0, 25, EffectLayer.Middle), (18, 0, 0, EffectLayer.Middle),
        (21, -10, 25, EffectLayer.Top), (121, -10, -35, EffectLayer.Top),
        .. Enumerable.Range(42, 5).Select(id => (id, 0, 24, EffectLayer.Front)),
        .. Enumerable.Range(201, 8).Prepend(78).Select(id => (id, -15, -25, EffectLayer.Middle)),
    ];

    private readonly Char _somebody;
    private readonly DataEffect[] _effects;

    public EffectsScene(GameClient client)
        : base(client)
    {
        ServerTables.Fill(client);
        _somebody = PosesScene.Make(client, 0, 127, 157, 158);
        _effects = [.. Places.Select((place, i) => new DataEffect(client, place.Id, PlaceOf(i).X + place.X, PlaceOf(i).Y + place.Y, place.Layer, -1, 1))];
    }

    public override void Update() => Array.ForEach(_effects, static effect => effect.Update());

    protected override void PaintScene(DrawContext g)
    {
        for (int i = 0; i < _effects.Length; i++)
        {
            var (x, y) = PlaceOf(i);
            int ground = Client.World.Background.GroundOffsetY, feet = y + ground;
            g.SetColor(0x447766);
            g.FillRect(x - 24, feet, 48, 1);
            _somebody.Look.Paint(g, x, feet, 1, 0);
            int lower = Places[i].Layer == EffectLayer.Middle ? ground : 0;
            g.Translate(0, lower);
            _effects[i].Paint(g);
            g.Translate(0, -lower);
            Client.Fonts.SmallWhite.DrawString(g, $"{Places[i].Id}", x, feet + 2, TextAlign.Center);
        }
    }

    private (int X, int Y) PlaceOf(int i) => (44 + i % (Client.Canvas.Width / Spacing) * Spacing, 70 + i / (Client.Canvas.Width / Spacing) * RowHeight);
}

/// <summary>The monsters of the local server as they stand, move, attack and suffer in turn.</summary>
internal sealed class MonstersScene : Scene
{
    private static readonly int[] Shown = [0, 1, 3, 5];

    private readonly List<(string Name, DataEffectTemplate Figure, int[][] Rows)> _monsters = [];
    private int _ticks;

    public MonstersScene(GameClient client)
        : base(client)
    {
        string content = Path.Combine(AppContext.BaseDirectory, "Content");
        using var list = JsonDocument.Parse(File.ReadAllText(Path.Combine(content, "mobs.json")));
        foreach (var entry in list.RootElement.EnumerateObject())
        {
            var figure = new DataEffectTemplate(0);
            figure.Read(new DataReader(File.ReadAllBytes(Path.Combine(content, "mob", entry.Name + ".data"))), hasWidePlaces: true, hasStates: false);
            figure.Image = client.Images.Decode(File.ReadAllBytes(Path.Combine(content, "x" + client.App.Scale.Zoom, "mob", entry.Name + ".png")), entry.Name);
            _monsters.Add((entry.Name, figure, entry.Value.GetProperty("rows").Deserialize<int[][]>()!));
        }
    }

    public override void Update() => _ticks++;

    protected override void PaintScene(DrawContext g)
    {
        const int TicksOfDeed = 90;
        int deed = Shown[_ticks / TicksOfDeed % Shown.Length], x = 6, y = 0, highest = 0;
        foreach (var (name, figure, rows) in _monsters.OrderBy(m => m.Figure.Height))
        {
            int width = figure.Width + 14;
            if (x + width > g.Width)
                (x, y, highest) = (6, y + highest + 18, 0);
            highest = Math.Max(highest, figure.Height);
            int[] row = rows[deed];
            figure.PaintFrame(g, row[_ticks / 2 % row.Length], x + width / 2, y + highest + 12);
            Client.Fonts.SmallWhite.DrawString(g, name, x + width / 2, y + highest + 13, TextAlign.Center);
            x += width;
        }
    }
}
