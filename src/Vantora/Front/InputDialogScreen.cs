using Vantora.Client;
using Vantora.Ui;

namespace Vantora.Front;

/// <summary>A form that the server asks the player to fill in.</summary>
internal sealed class InputDialogScreen(GameClient client) : FormScreen(client)
{
    public void Open(string prompt, params IReadOnlyList<(string Hint, TextMode Mode)> fields)
    {
        Client.Canvas.ChatLine.Close();
        Show();
        Fill(prompt, fields);
    }

    protected override void Submit()
    {
        Client.Requests.SendDialogTexts(Fields.ReadAll());
        ShowWorld();
    }
}
