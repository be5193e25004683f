using Vantora.Client;
using Vantora.Data;
using Vantora.Ui;

namespace Vantora.World.Hud;

/// <summary>Twelve places for skills that the player uses with one key or one click. The server keeps them between visits.</summary>
internal sealed class SkillSlots(GameClient client)
{
    public const int Count = 12;
    private const int Empty = -1;

    /// <summary>The keys that use the slots, in their order. Shift and "=" means the last one, too.</summary>
    public const string Keys = "1234567890-=";

    private readonly Skill?[] _skills = new Skill?[Count];

    public Skill? this[int slot] => _skills[slot];

    /// <summary>Slots up to the last one with a skill.</summary>
    public int FilledCount => Array.FindLastIndex(_skills, static skill => skill is not null) + 1;

    private List<Skill> FightSkills => client.MyChar.Skills.FightSkills;

    public static int? IndexOfKey(char key) => Keys.IndexOf(key == '+' ? '=' : key) is >= 0 and var slot ? slot : null;

    /// <summary>Fills the slots as the server has kept them.</summary>
    /// <param name="templateIds">A skill for each slot; null for a player who has never chosen: he gets the first skills in order.</param>
    public void Set(IReadOnlyList<int>? templateIds)
    {
        for (int i = 0; i < Count; i++)
        {
            _skills[i] = templateIds is null ? FightSkills.ElementAtOrDefault(i)
                : i < templateIds.Count ? FightSkills.Find(skill => skill.Template!.TemplateId == templateIds[i])
                : null;
        }

        if (templateIds is null)
            Send();
    }

    /// <summary>Puts skills into the slots in their order and tells the server; what is missing leaves its slot empty.</summary>
    public void Fill(IReadOnlyList<Skill?> skills)
    {
        for (int i = 0; i < Count; i++)
            _skills[i] = i < skills.Count ? skills[i] : null;
        Send();
    }

    /// <summary>Lets the player choose the key for a skill, or its place on the screen if he has no keys.</summary>
    public void OpenMenu(Skill skill) => client.Canvas.Menu.Open(
    [
        .. Texts.QuickKeys.Select((key, slot) => client.App.IsTouch
            ? new Choice($"Vào ô\nthứ {slot + 1}", () => Assign(skill, slot, $"ô thứ {slot + 1}")) { IsMarked = _skills[slot] is not null }
            : new Choice(key, () => Assign(skill, slot, $"phím {Keys[slot]}"))),
    ]);

    /// <summary>Puts a skill into a slot; it leaves the one where it was.</summary>
    public void Place(Skill skill, int slot)
    {
        for (int i = 0; i < Count; i++)
        {
            if (_skills[i] == skill)
                _skills[i] = null;
        }

        _skills[slot] = skill;
        Send();
    }

    /// <summary>A skill has another level: it takes the slot of the old one.</summary>
    public void Replace(Skill skill)
    {
        int slot = Array.FindIndex(_skills, old => old?.Template?.TemplateId == skill.Template?.TemplateId);
        if (slot >= 0)
            _skills[slot] = skill;
    }

    /// <summary>The panel covers the slots: the player is told.</summary>
    private void Assign(Skill skill, int slot, string place)
    {
        Place(skill, slot);
        client.Canvas.NoticeTicker.AddNotice($"Đã gán {skill.Template?.Name} vào {place}");
    }

    private void Send() => client.Requests.SendSkillSlots([.. _skills.Select(skill => skill?.Template?.TemplateId ?? Empty)]);
}
