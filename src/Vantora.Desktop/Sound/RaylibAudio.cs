using System.Runtime.InteropServices;
using Raylib_cs;
using Vantora.Platform;

namespace Vantora.Desktop;

/// <summary>Sounds and music through the library. Without a sound device clips say that they play, and nothing is heard.</summary>
internal sealed unsafe class RaylibAudio : IAudio, IDisposable
{
    /// <summary>Music goes on through frames that take up to 400 ms.</summary>
    private const int StreamBuffer = 16384;

    private readonly List<IRunningClip> _clips = [];
    private readonly bool _hasDevice;

    public RaylibAudio()
    {
        SilenceAlsa();
        Raylib.InitAudioDevice();
        _hasDevice = Raylib.IsAudioDeviceReady();
        if (_hasDevice)
            Raylib.SetAudioStreamBufferSizeDefault(StreamBuffer);
    }

    public IClip? LoadSound(byte[] file)
    {
        if (KindOf(file) is not { } kind)
            return null;
        if (!_hasDevice)
            return new SilentClip();
        Wave wave;
        fixed (byte* name = kind)
        fixed (byte* data = file)
            wave = Raylib.LoadWaveFromMemory((sbyte*)name, data, file.Length);
        if (!Raylib.IsWaveValid(wave))
            return null;
        var clip = new SoundClip(this, Raylib.LoadSoundFromWave(wave));
        Raylib.UnloadWave(wave);
        _clips.Add(clip);
        return clip;
    }

    public IClip? LoadMusic(byte[] file)
    {
        if (KindOf(file) is not { } kind)
            return null;
        if (!_hasDevice)
            return new SilentClip();
        var clip = MusicClip.Load(this, file, kind);
        if (clip is not null)
            _clips.Add(clip);
        return clip;
    }

    /// <summary>Once a frame: fills the buffers of running music and starts loops again.</summary>
    public void Update()
    {
        foreach (var clip in _clips)
            clip.Update();
    }

    public void Forget(IRunningClip clip) => _clips.Remove(clip);

    public void Dispose()
    {
        if (_hasDevice)
            Raylib.CloseAudioDevice();
    }

    /// <summary>Without a sound card Linux's sound library fills the player's terminal with complaints.</summary>
    private static void SilenceAlsa()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out nint library))
            ((delegate* unmanaged<delegate* unmanaged<void>, int>)NativeLibrary.GetExport(library, "snd_lib_error_set_handler"))(&Ignore);
    }

    /// <summary>Stands for a function with any arguments, which it doesn't read.</summary>
    [UnmanagedCallersOnly]
    private static void Ignore()
    {
    }

    /// <summary>The library chooses its decoder by a file extension, here a text that ends with a zero byte.</summary>
    private static byte[]? KindOf(ReadOnlySpan<byte> file) =>
        file.StartsWith("OggS"u8) ? ".ogg\0"u8.ToArray() :
        file.StartsWith("RIFF"u8) ? ".wav\0"u8.ToArray() :
        file.StartsWith("ID3"u8) || file.Length > 1 && file[0] == 0xff && (file[1] & 0xe0) == 0xe0 ? ".mp3\0"u8.ToArray() :
        null;
}

internal interface IRunningClip : IClip
{
    void Update();
}

internal sealed class SilentClip : IClip
{
    private bool _isPaused;

    public bool IsPlaying { get; private set; }

    public void Play(float volume, bool loop = false) => (IsPlaying, _isPaused) = (true, false);

    public void Pause() => (IsPlaying, _isPaused) = (false, IsPlaying || _isPaused);

    public void Resume() => (IsPlaying, _isPaused) = (IsPlaying || _isPaused, false);

    public void Stop() => (IsPlaying, _isPaused) = (false, false);

    public void Dispose() => Stop();
}
