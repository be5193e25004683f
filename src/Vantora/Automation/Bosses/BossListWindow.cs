using Vantora.Client;
using Vantora.Core;
using Vantora.World.Stages;

namespace Vantora.Automation.Bosses;

/// <summary>
/// The bosses that wait for somebody, as cards on pages. Choosing one tells more of it, and offers the way there.
/// </summary>
internal sealed partial class BossListWindow(GameClient client) : Stage(client)
{
    /// <summary>A press that went farther is no click on a card.</summary>
    private const int ClickReach = 12;

    private readonly PageRing _pages = new();
    private BossCard[] _cards = [];

    /// <summary>The card that the keys have reached; null while there is none.</summary>
    private int? _chosen;

    /// <summary>The card about which the player reads more, and for how many ticks.</summary>
    private BossCard? _detail;
    private int _detailTicks;

    private bool _isPulling, _hasMoved;
    private int _lastX;

    private BossListLayout Layout => field ??= new BossListLayout(Client.Canvas.Width, Client.Canvas.Height);

    /// <summary>Shows the list that the server has sent, unless another stage is open.</summary>
    public void Open()
    {
        if (Client.Canvas.Stages.IsOpen && !Client.Canvas.Stages.IsShowing(this))
            return;
        Show();
        Client.Input.ClearPointer();
        (_chosen, _detail, _isPulling, _hasMoved) = (null, null, false, false);
        int width = Layout.Card(0).Width - CardMargin;
        _cards = [.. (Client.Player.Bosses?.Entries ?? []).Select(entry => new BossCard(entry, Look.Name, Look.Place, width, Layout.LinesOnCard))];
        _pages.Arrange((_cards.Length + Layout.CardsOnPage - 1) / Layout.CardsOnPage, Layout.Grid.Width);
    }

    /// <summary>There is nothing to show any more.</summary>
    public void Close()
    {
        if (Client.Canvas.Stages.IsShowing(this))
            Leave();
    }

    public override void Update()
    {
        _detailTicks = Math.Min(_detailTicks + 1, SpringTicks);
        if (!_isPulling)
            _pages.Update();
    }

    public override void HandleInput()
    {
        if (_detail is { } detail)
        {
            UpdateDetail(detail);
        }
        else
        {
            HandleKeys();
            if (Input.WheelSteps != 0)
                _pages.GoTo(_pages.Page - Math.Sign(Input.WheelSteps));
            if (Input.IsPointerDown)
                Hold();
            else if (Input.IsPointerReleased)
                LetGo();
            else if (_isPulling)
                Drop();
        }

        Input.ClearKeyPress();
    }

    private void UpdateDetail(BossCard card)
    {
        if (Input.Take(GameKey.Fire))
            GoTo(card);
        if (Input.Take(GameKey.Escape) || Input.Take(GameKey.RightSoft))
            _detail = null;
        if (!Input.IsPointerReleased)
            return;
        bool isOnButton = IsPressOf(Layout.Travel);
        bool isBeside = !Input.IsSlowSecond && !Layout.Detail.Contains(Input.PointerX, Input.PointerY) && !Layout.Travel.Contains(Input.PointerX, Input.PointerY);
        Input.ClearPointer();
        if (isOnButton)
            GoTo(card);
        else if (isBeside)
            _detail = null;
        if (_detail is null)
            Input.EndPress();   // the cards come back
    }

    /// <summary>The server takes the player there, or tells why it can't.</summary>
    private void GoTo(BossCard card)
    {
        Client.Sounds.Play(Cue.Click);
        Client.Requests.SendChallenge(card.Entry.Id);
        _detail = null;
    }

    private void HandleKeys()
    {
        if (Input.Take(GameKey.Escape) || Input.Take(GameKey.RightSoft))
            Leave();
        else if (Input.Take(GameKey.Fire) && _chosen is { } chosen)
            OpenDetail(chosen);
        if (Input.Take(GameKey.Left))
            Choose(card => (card + _cards.Length - 1) % _cards.Length);
        if (Input.Take(GameKey.Right))
            Choose(card => (card + 1) % _cards.Length);
        if (Input.Take(GameKey.Up))
            Choose(card => card % Layout.CardsOnPage < Layout.Columns ? card : card - Layout.Columns);
        if (Input.Take(GameKey.Down))
            Choose(card => card % Layout.CardsOnPage + Layout.Columns >= Layout.CardsOnPage || card + Layout.Columns >= _cards.Length ? card : card + Layout.Columns);
    }

    /// <summary>The first key begins at the first card in sight.</summary>
    private void Choose(Func<int, int> next)
    {
        int chosen = _chosen is { } card ? next(card) : _pages.Page * Layout.CardsOnPage;
        _chosen = chosen;
        _pages.GoTo(chosen / Layout.CardsOnPage);
    }

    private void OpenDetail(int card)
    {
        Client.Sounds.Play(Cue.Click);
        Input.EndPress();   // the way there may come to lie under the pointer
        _chosen = card;
        _detail = _cards[card];
        _detailTicks = 0;
        DescribeDetail(_detail);
        Drop();
    }

    private void Hold()
    {
        int x = Input.PointerX;
        _hasMoved |= Math.Abs(x - Input.PointerDownX) > ClickReach || Math.Abs(Input.PointerY - Input.PointerDownY) > ClickReach;
        if (!_isPulling && Input.IsPointerTouched && Layout.Grid.Contains(Input.PointerDownX, Input.PointerDownY) && !Layout.Cross.Contains(Input.PointerDownX, Input.PointerDownY))
            (_isPulling, _lastX) = (true, Input.PointerDownX);
        if (!_isPulling)
            return;
        _pages.Pull(x - _lastX);
        _lastX = x;
    }

    private void LetGo()
    {
        int x = Input.PointerX, y = Input.PointerY, way = x - Input.PointerDownX;
        bool isClick = !_hasMoved && Math.Abs(way) <= ClickReach && Math.Abs(y - Input.PointerDownY) <= ClickReach;
        bool isCross = IsPressOf(Layout.Cross), isOutside = !Layout.Window.Contains(x, y) && !Layout.Window.Contains(Input.PointerDownX, Input.PointerDownY);
        bool wasPulling = _isPulling;
        Input.ClearPointer();
        Drop();
        if (isCross || isOutside)
            Leave();
        else if (isClick && Layout.PlaceAt(x, y) is { } place && _pages.Page * Layout.CardsOnPage + place is var card && card < _cards.Length)
            OpenDetail(card);
        else if (wasPulling)
            _pages.LetGo(way);
    }

    /// <summary>Nobody holds the cards any more: the page returns to its place.</summary>
    private void Drop()
    {
        _isPulling = _hasMoved = false;
        _pages.GoTo(_pages.Page);
    }

    /// <summary>The press both began and ended there.</summary>
    private bool IsPressOf(in Box place) => place.Contains(Input.PointerX, Input.PointerY) && place.Contains(Input.PointerDownX, Input.PointerDownY);
}
