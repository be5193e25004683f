using Vantora.Core;

namespace Vantora.Ui.Front;

/// <summary>The form with which a server wants new accounts to be made.</summary>
internal sealed class RegisterScreen(GameClient client) : ScreenBase(client);
