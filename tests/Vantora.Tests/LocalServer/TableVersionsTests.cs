using Vantora.LocalServer.Accounts;

namespace Vantora.Tests.LocalServer;

public sealed class TableVersionsTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("vantora-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_changed_table_never_has_the_version_of_the_one_before()
    {
        int last = 0;
        for (int change = 0; change < 300; change++)
        {
            var archive = new Archive(_folder, Assert.Fail);   // each build is another start
            var versions = new TableVersions(archive, Assert.Fail);
            int version = versions.Of("maps", BitConverter.GetBytes(change));
            Assert.Equal(version, versions.Of("maps", BitConverter.GetBytes(change)));
            Assert.InRange(version, 1, 126);
            Assert.NotEqual(last, version);
            last = version;
            archive.Save();
        }
    }
}
