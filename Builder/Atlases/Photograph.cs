using SkiaSharp;

namespace Builder;

/// <summary>
/// A WebP picture without holes. It is packed as a JPEG file, a fifth as large as a PNG file would be. Drawings aren't: their gradients
/// would show its blocks.
/// </summary>
public static class Photograph
{
    private const int QUALITY = 88;
    private const byte FIRST_BYTE = 0xFF;

    public static bool Is(SourceFile file, SKBitmap pixels) =>
        file.Extension == ".webp" && Array.TrueForAll(pixels.Pixels, pixel => pixel.Alpha == byte.MaxValue);

    public static byte[] Encode(SKBitmap pixels)
    {
        using SKPixmap picture = pixels.PeekPixels();
        using SKData file =
            picture.Encode(new SKJpegEncoderOptions(QUALITY, SKJpegEncoderDownsample.Downsample444, SKJpegEncoderAlphaOption.Ignore))!;
        return file.ToArray();
    }

    public static string ExtensionOf(byte[] texture) => texture[0] == FIRST_BYTE ? ".jpg" : ".png";
}
