/*
 * Read finds a glyph's data and either walks its contours or, for a glyph built of others, calls
 * itself for each part with a combined matrix. Contours are unpacked into flags and points, placed
 * in pixels, and cut into edges that are appended to the caller's list. The byte position runs on
 * through flags, x steps and y steps, so these must be read in that order.
 */
using System.Numerics;
using Point = System.Numerics.Vector2;

namespace Engine;

/// <summary>A straight piece of a glyph's outline.</summary>
internal readonly record struct Edge(Point from, Point to);

/// <summary>Turns the quadratic outlines of a TrueType font into straight edges.</summary>
internal static class OutlineReader
{
    private const int ON_CURVE = 1, SHORT_X = 2, SHORT_Y = 4, REPEATED = 8, SAME_X = 16, SAME_Y = 32;
    private const int WORD_OFFSETS = 1, ONE_SCALE = 8, MORE_PARTS = 32, TWO_SCALES = 64, MATRIX = 128;
    /// <summary>
    /// Bounds the recursion, which a glyph that contains itself would otherwise never leave.
    /// </summary>
    private const int MAX_NESTING = 6;

    /// <summary>Appends the edges of a glyph, mapped by <paramref name="place"/> from font units to pixels.</summary>
    public static void Read(FontFile file, int glyph, Matrix3x2 place, List<Edge> into, int nesting = 0)
    {
        int start = Locate(file, glyph);
        // A glyph ends where the next begins, so equal offsets mean one without an outline, such
        // as a space.
        if (start == Locate(file, glyph + 1) || nesting > MAX_NESTING)
            return;
        // A negative contour count marks a glyph made of parts, and 0 adds nothing. The data
        // follows a header of 10 bytes.
        if (file.I16(start) < 0)
            ReadParts(file, start + 10, place, into, nesting);
        else if (file.I16(start) > 0)
            ReadContours(file, start + 10, file.I16(start), place, into);
    }

    private static int Locate(FontFile file, int glyph)
    {
        int index = file.Table("loca");
        bool wide = file.I16(file.Table("head") + 50) != 0;
        // The narrow index stores half the offset: an entry of 100 means 200 bytes into the table.
        return file.Table("glyf") + (wide ? file.I32(index + 4 * glyph) : 2 * file.U16(index + 2 * glyph));
    }

    private static void ReadParts(FontFile file, int at, Matrix3x2 place, List<Edge> into, int nesting)
    {
        // MORE_PARTS is set at the start only to enter the loop; after that, each part's own flags
        // say whether another follows.
        for (int flags = MORE_PARTS; (flags & MORE_PARTS) != 0;)
        {
            flags = file.U16(at);
            int glyph = file.U16(at + 2);
            bool words = (flags & WORD_OFFSETS) != 0;
            Matrix3x2 part = words
                ? Matrix3x2.CreateTranslation(file.I16(at + 4), file.I16(at + 6))
                : Matrix3x2.CreateTranslation((sbyte)file.U8(at + 4), (sbyte)file.U8(at + 5));
            at += words ? 8 : 6;

            if ((flags & ONE_SCALE) != 0)
            {
                part.M11 = part.M22 = Factor();
            }
            else if ((flags & TWO_SCALES) != 0)
            {
                part.M11 = Factor();
                part.M22 = Factor();
            }
            else if ((flags & MATRIX) != 0)
            {
                part.M11 = Factor();
                part.M12 = Factor();
                part.M21 = Factor();
                part.M22 = Factor();
            }
            // The part's matrix stands first, so a point is scaled and shifted within the glyph
            // before it is placed in pixels.
            Read(file, glyph, part * place, into, nesting + 1);
        }

        // Reads a fixed-point number, 16384 being 1 and 8192 a half, and steps past it. Each call
        // moves the position, so the factors must be assigned in file order.
        float Factor() => file.I16((at += 2) - 2) / 16384f;
    }

    private static void ReadContours(FontFile file, int ends, int contours, Matrix3x2 place, List<Edge> into)
    {
        int at = ends + 2 * contours;
        // The last contour's end is the index of the last point, so one more is the number of
        // points.
        byte[] flags = new byte[file.U16(at - 2) + 1];
        at += 2 + file.U16(at);
        // A repeated flag is followed by a count of further copies: a count of 3 fills 4 points.
        // The check on the length stops a run that is too long.
        for (int i = 0; i < flags.Length;)
        {
            byte flag = file.U8(at++);
            for (int copies = (flag & REPEATED) != 0 ? file.U8(at++) : 0; copies >= 0 && i < flags.Length; copies--)
                flags[i++] = flag;
        }

        var points = new Point[flags.Length];
        for (int i = 0, x = 0; i < points.Length; i++)
            points[i].X = x += Step(file, ref at, flags[i], SHORT_X, SAME_X);
        // The x steps of all points come before the first y step, so a point can be transformed
        // only in this second pass.
        for (int i = 0, y = 0; i < points.Length; i++)
            points[i] = Point.Transform(new Point(points[i].X, y += Step(file, ref at, flags[i], SHORT_Y, SAME_Y)), place);

        for (int contour = 0, first = 0; contour < contours; contour++)
        {
            // With ends 3 and 7, the contours take points 0 to 3 and 4 to 7.
            int count = file.U16(ends + 2 * contour) + 1 - first;
            AddContour(points.AsSpan(first, count), flags.AsSpan(first, count), into);
            first += count;
        }
    }

    private static int Step(FontFile file, ref int at, int flag, int isShort, int isSame)
    {
        // In a one-byte step the second flag is the sign; otherwise it means no change. So a byte
        // of 5 gives 5 or -5, and a step without the short flag is 0 or a signed 16-bit number.
        if ((flag & isShort) != 0)
            return (flag & isSame) != 0 ? file.U8(at++) : -file.U8(at++);
        return (flag & isSame) != 0 ? 0 : file.I16((at += 2) - 2);
    }

    private static void AddContour(ReadOnlySpan<Point> points, ReadOnlySpan<byte> flags, List<Edge> into)
    {
        for (int i = 0; i < points.Length; i++)
        {
            // The indices wrap around, which closes the contour.
            int before = (i + points.Length - 1) % points.Length, after = (i + 1) % points.Length;
            bool afterOnCurve = (flags[after] & ON_CURVE) != 0;
            if ((flags[i] & ON_CURVE) != 0)
            {
                // If a control point follows, nothing is added here, because that point adds the
                // whole curve, this end included.
                if (afterOnCurve)
                    into.Add(new Edge(points[i], points[after]));
                continue;
            }

            // Between two control points the curve passes through their middle.
            Point from = (flags[before] & ON_CURVE) != 0 ? points[before] : (points[before] + points[i]) / 2;
            AddCurve(from, points[i], afterOnCurve ? points[after] : (points[i] + points[after]) / 2, into);
        }
    }

    private static void AddCurve(Point from, Point control, Point to, List<Edge> into)
    {
        // The length measures how far the curve bends, in pixels: 0 gives 1 piece, 4 gives 6. This
        // many pieces keep the edges within 0.04 pixels of the curve.
        int pieces = 1 + (int)(2.5f * MathF.Sqrt((from - 2 * control + to).Length()));
        Point last = from;
        for (int i = 1; i <= pieces; i++)
        {
            float t = (float)i / pieces;
            // The last piece ends exactly on the given point, so rounding leaves no gap before the
            // next edge.
            Point next = i == pieces ? to : Point.Lerp(Point.Lerp(from, control, t), Point.Lerp(control, to, t), t);
            into.Add(new Edge(last, next));
            last = next;
        }
    }
}
