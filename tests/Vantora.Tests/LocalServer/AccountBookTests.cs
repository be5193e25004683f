using Vantora.LocalServer.Accounts;

namespace Vantora.Tests.LocalServer;

public sealed class AccountBookTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("vantora-");
    private readonly List<string> _log = [];

    public void Dispose() => _folder.Delete(recursive: true);

    [Fact]
    public void A_file_that_can_not_be_read_keeps_its_account_and_harms_no_other()
    {
        Open().Register("hoasen", "a");
        string damaged = Assert.Single(_folder.GetFiles("*.json")).FullName;
        Open().Register("trucxanh", "b");
        File.WriteAllText(damaged, "{");

        var book = Open();
        Assert.NotNull(book.SignIn("trucxanh", "b"));
        Assert.Null(book.Register("hoasen", "c"));
        Assert.Equal("{", File.ReadAllText(damaged));
        Assert.Single(_log);
    }

    [Fact]
    public void A_disk_that_refuses_an_account_does_not_end_the_game()
    {
        var book = Open();
        var account = book.Register("hoasen", "a")!;
        string file = Assert.Single(_folder.GetFiles("*.json")).FullName;
        File.Delete(file);
        Directory.CreateDirectory(file);
        book.Save(account);
        Assert.Single(_log);
        Assert.NotNull(book.SignIn("hoasen", "a"));
    }

    private AccountBook Open() => new(_folder.FullName, _log.Add);
}
