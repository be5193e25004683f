using Vantora.LocalServer.Accounts;

namespace Vantora.Tests.LocalServer;

public sealed class AccountBookTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("vantora-");
    private readonly List<string> _log = [];

    public void Dispose() => _folder.Delete(recursive: true);

    [Fact]
    public void A_file_that_can_not_be_read_keeps_its_account_and_its_character_s_number_and_harms_no_other()
    {
        Create("trucxanh");
        string other = Assert.Single(_folder.GetFiles("*.json")).FullName;
        int lost = Create("hoasen").Id;
        string damaged = _folder.GetFiles("*.json").Single(file => file.FullName != other).FullName;
        File.WriteAllText(damaged, "{");

        Assert.True(Create("nguoimoi").Id > lost);
        var (book, _) = Open();
        Assert.NotNull(book.SignIn("trucxanh", "a"));
        Assert.Null(book.Register("hoasen", "c"));
        Assert.Equal((true, false, false), (book.IsDamaged("hoasen"), book.IsDamaged("trucxanh"), book.IsDamaged("ailadó")));
        Assert.Equal("{", File.ReadAllText(damaged));
    }

    /// <summary>The chest has always been stored as a box, and the look of blows as a glow.</summary>
    [Fact]
    public void An_older_account_has_all_that_it_had()
    {
        string file = Path.Combine(_folder.FullName, "hoasen.json");
        File.WriteAllText(file, """{"Name":"hoasen","Characters":[{"Id":1001,"Glow":7,"Box":[null,{"Id":27,"Quantity":3}]}]}""");
        var character = Assert.Single(Open().Book.Characters);
        Assert.Equal(7, character.HitEffectLevel);
        Assert.Equal([null, new OwnedItem(27, 3)], character.Chest);
    }

    /// <summary>What members write to each other has always been stored as notes.</summary>
    [Fact]
    public void The_board_of_an_older_clan_still_says_what_it_said()
    {
        var clans = Directory.CreateDirectory(Path.Combine(_folder.FullName, "clans"));
        File.WriteAllText(Path.Combine(clans.FullName, "clans.json"), """[{"Id":1,"Name":"Sen","Notes":[{"Id":4,"Sender":1001,"Text":"Chào cả nhà"}]}]""");
        Assert.Equal("Chào cả nhà", Assert.Single(new ClanBook(Open().Archive, _log.Add).Find(1)!.Messages).Text);
    }

    /// <summary>Two accounts have changed together. One of their files can't be replaced, and then the program ends.</summary>
    [Fact]
    public void What_changes_together_is_stored_together_or_not_at_all()
    {
        Create("hoasen");
        string stuck = Assert.Single(_folder.GetFiles("*.json")).FullName;
        Create("trucxanh");
        var (book, archive) = Open();
        File.Delete(stuck);
        Directory.CreateDirectory(stuck);
        foreach (var character in book.Characters)
            character.Gold = 7;
        Assert.True(archive.Save());
        Assert.Single(_log);

        for (int start = 0; start < 2; start++)
        {
            (book, archive) = Open();
            Assert.Equal([7, 7], book.Characters.Select(character => character.Gold));
            Assert.Null(book.Register("hoasen", "b"));
            Assert.True(archive.Save());
        }

        Directory.Delete(stuck);
        Assert.Equal([7, 7], Open().Book.Characters.Select(character => character.Gold));
        Assert.Equal(2, _folder.GetFiles().Length);
    }

    /// <summary>It isn't lost, so nobody may play on without it.</summary>
    [Theory]
    [InlineData("hoasen.json")]
    [InlineData("journal")]
    [InlineData("numbers/numbers.json")]
    public void A_file_that_can_not_be_opened_keeps_the_server_from_starting(string file)
    {
        string path = Path.Combine(_folder.FullName, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using (new FileStream(path, FileMode.CreateNew, FileAccess.Write, FileShare.None))
            Assert.Contains(path, Assert.ThrowsAny<IOException>(() => Open()).Message, StringComparison.Ordinal);
        Open();
    }

    [Fact]
    public void A_damaged_list_is_put_aside_and_players_are_told_what_they_miss()
    {
        StoredList<string> Read(Archive archive) => new(archive, "market", StoredJson.Default.ListString, _log.Add, loss: "Mất hàng");
        var market = Directory.CreateDirectory(Path.Combine(_folder.FullName, "market"));
        File.WriteAllText(Path.Combine(market.FullName, "market.json"), "[\0");
        var archive = Open().Archive;
        Read(archive).Add("áo");
        Assert.StartsWith("Mất hàng. ", Assert.Single(archive.Losses), StringComparison.Ordinal);
        Assert.True(archive.Save());

        archive = Open().Archive;
        Assert.Equal(["áo"], Read(archive));
        Assert.Empty(archive.Losses);
        Assert.Contains("[\0", market.GetFiles().Select(file => File.ReadAllText(file.FullName)));
    }

    [Fact]
    public void A_disk_that_refuses_everything_is_told_of_and_does_not_end_the_game()
    {
        var (book, archive) = Open();
        book.Register("hoasen", "a");
        _folder.Delete(recursive: true);
        File.WriteAllText(_folder.FullName, "");
        Assert.False(archive.Save());
        Assert.Single(_log);
        Assert.NotNull(book.SignIn("hoasen", "a"));
        File.Delete(_folder.FullName);
        _folder.Create();
        Assert.True(archive.Save());
        Assert.NotNull(Open().Book.SignIn("hoasen", "a"));
    }

    private CharacterRecord Create(string name)
    {
        var (book, archive) = Open();
        var character = book.CreateCharacter(book.Register(name, "a")!, name, 0, 127);
        Assert.True(archive.Save());
        return character;
    }

    private (AccountBook Book, Archive Archive) Open()
    {
        var archive = new Archive(_folder.FullName, _log.Add);
        return (new(archive, _log.Add), archive);
    }
}
