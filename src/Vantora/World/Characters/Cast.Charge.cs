using Vantora.Core;
using Vantora.Data;

namespace Vantora.World.Characters;

/// <summary>Skills that gather strength before they strike.</summary>
internal sealed partial class Cast
{
    private const int LongestChargeMs = 10000;
    private const int LongestChargeTicks = 500;
    private const int RiseTicks = 20;

    private int _chargeTicks;
    private int _riseTicks;
    private long _chargeStart;
    private int _chargeLimitMs = LongestChargeMs;

    /// <summary>A charge in the air: the character rises and hangs there.</summary>
    public bool IsHolding { get; private set; }

    /// <summary>High up, it takes in strength from all around.</summary>
    public bool IsGatheringInAir => IsHolding && owner.Pose == Pose.Hanging;

    /// <summary>A charge on the ground.</summary>
    public bool IsChanneling { get; private set; }

    /// <summary>A charge in the air was released, and its attack isn't over.</summary>
    public bool IsCasting { get; set; }

    /// <summary>A charge was released: none begins until its attack is over.</summary>
    public bool SkillPending { get; set; }

    /// <summary>Gathers strength to change its shape.</summary>
    public bool StanceActive { get; private set; }

    private int TickLimit => (int)(LongestChargeTicks * client.App.Settings.GameSpeed);

    /// <summary>The player uses a skill that has to be charged.</summary>
    public void UseChargeSkill()
    {
        if (owner.IsMe && (owner.States.IsDazed || owner.Flags.IsDeparting))
            client.WorldScreen.Fight.RepeatAttack = 0;
        else if (owner.Skills.Current is { } skill && skill.CooldownLeft(client.Clock.Now) <= 0)
            StartCharge(inPlace: skill.Template is { TemplateId: SkillTemplate.ChargeOnGround });
    }

    /// <param name="inPlace">On the ground; otherwise the character rises first.</param>
    public void StartCharge(bool inPlace)
    {
        if (SkillPending)
            return;
        if (owner.IsMe)
            client.WorldScreen.Fight.RepeatAttack = 0;
        if (inPlace ? IsChanneling : IsHolding)
            return;
        _chargeTicks = _riseTicks = 0;
        _chargeLimitMs = LongestChargeMs;
        _chargeStart = client.Clock.Now;
        if (owner.IsMe)
        {
            owner.States.Busy = true;
            if (!inPlace || owner.Race == 1)
                client.Requests.SendSkillState(SkillState.ChargeStarted);
        }

        if (inPlace)
        {
            IsChanneling = true;
            if (owner.Race == 1)
                client.Sounds.Play(Cue.Channelling);
        }
        else
        {
            IsCasting = false;
            IsHolding = true;
        }
    }

    /// <summary>The server says how long the charge takes, from now on.</summary>
    public void SetChargeLimit(int milliseconds)
    {
        _chargeLimitMs = milliseconds;
        _chargeStart = client.Clock.Now;
    }

    public void StopCharge()
    {
        IsChanneling = IsCasting = IsHolding = SkillPending = false;
        if (!owner.IsMe)
            return;
        if (!owner.IsDead)
            owner.States.Busy = false;
        client.WorldScreen.Fight.RepeatAttack = 0;
    }

    public void StopStance() => StanceActive = false;

    /// <summary>One tick of a charge or a stance; false when there is none.</summary>
    public bool UpdateCharge()
    {
        if (StanceActive)
            UpdateStance();
        else if (IsChanneling)
            UpdateChannelling();
        else if (IsHolding)
            UpdateHanging();
        else
            return false;
        return true;
    }

    private void StartStance()
    {
        _chargeTicks = 0;
        StanceActive = true;
    }

    private void UpdateStance()
    {
        owner.States.Busy = true;
        owner.Pose = Pose.Gathering;
        if (client.Canvas.TickCount % 5 == 0)
        {
            client.World.Effects.AddAt(154, owner.X, owner.Y - 10, 2);
            client.World.Effects.AddAt(1, owner.X, owner.Y + 10, 1);
        }

        if (++_chargeTicks < TickLimit)
            return;
        StanceActive = false;
        owner.States.Busy = false;
    }

    private void UpdateChannelling()
    {
        bool isInAir = !owner.Motion.IsOnGround;
        PrepareChargeTick();
        owner.Pose = isInAir && owner.Race != 2 ? Pose.Falling : Pose.Gathering;
        ShowChannelling();
        if (!IsCharged())
        {
            CountChargeTick();
            return;
        }

        if (!owner.IsMe && owner.Race != 2)
        {
            CountChargeTick();
            return;
        }

        StopCharge();
        var anim = owner.IsMe ? client.Data.SkillAnim(owner.Skills.Current) : client.Data.SkillAnim(owner.Skills.AutoSkillId);
        if (owner.Race == 2)
        {
            SetSkillAnimation(anim, isInAir);
            if (owner.IsMe)
            {
                client.Requests.SendSkillState(SkillState.ChargeReleased);
                if (owner.Skills.CurrentTemplate is { } template)
                    owner.Skills.StartCooldown(template.TemplateId, client.Clock.Now);
            }

            if (!owner.IsDead)
                client.World.Screen.StartBlast(owner.X);
        }
        else if (owner.Race == 1)
        {
            Release(anim, isInAir);
        }
    }

    private void UpdateHanging()
    {
        PrepareChargeTick();
        _riseTicks++;
        if (client.World.Map.HasTileType(owner.X, owner.Y - owner.Height, TileType.Ceiling))
        {
            StopCharge();
            return;
        }

        if (_riseTicks <= RiseTicks)
        {
            if (_riseTicks == RiseTicks)
                _chargeStart = client.Clock.Now;
            if (owner.Status != CharStatus.DieMe)
                owner.Status = CharStatus.Jump;
            owner.Vy = -3;
            owner.Y -= 3;
            owner.Pose = Pose.Rising;
            return;
        }

        if (IsCharged())
        {
            IsHolding = false;
            if (!owner.IsMe)
                return;
            IsCasting = true;
            Release(client.Data.SkillAnim(owner.Skills.Current), !owner.Motion.IsOnGround);
            return;
        }

        owner.Pose = Pose.Hanging;
        if (owner.Race == 0 && client.Canvas.TickCount % 3 == 0)
        {
            int shift = owner.Direction == 1 ? 0 : -15;
            client.World.Effects.AddAt(193, owner.X + shift + 15, owner.Y - owner.Height - 60, 2);
            client.World.Effects.AddAt(190, owner.X + shift, owner.Y - owner.Height - 80, 2);
        }

        CountChargeTick();
    }

    private void PrepareChargeTick()
    {
        UpdateMarks();
        UpdateAnimation();
        owner.States.DropHop();
        owner.Motion.StopWalking();
    }

    private void ShowChannelling()
    {
        int tick = client.Canvas.TickCount;
        var effects = client.World.Effects;
        if (owner.Race == 1 && tick % 2 == 0)
            effects.AddAt(199, owner.X, owner.Y + 15, 1);
        if (owner.Race != 2)
            return;
        if (tick % 3 == 0)
            effects.AddAt(154, owner.X, owner.Y - owner.Height / 2 + 10, 1);
        if (tick % 5 == 0)
            effects.AddAt(Animations.Sparks, owner.X + client.Random.Range(-20, 20), owner.Y + client.Random.Range(-20, 20), 1);
    }

    private bool IsCharged() => client.Clock.Now - _chargeStart > Math.Min(LongestChargeMs, _chargeLimitMs);

    /// <summary>The charge is let go: its attack begins.</summary>
    public void Release(FrameSet? anim, bool isInAir)
    {
        SkillPending = true;
        if (anim is not null)
            CastSkill(anim, isInAir);
    }

    /// <summary>A charge that nobody ends ends by itself.</summary>
    private void CountChargeTick()
    {
        if (++_chargeTicks >= TickLimit)
            StopCharge();
    }
}
