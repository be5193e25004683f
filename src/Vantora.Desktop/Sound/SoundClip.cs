using Raylib_cs;

namespace Vantora.Desktop;

/// <summary>A short sound with several voices, so that it can overlap with itself.</summary>
internal sealed class SoundClip(RaylibAudio audio, Raylib_cs.Sound sound) : IRunningClip
{
    private const int MostVoices = 8;
    private readonly List<Raylib_cs.Sound> _voices = [sound];
    private int _looping = -1;
    private bool _isPaused;

    public bool IsPlaying
    {
        get
        {
            foreach (var voice in _voices)
            {
                if (Raylib.IsSoundPlaying(voice))
                    return true;
            }

            return false;
        }
    }

    public void Play(float volume, bool loop = false)
    {
        _isPaused = false;
        int free = 0;
        while (free < _voices.Count && Raylib.IsSoundPlaying(_voices[free]))
            free++;
        if (free == MostVoices)
            return; // more of the same at once sounds no different
        if (free == _voices.Count)
            _voices.Add(Raylib.LoadSoundAlias(sound));
        Raylib.SetSoundVolume(_voices[free], volume);
        Raylib.PlaySound(_voices[free]);
        if (loop)
            _looping = free;
    }

    public void Pause()
    {
        _isPaused = true;
        foreach (var voice in _voices)
            Raylib.PauseSound(voice);
    }

    public void Resume()
    {
        _isPaused = false;
        foreach (var voice in _voices)
            Raylib.ResumeSound(voice);
    }

    public void Stop()
    {
        _looping = -1;
        _isPaused = false;
        foreach (var voice in _voices)
            Raylib.StopSound(voice);
    }

    public void Update()
    {
        if (_looping >= 0 && !_isPaused && !Raylib.IsSoundPlaying(_voices[_looping]))
            Raylib.PlaySound(_voices[_looping]);
    }

    public void Dispose()
    {
        Stop();
        audio.Forget(this);
        foreach (var voice in _voices.Skip(1))
            Raylib.UnloadSoundAlias(voice);
        Raylib.UnloadSound(sound);
    }
}
