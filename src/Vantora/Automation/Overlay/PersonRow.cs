using Vantora.Draw;
using Vantora.World.Characters;

namespace Vantora.Automation.Overlay;

/// <summary>One of the people in the zone, as the list has him.</summary>
internal sealed class PersonRow(GameFont font)
{
    /// <summary>Short for the three peoples.</summary>
    private static readonly string[] Peoples = ["NG", "DX", "KH"];

    /// <summary>Null while the row is empty.</summary>
    public Char? Person { get; set; }

    public KeptText<Facts> Text { get; } = new(font, Write);

    /// <param name="person">Whom the row shows.</param>
    /// <param name="width">Room for the text.</param>
    public void Tell(Char person, int width)
    {
        Person = person;
        string people = person.PkType == PkType.Boss ? "BOSS" : (uint)person.Race < (uint)Peoples.Length ? Peoples[person.Race] : "";
        Text.Tell(new Facts(person.Name, person.Vitals.Hp, person.Vitals.MaxHp, people, width));
    }

    /// <summary>A long name gives way, the numbers never do.</summary>
    private static string Write(Facts facts, GameFont font)
    {
        string rest = $" [{Texts.FormatBigNumber(facts.Hp)}/{Texts.FormatBigNumber(facts.MaxHp)}] - {facts.People}";
        return font.Fit(facts.Name, facts.Width - font.WidthOf(rest)) + rest;
    }

    internal readonly record struct Facts(string Name, double Hp, double MaxHp, string People, int Width);
}
