namespace Vantora.Net;

/// <summary>One message of a family: a command whose first byte says what the message is. They are listed in <c>Members.cs</c>.</summary>
internal readonly record struct FamilyMember(Command Family, sbyte Number);
