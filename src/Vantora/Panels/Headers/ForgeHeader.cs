using Vantora.Client;

namespace Vantora.Panels.Headers;

/// <summary>What the forge does, in the smith's words.</summary>
internal sealed class ForgeHeader(GameClient client) : PanelHeader(client)
{
    private const int Room = 108, LineHeight = 12;

    protected override int Portrait => Client.Canvas.Talk.LastSpeaker;

    protected override int State => HashCode.Combine(Client.Player.Forge);

    protected override void Write()
    {
        var lines = White.SplitToLines(Client.Player.Forge?.Info ?? "", Room);
        for (int i = 0; i < Math.Min(4, lines.Count); i++)
            Line(lines[i], 2 + i * LineHeight, i == 0 ? White : Gold);
    }
}
