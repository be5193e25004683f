using Vantora.Client;
using Vantora.Tests.Platform;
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

    private void Tap(int column, int row)
    {
        var place = Keyboard.Place;
        Click((2 * column + 1) * place.Width / 28, place.Y + place.Height * (2 * row + 1) / 8);
    }

    private void Click(int x, int y)
    {
        _machine.Click(x * _app.Scale.Zoom, y * _app.Scale.Zoom);
        for (int i = 0; i < 3; i++)
        {
            _machine.Milliseconds += 20;
            _app.RunFrame();
        }
    }
}
