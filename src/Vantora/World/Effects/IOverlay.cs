using Vantora.Draw;

namespace Vantora.World.Effects;

/// <summary>Something short-lived that plays over the map by itself.</summary>
internal interface IOverlay
{
    /// <summary>One tick; false when it is over.</summary>
    bool Update();

    void Paint(DrawContext g);
}
