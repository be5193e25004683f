using System.IO.Compression;
using System.Numerics;
using System.Text;
using Vantora.Core;
using Vantora.Core.Settings;
using Vantora.Draw;
using Vantora.Draw.Skeletons;
using Vantora.Platform;

namespace Vantora.Tests.Draw;

/// <summary>Reading skeletons and letting them move. The packaged figure is the one that is damaged.</summary>
public sealed class SkeletonTests : IDisposable
{
    private const int Dancer = 3000, Other = 12;

    private static readonly byte[] Page = PngFile.Encode(new Pixels(40, 40));

    private readonly HeadlessMachine _machine = new();

    private string Folder => Directory.CreateDirectory(Path.Combine(_machine.DataFolder, "Spine_Data", "Characters", $"{Other}")).FullName;

    public void Dispose() => _machine.Dispose();

    [Fact]
    public void Damaged_files_cost_one_line_and_never_more_than_the_figure()
    {
        byte[] text = _machine.ReadResource($"Spine/Characters/{Dancer}/{Dancer}.json")!, atlas = _machine.ReadResource($"Spine/Characters/{Dancer}/{Dancer}.atlas.txt")!;
        _machine.Resources[$"Spine/Characters/{Other}/skeleton.png"] = _machine.ReadResource($"Spine/Characters/{Dancer}/{Dancer}.png")!;
        var random = new Random(1);
        int lost = 0;
        for (int i = 0; i < 60; i++)
        {
            bool isAtlas = i % 5 == 0;
            byte[] damaged = Damage(isAtlas ? atlas : text, i, random);
            _machine.Resources[$"Spine/Characters/{Other}/skeleton.json"] = isAtlas ? text : i % 3 == 0 ? Pack(damaged) : damaged;
            _machine.Resources[$"Spine/Characters/{Other}/skeleton.atlas.txt"] = isAtlas ? damaged : atlas;
            _machine.Log.Clear();
            var library = Open();
            var skeleton = library.OfHead(Other);
            Assert.Same(skeleton, library.OfHead(Other));
            Assert.Equal(skeleton is null ? 1 : 0, _machine.Log.Count);
            lost += skeleton is null ? 1 : 0;
            if (skeleton is not null)
                Draw(skeleton);
        }

        Assert.InRange(lost, 40, 59);
    }

    [Theory]
    [InlineData("{0}.json", "skeleton.atlas.txt", "{0}.png")]
    [InlineData("skeleton.skel.bytes", "{0}.atlas", "skeleton.png")]
    public void A_figure_may_lie_in_the_data_folder(string skeleton, string atlas, string page)
    {
        string Name(string file) => Path.Combine(Folder, string.Format(null, file, Other));
        File.WriteAllText(Name(skeleton), Stick(), Encoding.UTF8);   // with the mark that some editors leave
        File.WriteAllText(Name(atlas), Atlas, Encoding.UTF8);
        Assert.Null(Open().OfHead(Other));
        Assert.Empty(_machine.Log);
        File.WriteAllBytes(Name(page), Page);
        Assert.NotNull(Open().OfHead(Other));
    }

    [Theory]
    [InlineData("""{"name":"arm","parent":"arm"}""", "stick", "")]
    [InlineData("""{"name":"arm","parent":"hand"},{"name":"hand","parent":"arm"}""", "stick", "")]
    [InlineData("""{"name":"arm"}""", "stone", "")]
    [InlineData("""{"name":"arm"}""", "stick", "stone\nbounds: 30, 0, 11, 5")]
    [InlineData("""{"name":"arm","x":1e300}""", "stick", "")]
    public void What_does_not_fit_together_is_no_figure(string bones, string picture, string moreOfAtlas)
    {
        AddStick(Stick(bones, picture), Atlas + moreOfAtlas);
        Assert.Null(Open().OfHead(Other));
        Assert.Single(_machine.Log);
    }

    [Fact]
    public void A_change_blends_out_of_the_pose_that_is_left()
    {
        AddStick(Stick(animations: """ "up":{"seconds":1,"bones":{"arm":{"y":[[0,-10]]}}},"fall":{"seconds":0.2,"bones":{"arm":{"y":[[0,0,"even"],[0.2,20]]}}} """), Atlas);
        var skeleton = Open().OfHead(Other)!;
        var stick = new MovingSkeleton(skeleton);
        stick.Play(new SkeletonAction(skeleton.Find(["up"]), true), 0.1f);
        Assert.Equal(-10, TopAfter(0.02f));
        stick.Play(new SkeletonAction(skeleton.Find(["fall"]), false), 0.1f);
        float halfWay = TopAfter(0.05f);
        Assert.InRange(halfWay, -4, -2);
        Assert.Equal(15, TopAfter(0.1f), 0.01f);
        Assert.False(stick.HasEnded);
        Assert.Equal(20, TopAfter(0.1f), 0.01f);
        Assert.True(stick.HasEnded);

        // Between two ticks it is on its way.
        stick.Play(new SkeletonAction(skeleton.Find(["fall"]), false), 0);
        TopAfter(0.05f);
        TopAfter(0.1f);
        Assert.Equal(5, Top(stick, passed: 0), 0.01f);
        Assert.Equal(10, Top(stick, passed: 0.5f), 0.01f);

        float TopAfter(float seconds)
        {
            stick.Update(seconds, isSeen: true);
            return Top(stick, passed: 1);
        }
    }

    private const string Atlas = "stick.png\nsize: 40, 40\nstick\nbounds: 0, 0, 4, 20\n";

    private static string Stick(string bones = """{"name":"arm"}""", string picture = "stick", string animations = "") =>
        $$"""{"bones":[{{bones}}],"pictures":{"{{picture}}":[-2,0,4,20]},"slots":[{"name":"a","bone":"arm","picture":"{{picture}}"}],"animations":{ {{animations}} } }""";

    private void AddStick(string skeleton, string atlas)
    {
        _machine.Resources[$"Spine/Characters/{Other}/skeleton.json"] = Encoding.UTF8.GetBytes(skeleton);
        _machine.Resources[$"Spine/Characters/{Other}/skeleton.atlas.txt"] = Encoding.UTF8.GetBytes(atlas);
        _machine.Resources[$"Spine/Characters/{Other}/skeleton.png"] = Page;
    }

    private SkeletonLibrary Open()
    {
        var log = new Log(_machine);
        return new SkeletonLibrary(_machine, new Images(_machine, new RecordStore(_machine.DataFolder, log), log, 4, new Switch("")), log);
    }

    private void Draw(Skeleton skeleton)
    {
        foreach (var animation in skeleton.Animations.Values)
        {
            var figure = new MovingSkeleton(skeleton);
            figure.Play(new SkeletonAction(animation, true), 0.1f);
            for (int i = 0; i < 20; i++)
                figure.Update(0.07f, isSeen: true);
            Top(figure, passed: 1);
        }
    }

    private float Top(MovingSkeleton figure, float passed)
    {
        _machine.Graphics.Quads.Clear();
        figure.Paint(new DrawContext(_machine.Graphics, new DisplayScale(100, 100, 1)), Matrix3x2.Identity, Colour.White, passed);
        return _machine.Graphics.Quads.Count == 0 ? 0 : _machine.Graphics.Quads[0].Top;
    }

    /// <summary>Cut short, a few bytes changed, or a value of another type.</summary>
    private static byte[] Damage(byte[] file, int kind, Random random)
    {
        byte[] damaged = [.. file];
        switch (kind % 3)
        {
            case 0:
                return damaged[..random.Next(file.Length)];
            case 1:
                for (int i = 0; i < 2; i++)
                    damaged[random.Next(file.Length)] = (byte)('0' + random.Next(10));
                return damaged;
            default:
                string text = Encoding.UTF8.GetString(file);
                int digit = text.IndexOfAny([.. "123456789"], random.Next(text.Length / 2));
                return Encoding.UTF8.GetBytes(text[..digit] + (kind % 2 == 0 ? "\"x\"" : "[{}]") + text[(digit + 1)..]);
        }
    }

    private static byte[] Pack(byte[] text)
    {
        using var packed = new MemoryStream();
        using (var zip = new GZipStream(packed, CompressionLevel.Fastest))
            zip.Write(text);
        return packed.ToArray();
    }
}
