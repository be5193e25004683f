using Vantora.Client;
using Vantora.Data;

namespace Vantora.Tests.Automation;

public sealed class ItemUserTests : IDisposable
{
    private const int Icon = 7;

    private readonly HeadlessMachine _machine = new();
    private readonly RawPeer _server = new();
    private GameClient _client;
    private readonly Item _noodles = new() { Definition = new ItemDefinition { DefId = 60, DefType = ItemType.Food, IconId = Icon, Name = "Bún" }, Slot = 1, Quantity = 5 };

    public ItemUserTests()
    {
        _client = new App(_machine).First;
        Connect();
        _client.Player.Bag.Items = [null, _noodles];
    }

    public void Dispose()
    {
        _client.Close();
        _server.Dispose();
        _machine.Dispose();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Food_is_eaten_once_and_again_when_its_effect_has_ended(bool isTyped)
    {
        if (isTyped)
        {
            _client.Settings.AutoItems.Set("59, 60");
            _client.Settings.AutoItem.IsOn = true;
        }
        else
        {
            _client.Automation.ItemUser.Toggle(_noodles);
        }

        Pass(seconds: 3);
        AssertEaten();
        _noodles.Quantity--;
        _client.WorldScreen.Hud.Icons.StartItem(Icon, seconds: 60);
        Pass(seconds: 59);
        AssertQuiet();
        Pass(seconds: 3);
        AssertEaten();
    }

    /// <summary>Another pair of the same gloves may be a plain one.</summary>
    [Fact]
    public void A_set_of_clothes_leaves_on_what_is_worn_of_it()
    {
        Item[] things = [.. Enumerable.Range(0, 2).Select(slot => new Item { Definition = new ItemDefinition { DefId = slot }, Slot = slot })];
        _client.Player.Bag.Items = things;
        _client.MyChar.Outfit.Items = [new Item { Definition = things[0].Definition }];
        Assert.All(things, thing => _client.Settings.Set1.Add(new(IconId: 12_345, thing.Definition!.DefId, 0)));   // the server has given it another icon since
        _client.Automation.BagShortcuts.Wear(_client.Settings.Set1);
        _client.Automation.BagShortcuts.Wear(_client.Settings.Set1);   // before the server has answered
        Assert.Equal(RawPeer.Bytes("D8 0002 04 01"), _server.Read(5));
        AssertQuiet();
        _client.Automation.BagShortcuts.ToggleInSet(1, things[1]);
        Assert.Equal([things[0].Definition!.DefId], _client.Settings.Set1.Items.Select(piece => piece.Id));
    }

    [Theory]
    [InlineData(false, "D5 0003 00 01 00 94 0001 03 03 0002 01 03")]
    [InlineData(true, "D5 0003 00 01 00 94 0001 03")]
    public void The_earring_calls_the_pet_and_in_the_first_client_also_the_companion(bool isSecond, string requests)
    {
        if (isSecond)
        {
            _client.App.ShowSecond();
            _client = _client.App.Second!;
            Connect();
        }

        _client.Player.Bag.Items = [new Item { Definition = new ItemDefinition { DefId = 921 } }];
        _client.Automation.BagShortcuts.UseEarring();
        byte[] expected = RawPeer.Bytes(requests);
        Assert.Equal(expected, _server.Read(expected.Length));
        AssertQuiet();
    }

    private void Connect()
    {
        _client.Messages.Listener = null;
        _client.MainConnection.Connect("127.0.0.1", _server.Port);
        _server.Greet();
    }

    private void AssertEaten()
    {
        Assert.Equal(RawPeer.Bytes("D5 0003 00 01 01"), _server.Read(6));
        AssertQuiet();
    }

    private void AssertQuiet()
    {
        _client.Requests.SendGoHome();
        Assert.Equal(RawPeer.Bytes("F1 0000"), _server.Read(3));
    }

    private void Pass(int seconds)
    {
        for (int i = 0; i < seconds * 50; i++)
        {
            _machine.Milliseconds += 20;
            _client.WorldScreen.Hud.Icons.Update();
            _client.Automation.Update();
        }
    }
}
