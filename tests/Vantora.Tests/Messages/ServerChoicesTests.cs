using Vantora.Client;
using Vantora.Messages;

namespace Vantora.Tests.Messages;

public sealed class ServerChoicesTests : IDisposable
{
    private readonly HeadlessMachine _machine = new();
    private readonly RawPeer _peer = new();
    private readonly GameClient _client;
    private readonly ServerChoices _choices;

    public ServerChoicesTests()
    {
        _client = new App(_machine).First;
        _choices = new ServerChoices(_client);
        _client.MainConnection.Connect("127.0.0.1", _peer.Port);
        _peer.Greet();
    }

    public void Dispose()
    {
        _client.Close();
        _peer.Dispose();
        _machine.Dispose();
    }

    [Fact]
    public void The_server_learns_which_entry_of_which_menu_was_chosen()
    {
        _choices.OpenMenu(7, ["Mua", "Bán"], [["Ghép"], ["Dịch chuyển", "Làng", "Rừng"]]);
        Choose(1);
        Assert.Equal(RawPeer.Bytes("16 000C 00000007 00000001 00000000"), _peer.Read(15));

        _choices.OpenMenu(7, ["Mua", "Bán"], [[], ["Dịch chuyển", "Làng", "Rừng"]]);
        Choose(2);
        Choose(1);
        Assert.Equal(RawPeer.Bytes("16 000C 00000007 00000003 00000001"), _peer.Read(15));

        _choices.OpenOptions([("Có", 300), ("Không", 301)]);
        Choose(1);
        Assert.Equal(RawPeer.Bytes("1B 0002 012D"), _peer.Read(5));
    }

    [Fact]
    public void A_single_offer_to_talk_is_taken_at_once()
    {
        _choices.OpenMenu(7, ["Nói chuyện"]);

        Assert.Equal(RawPeer.Bytes("16 000C 00000007 00000000 00000000"), _peer.Read(15));
        Assert.True(_client.Canvas.Notice.IsShown);
        _choices.Ask(7, "Chào con", -1, ["Nói chuyện"]);
        Assert.Equal(RawPeer.Bytes("20 0003 0007 00"), _peer.Read(6));
        Assert.False(_client.Canvas.Menu.IsOpen);
    }

    [Fact]
    public void The_server_gets_the_text_it_asked_for_and_no_empty_name()
    {
        _choices.AskName("Tên mới", 5);
        _client.Canvas.Dialogs.Current!.CenterButton!.Press(_client);
        _choices.AskText("Mã quà tặng", 9);
        _client.Canvas.TextTarget!.Type(new('a'));
        _client.Canvas.Dialogs.Current!.CenterButton!.Press(_client);
        Assert.Equal(RawPeer.Bytes("58 0005 0009 0001 61"), _peer.Read(8));
        Assert.False(_client.Canvas.Dialogs.IsOpen);
    }

    private void Choose(int index)
    {
        var chosen = _client.Canvas.Menu.Choices[index];
        _client.Canvas.Menu.Close();
        chosen.Action!();
    }
}
