using System.Globalization;
using Vantora.Client;
using Vantora.Core;
using Vantora.Data;
using Vantora.Player;
using Vantora.Ui;
using Vantora.World.Hands;

namespace Vantora.World.Stages;

/// <summary>The player looks after the gems that grow in his cave: he sees how old they are, takes them out, and brings new ones.</summary>
internal sealed partial class CaveVisit(GameClient client) : Stage(client)
{
    /// <summary>What the server wants to know of a gem: its level, and the years that it has behind it.</summary>
    private const int LevelAttribute = 211, YearsAttribute = 212;

    private const int OldestGem = 1000;

    /// <summary>Place that the keys have chosen; -1 while the player uses the pointer.</summary>
    private int _chosen = -1;

    /// <summary>Place whose gem the player looks at.</summary>
    private int? _looksAt;

    private GemCave? Cave => Client.Player.GemCave;

    /// <summary>The player goes to his cave. A closed one says how it is opened.</summary>
    public void Open()
    {
        if (Cave is { Level: 0 })
        {
            Client.Canvas.Dialogs.ShowMessage(Texts.HowCaveIsOpened);
            return;
        }

        Client.Requests.RequestCave();
        (_chosen, _looksAt) = (-1, null);
        Show();
    }

    /// <summary>Puts a gem from the bag into the first free place, for as many years as the player says.</summary>
    public void Plant(ChosenItem gem)
    {
        if (Cave is null)
            Client.Requests.RequestCave();
        if (FreePlace() is null)
            return;
        Client.Panels.CloseNow();
        Client.Canvas.ChatLine.Open(new TextRequest(Texts.YearsInCave, text => Plant(gem, text)) { Hint = $"1-{OldestGem}", Mode = TextMode.Digits, MaxLength = 4 });
    }

    public override void HandleInput()
    {
        if (Input.IsPointerReleased)
            Click();
        if (Input.Take(GameKey.RightSoft) || Input.Take(GameKey.Escape))
            Back();
        else if (Input.Take(GameKey.Fire) || Input.Take(GameKey.LeftSoft))
            Choose();
        if (_looksAt is null && Input.Take(GameKey.Left))
            _chosen = _chosen <= 0 ? GemCave.Places - 1 : _chosen - 1;
        if (_looksAt is null && Input.Take(GameKey.Right))
            _chosen = (_chosen + 1) % GemCave.Places;
        Input.ClearKeyPress();
    }

    private CaveGem? GemAt(int place) => Cave is { } cave && (uint)place < (uint)cave.Gems.Length && cave.Gems[place] is { ItemId: >= 0 } gem ? gem : null;

    /// <summary>Tells the player when there is none. A cave that the server hasn't told of yet counts as empty.</summary>
    private int? FreePlace()
    {
        int place = Cave is { } cave ? Array.FindIndex(cave.Gems, static gem => gem.ItemId == -1) : 0;
        if (Cave is { Level: 0 })
            Client.Canvas.Dialogs.ShowMessage(Texts.NoCaveYet);
        else if (place < 0)
            Client.Canvas.NoticeTicker.AddNotice(Texts.CaveIsFull);
        else
            return place;
        return null;
    }

    private bool Plant(ChosenItem chosen, string text)
    {
        var gem = chosen.Item!;
        int years = int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int number) ? number : 0;
        if (years < 1)
        {
            Client.Canvas.NoticeTicker.AddNotice(Texts.YearsFromTo);
            return false;
        }

        if (years + ValueOf(gem, YearsAttribute, 0) > OldestGem)
        {
            Client.Canvas.NoticeTicker.AddNotice(Texts.GemTooOld);
            return false;
        }

        if (FreePlace() is { } place)
            chosen.Act(slot => Client.Requests.PlantGem(place, slot, years, ValueOf(gem, LevelAttribute, 1), ValueOf(gem, YearsAttribute, 0)));
        Client.Canvas.ChatLine.Close();
        return true;
    }

    /// <summary>The last value counts.</summary>
    private static int ValueOf(Item gem, int attribute, int none)
    {
        foreach (var one in gem.Attributes)
        {
            if (one.Definition.AttrId == attribute)
                none = one.Param;
        }

        return none;
    }

    private void Click()
    {
        var (x, y) = Pointer;
        Input.ClearPointer();
        _chosen = -1;
        if (_looksAt is not null)
        {
            if (TakeOutButton.Contains(x, y))
                TakeOut();
            else if (!DetailBox.Contains(x, y))
                Back();
            return;
        }

        for (int i = 0; i < GemCave.Places; i++)
        {
            if (Place(i).Contains(x, y))
            {
                LookAt(i);
                return;
            }
        }

        if (ExitButton.Contains(x, y) || !Frame.Contains(x, y))
            Leave();
    }

    private void Choose()
    {
        if (_looksAt is not null)
            TakeOut();
        else
            LookAt(_chosen);
    }

    private void LookAt(int place)
    {
        if (GemAt(place) is null)
        {
            if (place >= 0)
                Client.Canvas.Dialogs.ShowMessage(Texts.HowGemsComeIn);
            return;
        }

        Client.Sounds.Play(Cue.PanelOpen);
        Client.Requests.RequestCave();
        Describe(place);
    }

    /// <summary>A description comes over the gems, or goes again: the second click of a pair isn't meant for what lies there then.</summary>
    private void Describe(int? place)
    {
        Input.EndPress();
        _looksAt = place;
    }

    private void TakeOut()
    {
        if (_looksAt is not { } place)
            return;
        Client.Sounds.Play(Cue.Click);
        Client.Requests.TakeGemOut(place);
        Describe(null);
    }

    private void Back()
    {
        if (_looksAt is null)
        {
            Leave();
            return;
        }

        Client.Requests.RequestCave();
        Describe(null);
    }
}
