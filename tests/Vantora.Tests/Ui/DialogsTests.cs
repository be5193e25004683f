using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.Panels;
using Vantora.Platform;
using Vantora.Ui;

namespace Vantora.Tests.Ui;

public sealed class DialogsTests : IDisposable
{
    private readonly HeadlessMachine _machine = new();
    private readonly GameClient _client;

    public DialogsTests() => _client = new App(_machine).First;

    private Dialogs Dialogs => _client.Canvas.Dialogs;

    public void Dispose() => _machine.Dispose();

    [Fact]
    public void An_answer_may_ask_the_next_question()
    {
        Dialogs.ShowYesNo("một", () => Dialogs.ShowMessage("hai"));

        Press(GameKey.LeftSoft);
        Assert.True(Dialogs.IsOpen);
        Press(GameKey.Fire);
        Assert.False(Dialogs.IsOpen);
    }

    [Theory]
    [InlineData(false, 4)]
    [InlineData(true, 0)]
    public void A_question_names_its_keys_to_whoever_has_some(bool isTouch, int letters)
    {
        var client = new App(_machine, isTouch: isTouch).First;
        client.Canvas.Dialogs.ShowYesNo("một", null);
        Assert.Equal(letters, CountSigns());
        client.Canvas.Dialogs.ShowMessage("hai");   // Enter is enough
        Assert.Equal(0, CountSigns());

        int CountSigns()
        {
            _machine.Graphics.Quads.Clear();
            client.App.Paint();
            return _machine.Graphics.Quads.Count(static quad => quad.Tint == Colour.Rgb(Palette.PaleRed));
        }
    }

    /// <summary>A press waits while the character is occupied; a question that comes meanwhile isn't what the player meant.</summary>
    [Fact]
    public void A_press_from_before_the_question_is_no_answer()
    {
        Dialogs.ShowYesNo("một", null);
        var yes = Dialogs.Current!.LeftButton!.Place;
        Dialogs.Close();

        _client.Input.PressKey(GameKey.LeftSoft);
        _client.Input.PressPointer(yes.MiddleX, yes.MiddleY);
        _client.Input.ReleasePointer(yes.MiddleX, yes.MiddleY);
        Dialogs.ShowYesNo("hai", null);
        Dialogs.HandleInput();
        Press(GameKey.LeftSoft, Dialogs.UnseenMs - 1);
        Assert.True(Dialogs.IsOpen);
        Press(GameKey.LeftSoft, 1);
        Assert.False(Dialogs.IsOpen);
    }

    [Fact]
    public void A_prompt_keeps_its_text_until_it_is_accepted()
    {
        var received = new List<string>();
        Dialogs.ShowPrompt("Tên?", received.Add, TextMode.Digits, 6);
        foreach (char letter in "12x3")
            _client.Canvas.TextTarget!.Type(new(letter));

        for (int i = 0; i < 2; i++)
            Press(GameKey.Fire);

        Assert.Equal(["123", "123"], received);
        Dialogs.Close();
        Assert.Null(_client.Canvas.TextTarget);
    }

    [Fact]
    public void A_question_says_what_is_wrong_with_its_answer_until_that_is_changed()
    {
        int received = 0;
        NumberQuestion.Ask(_client, "Bao nhiêu?", "", static number => number <= 20 ? null : "Nhiều quá", number => received = number);
        Assert.Equal("Nhiều quá", AnswerTo('9', '9'));
        Assert.Equal("Nhiều quá", AnswerTo());

        _client.Canvas.TextTarget!.KeyPress(Key.Backspace, KeyModifiers.Control);
        Dialogs.Update();
        Assert.Equal("Bao nhiêu?", ((PromptDialog)Dialogs.Current!).Lines[0]);
        AnswerTo('7');
        Assert.Equal((7, false), (received, Dialogs.IsOpen));

        string? AnswerTo(params char[] letters)
        {
            foreach (char letter in letters)
                _client.Canvas.TextTarget!.Type(new(letter));
            Press(GameKey.Fire);
            Dialogs.Update();
            return (Dialogs.Current as PromptDialog)?.Lines[0];
        }
    }

    [Fact]
    public void The_short_wait_ends_by_itself_but_not_what_replaced_it()
    {
        Dialogs.ShowWaiting();
        _machine.Milliseconds += 5001;
        Dialogs.Update();
        Assert.False(Dialogs.IsOpen);

        Dialogs.ShowWaiting();
        Dialogs.CloseOnce(static () => true);
        Dialogs.ShowMessage("xong");
        _machine.Milliseconds += 60_000;
        Dialogs.Update();
        Assert.True(Dialogs.IsOpen);
    }

    [Fact]
    public void A_message_of_many_lines_can_be_read_to_its_end()
    {
        Dialogs.ShowMessage(string.Join('\n', Enumerable.Range(1, 50).Select(static line => $"Dòng {line}.")));
        Assert.Equal((true, false), Read());
        _client.Input.MovePointer(_client.Canvas.HalfWidth, _client.Canvas.HalfHeight);
        for (int i = 0; i < 10; i++)
        {
            _client.Input.TurnWheel(-1);
            Dialogs.HandleInput();
        }

        Assert.Equal((false, true), Read());

        (bool Start, bool End) Read()
        {
            for (int i = 0; i < 50; i++)
                Dialogs.Update();
            _machine.Graphics.Quads.Clear();
            _client.App.Paint();
            return (_machine.Find("Dòng 1.") is not null, _machine.Find("Dòng 50.") is not null);
        }
    }

    private void Press(GameKey key, int afterMs = Dialogs.UnseenMs)
    {
        _machine.Milliseconds += afterMs;
        _client.Input.PressKey(key);
        Dialogs.HandleInput();
    }
}
