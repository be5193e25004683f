using System.Security.Cryptography;
using System.Text;

namespace Vantora.Core;

/// <summary>Secrets at rest: what is stored can be read back only with the key that this player's machine keeps elsewhere.</summary>
internal static class SealedText
{
    /// <summary>Tells a sealed text from a plain one.</summary>
    private const string Mark = "aes1:";
    private const int TagLength = 16;

    private static readonly Range Nonce = ..12, Tag = 12..(12 + TagLength), Cipher = (12 + TagLength)..;

    /// <summary>The sealed form holds letters, digits and ":+/=" only, so it fits between any other separators.</summary>
    public static string Seal(string text, ReadOnlySpan<byte> secret)
    {
        byte[] plain = Encoding.UTF8.GetBytes(text);
        byte[] bytes = new byte[Cipher.Start.Value + plain.Length];
        RandomNumberGenerator.Fill(bytes.AsSpan(Nonce));
        using var aes = Aes(secret);
        aes.Encrypt(bytes.AsSpan(Nonce), plain, bytes.AsSpan(Cipher), bytes.AsSpan(Tag));
        return Mark + Convert.ToBase64String(bytes);
    }

    /// <summary>The plain text of a stored one, whichever form it has; null when it was sealed with another key.</summary>
    public static string? Open(string stored, ReadOnlySpan<byte> secret)
    {
        if (!IsSealed(stored, out byte[] bytes))
            return stored;
        byte[] plain = new byte[bytes.Length - Cipher.Start.Value];
        try
        {
            using var aes = Aes(secret);
            aes.Decrypt(bytes.AsSpan(Nonce), bytes.AsSpan(Cipher), bytes.AsSpan(Tag), plain);
            return Encoding.UTF8.GetString(plain);
        }
        catch (AuthenticationTagMismatchException)
        {
            return null;
        }
    }

    public static bool IsSealed(string stored) => IsSealed(stored, out _);

    private static bool IsSealed(string stored, out byte[] bytes)
    {
        bytes = new byte[stored.Length];
        if (!stored.StartsWith(Mark, StringComparison.Ordinal) || !Convert.TryFromBase64String(stored[Mark.Length..], bytes, out int length) || length < Cipher.Start.Value)
            return false;
        Array.Resize(ref bytes, length);
        return true;
    }

    private static AesGcm Aes(ReadOnlySpan<byte> secret)
    {
        Span<byte> key = stackalloc byte[32];
        HKDF.DeriveKey(HashAlgorithmName.SHA256, secret, key, salt: [], info: "stored secrets"u8);
        return new AesGcm(key, TagLength);
    }
}
