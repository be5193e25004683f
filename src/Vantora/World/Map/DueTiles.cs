using Vantora.Client;

namespace Vantora.World.Map;

/// <summary>
/// The tiles that the server still owes. They don't say whose they are, but they come in the order in which they were asked for:
/// after quick changes of the map, the last ones belong to the map that the player has come to.
/// </summary>
internal sealed class DueTiles(GameClient client)
{
    private int _map, _count;
    private bool _isAskedAgain;

    /// <summary>Answers that may come twice, because the tiles were only late.</summary>
    private int _spare;
    private (int Map, byte[] Tiles) _latest = (0, []);

    /// <summary>The player has come to a map that isn't there yet.</summary>
    public bool AreAwaited => _count > 0;

    public void Ask(int map)
    {
        (_map, _isAskedAgain) = (map, false);
        _count++;
        client.Requests.RequestMapInfo(map);
    }

    /// <summary>
    /// Some seem to be lost: asks once more for all, so that the count stays right. False when that has been done already.
    /// </summary>
    public bool AskAgain()
    {
        if (_isAskedAgain)
            return false;
        _isAskedAgain = true;
        (_spare, _latest) = (_count, (0, []));
        for (int i = 0; i < _count; i++)
            client.Requests.RequestMapInfo(_map);
        return true;
    }

    /// <summary>True when these are the tiles of the map that the player has come to.</summary>
    public bool Take(ReadOnlySpan<byte> tiles)
    {
        bool isOfMapBefore = _spare > 0 && _map != _latest.Map && tiles.SequenceEqual(_latest.Tiles);
        if (_count == 0 || isOfMapBefore)
        {
            _spare--;
            return false;
        }

        if (--_count > 0)
            return false;
        _latest = (_map, tiles.ToArray());
        return true;
    }
}
