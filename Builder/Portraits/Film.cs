namespace Builder;

/// <summary>A picture in the making, top row first, its colours multiplied by their alpha.</summary>
public sealed class Film(int width, int height)
{
    private readonly Color[] m_pixels = new Color[width * height];

    public int Width => width;
    public int Height => height;

    public ref Color this[int x, int y] => ref m_pixels[y * width + x];

    public static Film Of(int width, int height, Func<int, int, Color> colorAt)
    {
        var film = new Film(width, height);
        for (int i = 0; i < film.m_pixels.Length; i++)
            film.m_pixels[i] = colorAt(i % width, i / width);
        return film;
    }

    public static Color Over(Color above, Color below) => above + below * (1 - above.a);

    /// <summary>Two box blurs in each direction, which is as good as a bell curve to the eye.</summary>
    public Film Blurred(int radius) => BlurredAndTurned(radius).BlurredAndTurned(radius).BlurredAndTurned(radius).BlurredAndTurned(radius);

    public byte[] ToPng() => Painter.Pixels(width, height, (x, y) =>
    {
        // Light that covers nothing can't be told in a PNG file: it covers as much as it shines.
        Color color = this[x, y];
        float alpha = Mathf.Clamp01(MathF.Max(MathF.Max(color.r, color.g), MathF.Max(color.b, color.a)));
        return alpha < 0.004f ? Color.clear : (color * (1 / alpha)).WithAlpha(alpha);
    });

    private Film BlurredAndTurned(int radius)
    {
        var turned = new Film(height, width);
        for (int y = 0; y < height; y++)
        {
            Color sum = Color.clear;
            for (int x = -radius; x < width; x++)
            {
                sum += (x + radius < width ? this[x + radius, y] : default) - (x > radius ? this[x - radius - 1, y] : default);
                if (x >= 0)
                    turned[y, x] = sum * (1f / (2 * radius + 1));
            }
        }
        return turned;
    }
}
