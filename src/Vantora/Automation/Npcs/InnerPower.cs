using System.Globalization;
using Vantora.Automation.Actions;
using Vantora.Automation.Routines;
using Vantora.Client;

namespace Vantora.Automation.Npcs;

/// <summary>Awakens the inner power again and again, until the one that the player wants is strong enough.</summary>
internal sealed class InnerPower(GameClient client)
{
    private const int AwakenEntry = 2, PayEntry = 0;
    private const string Lacking = "không đủ";

    /// <summary>With what servers are paid.</summary>
    private static readonly string[] Money = ["vàng", "ngọc", "tiền"];

    /// <summary>What stands between the name of a power and its strength.</summary>
    private static readonly string[] Separators = ["+", "dưới "];

    private readonly NpcMenu _menu = new(client);

    public bool IsOn => Orders.InnerPower is not null;

    private Orders Orders => client.Automation.Orders;

    /// <summary>Asks the player how strong a power shall be.</summary>
    /// <param name="line">The power as the server lists it, with its range.</param>
    public void Ask(string line) => new Prompt("Nhập chỉ số mong muốn", "Chỉ nhập số", (_, text) =>
    {
        if (Refusal(line, text) is { } refusal)
            client.Canvas.NoticeTicker.AddNotice(refusal);
        else
            Orders.InnerPower = (NameOf(line, SeparatorOf(line)!), int.Parse(text, CultureInfo.InvariantCulture));
    })
    { Mode = Ui.TextMode.Digits, IsTaken = text => Refusal(line, text) is null }.Ask(client);

    public void Stop() => Orders.InnerPower = null;

    /// <summary>Without money there is no use in going on. Says what the player is shown.</summary>
    public string HearRefusal(string text)
    {
        if (!IsOn || !text.Contains(Lacking, StringComparison.OrdinalIgnoreCase) || !Array.Exists(Money, word => text.Contains(word, StringComparison.OrdinalIgnoreCase)))
            return text;
        Stop();
        client.Canvas.Menu.Close();
        return $"{text}, đã dừng mở nội tại";
    }

    /// <summary>The server has awakened a power.</summary>
    public void Hear(string result)
    {
        if (Orders.InnerPower is not { } wanted)
            return;
        if (SeparatorOf(result) is not { } separator)
        {
            Stop();
            client.Canvas.Menu.Close();
        }
        else if (NameOf(result, separator) == wanted.Name && PercentAfter(result, separator) >= wanted.Percent)
        {
            client.Canvas.NoticeTicker.AddNotice($"Mở nội tại {wanted.Name} {wanted.Percent}% thành công!");
            Stop();
            _menu.Choose(client.Canvas.Menu.Choices.Count - 1);
        }
    }

    public IEnumerable<Wait> Work()
    {
        while (true)
        {
            yield return _menu.Clear();
            client.Requests.SendSkillMenuRequest();
            foreach (var wait in _menu.Read())
                yield return wait;
            _menu.Choose(AwakenEntry);
            foreach (var wait in _menu.Read())
                yield return wait;
            _menu.Choose(PayEntry);
            yield return Wait.Seconds(0.5);
        }
    }

    /// <summary>Why the player can't have such a power; null when he can.</summary>
    private static string? Refusal(string line, string text) =>
        !int.TryParse(text, CultureInfo.InvariantCulture, out int percent) ? "Chỉ số đã nhập không hợp lệ"
        : percent <= 0 || PercentAfter(line, "đến ") is not { } most || most < percent ? "Chỉ số đã chọn không đúng! (0)"
        : SeparatorOf(line) is null ? "Có lỗi xảy ra, vui lòng liên hệ ADMIN!"
        : null;

    private static string? SeparatorOf(string line) => Array.Find(Separators, separator => line.Contains(separator, StringComparison.Ordinal));

    private static string NameOf(string line, string separator) => line[..line.IndexOf(separator, StringComparison.Ordinal)].Trim();

    /// <summary>The number before "%" in what follows a text.</summary>
    private static int? PercentAfter(string line, string text)
    {
        int start = line.IndexOf(text, StringComparison.Ordinal);
        if (start < 0)
            return null;
        string rest = line[(start + text.Length)..];
        int end = rest.IndexOf('%', StringComparison.Ordinal);
        return end > 0 && int.TryParse(rest.AsSpan(0, end), CultureInfo.InvariantCulture, out int percent) ? percent : null;
    }
}
