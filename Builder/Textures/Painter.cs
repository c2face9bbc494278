using SkiaSharp;

namespace Builder;

/// <summary>Turns formulas into PNG files, and skies into JPEG files.</summary>
public static class Painter
{
    /// <summary>High enough that a dark sky, which is drawn several times as large as it is stored, shows no blocks.</summary>
    private const int SKY_QUALITY = 97;

    /// <param name="colorAt">By x and y from -1 to 1, y upwards.</param>
    public static byte[] Flat(int width, int height, Func<float, float, Color> colorAt) =>
        Pixels(width, height, (x, y) => colorAt(Centred(x, width), -Centred(y, height)));

    /// <summary>
    /// Six faces, one below the other. Half a step of noise is added before rounding, or dark gradients would show bands.
    /// </summary>
    public static byte[] Cube(int size, Func<Vector3, Color> colorTowards) => Encode(Faces(size, colorTowards));

    /// <summary>A cube without holes whose clouds hide what a smaller file loses: it takes a quarter of the room.</summary>
    public static byte[] Sky(int size, Func<Vector3, Color> colorTowards)
    {
        Picture32 faces = Faces(size, colorTowards);
        using SKImage image = ToImage(faces, SKAlphaType.Opaque);
        using SKPixmap pixels = image.PeekPixels();
        using SKData file =
            pixels.Encode(new SKJpegEncoderOptions(SKY_QUALITY, SKJpegEncoderDownsample.Downsample444, SKJpegEncoderAlphaOption.Ignore))!;
        return file.ToArray();
    }

    public static byte[] Pixels(int width, int height, Func<int, int, Color> colorAt) => Encode(Paint(width, height, colorAt));

    private static Picture32 Faces(int size, Func<Vector3, Color> colorTowards) => Paint(size, size * CubeTexture.FACES, (x, y) =>
    {
        float grain = (Noise.Hash(x, y, 0, 77) - 0.5f) / 255;
        Color color = colorTowards(CubeTexture.Direction(y / size, Centred(x, size), Centred(y % size, size)));
        return (color + Color.white * grain).WithAlpha(color.a);
    });

    private static Picture32 Paint(int width, int height, Func<int, int, Color> colorAt)
    {
        var picture = new Picture32(width, height);
        Parallel.For(0, height, y =>
        {
            for (int x = 0; x < width; x++)
                picture[x, y] = colorAt(x, y);
        });
        return picture;
    }

    /// <summary>
    /// Much smaller than the engine's own encoder makes it, and without an alpha where all is opaque. Every pixel stays as it is.
    /// </summary>
    private static byte[] Encode(Picture32 picture)
    {
        SKAlphaType alpha = picture.pixels.ToArray().All(pixel => pixel.a == byte.MaxValue) ? SKAlphaType.Opaque : SKAlphaType.Unpremul;
        using SKImage image = ToImage(picture, alpha);
        using SKPixmap pixels = image.PeekPixels();
        using SKData file = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub | SKPngEncoderFilterFlags.Up, 5))!;
        return file.ToArray();
    }

    private static SKImage ToImage(Picture32 picture, SKAlphaType alpha) =>
        SKImage.FromPixelCopy(new SKImageInfo(picture.width, picture.height, SKColorType.Rgba8888, alpha), picture.bytes);

    private static float Centred(int pixel, int size) => (pixel + 0.5f) / size * 2 - 1;
}
