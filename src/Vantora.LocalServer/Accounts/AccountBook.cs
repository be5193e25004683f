using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Vantora.Core;
using Vantora.LocalServer.Data;

namespace Vantora.LocalServer.Accounts;

/// <summary>An account with its characters. The password itself is kept nowhere.</summary>
internal sealed class Account
{
    public string Name { get; set; } = "";
    public byte[] Salt { get; set; } = [];
    public byte[] PasswordHash { get; set; } = [];
    public List<CharacterRecord> Characters { get; set; } = [];
}

/// <summary>All accounts: in memory, and in a folder when there is one, so that players keep their progress.</summary>
internal sealed class AccountBook
{
    private const int HashRounds = 50_000;
    private const int HashLength = 32;

    /// <summary>Where in the village new characters begin, so that they don't stand in each other.</summary>
    private const int FirstPlace = 480, StepsApart = 48, PlaceCount = 5;

    private readonly string? _folder;
    private readonly Action<string> _log;
    private readonly Dictionary<string, Account> _accounts = new(StringComparer.OrdinalIgnoreCase);
    private int _lastCharacterId = 1_000;

    public AccountBook(string? folder, Action<string> log)
    {
        (_folder, _log) = (folder, log);
        if (folder is null)
            return;
        Directory.CreateDirectory(folder);
        foreach (string file in Directory.GetFiles(folder, "*.json"))
        {
            try
            {
                if (JsonSerializer.Deserialize(StoredFile.Read(file), StoredJson.Default.Account) is { } account)
                    _accounts[account.Name] = account;
            }
            catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
            {
                log($"The account file {Path.GetFileName(file)} can't be read: {e.Message}");
            }
        }

        _lastCharacterId = Characters.Select(c => c.Id).DefaultIfEmpty(_lastCharacterId).Max();
    }

    public IEnumerable<CharacterRecord> Characters => _accounts.Values.SelectMany(a => a.Characters);

    /// <summary>A new account, or null when the name is taken.</summary>
    public Account? Register(string name, string password)
    {
        var account = new Account { Name = name, Salt = RandomNumberGenerator.GetBytes(16) };
        account.PasswordHash = Hash(password, account.Salt);
        bool isUnread = _folder is not null && File.Exists(FileOf(name));   // somebody's, although it couldn't be read
        if (isUnread || !_accounts.TryAdd(name, account))
            return null;
        Save(account);
        return account;
    }

    /// <summary>An account for somebody who only wants to look around.</summary>
    public Account RegisterGuest()
    {
        while (true)
        {
            if (Register("khach" + RandomNumberGenerator.GetInt32(100_000, 1_000_000), "") is { } account)
                return account;
        }
    }

    public Account? SignIn(string name, string password) =>
        _accounts.TryGetValue(name, out var account) && CryptographicOperations.FixedTimeEquals(Hash(password, account.Salt), account.PasswordHash) ? account : null;

    public bool HasCharacter(string name) => Characters.Any(c => c.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <param name="hasLessons">It begins before its own house, with the very first task.</param>
    public CharacterRecord CreateCharacter(Account account, string name, int race, int head, bool hasLessons = false)
    {
        int id = ++_lastCharacterId, x = FirstPlace + id % PlaceCount * StepsApart;
        var character = new CharacterRecord { Id = id, Name = name, Race = race, Head = head, Map = Maps.Village, X = x, Task = Tasks.FirstInVillage };
        if (hasLessons)
            (character.Map, character.X, character.Task) = (Maps.Yard + race, Maps.YardGate, Tasks.Table[0].Id);
        foreach (var skill in Skills.Classes[race].Skills.Take(2))
            character.Skills[skill.Id] = 1;
        character.CurrentSkill = Skills.Classes[race].Skills[0].Id;
        character.Body[(int)ItemType.Top] = new(6 + race * 2);
        character.Body[(int)ItemType.Legs] = new(7 + race * 2);
        StarterGoods.For(race).CopyTo(character.Bag, 0);
        account.Characters.Add(character);
        Save(account);
        return character;
    }

    /// <summary>When the disk refuses, the account goes on: it is saved again later.</summary>
    public void Save(Account account)
    {
        if (_folder is null)
            return;
        try
        {
            StoredFile.Write(FileOf(account.Name), JsonSerializer.SerializeToUtf8Bytes(account, StoredJson.Default.Account));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _log($"The account {account.Name} can't be saved: {e.Message}");
        }
    }

    private string FileOf(string name) => Path.Combine(_folder!, Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(name.ToUpperInvariant())))[..24] + ".json");

    public static byte[] Hash(string password, byte[] salt) => Rfc2898DeriveBytes.Pbkdf2(password, salt, HashRounds, HashAlgorithmName.SHA256, HashLength);
}
