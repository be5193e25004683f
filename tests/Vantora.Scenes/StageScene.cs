using Vantora.Client;
using Vantora.LocalServer.Data;

namespace Vantora.Scenes;

/// <summary>A stage beside the main road, begun as a server would begin it.</summary>
internal sealed class StageScene : MapScene
{
    private static readonly Dictionary<string, (int Map, Action<GameClient> Begin)> Moments = new()
    {
        ["stars"] = (Maps.LotusField, static client => client.WorldScreen.Stages.Ship.Start(15, 0)),
        ["sea"] = (Maps.LotusField, static client => client.WorldScreen.Stages.Ship.Start(15, 1)),
    };

    private readonly Action<GameClient> _begin;

    private StageScene(GameClient client, int map, Action<GameClient> begin)
        : base(client, map, race: 0, static _ => { }, static _ => 500) => _begin = begin;

    /// <summary>Each stage by name: stage.stars and so on.</summary>
    public static IEnumerable<KeyValuePair<string, Func<GameClient, Scene>>> Everything =>
        Moments.Select(moment => KeyValuePair.Create<string, Func<GameClient, Scene>>("stage." + moment.Key, client => new StageScene(client, moment.Value.Map, moment.Value.Begin)));

    public override void Show() => _begin(Client);
}
