using Vantora.Client;
using Vantora.Data;
using Vantora.World.Villagers;

namespace Vantora.World.Characters.Looks;

/// <summary>The parts from which a character's figure is made, and whether it is seen at all.</summary>
internal sealed partial class Look(GameClient client, Char owner)
{
    private const int LastAliasTick = 10000;

    /// <summary>Bodies and legs of somebody who wears nothing, by people.</summary>
    private static readonly (int Body, int Leg)[] DefaultParts = [(57, 58), (59, 60), (57, 58)];

    private (int Head, int Body, int Leg, int Bag)? _saved;
    private int _aliasTicks;
    private int _bagTicks;

    public int HeadId { get; set; }
    public int BodyId { get; set; }
    public int LegId { get; set; }

    /// <summary>What it carries on its back; -1 for nothing. 201 to 254 are effects.</summary>
    public int BagId { get; set; } = -1;
    public int HairId { get; set; }

    /// <summary>Vanished: neither moved nor drawn.</summary>
    public bool IsHidden { get; set; }

    /// <summary>Swallowed by a boss: neither moved nor drawn.</summary>
    public bool IsInvisible { get; set; }

    /// <summary>Turned to stone: drawn as a statue and never a target.</summary>
    public bool IsStoneState { get; set; }

    /// <summary>The head that is shown now: some heads take turns.</summary>
    public int ShownHeadId
    {
        get
        {
            var row = AliasRow();
            return row is null ? HeadId : row[_aliasTicks / 4 % row.Length];
        }
    }

    /// <summary>Small image of the portrait; -1 when the head has none.</summary>
    public int AvatarId => client.Data.Avatars.GetValueOrDefault(HeadId, -1);

    /// <summary>-1 leaves a part as it is.</summary>
    public void SetParts(int head, int body, int leg, int bag)
    {
        HeadId = head == -1 ? HeadId : head;
        BodyId = body == -1 ? BodyId : body;
        LegId = leg == -1 ? LegId : leg;
        BagId = bag == -1 ? BagId : bag;
    }

    /// <summary>Remembers the parts while the player tries others on.</summary>
    public void SaveParts() => _saved = (HeadId, BodyId, LegId, BagId);

    public void RestoreParts()
    {
        if (_saved is { } saved)
            SetParts(saved.Head, saved.Body, saved.Leg, saved.Bag);
        _saved = null;
    }

    public void SetDefaultParts()
    {
        SetDefaultBody();
        SetDefaultLeg();
        ResetHair();
    }

    public void SetDefaultBody()
    {
        if ((uint)owner.Race < (uint)DefaultParts.Length)
            BodyId = DefaultParts[owner.Race].Body;
    }

    public void SetDefaultLeg()
    {
        if ((uint)owner.Race < (uint)DefaultParts.Length)
            LegId = DefaultParts[owner.Race].Leg;
    }

    public void ResetHair()
    {
        if (owner.Race == Peoples.Human)
            HairId = 0;
    }

    /// <summary>Vanishes in smoke, or comes back out of it.</summary>
    public void SetHiddenWithSmoke(bool isHidden)
    {
        IsHidden = isHidden;
        client.World.DataEffects.Add(107, owner.X, owner.Y + 25, Effects.EffectLayer.Front, isHidden ? 15 : 10, 1);
    }

    /// <summary>Turns heads that take turns, and finds out how tall the figure is now.</summary>
    public void Update()
    {
        _aliasTicks = AliasRow() is null || _aliasTicks >= LastAliasTick ? 0 : _aliasTicks + 1;
        _bagTicks = _bagTicks >= LastAliasTick ? 0 : _bagTicks + 1;
        RequestBag();
        if (owner is not Npc)
            Measure();
    }

    /// <summary>Height of the figure, and the place over its head that bars, texts and effects start from.</summary>
    private void Measure()
    {
        if (owner.Figure.IsThere)
        {
            owner.Height = owner.Figure.Height;
            owner.HeadTopY = owner.Y + owner.Motion.FlyBob - owner.Height;
            return;
        }

        if (client.Data.Part(ShownHeadId) is not { } head)
        {
            owner.HeadTopY = owner.Y - 40;
            return;
        }

        var standing = Pose.Of(Pose.Standing).Head;
        int height = standing.Dy + head.Frame(standing.Frame).Dy;
        owner.Height = owner.Flags.TransformKind == 1 || owner.States.IsFusing ? 60 : height is >= 14 and <= 35 ? height + 10 : 32;
        var place = Pose.Of(owner.Pose).Head;
        int dy = head.Frame(place.Frame).Dy;
        if (Math.Abs(dy) >= 22)
            dy -= 5 * Math.Sign(dy);
        owner.HeadTopY = owner.Y + dy - place.Dy;
    }

    private void RequestBag()
    {
        if (BagId < 0 || client.Data.BagImages.ContainsKey(BagId))
            return;
        client.Data.BagImages[BagId] = Data.ClanImage.Requested;
        client.Requests.RequestCharEmblem(BagId);
    }

    private int[]? AliasRow()
    {
        foreach (int[] row in owner is Npc ? client.Data.AnimatedNpcHeads : client.Data.AnimatedHeads)
        {
            if (row.Length > 0 && row[0] == HeadId)
                return row;
        }

        return null;
    }
}
