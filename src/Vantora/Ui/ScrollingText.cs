using Vantora.Core;
using Vantora.Draw;

namespace Vantora.Ui;

/// <summary>One line in a box. Wider than the box, it rests, creeps out to the left, slides back in and rests again.</summary>
internal sealed class ScrollingText(GameFont font)
{
    private const int RestTicks = 50;
    private const int EntryWidth = 30;

    private string _text = "";
    private int _textWidth, _offset, _rested;
    private bool _isReturning;

    public string Text
    {
        get => _text;
        set
        {
            if (value == _text)
                return;
            _text = value;
            _textWidth = font.WidthOf(value);
            Reset();
        }
    }

    /// <summary>Begins again with a rest.</summary>
    public void Reset()
    {
        _offset = _rested = 0;
        _isReturning = false;
    }

    public void Update(int boxWidth)
    {
        if (boxWidth >= _textWidth)
            return;
        if (_isReturning)
        {
            if (_offset < 0)
                _offset = Math.Min(0, _offset + ((_offset + boxWidth) >> 1));
            else
                _offset = 0;
            if (_offset == 0 && ++_rested >= RestTicks)
                Reset();
        }
        else if (++_rested > RestTicks && ++_offset >= _textWidth)
        {
            _offset = EntryWidth - boxWidth;
            _rested = 0;
            _isReturning = true;
        }
    }

    public void Paint(DrawContext g, in Box place)
    {
        var clip = g.NarrowClip(place);
        if (place.Width < _textWidth)
            font.DrawString(g, _text, place.X + 1 - _offset, place.Y, TextAlign.Left);
        else
            font.DrawString(g, _text, place.MiddleX + 1, place.Y, TextAlign.Center);
        g.RestoreClip(clip);
    }
}
