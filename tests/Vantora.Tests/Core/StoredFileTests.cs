using System.Text;
using Vantora.Core;

namespace Vantora.Tests.Core;

public sealed class StoredFileTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("vantora-");

    private string Path => System.IO.Path.Combine(_folder.FullName, "list");

    public void Dispose() => _folder.Delete(recursive: true);

    [Fact]
    public async Task A_file_that_somebody_holds_for_a_moment_is_replaced_all_the_same()
    {
        // A folder in the file's place refuses the move as a virus scanner does on Windows.
        Directory.CreateDirectory(Path);
        var release = Task.Run(() =>
        {
            SpinWait.SpinUntil(() => _folder.GetFiles("*.new").Length > 0);
            Directory.Delete(Path);
        });
        StoredFile.Write(Path, [1, 2]);
        await release;
        Assert.Equal([1, 2], StoredFile.Read(Path));
    }

    [Fact]
    public void What_can_not_be_written_leaves_no_rest()
    {
        Directory.CreateDirectory(Path);
        Assert.ThrowsAny<Exception>(() => StoredFile.Write(Path, [1]));
        Assert.Empty(_folder.GetFiles());
    }

    [Fact]
    public void Nobody_loses_what_others_add_at_the_same_time()
    {
        Parallel.For(0, 8, new() { MaxDegreeOfParallelism = 8 }, i => StoredFile.Change(Path, stored => [.. stored ?? [], (byte)('a' + i)]));
        Assert.Equal("abcdefgh", string.Concat(Encoding.ASCII.GetString(StoredFile.Read(Path)!).Order()));
    }
}
