using Vantora.Client;

namespace Vantora.Automation.Overlay;

/// <summary>What the server tells of bosses, and the one that the player wants to meet: wherever it shows up, the character goes there.</summary>
internal sealed class BossNews(GameClient client)
{
    /// <summary>So many are remembered, and so many stand over the world.</summary>
    public const int Remembered = 10, OverWorld = 5;

    private const string UnknownPlace = "Địa điểm không hợp lệ!";

    private readonly List<BossNotice> _notices = [];
    private string _wanted = "";

    /// <summary>The newest first.</summary>
    public IReadOnlyList<BossNotice> Notices => _notices;

    /// <summary>The character sets out when the wanted boss shows itself.</summary>
    public bool IsLocating { get; private set; }

    /// <summary>Reads a notice of the server's, which may tell of anything.</summary>
    public void Hear(string text)
    {
        if (BossNotice.Read(client, text) is not { } notice)
            return;
        notice.Update();
        _notices.Insert(0, notice);
        if (_notices.Count > Remembered)
            _notices.RemoveAt(Remembered);
        if (IsLocating && notice.Boss == _wanted && GoTo(notice))
            client.Automation.Tell($"Tự động định vị {_wanted}");
    }

    public void Update()
    {
        for (int i = 0; i < _notices.Count; i++)
            _notices[i].Update();
    }

    /// <summary>The player wants to meet this one: now, and whenever it comes back.</summary>
    public void Locate(BossNotice notice)
    {
        _wanted = notice.Boss;
        StartLocating();
        GoTo(notice);
    }

    public void SwitchLocating()
    {
        if (IsLocating)
        {
            IsLocating = false;
            client.Automation.Tell("Định vị BOSS [Tắt]");
        }
        else if (_wanted.Length == 0)
        {
            client.Automation.Tell("Cần chọn mục tiêu ở Thông Báo Boss trước");
        }
        else
        {
            StartLocating();
        }
    }

    private void StartLocating()
    {
        IsLocating = true;
        client.Automation.Tell("Định vị BOSS [Bật]");
        client.Automation.Tell($"Tự động di chuyển đến {_wanted} khi xuất hiện");
    }

    private bool GoTo(BossNotice notice)
    {
        if (client.Automation.Travel.FindMap(notice.Map) is not { } map)
        {
            client.Automation.Tell(UnknownPlace);
            return false;
        }

        client.Automation.Travel.GoTo(map);
        return true;
    }
}
