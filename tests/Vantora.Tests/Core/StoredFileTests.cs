using System.Text;
using Vantora.Core;

namespace Vantora.Tests.Core;

public sealed class StoredFileTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("vantora-");

    private string Path => System.IO.Path.Combine(_folder.FullName, "list");

    public void Dispose() => _folder.Delete(recursive: true);

    [Fact]
    public void A_file_that_somebody_holds_for_a_moment_is_tried_again()
    {
        int tries = 0;
        StoredFile.Patiently(() => ++tries < 4 ? throw (tries % 2 == 0 ? new IOException() : new UnauthorizedAccessException()) : true, patience: 60_000);
        Assert.Equal(4, tries);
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
