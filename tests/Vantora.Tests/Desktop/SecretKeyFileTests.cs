using Vantora.Desktop;

namespace Vantora.Tests.Desktop;

public sealed class SecretKeyFileTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("vantora-");

    private string KeyPath => Path.Combine(_folder.FullName, "key");

    public void Dispose() => _folder.Delete(recursive: true);

    [Fact]
    public void The_key_stays_the_same_and_only_its_owner_can_read_it()
    {
        byte[] key = SecretKeyFile.ReadOrCreate(KeyPath);
        Assert.Equal(32, key.Length);
        Assert.Equal(key, SecretKeyFile.ReadOrCreate(KeyPath));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(KeyPath));
        Assert.Single(_folder.GetFiles("key*"));
    }

    [Fact]
    public void A_damaged_key_is_replaced()
    {
        File.WriteAllBytes(KeyPath, [1, 2, 3]);
        byte[] key = SecretKeyFile.ReadOrCreate(KeyPath);
        Assert.Equal(key, SecretKeyFile.ReadOrCreate(KeyPath));
    }

    [Fact]
    public void A_key_that_can_not_be_opened_is_told_of_by_its_name()
    {
        Assert.Null(SecretKeyFile.FindTrouble(KeyPath));
        Directory.CreateDirectory(KeyPath);
        Assert.Contains(KeyPath, SecretKeyFile.FindTrouble(KeyPath), StringComparison.Ordinal);
    }
}
