using Vantora.Core;

namespace Vantora.Ui.Front;

/// <summary>Where a new character gets its name, its people and its hair.</summary>
internal sealed class CreateCharScreen(GameClient client) : ScreenBase(client);
