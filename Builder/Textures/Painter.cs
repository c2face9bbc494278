using SkiaSharp;

namespace Builder;

/// <summary>Turns formulas into PNG files.</summary>
public static class Painter
{
    /// <param name="colorAt">By x and y from -1 to 1, y upwards.</param>
    public static byte[] Flat(int width, int height, Func<float, float, Color> colorAt) =>
        Pixels(width, height, (x, y) => colorAt(Centred(x, width), -Centred(y, height)));

    /// <summary>
    /// Six faces, one below the other. Half a step of noise is added before rounding, or dark gradients would show bands.
    /// </summary>
    public static byte[] Cube(int size, Func<Vector3, Color> colorTowards) => Pixels(size, size * CubeTexture.FACES, (x, y) =>
    {
        var grain = (Noise.Hash(x, y, 0, 77) - 0.5f) / 255;
        var color = colorTowards(CubeTexture.Direction(y / size, Centred(x, size), Centred(y % size, size)));
        return (color + Color.white * grain).WithAlpha(color.a);
    });

    public static byte[] Pixels(int width, int height, Func<int, int, Color> colorAt)
    {
        var picture = new Picture32(width, height);
        Parallel.For(0, height, y =>
        {
            for (var x = 0; x < width; x++)
                picture[x, y] = colorAt(x, y);
        });
        return Encode(picture);
    }

    /// <summary>
    /// Much smaller than the engine's own encoder makes it, and without an alpha where all is opaque. Every pixel stays as it is.
    /// </summary>
    private static byte[] Encode(Picture32 picture)
    {
        var alpha = picture.pixels.ToArray().All(pixel => pixel.a == byte.MaxValue) ? SKAlphaType.Opaque : SKAlphaType.Unpremul;
        using var image = SKImage.FromPixelCopy(new SKImageInfo(picture.width, picture.height, SKColorType.Rgba8888, alpha), picture.bytes);
        using var pixels = image.PeekPixels();
        using var file = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub | SKPngEncoderFilterFlags.Up, 5))!;
        return file.ToArray();
    }

    private static float Centred(int pixel, int size) => (pixel + 0.5f) / size * 2 - 1;
}
