using Vantora.Client;

namespace Vantora.Automation.Actions;

/// <summary>When beans are eaten.</summary>
internal static class BeanActions
{
    public static readonly GameAction[] All =
    [
        new Toggle(ActionId.AutoBean, "Tự ăn đan khi HP hoặc KI thấp", static client => client.Settings.AutoBean),
        new Question(ActionId.BeanHp, "Ăn đan dưới {0}% HP", "HP thấp hơn mức này thì ăn",
            Prompt.Number("% HP", "VD: 20", 1, 100, "Chỉ nhập số từ 1 đến 100", static (client, percent) =>
            {
                client.Settings.BeanHpPercent.Value = percent;
                Tell(client, $"Ăn đan khi HP dưới {percent}%");
            }))
        { Present = static client => client.Settings.BeanHpPercent.Text },
        new Question(ActionId.BeanKi, "Ăn đan dưới {0}% MP", "KI thấp hơn mức này thì ăn",
            Prompt.Number("% MP", "VD: 20", 1, 100, "Chỉ nhập số từ 1 đến 100", static (client, percent) =>
            {
                client.Settings.BeanKiPercent.Value = percent;
                Tell(client, $"Ăn đan khi MP dưới {percent}%");
            }))
        { Present = static client => client.Settings.BeanKiPercent.Text },
        new Question(ActionId.BeanSeconds, "Ăn đan mỗi {0} giây", "Cứ bấy nhiêu giây lại ăn, 0 là tắt",
            Prompt.Number("Thời gian ăn đan", "VD: 30 = 30 giây", 0, int.MaxValue, "Chỉ nhập số lớn hơn 1", static (client, seconds) =>
            {
                client.Settings.BeanSeconds.Value = seconds;
                if (seconds > 0)
                    Tell(client, $"Ăn đan mỗi {seconds} giây");
                else
                    client.Canvas.NoticeTicker.AddNotice("Đã tắt ăn đan theo giờ");
            }))
        { Present = static client => client.Settings.BeanSeconds.Text },
    ];

    /// <summary>Says when beans will be eaten, and what is still missing for it.</summary>
    private static void Tell(GameClient client, string when) =>
        client.Canvas.NoticeTicker.AddNotice(client.Settings.AutoBean.IsOn ? when : $"{when} nếu bật {client.Settings.AutoBean.Caption}");
}
