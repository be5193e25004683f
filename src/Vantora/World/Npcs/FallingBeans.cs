using Vantora.Draw;

namespace Vantora.World.Npcs;

/// <summary>Beans that have just come off the tree: they drop to the ground, bounce once and are gone.</summary>
internal sealed class FallingBeans
{
    private const float Gravity = 0.9f, Bounce = -0.4f, FadeTicks = 25, Radius = 4;

    private readonly List<Bean> _beans = [];

    /// <summary>A bean comes off at a place of the map, this one with its middle.</summary>
    public void Drop(int x, int y) => _beans.Add(new Bean(x + Radius, y + Radius, 0, 0));

    /// <param name="ground">Where they come to lie.</param>
    public void Update(int ground)
    {
        for (int i = _beans.Count - 1; i >= 0; i--)
        {
            var bean = _beans[i];
            float speed = bean.Speed + Gravity, y = bean.Y + speed;
            bool isDown = y >= ground - Radius && speed > 0;
            if (isDown)
                (y, speed) = (ground - Radius, bean.Rest > 0 ? 0 : speed * Bounce);
            int rest = isDown || bean.Rest > 0 ? bean.Rest + 1 : 0;
            if (rest > FadeTicks)
                _beans.RemoveAt(i);
            else
                _beans[i] = bean with { Y = y, Speed = speed, Rest = rest };
        }
    }

    public void Paint(DrawContext g, TextureImage? picture)
    {
        foreach (var bean in _beans)
            g.DrawSprite(picture, bean.X, bean.Y, opacity: 1 - bean.Rest / FadeTicks * 0.8f);
    }

    /// <param name="Rest">Ticks since it first touched the ground.</param>
    private readonly record struct Bean(float X, float Y, float Speed, int Rest);
}
