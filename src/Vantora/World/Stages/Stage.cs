using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;

namespace Vantora.World.Stages;

/// <summary>
/// Something that the player does in the world instead of walking about: a draw, a collection, a cave. The world lives on behind
/// it and gets no input.
/// </summary>
internal abstract class Stage(GameClient client)
{
    protected GameClient Client { get; } = client;
    protected GameInput Input => Client.Input;

    /// <summary>It has gone, whoever sent it away: here it gives back whatever it took.</summary>
    public virtual void End()
    {
    }

    public virtual void Update()
    {
    }

    public abstract void HandleInput();

    public abstract void Paint(DrawContext g);

    protected void Show()
    {
        LoadPictures();
        Client.Canvas.Stages.Show(this);
    }

    /// <summary>It is about to be seen.</summary>
    protected abstract void LoadPictures();

    /// <summary>The player has had enough.</summary>
    protected void Leave() => Client.Canvas.Stages.Close();
}
