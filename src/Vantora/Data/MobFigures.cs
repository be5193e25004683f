using Vantora.Client;
using Vantora.Core;

namespace Vantora.Data;

/// <summary>
/// The animations of monsters. One that isn't packaged is asked of the server when somebody first wants to see it. Those of
/// monsters that the player has left behind are forgotten when there are many.
/// </summary>
internal sealed class MobFigures(GameClient client)
{
    private const int MostKept = 10;
    private const int MsBetweenRequests = 5000;

    private readonly Dictionary<int, long> _requested = [];
    private readonly List<MobTemplate> _received = [];

    /// <summary>Sees to it that a kind of monster gets its figure.</summary>
    public void Want(int templateId)
    {
        if ((uint)templateId >= (uint)client.Data.MobTemplates.Length || client.Data.MobTemplates[templateId] is not { Figure: null } template)
            return;
        long now = client.Clock.Now;
        if (_requested.TryGetValue(templateId, out long last) && now - last < MsBetweenRequests)
            return;
        _requested[templateId] = now;
        if (client.App.Machine.ReadResource($"Mob/{templateId}/data") is { } data)
            template.Figure = ReadPackaged(templateId, data);
        else
            client.Requests.RequestMobTemplate(templateId);
    }

    /// <summary>Somebody waits for the figure, or has one that can be replaced. What else a server sends would only fill the memory.</summary>
    public bool IsWanted(int templateId) =>
        (uint)templateId < (uint)client.Data.MobTemplates.Length && (_requested.ContainsKey(templateId) || client.Data.MobTemplates[templateId].Figure is not null);

    /// <summary>The server's answer.</summary>
    /// <param name="templateId">Whose figure it is.</param>
    /// <param name="figure">Its picture belongs to it alone.</param>
    /// <param name="kind">How its frames are chosen.</param>
    /// <param name="rows">Frames by what the monster does.</param>
    public void Receive(int templateId, DataEffectTemplate figure, int kind, int[][] rows)
    {
        _requested.Remove(templateId);
        var template = client.Data.MobTemplates[templateId];
        Forget(template);
        if (_received.Count >= MostKept)
            ForgetUnused();
        (template.Figure, template.FigureKind, template.FrameRows) = (figure, kind, rows);
        _received.Add(template);
    }

    public void Clear()
    {
        foreach (var template in _received.ToArray())
            Forget(template);
    }

    private DataEffectTemplate ReadPackaged(int templateId, byte[] data)
    {
        var figure = new DataEffectTemplate(templateId);
        try
        {
            figure.Read(new DataReader(data), hasStates: false);
        }
        catch (EndOfDataException e)
        {
            client.Log.Failure($"Reading monster {templateId}", e);
        }

        figure.Image = client.Images.Find($"Mob/{templateId}/img");
        return figure;
    }

    private void ForgetUnused()
    {
        foreach (var template in _received.ToArray())
        {
            if (client.World.Mobs.All(mob => mob.Template != template))
                Forget(template);
        }
    }

    private void Forget(MobTemplate template)
    {
        if (!_received.Remove(template))
            return;
        template.Figure?.Image?.Dispose();
        template.Figure = null;
    }
}
