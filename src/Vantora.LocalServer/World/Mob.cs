using Vantora.Core;
using Vantora.LocalServer.Data;

namespace Vantora.LocalServer.World;

/// <summary>A monster. Clients move it about its home by themselves; the server decides whom it strikes.</summary>
internal sealed class Mob(int index, MobDefinition kind, int x, int y, int bossLevel)
{
    public int Index => index;

    public MobDefinition Kind => kind;

    public int X { get; set; } = x;

    public int Y => y;

    public int HomeX { get; } = x;

    public int BossLevel => bossLevel;

    public int MaxHp { get; } = kind.Hp * (bossLevel > 0 ? 8 : 1);

    public int Hp { get; set; } = kind.Hp * (bossLevel > 0 ? 8 : 1);

    public bool IsDead => Hp <= 0;

    /// <summary>Bosses and big monsters stand still until the server moves them.</summary>
    public bool IsCommanded => kind.Style is not null;

    public bool IsBoss => bossLevel > 0 || IsCommanded;

    public Hero? Target { get; set; }

    public Attackers Attackers { get; } = new();

    public long NextStrike { get; set; }

    /// <summary>When a dead monster comes back, or a stunned or held one may act again.</summary>
    public long AwakeAt { get; set; }

    /// <summary>Keeps it from acting. A shorter spell doesn't end a longer one.</summary>
    public void Hold(long until) => AwakeAt = Math.Max(AwakeAt, until);

    /// <summary>Asleep, awake or in the air: only one boss changes.</summary>
    public int Form { get; set; }

    /// <summary>Which of its attacks a boss uses next.</summary>
    public int Turn { get; set; }

    public void Write(DataWriter message)
    {
        int aside = IsCommanded ? 30 - index % 20 : 0;   // so far from the place that they are told clients put a boss, until it is moved
        for (int flag = 0; flag < 5; flag++)
            message.WriteBoolean(false);
        message.WriteByte(kind.Id);
        message.WriteByte(Form);
        message.WriteDouble(Math.Max(Hp, 0));
        message.WriteByte(kind.Level);
        message.WriteDouble(MaxHp);
        message.WriteShort(HomeX - aside);
        message.WriteShort(y);
        message.WriteByte(IsDead ? 0 : 5);
        message.WriteByte(bossLevel);
        message.WriteBoolean(kind.IsBig);
    }
}
