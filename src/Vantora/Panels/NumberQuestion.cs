using System.Globalization;
using Vantora.Client;
using Vantora.Ui;

namespace Vantora.Panels;

/// <summary>Asks for an amount. A wrong one stays in its line and can be corrected.</summary>
internal static class NumberQuestion
{
    private const int MostDigits = 9;

    /// <param name="client">Who is asked.</param>
    /// <param name="title">What is asked.</param>
    /// <param name="objection">What is wrong with a number; null for nothing.</param>
    /// <param name="wrongText">Said about what is no number at all.</param>
    /// <param name="act">Receives a good number.</param>
    public static void Ask(GameClient client, string title, Func<int, string?> objection, string wrongText, Action<int> act) =>
        client.Canvas.Dialogs.ShowPrompt(title, text =>
        {
            string? wrong = int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int number) ? objection(number) : wrongText;
            if (wrong is not null)
            {
                client.Panels.Toast.Show(wrong);
                return;
            }

            client.Canvas.Dialogs.Close();
            act(number);
        }, TextMode.Digits, MostDigits);
}
