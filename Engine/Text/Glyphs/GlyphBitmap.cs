/*
 * Turns a glyph's outline into coverage values from 0 to 1. Draw collects the edges, Enclose sizes
 * the box around them, Accumulate notes where each edge changes the coverage, and a running sum
 * turns these changes into coverage, which Thicken can then widen. Fonts without a glyf table go
 * through Adopt, which copies a finished bitmap instead. The edge list and the array are reused,
 * so one instance holds one glyph at a time, until the next Draw.
 */
using System.Numerics;
using Point = System.Numerics.Vector2;

namespace Engine;

/// <summary>The exact coverage of one glyph, rows from the bottom, with a clear pixel all around.</summary>
internal sealed class GlyphBitmap
{
    private readonly List<Edge> m_edges = [];
    private float[] m_coverage = [];

    /// <summary>The lower left corner, in pixels from the pen on the baseline.</summary>
    public int left { get; private set; }
    public int bottom { get; private set; }
    public int width { get; private set; }
    public int height { get; private set; }
    /// <summary>
    /// The array is usually longer than the glyph needs, so only this part counts.
    /// </summary>
    public Span<float> coverage => m_coverage.AsSpan(0, width * height);

    /// <param name="shift">The part of a pixel by which the pen stands right of a whole one.</param>
    /// <param name="grow">Pixels by which the glyph is thickened on every side, for outlines and bold.</param>
    public void Draw(FontFace face, int character, float pixels, float shift, float grow)
    {
        m_edges.Clear();
        if (face.file.Table("glyf") == 0)
        {
            // Cubic outlines, which some system fonts have, are left to the backend.
            Adopt(Backend.codec.Rasterise(face.bytes, character, Mathf.RoundToInt(pixels * (face.ascent + face.descent))),
                (int)(pixels * face.ascent));
            return;
        }

        // Scaling comes first, so the shift stays in pixels.
        Matrix3x2 place = Matrix3x2.CreateScale(pixels / face.file.unitsPerEm) * Matrix3x2.CreateTranslation(shift, 0);
        OutlineReader.Read(face.file, face.GlyphOf(character), place, m_edges);
        Enclose(grow);
        var corner = new Point(left, bottom);
        foreach (Edge edge in m_edges)
            Accumulate(edge.from - corner, edge.to - corner);

        float sum = 0;
        // The sum isn't reset between rows: a closed outline rises as much as it falls within each
        // row, so it returns to zero by the row's end. The absolute value makes either direction
        // of the outline count as filled, and overlaps are cut to 1.
        foreach (ref float cell in coverage)
            cell = MathF.Min(MathF.Abs(sum += cell), 1);

        if (grow <= 0)
            return;
        // Must follow the sum, since it compares finished coverage and not changes.
        foreach (Edge edge in m_edges)
            Thicken(edge.from - corner, edge.to - corner, grow);
    }

    private void Adopt(Glyph? glyph, int ascent)
    {
        if (glyph is null)
        {
            Reserve(0, 0, 0, 0);
            return;
        }

        Reserve(glyph.left - 1, ascent - glyph.belowAscent - glyph.height - 1, glyph.width + 2, glyph.height + 2);
        for (int y = 0; y < glyph.height; y++)
        {
            // The source has its top row first. With a height of 10, its row 0 goes to row 10 and
            // its row 9 to row 1, which leaves rows 0 and 11 clear.
            for (int x = 0; x < glyph.width; x++)
                m_coverage[(glyph.height - y) * width + x + 1] = glyph.coverage[y * glyph.width + x] / 255f;
        }
    }

    private void Enclose(float grow)
    {
        if (m_edges.Count == 0)
        {
            Reserve(0, 0, 0, 0);
            return;
        }

        Point min = m_edges[0].from, max = min;
        // Looking at the ends alone is enough, as in a closed outline each start is also the end
        // of another edge.
        foreach (Edge edge in m_edges)
            (min, max) = (Point.Min(min, edge.to), Point.Max(max, edge.to));
        // Ink from 2.3 to 7.6 without growth gives x = 1 and 8 columns: pixels 2 to 7 and a clear
        // one on both sides.
        int x = (int)MathF.Floor(min.X - grow) - 1, y = (int)MathF.Floor(min.Y - grow) - 1;
        Reserve(x, y, (int)MathF.Ceiling(max.X + grow) + 1 - x, (int)MathF.Ceiling(max.Y + grow) + 1 - y);
    }

    private void Reserve(int x, int y, int columns, int rows)
    {
        left = x;
        bottom = y;
        width = columns;
        height = rows;
        // Keeps at least one cell beyond the box, even for an empty glyph; doubling makes new
        // arrays rarer.
        if (m_coverage.Length <= columns * rows)
            m_coverage = new float[2 * columns * rows + 1];
        coverage.Clear();
    }

    // Each cell takes the change of coverage that the edge causes there; a running sum along the rows gives the coverage itself.
    private void Accumulate(Point from, Point to)
    {
        float sign = MathF.Sign(to.Y - from.Y);
        if (sign == 0)
            return;
        // The edge now runs upward, as the loop over the rows needs; the sign keeps its direction.
        if (sign < 0)
            (from, to) = (to, from);

        float slope = (to.X - from.X) / (to.Y - from.Y);
        for (int row = (int)from.Y; row < to.Y; row++)
        {
            float low = MathF.Max(row, from.Y), high = MathF.Min(row + 1, to.Y);
            float a = from.X + (low - from.Y) * slope, b = from.X + (high - from.Y) * slope;
            AccumulateRow(row * width, MathF.Min(a, b), MathF.Max(a, b), sign * (high - low));
        }
    }

    private void AccumulateRow(int row, float start, float end, float rise)
    {
        // The first test lets a vertical edge on a whole x, where start equals end, still take its
        // one column.
        for (int column = (int)start; column == (int)start || column < end; column++)
        {
            float a = MathF.Max(start, column), b = MathF.Min(end, column + 1);
            float share = end > start ? rise * (b - a) / (end - start) : rise;
            float middle = (a + b) / 2 - column;
            // The part of the pixel right of the edge is covered at once, the rest from the next
            // pixel on. A vertical edge at 3.25 with a rise of 1 adds 0.75 to cell 3 and 0.25 to
            // cell 4, so the sum reads 0.75 and then 1.
            m_coverage[row + column] += share * (1 - middle);
            m_coverage[row + column + 1] += share * middle;
        }
    }

    private void Thicken(Point from, Point to, float grow)
    {
        Point min = Point.Min(from, to) - new Point(grow + 0.5f), max = Point.Max(from, to) + new Point(grow + 0.5f), along = to - from;
        // This is the squared length; the lower limit avoids dividing by zero for an edge without
        // length.
        float length = MathF.Max(along.LengthSquared(), 1e-9f);
        // The limits here and below leave the outermost pixels clear.
        for (int y = Math.Max((int)min.Y, 1); y <= max.Y && y < height - 1; y++)
        {
            for (int x = Math.Max((int)min.X, 1); x <= max.X && x < width - 1; x++)
            {
                Point toPixel = new Point(x + 0.5f, y + 0.5f) - from;
                float distance = (toPixel - along * Math.Clamp(Point.Dot(toPixel, along) / length, 0, 1)).Length();
                ref float cell = ref m_coverage[y * width + x];
                // Fades over one pixel around the grown border: with grow 1, a distance of 0.5
                // gives 1, 1 gives 0.5 and 1.5 gives 0. Taking the larger value keeps what is
                // already filled.
                cell = MathF.Max(cell, MathF.Min(grow + 0.5f - distance, 1));
            }
        }
    }
}
