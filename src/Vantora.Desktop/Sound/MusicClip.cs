using System.Runtime.InteropServices;
using Raylib_cs;

namespace Vantora.Desktop;

/// <summary>Music that is decoded while it plays, from bytes that stay where they are for as long.</summary>
internal sealed unsafe class MusicClip : IRunningClip
{
    private readonly RaylibAudio _audio;
    private GCHandle _file;
    private Music _music;

    private MusicClip(RaylibAudio audio, GCHandle file, Music music) => (_audio, _file, _music) = (audio, file, music);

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
        _music.Looping = loop;
        Raylib.SetMusicVolume(_music, volume);
        Raylib.PlayMusicStream(_music);
    }

    public void Pause() => Raylib.PauseMusicStream(_music);

    public void Resume() => Raylib.ResumeMusicStream(_music);

    public void Stop() => Raylib.StopMusicStream(_music);

    public void Update()
    {
        if (IsPlaying)
            Raylib.UpdateMusicStream(_music);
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
