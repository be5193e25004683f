using Vantora.Client;
using Vantora.Core;
using Vantora.Data;
using Vantora.Draw;
using Vantora.World.Characters;
using Vantora.World.Map;
using Vantora.World.Mobs;

namespace Vantora.Tests.Fixtures;

/// <summary>
/// A client on a map that a test draws: "#" is solid, "=" can be stood on and passed from below, "_" only stops heads, and all
/// else is air. Columns and rows count from 0 at the upper left.
/// </summary>
internal sealed class SmallWorld : IDisposable
{
    private readonly HeadlessMachine _machine = new();

    public SmallWorld(params string[] rows)
    {
        Client = new App(_machine).First;
        var map = Client.World.Map;
        map.SetGrid(rows[0].Length, rows.Length, [.. rows.SelectMany(row => row.Select(tile => tile == ' ' ? 0 : 1))]);
        for (int i = 0; i < map.TileTypes.Length; i++)
        {
            map.TileTypes[i] = rows[i / rows[0].Length][i % rows[0].Length] switch
            {
                '#' => TileType.Ground | TileType.WallLeft | TileType.WallRight | TileType.Ceiling,
                '=' => TileType.Ground,
                '_' => TileType.Ceiling,
                _ => TileType.Air,
            };
        }

        Client.World.Camera.JumpToZoom(1);
    }

    public GameClient Client { get; }

    public Char Me => Client.MyChar;

    public IReadOnlyList<string> Log => _machine.Log;

    /// <summary>Even ground below an open sky.</summary>
    /// <param name="ground">The row of the ground.</param>
    public static SmallWorld Field(int columns, int ground) => new([.. Enumerable.Repeat(new string(' ', columns), ground), new string('#', columns)]);

    public static int MiddleOf(int column) => column * TileMap.TileSize + TileMap.TileSize / 2;

    public static int TopOf(int row) => row * TileMap.TileSize;

    /// <summary>Puts the player's character on the upper edge of a row.</summary>
    public Char PlaceMe(int column, int row, CharStatus status = CharStatus.Stand)
    {
        Prepare(Me, column, row, status);
        (Me.Motion.LastSentX, Me.Motion.LastSentY) = (Me.X, Me.Y);
        return Me;
    }

    public Char AddOther(int column, int row, int id = 7)
    {
        var other = new Char(Client) { CharId = id };
        Prepare(other, column, row, CharStatus.Stand);
        Client.World.Characters.Add(other);
        return other;
    }

    /// <summary>A monster of 30 by 30 that stands still, unless a test has given the client other kinds.</summary>
    public Mob AddMob(int x, int y, int id = 0)
    {
        if (Client.Data.MobTemplates.Length == 0)
            SetMobKind(new MobTemplate { Hp = 100 });
        var mob = new Mob(Client, id, 0, x, y) { Hp = 100, MaxHp = 100 };
        Client.World.Mobs.Add(mob);
        return mob;
    }

    /// <summary>What all monsters are from now on. The figure is one square that stands on its lower edge.</summary>
    public void SetMobKind(MobTemplate template, int figureKind = 0, int[][]? rows = null)
    {
        Client.Data.MobTemplates = [template];
        var figure = new DataEffectTemplate(0);
        figure.Read(new DataReader(Convert.FromHexString("010000001E1E" + "0001" + "01FFF1FFE200" + "0000")), hasStates: false);
        Client.Data.MobFigures.Receive(0, figure, figureKind, rows ?? []);
    }

    /// <summary>Gives the player a skill and makes it the current one.</summary>
    public Skill Learn(SkillTemplate template, int rangeX = 50, int rangeY = 50, int cost = 0, int cooldownMs = 0)
    {
        var skill = new Skill { Template = template, Level = 1, RangeX = rangeX, RangeY = rangeY, KiCost = cost, CooldownMs = cooldownMs };
        Me.Skills.Learned.Add(skill);
        Me.Skills.FightSkills.Add(skill);
        Me.Skills.Take(skill);
        return skill;
    }

    /// <summary>Lets ticks of 20 ms pass, until something happens if a test says so; false when it never does.</summary>
    public bool Tick(int count = 1, Func<bool>? until = null)
    {
        for (int i = 0; i < count; i++)
        {
            _machine.Milliseconds += 20;
            Client.Canvas.Update();
            Client.World.Characters.UpdateAll(static character => character.Update());
            Me.Update();
            Client.World.Mobs.UpdateAll(static mob => mob.Update());
            Client.World.GroundItems.UpdateAll(static item => item.Update());
            Client.World.Effects.Update();
            Client.World.SkillEffects.Update();
            if (until?.Invoke() == true)
                return true;
        }

        return until is null;
    }

    /// <summary>The pieces that something draws.</summary>
    public List<DrawnQuad> Draw(Action<DrawContext> paint)
    {
        _machine.Graphics.Quads.Clear();
        paint(new DrawContext(_machine.Graphics, Client.App.Scale));
        return _machine.Graphics.Quads;
    }

    public int CountQuads(Action<DrawContext> paint) => Draw(paint).Count;

    public void Dispose() => _machine.Dispose();

    private static void Prepare(Char character, int column, int row, CharStatus status)
    {
        (character.X, character.Y, character.Status) = (MiddleOf(column), TopOf(row), status);
        character.Vitals.Hp = character.Vitals.MaxHp = character.Vitals.Ki = character.Vitals.MaxKi = 100;
    }
}
