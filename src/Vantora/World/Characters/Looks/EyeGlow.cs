using Vantora.Client;

namespace Vantora.World.Characters.Looks;

/// <summary>Eyes that flare up now and then, in one of a few rhythms.</summary>
internal sealed class EyeGlow(GameClient client)
{
    private const int Off = -1;

    private static readonly int[] First = [Off, Off, .. Flicker(6), 0, 0, Off, Off];
    private static readonly int[] Long = [Off, Off, Off, Off, .. Flicker(6), 0, 0, Off, Off, Off, Off];
    private static readonly int[] Short = [Off, Off, Off, Off, 0, 0, 1, 1, 1, 0, 0, 1, 1, 1, 0, 0, 1, 1, 1, Off, Off, Off, Off];

    private int[] _rhythm = First;
    private int _index;
    private long _next;

    /// <summary>Frame of the glow; -1 for none.</summary>
    public int Frame => _rhythm[_index];

    public void Update()
    {
        if (client.Canvas.CachedTime < _next)
            return;
        if (++_index < _rhythm.Length)
            return;
        _index = 0;
        _next = client.Canvas.CachedTime + client.Random.Range(2000, 3500);
        _rhythm = client.Random.OneIn(2) ? Long : Short;
    }

    private static IEnumerable<int> Flicker(int times) => Enumerable.Repeat<int[]>([0, 0, 1, 1], times).SelectMany(static frames => frames);
}
