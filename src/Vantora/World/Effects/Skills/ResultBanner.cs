using Vantora.Client;
using Vantora.Draw;

namespace Vantora.World.Effects.Skills;

/// <summary>How a battle has ended, on a banner that falls into the middle of the view.</summary>
internal sealed class ResultBanner(GameClient client, BattleResult result) : SkillEffect(client, EffectLayer.Top)
{
    private const int LifeTicks = 100;
    private const int FrameCount = 2, TicksPerFrame = 5;

    private readonly TextureImage? _image = client.Images.Load(result switch { BattleResult.Won => "e/e_5", BattleResult.Lost => "e/e_6", _ => "e/e_4" });
    private int _speed = 10;
    private int _shownY, _y;

    public override void Paint(DrawContext g)
    {
        if (_image is not { } image)
            return;
        int height = image.Height / FrameCount;
        g.DrawRegion(image, 0, Tick / TicksPerFrame % FrameCount * height, image.Width, height, Transform.None, Client.Canvas.HalfWidth, _shownY, Anchor.BottomCenter);
    }

    protected override void Update()
    {
        IsFinished = Tick > LifeTicks;
        _shownY = _y;
        _speed = Math.Min(15, _speed + 1);
        _y = Math.Min(_y + _speed, Client.Canvas.Height / 3 + 10);
    }
}

/// <summary>How a battle ended, with the numbers of the server; others are a draw.</summary>
internal enum BattleResult
{
    Drawn = 0,
    Won = 1,
    Lost = 2,
}
