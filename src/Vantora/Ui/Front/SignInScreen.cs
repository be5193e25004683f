using Vantora.Core;

namespace Vantora.Ui.Front;

/// <summary>Where the player writes his name and password.</summary>
internal sealed class SignInScreen(GameClient client) : ScreenBase(client);
