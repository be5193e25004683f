namespace Vantora.Data;

/// <summary>What the server tells of its pictures: the length of each, modulo 127. A stored one that differs is out of date.</summary>
internal sealed class PictureChecks(byte[] lengths)
{
    /// <summary>The server didn't tell: what is stored counts.</summary>
    public static readonly PictureChecks None = new([]);

    public bool IsCurrent(int id, int length) => (uint)id >= (uint)lengths.Length || lengths[id] == length % 127;
}
