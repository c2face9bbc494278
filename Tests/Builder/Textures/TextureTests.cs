/*
 * Checks the drawn textures for visible seams. Effect shapes are sampled as functions over a quad
 * from -1 to 1, and the cube map is painted, decoded and compared where two faces touch.
 */
using Builder;

namespace Tests;

public sealed class TextureTests
{
    /// <summary>
    /// These repeat along x, so their left and right ends must match rather than fade out.
    /// </summary>
    private static readonly string[] s_bands = ["beam", "trail", "plasma", "lightning"];
    /// <summary>
    /// 41 points from -1 to 1 in steps of 0.05, both edges included.
    /// </summary>
    private static readonly float[] s_along = [.. Enumerable.Range(-20, 41).Select(i => i / 20f)];

    [Test]
    public void NoShapeShowsTheEdgeOfItsQuad([ValueSource(nameof(Names))] string name)
    {
        Func<float, float, float> density = EffectShapes.All[name].Density;
        bool isBand = s_bands.Contains(name);
        Assert.That(s_along.Max(t => MathF.Max(density(t, -1), density(t, 1))), Is.LessThan(0.01));
        Assert.That(s_along.Max(t => isBand ? MathF.Abs(density(-1, t) - density(1, t)) : MathF.Max(density(-1, t), density(1, t))),
            Is.LessThan(0.01));
        // Without this, a shape that is empty everywhere would pass.
        Assert.That(s_along.Max(x => s_along.Max(y => density(x, y))), Is.GreaterThan(0.5));
    }

    [Test]
    public void TheFacesOfACubeMeetAtTheirEdges()
    {
        Picture32 strip = Backend.codec.Decode(
            Painter.Cube(32, direction => new Color(0.5f + direction.y / 2, 0.5f + direction.x / 2, 0)))!;
        // Six faces of 32 rows stand below each other: right is face 0, top is face 2 and front is
        // face 4. Row 3 * 32 - 1 is thus the last of the top face.
        Color32 rightOfFront = strip[31, 4 * 32 + 5], leftOfRight = strip[0, 5], topOfFront = strip[9, 4 * 32],
            bottomOfTop = strip[9, 3 * 32 - 1];
        // The pixels lie half a pixel to either side of the edge, so their directions differ a
        // little and 5 of 255 is allowed.
        Assert.That(new int[] { rightOfFront.r, rightOfFront.g, topOfFront.r, topOfFront.g },
            Is.EqualTo(new int[] { leftOfRight.r, leftOfRight.g, bottomOfTop.r, bottomOfTop.g }).Within(5));
    }

    private static IEnumerable<string> Names() => EffectShapes.All.Keys;
}
