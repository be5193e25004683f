namespace Vantora.Core.Settings;

/// <summary>Whether the player pays a gem each time that he is got up by itself.</summary>
internal enum GemConsent
{
    /// <summary>It hasn't cost him anything yet.</summary>
    Unknown,

    /// <summary>It has, and he hasn't answered the question.</summary>
    Asked,
    Given,
    Refused,
}
