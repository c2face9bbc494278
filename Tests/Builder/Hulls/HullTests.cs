/*
 * Builds ships from short recipes and measures the meshes: their symmetry, volume, shading,
 * anchors, signs and skins. Hull takes one recipe straight to a mesh in memory, while Build runs
 * the whole HullStep over several, so that grafts, skins, templates and faults can be seen among
 * the build's files. Sources numbers the recipes from 0, and other recipes and file names refer to
 * them by that number. Places in a recipe are in halves of the ship's length, so a length of 4
 * doubles them and a length of 2 leaves them as they are.
 */
using Builder;

namespace Tests;

public sealed class HullTests : EngineTest
{
    private const string BODY = """<body outline="0 1, 1 1, 1 -1, 0 -1" rings="-1 0.2 0.2 0.2, 1 0.1 0.1 0.1" cell="0.5"/>""";

    [Test]
    public void AHullIsSymmetricalButForWhatStandsOnOneSide()
    {
        Mesh mesh = Hull($"""<hull length="4">{BODY}<nozzle at="0.5 0 -1" radius="0.1"/>""" +
            $"""<gun at="0 0.3 0"/><gun side="left" at="0.9 0 0"/></hull>""");
        // At length 4 the nozzle at 0.5 0 -1 lands at 1 0 -2 and is mirrored to -1. The gun on the
        // middle line stays single, and the one with a side stands on the left alone, at -0.9 * 2
        // = -1.8.
        Assert.That(mesh.anchors.Select(anchor => (anchor.kind, anchor.position)), Is.EquivalentTo(new (string, Vector3)[]
        {
            ("nozzle", new(1, 0, -2)), ("nozzle", new(-1, 0, -2)), ("muzzle", new(0, 0.6f, 1)), ("muzzle", new(-1.8f, 0, 1)),
        }));

        // The band holds the body's flanks and leaves out the middle gun, the nozzles at 0.8 to
        // 1.2 and the left gun. The set compares exactly, so each twin must have precisely the
        // opposite x.
        var body = mesh.vertices.Where(point => MathF.Abs(point.x) is > 0.1f and < 0.7f).ToHashSet();
        Assert.That(body.Where(point => !body.Contains(point with { x = -point.x })), Is.Empty);
    }

    // By the divergence theorem: faces turned the wrong way, or holes, would change the sum.
    [TestCase(BODY, 1.49f)]
    [TestCase("""<body at="0.6 0 0" outline="0 1, 1 1, 1 -1, 0 -1" rings="-1 0.2 0.2 0.2, 1 0.2 0.2 0.2"/>""", 5.12f)]
    [TestCase("""<wing ribs="0.1 0 0.5 -0.5 0.2, 1.1 0 0.5 -0.5 0.2"/>""", 2.15f)]
    [TestCase("""<hoop radius="0.5" depth="0.2" thickness="0.1" parts="16" turn="90 0 0"/>""", 0.41f)]
    [TestCase("""<block at="0.5 0 0" size="0.5 0.5 0.5" taper="1" around="3"/>""", 3f)]
    [TestCase("""<horn sides="4" points="0.5 0 -1 0.25, 0.5 0 0 0.25, 0.5 0 1 0.25"/>""", 4f)]
    [TestCase("""<horn sides="4" cuts="6" points="0 0 0 0.05, 0 1 0 0.05, 0 1.7 0.7 0.05, 0 1.7 1.7 0.05"/>""", 0.121f)]
    [TestCase("""<orb radius="0.5"/>""", 3.95f)]
    public void EveryPartIsClosedAndFacesOutwards(string part, float volume)
    {
        // These settings keep surface detail out of the sum, so the volume is nearly that of the
        // bare part. The straight horn, for example, has a square section of 2 * 0.5 * 0.5 = 0.5
        // and a length of 4, which gives 2, and 4 with its mirrored twin.
        Mesh mesh = Hull($"""<hull length="4" plateHeight="0.001" sunk="0">{part.Replace("<body", "<body greebles=\"0\"")}</hull>""");
        // A closed mesh has the same sum wherever it stands. The shift moves it off the origin,
        // since a hole in a plane through the origin would add 0 and go unnoticed.
        IEnumerable<Vector3[]> faces = mesh.GetTriangles(0).Select(index => mesh.vertices[index] + Vector3.one).Chunk(3);
        // Each face spans a tetrahedron with the origin, whose signed volume is a sixth of this
        // product.
        Assert.That(faces.Sum(face => Vector3.Dot(face[0], Vector3.Cross(face[1], face[2])) / 6), Is.EqualTo(volume).Within(3).Percent);
    }

    [Test]
    public void RecessesAreDarkAndTwoBuildsGiveTheSameBytes()
    {
        // Doubled by the length, the lower block's top is at 0.1 and the upper block spans 0.18 to
        // 0.38, wider than the lower one. This leaves a narrow gap of 0.08 that has to come out
        // dark.
        const string RECIPE = """<hull length="4"><block size="1 0.1 1" taper="1"/>""" +
            """<block at="0 0.14 0" size="1.4 0.1 1.4" taper="1"/></hull>""";
        Mesh mesh = Hull(RECIPE);
        // Upward faces only, split at 0.3: the upper block's open top goes to true and the covered
        // top below it to false.
        ILookup<bool, (Vector3 First, Vector3 Second, Color32 Third)> corners = mesh.vertices.Zip(mesh.normals, mesh.colors)
            .Where(corner => corner.Second.y > 0.9f)
            .ToLookup(corner => corner.First.y > 0.3f);
        Assert.That(corners[true].Select(corner => corner.Third.a), Is.Not.Empty.And.All.EqualTo(255));
        Assert.That(corners[false].Select(corner => corner.Third.a), Is.Not.Empty.And.All.InRange(102, 130));
        Assert.That(MeshFile.Write(Hull(RECIPE)), Is.EqualTo(MeshFile.Write(mesh)));
    }

    [Test]
    public void APirateIsSewnFromTheHalvesOfTwoShipsWithoutTheirTrim()
    {
        // Recipe 0 takes the right half of recipe 1 and the left half of recipe 2. Their nozzles
        // stand at 0.3 and 0.7, so the anchors show which half came from which ship.
        ContentBuild build = Build(
            """<hull length="2"><graft hull="1" half="right"/><graft hull="2" half="left"/></hull>""",
            $"""<hull>{BODY}<nozzle at="0.3 0 0"/><orb trim="true" at="0 0 1.5"/></hull>""",
            $"""<hull>{BODY}<nozzle at="0.7 0 0"/></hull>""");
        Mesh pirate = MeshFile.Read(build.Find("ships/0.mesh")!.Bytes);
        Assert.That(pirate.anchors.Select(anchor => anchor.position.x), Is.EqualTo(new[] { 0.3f, -0.7f }));
        // The orb at 1.5 is trim; had it come along, the mesh would reach past this limit.
        Assert.That(pirate.bounds.max.z, Is.LessThan(1.1f));
    }

    [Test]
    public void TrimIsNeitherHitNorFires()
    {
        const string TRIM = """<horn trim="true" points="0 0 1 0.05, 0 0 1.5 0.05"/><gun trim="true" at="0 0 1"/>""";
        Mesh plain = Hull($"<hull>{BODY}</hull>");
        Mesh trimmed = Hull($"<hull>{BODY}{TRIM}</hull>");
        // Trim is still drawn, so the mesh itself does get longer.
        Assert.That(trimmed.bounds.max.z, Is.GreaterThan(plain.bounds.max.z + 0.5f));
        // The "solid" pair keeps the bounds without trim, and no muzzle comes from the trimmed
        // gun. A hull without trim has no such pair, as the anchors in the symmetry test show.
        Assert.That(trimmed.anchors, Is.EqualTo(new MeshAnchor[] { new("solid", plain.bounds.min, 0), new("solid", plain.bounds.max, 0) }));
    }

    // A bar right of the middle, as one sees it from outside: towards the bow on the right flank, towards the stern on the left.
    [TestCase("", 1, -1, TestName = "A sign reads the same on both flanks")]
    [TestCase("""<block side="right" at="0.5 -0.5 0" size="0.1 1 1.2" taper="1"/>""", 0, -1, TestName = "A sign never hides")]
    [TestCase("""<horn side="right" points="0.5 0 -0.5 0.1, 0.5 0 0.5 0.1"/>""", 0, -1, TestName = "No sign stands behind a tusk")]
    public void SignsAreRead(string before, int right, int left)
    {
        // Both strokes of the emblem lie at x = 0.5, right of its middle, so a mirrored sign would
        // shift to the wrong end of the flank.
        Mesh mesh = Hull("""<hull length="2" sunk="0" emblem="0.5 -1 0.5 1, 0.5 0 0.5 1">""" +
            $"""<body outline="0 1, 1 1, 1 -1, 0 -1" rings="-0.4 0.3 0.3 0.3, 0.4 0.3 0.3 0.3" cell="1" greebles="0"/>{before}</hull>""");
        Assert.That(new[] { TowardsBow(1), TowardsBow(-1) }, Is.EqualTo(new[] { right, left }));

        // Gives 1 for a sign towards the bow, -1 towards the stern and 0 where the flank has none,
        // since DefaultIfEmpty makes the average of nothing 0.
        int TowardsBow(int side) => MathF.Sign(mesh.vertices.Where((point, i) => point.x * side > 0.3f && mesh.uvs2[i].x == Sign.GLOSS)
            .Select(point => point.z).DefaultIfEmpty().Average());
    }

    [Test]
    public void TwoThinFinsBearASignOnTheirOuterSides()
    {
        const string FINS = """<wing ribs="0.3 0 0.5 -0.5 0.02, 0.5 0.8 0.5 -0.5 0.02"/>""";
        Mesh mesh = Hull($"""<hull length="2" sunk="0" emblem="0 -1 0 1, -1 0 1 0">{FINS}</hull>""");
        IEnumerable<(int Side, int Facing)> signs = Enumerable.Range(0, mesh.vertices.Length).Where(i => mesh.uvs2[i].x == Sign.GLOSS)
            .Select(i => (MathF.Sign(mesh.vertices[i].x), MathF.Sign(mesh.normals[i].x)));
        // The side and the facing must have the same sign. A pair such as (1, -1) would be a sign
        // on the inner face, turned to the other fin.
        Assert.That(signs.Distinct(), Is.EquivalentTo(new[] { (1, 1), (-1, -1) }));
    }

    [Test]
    public void SkinsRepaintAndAddPartsWithoutTouchingTheShipOrEachOther()
    {
        // The first skin adds a gun and keeps the red, the second changes only the colour. Skins
        // count from 1 in the names of their meshes.
        ContentBuild build = Build("""<hull base="#FF0000"><orb tone="base"/><skin><gun/></skin><skin base="#0000FF"/></hull>""");
        Mesh own = Read("0");
        Mesh armed = Read("0_skin1");
        Mesh blue = Read("0_skin2");
        Assert.That(new[] { own, armed, blue }.Select(mesh => mesh.anchors.Count), Is.EqualTo(new[] { 0, 1, 0 }));
        Assert.That(new[] { own, armed, blue }.Select(mesh => ((Color)mesh.colors[0]).ToHex()),
            Is.EqualTo(new[] { "FF0000", "FF0000", "0000FF" }));
        // Repainting must not move a single vertex.
        Assert.That(blue.vertices, Is.EqualTo(own.vertices));

        Mesh Read(string name) => MeshFile.Read(build.Find($"ships/{name}.mesh")!.Bytes);
    }

    [Test]
    public void WhatHasAnEngineGetsATemplateUnlessOneIsWritten()
    {
        // The step isn't run yet, because the handwritten template has to be there before it.
        ContentBuild build = Sources("""<hull engine="2"><orb/><skin/><skin engine="5"/></hull>""", "<hull><orb/></hull>");
        build.Emit("ships/models/0_skin1.xml", "by hand");
        new HullStep().Run(build);
        Assert.That(build.Report.lines, Is.Empty);
        // The first skin's template stays as written. The second skin replaces the ship's engine 2
        // with its own 5, and the hull without an engine gets no template.
        Assert.That(build.Files("ships/models").Select(file => file.Text),
            Is.EquivalentTo(new[] { """<ship hull="0" engine="2"/>""", "by hand", """<ship hull="0_skin2" engine="5"/>""" }));
    }

    [TestCase("<skin><gun lenght='1'/></skin>", "did you mean \"length\"?")]
    [TestCase("<nozle/>", "a hull has no part \"nozle\"; did you mean \"nozzle\"?")]
    [TestCase("<gun lenght='1'/>", "did you mean \"length\"?")]
    [TestCase("<wing ribs='0 0 1 0 0.1, 1 0 1'/>", "ribs needs two or more groups \"x y front back thickness\"")]
    [TestCase("<skin emblem='0 1 0 -1 0.5'/>", "emblem needs two or more groups \"x y x y\"")]
    [TestCase("<graft hull='0'/>", "\"0\" is grafted onto itself")]
    public void AFaultIsNamedWithItsLineAndNothingIsBuilt(string part, string message)
    {
        ContentBuild build = Build($"<hull>\n{part}</hull>");
        // Single also fails when one mistake leads to a second message.
        Assert.That(build.Report.lines.Single(), Does.StartWith("Content/ships/0.hull(2): error").And.Contain(message));
        Assert.That(build.Find("ships/0.mesh"), Is.Null);
    }

    private static ContentBuild Sources(params string[] recipes) =>
        new(recipes.Select((text, i) => SourceFile.FromText($"ships/{i}.hull", text)));

    private static ContentBuild Build(params string[] recipes)
    {
        ContentBuild build = Sources(recipes);
        new HullStep().Run(build);
        return build;
    }

    private static Mesh Hull(string recipe)
    {
        ContentBuild build = Sources(recipe);
        var hull = new HullRecipe(Recipe.ReadAll(build, ".hull").Single(), _ => null);
        // Checked before the mesh is built, so a mistake in a test's recipe shows as its message
        // and not as a wrong measurement later.
        Assert.That(build.Report.lines, Is.Empty);
        return hull.Build(hull.Looks[0]);
    }
}
