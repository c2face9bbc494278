/*
 * Turns one sprite and a rectangle into quads or corners of a Geometry, in one colour. Simple adds
 * a single quad, Radial a fan of corners, and Bar hands over to Sliced. Sliced and Tiled pass
 * their pieces through Cut, which trims place and texture together. Fractions run from the bottom
 * left for both, so Part serves either.
 */
namespace Engine;

/// <summary>The ways in which a sprite covers a rectangle.</summary>
internal readonly struct SpriteShape(Atlas atlas, SpriteData sprite, Color color, Geometry into)
{
    private const float EIGHTH = 45;

    private readonly Rect m_uv = atlas.UvOf(sprite);

    public void Simple(Rect rect) => into.Quad(Padded(rect, StretchOf(rect)), m_uv, color);

    /// <param name="part">What is shown, in fractions of the rectangle.</param>
    public void Sliced(Rect rect, bool centre, Rect? part = null)
    {
        Vector2 scale = sprite.border == Vector4.zero ? StretchOf(rect) : Vector2.one * CornerScale(rect);
        Vector2 stretch = StretchOf(rect);
        // An axis without a border stretches whole, padding included, even when the other axis
        // keeps its corner scale.
        for (int axis = 0; axis < 2; axis++)
            scale[axis] = BorderOn(axis) > 0 ? scale[axis] : stretch[axis];

        Rect outer = Padded(rect, scale);
        Rect shown = part is { } cut ? Part(outer, cut) : outer;
        Vector4 border = sprite.border;
        ReadOnlySpan<float> xs = [outer.xMin, outer.xMin + border.x * scale.x, outer.xMax - border.z * scale.x, outer.xMax];
        ReadOnlySpan<float> ys = [outer.yMin, outer.yMin + border.y * scale.y, outer.yMax - border.w * scale.y, outer.yMax];
        // With an area 40 wide and borders of 10, the columns split at 0, 0.25, 0.75 and 1.
        // Without borders the outer columns have no width and Cut drops them.
        ReadOnlySpan<float> us = [0, border.x / sprite.area.width, 1 - border.z / sprite.area.width, 1];
        ReadOnlySpan<float> vs = [0, border.y / sprite.area.height, 1 - border.w / sprite.area.height, 1];
        into.Reserve((BorderOn(0) > 0 ? 3 : 1) * (BorderOn(1) > 0 ? 3 : 1));
        for (int cell = 0; cell < 9; cell++)
        {
            int x = cell % 3, y = cell / 3;
            // Cell 4 is the middle one. Without any border it is the only cell with a size, so
            // nothing is drawn when centre is false.
            if (centre || cell != 4)
                Cut(Rect.MinMax(xs[x], ys[y], xs[x + 1], ys[y + 1]), Part(m_uv, Rect.MinMax(us[x], vs[y], us[x + 1], vs[y + 1])), shown);
        }
    }

    public void Tiled(Rect rect)
    {
        // At least one unit a side, or a sprite of no size would keep the loops from advancing.
        var tile = Vector2.Max(sprite.area.size * atlas.pixelSize, Vector2.one);
        for (float y = rect.yMin; y < rect.yMax; y += tile.y)
        {
            for (float x = rect.xMin; x < rect.xMax; x += tile.x)
                Cut(new Rect(new Vector2(x, y), tile), m_uv, rect);
        }
    }

    /// <summary>A sprite with a border keeps both its ends and grows between them; a plain one is cut off.</summary>
    public void Bar(Rect rect, int axis, float amount, bool invert)
    {
        // An amount of 0.3 inverted starts at 0.7 and so covers the right or upper end.
        float from = invert ? 1 - amount : 0;
        Rect part = axis == 0 ? new Rect(from, 0, amount, 1) : new Rect(0, from, 1, amount);
        if (amount <= 0)
            return;
        if (BorderOn(axis) > 0)
            Sliced(Part(rect, part), true);
        else
            Sliced(rect, true, part);
    }

    /// <summary>
    /// A fan that opens with the clock: around the centre from the top, the middle of the lower edge, or the lower left corner.
    /// </summary>
    public void Radial(Rect rect, FillKind kind, float amount, bool invert)
    {
        (Vector2 hub, Vector2 reach, float start, float sweep) = kind switch
        {
            FillKind.Radial90 => (Vector2.zero, Vector2.one, 0, 90),
            FillKind.Radial180 => (new Vector2(0.5f, 0), new Vector2(0.5f, 1), -90, 180),
            _ => (Vector2.one / 2, Vector2.one / 2, 0, 360),
        };
        Rect outer = Padded(rect, StretchOf(rect));
        into.Reserve((int)(sweep / EIGHTH));
        // Steps of 45° land on each corner of the square, so the straight edge between two rim
        // points never cuts one off. At 0.4 of 360° the last piece runs from 135° to 144°.
        for (float done = 0; done < sweep * amount; done += EIGHTH)
        {
            // Corners go in by fours; the doubled hub makes a triangle of the quad.
            Corner(outer, hub);
            Corner(outer, hub);
            Corner(outer, Rim(done));
            Corner(outer, Rim(MathF.Min(done + EIGHTH, sweep * amount)));
        }

        Vector2 Rim(float degrees)
        {
            (float x, float y) = MathF.SinCos((start + (invert ? sweep - degrees : degrees)) * Mathf.DEG_TO_RAD);
            // Dividing by the longer side pushes the point from the circle out to the square: at
            // 30°, (0.5, 0.87) becomes (0.58, 1).
            return hub + Vector2.Scale(new Vector2(x, y) / MathF.Max(MathF.Abs(x), MathF.Abs(y)), reach);
        }
    }

    public static Rect Part(Rect whole, Rect fraction) =>
        new(whole.min + Vector2.Scale(whole.size, fraction.min), Vector2.Scale(whole.size, fraction.size));

    private float BorderOn(int axis) => sprite.border[axis] + sprite.border[axis + 2];

    private Vector2 StretchOf(Rect rect) => new(rect.width / sprite.size.x, rect.height / sprite.size.y);

    // One scale for both axes keeps a cut corner at 45°. A strip without a border above and below scales with its height,
    // which keeps its lean; and corners that don't fit shrink.
    private float CornerScale(Rect rect)
    {
        float scale = BorderOn(1) == 0 ? StretchOf(rect).y : BorderOn(0) == 0 ? StretchOf(rect).x : atlas.pixelSize;
        for (int axis = 0; axis < 2; axis++)
        {
            // Padding takes room too. Corners of 20 in a width of 15 bring the scale down to 0.75
            // at most.
            float corners = BorderOn(axis) + sprite.padding[axis] + sprite.padding[axis + 2];
            if (corners > 0)
                scale = MathF.Min(scale, rect.size[axis] / corners);
        }
        return scale;
    }

    private Rect Padded(Rect rect, Vector2 scale)
    {
        var padding = Vector4.Scale(sprite.padding, new Vector4(scale.x, scale.y, scale.x, scale.y));
        return Rect.MinMax(rect.xMin + padding.x, rect.yMin + padding.y, rect.xMax - padding.z, rect.yMax - padding.w);
    }

    private void Cut(Rect area, Rect uv, Rect within)
    {
        Vector2 min = Vector2.Max(area.min, within.min), size = Vector2.Min(area.max, within.max) - min;
        // Also keeps an area without width or height from reaching the divisions below.
        if (size.x <= 0 || size.y <= 0)
            return;
        var fraction = new Rect((min.x - area.x) / area.width, (min.y - area.y) / area.height, size.x / area.width, size.y / area.height);
        into.Quad(new Rect(min, size), Part(uv, fraction), color);
    }

    /// <summary>
    /// One fraction sets both place and texture point, so a fan uncovers the picture without
    /// squeezing it.
    /// </summary>
    private void Corner(Rect outer, Vector2 fraction) =>
        into.Corner(outer.min + Vector2.Scale(outer.size, fraction), m_uv.min + Vector2.Scale(m_uv.size, fraction), color);
}
