using Vantora.Client;
using Vantora.Data;
using Vantora.Draw;
using Vantora.Platform;
using Vantora.Tests.Net;
using Vantora.Tests.Platform;

namespace Vantora.Tests.Data;

public sealed class ServerImagesTests : IDisposable
{
    private readonly HeadlessMachine _machine = new();
    private readonly GameClient _client;
    private readonly byte[] _file;

    public ServerImagesTests()
    {
        _client = new App(_machine).First;
        _file = ((IMachine)_machine).ReadResource("x4/mainImage/er.png")!;
    }

    public void Dispose() => _machine.Dispose();

    [Fact]
    public void A_small_image_is_kept_for_the_next_start_until_the_server_has_another()
    {
        _client.SmallImages.Receive(105, _file);
        Assert.NotNull(_client.SmallImages.Find(105));

        var next = new App(_machine).First;
        Assert.Null(next.SmallImages.Find(105));
        next.SmallImages.Update();
        Assert.NotNull(next.SmallImages.Find(105));

        byte[] checks = new byte[200];
        checks[105] = (byte)((_file.Length + 1) % 127);
        next.SmallImages.SetChecks(new PictureChecks(checks));
        next.SmallImages.Find(105);
        next.SmallImages.Update();
        Assert.Null(next.SmallImages.Find(105));
    }

    [Fact]
    public void Disguised_pictures_are_restored_however_often_they_are_read()
    {
        _client.App.Settings.DisguisedPictures.IsOn = true;
        byte[] sent = [.. _file];
        PictureDisguise.Turn(sent);

        _client.SmallImages.Receive(1, [.. sent]);
        _client.NamedImages.Receive("mây", 3, [.. sent]);
        Assert.NotNull(_client.SmallImages.Find(1));
        Assert.NotNull(_client.NamedImages.Find("mây").Image);

        var next = new App(_machine).First;
        next.App.Settings.DisguisedPictures.IsOn = true;
        next.SmallImages.Find(1);
        next.SmallImages.Update();
        Assert.NotNull(next.SmallImages.Find(1));
        var named = next.NamedImages.Find("mây");
        next.NamedImages.Update();
        Assert.NotNull(named.Image);
        Assert.Equal(3, named.FrameCount);
    }

    [Fact]
    public void What_a_lost_server_owed_is_asked_of_the_next()
    {
        using var peer = new RawPeer();
        for (int visit = 0; visit < 2; visit++)
        {
            _machine.Milliseconds += 1000;
            _client.MainConnection.Connect("127.0.0.1", peer.Port);
            peer.Greet();
            _client.SmallImages.Find(20_000);
            _client.SmallImages.Update();
            _client.Data.Effects.Get(5000);
            Assert.Equal(RawPeer.Bytes("BD 0004 00004E20 BE 0002 1388"), peer.Read(12));
            _client.Close();
        }
    }

    [Theory]
    [InlineData("Skills_24_0", 7)]
    [InlineData("Skills_24_3_1", 6)]
    [InlineData("Skills_25_4", 2)]
    [InlineData("Skills_26_7", 6)]
    [InlineData("Skills_24_5", 1)]
    [InlineData("Skills_24_10", 1)]
    [InlineData("Skills_24_", 1)]
    [InlineData("", 1)]
    public void Skill_pictures_know_their_frames(string name, int frames) => Assert.Equal(frames, NamedImages.FrameCountOf(name));
}
