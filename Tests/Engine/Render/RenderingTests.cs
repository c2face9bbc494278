/*
 * Checks how a scene turns into draw calls: their order, culling, layers, uniform values, shader
 * variants, targets and uploads, and how faults are reported. Stage prepares a recording graphics
 * backend, a camera and a probe shader for each test. Cube adds a mesh whose material carries a
 * number in _Mark, and Marks runs one frame and returns those numbers in draw order, so a list
 * such as 1, 2, 3 states both what was drawn and when.
 */
namespace Tests;

public sealed class RenderingTests : EngineTest
{
    /// <summary>
    /// Some tests derive variants by replacing pieces of this text, and Replace does nothing when a
    /// piece is not found, so its wording has to stay in step with them. The 7 is the value _Mark
    /// has when nothing else sets it.
    /// </summary>
    private const string PROBE = """
        name Tests/Probe
        property _Mark 7
        #vertex
        void main() { }
        #fragment
        uniform float _Mark;
        uniform sampler2D _MainTex;
        void main() { }
        """;

    private RecordingGpu m_gpu = null!;
    private Camera m_camera = null!;
    private Shader m_shader = null!;

    /// <summary>
    /// NUnit by default runs all tests of a class on one instance, so the fields are filled anew
    /// here and nothing is carried over from the test before.
    /// </summary>
    [SetUp]
    public void Stage()
    {
        m_gpu = RecordingGpu.Install();
        m_camera = new SceneObject("camera").Add<Camera>();
        m_shader = new Shader(PROBE);
    }

    [Test]
    public void OpaqueThingsGoNearToFarThenBlendedOnesByQueueAndFarToNear()
    {
        // The cubes are made out of order so that creation order cannot give the right answer. 1
        // and 2 are opaque at z 4 and 9; 3, 4 and 5 share queue 3000 at z 20, 9 and 5; 6 is as
        // near as 5 but comes last because of its queue 3001.
        Cube(6, z: 5, queue: 3001);
        Cube(5, z: 5, queue: 3000);
        Cube(2, z: 9);
        Cube(3, z: 20, queue: 3000);
        Cube(1, z: 4);
        Cube(4, z: 9, queue: 3000);
        Assert.That(Marks(), Is.EqualTo(new[] { 1, 2, 3, 4, 5, 6 }));
    }

    [Test]
    public void ACameraDrawsOnlyWhatIsInViewAndOnItsLayers()
    {
        MeshRenderer ahead = Cube(1);
        MeshRenderer behind = Cube(2, z: -5);
        MeshRenderer elsewhere = Cube(3);
        elsewhere.obj.layer = 5;
        // The mask has every bit set but bit 5, so the third cube is left out although it stands
        // in view.
        m_camera.layers = ~(1 << 5);
        List<bool> changes = [];
        behind.visibleChanged += changes.Add;
        Assert.That(Marks(), Is.EqualTo(new[] { 1 }));

        m_camera.transform.eulerAngles = new Vector3(0, 180, 0);
        Assert.That(Marks(), Is.EqualTo(new[] { 2 }));
        behind.enabled = false;
        Assert.That(Marks(), Is.Empty);
        // The cube behind was out of view at first, which raised no event; turning the camera
        // raised true and disabling the renderer raised false.
        Assert.That((ahead.visible, changes), Is.EqualTo((false, new[] { true, false })));
    }

    /// <summary>
    /// One negative axis mirrors the mesh and reverses the winding of its triangles, so the other
    /// side has to be culled. Two negative axes amount to a half turn, which leaves the winding as
    /// it was.
    /// </summary>
    [TestCase(1, 1, ExpectedResult = CullMode.Back)]
    [TestCase(-1, 1, ExpectedResult = CullMode.Front)]
    [TestCase(-1, -1, ExpectedResult = CullMode.Back)]
    public CullMode AMirrorImageCullsTheOtherFaces(float x, float y)
    {
        Cube(1).transform.localScale = new Vector3(x, y, 1);
        return m_gpu.Frame().Single().State.cull;
    }

    [Test]
    public void AValueComesFromTheMaterialThenTheGlobalsThenTheShader()
    {
        MeshRenderer cube = Cube(0);
        // The material that Cube makes sets _Mark itself and would hide the other two sources, so
        // one without a value takes its place. Each step below then adds a source that outranks
        // the last: 7, 8, 9.
        cube.sharedMaterial = new Material(m_shader);
        Assert.That(Marks(), Is.EqualTo(new[] { 7 }));
        Shader.SetGlobal("_Mark", new Vector4(8, 0, 0, 0));
        Assert.That(Marks(), Is.EqualTo(new[] { 8 }));
        cube.sharedMaterial.Set("_Mark", 9);
        Assert.That(Marks(), Is.EqualTo(new[] { 9 }));
    }

    [Test]
    public void OnlyWhatAFireReachesIsDrawnAsLitByIt()
    {
        // Marked builds its materials from m_shader, so the variant with the fire uniforms has to
        // be in place before the cubes are made.
        m_shader = new Shader(PROBE.Replace("uniform float _Mark;", "uniform float _Mark;\nuniform vec4 e_Fire0, e_Fire1;"));
        Cube(1, z: 5);
        Cube(2, z: 20);
        Assert.That(Lit(), Is.Empty);

        // The light hangs 3 above the cube at z 5, within its range of 4, while the cube at z 20
        // is about 15 away. The second fire does the same for that cube.
        Fire(new Vector3(0, 3, 5));
        Assert.That(Lit(), Is.EqualTo(new[] { 1 }));
        Fire(new Vector3(0, 3, 20));
        Assert.That(Lit(), Is.EqualTo(new[] { 1, 2 }));

        // A lit draw is recognised by the define in its source, which shows that a different
        // variant of the shader was used.
        int[] Lit() => [.. m_gpu.Frame().Where(call => call.Source.Contains("#define FIRES")).Select(call => (int)call.Values["_Mark"][0])];

        static void Fire(Vector3 place)
        {
            Light light = new SceneObject("fire").Add<Light>();
            light.range = 4;
            light.transform.position = place;
        }
    }

    [Test]
    public void APrivateMaterialIsCopiedOnceAndGoesWithItsOwner()
    {
        MeshRenderer first = Cube(1);
        MeshRenderer second = Cube(0, z: 6);
        second.sharedMaterial = first.sharedMaterial;
        // Reading material gives the second cube a copy of the shared one, and reading it again
        // returns the same copy. What is set on it therefore leaves the first cube with mark 1 and
        // without SHINY.
        Material own = second.material!;
        own.Set("_Mark", 2);
        own.Keyword("SHINY", true);

        Assert.That(second.material, Is.SameAs(own));
        Assert.That(Marks(), Is.EqualTo(new[] { 1, 2 }));
        Assert.That(m_gpu.Calls.Select(call => call.Source.Contains("#define SHINY")), Is.EqualTo(new[] { false, true }));
        // The copy belongs to the renderer and goes with its object; the shared material is still
        // in use by the first cube and has to stay.
        EngineObject.DestroyNow(second.obj);
        Assert.That((own.exists, first.sharedMaterial!.exists), Is.EqualTo((false, true)));
    }

    [Test]
    public void CamerasDrawByDepthWithABlackoutBetweenThemAndATargetOfTheirOwn()
    {
        Cube(1).obj.layer = 13;
        Cube(3);
        m_camera.layers = 1;
        // Depth -1 puts this camera first. It sees only layer 13, so cube 1 goes into its 640 wide
        // target, followed by quad 2 from postRender while that target is still bound; then the
        // other camera draws cube 3 into the window, recorded as width 0.
        Camera background = new SceneObject("background").Add<Camera>();
        background.depth = -1;
        background.layers = 1 << 13;
        background.target = new RenderTexture(640, 360, 24, 4);
        background.postRender += _ => Draw.ScreenQuad(Marked(2));

        Assert.That(Marks(), Is.EqualTo(new[] { 1, 2, 3 }));
        Assert.That(m_gpu.Calls.Select(call => call.TargetWidth), Is.EqualTo(new[] { 640, 640, 0 }));
    }

    [Test]
    public void TheInterfaceIsDrawnAfterTheLastPassAndStraightIntoTheWindow()
    {
        Cube(1);
        Cube(2).obj.layer = 5;
        m_camera.layers = 1;
        m_camera.glow = 0.6f;
        Camera flat = new SceneObject("interface").Add<Camera>();
        flat.depth = 1;
        flat.layers = 1 << 5;
        flat.orthographic = true;

        // The first cube is drawn into a target as wide as the window, 1280. The glow then goes
        // down through 320, 160 and 80 and back up through 160 and 320. The first 0 is the last
        // pass into the window and the second 0 is the interface cube.
        Assert.That(m_gpu.Frame().Select(call => call.TargetWidth), Is.EqualTo(new[] { 1280, 320, 160, 80, 160, 320, 0, 0 }));
        Assert.That(m_gpu.Calls[^1].Values["_Mark"], Is.EqualTo(new[] { 2 }));
    }

    [Test]
    public void PointsGoToTheScreenAndBackAsTheProjectionHasThem([Values] bool orthographic)
    {
        m_camera.orthographic = orthographic;
        m_camera.viewport = new Rect(0.5f, 0, 0.5f, 1);
        m_camera.transform.position = new Vector3(3, 4, -9);
        m_camera.transform.eulerAngles = new Vector3(20, -15, 5);
        var point = new Vector3(1, 2, 3);
        Vector3 pixel = m_camera.WorldToScreen(point);
        Vector3 clip = m_camera.viewProjection.ProjectPoint(point);
        Ray ray = m_camera.ScreenRay(pixel);

        // The viewport is the right half of a 1280 by 720 window, so its centre is at 960, 360 and
        // its half size is 320 by 360. That turns clip coordinates from -1 to 1 into pixels.
        Assert.That(Vector2.Distance(pixel, new Vector2(960 + clip.x * 320, 360 + clip.y * 360)), Is.LessThan(0.01));
        Assert.That(Vector3.Distance(m_camera.ScreenToWorld(pixel), point), Is.LessThan(1e-3));
        // The cross product vanishes when the point lies on the line of the ray, however far along
        // it is, so this holds for both projections.
        Assert.That(Vector3.Cross(ray.direction, point - ray.origin).length, Is.LessThan(1e-3));
    }

    [Test]
    public void OnlyTheChangedRowsOfATextureAreSentAgain()
    {
        var texture = new Texture(4, 200);
        Cube(1).sharedMaterial!.mainTexture = texture;
        // The first frame puts the texture on the card; what was sent up to then is cleared so
        // that only the rows written below are counted.
        m_gpu.Frame();
        m_gpu.Updates.Clear();
        foreach (int row in new[] { 2, 150, 4 })
            texture.Write(1, row, 2, 1, [Color.red, Color.red]);
        m_gpu.Frame();
        m_gpu.Frame();
        // A row of 4 pixels takes 16 bytes. Rows 2 and 4 are close enough to go as one block of
        // three rows from byte 32, while row 150 goes alone. The second frame sends nothing more.
        Assert.That(m_gpu.Updates, Is.EquivalentTo(new[] { (2 * 16, 3 * 16), (150 * 16, 16) }));
    }

    [Test]
    public void AReloadedShaderDrawsAtOnceAndAFaultyOneLeavesTheLastGoodOne()
    {
        Cube(0).sharedMaterial = new Material(m_shader);
        m_gpu.Frame();
        var reader = AssetReader.For(AssetKind.Shader);
        // Counted after a frame, when the resources for drawing the cube exist; the same count at
        // the end shows that the reload left no old program behind.
        int things = m_gpu.Alive;
        reader.Reload(m_shader, PROBE.Replace("_Mark 7", "_Mark 8").Replace("{ }", "{ newer(); }"), "probe", new ContentReport());
        // This text is refused, and the frame below still draws with the 8 and the newer body of
        // the reload before it.
        Assert.That(() => reader.Reload(m_shader, "name half", "probe", new ContentReport()), Throws.TypeOf<InvalidDataException>());

        Assert.That(Marks(), Is.EqualTo(new[] { 8 }));
        Assert.That((m_gpu.Calls[0].Source.Contains("newer"), m_gpu.Alive), Is.EqualTo((true, things)));
    }

    [Test]
    public void TrianglesBeyondTheVerticesNeverReachTheDriver()
    {
        var broken = new Mesh { vertices = [Vector3.zero, Vector3.one] };
        // Index 2 is one past the last of the two vertices. The mesh is logged once and skipped,
        // and the other cube is still drawn in the same frame.
        broken.SetTriangles([0, 1, 2], 0);
        Cube(1).mesh = broken;
        Cube(2, z: 8);
        Assert.That(Marks(), Is.EqualTo(new[] { 2 }));
        Assert.That(TakeLogged(LogKind.Exception).Single(), Does.Contain("reach beyond its 2 vertices"));
    }

    [Test]
    public void TheFacesOfEveryShapeLookOutwards([ValueSource(typeof(Shapes), nameof(Shapes.names))] string name)
    {
        Mesh shape = Shapes.Named(name)!;
        var wound = new Mesh();
        wound.CopyFrom(shape);
        wound.RecalculateNormals();
        // Where stored and recalculated normals agree their dot product is near 1; a shape wound
        // inside out would bring the average below zero.
        Assert.That(shape.normals.Zip(wound.normals, Vector3.Dot).Average(), Is.GreaterThan(0.85));
    }

    [TestCase("name A\nblend glass\n#vertex\n#fragment", "line 2: \"glass\" is none of none, alpha")]
    [TestCase("name A\n#vertex", "\"#fragment\" part")]
    [TestCase("name A\nuniform vec4 _Hits[3];\n#vertex\n#fragment", "single values")]
    public void AFaultyShaderFileIsNamed(string text, string message) =>
        Assert.That(() => new Shader(text), Throws.TypeOf<InvalidDataException>().With.Message.Contains(message));

    private Material Marked(float mark, int queue = -1)
    {
        var material = new Material(m_shader) { renderQueue = queue };
        material.Set("_Mark", mark);
        return material;
    }

    /// <summary>
    /// The default z of 5 is in view of the camera as Stage leaves it, so a test moves a cube only
    /// when its place matters.
    /// </summary>
    private MeshRenderer Cube(float mark, float z = 5, int queue = -1)
    {
        MeshRenderer cube = new SceneObject("cube").Add<MeshRenderer>();
        cube.sharedMesh = Shapes.Named("cube");
        cube.sharedMaterial = Marked(mark, queue);
        cube.transform.position = new Vector3(0, 0, z);
        return cube;
    }

    /// <summary>
    /// Each use steps the engine by a frame, so anything changed since the last one takes effect
    /// first. A draw whose program lacks _Mark makes the lookup throw.
    /// </summary>
    private float[] Marks() => [.. m_gpu.Frame().Select(call => call.Values["_Mark"][0])];
}
