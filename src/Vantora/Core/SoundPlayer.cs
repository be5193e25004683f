using Vantora.Client;
using Vantora.Platform;

namespace Vantora.Core;

/// <summary>
/// Plays the packaged sounds and music for both clients. Only the client that is shown is heard, and only while its sound is on.
/// One piece of music sounds at a time: the game's own, in a loop, or a track from the player's music folder.
/// </summary>
internal sealed class SoundPlayer(App app)
{
    public const int MusicCount = 3;
    public const int SoundCount = 54;

    /// <summary>The music that announces an arrival; it plays once, beside what is playing.</summary>
    private const int ArrivalMusic = 0;
    private const float GameMusicVolume = 0.01f;
    private const float ArrivalVolume = 0.21f;
    private const float PlayerTrackVolume = 0.4f;
    private const float StartVolume = 0.5f;

    private readonly IClip?[] _music = new IClip?[MusicCount];
    private readonly IClip?[] _sounds = new IClip?[SoundCount];
    private readonly bool[] _isMusicLoaded = new bool[MusicCount];
    private readonly bool[] _isSoundLoaded = new bool[SoundCount];
    private IClip? _background;
    private IClip? _playerTrack;
    private bool _isPaused;

    public bool IsMusicPlaying => _background is { IsPlaying: true };

    /// <summary>A track of the player's own is on, playing or paused.</summary>
    public bool IsModTrackPlaying => _playerTrack is not null && (_isPaused || _playerTrack.IsPlaying);

    /// <summary>Greets the player, once, when the program starts.</summary>
    public void PlayStartSound()
    {
        if (app.Settings.StartSound.IsOn && app.Machine.ReadResource("StartSound.ogg") is { } file)
            app.Machine.Audio.LoadMusic(file)?.Play(StartVolume);
    }

    public void PlaySound(GameClient client, int id, float volume)
    {
        if (!MayBeHeard(client) || (uint)id >= SoundCount)
            return;
        var sound = _isSoundLoaded[id] ? _sounds[id] : Load(_sounds, _isSoundLoaded, id, "sound", app.Machine.Audio.LoadSound);
        sound?.Play(volume);
    }

    /// <summary>Starts the game's music, unless some music is playing already.</summary>
    public void PlayMusic(GameClient client, int id)
    {
        if (!MayBeHeard(client) || (uint)id >= MusicCount)
            return;
        var music = Load(_music, _isMusicLoaded, id, "music", app.Machine.Audio.LoadMusic);
        if (id == ArrivalMusic)
        {
            music?.Play(ArrivalVolume);
        }
        else if (!IsMusicPlaying && !IsModTrackPlaying)
        {
            StopModTrack();
            _background = music;
            music?.Play(GameMusicVolume, loop: true);
        }
    }

    /// <summary>Plays a track of the player's own once, in place of the game's music. One that is on is not replaced.</summary>
    public void PlayModTrack(GameClient client, byte[] file)
    {
        if (!client.Profile.PlaysOwnMusic || !MayBeHeard(client) || IsModTrackPlaying)
            return;
        StopModTrack();
        _background?.Stop();
        _background = _playerTrack = app.Machine.Audio.LoadMusic(file);
        _playerTrack?.Play(PlayerTrackVolume);
    }

    public void StopModTrack()
    {
        _isPaused = false;
        if (_playerTrack is null)
            return;
        _playerTrack.Stop();
        _playerTrack.Dispose();
        _background = _playerTrack = null;
    }

    public void ToggleModTrackPause()
    {
        if (_background is null)
            return;
        _isPaused = !_isPaused;
        if (_isPaused)
            _background.Pause();
        else
            _background.Resume();
    }

    /// <summary>Silence, except for a track of the player's own.</summary>
    public void StopAllSounds()
    {
        foreach (var sound in _sounds)
            sound?.Stop();
        _music[ArrivalMusic]?.Stop();
        if (IsModTrackPlaying)
            return;
        StopModTrack();
        _background?.Stop();
        _background = null;
    }

    private static bool MayBeHeard(GameClient client) => client.IsShown && client.Settings.Sound.IsOn;

    private IClip? Load(IClip?[] clips, bool[] isLoaded, int id, string folder, Func<byte[], IClip?> decode)
    {
        if (!isLoaded[id])
        {
            isLoaded[id] = true;
            clips[id] = app.Machine.ReadResource($"{folder}/{id}.ogg") is { } file ? decode(file) : null;
        }

        return clips[id];
    }
}
