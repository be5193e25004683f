using Vantora.Client;
using Vantora.Data;
using Vantora.World.Characters;

namespace Vantora.World.Mobs;

/// <summary>A boss on foot that rams its enemies and stamps on them.</summary>
internal sealed class RammingBoss(GameClient client, int mobId, int templateId, int x, int y) : CommandedMob(client, mobId, templateId, x, y)
{
    private const int Figures = 108;
    private const int Rams = 3, HitsAt = 8;

    private static readonly int[] Standing = [0, 0, 0, 0, 0, 0, 1, 1, 1, 1, 1, 1];
    private static readonly int[] Walking = [0, 0, 0, 2, 2, 2, 3, 3, 3, 4, 4, 4];
    private static readonly int[] Ramming = [0, 0, 0, 4, 4, 4, 5, 5, 5, 6, 6, 6];
    private static readonly int[] Stamping = [0, 0, 0, 7, 7, 7, 8, 8, 8, 9, 9, 9, 10, 10, 10, 11, 11];

    private readonly DataEffectTemplate _figure = client.Data.Effects.Get(Figures);

    public override bool IsMapBoss => true;
    public override int Lift => 40;
    protected override DataEffectTemplate Figure => _figure;
    protected override int TargetWidth => 40;
    protected override int TargetHeight => 40;
    protected override int[] StandFrames => Standing;
    protected override int[] MoveFrames => Walking;
    protected override int WalkSpeed => 2;

    protected override void UpdateAttack()
    {
        bool isRamming = AttackKind == Rams;
        PlayAttack(isRamming ? Ramming : Stamping);
        if (isRamming)
        {
            Rush();
            DestX = X;
        }

        if (Cursor == HitsAt)
            Hit(Blows, Animations.HeavyBlow);
    }
}
