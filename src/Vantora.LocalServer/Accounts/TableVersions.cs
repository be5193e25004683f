using System.Security.Cryptography;

namespace Vantora.LocalServer.Accounts;

internal sealed record TableVersion(string Table, string Hash, int Version);

/// <summary>
/// The versions by which clients know whether what they have stored still holds. There are few numbers, and one made from the
/// content could be the old one again. So each change takes the next.
/// </summary>
internal sealed class TableVersions(Archive archive, Action<string> log)
{
    /// <summary>0 and below mean "nothing stored" to clients.</summary>
    private const int Highest = 126;

    private readonly StoredList<TableVersion> _known = new(archive, "versions", StoredJson.Default.ListTableVersion, log);

    public int Of(string table, params byte[][] content)
    {
        using var sum = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (byte[] part in content)
            sum.AppendData(part);
        byte[] bytes = sum.GetHashAndReset();
        string hash = Convert.ToHexString(bytes);

        int place = _known.FindIndex(known => known.Table == table);
        if (place < 0)
            _known.Add(new(table, hash, 1 + bytes[0] % Highest));
        else if (_known[place].Hash != hash)
            _known[place] = new(table, hash, 1 + _known[place].Version % Highest);
        return _known.Find(known => known.Table == table)!.Version;
    }
}
