using Vantora.Client;
using Vantora.Core;

namespace Vantora.Tests.Core;

public sealed class SoundPlayerTests : IDisposable
{
    private readonly HeadlessMachine _machine = new();
    private readonly App _app;

    public SoundPlayerTests()
    {
        _app = new App(_machine);
        _machine.Audio.Played.Clear();
    }

    public void Dispose() => _machine.Dispose();

    [Fact]
    public void The_program_greets_the_player_once_unless_he_has_had_enough_of_it()
    {
        _ = new App(_machine);
        Assert.Single(_machine.Audio.Played);
        _app.First.Records.SaveByte("isSoundStartGame", 0);
        _ = new App(_machine);
        Assert.Single(_machine.Audio.Played);
    }

    [Fact]
    public void Only_the_client_that_is_shown_is_heard()
    {
        _app.ShowSecond();
        _app.First.Sounds.Play(Cue.Click);
        Assert.Empty(_machine.Audio.Played);
        _app.Second!.Sounds.Play(Cue.Click);
        Assert.Equal(0.5f, Assert.Single(_machine.Audio.Played).Volume);
    }

    [Fact]
    public void The_players_own_track_takes_the_place_of_the_games_music_until_it_ends()
    {
        _app.First.Sounds.PlayWorldMusic();
        var music = _machine.Audio.Played[0].Clip;
        _app.Sounds.PlayModTrack(_app.First, [1]);
        Assert.False(music.IsPlaying);

        _app.Sounds.PlayModTrack(_app.First, [2]);
        _app.First.Sounds.PlayWorldMusic();
        _app.Sounds.StopAllSounds();
        Assert.Equal(2, _machine.Audio.Played.Count);
        Assert.True(_machine.Audio.Played[1].Clip.IsPlaying);

        _machine.Audio.Played[1].Clip.End();
        _app.First.Sounds.PlayWorldMusic();
        _app.Sounds.ToggleModTrackPause();
        _app.Sounds.PlayModTrack(_app.First, [3]);
        _machine.Audio.Played[3].Clip.End();
        _app.Sounds.PlayModTrack(_app.First, [4]);
        Assert.Equal([0.01f, 0.4f, 0.01f, 0.4f, 0.4f], _machine.Audio.Played.Select(played => played.Volume));
    }
}
