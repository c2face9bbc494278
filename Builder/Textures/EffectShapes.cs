/*
 * Defines each effect texture as a function from a place to a density, found by name in All.
 * Radius and Atan2 turn the place into polar terms, Falloff and Bell shape the edges, and Noise
 * breaks them up. Noise that follows an angle or a band is sampled through Round, so that both
 * ends meet. The functions keep no state of their own, so pixels can be computed in any order.
 * Results may exceed 1, as in the middle of a star.
 */
using static System.MathF;

namespace Builder;

/// <summary>
/// The white shapes that effects are made of; only their alpha varies. Bands run along x and repeat there without a seam.
/// </summary>
public static class EffectShapes
{
    /// <summary>By name: pixels a side, and the density at x and y from -1 to 1.</summary>
    public static IReadOnlyDictionary<string, (int Size, Func<float, float, float> Density)> All { get; } =
        new Dictionary<string, (int, Func<float, float, float>)>
        {
            // Round things.
            ["glow"] = (128, (x, y) => Falloff(Radius(x, y), 2.4f)),
            ["disc"] = (128, (x, y) => Noise.Step(1, 0.72f, Radius(x, y))),
            ["star"] = (256, Star),
            ["flash"] = (256, Flash),
            ["ring"] = (256, (x, y) => Ring(x, y, 0.13f) * (0.65f + 0.5f * Noise.Layers(Round(Atan2(y, x), 3, Radius(x, y) * 3), 4))),
            ["shock"] = (512, Shock),
            ["circle"] = (256, (x, y) => Ring(x, y, 0.025f)),
            ["swirl"] = (256, Swirl),
            ["slash"] = (256, Slash),
            ["jaw"] = (256, Jaw),
            ["puff"] = (256, (x, y) => Puff(x, y, 0)),
            ["puffs"] = (512, (x, y) => Puff(Abs(x) * 2 - 1, Abs(y) * 2 - 1, (x < 0 ? 1 : 2) + (y < 0 ? 0 : 2))), // frames="2 2"

            // Small things.
            ["spark"] = (64, (x, y) => Falloff(Radius(x, y * 3), 1.1f) * Noise.Step(-1, 0.9f, x)),
            ["streak"] = (256, (x, y) => Falloff(x, 2.2f) * Exp(-y * y * 260)),
            ["shard"] = (64, (x, y) => Noise.Step(1, 0.85f, Abs(x) + Abs(y + x * 0.3f) * 2.6f)),
            ["plus"] = (64, (x, y) => Noise.Step(0.3f, 0.18f, Min(Abs(x), Abs(y))) * Noise.Step(0.9f, 0.78f, Max(Abs(x), Abs(y)))),
            ["chevron"] = (64, (x, y) => Noise.Step(0.34f, 0.22f, Abs(y + Abs(x) - 0.4f)) * Noise.Step(0.9f, 0.78f, Abs(x))),
            ["hexagon"] = (128, Hexagon),

            // Bands.
            ["dash"] = (64, (x, y) => Noise.Step(0.5f, 0.42f, Abs(x)) * Noise.Step(0.9f, 0.5f, Abs(y))),
            ["beam"] = (128, (x, y) => Falloff(y, 3.2f) * (0.8f + 0.2f * Noise.Value(Round(x * PI, 3.2f, y * 2)))),
            ["trail"] = (256, (x, y) => Falloff(y, 1.4f) * (0.45f + 0.75f * Noise.Layers(Round(x * PI, 1.4f, y * 1.5f), 5, 4))),
            ["plasma"] = (256, (x, y) => Falloff(y, 1.2f) * (0.2f + 1.3f * Pow(Noise.Veins(Round(x * PI, 1.2f, y * 2.5f), 4, 7), 2))),
            ["lightning"] = (256, (x, y) => Max(Bolt(x, y, 1), Bolt(x, y, 9) * 0.55f)),
            ["flame"] = (256, Flame),
        };

    private static float Radius(float x, float y) => Sqrt(x * x + y * y);

    /// <summary>
    /// Is 1 at distance 0 and 0 from distance 1 on; 0.5 with power 2 gives 0.25. Without Max, a
    /// negative base with a fractional power would give NaN.
    /// </summary>
    private static float Falloff(float distance, float power) => Pow(Max(0, 1 - Abs(distance)), power);

    /// <summary>
    /// At a distance of one width, 1/e or about 0.37 is left. The width must not be 0.
    /// </summary>
    private static float Bell(float distance, float width) => Exp(-distance * distance / (width * width));

    /// <summary>A point on a circle in the noise, which so has no seam.</summary>
    private static Vector3 Round(float angle, float radius, float depth) => new(Cos(angle) * radius, Sin(angle) * radius, depth);

    private static float Ring(float x, float y, float innerWidth)
    {
        // The ring peaks at radius 0.88. Outwards it always falls off within a few hundredths, so
        // that nothing is cut off at the texture's edge; only the inner side varies in width.
        float beyond = Radius(x, y) - 0.88f;
        return Bell(beyond, beyond > 0 ? 0.025f : innerWidth);
    }

    private static float Shock(float x, float y)
    {
        float rays = Noise.Layers(Round(Atan2(y, x), 9, Radius(x, y) * 1.5f), 4, 3);
        // A thin ring, plus a second one that reaches further inwards where the rays are strong:
        // its inner width grows from 0.1 to 0.4 as rays goes from 0 to 1.
        return Ring(x, y, 0.03f) * (0.35f + 0.7f * rays) + Ring(x, y, 0.1f + 0.3f * rays * rays) * rays * 0.45f;
    }

    /// <summary>A stroke that runs clockwise round the middle: its tip is at the top, and it thins out behind.</summary>
    private static float Slash(float x, float y)
    {
        // The share of the stroke behind its tip: 0 at x = 0, y = 1, then 0.44 at x = -1 and 0.87
        // at y = -1. It ends at 3.6 radians, about 206 degrees. The other value is the depth below
        // the outer rim.
        float behind = (Atan2(x, -y) + PI) % (2 * PI) / 3.6f, inside = 0.94f - Radius(x, y);
        if (behind >= 1 || inside < 0)
            return 0;

        // Swells over the first 6 percent and then thins out to nothing. As it is 0 at the very
        // tip, the division below needs its lower limit.
        float width = 0.3f * (1 - behind) * Noise.Step(0, 0.06f, behind);
        return Pow(Max(0, 1 - inside / Max(width, 1e-4f)), 1.4f) * Noise.Step(0, 0.02f, inside) * (1 - behind);
    }

    /// <summary>The upper half of a bite, its teeth to the middle.</summary>
    private static float Jaw(float x, float y)
    {
        const int TEETH = 9;
        float along = Atan2(x, -y) / 1.45f, inside = 0.94f - Radius(x, y);
        if (Abs(along) >= 1 || inside < 0)
            return 0;

        // A triangle wave that runs through nine teeth, 0 between them and 1 at each point. Along
        // = 0 gives 4.5 % 1 = 0.5 and so a full tooth in the middle, where the root below also
        // makes it longest, 0.4.
        float tooth = 1 - Abs((along + 1) / 2 * TEETH % 1 * 2 - 1);
        float length = (0.06f + 0.34f * tooth) * Sqrt(1 - along * along);
        return Noise.Step(length, length * 0.75f, inside) * Noise.Step(0, 0.02f, inside) * (0.5f + 0.5f * Falloff(inside * 2, 1));
    }

    private static float Star(float x, float y)
    {
        // The same place turned by 45 degrees, for the weaker diagonal rays.
        float u = (x + y) * 0.707f, v = (x - y) * 0.707f;
        return Falloff(Radius(x, y), 5) * 1.6f + Ray(x, y) + Ray(y, x) + 0.35f * (Ray(u, v) + Ray(v, u));

        static float Ray(float along, float across) => Falloff(along, 3) * Bell(across, 0.012f + 0.03f * Falloff(along, 1)) * 0.9f;
    }

    /// <summary>
    /// With a depth of 0 the noise depends on the angle alone, which makes the rays run straight
    /// out from the middle.
    /// </summary>
    private static float Flash(float x, float y) =>
        Falloff(Radius(x, y), 4) + Falloff(Radius(x, y), 2) * Pow(Noise.Layers(Round(Atan2(y, x), 6, 0), 3, 2), 3) * 1.6f;

    private static float Swirl(float x, float y)
    {
        float radius = Radius(x, y);
        // The root of the radius is added to the angle, which bends the arms into spirals, most
        // sharply near the middle.
        float arms = Noise.Layers(Round(Atan2(y, x) + Sqrt(radius) * 5, 2.2f, radius), 4, 5);
        return Noise.Step(0.35f, 0.85f, arms) * Noise.Step(1, 0.5f, radius) * Noise.Step(0.05f, 0.35f, radius);
    }

    private static float Puff(float x, float y, int take)
    {
        float radius = Radius(x, y);
        // Each take lies 5.3 deeper in the noise, so the four frames of "puffs" differ.
        var point = new Vector3(x * 1.6f, y * 1.6f, 10.6f + take * 5.3f);
        // Reaches 0 before radius 1, so a puff doesn't spill into the neighbouring frame.
        float fade = Noise.Step(0.98f, 0.78f, radius);
        float body = (1.25f - radius * 1.25f) * (0.25f + 1.2f * Noise.Layers(point * 2.1f, 5, 30));
        return Mathf.Clamp01(body + (Noise.Veins(point * 1.5f, 5, 11) - 0.5f) * 0.5f * fade) * fade;
    }

    private static float Hexagon(float x, float y)
    {
        // Equal along a hexagon's outline. The bright rim at 0.95 lies 0.72 from the middle along
        // x and 0.83 along y, so it stays inside the texture.
        float distance = Max(Abs(x) * 0.5f + Abs(y) * 0.866f, Abs(x)) / 0.76f;
        return Max(Bell(distance - 0.95f, 0.07f), distance < 0.95f ? 0.25f * distance : 0);
    }

    private static float Bolt(float x, float y, int seed)
    {
        // Distance from a jagged line that noise moves up and down around y = 0. The seed selects
        // another line, and below a narrow core gets a wide, faint halo.
        float off = y - (Noise.Layers(Round(x * PI, 1.6f, 0), 5, seed) - 0.5f) * 2;
        return (Bell(off, 0.035f) + Bell(off, 0.22f) * 0.3f) * Noise.Step(1, 0.8f, Abs(y));
    }

    /// <summary>
    /// From the nozzle at the left to the tip at the right, with shock diamonds. The margin keeps it from wrapping round to the tip.
    /// </summary>
    private static float Flame(float x, float y)
    {
        float along = (x + 1) / 2;
        // The width shrinks from 0.42 at the nozzle to 0.08 at the tip. The first 5 percent stay
        // empty, and the power brings the tip to 0.
        float body = Bell(y, (0.62f - 0.5f * along) * 0.67f) * Pow(1 - along, 1.3f) * Noise.Step(0.05f, 0.11f, along);
        // The cosine repeats about every 0.24 of the length, which makes four diamonds that fade
        // towards the tip.
        return body * (1 + 0.5f * Cos(along * 26) * Exp(-along * 3.2f)) * Noise.Step(1, 0.8f, Abs(y));
    }
}
