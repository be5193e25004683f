using Vantora.Client;
using Vantora.Data;
using Vantora.World.Characters;

namespace Vantora.World.Mobs;

/// <summary>A boss in the air that dives at its enemies, throws storms at them and sweeps them away.</summary>
internal sealed class DivingBoss(GameClient client, int mobId, int templateId, int x, int y) : CommandedMob(client, mobId, templateId, x, y)
{
    private const int Figures = 109;
    private const int Storm = 24;
    private const int Dives = 0, Throws = 1, HitsAt = 8, SweepsAt = 12;

    private static readonly int[] Standing = [0, 0, 0, 0, 0, 0, 1, 1, 1, 1, 1, 1];
    private static readonly int[] Flying = [1, 1, 1, 1, 2, 2, 2, 2, 3, 3, 3, 3, 2, 2, 2];
    private static readonly int[] Diving = [0, 0, 0, 7, 7, 7, 8, 8, 8, 9, 9, 9];
    private static readonly int[] Throwing = [0, 0, 0, 10, 10, 10, 11, 11, 11, 12, 12, 12];
    private static readonly int[] Sweeping = [4, 4, 4, 5, 5, 5, 6, 6, 6, 6, 6, 6, 3, 3, 3, 2, 2, 2, 1, 1, 1];

    private readonly DataEffectTemplate _figure = client.Data.Effects.Get(Figures);

    public override bool IsMapBoss => true;
    public override int Lift => 50;
    public override int Girth => 50;
    protected override DataEffectTemplate Figure => _figure;
    protected override int TargetWidth => 50;
    protected override int TargetHeight => 40;
    protected override int[] StandFrames => Standing;
    protected override int[] MoveFrames => Flying;

    protected override void UpdateAttack()
    {
        switch (AttackKind)
        {
            case Dives:
                PlayAttack(Diving);
                Rush();
                DestX = X;
                if (Cursor == HitsAt)
                    Hit(Blows, Animations.HeavyBlow);
                break;
            case Throws:
                PlayAttack(Throwing);
                if (Cursor == HitsAt)
                    ThrowAtAll(Storm, height: 25);
                break;
            default:
                PlayAttack(Sweeping);
                if (Blows.Count > 0)
                    X += (Blows[0].Target.X - X) / 4;
                DestX = X;
                if (Cursor == SweepsAt)
                    Hit(Blows, Animations.HeavyBlow);
                break;
        }
    }
}
