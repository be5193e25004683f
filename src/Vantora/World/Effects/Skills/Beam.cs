using Vantora.Client;
using Vantora.Core;
using Vantora.Data;
using Vantora.Draw;

namespace Vantora.World.Effects.Skills;

/// <summary>A beam that shoots from the caster's hands to its target and stands until its time is over.</summary>
internal sealed class Beam : SkillEffect
{
    private const int Growth = 20;

    private static readonly int[] Running = [0, 0, 0, 1, 1, 1], Closing = [2, 2, 2, 3, 3, 3];

    private readonly SkillStrip _start, _body, _end;
    private readonly CastPlace _place;
    private readonly int _distance;
    private int _length;
    private int[] _frames = Running;

    public Beam(GameClient client, Char caster, int targetX, int level, int durationMs)
        : base(client, EffectLayer.Front, durationMs)
    {
        SkillStrip Part(int part) => new(client, SkillTemplate.Beam, level, part);
        (_start, _body, _end) = (Part(2), Part(3), Part(4));
        _place = CastPlace.Of(caster, shift: 15);
        _distance = Math.Abs(_place.X - targetX);
    }

    private bool IsLeft => _place.Direction == -1;
    private int X => IsLeft ? _place.X - _length - 10 : _place.X + 10;
    private int Y => _place.Y - 3;

    /// <summary>However near the target stands, the beam has both ends.</summary>
    private int Way => Math.Max(_distance, _start.Width + _end.Width);

    /// <summary>The whole beam is there from the beginning; as much of it shows as has grown.</summary>
    public override void Paint(DrawContext g)
    {
        int frame = _frames[Math.Min(Tick, _frames.Length - 1)], height = Math.Max(_start.Height, Math.Max(_body.Height, _end.Height));
        if (_length > 0)
        {
            var clip = g.NarrowClip(new Box(X, Y - height / 2, _length, height));
            PaintWhole(g, frame);
            g.RestoreClip(clip);
        }

        // To the left, the tip is at the beam's left end: the hands' light would be cut off.
        if (IsLeft)
            _start.Draw(g, frame, X + _length - _start.Width, Y - _start.Height / 2 - 1, Transform.Mirror);
    }

    protected override void Update()
    {
        _length = Math.Min(_length == 0 ? _start.Width + Growth : _length + Growth, Way);
        if (_frames == Running && IsTimeOver)
        {
            _frames = Closing;
            Tick = 0;
        }

        if (Tick < _frames.Length)
            return;
        IsFinished = _frames == Closing;
        Tick = 0;
    }

    private void PaintWhole(DrawContext g, int frame)
    {
        int end = X + Way, inner = Way - _start.Width - _end.Width, tile = Math.Max(1, _body.Width);
        var transform = _place.Transform;
        int first = IsLeft ? X + _end.Width : X + _start.Width;
        for (int x = 0; x < inner; x += tile)
        {
            // The last tile is pushed back so that it ends where the tip begins.
            int place = x + tile < inner ? x : inner - tile;
            Draw(_body, first + place);
        }

        Draw(_start, IsLeft ? end - _start.Width : X);
        Draw(_end, IsLeft ? X : end - _end.Width - 1);

        void Draw(SkillStrip strip, int x) => strip.Draw(g, frame, x, Y - strip.Height / 2, transform);
    }
}
