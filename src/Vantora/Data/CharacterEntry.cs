namespace Vantora.Data;

/// <summary>One of the account's characters, as the list to choose from shows it.</summary>
internal sealed record CharacterEntry(int Id, string Name, int HeadId, int BodyId, int LegId, long Power, int Race);
