using System.Globalization;
using Vantora.Client;
using Vantora.Data;
using Vantora.Draw;

namespace Vantora.World.Hud;

/// <summary>A skill's picture, dark as long as it has to cool down.</summary>
internal static class SkillIcon
{
    private const int Size = 25;

    /// <param name="client">Whose skill it is.</param>
    /// <param name="g">Where to draw.</param>
    /// <param name="skill">One that can be learned.</param>
    /// <param name="x">The middle.</param>
    /// <param name="y">The middle.</param>
    public static void Paint(GameClient client, DrawContext g, Skill skill, int x, int y)
    {
        if (skill.Template is not { } template)
            return;
        client.SmallImages.Draw(g, template.IconId, x, y, Transform.None, Anchor.Center);
        long left = client.MyChar.Skills.CooldownLeft(skill);
        if (left <= 0)
            return;
        g.SetColor(0, 0.5f);
        g.FillPie(x - Size / 2, y - Size / 2, Size, Size, left * 100f / skill.CooldownMs);
        Span<char> text = stackalloc char[16];
        double seconds = Math.Round(left / 1000d, 1, MidpointRounding.ToEven);
        if (seconds.TryFormat(text, out int length, "0.#", CultureInfo.InvariantCulture))
            client.Fonts.SmallWhite.DrawString(g, text[..length], x + 1, y - 5, TextAlign.Center);
    }
}
