using Vantora.Client;

namespace Vantora.Core;

/// <summary>The switches of the options list. Each is a record of its own, read when the client starts.</summary>
internal sealed class GameOptions
{
    private const string ClientTypeRecord = "clienttype";
    private const int DesktopClient = 4;
    private const int LastClientType = 7;

    private readonly GameClient _client;
    private readonly RecordStore _records;

    public GameOptions(GameClient client)
    {
        _client = client;
        _records = client.Records;
        IsPaintAura = _records.LoadByte("isPaintAura") != 0;
        IsPaintAura2 = _records.LoadByte("isPaintAura2") != 0;
        EffSkillBoss = _records.LoadByte("EffSkillBoss") != 0;
        EffSkillMob = _records.LoadByte("EffSkillMob") != 0;
        IsSoundOn = _records.LoadByte("isPlaySound") != 0;
        ServerChat = _records.LoadByte("serverchat") != 1;
        ClientType = _records.LoadByte(ClientTypeRecord) is var type and >= 0 and <= LastClientType ? type : DesktopClient;
        IsLowGraphic = client.Profile.StartsInLowGraphics || _records.LoadByte("lowGraphic") == 1;
    }

    /// <summary>As which kind of client this one introduces itself; servers may name another kind.</summary>
    public int ClientType { get; private set; }

    /// <summary>Light around characters of high rank.</summary>
    public bool IsPaintAura { get; private set; }

    /// <summary>Light of spirit force around characters.</summary>
    public bool IsPaintAura2 { get; private set; }

    /// <summary>Skill effects when fighting players and bosses.</summary>
    public bool EffSkillBoss { get; private set; }

    /// <summary>Skill effects when fighting monsters.</summary>
    public bool EffSkillMob { get; private set; }
    public bool IsSoundOn { get; private set; }

    /// <summary>Notices from the server are shown. Its record holds 1 while they are off.</summary>
    public bool ServerChat { get; private set; }

    /// <summary>No weather, scenery effects or auras. A change takes effect at the next start.</summary>
    public bool IsLowGraphic { get; }

    public void SetClientType(int type) => _records.SaveByte(ClientTypeRecord, ClientType = type);

    public void ToggleAura() => Store("isPaintAura", IsPaintAura = !IsPaintAura);

    public void ToggleAura2() => Store("isPaintAura2", IsPaintAura2 = !IsPaintAura2);

    public void ToggleEffSkillBoss() => Store("EffSkillBoss", EffSkillBoss = !EffSkillBoss);

    public void ToggleEffSkillMob() => Store("EffSkillMob", EffSkillMob = !EffSkillMob);

    public void ToggleSound()
    {
        if (IsSoundOn)
            _client.Sounds.Stop();
        Store("isPlaySound", IsSoundOn = !IsSoundOn);
    }

    public void ToggleServerNotices() => Store("serverchat", !(ServerChat = !ServerChat));

    /// <summary>Chooses for the next start; the running game keeps what it began with.</summary>
    public void SetLowGraphics(bool isLow) => Store("lowGraphic", isLow);

    private void Store(string record, bool value) => _records.SaveByte(record, value ? 1 : 0);
}
