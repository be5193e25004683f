using Vantora.Client;
using Vantora.Platform;
using Vantora.Ui;

namespace Vantora.Tests.Ui;

public sealed class TextFieldTests : IDisposable
{
    private readonly HeadlessMachine _machine = new();
    private readonly GameClient _client;
    private readonly TextField _field;

    public TextFieldTests()
    {
        _client = new App(_machine).First;
        _field = new TextField(_client);
        _field.At(10, 10, 100);
    }

    public void Dispose() => _machine.Dispose();

    private void Type(string text)
    {
        foreach (var sign in text.EnumerateRunes())
            _field.Type(sign);
    }

    [Theory]
    [InlineData("Vie\u0323\u0302t", "Việt")]
    [InlineData("ca\u0301\u0302", "cấ")]
    [InlineData("u\u0301\u031Bo\u031B\u0300", "ứờ")]
    [InlineData("a\u0301\u0300", "à")]
    [InlineData("a\u0302\u0306", "ă")]
    [InlineData("\u0301b\u0309 \u0303", "b ")]
    public void Marks_sent_alone_join_their_letter(string typed, string text)
    {
        Type(typed);

        Assert.Equal(text, _field.Text);
    }

    [Fact]
    public void An_input_method_replaces_letters_before_the_caret()
    {
        Type("a dd b");
        for (int i = 0; i < 2; i++)
            _field.KeyPress(Key.Left, KeyModifiers.None);
        _field.KeyPress(Key.Backspace, KeyModifiers.None);
        _field.KeyPress(Key.Backspace, KeyModifiers.None);
        Type("đ");

        Assert.Equal("a đ b", _field.Text);
    }

    /// <summary>A cap of two characters, a family of eight, and what no font has.</summary>
    [Theory]
    [InlineData("🧢")]
    [InlineData("👨‍👩‍👧")]
    [InlineData("\uFFFE")]
    public void A_sign_of_any_length_goes_in_and_out_whole(string sign)
    {
        _field.SetMode(TextMode.Any, 1 + 3 * sign.Length);
        _field.Paste($"Ê {sign}{sign}{sign}");
        Assert.Equal($"Ê {sign}{sign}", _field.Text);

        _field.SetMode(TextMode.Any);
        for (int x = 10; x < 90; x++)
        {
            _client.Input.PressPointer(x, 12);
            _field.UpdatePointer();
            Type("ô");
            _field.KeyPress(Key.Backspace, KeyModifiers.None);
            Assert.Equal($"Ê {sign}{sign}", _field.Text);
            _client.Input.ReleasePointer(x, 12);
            _field.UpdatePointer();
        }

        _field.KeyPress(Key.End, KeyModifiers.None);
        _field.KeyPress(Key.Left, KeyModifiers.None);
        _field.KeyPress(Key.Backspace, KeyModifiers.None);
        Type("ô");
        Assert.Equal($"Ê ô{sign}", _field.Text);
    }

    [Theory]
    [InlineData(0, "12a!", "3b4", "1234")]
    [InlineData(1, "12a!", "3b 4", "12a!3b 4")]
    [InlineData(2, "12a!", "3!", "12a3!")]
    [InlineData(3, "đa1", "_", "a1_")]
    public void Each_mode_takes_its_own_characters(int mode, string typed, string pasted, string text)
    {
        _field.SetMode((TextMode)mode);
        Type(typed);
        _field.Paste(pasted);

        Assert.Equal(text, _field.Text);
    }

    [Fact]
    public void Keys_and_clicks_correct_a_text()
    {
        Type("xmột haix");
        _field.KeyPress(Key.Home, KeyModifiers.None);
        _field.KeyPress(Key.Delete, KeyModifiers.None);
        _field.KeyPress(Key.End, KeyModifiers.None);
        _field.KeyPress(Key.Backspace, KeyModifiers.None);
        Assert.Equal("một hai", _field.Text);

        Click(20);
        Assert.True(_field.IsFocused);
        Click(200);
        Assert.False(_field.IsFocused);
        Click(_field.Place.Right - 10);
        Assert.Equal(("", true), (_field.Text, _field.IsFocused));

        void Click(int x)
        {
            _client.Input.PressPointer(x, 12);
            _field.UpdatePointer();
            _client.Input.ReleasePointer(x, 12);
            _field.UpdatePointer();
            _client.Input.ClearPointer();
        }
    }

    /// <summary>Programs for Vietnamese letters press Shift and Insert.</summary>
    [Fact]
    public void Shift_with_Insert_pastes()
    {
        _client.App.Machine.ClipboardText = "chào";
        _field.KeyPress(Key.Insert, KeyModifiers.Shift);
        Assert.Equal("chào", _field.Text);
    }

    [Fact]
    public void A_full_field_refuses_letters_and_cuts_pastes()
    {
        _field.SetMode(TextMode.Any, 4);
        Type("abc");
        _field.Paste("xyz");
        Type("!");

        Assert.Equal("abcx", _field.Text);
    }

    /// <summary>What the game itself has put there may be longer than what the player may write.</summary>
    [Fact]
    public void A_text_that_is_too_long_is_cut_when_it_changes()
    {
        var field = new TextField(_client) { TakesCodes = true };
        field.SetMode(TextMode.Any, 4);
        field.SetText("một hai");
        field.KeyPress(Key.Backspace, KeyModifiers.None);
        Assert.Equal("một ", field.Text);
    }

    [Fact]
    public void What_is_selected_is_copied_cut_and_replaced()
    {
        Type("một hai");
        _field.KeyPress(Key.Left, KeyModifiers.Shift | KeyModifiers.Control);
        _field.KeyPress(Key.X, KeyModifiers.Control);
        Assert.Equal("hai", _machine.ClipboardText);

        _field.KeyPress(Key.A, KeyModifiers.Control);
        Type("b");
        Assert.Equal("b", _field.Text);
    }

    [Fact]
    public void A_secret_never_reaches_the_clipboard()
    {
        var secret = new TextField(new App(_machine).First) { IsSecret = true };
        secret.SetText("Sen$1");
        foreach (var key in (Key[])[Key.A, Key.C, Key.X])
            secret.KeyPress(key, KeyModifiers.Control);
        Assert.Null(_machine.ClipboardText);
        Assert.Equal("Sen$1", secret.Text);
    }
}
