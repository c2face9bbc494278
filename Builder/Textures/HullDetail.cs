namespace Builder;

/// <summary>The tiling detail of all hulls. Red: the tone of the paint, 0.5 being neutral. Green: gloss. Blue: hazard stripes.</summary>
public sealed class HullDetail
{
    public const string PATH = "textures/hull_detail.png";

    private const int SIZE = 512, SMALL = 60, LARGE = 260, STRIPE = 32;

    private readonly (float Tone, float Gloss)[,] m_surface = new (float, float)[SIZE, SIZE];
    private readonly Random m_random = new(5);

    public static byte[] Paint()
    {
        var detail = new HullDetail();
        detail.Split(0, 0, SIZE, SIZE, 0);
        return Painter.Pixels(SIZE, SIZE, detail.Stained);
    }

    private Color Stained(int x, int y)
    {
        // Noise on a doughnut has no seam.
        float u = x * MathF.Tau / SIZE, v = y * MathF.Tau / SIZE;
        var point = new Vector3((2 + MathF.Cos(u)) * MathF.Cos(v), (2 + MathF.Cos(u)) * MathF.Sin(v), MathF.Sin(u));
        (float tone, float gloss) = m_surface[x, y];
        float stripe = Mathf.Clamp01(MathF.Abs((x + y) % STRIPE - STRIPE / 2f) - STRIPE / 4f + 0.5f);
        return new Color(tone * (0.4f + 0.2f * Noise.Layers(point * 2.2f, 5, 3)),
            gloss * (0.3f + 0.4f * Noise.Layers(point * 4, 3, 9)), stripe);
    }

    private void Split(int x, int y, int width, int height, int depth)
    {
        bool isSmall = Math.Min(width, height) < SMALL || depth > 3 && m_random.Next(3) == 0;
        if (isSmall && Math.Max(width, height) <= LARGE)
        {
            Panel(x, y, width, height);
            return;
        }

        int cut = (int)(Math.Max(width, height) * (0.3f + 0.4f * m_random.NextSingle())) & ~3;
        (int across, int down) = width > height ? (cut, 0) : (0, cut);
        Split(x, y, across > 0 ? across : width, down > 0 ? down : height, depth + 1);
        Split(x + across, y + down, width - across, height - down, depth + 1);
    }

    private void Panel(int left, int top, int width, int height)
    {
        float shade = 0.92f + 0.16f * m_random.NextSingle(), gloss = 0.75f + 0.5f * m_random.NextSingle();
        bool rivets = m_random.Next(3) == 0, hatch = m_random.Next(3) == 0 && Math.Min(width, height) > SMALL;
        for (int i = 0; i < width * height; i++)
        {
            (int y, int x) = Math.DivRem(i, width);
            m_surface[left + x, top + y] = Math.Min(Math.Min(x, y), Math.Min(width - 1 - x, height - 1 - y)) switch
            {
                0 => (0.62f, 0.3f), // the gap
                < 3 when x < 3 || y < 3 => (shade * 1.08f, gloss), // its lit lip
                6 or 7 when rivets && (x % 12 is 6 or 7 || y % 12 is 6 or 7) => (shade * 0.76f, gloss),
                18 or 19 when hatch => (shade * 0.78f, gloss),
                >= 20 when hatch => (shade * 0.95f, gloss),
                _ => (shade, gloss),
            };
        }
    }
}
