using Vantora.Client;
using Vantora.Core;
using Vantora.World.Characters.Looks;
using Vantora.World.Effects;
using Vantora.World.Effects.Skills;
using Vantora.World.Map;

namespace Vantora.World.Characters;

/// <summary>What holds a character for a while, on this map and in this life.</summary>
internal sealed class TimedStates(GameClient client, Char owner) : IVortexVictim
{
    private const int LongestHoldTicks = 150;
    private const int LongestFusionMs = 10_000;

    private readonly SecondHand _second = new(client.Clock);
    private int _holdTicks;
    private long _fusionEnd;
    private (int X, int Y, int Kind)? _teleport;
    private (int Tick, int X, int Y)? _hop;

    /// <summary>Ticks for which it still shows that it was hit.</summary>
    public int HurtTicks { get; set; }

    /// <summary>Blinded by a skill: it can do nothing.</summary>
    public bool IsBlind { get; private set; }
    public int BlindSeconds { get; private set; }

    /// <summary>Becomes one with another character. Until it appears anew it isn't seen, but some servers never say that it does.</summary>
    public bool IsFusing => client.Clock.Now < _fusionEnd;

    public bool IsInVortex { get; private set; }

    /// <summary>Where the vortex has carried it, and it is drawn.</summary>
    public int VortexX { get; private set; }
    public int VortexY { get; private set; }

    /// <summary>The vortex has swallowed it: it isn't seen until it is let go.</summary>
    public bool IsSwallowed { get; private set; }

    /// <summary>It vanishes here and appears elsewhere in the same moment.</summary>
    public bool IsTeleportPending => _teleport is not null;
    public bool IsHopping => _hop is { Tick: > 0 };

    public void HoldAt(int x, int y)
    {
        IsInVortex = true;
        (VortexX, VortexY) = (x, y);
    }

    public void Swallow() => IsSwallowed = true;

    public void LetGo() => IsInVortex = IsSwallowed = false;

    /// <summary>One tick in a vortex; false when none has the character.</summary>
    public bool UpdateInVortex()
    {
        if (!IsInVortex)
        {
            _holdTicks = 0;
            return false;
        }

        owner.Pose = Pose.Hurt;
        if (++_holdTicks > LongestHoldTicks && !IsSwallowed)
            IsInVortex = false;
        return true;
    }

    /// <summary>The server puts the character elsewhere.</summary>
    /// <param name="kind">1: the player's character was moved by its own skill.</param>
    public void SetTeleport(int x, int y, int kind) => _teleport = (x, y, kind);

    /// <summary>Carries out a teleport; false when there is none.</summary>
    public bool UpdateTeleport()
    {
        if (_teleport is not { } place)
            return false;
        _teleport = null;
        var motion = owner.Motion;
        owner.PutAt(place.X, place.Y);
        owner.StateTick = 0;
        if (place.Kind == 1)
        {
            motion.StopWalking();
            motion.TeleportedBySkill = false;
            if (owner.IsMe)
                (motion.LastSentX, motion.LastSentY) = (place.X, place.Y);
        }

        client.World.Effects.AddAt(place.Kind == 1 ? Animations.SkillTeleport : Animations.Teleport, place.X, place.Y, 1);
        motion.ComeDown();
        return true;
    }

    /// <summary>Pulled to a place: it vanishes, and is there ten ticks later.</summary>
    public void HopTo(int x, int y) => _hop = (0, x, y);

    public void DropHop() => _hop = null;

    public void UpdateHop()
    {
        if (_hop is not { } hop)
            return;
        if (hop.Tick is 0 or >= 10)
            client.World.Effects.AddOn(Animations.Teleport, owner, 1);
        if (hop.Tick < 10)
        {
            _hop = hop with { Tick = hop.Tick + 1 };
            return;
        }

        _hop = null;
        owner.PutAt(hop.X, hop.Y);
        if (!owner.IsMe)
            return;
        if (owner.Motion.IsOnGround)
            owner.Motion.SendMove();
        else
            owner.Motion.ComeDown();
    }

    public void Blind(int seconds)
    {
        IsBlind = true;
        BlindSeconds = seconds;
        _second.Restart();
        if (owner.IsMe)
            client.World.Screen.IsBlinded = client.IsShown;
    }

    public void EndBlindness() => IsBlind = false;

    public void UpdateBlindness()
    {
        if (client.Canvas.TickCount % 5 == 0)
            client.World.Effects.AddAt(Animations.Dizziness, owner.X, owner.Y, 1);
        owner.Pose = Pose.Hurt;
        if (_second.Advance() && --BlindSeconds < 0)
            EndBlindness();
        if (client.World.Map.TileTypeAtPixel(owner.X, owner.Y) == TileType.Air)
            owner.Motion.Bob();
    }

    /// <summary>The server joins the character with another one.</summary>
    public void StartFusion(int kind)
    {
        if (kind is 4 or 5)
        {
            ShowFusion(34);
            if (owner.IsMe)
                client.Requests.SendFusionEnd(kind);
        }
        else if (kind == 6)
        {
            ShowFusion(38);
        }

        _fusionEnd = client.Clock.Now + LongestFusionMs;
        owner.Flags.IsSparkling = kind != 1;
    }

    /// <summary>The character has its new look.</summary>
    public void EndFusion() => _fusionEnd = 0;

    private void ShowFusion(int effect) => client.World.DataEffects.Add(effect, owner.X, owner.Y, EffectLayer.Front, 2, 1);
}
