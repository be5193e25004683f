using System.Globalization;
using Vantora.Client;
using Vantora.Data;
using Vantora.World.Hud;

namespace Vantora.Automation;

/// <summary>The skills behind the number keys, as the player has saved them for this character.</summary>
internal sealed class SavedSkills(GameClient client)
{
    private const int Empty = -1;

    /// <summary>What each people needs first, in the order of the keys.</summary>
    private static readonly int[][] Presets = [[1, 6, 22, 20, 19], [3, 7, 12, 18, 19], [5, 13, 21, 23, 19]];

    /// <summary>What a settings code carries: the saved skills, or else those that are in the slots.</summary>
    public string Text => IsInGame && client.Records.LoadText(Record) is { Length: > 0 } saved ? saved : Slots.FilledCount > 0 ? SlotText() : "";

    private bool IsInGame => client.MyChar.CharId > 0;
    private string Record => "SavedSkills_" + client.MyChar.CharId.ToString(CultureInfo.InvariantCulture);
    private SkillSlots Slots => client.WorldScreen.KeySlots;
    private List<Skill> Learned => client.MyChar.Skills.FightSkills;

    public void Save()
    {
        if (!IsInGame)
        {
            client.Canvas.NoticeTicker.AddNotice("Chưa vào game hoặc nhân vật không hợp lệ");
        }
        else if (Slots.FilledCount == 0)
        {
            client.Canvas.NoticeTicker.AddNotice("Chưa có skill nào trên ô để lưu");
        }
        else
        {
            client.Records.SaveText(Record, SlotText());
            client.Canvas.NoticeTicker.AddNotice("Đã lưu ô skill");
        }
    }

    public void Load()
    {
        if (!IsInGame)
        {
            client.Canvas.NoticeTicker.AddNotice("Chưa vào game hoặc nhân vật không hợp lệ");
        }
        else if (client.Records.LoadText(Record) is { Length: > 0 } saved)
        {
            client.Canvas.NoticeTicker.AddNotice($"Đã load {Fill(saved)} ô skill đã lưu");
        }
        else
        {
            Slots.Fill(Learned);
            client.Canvas.NoticeTicker.AddNotice("Đã load ô skill mặc định");
        }
    }

    public void Forget()
    {
        if (!IsInGame)
        {
            client.Canvas.NoticeTicker.AddNotice("Chưa vào game hoặc nhân vật không hợp lệ");
            return;
        }

        client.Records.DeleteRecord(Record);
        client.Canvas.NoticeTicker.AddNotice("Đã xóa lưu ô skill (về mặc định)");
    }

    /// <summary>Puts the first skills of the player's people into the slots, as far as he has learned them.</summary>
    public void Preset()
    {
        if ((uint)client.MyChar.Race < Presets.Length)
            Slots.Fill([.. Presets[client.MyChar.Race].Select(Find).OfType<Skill>()]);
        client.Canvas.NoticeTicker.AddNotice("Đã reset ô skill");
    }

    /// <summary>Takes the skills of a settings code and saves them for this character, unless they are those of another people.</summary>
    public void Import(string text)
    {
        if (text.Length == 0 || (Learned.Count > 0 && Array.TrueForAll(Read(text), static skill => skill is null)))
            return;
        Fill(text);
        if (IsInGame)
            client.Records.SaveText(Record, text);
    }

    /// <returns>How many slots got a skill.</returns>
    private int Fill(string text)
    {
        var skills = Read(text);
        Slots.Fill(skills);
        return skills.Take(SkillSlots.Count).Count(static skill => skill is not null);
    }

    private Skill?[] Read(string text) => [.. text.Split(',').Select(id => int.TryParse(id, CultureInfo.InvariantCulture, out int number) ? Find(number) : null)];

    private Skill? Find(int templateId) => Learned.Find(skill => skill.Template!.TemplateId == templateId);

    private string SlotText() => string.Join(',', Enumerable.Range(0, SkillSlots.Count).Select(slot => Slots[slot]?.Template?.TemplateId ?? Empty));
}
