using Vantora.Core;
using Vantora.Data;

namespace Vantora.Ui.Front;

/// <summary>The account's characters, of whom one enters the world.</summary>
internal sealed class SelectCharScreen(GameClient client) : ScreenBase(client)
{
    public IReadOnlyList<CharacterEntry> Characters { get; private set; } = [];

    public void Show(IReadOnlyList<CharacterEntry> characters)
    {
        Characters = characters;
        Show();
    }
}
