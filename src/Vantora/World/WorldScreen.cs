using Vantora.Core;
using Vantora.Ui;

namespace Vantora.World;

/// <summary>The game itself: the map under the camera, and what lies over it.</summary>
internal sealed class WorldScreen(GameClient client) : ScreenBase(client);
