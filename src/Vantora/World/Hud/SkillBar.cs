using Vantora.Client;
using Vantora.Draw;
using Vantora.World.Characters;
using Vantora.World.Hands;

namespace Vantora.World.Hud;

/// <summary>The skills behind the number keys, each with its cooldown, and the button that eats a bean.</summary>
internal sealed class SkillBar(GameClient client)
{
    private const int NoSlot = -1, NoBean = 542;

    private HudLayout Layout => client.WorldScreen.Hud.Layout;
    private SkillSlots Slots => client.WorldScreen.KeySlots;

    /// <summary>A player with a single skill needs no choice.</summary>
    public bool IsShown => !client.WorldScreen.Captcha.IsOpen && !client.MyChar.IsDead && client.Player.Tasks.Current is null or { TaskId: > 0 } && Slots.FilledCount > 1;

    /// <summary>The slot with a skill at a place, or -1.</summary>
    public int SlotAt(int x, int y)
    {
        for (int i = 0; i < SkillSlots.Count; i++)
        {
            if (Slots[i] is not null && Layout.SlotReach(i).Contains(x, y))
                return i;
        }

        return NoSlot;
    }

    public void Paint(DrawContext g)
    {
        int held = client.WorldScreen.Hud.IsHeld(HudPart.Skill) ? SlotAt(client.Input.PointerX, client.Input.PointerY) : NoSlot;
        for (int i = 0; i < SkillSlots.Count && IsShown; i++)
        {
            if (Slots[i] is not { } skill)
                continue;
            var slot = Layout.Slot(i);
            bool isCurrent = skill.Template == client.MyChar.Skills.CurrentTemplate;
            g.DrawImage(client.Images.Load(isCurrent ? "mainImage/buttonskill1" : "mainImage/buttonskill"), slot.X, slot.Y);
            SkillIcon.Paint(client, g, skill, slot.MiddleX, slot.MiddleY);
            if (i == held)
                g.DrawImage(client.Images.Load("mainImage/buttonskillflare"), slot.MiddleX, slot.MiddleY, Anchor.Center);
            var (keyX, keyY) = Layout.SlotKey(i);
            client.Fonts.SmallWhite.DrawStringOutline(g, SkillSlots.Keys.AsSpan(i, 1), keyX, keyY, TextAlign.Center, client.Fonts.PlainBlack);
        }
    }

    public void PaintBean(DrawContext g)
    {
        if (client.MyChar.Status == CharStatus.DieMe || client.WorldScreen.Captcha.IsOpen)
            return;
        var box = Layout.Bean;
        g.DrawImage(client.Images.Load(client.WorldScreen.Hud.IsHeld(HudPart.Bean) ? "mainImage/Pea1" : "mainImage/Pea0"), box.X, box.Y);
        client.SmallImages.Draw(g, client.Player.Bag.Bean?.Definition?.IconId ?? NoBean, box.MiddleX, box.MiddleY, Transform.None, Anchor.Center);
        long left = client.WorldScreen.Beans.CooldownLeft;
        if (left <= 0)
            return;
        g.SetColor(0x000000, 0.5f);
        g.FillPie(box.X + 5, box.Y + 5, 29, 29, left * 100f / BeanKey.CooldownMs);
    }
}
