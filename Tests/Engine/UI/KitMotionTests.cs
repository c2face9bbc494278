/*
 * Runs the kit's animated and blurred elements frame by frame and judges them by the draw calls
 * that a RecordingGpu has caught. Record loads the game content and installs the recorder before
 * each test, so markup can name kit sprites. A test then shows its markup, advances time with
 * m_gpu.Frame or Run, and reads Drawn, the vertices of the latest frame. Colours tell the elements
 * apart, which is why the sprites are pure red, green or white.
 */
namespace Tests;

/// <summary>What the kit moves and blurs by itself, seen in what reaches the graphics card.</summary>
public sealed class KitMotionTests : WidgetTest
{
    private RecordingGpu m_gpu = null!;

    /// <summary>
    /// Calls with a TargetWidth other than 0 are left out, so passes into an intermediate target
    /// don't count as shown. The query is lazy and reads m_gpu.Calls anew at each use.
    /// </summary>
    private IEnumerable<Vertex> Drawn => m_gpu.Calls.Where(call => call.TargetWidth == 0).SelectMany(call => call.Vertices);

    [SetUp]
    public void Record()
    {
        GameContent.Load();
        m_gpu = RecordingGpu.Install();
    }

    [Test]
    public void FrostBlursWhatLiesBehindItAndNotWhatStandsOnIt()
    {
        Show("<sprite sprite='kit/white' color='#FF0000'/><frost name='frost'/><sprite sprite='kit/white' color='#00FF00'/>");
        List<RecordingGpu.Call> calls = m_gpu.Frame();
        int behind = calls.FindIndex(call => call.Vertices[0].color is { r: 255, g: 0 });
        int onTop = calls.FindIndex(call => call.Vertices[0].color is { r: 0, g: 255 });
        // CopiesAfter holds how many calls had been made at each copy. A single entry of behind +
        // 1 means one copy, taken right after the red sprite and before the green one.
        Assert.That(m_gpu.CopiesAfter, Is.EqualTo(new[] { behind + 1 }));
        Assert.That((onTop > behind, calls[onTop].TargetWidth), Is.EqualTo((true, 0)));

        The<Widget>("frost").obj.SetActive(false);
        m_gpu.Frame();
        Assert.That(m_gpu.CopiesAfter, Is.Empty);
    }

    /// <summary>
    /// Opaque frost in software lets the red sprite be drawn in 2 of 8 frames. Frost at half
    /// opacity shows what is behind it, and a hardware device doesn't save, so both draw it in all
    /// 8.
    /// </summary>
    [TestCase(true, 1, 2)]
    [TestCase(true, 0.5f, 8)]
    [TestCase(false, 1, 8)]
    public void InSoftwareWhatOpaqueFrostHidesIsDrawnOnlyNowAndThen(bool software, float opacity, int timesInEightFrames)
    {
        m_gpu.software = software;
        Show("<sprite sprite='kit/white' color='#FF0000'/><frost name='frost'/><sprite sprite='kit/white' color='#00FF00'/>");
        The<Widget>("frost").opacity = opacity;
        // The spread runs Shown eight times in order, and each run draws a frame.
        List<(bool Behind, bool OnTop)> frames = [.. Enumerable.Range(0, 8).Select(_ => Shown())];
        Assert.That((frames.Count(frame => frame.Behind), frames.Count(frame => frame.OnTop)), Is.EqualTo((timesInEightFrames, 8)));

        // With the frost gone, the very next frame must have the red sprite again, whatever the
        // point in the saving rhythm.
        The<Widget>("frost").obj.SetActive(false);
        Assert.That(Shown(), Is.EqualTo((true, true)));

        (bool Behind, bool OnTop) Shown()
        {
            m_gpu.Frame();
            return (Drawn.Any(corner => corner.color is { r: 255, g: 0 }), Drawn.Any(corner => corner.color is { r: 0, g: 255 }));
        }
    }

    [Test]
    public void EntriesComeInTurnEachTimeTheListAppearsWhileTheirPlacesStand()
    {
        Show("<column name='list'><Entrance between='0.1' from='0 -16'/>" +
            "<sprite name='entry' sprite='kit/white' size='20' repeat='12'/></column>");
        string place = PlaceOf("entry");
        for (int round = 0; round < 2; round++)
        {
            // 0.17 seconds make 10 frames. Entries start at 0 and 0.1 seconds, the third not
            // before 0.2, so two are visible and the earlier one is further along.
            Run(0.17f);
            Assert.That(Alphas(), Has.Length.EqualTo(2).And.Ordered.Descending.And.Unique);
            // A steady gap of 0.1 would start the twelfth entry only at 1.1 seconds, yet all are
            // opaque after 55 frames, about 0.92 seconds. A long list therefore has to come in
            // faster than its gap says.
            Run(0.75f);
            Assert.That(Alphas(), Has.Length.EqualTo(12).And.All.EqualTo(255));

            // Switching the list off and on starts the entrance again, and the second round proves
            // it. The offset of -16 must not show in the place that layout reports.
            The<Widget>("list").obj.SetActive(false);
            The<Widget>("list").obj.SetActive(true);
            m_gpu.Frame();
            Assert.That(PlaceOf("entry"), Is.EqualTo(place));
        }

        int[] Alphas() => [.. Drawn.Chunk(4).Select(quad => (int)quad[0].color.a)];
    }

    [Test]
    public void ABarKeepsALossWhiteForAMomentAndFollowsEvenUnderSteadyFire()
    {
        Show("<sprite name='bar' is='Gauge' sprite='kit/white' size='1000 10' color='#00FF00'/>");
        Gauge bar = The<Gauge>("bar");
        bar.SetValue(0.5f);
        Run(0.15f);
        Assert.That((Width(white: true), Width(white: false)), Is.EqualTo((1000, 500)));

        // Hits come every 6 frames, sooner than the 9 frames for which the loss has just stood
        // still. If each hit began the wait anew, the white part would remain at 1000.
        for (int hit = 0; hit < 4; hit++)
        {
            bar.SetValue(bar.currValue - 0.05f);
            Run(0.1f);
        }
        Assert.That(Width(white: true), Is.LessThan(500));
        Run(0.5f);
        Assert.That((Width(white: true), Width(white: false)), Is.EqualTo((0, 300)));

        // The comparison reads as (r == 255) == white, so it picks either the white or the green
        // corners. With none drawn the width is 0, since Max and Min would throw on an empty list.
        int Width(bool white) =>
            Drawn.Where(corner => corner.color.r == 255 == white).Select(corner => corner.position.x).ToList() is [_, ..] xs
            ? Mathf.RoundToInt(xs.Max() - xs.Min())
            : 0;
    }

    /// <summary>
    /// A space inside the digits belongs to the number and words may stand before it, but a letter
    /// at the end or an empty text switches counting off.
    /// </summary>
    [TestCase("48 200", true)]
    [TestCase("Damage: 9 750", true)]
    [TestCase("1.2M", false)]
    [TestCase("", false)]
    public void ACounterRunsUpToItsTextIfThatEndsInANumber(string text, bool counts)
    {
        Show("<label name='counter' is='CountingLabel' lines='1'/>");
        Label label = The<Label>("counter");
        label.text = text;
        Run(0.2f);
        // The text property has its final value at once; only processedText, what is printed, runs
        // up to it.
        Assert.That((label.text, label.processedText != text), Is.EqualTo((text, counts)));
        Run(0.5f);
        Assert.That(label.processedText, Is.EqualTo(text));
    }

    [Test]
    public void ASheenKeepsItsWhiteOverATintedSprite()
    {
        Show("<sprite sprite='kit/orb' color='#FF0000'/>");
        m_gpu.Frame();
        // The orb draws two quads: the tinted one has no green left, while the sheen on top keeps
        // full green and so stays white.
        Assert.That(Drawn.Chunk(4).Select(quad => quad[0].color.g), Is.EqualTo(new[] { 0, 255 }));
    }

    private void Run(float seconds)
    {
        for (int frame = 0; frame < Mathf.RoundToInt(seconds * 60); frame++)
            m_gpu.Frame();
    }
}
