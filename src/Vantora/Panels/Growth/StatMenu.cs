using Vantora.Client;
using Vantora.Draw;
using Vantora.Net;
using Vantora.Ui;

namespace Vantora.Panels.Growth;

/// <summary>Offers to raise a value of the player, his pet or his companion, as far as the potential of that one goes.</summary>
internal static class StatMenu
{
    private static readonly int[] Amounts = [1, 10, 100];

    /// <param name="client">Who raises it.</param>
    /// <param name="panel">Where its row was chosen.</param>
    /// <param name="owner">Whose value it is.</param>
    /// <param name="who">The same one's character.</param>
    /// <param name="kind">Which value.</param>
    public static void Open(GameClient client, Panel panel, StatOwner owner, Char who, StatKind kind)
    {
        // What a raise adds is told for the player alone, and holds for those with him.
        var (stats, player, potential) = (who.Stats, client.MyChar.Stats, who.Potential);
        double price = kind.PriceFor(stats, player);
        double needed = kind.Stat == Stat.Defence ? LeastForArmour(stats.BaseDefence) : price;
        if (potential < needed)
        {
            client.Canvas.Dialogs.ShowMessage(Texts.YouOnlyHave + Write(kind, potential) + Texts.TrainForMorePoints + Write(kind, needed));
            return;
        }

        int gain = kind.Gain(player);
        if (kind.Stat == Stat.Critical || kind.Stat != Stat.Defence && potential < kind.PriceFor(stats, player, Amounts[1]))
        {
            string question = $"{Texts.AskSpendPoints}{Write(kind, price)}{Texts.SpendPointsOn}{gain} {kind.InQuestion} không?";
            client.Canvas.Dialogs.ShowYesNo(question, new Choice(Texts.Increase, () => Raise(client, owner, kind.Stat, 1)), new Choice(Texts.Cancel, null));
            return;
        }

        List<Choice> choices = [];
        foreach (int amount in Amounts)
        {
            double sum = kind.PriceFor(stats, player, amount);
            if (kind.Stat == Stat.Defence || sum <= potential)
                choices.Add(new Choice(Caption(kind, gain * amount, sum), () => Raise(client, owner, kind.Stat, amount)));
        }

        choices.Add(new Choice("Tăng\ntới\nmức", () => client.Automation.StatRaiser.Ask(owner, kind.Stat)));
        client.Panels.Offer(panel, choices, new CardContent(
        [
            new CardLine($"Sử dụng {Texts.FormatWhole(price)} {Texts.PotentialPointsUnit}", CardInk.Value, TextAlign.Center),
            new CardLine($"để tăng {gain} {kind.InQuestion} gốc", CardInk.Value, TextAlign.Center),
        ]));
    }

    /// <summary>The menu for armour opens early; whether the potential suffices is up to the server.</summary>
    private static long LeastForArmour(long armour) => armour * 1000 + 50_000;

    private static void Raise(GameClient client, StatOwner owner, Stat stat, int amount)
    {
        client.Requests.AddStatPoints(owner, stat, amount);
        client.Canvas.Dialogs.Close();
        client.Canvas.Notice.ShowWaiting();
    }

    private static string Caption(StatKind kind, int gain, double price) => kind.Stat switch
    {
        Stat.Hp or Stat.Ki => $"{Texts.Increase}\n{gain}{kind.Name}\n-{Texts.FormatDouble(price)}",
        Stat.Damage => $"{Texts.Increase}\n{gain}\n{kind.Name}\n-{Texts.FormatDouble(price)}",
        _ => $"{Texts.Increase}\n{gain} {kind.Name}\n{Texts.FormatDouble(price)}",
    };

    /// <summary>Sums for a critical blow are too large to be read digit by digit.</summary>
    private static string Write(StatKind kind, double sum) => kind.Stat == Stat.Critical ? Texts.FormatDouble(sum) : Texts.FormatWhole(sum);
}
