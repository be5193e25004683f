using Vantora.Core;
using Vantora.Draw;
using Vantora.World;
using Vantora.World.Characters;
using Char = Vantora.World.Char;

namespace Vantora.Scenes;

/// <summary>The three peoples in every pose, to the right and to the left.</summary>
internal sealed class PosesScene : Scene
{
    private static readonly (int Head, int Body, int Leg)[] Peoples = [(127, 157, 158), (128, 153, 154), (126, 151, 152)];

    private readonly Char[] _people;

    public PosesScene(GameClient client)
        : base(client)
    {
        ServerTables.Fill(client);
        _people = [.. Peoples.Select((parts, race) => Make(client, race, parts.Head, parts.Body, parts.Leg))];
    }

    protected override void PaintScene(DrawContext g)
    {
        int across = g.Width / 36;
        for (int i = 0; i < Pose.Count * 2; i++)
        {
            int x = 18 + i % across * 36, row = i / across;
            for (int race = 0; race < _people.Length; race++)
            {
                int y = 50 + (row * _people.Length + race) * 52;
                g.SetColor(0x447766);
                g.FillRect(x - 12, y, 24, 1);
                _people[race].Look.Paint(g, x, y, i < Pose.Count ? 1 : -1, i % Pose.Count);
                if (race == 0)
                    Client.Fonts.SmallWhite.DrawString(g, $"{i % Pose.Count}", x, y + 1, TextAlign.Center);
            }
        }
    }

    internal static Char Make(GameClient client, int race, int head, int body, int leg) => new(client)
    {
        CharId = race + 1,
        Race = race,
        Status = CharStatus.Stand,
        Look = { HeadId = head, BodyId = body, LegId = leg },
    };
}
