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
    bool IsPlaying { get; }

    /// <summary>0 to 1; takes effect at once.</summary>
    float Volume { get; set; }

    /// <summary>Plays from the start. A sound that is still playing goes on beside the new one; music starts again.</summary>
    void Play(bool loop);

    void Stop();
}
