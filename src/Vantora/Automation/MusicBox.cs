using Vantora.Client;
using Vantora.Net;

namespace Vantora.Automation;

/// <summary>Plays what lies in the player's music folder, one track at a time. Without any it asks the server for some.</summary>
internal sealed class MusicBox(GameClient client)
{
    private bool _isAwaited;

    private IReadOnlyList<string> Tracks => client.App.Music.Tracks;

    public void PlayOrStop()
    {
        if (!HasTracks())
            return;
        if (client.App.Sounds.IsModTrackPlaying)
            client.App.Sounds.StopModTrack();
        else
            Play(client.Random.Next(Tracks.Count));
        client.Canvas.NoticeTicker.AddNotice($"Đã {(client.App.Sounds.IsModTrackPlaying ? "bật" : "tắt")} trình phát nhạc");
    }

    /// <summary>Begins the track that lies so many places further.</summary>
    public void Skip(int places)
    {
        if (HasTracks())
            Play((client.App.Music.Current + places + Tracks.Count) % Tracks.Count);
    }

    public void Pause() => client.App.Sounds.ToggleModTrackPause();

    /// <summary>The server has sent whatever it has, which may be nothing.</summary>
    public void EndDownload()
    {
        _isAwaited = false;
        client.App.Music.Scan();
        if (Tracks.Count > 0)
            client.Canvas.NoticeTicker.AddNotice("Download music success!");
        else
            client.Canvas.Dialogs.ShowMessage($"Máy chủ không có bài hát nào. Bạn hãy chép nhạc MP3 của mình vào thư mục {client.App.Music.Location}");
    }

    /// <summary>Looks into the folder, and asks the server if nothing is there.</summary>
    private bool HasTracks()
    {
        if (Tracks.Count == 0)
            client.App.Music.Scan();
        if (Tracks.Count == 0)
        {
            client.Canvas.NoticeTicker.AddNotice(_isAwaited ? "Đang tải danh sách nhạc, vui lòng chờ" : "Đã yêu cầu tải nhạc");
            if (!_isAwaited)
                client.Requests.RequestResource(ResourceMessage.Music);
            _isAwaited = true;
            return false;
        }

        _isAwaited = false;
        return true;
    }

    private void Play(int track)
    {
        client.App.Music.Current = track;
        client.App.Sounds.StopModTrack();
        if (client.App.Music.Read(track) is { } file)
            client.App.Sounds.PlayModTrack(client, file);
    }
}
