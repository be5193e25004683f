using Vantora.Platform;

namespace Vantora.Draw;

/// <summary>A picture ready to be drawn. Its size counts in canvas units.</summary>
/// <param name="texture">What is drawn.</param>
/// <param name="zoom">The texture's pixels for a canvas unit.</param>
/// <param name="reload">Makes the texture again after <see cref="FreeIfUnused"/>; null when nothing can.</param>
/// <param name="release">Hears, once, that the picture is gone.</param>
internal sealed class TextureImage(ITexture texture, int zoom, Func<ITexture>? reload = null, Action? release = null) : IDisposable
{
    private ITexture? _texture = texture;
    private Action? _release = release;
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

    public void Dispose()
    {
        _texture?.Dispose();
        _release?.Invoke();
        _release = null;
    }
}
