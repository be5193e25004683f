using Vantora.Platform;

namespace Vantora.Draw;

/// <summary>A picture ready to be drawn. Its size counts in canvas units.</summary>
internal sealed class TextureImage(ITexture texture, int zoom, Func<ITexture>? reload = null) : IDisposable
{
    private ITexture? _texture = texture;
    private bool _wasUsed = true;

    public int Width { get; } = texture.Width / zoom;
    public int Height { get; } = texture.Height / zoom;

    public ITexture Texture
    {
        get
        {
            _wasUsed = true;
            return _texture ??= reload!();
        }
    }

    /// <summary>Gives the memory back if nobody has drawn the picture since the last call. It loads again when it is drawn.</summary>
    public void FreeIfUnused()
    {
        if (!_wasUsed && reload is not null)
        {
            _texture?.Dispose();
            _texture = null;
        }

        _wasUsed = false;
    }

    public void Dispose() => _texture?.Dispose();
}
