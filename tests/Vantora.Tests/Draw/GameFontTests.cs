using Vantora.Core;
using Vantora.Draw;

namespace Vantora.Tests.Draw;

public sealed class GameFontTests : IDisposable
{
    private readonly HeadlessMachine _machine = new();

    public void Dispose() => _machine.Dispose();

    /// <summary>A letter of the test's typeface is half as wide as its size: 4 units in a plain font.</summary>
    [Theory]
    [InlineData("", 100, "")]
    [InlineData("abcdef", 12, "abc|def")]
    [InlineData("ab cd", 16, "ab|cd")]
    [InlineData("ab cd", 20, "ab cd")]
    [InlineData("a\n\nb", 100, "a||b")]
    [InlineData("a\n", 100, "a")]
    [InlineData("   ", 100, "")]
    [InlineData("abc", 2, "a|b|c")]
    [InlineData("một hai ba", 28, "một hai|ba")]
    public void Lines_break_at_spaces_and_lose_no_letter(string text, int width, string lines)
    {
        var font = new Fonts(_machine, 2).PlainBlack;

        Assert.Equal(lines, string.Join('|', font.SplitToLines(text, width)));
    }

    [Theory]
    [InlineData("abcdef", 24, "abcdef")]
    [InlineData("abcdef", 23, "ab...")]
    [InlineData("a. bcdef", 24, "a...")]
    [InlineData("abcdef", 3, "a...")]
    [InlineData("a", 3, "a")]
    public void A_text_that_is_too_long_ends_in_dots(string text, int width, string shown) => Assert.Equal(shown, new Fonts(_machine, 2).PlainBlack.Fit(text, width));

    [Fact]
    public void A_magnified_text_is_drawn_in_its_final_size_around_the_magnified_place()
    {
        var g = new DrawContext(_machine.Graphics, new DisplayScale(1024, 600, 2));
        var font = new Fonts(_machine, 2).PlainBlack;

        g.PushScale(1.5f, 0, 0);
        font.DrawString(g, "ab", 101, 50, TextAlign.Center);

        var letters = _machine.Graphics.Quads;
        Assert.All(letters, letter => Assert.Equal(letter.Texture.Width, letter.Width));
        Assert.Equal(300, (letters[0].Left + letters[1].Right) / 2);
    }

    [Fact]
    public void A_clip_cuts_letters_without_moving_them()
    {
        var g = new DrawContext(_machine.Graphics, new DisplayScale(1024, 600, 2));
        var font = new Fonts(_machine, 2).PlainBlack;

        g.SetClip(new Box(0, 0, 12, 100));
        font.DrawString(g, "abcd", 1, 20, TextAlign.Left);

        Assert.Equal(24, _machine.Graphics.Quads.Max(letter => letter.Right));
        Assert.All(_machine.Graphics.Quads, letter => Assert.Equal(letter.Width, letter.D.U - letter.A.U));
    }
}
