using Vantora.Client;

namespace Vantora.Panels.Headers;

/// <summary>What the forge does, in the smith's words.</summary>
internal sealed class ForgeHeader(GameClient client) : PanelHeader(client)
{
    private const int Top = 2, LineHeight = 12, MostLines = 4;

    protected override int Portrait => Client.Canvas.Talk.LastSpeaker;

    protected override int State => HashCode.Combine(Client.Player.Forge);

    protected override void Write()
    {
        string info = Client.Player.Forge?.Info ?? "";
        if (White.SplitToLines(info, RoomAt(Top)) is not [var first, ..])
            return;
        Line(first, Top, White);
        var rest = Gold.FitLines(info[first.Length..].TrimStart(), RoomAt(Top + LineHeight), MostLines - 1);
        for (int i = 0; i < rest.Count; i++)
            Line(rest[i], Top + (i + 1) * LineHeight, Gold);
    }
}
