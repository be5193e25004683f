namespace Vantora.Sounds;

/// <summary>Shapes of loudness over time.</summary>
internal static class Envelope
{
    /// <summary>0 to 1 along half a cosine while <paramref name="x"/> goes from 0 to 1: no corner to hear.</summary>
    public static double Ease(double x) => 0.5 - 0.5 * Math.Cos(Math.PI * Math.Clamp(x, 0, 1));

    /// <summary>Falls to a thousandth in <paramref name="length"/> seconds, as struck things do.</summary>
    public static double Decay(double t, double length) => Math.Exp(-6.9 * t / length);

    public static float[] Fade(float[] samples, double fadeIn, double fadeOut)
    {
        int first = (int)(fadeIn * Clip.Rate), last = (int)(fadeOut * Clip.Rate);
        for (int i = 0; i < samples.Length; i++)
            samples[i] *= (float)(Ease((i + 1.0) / (first + 1)) * Ease((samples.Length - 1.0 - i) / (last + 1)));
        return samples;
    }
}
