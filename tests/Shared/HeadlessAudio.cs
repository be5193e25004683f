using Vantora.Platform;

namespace Vantora.Tests.Shared;

/// <summary>Remembers what would be heard. Clips never end by themselves: a test calls <see cref="HeadlessClip.End"/>.</summary>
internal sealed class HeadlessAudio : IAudio
{
    /// <summary>Every clip loaded, in order.</summary>
    public List<HeadlessClip> Clips { get; } = [];

    /// <summary>Each start of a clip, in order.</summary>
    public List<(HeadlessClip Clip, float Volume)> Played { get; } = [];

    public IClip? LoadSound(byte[] file) => Load(file, isMusic: false);

    public IClip? LoadMusic(byte[] file) => Load(file, isMusic: true);

    private HeadlessClip? Load(byte[] file, bool isMusic)
    {
        if (file.Length == 0)
            return null;
        var clip = new HeadlessClip(this, file, isMusic);
        Clips.Add(clip);
        return clip;
    }
}

internal sealed class HeadlessClip(HeadlessAudio audio, byte[] file, bool isMusic) : IClip
{
    private bool _isPaused;

    public byte[] File { get; } = file;
    public bool IsMusic { get; } = isMusic;
    public bool IsLooping { get; private set; }
    public bool IsFreed { get; private set; }
    public bool IsPlaying { get; private set; }

    public void Play(float volume, bool loop = false)
    {
        ObjectDisposedException.ThrowIf(IsFreed, this);
        audio.Played.Add((this, volume));
        IsLooping = loop;
        IsPlaying = true;
        _isPaused = false;
    }

    public void Pause()
    {
        _isPaused |= IsPlaying;
        IsPlaying = false;
    }

    public void Resume()
    {
        IsPlaying |= _isPaused;
        _isPaused = false;
    }

    public void Stop() => IsPlaying = _isPaused = false;

    /// <summary>The clip has come to its end.</summary>
    public void End() => Stop();

    public void Dispose()
    {
        Stop();
        IsFreed = true;
    }
}
