using System.Globalization;
using Vantora.Client;
using Vantora.Ui;

namespace Vantora.Automation.Actions;

/// <summary>A question to the player: what is asked, what may be typed, and what happens with the answer.</summary>
internal sealed record Prompt(string Title, string Example, Action<GameClient, string> Answer)
{
    private const int MostDigits = 10;

    public TextMode Mode { get; init; } = TextMode.Any;
    public int MaxLength { get; init; } = TextField.DefaultLength;

    /// <summary>What stands in the line at first, for the player to change.</summary>
    public Func<GameClient, string>? Present { get; init; }

    /// <summary>Any other answer stays in its line and can be corrected.</summary>
    public Func<string, bool> IsTaken { get; init; } = static _ => true;

    /// <summary>A question for a whole number.</summary>
    /// <param name="title">What is asked.</param>
    /// <param name="example">Stands in the empty line.</param>
    /// <param name="least">The smallest number that is taken.</param>
    /// <param name="most">The largest one.</param>
    /// <param name="otherwise">What the player is told about any other answer.</param>
    /// <param name="take">What happens with the number.</param>
    public static Prompt Number(string title, string example, int least, int most, string otherwise, Action<GameClient, int> take)
    {
        return new(title, example, (client, text) =>
        {
            if (Read(text) is { } number)
                take(client, number);
            else
                client.Canvas.NoticeTicker.AddNotice(otherwise);
        })
        { Mode = TextMode.Digits, MaxLength = MostDigits, IsTaken = text => Read(text) is not null };

        int? Read(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out int number) && number >= least && number <= most ? number : null;
    }

    public void Ask(GameClient client)
    {
        var line = client.Canvas.ChatLine;
        line.Open(new TextRequest(Title, text =>
        {
            bool isTaken = IsTaken(text);
            if (isTaken)
                line.Close();
            Answer(client, text);
            return isTaken;
        })
        { Hint = Example, Mode = Mode, MaxLength = MaxLength, TakesNothing = Present is not null });
        if (Present is not null)
            line.SetText(Present(client));
    }
}
