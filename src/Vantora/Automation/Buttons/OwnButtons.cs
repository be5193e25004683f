using System.Globalization;
using Vantora.Automation.Actions;
using Vantora.Client;
using Vantora.Core;

namespace Vantora.Automation.Buttons;

/// <summary>The buttons that the player has made himself, each in one of ten slots.</summary>
internal sealed class OwnButtons(GameClient client)
{
    public const int Count = 10;

    /// <summary>New ones stand in two rows above the player's left hand.</summary>
    private const int Distance = 38, PerRow = 5, Left = 20, AboveEdge = 110;

    private const int Size = 32;
    private const char End = ';';

    private readonly OwnButton?[] _slots = new OwnButton?[Count];
    private string _text = "";

    public OwnButton? this[int slot] => _slots[slot];

    public bool HasRoom => Array.IndexOf(_slots, null) >= 0;

    /// <summary>There is one button at most that chats.</summary>
    public bool HasChat => Array.Exists(_slots, static button => button is { IsChat: true });

    /// <summary>Where a button lies. One that was put near the edge of a larger canvas comes back inside.</summary>
    public Box? PlaceOf(int slot) => _slots[slot] is { } button
        ? Box.Around(
            Math.Clamp(button.X, Size / 2, client.Canvas.Width - Size / 2), Math.Clamp(button.Y, Size / 2, client.Canvas.Height - Size / 2), Size, Size)
        : null;

    /// <summary>Reads what is stored, if it has changed: at the start, and when the player takes over other settings.</summary>
    public void Update()
    {
        string text = client.Settings.OwnButtons.Text;
        if (ReferenceEquals(text, _text))
            return;
        _text = text;
        if (text.Split(End) is not { Length: Count + 1 } entries)
            return;
        for (int i = 0; i < Count; i++)
        {
            _slots[i] = entries[i].Length == 0 ? null : OwnButton.Parse(client, entries[i], i);
            if (_slots[i] is not null || entries[i].Length == 0)
                continue;
            Array.Clear(_slots);   // after a torn entry the others can't be trusted
            return;
        }
    }

    /// <summary>Makes a button in the first free slot.</summary>
    /// <param name="text">Letters, or the number of a kind of things.</param>
    /// <param name="isLabel">A number, too, is meant as letters.</param>
    public void Add(string text, bool isLabel, ActionId action)
    {
        if (HasSeparator(text))
        {
            client.Canvas.NoticeTicker.AddNotice("Ký tự không hợp lệ");
            return;
        }

        int slot = Array.IndexOf(_slots, null);
        if (slot < 0)
            return;
        _slots[slot] = new OwnButton(client, text, isLabel, action, slot)
        {
            X = Left + Distance * (slot % PerRow),
            Y = client.Canvas.Height - AboveEdge - Distance * (slot / PerRow),
        };
        Save();
    }

    /// <summary>Makes the button that says something. Short words stand on it themselves.</summary>
    public void AddChat(string text)
    {
        const int LongestLabel = 4;
        client.Settings.ButtonChat.Set(text);
        Add(text.Length > LongestLabel || HasSeparator(text) ? "CH" : text, isLabel: true, ActionId.ButtonChat);
    }

    /// <summary>Puts a button where the player says: "60,75".</summary>
    public void Move(int slot, string place)
    {
        const string TwoNumbers = "Chỉ nhập 2 số x y cách nhau bởi dấu phẩy";
        if (place.Split(',') is not [var first, var second])
        {
            client.Canvas.NoticeTicker.AddNotice(TwoNumbers);
            return;
        }

        bool areNumbers = int.TryParse(first, CultureInfo.InvariantCulture, out int x) & int.TryParse(second, CultureInfo.InvariantCulture, out int y);
        var canvas = client.Canvas;
        if (!new Box(0, 0, canvas.Width, canvas.Height).Contains(x, y))
            client.Canvas.NoticeTicker.AddNotice($"Chỉ số không hợp lệ hoặc lớn hơn màn hình ({canvas.Width}x{canvas.Height})");
        else if (!areNumbers)
            client.Canvas.NoticeTicker.AddNotice(TwoNumbers);
        else if (_slots[slot] is not { } button)
            client.Canvas.NoticeTicker.AddNotice("Nút không tồn tại");
        else
        {
            (button.X, button.Y) = (x, y);
            Save();
            client.Canvas.NoticeTicker.AddNotice($"Đã cập nhật vị trí nút {slot + 1}");
        }
    }

    public void Delete(int slot)
    {
        if (_slots[slot] is { IsChat: true })
            client.Settings.ButtonChat.Set("");
        _slots[slot] = null;
        Save();
        client.Canvas.NoticeTicker.AddNotice("Đã xoá chức năng");
    }

    public void DeleteAll()
    {
        Array.Clear(_slots);
        client.Settings.ButtonChat.Set("");
        Save();
        client.Canvas.NoticeTicker.AddNotice("Đã xoá tất cả chức năng");
    }

    /// <summary>Such a text couldn't be stored.</summary>
    private static bool HasSeparator(string text) => text.AsSpan().ContainsAny(OwnButton.Separator, End);

    private void Save()
    {
        _text = string.Concat(_slots.Select(static button => button?.Text + End));
        client.Settings.OwnButtons.Set(_text);
    }
}
