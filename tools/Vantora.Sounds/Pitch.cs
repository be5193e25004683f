namespace Vantora.Sounds;

/// <summary>A pitch, written as a note ("A4") or in hertz.</summary>
internal readonly record struct Pitch(double Hz)
{
    public static implicit operator Pitch(double hz) => new(hz);

    public static implicit operator Pitch(string note)
    {
        int key = "C D EF G A B".IndexOf(note[0], StringComparison.Ordinal);
        int octave = note[^1] - '0';
        return new(440 * Math.Pow(2, (key - 9) / 12.0 + octave - 4));
    }

    public Pitch Up(double semitones) => new(Hz * Math.Pow(2, semitones / 12));
}
