namespace Builder;

/// <summary>How much is worked into one panel of the detail. An open one shows pipes and boxes, and one is rough stone.</summary>
public enum PanelKind { Quiet, Worked, Open, Stone }

/// <summary>One panel of the <see cref="HullDetail"/>, or a sheet of it, in pixels.</summary>
public readonly record struct DetailPanel(int X, int Y, int Width, int Height, PanelKind Kind, int Seed)
{
    public bool IsLong => Width > Height * 1.4f;

    public bool Holds(DetailPanel part) => part.X >= X && part.Y >= Y && part.X < X + Width && part.Y < Y + Height;

    /// <summary>The texture's coordinate at a share of the panel, just inside its gap.</summary>
    public Vector2 At(float along, float across) =>
        new Vector2(X + 2 + along * (Width - 4), -(Y + 2 + across * (Height - 4))) / HullPanels.SIZE;
}

/// <summary>
/// How the detail of all hulls is divided. Each plate of a hull takes the panel that fits it, so that seams run where plates meet.
/// </summary>
public static class HullPanels
{
    public const int SIZE = 1024;

    /// <summary>World units that the texture covers: the same on every ship, so that size can be read.</summary>
    private const float UNITS = 2.4f;

    private const int LEAST_LENGTH = 110, LARGEST = 460;
    private const float LONGEST = LARGEST * UNITS / SIZE;

    // In the order in which panels are cut, over and over.
    private static readonly PanelKind[] s_kinds =
        [PanelKind.Worked, PanelKind.Quiet, PanelKind.Worked, PanelKind.Open, PanelKind.Quiet];

    private static readonly List<DetailPanel> s_all = [];

    /// <summary>Neighbours that form a rectangle together: for the plates of giants, which consist of many sheets.</summary>
    private static readonly List<DetailPanel> s_groups = [];

    static HullPanels()
    {
        var random = new Random(5);
        Split(new DetailPanel(0, 0, SIZE, SIZE, default, 0), random, IsDone,
            panel => s_all.Add(panel with { Kind = s_kinds[s_all.Count % s_kinds.Length] }));
        int[] largest = [.. Enumerable.Range(0, s_all.Count).Where(i => s_all[i].Kind == PanelKind.Quiet)
            .OrderByDescending(i => s_all[i].Width * s_all[i].Height)];
        Bare = s_all[largest[0]];
        Stone = s_all[largest[1]] = s_all[largest[1]] with { Kind = PanelKind.Stone };
        s_groups.RemoveAll(group => group.Holds(Stone));

        bool IsDone(DetailPanel panel)
        {
            bool isDone = panel is { Width: <= LARGEST, Height: <= LARGEST / 2 }
                && (panel.IsLong ? panel.Width : panel.Height) < LEAST_LENGTH * (1 + 2.6f * random.NextSingle());
            if (!isDone)
                s_groups.Add(panel with { Kind = PanelKind.Worked });
            return isDone;
        }
    }

    public static IReadOnlyList<DetailPanel> All => s_all;

    /// <summary>Has nothing on it but the grain of its paint: for whatever isn't made of plates.</summary>
    public static DetailPanel Bare { get; }

    /// <summary>For whatever nobody has made.</summary>
    public static DetailPanel Stone { get; }

    /// <summary>One of the panels that have to be stretched least to cover a plate.</summary>
    /// <param name="length">In world units, like the width.</param>
    /// <param name="grain">How many times larger than a ship the hull is. Its panels grow with it, though not as fast.</param>
    public static DetailPanel Fit(float length, float width, PanelKind first, PanelKind last, int seed, float grain)
    {
        length /= MathF.Cbrt(grain);
        width /= MathF.Cbrt(grain);

        // A plate that is far larger than any panel takes a group of them, and on a giant so do most others.
        bool isGroup = last != PanelKind.Open && MathF.Max(length, width) * grain > LONGEST * 2;
        float shrink = MathF.Max(1, isGroup ? MathF.Max(length, width) / UNITS : MathF.Max(length, width * 2) / LONGEST);
        return (isGroup ? s_groups : s_all.Where(panel => panel.Kind >= first && panel.Kind <= last)).MinBy(panel =>
            Stretch(panel.Width, length / shrink) + Stretch(panel.Height, width / shrink) + 0.6f * Noise.Hash(panel.X, panel.Y, seed, 4));
    }

    /// <summary>A place on the bare panel, far from its edges.</summary>
    /// <param name="point">In world units.</param>
    public static Vector2 OnBare(Vector2 point)
    {
        return Bare.At(Fold(point.x, Bare.Width), Fold(point.y, Bare.Height));

        static float Fold(float place, int side) => 0.2f + 0.6f * MathF.Abs(1 - MathF.Abs(place / UNITS * SIZE / side) % 2);
    }

    /// <summary>Cuts across while a piece is long, since plates are longer than wide.</summary>
    public static void Split(DetailPanel whole, Random random, Func<DetailPanel, bool> isDone, Action<DetailPanel> add)
    {
        whole = whole with { Seed = random.Next(1000) };
        if (isDone(whole))
        {
            add(whole);
            return;
        }
        int cut = (int)((whole.IsLong ? whole.Width : whole.Height) * (0.35f + 0.3f * random.NextSingle())) & ~3;
        (DetailPanel first, DetailPanel second) = whole.IsLong
            ? (whole with { Width = cut }, whole with { X = whole.X + cut, Width = whole.Width - cut })
            : (whole with { Height = cut }, whole with { Y = whole.Y + cut, Height = whole.Height - cut });
        Split(first, random, isDone, add);
        Split(second, random, isDone, add);
    }

    private static float Stretch(int pixels, float units) => MathF.Abs(MathF.Log(pixels * UNITS / SIZE / units));
}
