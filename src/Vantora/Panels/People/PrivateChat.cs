using Vantora.Client;
using Vantora.Ui;

namespace Vantora.Panels.People;

/// <summary>Asks for a text that only one other player will read.</summary>
internal static class PrivateChat
{
    public static void Open(GameClient client, int id, string name) => client.Canvas.ChatLine.Open(new TextRequest(Texts.ChatPlayer, text =>
    {
        client.Canvas.ChatLine.Close();
        if (id != client.MyChar.CharId)
            client.Requests.SendPrivateChat(text, id);
        return true;
    })
    { Hint = $"{Texts.ChatWith} {name}" });
}
