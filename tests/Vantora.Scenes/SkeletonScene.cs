using System.Numerics;
using Vantora.Client;
using Vantora.Draw;
using Vantora.Draw.Skeletons;
using Vantora.Platform;

namespace Vantora.Scenes;

/// <summary>Every animation of a packaged skeleton, twice as large as in the game. The ground moves below those who run.</summary>
internal sealed class SkeletonScene : Scene
{
    private const int Size = 2, Spacing = 104, RowHeight = 118, MarkSpacing = 24 * Size;
    private const float TickSeconds = 0.02f;

    private readonly List<MovingSkeleton> _figures = [];
    private float _time;

    private SkeletonScene(GameClient client, Skeleton? skeleton)
        : base(client)
    {
        foreach (var animation in skeleton?.Animations.Values ?? [])
        {
            var figure = new MovingSkeleton(skeleton!);
            figure.Play(new SkeletonAction(animation, isLooping: true), blending: 0);
            _figures.Add(figure);
        }
    }

    public static IEnumerable<KeyValuePair<string, Func<GameClient, Scene>>> Everything =>
    [
        new("skeleton.dancer", client => new SkeletonScene(client, client.App.Skeletons.OfHead(3000))),
        new("skeleton.casters", client => new SkeletonScene(client, client.App.Skeletons.Casters)),
        new("skeleton.targets", client => new SkeletonScene(client, client.App.Skeletons.Targets)),
    ];

    public override void Update()
    {
        _time += TickSeconds;
        foreach (var figure in _figures)
            figure.Update(TickSeconds, isSeen: true);
    }

    protected override void PaintScene(DrawContext g)
    {
        for (int i = 0; i < _figures.Count; i++)
        {
            int x = 52 + i % (g.Width / Spacing) * Spacing, y = RowHeight - 12 + i / (g.Width / Spacing) * RowHeight;
            var animation = _figures[i].Animation!;
            g.SetColor(0x447766);
            g.FillRect(x - 48, y, 96, 1);
            int shift = (int)(_time * animation.Pace / 2 * Size) % MarkSpacing;
            for (int mark = -1; mark < 2; mark++)
                g.FillRect(x + mark * MarkSpacing + shift, y, 4, 4);
            _figures[i].Paint(g, Matrix3x2.CreateScale(Size / 2f) * Matrix3x2.CreateTranslation(x, y), Colour.White, passed: 1);
            Client.Fonts.SmallWhite.DrawString(g, animation.Name, x, y + 4, TextAlign.Center);
        }
    }
}
