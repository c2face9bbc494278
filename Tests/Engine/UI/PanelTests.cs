/*
 * Tests what panels, labels, pictures and sprites hand to the graphics card, and the tweens that
 * move objects. Record installs a RecordingGpu before each test; its Frame runs one frame and
 * returns the draw calls, whose vertices, values and uploads the tests inspect. Geometry tests
 * skip the recorder and read the widget's own vertices after Frames. The glyph page is shared by
 * all labels, so two tests fill it on purpose to force a fresh start.
 */
namespace Tests;

public sealed class PanelTests : WidgetTest
{
    private const string ROWS =
        "<scroll name='list' size='400 300'><box h='60' repeat='30'><picture inset='0'/><label text='Row {n}'/></box></scroll>";

    private RecordingGpu m_gpu = null!;

    [SetUp]
    public void Record() => m_gpu = RecordingGpu.Install();

    [Test]
    public void PicturesAndTextsOfOneTextureShareADrawAndScrollWithoutAnUpload()
    {
        ShowRows();
        Assert.That(m_gpu.Frame(), Has.Count.EqualTo(1));

        // The first frame had to upload the rows. Clearing the list leaves only what scrolling
        // itself causes.
        m_gpu.Updates.Clear();
        The<ScrollView>("list").SetVertical(0.37f);
        // 0.37 lies between both ends, so the list fades at its top and bottom alike. Single also
        // proves that scrolling hasn't split the draw.
        Assert.That(m_gpu.Frame().Single().Values["e_ClipFade"], Is.EqualTo(new[] { 0, 75, 0, 75 }));
        Assert.That(m_gpu.Updates, Is.Empty);
    }

    [Test]
    public void ATextKeepsItsLettersWhenTheGlyphPageFillsUp()
    {
        Show("<label name='a' text='Ox' size='40'/>");
        int[] before = Ink();
        // Asks for ever larger letters until the version changes, the sign that the page was full
        // and has been begun anew. The label's own letters are gone from it at that moment.
        for (int version = GlyphPage.version, pixels = 300; version == GlyphPage.version; pixels++)
            GlyphPage.Get(Font.regular.face, 'W', pixels, 0, 0);
        // Equal sums mean that the label has fetched its letters again. Two positive values are
        // demanded as well, because two empty results would also be equal.
        Assert.That(Ink(), Is.EqualTo(before).And.Length.EqualTo(2).And.All.Positive);

        int[] Ink()
        {
            // The frame has to come before the page is read, since it is what puts missing letters
            // back on the page.
            Vertex[] corners = m_gpu.Frame().Single().Vertices;
            Texture page = GlyphPage.texture;
            Color32[] texels = GlyphPage.texture.Read();
            // For each quad, turns its uv corners into a rectangle of texels and sums their alpha.
            // Texels lie row after row, so a row's slice starts at y * page.width.
            return
            [
                .. from quad in corners.Chunk(4)
                let xs = quad.Select(corner => Mathf.RoundToInt(corner.uv.x * page.width))
                let ys = quad.Select(corner => Mathf.RoundToInt(corner.uv.y * page.height))
                select Enumerable.Range(ys.Min(), ys.Max() - ys.Min())
                    .Sum(y => texels[(y * page.width + xs.Min())..(y * page.width + xs.Max())].Sum(texel => texel.a)),
            ];
        }
    }

    [Test]
    public void NothingOfAnEarlierGlyphIsLeftAboveOneOfAFullPageBegunAnew()
    {
        for (int version = GlyphPage.version, pixels = 300; version == GlyphPage.version; pixels++)
            GlyphPage.Get(Font.regular.face, 'W', pixels, 0, 0);

        PlacedGlyph glyph = GlyphPage.Get(Font.regular.face, 'x', 21, 0, 0);
        Texture page = GlyphPage.texture;
        // The index of the first texel in the row just past the glyph's upper edge. That whole row
        // must be clear, or remains of the large letters could bleed into the glyph when it is
        // filtered.
        int above = Mathf.RoundToInt(glyph.uv.yMax * page.height) * page.width;
        Assert.That(page.Read()[above..(above + page.width)].Sum(static texel => texel.a), Is.Zero);
    }

    [Test]
    public void APageIsThereBeforeItsLargePicturesWhichFadeInOnceTheyAreDecoded()
    {
        Rendering.picturesMayBeLate = true;
        using var decoded = new ManualResetEventSlim();
        // The first function waits for the event, so the test decides when decoding ends. Until
        // decoded.Set the picture has no pixels to show.
        var pixels = new Deferred<DecodedPicture>(() =>
        {
            decoded.Wait();
            return new DecodedPicture(new Picture32(800, 600));
        }, () => new DecodedPicture(new Picture32(800, 600)), "late.jpg");
        Show("<picture name='late' size='800 600'/><label text='x'/>");
        The<Picture>("late").mainTexture = new Texture(new LatePicture(800, 600, pixels));
        Assert.That(m_gpu.Frame().Single().Vertices, Has.Length.EqualTo(4), "the text alone");

        decoded.Set();
        // Reading the value makes sure the decoded picture is there before the next frame, which
        // must then begin the fade and neither skip it nor show nothing.
        Assert.That(pixels.value, Is.Not.Null);
        Assert.That(Opacity(), Is.InRange(1, 254));
        Seconds(1);
        Assert.That(Opacity(), Is.EqualTo(255));

        // Each call draws a frame. The picture comes first in the markup, so its corner is the
        // first vertex of the first call.
        int Opacity() => m_gpu.Frame()[0].Vertices[0].color.a;
    }

    [Test]
    public void ASteadyFrameAllocatesNothing()
    {
        // The recorder builds lists of calls and would count as garbage itself, so the null
        // backend takes its place.
        Backend.UseNull();
        ShowRows();
        // With the pointer over the list, finding what it hits is part of the measured frames.
        MoveTo(PixelOf("list"));

        Assert.That(Allocation.Of(() => Frames(20)), Is.Zero);
    }

    [Test]
    public void ColoursOfFormAndBoxReachTheVerticesWithoutAnotherWrap()
    {
        Show("<box name='box' color='#FF0000'><label name='text' text='x' alpha='0.5'/></box>");
        int wraps = 0;
        The<Label>("text").processed += () => wraps++;
        The<Widget>("box").form = new Owner();
        Vertex corner = m_gpu.Frame().Single().Vertices[0];
        // Alpha is 0.5 from the label times 0.5 from the owner's finalColor, 0.25 * 255 = 64
        // rounded. The saturation of 0.25 travels in uv2.x, and no wrap may have happened for any
        // of it.
        Assert.That((corner.color, corner.uv2.x, wraps), Is.EqualTo((new Color32(255, 0, 0, 64), 0.25f, 0)));
    }

    [Test]
    public void AWidgetKeepsAPlaceInTheOrderForAMesh()
    {
        Show("<label name='under' text='a'/><box name='mesh' is='PlaceKeeper'/>" +
            "<panel><label name='inner' text='b'/></panel><label name='over' text='c'/>");
        // The mesh gets a queue number of its own, so the labels before and after it can't merge
        // into one draw across it.
        Assert.That(new[] { "under", "mesh", "inner", "over" }.Select(name => The<Widget>(name).drawCall!.renderQueue),
            Is.EqualTo(new[] { 3000, 3001, 3002, 3003 }));
        The<Widget>("mesh").enabled = false;
        Frames();
        Assert.That(The<Widget>("mesh").drawCall, Is.Null);
    }

    /// <summary>
    /// The atlas scale of 0.5 halves all sizes: the padding of -20 reaches out by 10 to -110, and
    /// the left corner of 60 takes 30, up to -80. At width 15 everything shrinks by half again,
    /// padding included: -7.5 - 5 = -12.5, then corners of 15 and 5. A half-filled bar ends at 0
    /// and keeps its end of 10.
    /// </summary>
    [TestCase(SpriteKind.Sliced, 200, "-110 -80 90 100", TestName = "corners keep their size and the shadow reaches out")]
    [TestCase(SpriteKind.Sliced, 15, "-12.5 2.5 7.5", TestName = "corners that don't fit shrink")]
    [TestCase(SpriteKind.Filled, 200, "-110 -80 -10 0", TestName = "a bar keeps its end")]
    public void SpritesAreSliced(SpriteKind kind, int width, string edges)
    {
        Show($"<sprite name='x' size='{width} 100' kind='{kind}' fillAmount='0.5'/>");
        var data = new SpriteData
            { name = "plate", area = new Rect(0, 0, 128, 128), border = new Vector4(60, 20, 20, 20), padding = new Vector4(-20, 0, 0, 0) };
        Sprite sprite = The<Sprite>("x");
        sprite.atlas = new Atlas(new Texture(128, 128), 0.5f, [data]);
        sprite.spriteName = "plate";
        Frames();
        Assert.That(string.Join(' ', sprite.geometry!.vertices.Select(vertex => vertex.x).Distinct().Order()), Is.EqualTo(edges));
    }

    [TestCase(0.25f, false, 50, 50)]
    [TestCase(0.25f, true, -50, 50)]
    public void ARingFillsFromTheTop(float amount, bool invert, float x, float y)
    {
        Show($"<sprite name='x' is='CanvasImage' size='100' fill='Radial360' fillAmount='{amount}' invert='{invert}'/>");
        The<CanvasImage>("x").sprite = new SpriteAsset(Texture.white);
        Frames();
        // The default bounds are a point at the origin, which is also the ring's centre, so they
        // add nothing to the covered area.
        Bounds covered = default;
        foreach (Vector3 vertex in The<Sprite>("x").geometry!.vertices)
            covered.Encapsulate(vertex);
        // A quarter covers 0 to 50 on both axes. Its centre at 25, doubled, is the outer corner,
        // and inverting mirrors it to the left.
        Assert.That(Vector2.Distance(covered.center * 2, new Vector2(x, y)), Is.LessThan(0.01));
    }

    [TestCase(TweenStyle.Once, 1.5f, 100, 1)]
    [TestCase(TweenStyle.Loop, 1.5f, 25, 0)]
    [TestCase(TweenStyle.PingPong, 1.5f, 75, 0)]
    [TestCase(TweenStyle.Once, 0.2f, 0, 0)]
    public void ATweenRunsAfterItsDelayEvenInAPause(TweenStyle style, float seconds, float x, int ends)
    {
        // Tweens must run on unscaled time, or none of them would move here.
        Time.scale = 0;
        var tween = TweenPosition.Begin(new SceneObject("moved"), 1, Vector3.right * 100);
        tween.style = style;
        tween.delay = 0.25f;
        // Counts down from the expected number of endings, so zero at the end means neither too
        // few nor too many. After 1.5 seconds less the delay, 1.25 runs have passed: a loop stands
        // at 25, a ping-pong on its way back at 75.
        tween.finished += () => ends--;
        Seconds(seconds);
        Assert.That(tween.value.x, Is.EqualTo(x).Within(2));
        Assert.That(ends, Is.Zero);
    }

    private void ShowRows()
    {
        Show(ROWS);
        Root.All<Picture>().ForEach(picture => picture.mainTexture = Texture.gray);
        // Lets the new textures settle, so that the callers measure a steady state.
        Frames(2);
    }

    private sealed class PlaceKeeper : Widget
    {
        public override bool ownDrawCall => true;
    }

    private sealed class Owner : IWidgetOwner
    {
        public Color color { get; set; }
        /// <summary>
        /// Unlike color, this is what the widgets below are multiplied with; its alpha gives the
        /// half that the colour test expects.
        /// </summary>
        public Color finalColor => new(1, 1, 1, 0.5f);
        public float finalSaturation => 0.25f;
    }
}
