using System.Security.Cryptography;

namespace Vantora.Desktop;

/// <summary>A random key that only this player's account can read: by the file's rights, on Windows by the system's own protection.</summary>
internal static class SecretKeyFile
{
    private const int Length = 32;

    public static byte[] ReadOrCreate(string path)
    {
        if (Read(path) is { } stored)
            return stored;
        byte[] key = RandomNumberGenerator.GetBytes(Length);
        string unfinished = $"{path}.{Environment.ProcessId}";
        var rights = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            rights.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var file = new FileStream(unfinished, rights))
            file.Write(OperatingSystem.IsWindows() ? ProtectedData.Protect(key, null, DataProtectionScope.CurrentUser) : key);
        try
        {
            File.Move(unfinished, path);
            return key;
        }
        catch (IOException) when (File.Exists(path))
        {
            // Another start of the program made one in the meantime, unless the file there is damaged.
            if (Read(path) is { } other)
            {
                File.Delete(unfinished);
                return other;
            }

            File.Move(unfinished, path, overwrite: true);
            return key;
        }
    }

    private static byte[]? Read(string path)
    {
        if (!File.Exists(path))
            return null;
        byte[] stored = File.ReadAllBytes(path);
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
