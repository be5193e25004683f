using Vantora.Client;
using Vantora.World.Effects;
using Vantora.World.Effects.Skills;
using Vantora.World.Mobs;
using Char = Vantora.World.Characters.Char;

namespace Vantora.Benchmarks;

/// <summary>Monsters of ten kinds that strike people again and again, and effects of all sorts that never end, all in view.</summary>
internal sealed class Brawl
{
    private const int Monsters = 40;
    private const int Kinds = 10;
    private const int TicksBetweenBlows = 40;
    private const int SmallAnimations = 110, DataEffects = 80, Beams = 10;
    private const int ForEver = int.MaxValue;

    private static readonly int[] PackagedEffects = [23, 39, 102, 108];
    private static readonly EffectLayer[] Layers = [EffectLayer.Back, EffectLayer.Middle, EffectLayer.Front];

    private readonly GameClient _client;
    private int _tick;

    public Brawl(GameClient client)
    {
        _client = client;
        var world = client.World;
        for (int i = 0; i < Monsters; i++)
            world.Mobs.Add(new Mob(client, i, 1 + i % Kinds, client.MyChar.X + (i - Monsters / 2) * 12, client.MyChar.Y) { Hp = 100, MaxHp = 100 });
        for (int i = 0; i < SmallAnimations; i++)
            world.Effects.AddOn(1 + i, i % 2 == 0 ? Somebody(i) : world.Mobs[i % Monsters], ForEver);
        for (int i = 0; i < DataEffects; i++)
            world.DataEffects.Add(PackagedEffects[i % PackagedEffects.Length], Somebody(i).X, client.MyChar.Y, Layers[i % Layers.Length], -1, 1);
        for (int i = 0; i < Beams; i++)
            world.SkillEffects.Add(new Beam(client, Somebody(i), Somebody(i).X + 100, 1, ForEver));
    }

    /// <summary>The monsters' figures have come.</summary>
    public bool IsReady => Enumerable.Range(0, Monsters).All(i => _client.World.Mobs[i].Height > 0);

    /// <summary>One tick: those whose turn it is strike from close by, or throw something.</summary>
    public void Go()
    {
        var world = _client.World;
        _tick++;
        for (int i = _tick % TicksBetweenBlows; i < Monsters; i += TicksBetweenBlows)
            world.Mobs[i].Strike(Somebody(i + _tick), 1, 0);
    }

    private Char Somebody(int number) => _client.World.Characters[number % _client.World.Characters.Count];
}
