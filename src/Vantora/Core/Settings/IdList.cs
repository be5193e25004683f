using System.Globalization;

namespace Vantora.Core.Settings;

/// <summary>Kinds of items that the player named by their numbers. The text is kept as he typed it.</summary>
internal sealed class IdList() : Setting("")
{
    private readonly List<int> _ids = [];
    private string _text = "";

    public IReadOnlyList<int> Ids => _ids;

    /// <summary>A switch that is on whenever something is named.</summary>
    public Switch? Filter { get; set; }

    public override string Text => _text;

    /// <summary>Takes whatever the player put between the numbers; what is no number is skipped.</summary>
    public override void Read(string text)
    {
        _text = text;
        _ids.Clear();
        foreach (string piece in text.Split([',', ';', ' '], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            if (int.TryParse(piece, NumberStyles.Integer, CultureInfo.InvariantCulture, out int id))
                _ids.Add(id);
        }

        if (Filter is not null)
            Filter.IsOn = _ids.Count > 0;
    }

    public void Set(string text)
    {
        Read(text);
        Save();
    }
}
