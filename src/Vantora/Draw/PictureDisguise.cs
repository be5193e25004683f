namespace Vantora.Draw;

/// <summary>Some servers send pictures with one bit turned in all but their beginning. Turning it again gives the picture back.</summary>
internal static class PictureDisguise
{
    private const int PlainShare = 4;
    private const byte TurnedBit = 0x10;

    public static void Turn(Span<byte> file)
    {
        for (int i = file.Length / PlainShare; i < file.Length; i++)
            file[i] ^= TurnedBit;
    }
}
