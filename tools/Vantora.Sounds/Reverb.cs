namespace Vantora.Sounds;

/// <summary>A small hall with wooden walls: eight damped echoes side by side, then four diffusers in a row.</summary>
internal sealed class Reverb(int spread)
{
    private const float Feedback = 0.82f, Damping = 0.45f;

    private static readonly int[] EchoLengths = [1116, 1188, 1277, 1356, 1422, 1491, 1557, 1617];
    private static readonly int[] DiffuserLengths = [556, 441, 341, 225];

    private readonly float[][] _echoes = [.. EchoLengths.Select(n => new float[n + spread])];
    private readonly float[][] _diffusers = [.. DiffuserLengths.Select(n => new float[n + spread])];
    private readonly float[] _damped = new float[EchoLengths.Length];
    private int _time;

    public float Step(float input)
    {
        float sum = 0;
        for (int i = 0; i < _echoes.Length; i++)
        {
            float[] line = _echoes[i];
            ref float cell = ref line[_time % line.Length];
            sum += cell;
            _damped[i] += (cell - _damped[i]) * (1 - Damping);
            cell = input + _damped[i] * Feedback;
        }

        foreach (float[] line in _diffusers)
        {
            ref float cell = ref line[_time % line.Length];
            float late = cell;
            cell = sum + late * 0.5f;
            sum = late - cell * 0.5f;
        }

        _time++;
        return sum * 0.25f;
    }
}
