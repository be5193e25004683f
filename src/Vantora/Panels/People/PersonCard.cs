using Vantora.Player;

namespace Vantora.Panels.People;

/// <summary>Describes somebody of a list, who stands beside the text.</summary>
internal sealed record PersonCard : CardContent
{
    public PersonCard(in Figure figure, params CardLine[] lines) : base(lines) => Figure = figure;

    /// <summary>Of friends the server tells their power in words, of enemies often only the number.</summary>
    public static PersonCard Of(Person person) => new(
        person.Figure,
        new CardLine(person.Name, CardInk.Name),
        person.IsOnline ? new CardLine(Texts.IsOnline, CardInk.Good) : new CardLine(Texts.IsOffline, CardInk.Bad),
        CardLine.Rule,
        new CardLine(char.IsAsciiDigit(person.Detail.FirstOrDefault()) ? $"{Texts.Spirit}: {person.Detail}" : person.Detail, CardInk.Value));
}
