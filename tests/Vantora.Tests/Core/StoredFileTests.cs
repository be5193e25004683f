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
        StoredFile.Patiently(() => ++tries < 4 ? throw new IOException() : true, patience: 60_000);
        Assert.Equal(4, tries);
    }

    [Fact]
    public void Only_on_Windows_may_what_is_not_allowed_be_held_by_somebody()
    {
        int tries = 0;
        Assert.Throws<UnauthorizedAccessException>(() => StoredFile.Patiently<bool>(() => throw new UnauthorizedAccessException($"{++tries}")));
        Assert.Equal(OperatingSystem.IsWindows(), tries > 1);
    }

    [Fact]
    public void What_can_not_be_written_leaves_no_rest()
    {
        Directory.CreateDirectory(Path);
        Assert.ThrowsAny<Exception>(() => StoredFile.Write(Path, [1]));
        Assert.Empty(_folder.GetFiles());
    }

    [Fact]
    public void Rests_of_old_writes_go_and_what_another_program_is_writing_stays()
    {
        string old = Path + ".1.new", young = Path + ".2.new";
        foreach (string file in (string[])[Path, old, young])
            File.WriteAllBytes(file, [1]);
        File.SetLastWriteTimeUtc(old, DateTime.UtcNow.AddHours(-2));
        StoredFile.RemoveUnfinished(_folder.FullName, TimeSpan.FromHours(1));
        Assert.Equal([Path, young], Directory.GetFiles(_folder.FullName).Order(StringComparer.Ordinal));
    }

    [Fact]
    public void Nobody_loses_what_others_add_at_the_same_time()
    {
        Parallel.For(0, 8, new() { MaxDegreeOfParallelism = 8 }, i => StoredFile.Change(Path, stored => [.. stored ?? [], (byte)('a' + i)]));
        Assert.Equal("abcdefgh", string.Concat(Encoding.ASCII.GetString(StoredFile.Read(Path)!).Order()));
    }
}
