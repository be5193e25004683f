using Vantora.Client;
using Vantora.Draw;
using Vantora.World.Characters.Casting;

namespace Vantora.World.Mobs;

/// <summary>What flies through a monster that a strong character hits. The player sees it on the monster that he has chosen.</summary>
internal sealed class MobHitEffect(GameClient client, Mob mob)
{
    private const int FrameCount = 7;
    private const int TicksPerFrame = 2;
    private const int Way = 3;

    /// <summary>From the strongest attackers to the weakest: their level, the pictures, and where they are drawn by the monster's facing.</summary>
    private static readonly Look[] Looks =
    [
        new(20, "kiemdam", 135, 20, -50),
        new(17, "bomtim", 80, 20, -45),
        new(15, "truloc", 80, 0, -50),
        new(8, "set", 135, 0, -30),
        new(1, "chemtim", 50, 10, -25),
        new(long.MinValue, "ngusac", 90, 10, -25),
    ];

    private bool _isActive;
    private int _tick;
    private int _x, _y, _direction;
    private long _end;
    private Look _look = Looks[^1];
    private TextureImage? _image;

    /// <param name="attacker">Whose strength shows.</param>
    /// <param name="direction">Where the effect comes from: 1 or -1.</param>
    /// <param name="end">It repeats until this moment; 0 for once.</param>
    public void Start(Char attacker, int direction, long end = 0)
    {
        if (!client.Settings.EffectsOnMobs.IsOn || !client.IsShown)
            return;
        long level = HitStyles.ForMobs.LevelOf(client, attacker) ?? attacker.Stats.HitEffectLevel;
        _look = Array.Find(Looks, look => level >= look.Level)!;
        var target = new SkillTarget(SkillTargetKind.Mob, mob.MobId, mob.X, mob.Y);
        bool isSkeleton = client.World.Skeletons.ShowBlow(HitStyles.ForMobs.BlowOf(level), attacker, target, (int)Math.Max(0, end - client.Clock.Now));
        (_isActive, _tick, _x, _y, _direction, _end) = (!isSkeleton, 0, mob.X, mob.Y, direction, end);
        if (_isActive)
            LoadFrame();
    }

    public void Update()
    {
        if (!_isActive)
            return;
        if (++_tick >= FrameCount * TicksPerFrame)
            (_isActive, _tick) = (client.Clock.Now < _end, 0);
        _isActive &= client.IsShown && mob.IsAlive;
        LoadFrame();
    }

    public void Paint(DrawContext g)
    {
        if (!_isActive || _image is not { } image)
            return;
        int frame = _tick / TicksPerFrame;
        bool isRight = _direction == 1;
        int x = _x + (isRight ? _look.RightX : _look.LeftX) + frame * Way - image.Width / 2, y = _y + _look.Dy - image.Height / 2;
        g.DrawImage(image, x, y, isRight ? Anchor.Top | Anchor.Right : Anchor.TopLeft, isRight ? Transform.Mirror : Transform.None);
    }

    private void LoadFrame() => _image = client.Images.Find(_look.Pictures[_tick / TicksPerFrame]);

    private sealed record Look(long Level, string Folder, int RightX, int LeftX, int Dy)
    {
        public string[] Pictures { get; } = [.. Enumerable.Range(0, FrameCount).Select(frame => $"effskill/{Folder}/{frame}")];
    }
}
