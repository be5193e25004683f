using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.Ui;

namespace Vantora.World.Speech;

/// <summary>
/// Conversations with the people of the world. What they say stands over the answers that the player can choose; longer stories
/// are read page by page, and nothing else is done meanwhile.
/// </summary>
internal sealed class Talk : ILayer
{
    /// <summary>Key presses meant for what was there before don't turn the first page.</summary>
    private const int TicksUntilReady = 10;
    private const int ItemPicture = 5820;

    private readonly GameClient _client;
    private readonly SoftKeys _keys;
    private readonly Queue<string> _pages = [];

    /// <summary>The newest story, and the newest text of the server's, that came while the player was reading.</summary>
    private Action? _nextStory, _nextText;
    private int _portrait = -1;
    private int _delay;

    /// <summary>Said over the answers in the menu.</summary>
    private TalkBox? _question;

    /// <summary>Read before anything else goes on.</summary>
    private TalkBox? _story;

    public Talk(GameClient client, Menu answers)
    {
        _client = client;
        _keys = new SoftKeys(client);
        answers.Closed += () => _question = null;
    }

    public bool IsOpen => _story is not null;

    /// <summary>Portrait of whoever has asked the player last: his shop and his forge show it, too.</summary>
    public int LastSpeaker { get; set; } = -1;

    private GameCanvas Canvas => _client.Canvas;

    /// <summary>Somebody says something, and the player chooses an answer.</summary>
    /// <param name="text">What is said.</param>
    /// <param name="portrait">Small image of the speaker.</param>
    /// <param name="answers">Without any, only the text is shown until the player goes on.</param>
    /// <param name="picture">Small image of what it is about.</param>
    /// <param name="isFromServer">It isn't the game itself that asks.</param>
    public void Ask(string text, int portrait, IReadOnlyList<Choice> answers, int picture = 0, bool isFromServer = true)
    {
        LastSpeaker = portrait;
        if (answers.Count == 0)
        {
            Tell(text, portrait);
            return;
        }

        Canvas.Menu.Close();
        Canvas.Menu.Open(answers, isFromServer);
        _question = new TalkBox(_client, text, portrait, Canvas.Width - 30, picture);
        _question.StandOn(Canvas.Menu.Top - 4);
        Canvas.Menu.Text = _question.Scroll;
    }

    /// <summary>Somebody tells a story, a page for each line of the text. One that comes meanwhile waits for its end, unless a newer one comes.</summary>
    public void Tell(string text, int portrait)
    {
        if (IsOpen)
        {
            _nextStory = () => Tell(text, portrait);
            return;
        }

        _portrait = portrait;
        foreach (string page in text.Split('\n'))
            _pages.Enqueue(page);
        _keys.Left = _keys.Right = null;
        _keys.Center = new Button(_pages.Count > 1 ? Texts.Continue : Texts.Close, TurnPage);
        _client.Sounds.Play(Cue.NpcTalk);
        Show(_pages.Dequeue());
    }

    /// <summary>A text of the server's that the player closes when he has read it; it may offer a link. It waits, too.</summary>
    public void Inform(string text, int portrait, string? link = null, string caption = "")
    {
        if (IsOpen)
        {
            _nextText = () => Inform(text, portrait, link, caption);
            return;
        }

        _portrait = portrait;
        _keys.Center = null;
        _keys.Left = new Button(Texts.Close, EndStory);
        _keys.Right = link is null ? null : new Button(caption, () => OpenLink(link));
        _client.Sounds.Play(Cue.NpcTalk);
        Show(text);
    }

    /// <summary>Asks before something is taken from the ground.</summary>
    public void AskPickUp(int itemMapId) => Ask(
        Texts.AskPickUp,
        GuidePortrait,
        [new Choice(Texts.Yes, () => _client.Requests.SendPickUp(itemMapId)), new Choice(Texts.No, null)],
        ItemPicture,
        isFromServer: false);

    /// <summary>Portrait of speakers who aren't on the map.</summary>
    public int GuidePortrait => _client.Data.SpeakerPortraits is { Length: > 2 } portraits ? portraits[2] : -1;

    public void Update()
    {
        _question?.Update();
        _story?.Update();
        if (_delay > 0)
            _delay--;
    }

    public void HandleInput()
    {
        _story?.UpdateScroll();
        if (_delay == 0 && _story is not { Scroll.IsDragging: true })
            ChooseKey();
        _client.Input.ClearKeyPress();
    }

    public void Paint(DrawContext g)
    {
        if (_story is null)
        {
            if (!_client.World.Screen.IsFlashing && !Canvas.Dialogs.IsOpen)   // a dialog hides the answers, too
                _question?.Paint(g);
            return;
        }

        _story.Paint(g);
        g.Reset();
        _keys.Paint(g);
    }

    /// <summary>Enter goes on, whatever the button for that is called.</summary>
    private void ChooseKey()
    {
        if (_keys.Center is null && _client.Input.Take(GameKey.Fire))
            _keys.Left?.Press(_client);
        else
            _keys.Update();
    }

    private void Show(string text)
    {
        _story = new TalkBox(_client, text, _portrait, Canvas.Width - 30);
        _story.StandOn(Canvas.Height - 20);
        _delay = TicksUntilReady;
        _client.Input.EndPress();
        int bottom = Canvas.Height - 32;
        _keys.Center?.At(Canvas.HalfWidth - Button.DefaultWidth / 2, bottom);
        _keys.Left?.At(_keys.Right is null ? Canvas.HalfWidth - Button.DefaultWidth / 2 : Canvas.HalfWidth + 4, bottom);
        _keys.Right?.At(Canvas.HalfWidth - Button.DefaultWidth - 4, bottom);
    }

    private void TurnPage()
    {
        if (_pages.TryDequeue(out string? page))
            Show(page);
        else
            EndStory();
    }

    private void EndStory()
    {
        _story = null;
        if (_nextStory is { } story)
        {
            _nextStory = null;
            story();
        }
        else if (_nextText is { } text)
        {
            _nextText = null;
            text();
        }
    }

    private void OpenLink(string link)
    {
        _client.App.OpenUrl(link);
        EndStory();
    }
}
