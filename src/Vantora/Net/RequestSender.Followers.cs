namespace Vantora.Net;

/// <summary>The pet, the companion, and the points that all three grow by.</summary>
internal sealed partial class RequestSender
{
    public void RequestPetInfo() => Send(Command.PetInfo);

    public void RequestPetBaseValues() => Send(Command.PetBaseValues);

    /// <summary>Tells the pet how to behave: a row of its command list.</summary>
    public void SendPetCommand(int row) => Send(Command.PetCommand, w => w.WriteByte(row));

    public void RequestCompanionInfo() => Send(CompanionMessage.AskForRecord);

    /// <inheritdoc cref="SendPetCommand"/>
    public void SendCompanionCommand(int row) => Send(CompanionMessage.Behaviour, w => w.WriteByte(row));

    /// <summary>Turns potential into points of one value.</summary>
    public void AddStatPoints(StatOwner owner, Stat stat, int amount) => Send(CharacterMessage.AddStatPoints(owner), w =>
    {
        w.WriteByte((int)stat);
        w.WriteShort(amount);
    });
}

internal enum StatOwner
{
    Self = 16,
    Pet = 18,
    Companion = 20,
}

/// <summary>What potential can raise.</summary>
internal enum Stat
{
    Hp,
    Ki,
    Damage,
    Defence,
    Critical,
}
