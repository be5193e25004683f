using Vantora.Core;
using Vantora.LocalServer.Data;

namespace Vantora.LocalServer.World;

/// <summary>Anybody who walks on a map, as others see him.</summary>
internal abstract class Char
{
    public abstract int Id { get; }

    public abstract string Name { get; }

    public abstract int Race { get; }

    public abstract int Head { get; }

    public abstract int Body { get; }

    public abstract int Legs { get; }

    public abstract int MaxHp { get; }

    public virtual int Level => 0;

    public virtual int Flag => 0;

    /// <summary>The number by which clients draw a mount, -1 without one.</summary>
    public virtual int Mount => -1;

    /// <summary>Units a tick on level ground.</summary>
    public virtual int Speed => 8;

    /// <summary>The light around somebody powerful, -1 for none.</summary>
    public virtual int Aura => -1;

    public int Hat => CharacterLooks.HatWith(Body);

    /// <summary>The number of what one carries on the back, 0 for nothing.</summary>
    public virtual int OnBack => 0;

    /// <summary>Signs beside the name. Clients offer their owner more than others.</summary>
    public virtual bool HasBadges => false;

    public PkType PkType { get; set; }

    public int Hp { get; set; }

    public int X { get; set; }

    public int Y { get; set; }

    public bool IsDead => Hp <= 0;

    /// <summary>Announces somebody who comes to the map.</summary>
    public void WriteArrival(DataWriter message, MapEntryKind arrival)
    {
        WriteSelf(message);
        message.WriteByte((int)arrival);
        message.WriteByte(0);            // no transformation
        message.WriteShort(Mount);
        message.WriteByte(Flag);
        message.WriteByte(0);
        WriteAdornments(message);
        message.WriteBoolean(HasBadges);
        message.WriteBoolean(HasBadges);
        message.WriteLong(0);
    }

    /// <summary>How somebody looks now, for those who know him.</summary>
    public void WriteLook(DataWriter message)
    {
        WriteSelf(message);
        WriteAdornments(message);
    }

    protected virtual int ClanId => -1;

    private void WriteSelf(DataWriter message)
    {
        message.WriteInt(Id);
        message.WriteInt(ClanId);
        message.WriteByte(Level);
        message.WriteBoolean(false);     // turned to stone
        message.WriteByte((int)PkType);
        message.WriteByte(Race);
        message.WriteByte(Race);
        message.WriteShort(Head);
        message.WriteUTF(Name);
        message.WriteDouble(Hp);
        message.WriteDouble(MaxHp);
        message.WriteShort(Body);
        message.WriteShort(Legs);
        message.WriteByte(OnBack);
        message.WriteByte(0);
        message.WriteShort(X);
        message.WriteShort(Y);
        message.WriteShort(0);
        message.WriteShort(0);
        message.WriteByte(0);            // lasting effects
    }

    private void WriteAdornments(DataWriter message)
    {
        message.WriteShort(Aura);
        message.WriteByte(-1);           // no costume set
        message.WriteShort(Hat);
    }
}

/// <summary>Someone who lives in the valley, walks up and down his part of it and talks to himself.</summary>
internal sealed class Stroller : Char
{
    /// <summary>From one look at him to the next.</summary>
    private const int Stretch = 60;

    /// <summary>At each end of his way he stays for so many looks.</summary>
    private const int Rest = 4;

    private readonly StrollerDefinition _definition;
    private int _direction = 1;
    private int _rest;
    private int _line;

    public Stroller(int id, StrollerDefinition definition, Terrain terrain)
    {
        Id = id;
        _definition = definition;
        X = (definition.From + definition.To) / 2 * Terrain.TileSize;
        Y = terrain.GroundAt(X);
        Hp = MaxHp;
    }

    public override int Id { get; }

    public override string Name => _definition.Name;

    public override int Race => _definition.Race;

    public override int Head => _definition.Head;

    public override int Body => _definition.Body;

    public override int Legs => _definition.Legs;

    public override int MaxHp => 1_000;

    public override int Speed => 1;

    /// <summary>The next thing to say.</summary>
    public string NextLine() => _definition.Lines[_line++ % _definition.Lines.Length];

    /// <summary>One stretch of the way; at its ends he rests and turns round. False while he rests.</summary>
    public bool Walk(Terrain terrain)
    {
        if (_rest-- > 0)
            return false;
        int from = _definition.From * Terrain.TileSize, to = _definition.To * Terrain.TileSize;
        X = Math.Clamp(X + _direction * Stretch, from, to);
        Y = terrain.GroundAt(X);
        if (X == from || X == to)
            (_direction, _rest) = (-_direction, Rest);
        return true;
    }
}
