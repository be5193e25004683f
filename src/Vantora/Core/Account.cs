namespace Vantora.Core;

/// <summary>Who signs in.</summary>
internal sealed record Account(string UserName, string Password)
{
    /// <summary>Without the password, so that no log ever holds one.</summary>
    public override string ToString() => UserName;
}
