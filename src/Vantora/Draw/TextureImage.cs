using Vantora.Platform;

namespace Vantora.Draw;

/// <summary>A picture ready to be drawn. Its size counts in canvas units.</summary>
internal sealed class TextureImage(ITexture texture, int zoom) : IDisposable
{
    public ITexture Texture { get; } = texture;
    public int Width { get; } = texture.Width / zoom;
    public int Height { get; } = texture.Height / zoom;

    public void Dispose() => Texture.Dispose();
}
