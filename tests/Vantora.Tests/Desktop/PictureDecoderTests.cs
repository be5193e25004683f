using System.Buffers.Binary;
using Vantora.Desktop;

namespace Vantora.Tests.Desktop;

public sealed class PictureDecoderTests
{
    /// <summary>2 × 1 pixels: opaque red, then half-transparent blue.</summary>
    private static readonly byte[] Picture = Convert.FromBase64String("iVBORw0KGgoAAAANSUhEUgAAAAIAAAABCAYAAAD0In+KAAAADklEQVR4nGP4z8AAQg0AD3oDfnfpf5cAAAAASUVORK5CYII=");

    [Fact]
    public void Pixels_keep_their_straight_alpha()
    {
        var pixels = PictureDecoder.Decode(Picture)!;
        Assert.Equal((2, 1), (pixels.Width, pixels.Height));
        Assert.Equal([255, 0, 0, 255, 0, 0, 255, 128], pixels.Data);
    }

    [Fact]
    public void A_file_that_claims_a_huge_size_is_no_picture()
    {
        byte[] huge = [.. Picture];
        BinaryPrimitives.WriteInt32BigEndian(huge.AsSpan(16), 4097);
        Assert.Null(PictureDecoder.Decode(huge));
    }

    [Fact]
    public void Bytes_cut_short_are_no_picture()
    {
        for (int length = 0; length < 45; length++)
            Assert.Null(PictureDecoder.Decode(Picture.AsSpan(0, length)));
    }
}
