using Vantora.Client;
using Vantora.Platform;
using Vantora.Ui;

namespace Vantora.Tests.Ui;

/// <summary>How somebody without a keyboard writes.</summary>
public sealed class TouchKeyboardTests : IDisposable
{
    private readonly HeadlessMachine _machine = new();
    private readonly App _app;
    private string _written = "";

    public TouchKeyboardTests()
    {
        _app = new App(_machine, isTouch: true);
        _app.RunFrame();
    }

    private GameClient Client => _app.First;
    private TouchKeyboard Keyboard => Client.Canvas.Keyboard;

    public void Dispose()
    {
        _app.Close();
        _machine.Dispose();
    }

    [Fact]
    public void Taps_write_a_text_and_send_it()
    {
        Client.Canvas.ChatLine.Open(new TextRequest("Tên", text =>
        {
            _written = text;
            Client.Canvas.ChatLine.Close();
            return true;
        }));
        Tap(0, 2);    // a capital
        Tap(0, 0);
        Tap(6, 0);
        Tap(6, 0);
        Tap(10, 0);   // both are deleted again
        Tap(10, 0);
        Tap(0, 1);
        Tap(9, 1);    // a tone
        Tap(13, 3);
        Assert.Equal("Qá", _written);
        Assert.False(Keyboard.IsOpen);
    }

    [Fact]
    public void A_form_waits_for_a_tap_on_one_of_its_fields()
    {
        Client.Front.SignIn.Show();
        var field = ((TextField)Client.Canvas.TextTarget!).Place;
        Tap(0, 0);
        Assert.Null(Client.Front.SignIn.Typed);
        Click(field.X + 20, field.MiddleY);
        Tap(0, 0);
        Tap(0, 3);   // hides it
        Tap(0, 0);
        Assert.Equal("q", Client.Front.SignIn.Typed?.UserName);
    }

    /// <summary>The keyboard hides people and hair, and the password's field is as empty as it was.</summary>
    [Fact]
    public void Its_last_key_leads_on_to_what_the_player_has_not_filled_in_yet()
    {
        Client.Front.Creation.Show();
        WriteName();
        Assert.False(Keyboard.IsShown || Client.Canvas.Notice.IsWaiting);
        _machine.PressKey(Key.Enter);
        Run();
        Assert.True(Client.Canvas.Notice.IsWaiting);   // now the character is made

        Client.Front.SignIn.Show();
        WriteName();
        Assert.Equal((true, false), (Keyboard.IsShown, Client.Canvas.Dialogs.IsOpen));
        Tap(0, 0);
        Assert.Equal(new("qqqqq", "q"), Client.Front.SignIn.Typed);

        void WriteName()
        {
            var field = ((TextField)Client.Canvas.TextTarget!).Place;
            Click(field.X + 20, field.MiddleY);
            for (int i = 0; i < 5; i++)
                Tap(0, 0);
            Tap(13, 3);
        }
    }

    [Fact]
    public void The_field_stays_free()
    {
        var field = new TextField(Client);
        field.Focus();
        for (int y = 0; y <= Client.Canvas.Height - field.Height; y += 7)
        {
            field.At(100, y, 100);
            Assert.True(Keyboard.Place.Y >= field.Place.Bottom || Keyboard.Place.Bottom <= field.Place.Y, $"{y}");
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(6)]
    public void In_a_form_a_finger_gets_the_field_that_it_touches(int count)
    {
        using var play = new Playing(isTouch: true, isSmall: true);
        var (client, machine, zoom) = (play.Client, play.Game.Machine, play.Game.App.Scale.Zoom);
        client.Front.Form.Open("Hãy điền vào", [.. Enumerable.Range(0, count).Select(i => ($"Ô {i}", TextMode.Any))]);
        play.Frames(2);
        for (int i = 0; i < count; i++)
        {
            var place = Field(i).Place;
            machine.Send(new InputEvent(InputKind.PointerDown, place.MiddleX * zoom, place.MiddleY * zoom));
            play.Frames(5);
            machine.Send(new InputEvent(InputKind.PointerUp, place.MiddleX * zoom, place.MiddleY * zoom));
            play.Frames(40);
            Assert.Same(Field(i), client.Canvas.TextTarget);
            Assert.True(client.Canvas.Keyboard.IsShown);
            Assert.InRange(Field(Math.Min(i + 1, count - 1)).Place.Bottom, 0, client.Canvas.Keyboard.Place.Y);
        }

        TextField Field(int index) => client.Front.Form.Fields[index];
    }

    private void Tap(int column, int row)
    {
        var place = Keyboard.Place;
        Click((2 * column + 1) * place.Width / 28, place.Y + place.Height * (2 * row + 1) / 8);
    }

    private void Click(int x, int y)
    {
        _machine.Click(x * _app.Scale.Zoom, y * _app.Scale.Zoom);
        Run();
    }

    private void Run()
    {
        for (int i = 0; i < 3; i++)
        {
            _machine.Milliseconds += 20;
            _app.RunFrame();
        }
    }
}
