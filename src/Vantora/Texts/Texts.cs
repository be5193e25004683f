namespace Vantora;

/// <summary>
/// What the game says to its player. Many entries are pieces that are joined with a name or a number; they keep the blank at
/// their edge. Texts that only one place uses may also stand there.
/// </summary>
internal static partial class Texts
{
    /// <summary>How to get a lost password back.</summary>
    public static string PasswordHelp(string webLink) => $"Quên mật khẩu xin liên hệ Hạc Xanh trong nhóm chat của cộng đồng ({webLink})";
}
