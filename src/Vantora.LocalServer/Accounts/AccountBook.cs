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

    private const int FirstNumber = 1_001;

    /// <summary>Begins a guest's name; six digits follow.</summary>
    private const string Guest = "khach";

    private readonly Archive _archive;
    private readonly Dictionary<string, Account> _accounts = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The numbers of all characters there ever were. Clans and friends know them by these, also when an account can't be read.</summary>
    private readonly StoredList<int> _numbers;

    public AccountBook(Archive archive, Action<string> log)
    {
        _archive = archive;
        foreach (string file in archive.Accounts)
        {
            try
            {
                if (JsonSerializer.Deserialize(archive.Read(file), StoredJson.Default.Account) is { } account)
                    _accounts[account.Name] = account;
            }
            catch (JsonException e)
            {
                log($"The account file {file} is damaged: {e.Message}");
            }
        }

        _numbers = new(archive, "numbers", StoredJson.Default.ListInt32, log);
        _numbers.AddRange(Characters.Select(c => c.Id).Except(_numbers).ToArray());
        archive.Keep(() => _accounts.Values.Select(account => (FileOf(account.Name), JsonSerializer.SerializeToUtf8Bytes(account, StoredJson.Default.Account))));
    }

    public IEnumerable<CharacterRecord> Characters => _accounts.Values.SelectMany(a => a.Characters);

    public CharacterRecord? Find(int character) => Characters.FirstOrDefault(c => c.Id == character);

    /// <summary>A new account, or null when the name is taken.</summary>
    public Account? Register(string name, string password)
    {
        var account = new Account { Name = name, Salt = RandomNumberGenerator.GetBytes(16) };
        account.PasswordHash = Hash(password, account.Salt);
        return !IsDamaged(name) && _accounts.TryAdd(name, account) ? account : null;
    }

    /// <summary>The account is somebody's, although its file says nothing any more.</summary>
    public bool IsDamaged(string name) => !_accounts.ContainsKey(name) && _archive.Has(FileOf(name));

    public void Remove(Account account) => _accounts.Remove(account.Name);

    /// <summary>An account for somebody who only wants to look around.</summary>
    public Account RegisterGuest()
    {
        while (true)
        {
            if (Register(Guest + RandomNumberGenerator.GetInt32(100_000, 1_000_000), "") is { } account)
                return account;
        }
    }

    /// <summary>
    /// A guest has no password. One whom nobody knows has played on another computer: he begins anew, and under the same name he still has
    /// his hero there.
    /// </summary>
    public Account? SignInGuest(string name) =>
        SignIn(name, "") ?? (name.Length == Guest.Length + 6 && name.StartsWith(Guest, StringComparison.Ordinal) ? Register(name, "") : null);

    public Account? SignIn(string name, string password) =>
        _accounts.TryGetValue(name, out var account) && CryptographicOperations.FixedTimeEquals(Hash(password, account.Salt), account.PasswordHash) ? account : null;

    public bool HasCharacter(string name) => Characters.Any(c => c.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <param name="hasLessons">It begins before its own house, with the very first task.</param>
    public CharacterRecord CreateCharacter(Account account, string name, int race, int head, bool hasLessons = false)
    {
        int id = _numbers.Append(FirstNumber - 1).Max() + 1, x = FirstPlace + id % PlaceCount * StepsApart;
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
        _numbers.Add(id);
        return character;
    }

    private static string FileOf(string name) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(name.ToUpperInvariant())))[..24] + ".json";

    public static byte[] Hash(string password, byte[] salt) => Rfc2898DeriveBytes.Pbkdf2(password, salt, HashRounds, HashAlgorithmName.SHA256, HashLength);
}
