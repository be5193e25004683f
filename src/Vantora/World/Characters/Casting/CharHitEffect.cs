using Vantora.Client;
using Vantora.Data;
using Vantora.Draw;

namespace Vantora.World.Characters.Casting;

/// <summary>
/// What flies through a character whom a strong one has hit: blades, a tiger or a shark, by the strength. Where a skeleton shows it,
/// no picture does.
/// </summary>
internal sealed class CharHitEffect(GameClient client, Char owner)
{
    private const int FrameCount = 7;
    private const int TicksPerFrame = 2;

    private int _tick;
    private int _x, _y;
    private int _direction;
    private long _level;
    private long _end;
    private TextureImage? _image;

    public bool IsActive { get; private set; }

    /// <summary>Who hit the character.</summary>
    public Char? Source { get; set; }

    /// <summary>A blow of <see cref="Source"/> lands.</summary>
    public void Start()
    {
        if (Source is not { } source || !client.Settings.EffectsOnPeople.IsOn || !client.IsShown || client.Clock.Now < _end)
            return;
        Start(source, HitStyles.ForCharacters.LevelOf(client, source) ?? source.Stats.HitEffectLevel, end: 0);
    }

    /// <summary>A special skill goes on hitting the character until a moment.</summary>
    public void Start(Char source, long level, long end)
    {
        Source = source;
        (_tick, _x, _y) = (0, owner.X, owner.Y);
        (_direction, _level, _end) = (source.Direction, level, end);
        var target = new SkillTarget(SkillTargetKind.Character, owner.CharId, owner.X, owner.Y);
        IsActive = !client.World.Skeletons.ShowBlow(HitStyles.ForCharacters.BlowOf(level), source, target, (int)Math.Max(0, end - client.Clock.Now));
        if (IsActive)
            LoadFrame();
    }

    public void Stop()
    {
        IsActive = false;
        _end = 0;
    }

    public void Update()
    {
        if (!IsActive)
            return;
        if (_end > 0)
            (_x, _y) = (owner.X, owner.Y);
        if (++_tick >= FrameCount * TicksPerFrame)
        {
            _tick = 0;
            if (client.Clock.Now >= _end)
                Stop();
        }

        LoadFrame();
    }

    public void Paint(DrawContext g)
    {
        if (!IsActive || _image is not { } image)
            return;
        bool isRight = _direction == 1;
        var (start, lift) = _level switch
        {
            > 16 => (isRight ? -50 : 170, 0),
            > 8 => (isRight ? -50 : 170, -30),
            _ => (isRight ? -70 : 200, 0),
        };
        int frame = _tick / TicksPerFrame;
        int x = _x + start + frame * (isRight ? 12 : -7) - image.Width / 2;
        g.DrawImage(image, x, _y + lift - image.Height / 2, isRight ? Anchor.TopLeft : Anchor.Top | Anchor.Right, isRight ? Transform.None : Transform.Mirror);
    }

    private void LoadFrame()
    {
        string folder = _level switch
        {
            > 16 => (Source ?? owner).Race switch { Peoples.Human => "phikiem0", Peoples.Green => "phikiem1", _ => "phikiem2" },
            > 8 => "hocap",
            _ => "camap",
        };
        _image = _level < 1 ? null : client.Images.Find(Paths[folder][_tick / TicksPerFrame]);
    }

    private static readonly Dictionary<string, string[]> Paths = new[] { "phikiem0", "phikiem1", "phikiem2", "hocap", "camap" }
        .ToDictionary(static folder => folder, static folder => Enumerable.Range(0, FrameCount).Select(frame => $"effskill/{folder}/{frame}").ToArray());
}
