using System.Security.Cryptography;
using Vantora.Core;

namespace Vantora.Desktop;

/// <summary>A random key that only this player's account can read: by the file's rights, on Windows by the system's own protection.</summary>
internal static class SecretKeyFile
{
    private const int Length = 32;

    public static string Location { get; } = Path.Combine(PlayersFolder.Location, "key");

    /// <summary>What keeps the program from the key, in one line; null when nothing does. A game without it would lose all stored passwords.</summary>
    public static string? FindTrouble(string path)
    {
        try
        {
            StoredFile.Read(path);
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return $"Không mở được tệp \"{path}\", nơi giữ chìa khóa của các mật khẩu đã lưu.";
        }
    }

    public static byte[] ReadOrCreate(string path)
    {
        byte[]? key = Open(StoredFile.Read(path));
        if (key is null)
        {
            // Another start of the program may make one in the meantime.
            StoredFile.Change(path, stored =>
            {
                key = Open(stored);
                return key is null ? Protect(key = RandomNumberGenerator.GetBytes(Length)) : stored!;
            });
        }

        return key!;
    }

    private static byte[] Protect(byte[] key) => OperatingSystem.IsWindows() ? ProtectedData.Protect(key, null, DataProtectionScope.CurrentUser) : key;

    /// <summary>Null when there is no key, or only a damaged one.</summary>
    private static byte[]? Open(byte[]? stored)
    {
        if (stored is null)
            return null;
        try
        {
            byte[] key = OperatingSystem.IsWindows() ? ProtectedData.Unprotect(stored, null, DataProtectionScope.CurrentUser) : stored;
            return key.Length == Length ? key : null;
        }
        catch (CryptographicException)
        {
            return null;
        }
    }
}
