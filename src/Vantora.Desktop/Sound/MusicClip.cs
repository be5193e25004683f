using System.Runtime.InteropServices;
using Raylib_cs;

namespace Vantora.Desktop;

/// <summary>Music that is decoded while it plays, from bytes that stay where they are for as long.</summary>
internal sealed unsafe class MusicClip : IRunningClip
{
    /// <summary>Ending this much early can't be heard; later, the first tone would come again.</summary>
    private const float LastMoment = 0.02f;

    private readonly RaylibAudio _audio;
    private readonly float _length;
    private GCHandle _file;
    private Music _music;
    private bool _isLoop;
    private float _played;

    private MusicClip(RaylibAudio audio, GCHandle file, Music music)
    {
        (_audio, _file, _music) = (audio, file, music);
        _length = Raylib.GetMusicTimeLength(music);
        _music.Looping = true; // otherwise the library stops once the last part is decoded, half a second before it was heard
    }

    public bool IsPlaying => Raylib.IsMusicStreamPlaying(_music);

    public static MusicClip? Load(RaylibAudio audio, byte[] file, byte[] kind)
    {
        var pinned = GCHandle.Alloc(file, GCHandleType.Pinned);
        Music music;
        fixed (byte* name = kind)
            music = Raylib.LoadMusicStreamFromMemory((sbyte*)name, (byte*)pinned.AddrOfPinnedObject(), file.Length);
        if (Raylib.IsMusicValid(music))
            return new MusicClip(audio, pinned, music);
        pinned.Free();
        return null;
    }

    public void Play(float volume, bool loop = false)
    {
        Raylib.StopMusicStream(_music);
        _isLoop = loop;
        _played = 0;
        Raylib.SetMusicVolume(_music, volume);
        Raylib.PlayMusicStream(_music);
    }

    public void Pause() => Raylib.PauseMusicStream(_music);

    public void Resume() => Raylib.ResumeMusicStream(_music);

    public void Stop() => Raylib.StopMusicStream(_music);

    public void Update()
    {
        if (!IsPlaying)
            return;
        Raylib.UpdateMusicStream(_music);
        float before = _played;
        _played = Raylib.GetMusicTimePlayed(_music);
        bool hasBegunAgain = _played < before - _length / 2;
        if (!_isLoop && (hasBegunAgain || _played > _length - LastMoment))
            Stop();
    }

    public void Dispose()
    {
        if (!_file.IsAllocated)
            return;
        _audio.Forget(this);
        Raylib.UnloadMusicStream(_music);
        _file.Free();
    }
}
