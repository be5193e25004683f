namespace Vantora.Platform;

/// <summary>Sounds and music. On a machine without sound everything works and nothing is heard.</summary>
internal interface IAudio
{
    /// <summary>A short sound, decoded at once; null when the bytes are no sound.</summary>
    IClip? LoadSound(byte[] file);

    /// <summary>A long piece that is decoded while it plays; null when the bytes are no music.</summary>
    IClip? LoadMusic(byte[] file);
}

internal interface IClip : IDisposable
{
    /// <summary>Sounding now; false while paused and after the end.</summary>
    bool IsPlaying { get; }

    /// <summary>Plays from the start. A sound that is still playing goes on beside the new one; music starts again.</summary>
    /// <param name="volume">0 to 1.</param>
    /// <param name="loop">Starts again at its end until stopped.</param>
    void Play(float volume, bool loop = false);

    void Pause();

    /// <summary>Goes on after <see cref="Pause"/>.</summary>
    void Resume();

    void Stop();
}
