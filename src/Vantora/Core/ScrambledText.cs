using System.Text;

namespace Vantora.Core;

/// <summary>
/// Texts that nobody should read or change by accident, as hexadecimal pairs of bytes mixed with a key. It hides, but it doesn't
/// protect: nothing secret belongs here.
/// </summary>
internal static class ScrambledText
{
    public static string Scramble(string text, string key) => string.Join('-', Convert.ToHexString(Mix(Encoding.UTF8.GetBytes(text), key)).Chunk(2).Select(pair => new string(pair)));

    /// <summary>The plain text; empty when the input can't be read.</summary>
    public static string Unscramble(string scrambled, string key)
    {
        string digits = scrambled.Replace("-", "", StringComparison.Ordinal);
        try
        {
            return Encoding.UTF8.GetString(Mix(Convert.FromHexString(digits.AsSpan(0, digits.Length / 2 * 2)), key));
        }
        catch (FormatException)
        {
            return "";
        }
    }

    private static byte[] Mix(byte[] bytes, string key)
    {
        byte[] mask = Encoding.UTF8.GetBytes(key);
        for (int i = 0; i < bytes.Length; i++)
            bytes[i] ^= mask[i % mask.Length];
        return bytes;
    }
}
