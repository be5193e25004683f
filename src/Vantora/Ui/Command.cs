namespace Vantora.Ui;

/// <summary>A soft key, a button or an entry of the menu: what it says and what it does.</summary>
internal class Command(string caption, Action? action)
{
    public string Caption { get; set; } = caption;
    public Action? Action { get; set; } = action;
}
