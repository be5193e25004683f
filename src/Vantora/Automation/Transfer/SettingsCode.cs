using System.Buffers.Text;
using System.Globalization;
using System.IO.Compression;
using Vantora.Ui;

namespace Vantora.Automation.Transfer;

/// <summary>One line of text that carries settings from one client to another: "PRFCD:2:", the compressed settings, "#" and a check sum.</summary>
internal static class SettingsCode
{
    public const string Prefix = TextField.CodeStart;
    private const string Version = "2";

    /// <summary>No player's settings are longer. A code that unpacks to more is a trap.</summary>
    private const int LongestSettings = 256 * 1024;

    public static string Encode(ReadOnlySpan<byte> settings)
    {
        using var packed = new MemoryStream();
        using (var deflate = new DeflateStream(packed, CompressionLevel.SmallestSize, leaveOpen: true))
            deflate.Write(settings);
        byte[] bytes = packed.ToArray();
        return $"{Prefix}{Version}:{Convert.ToBase64String(bytes)}#{Crc16(bytes):X4}";
    }

    /// <summary>The settings in a code; null when it isn't one or has suffered on its way. Of several the last one counts.</summary>
    public static byte[]? Decode(string code)
    {
        string[] parts = code[Math.Max(0, code.LastIndexOf(Prefix, StringComparison.Ordinal))..].Trim().Split(':', 3);
        if (parts.Length < 3 || parts[0] + ":" != Prefix || parts[2].Split('#') is not [var body, var check])
            return null;
        byte[] bytes = new byte[Base64.GetMaxDecodedFromUtf8Length(body.Length)];
        if (!Convert.TryFromBase64String(body, bytes, out int length))
            return null;
        bytes = bytes[..length];
        if (!ushort.TryParse(check, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out ushort sum) || check.Length != 4 || sum != Crc16(bytes))
            return null;
        return parts[1] == Version ? Unpack(bytes) : bytes;
    }

    /// <summary>CRC-16/CCITT-FALSE.</summary>
    internal static ushort Crc16(ReadOnlySpan<byte> bytes)
    {
        ushort sum = 0xFFFF;
        foreach (byte b in bytes)
        {
            sum ^= (ushort)(b << 8);
            for (int bit = 0; bit < 8; bit++)
                sum = (ushort)((sum & 0x8000) != 0 ? (sum << 1) ^ 0x1021 : sum << 1);
        }

        return sum;
    }

    private static byte[]? Unpack(byte[] packed)
    {
        try
        {
            using var inflate = new DeflateStream(new MemoryStream(packed), CompressionMode.Decompress);
            byte[] settings = new byte[LongestSettings + 1];
            int length = inflate.ReadAtLeast(settings, settings.Length, throwOnEndOfStream: false);
            return length <= LongestSettings ? settings[..length] : null;
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }
}
