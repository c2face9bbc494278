/*
 * Checks shade that is baked into the alpha of vertex colours, using flat squares whose result can
 * be worked out by hand. Calculate changes the mesh it is given, so each test builds its meshes
 * first and reads their colours afterwards.
 */
using Builder;
using Vec = System.Numerics.Vector3;

namespace Tests;

public sealed class OcclusionBakerTests : EngineTest
{
    // Under an endless roof at height h, a ray of cosine c hits at h / c. The figures are the integral over c from 0.1 to 1.
    [TestCase(0.0011f, 102, 102)]
    [TestCase(0.25f, 141, 151)]
    [TestCase(0.5f, 187, 199)]
    [TestCase(1.1f, 255, 255)]
    public void TheLowerTheRoofTheDarkerTheFloor(float height, int least, int most)
    {
        Mesh floor = Square(1, 0);
        // The floor is baked as if it stood at y = 5. The roof then hangs height above it, while
        // the square at 4.9 lies behind the surface and must not darken it.
        OcclusionBaker.Calculate(floor, Vector3.up * 5, [Square(3, 5 + height), Square(3, 4.9f)]);
        Assert.That(floor.colors.Average(color => color.a), Is.InRange(least, most));
    }

    [Test]
    public void ColoursAreKeptAndAMeshWithoutThemIsWhite()
    {
        Mesh bare = Square(1, 0);
        Mesh painted = Square(1, 0);
        // One colour for four vertices does not fit the mesh, so it counts as having none.
        bare.colors = [new Color32(1, 2, 3, 4)];
        painted.colors = [.. Enumerable.Repeat(new Color32(1, 2, 3, 4), 4)];
        // The triangle 0, 0, 1 has no area and so no normal, and must not spoil the vertices it
        // shares.
        painted.SetTriangles([.. painted.GetTriangles(0), 0, 0, 1], 0);
        OcclusionBaker.Calculate(bare, Vector3.zero, []);
        OcclusionBaker.Calculate(painted, Vector3.zero, [painted]);
        Assert.That(bare.colors, Has.Length.EqualTo(4).And.All.EqualTo(new Color32(255, 255, 255, 255)));
        Assert.That(painted.colors, Is.All.EqualTo(new Color32(1, 2, 3, 255)));
    }

    [Test]
    public void RaysLeaveTheSurfaceAndFollowTheNormalWhenNoDrawFits()
    {
        var random = new Random(1);
        var rays = Enumerable.Range(0, 2000).Select(_ => OcclusionBaker.GetRandomDirection(Vec.UnitZ, random)).ToList();
        Assert.That(rays.Min(ray => ray.Z), Is.InRange(0.1f, 0.11f));
        // Cosines spread evenly from 0.1 to 1 average 0.55, and the sideways parts cancel out.
        Assert.That(Vec.Distance(rays.Aggregate(Vec.Add) / rays.Count, Vec.UnitZ * 0.55f), Is.LessThan(0.04f));
        Assert.That(OcclusionBaker.GetRandomDirection(Vec.UnitZ, new Stuck()), Is.EqualTo(Vec.UnitZ));
    }

    [Test]
    public void ATextureIsBlendedIntoTheColours()
    {
        var mesh = new Mesh { vertices = new Vector3[4], uvs = [new(0.25f, 0.75f), new(0.5f, 0.75f), new(1, 1), new(0, 0)] };
        // Rows run down while v runs up: (0.25, 0.75) is the centre of the red pixel, u = 0.5 lies
        // midway to the blue one, and (1, 1) is held at the blue one.
        OcclusionBaker.TextureToVertexColor(mesh, new Picture32(2, 2, [255, 0, 0, 255, 0, 0, 255, 0, .. new byte[8]]));
        Assert.That(mesh.colors,
            Is.EqualTo(new Color32[] { new(255, 0, 0, 255), new(127, 0, 127, 127), new(0, 0, 255, 0), new(0, 0, 0, 0) }));
    }

    private static Mesh Square(float half, float height)
    {
        var mesh = new Mesh
            { vertices = [new(-half, height, -half), new(-half, height, half), new(half, height, half), new(half, height, -half)] };
        mesh.SetTriangles([0, 1, 2, 0, 2, 3], 0);
        return mesh;
    }

    /// <summary>
    /// Draws that never change would keep a search for a fitting direction going forever, unless it
    /// gives up and takes the normal.
    /// </summary>
    private sealed class Stuck : Random
    {
        public override long NextInt64() => 0;
    }
}
