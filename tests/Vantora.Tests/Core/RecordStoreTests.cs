using Vantora.Core;

namespace Vantora.Tests.Core;

public sealed class RecordStoreTests : IDisposable
{
    private readonly HeadlessMachine _machine = new();
    private readonly RecordStore _records;

    public RecordStoreTests() => _records = new RecordStore(Path.Combine(_machine.DataFolder, "second"), new Log(_machine));

    public void Dispose() => _machine.Dispose();

    [Fact]
    public void Records_come_back_as_they_were_saved()
    {
        _records.SaveText("empty", "");
        _records.SaveText("text", "Thung Lũng Sương Mai");
        _records.SaveByte("byte", 200);

        Assert.Equal("", _records.LoadText("empty"));
        Assert.Equal("Thung Lũng Sương Mai", _records.LoadText("text"));
        Assert.Equal(-56, _records.LoadByte("byte"));
        Assert.Equal(-1, _records.LoadByte("missing"));
        Assert.Null(_records.LoadText("byte"));
    }

    [Fact]
    public void What_can_not_be_opened_is_not_missing()
    {
        string held = Directory.CreateDirectory(Path.Combine(_records.Folder, "guest")).FullName;   // no rights or locks would keep every player out
        Assert.Null(_records.LoadText("guest", out string? file));
        Assert.Equal(held, file);

        Directory.Delete(held);
        Assert.Null(_records.LoadText("guest", out file));
        Assert.Null(file);
    }

    /// <summary>Pictures are written in the background. Whatever comes first to the disk, the last word counts.</summary>
    [Fact]
    public void No_older_record_comes_back_over_a_newer_one()
    {
        var later = new Queue<Action>();
        var records = new RecordStore(_records.Folder, new Log(_machine), later.Enqueue);
        records.SaveReplaceable("picture", [1]);
        records.SaveReplaceable("picture", [2]);
        records.SaveReplaceable("version", [1]);
        records.SaveRecord("version", [2]);
        records.SaveReplaceable("gone", [3]);
        records.DeleteRecord("gone");
        records.SaveInBackground("late", [1], _ => records.SaveReplaceable("late", [2]));   // while the old one is being written
        AssertLatest(records);
        while (later.TryDequeue(out var write))
        {
            write();
            AssertLatest(records);
        }

        AssertLatest(_records);
        Assert.Equal([2], _records.LoadRecord("late"));

        static void AssertLatest(RecordStore records)
        {
            Assert.Equal([2], records.LoadRecord("picture"));
            Assert.Equal([2], records.LoadRecord("version"));
            Assert.Null(records.LoadRecord("gone"));
        }
    }

    [Fact]
    public void The_last_record_of_a_batch_vouches_for_the_others()
    {
        var later = new List<Action>();
        var records = new RecordStore(_records.Folder, new Log(_machine), later.Add);
        foreach (string file in (string[])["sheet", new('x', 300)])   // no disk has room for the second name
        {
            records.SaveText("version", "");
            var batch = new RecordBatch(records);
            batch.Add(file, [1]);
            batch.Complete("version", "5");
            Assert.Equal(("5", ""), (records.LoadText("version"), _records.LoadText("version")));
            later.ForEach(write => write());
            later.Clear();
            Assert.Equal(file == "sheet" ? "5" : "", records.LoadText("version"));
        }
    }

    [Theory]
    [InlineData("../outside")]
    [InlineData("..")]
    [InlineData("a/b\\c:d")]
    [InlineData("SavedSkills_Bạch Mi")]
    [InlineData("half.new")]
    [InlineData(".turn")]
    [InlineData("aux.txt")]
    [InlineData("")]
    public void Any_name_stays_inside_the_folder_and_is_found_again(string name)
    {
        _records.SaveRecord(name, [1, 2, 3]);

        Assert.Equal([1, 2, 3], _records.LoadRecord(name));
        Assert.Single(Directory.GetFiles(_machine.DataFolder, "*", SearchOption.AllDirectories));
        Assert.Single(Directory.GetFiles(_records.Folder));
    }

    /// <summary>As on Windows, where "hoa" and "Hoa" are one file, and "nul" is none.</summary>
    [Fact]
    public void Names_that_differ_only_in_case_have_files_that_differ_in_more()
    {
        Directory.CreateDirectory(_records.Folder);
        File.WriteAllBytes(Path.Combine(_records.Folder, "Hoa"), [1]);
        _records.SaveRecord("hoa", [2]);
        _records.SaveRecord("HOA", [3]);
        _records.SaveRecord("nul", [4]);

        foreach (var records in new[] { _records, new RecordStore(_records.Folder, new Log(_machine)) })
            Assert.Equal([1, 2, 3, 4], new[] { "Hoa", "hoa", "HOA", "nul" }.Select(name => records.LoadRecord(name)!.Single()));
        string[] files = [.. Directory.GetFiles(_records.Folder).Select(path => Path.GetFileName(path))];
        Assert.Equal(4, files.Distinct(StringComparer.OrdinalIgnoreCase).Count());
        Assert.Contains("Hoa", files);
        Assert.DoesNotContain("nul", files);
        Assert.Equal(["HOA", "Hoa", "hoa", "nul"], _records.NamesFrom("").Order(StringComparer.Ordinal));
    }

    [Fact]
    public void A_write_cut_short_leaves_the_old_record()
    {
        _records.SaveText("account", "old");
        File.WriteAllBytes(Path.Combine(_records.Folder, "account.new"), [0, 9, 1]);
        Assert.Equal(["account"], _records.NamesFrom(""));

        Assert.Equal("old", _records.LoadText("account"));
        _records.SaveText("account", "new");
        Assert.Equal("new", _records.LoadText("account"));
    }
}
