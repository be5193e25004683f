namespace Vantora.Core.Settings;

/// <summary>
/// Something that the player chooses once and finds again at the next start. Whoever changes it needs nothing more: it stores
/// itself in the record that keeps it.
/// </summary>
/// <param name="caption">How notices and menus call it.</param>
internal abstract class Setting(string caption)
{
    private Action? _save;

    public string Caption { get; } = caption;

    /// <summary>The value as records and settings codes write it.</summary>
    public abstract string Text { get; }

    /// <summary>Takes a stored value without storing it again. What makes no sense becomes what the setting starts with.</summary>
    public abstract void Read(string text);

    /// <summary>Stands for the record that keeps it. All settings of one list have the same.</summary>
    public object? Record => _save;

    /// <summary>Gives the setting the record that keeps it; false when it has one already.</summary>
    public bool KeepWith(Action save)
    {
        if (_save is not null)
            return false;
        _save = save;
        return true;
    }

    /// <summary>Writes the record that keeps it.</summary>
    public void Save() => _save?.Invoke();
}
