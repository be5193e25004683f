using Vantora.Automation.Actions;
using Vantora.Automation.Routines;
using Vantora.Client;
using Vantora.Net;

namespace Vantora.Automation.Helpers;

/// <summary>Puts points into one value of the player, his pet or his companion until it is as high as he wants.</summary>
internal sealed class StatRaiser(GameClient client)
{
    private const int PointsAtOnce = 100;
    private const double BetweenRequests = 1;

    /// <summary>Seconds after which the value won't change any more: the server has refused.</summary>
    private const double LongestAnswer = 10;

    /// <summary>What a server says when a value can't grow any more.</summary>
    private const string Limit = "Vui lòng mở giới hạn Linh Khí";

    private static readonly string[] Names = ["HP", "MP", "Sức Đánh", "Giáp", "Chí mạng"];

    public bool IsOn => Orders.Growth is not null;

    private Orders Orders => client.Automation.Orders;

    /// <summary>Asks the player how far a value shall grow.</summary>
    public void Ask(StatOwner owner, Stat stat) =>
        Prompt.Number("Tăng đến mức", "VD: 220000", 1, int.MaxValue, "Có lỗi xảy ra (100)", (_, goal) =>
        {
            Orders.Growth = (owner, stat, goal);
            client.Canvas.NoticeTicker.AddNotice($"Tự động tăng {Names[(int)stat]} đến {goal}");
        }).Ask(client);

    public void Stop() => Orders.Growth = null;

    public IEnumerable<Wait> Work()
    {
        while (Orders.Growth is { } task)
        {
            if (ValueOf(task.Owner, task.Stat) >= task.Goal)
            {
                End("Đã đạt chỉ số yêu cầu");
                yield break;
            }

            double before = ValueOf(task.Owner, task.Stat);
            client.Requests.AddStatPoints(task.Owner, task.Stat, PointsAtOnce);
            yield return Wait.Seconds(BetweenRequests);
            yield return Wait.For(() => ValueOf(task.Owner, task.Stat) > before, LongestAnswer - BetweenRequests);
            if (Orders.Growth == task && ValueOf(task.Owner, task.Stat) <= before)
                End("Chỉ số không tăng thêm được");
        }
    }

    /// <summary>Hears what the server tells the player: some of it means that there is no more to raise.</summary>
    public void Hear(string text)
    {
        if (IsOn && (text.Length == 0 || text.Equals(Limit, StringComparison.OrdinalIgnoreCase)))
            End(Texts.StatIsFull);
    }

    private void End(string notice)
    {
        Orders.Growth = null;
        client.Canvas.NoticeTicker.AddNotice(notice);
    }

    private double ValueOf(StatOwner owner, Stat stat)
    {
        var character = owner switch
        {
            StatOwner.Self => client.MyChar,
            StatOwner.Pet => client.Pet,
            _ => client.Companion,
        };
        return stat switch
        {
            Stat.Hp => character.Stats.BaseHp,
            Stat.Ki => character.Stats.BaseKi,
            Stat.Damage => character.Stats.BaseDamage,
            Stat.Defence => character.Stats.BaseDefence,
            _ => character.Stats.BaseCritical,
        };
    }
}
