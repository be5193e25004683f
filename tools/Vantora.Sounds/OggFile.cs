using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;

namespace Vantora.Sounds;

/// <summary>Writes Ogg Vorbis files through "oggenc" (Debian's vorbis-tools). The same clip always gives the same bytes.</summary>
internal static class OggFile
{
    public static void Write(string path, Clip clip, double quality)
    {
        string[] options =
        [
            "--quiet", "--serial=1", "--quality=" + quality.ToString(CultureInfo.InvariantCulture),
            "--raw", "--raw-bits=16", $"--raw-rate={Clip.Rate}", $"--raw-chan={clip.Channels.Length}",
            "--output=" + path, "-",
        ];
        using var encoder = Process.Start(new ProcessStartInfo("oggenc", options) { RedirectStandardInput = true })!;
        using (var input = encoder.StandardInput.BaseStream)
            input.Write(MemoryMarshal.AsBytes<short>(Interleave(clip)));
        encoder.WaitForExit();
        if (encoder.ExitCode != 0)
            throw new IOException($"oggenc could not write {path} (exit code {encoder.ExitCode})");
    }

    private static short[] Interleave(Clip clip)
    {
        int count = clip.Channels.Length;
        var samples = new short[clip.Length * count];
        for (int i = 0; i < samples.Length; i++)
            samples[i] = (short)Math.Round(clip.Channels[i % count][i / count] * short.MaxValue);
        return samples;
    }
}
