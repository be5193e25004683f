using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.World.Effects;

namespace Vantora.World.Hands;

/// <summary>
/// The server's riddle for robots: a little creature carries a picture beside the player, who types what he reads there, on the
/// keyboard or on the keys at the lower edge.
/// </summary>
internal sealed class Captcha(GameClient client)
{
    private const int AnswerLength = 5, FrameSize = 40, TicksPerFrame = 5, NudgeTicks = 5;
    private const int ClosingEffect = 18;

    private readonly EasedValue _x = new(), _y = new();
    private TextureImage? _picture, _creature, _key, _heldKey;
    private string _keys = "";
    private string _answer = "";
    private int _nudged;
    private bool _isLeft;

    public bool IsOpen => _picture is not null;

    private HudKeys Row => new(client.WorldScreen.Hud.Layout, _keys.Length);

    public void Open(TextureImage picture, string keys)
    {
        Forget();
        (_picture, _keys) = (picture, keys);
        (_creature, _key, _heldKey) = (client.Images.Load("mainImage/mobCapcha"), client.Images.Load("mainImage/nut"), client.Images.Load("mainImage/nutF"));
        _answer = new string('-', AnswerLength);
    }

    /// <summary>The creature comes closer for a moment.</summary>
    public void Nudge() => _nudged = NudgeTicks;

    /// <summary>The answer was right.</summary>
    public void Close()
    {
        if (!IsOpen)
            return;
        var camera = client.World.Camera;
        client.World.DataEffects.Add(ClosingEffect, _x.Value + camera.X, _y.Value + camera.Y, EffectLayer.Middle, 10, -1);
        Forget();
    }

    /// <summary>Each letter goes to the server at once; the last five are shown.</summary>
    public void Type(char key)
    {
        _answer = _answer[1..] + (key == '\n' ? '-' : char.ToUpperInvariant(key));
        client.Requests.SendCaptchaKey(key);
    }

    public void Update()
    {
        if (!IsOpen)
            return;
        var (me, camera) = (client.MyChar, client.World.Camera);
        int x = me.X - camera.X, y = me.Y - camera.Y;
        if (_nudged > 0)
        {
            _nudged--;
            (_x.Target, _y.Target) = (x, y);
        }
        else
        {
            _x.Target = x - 20 * me.Direction;
            _y.Target = y - 40;
        }

        _isLeft = x < _x.Value;
        _x.Update();
        _y.Update();
    }

    /// <summary>Takes a click on the row of keys.</summary>
    public bool UpdatePointer()
    {
        var input = client.Input;
        if (!IsOpen || !(input.IsPointerDown || input.IsPointerReleased) || Row.At(input.PointerDownX, input.PointerDownY) is not { } index)
            return false;
        if (!input.IsPointerReleased)
            return true;
        if (input.IsPointerClick)
            Type(_keys[index]);
        input.ClearPointer();
        return true;
    }

    public void Paint(DrawContext g)
    {
        if (!IsOpen)
            return;
        int tick = client.Canvas.TickCount;
        g.DrawImage(_picture, _x.Value, _y.Value - 40, Anchor.Center);
        client.Canvas.Frames.PaintLacquerFrame(g, new Box(_x.Value - 25, _y.Value - 70, 50, 20));
        client.Fonts.SmallWhite.DrawString(g, _answer, _x.Value, _y.Value - 65, TextAlign.Center);
        g.DrawRegion(_creature, 0, tick / TicksPerFrame % 3 * FrameSize, FrameSize, FrameSize, _isLeft ? Transform.Mirror : Transform.None,
            _x.Value, _y.Value + 3 + (tick % 10 > 5 ? 1 : 0), Anchor.Center);
        if (client.Canvas.HasWidgetOnTop)
            return;
        int? held = client.Input.IsPointerDown ? Row.At(client.Input.PointerX, client.Input.PointerY) : null;
        for (int i = 0; i < _keys.Length; i++)
        {
            var box = Row.Key(i);
            g.DrawImage(i == held ? _heldKey : _key, box.MiddleX, box.MiddleY, Anchor.Center);
            (i == held ? client.Fonts.SmallDarkGreen : client.Fonts.SmallWhite).DrawString(g, _keys.AsSpan(i, 1), box.MiddleX, box.MiddleY - 5, TextAlign.Center);
        }
    }

    public void Forget()
    {
        _picture?.Texture.Dispose();
        _picture = null;
        _keys = "";
    }

    /// <summary>The row of keys, as wide as the riddle has letters.</summary>
    private readonly record struct HudKeys(Hud.HudLayout Layout, int Count)
    {
        public Box Key(int index) => Layout.CaptchaKey(index, Count);

        public int? At(int x, int y)
        {
            for (int i = 0; i < Count; i++)
            {
                if (Key(i).Contains(x, y))
                    return i;
            }

            return null;
        }
    }
}
