/*
 * Paints the texture in two passes over shared maps. Fill first cuts each panel into sheets, and
 * Beat writes height, tone and wear for every pixel of a sheet, with Relief and Rivet giving the
 * shapes. ColorAt then turns the finished maps into colours. It looks at the heights around a
 * pixel, across panels too, so no colour may be computed before all panels are filled. Randomness
 * comes from the panels' seeds, which keeps the result the same on each run.
 */
namespace Builder;

/// <summary>
/// The detail of all hulls: <see cref="HullPanels"/> of a few sheets each, made from a map of heights. Red is the tone of paint and gloss,
/// 0.5 being neutral and more than 0.75 bare metal; green and blue say how the surface leans along u and v, likewise.
/// </summary>
public sealed class HullDetail
{
    public const string PATH = "textures/hull_detail.png";

    private const int SIZE = HullPanels.SIZE, SHEET = 72, REACH = 5, RIVETS = 9, RIVET_STEP = 26;
    private const float STEEPNESS = 0.3f;

    /// <summary>
    /// Repeated entries are weights: 8 of 11 quiet sheets stay plain, against 4 of 9 worked ones.
    /// </summary>
    private static readonly Work[] s_quiet =
    [
        Work.None, Work.None, Work.None, Work.None, Work.None, Work.None, Work.None, Work.None, Work.Frame, Work.Slots, Work.Print,
    ];
    private static readonly Work[] s_worked =
        [Work.None, Work.None, Work.None, Work.None, Work.Frame, Work.Hatch, Work.Slats, Work.Slots, Work.Print];

    /// <summary>
    /// Indexed by x, then y. Panels are filled in parallel without locks, which works because they
    /// don't overlap and each pixel belongs to one sheet.
    /// </summary>
    private readonly float[,] m_heights = new float[SIZE, SIZE], m_tones = new float[SIZE, SIZE], m_wear = new float[SIZE, SIZE];

    private enum Work { None, Frame, Hatch, Slats, Slots, Print, Pipes, Stone }

    public static byte[] Paint()
    {
        var detail = new HullDetail();
        Parallel.ForEach(HullPanels.All, detail.Fill);
        return Painter.Pixels(SIZE, SIZE, detail.ColorAt);
    }

    private void Fill(DetailPanel panel)
    {
        var random = new Random(panel.Seed);
        // Has to come first: the bare panel is of the quiet kind and would otherwise be cut into
        // sheets.
        if (panel == HullPanels.Bare)
            Beat(panel, panel, Work.None);
        else if (panel.Kind is PanelKind.Open or PanelKind.Stone)
            Beat(panel, panel, panel.Kind == PanelKind.Open ? Work.Pipes : Work.Stone);
        else
            HullPanels.Split(panel, random, IsSheet, sheet => Beat(panel, sheet, Choose(sheet)));

        // Small pieces are always done, larger ones with a chance of one in four, so even a whole
        // panel may stay a single sheet.
        bool IsSheet(DetailPanel piece) => Math.Min(piece.Width, piece.Height) < SHEET || random.Next(4) == 0;

        Work Choose(DetailPanel sheet)
        {
            Work[] works = panel.Kind == PanelKind.Worked ? s_worked : s_quiet;
            return sheet is { Width: < 40 } or { Height: < 34 } ? Work.None : works[random.Next(works.Length)];
        }
    }

    private void Beat(DetailPanel panel, DetailPanel sheet, Work work)
    {
        float shade = 0.9f + 0.2f * Noise.Hash(sheet.Seed, 0, 0, 1), level = Noise.Hash(sheet.Seed, 1, 0, 1) > 0.7f ? 1.5f : 0;
        for (int i = 0; i < sheet.Width * sheet.Height; i++)
        {
            (int y, int x) = Math.DivRem(i, sheet.Width);
            int left = sheet.X + x, top = sheet.Y + y;
            // Border counts from the panel and edge from the sheet, both 0 on the outermost pixel.
            // Two pixels of border form the gap, the same inset that DetailPanel.At skips; a seam
            // takes one pixel from each sheet.
            int border = Border(panel, left - panel.X, top - panel.Y), edge = Border(sheet, x, y);
            (float height, float tone) = border < 2 ? (-5, 0.55f) : edge < 1 && border > 3 ? (-3, 0.62f) : Relief(sheet, work, x, y, edge);
            m_heights[left, top] = border < 2 ? height : height + level + Rivet(panel, left - panel.X, top - panel.Y);
            m_tones[left, top] = tone * shade * (0.86f + 0.14f * Noise.Step(3, 24, border));
            // Added to the noise that chips paint in ColorAt: -1 rules chips out, and up to 0.17
            // favours them near the border.
            m_wear[left, top] = panel == HullPanels.Bare || panel.Kind == PanelKind.Stone ? -1 : 0.17f * Noise.Step(11, 2, border);
        }
    }

    private static int Border(DetailPanel piece, int x, int y) =>
        Math.Min(Math.Min(x, y), Math.Min(piece.Width - 1 - x, piece.Height - 1 - y));

    private static (float Height, float Tone) Relief(DetailPanel sheet, Work work, int x, int y, int edge)
    {
        // How deep inside a box that leaves a margin.
        float inside = edge - Math.Min(sheet.Width, sheet.Height) * 0.2f;
        switch (work)
        {
            case Work.Frame:
                return inside is > 0 and < 2 ? (-3, 0.7f) : (0, inside > 0 ? 0.92f : 1);
            case Work.Hatch:
                bool isHandle = Math.Abs(x - sheet.Width / 2) < 8 && Math.Abs(y - sheet.Height * 2 / 3) < 3;
                return inside <= 0 ? (0, 1) : inside < 3 ? (-3, 0.55f) : isHandle ? (-1, 0.45f) : (2, 1.06f);
            case Work.Slats:
                // Each slat is a ramp of 10 pixels, from -4 up to 1.4, that grows lighter as it
                // rises.
                return inside <= 0 ? (0, 1) : inside < 2 ? (-3, 0.5f) : (-4 + x % 10 * 0.6f, 0.3f + x % 10 * 0.05f);
            case Work.Slots:
                return inside > 0 && x % 16 > 5 && Math.Abs(y - sheet.Height / 2) < 7 ? (-4, 0.3f) : (0, 1);
            case Work.Print:
                // Too small to read, it tells how large the ship is.
                int column = x - 10;
                int row = y - 10;
                // Three lines, 5 pixels apart and 3 high, of cells 3 pixels wide. The hash leaves
                // some cells blank, like gaps between words.
                bool isInk = column is >= 0 and < 36 && row is >= 0 and < 15 && row % 5 < 3
                    && Noise.Hash(column / 3, row / 5, sheet.Seed, 6) > 0.3f;
                return (0, isInk ? 0.45f : 1);
            case Work.Pipes:
                // Pipes with a radius of 8 lie 18 pixels apart along x. Cells of 30 by 36 pixels
                // with a hash above 0.5 hold a box instead, which covers exactly two pipes.
                float pipe = y % 18 - 9, box = Noise.Hash(x / 30, y / 36, sheet.Seed, 3);
                return edge < 7 ? (0, 1)
                    : box <= 0.5f ? (MathF.Sqrt(MathF.Max(0, 64 - pipe * pipe)) - 7, MathF.Abs(pipe) > 7 ? 0.3f : 0.75f)
                    : x % 30 < 2 || y % 36 < 2 ? (-5, 0.3f)
                    : (box * 8 - 4, 0.5f + box * 0.4f);
            case Work.Stone:
                var point = new Vector3(x, y, 0);
                float crag = Noise.Layers(point * 0.022f, 5, 31), crack = Noise.Veins(point * 0.012f, 2, 37);
                float depth = Noise.Step(0.8f, 0.95f, crack);
                return (crag * 22 - depth * 5, 0.75f + 0.5f * crag - 0.35f * depth);
            default:
                return (0, 1);
        }
    }

    /// <summary>A row of round heads along the border of every other panel, spaced so that the last stands in the corner.</summary>
    private static float Rivet(DetailPanel panel, int x, int y)
    {
        // FromHead alone would place heads all over the panel; the limit on Border leaves only the
        // outer row.
        if (panel.Seed % 2 == 0 || panel.Kind == PanelKind.Stone || Border(panel, x, y) > RIVETS * 2)
            return 0;
        float across = FromHead(x, panel.Width), down = FromHead(y, panel.Height);
        // Flat on top up to a squared distance of 5, and gone at 11, about 3.3 pixels from the
        // centre.
        return Math.Clamp((11 - across * across - down * down) * 0.5f, 0, 3);

        static float FromHead(int place, int side)
        {
            // Rounds the number of gaps so that they fill the side evenly. A side of 130 has room
            // for 112 / 26, so 4 gaps of 28, with heads at 9, 37, 65, 93 and 121. The clamp makes
            // places beyond the row measure from its end.
            float room = side - RIVETS * 2, count = MathF.Max(1, MathF.Round(room / RIVET_STEP)), beside = (place - RIVETS) / room * count;
            return (beside - MathF.Round(Math.Clamp(beside, 0, count))) * room / count;
        }
    }

    private Color ColorAt(int x, int y)
    {
        // Noise on a doughnut has no seam.
        float u = x * MathF.Tau / SIZE, v = y * MathF.Tau / SIZE;
        var point = new Vector3((2 + MathF.Cos(u)) * MathF.Cos(v), (2 + MathF.Cos(u)) * MathF.Sin(v), MathF.Sin(u));
        float stains = Noise.Layers(point * 2.2f, 5, 3), streaks = Noise.Layers(point * 9, 4, 9), grain = Noise.Layers(point * 16, 3, 21);

        // What stands out is rubbed bright, what lies deep gathers dirt.
        float height = HeightAt(x, y), above = height - Enumerable.Range(0, 8).Average(i => HeightAround(x, y, i * MathF.Tau / 8));
        float tone = m_tones[x, y] * (0.9f + 0.2f * stains + 0.16f * streaks) * (1 - 0.4f * Mathf.Clamp01(-above * 0.3f))
            + 0.2f * Mathf.Clamp01(above * 0.4f);
        // Grooves deeper than 2 keep their dirt and never chip.
        float chip = height < -2 ? 0 : Noise.Step(0.7f, 0.74f, grain * 0.6f + stains * 0.4f + m_wear[x, y]);
        // Paint is held to 0.7, below the 0.75 where bare metal begins, and chips blend towards
        // 0.9. The second difference is taken the other way round because v runs against y, as in
        // DetailPanel.At.
        return new Color(Mathf.Lerp(MathF.Min(tone / 2, 0.7f), 0.9f, chip), Lean(HeightAt(x - 1, y) - HeightAt(x + 1, y)),
            Lean(HeightAt(x, y + 1) - HeightAt(x, y - 1)));
    }

    private static float Lean(float fall) => (128 + 127 * Math.Clamp(fall * STEEPNESS, -1, 1)) / 255;

    private float HeightAround(int x, int y, float angle) =>
        HeightAt(x + (int)(MathF.Cos(angle) * REACH), y + (int)(MathF.Sin(angle) * REACH));

    /// <summary>
    /// The mask wraps places at the edges, -1 to 1023, so slopes continue across the seam. It needs
    /// SIZE to be a power of two.
    /// </summary>
    private float HeightAt(int x, int y) => m_heights[x & SIZE - 1, y & SIZE - 1];
}
