/*
 * Tests particles, lines and trails by their counts, bounds and the geometry they send to the
 * graphics layer. Before each test a RecordingGpu takes the place of the graphics device and a
 * camera is set up; its Frame method then returns the draw calls with their vertices, four to a
 * quad. Particle systems come from one helper, and tests set whatever else they need before the
 * next frame runs.
 */
namespace Tests;

public sealed class EffectRendererTests : EngineTest
{
    private RecordingGpu m_gpu = null!;

    [SetUp]
    public void Stage()
    {
        m_gpu = RecordingGpu.Install();
        // The camera stands behind the origin and looks along positive z, so objects left at the
        // origin are in view, and a greater z is farther away.
        new SceneObject("camera").Add<Camera>().transform.position = new Vector3(0, 0, -10);
    }

    [TestCase(30)]
    [TestCase(144)]
    public void TheRateDoesNotDependOnTheFrameRate(int framesPerSecond)
    {
        // Particles live for 10 s, so none dies in the two seconds and the count equals the
        // births. These stop after the duration of 1 s, at about 50; rounding at the edge may cost
        // one.
        ParticleSystem system = Particles(rate: 50, life: 10);
        system.duration = 1;
        for (int i = 0; i < framesPerSecond * 2; i++)
            App.Step(1f / framesPerSecond);
        Assert.That(system.count, Is.InRange(49, 50));
    }

    [Test]
    public void ABurstLivesOutItsTimeAndComesAgainWhenItsObjectIsReused()
    {
        ParticleSystem system = Particles(burst: 20, life: 0.5f);
        Seconds(0.4f);
        Assert.That((system.count, system.isPlaying), Is.EqualTo((20, true)));
        Seconds(0.2f);
        Assert.That((system.count, system.isPlaying), Is.EqualTo((0, false)));

        // Switching the object off and on stands for its reuse and must set the burst off again.
        system.obj.SetActive(false);
        system.obj.SetActive(true);
        Frames();
        Assert.That(system.count, Is.EqualTo(20));
    }

    [Test]
    public void AFlashOfALateCallbackIsThereInTheFrameThatMadeIt()
    {
        Late late = new SceneObject("late").Add<Late>();
        late.Once = () =>
        {
            ParticleSystem system = Particles(burst: 3);
            // The system is made after the frame callbacks. The expected time of 0.02 is just the
            // prewarming, with no frame time added, and its burst is already there.
            system.prewarm = 0.02f;
            late.Made = system;
        };
        Frames();
        Assert.That((late.Made?.count, late.Made?.time), Is.EqualTo((3, 0.02f)));
    }

    [Test]
    public void StopEndsBirthsInTheChildrenTooAndPauseHoldsEverything()
    {
        ParticleSystem parent = Particles();
        ParticleSystem child = Particles(rate: 60, life: 0.5f);
        child.transform.parent = parent.transform;
        Seconds(0.3f);
        parent.Pause();
        int held = child.count;
        // One second is twice the lifetime, so an unchanged count shows that ageing stops as well
        // as births.
        Seconds(1);
        Assert.That(child.count, Is.EqualTo(held).And.Positive);

        parent.Stop();
        Seconds(0.1f);
        // Stop also ends the pause. The oldest particles are now about 0.4 s old and still alive,
        // and no new ones join them.
        Assert.That(child.count, Is.EqualTo(held));
        Seconds(0.5f);
        // Now even the youngest is 0.6 s old, beyond its life of 0.5 s.
        Assert.That(child.count, Is.Zero);
    }

    [Test]
    public void ADisabledSystemIsHiddenAndGoesOnCounting()
    {
        ParticleSystem system = Particles(rate: 60, life: 10);
        system.enabled = false;
        Seconds(0.5f);
        Assert.That(m_gpu.Frame(), Is.Empty);
        // Half a second at 60 a second makes 30, with one more allowed for a birth at the edge.
        // Only the drawing stops.
        Assert.That(system.count, Is.InRange(30, 31));
    }

    [Test]
    public void OnlyUnscaledSystemsRunInAPause()
    {
        ParticleSystem scaled = Particles(burst: 1);
        ParticleSystem unscaled = Particles(burst: 1);
        unscaled.unscaled = true;
        Time.scale = 0;
        Frames(2);
        Assert.That((scaled.count, unscaled.count), Is.EqualTo((0, 1)));
    }

    [Test]
    public void ParticlesLeaveTheRandomSourceOfTheGameAlone()
    {
        ulong before = Rng.state;
        // A range of speeds makes the system draw random numbers, which would change the state of
        // Rng if they came from there.
        Particles(burst: 9).speed = new Between(1, 2);
        Frames(2);
        Assert.That(Rng.state, Is.EqualTo(before));
    }

    [Test]
    public void EffectsOfOneTextureShareADrawCallAndCarryPremultipliedColours()
    {
        ParticleSystem fire = Particles(burst: 2);
        ParticleSystem smoke = Particles(burst: 1);
        fire.color = smoke.color = new Gradient(new Color(1, 0, 0, 0.4f));
        smoke.cover = 1;
        IEnumerable<Color32> colors = m_gpu.Frame().Single().Vertices.Chunk(4).Select(quad => quad[0].color);
        // Red is multiplied by alpha: 0.4 of 255 is 102. The stored alpha is multiplied by cover
        // as well, so fire adds light with 0 while smoke hides what is behind it with 102. Single
        // also demands that both fit into one draw call.
        Assert.That(colors, Is.EqualTo(new Color32[] { new(102, 0, 0, 0), new(102, 0, 0, 0), new(102, 0, 0, 102) }));
    }

    /// <summary>
    /// Bursts of 1, 2 and 4 make the systems recognisable in the sums. Without cover the order of
    /// lights does not matter, so far and near join to 5. Smoke between them must be drawn in its
    /// turn, which keeps the calls at 1, 2 and 4.
    /// </summary>
    [TestCase(0, ExpectedResult = new[] { 5, 2 })]
    [TestCase(1, ExpectedResult = new[] { 1, 2, 4 })]
    public int[] LightsShareADrawCallAcrossOtherLightsButNotAcrossSmoke(float coverBetween)
    {
        ParticleSystem far = Particles(burst: 1);
        ParticleSystem between = Particles(burst: 2);
        ParticleSystem near = Particles(burst: 4);
        far.transform.position = Vector3.forward;
        near.transform.position = Vector3.back;
        far.texture = near.texture = new Texture(1, 1);
        between.texture = new Texture(1, 1);
        between.cover = coverBetween;
        return [.. m_gpu.Frame().Select(call => call.Vertices.Length / 4)];
    }

    [Test]
    public void ALineFacesTheCameraWithItsWidths()
    {
        LineRenderer line = new SceneObject("beam").Add<LineRenderer>();
        line.points = [new(-1, 0, 0), new(3, 0, 0)];
        line.startWidth = 2;
        line.endWidth = 1;
        IEnumerable<Vector3> corners = m_gpu.Frame().Single().Vertices.Select(vertex => vertex.position);
        // The line runs along x and widens along y by half its width to each side: 1 at the start,
        // 0.5 at the end.
        Assert.That(corners, Is.EquivalentTo(new Vector3[] { new(-1, -1, 0), new(-1, 1, 0), new(3, 0.5f, 0), new(3, -0.5f, 0) }));
    }

    [Test]
    public void ASmoothLineHasNoCornersEvenWhereItCloses()
    {
        LineRenderer line = new SceneObject("lane").Add<LineRenderer>();
        // The last point repeats the first, which closes the square. Four sides with 8 pieces each
        // give the 32 quads.
        line.points = [new(-3, -3, 0), new(3, -3, 0), new(3, 3, 0), new(-3, 3, 0), new(-3, -3, 0)];
        line.smooth = 8;
        var pieces = m_gpu.Frame().Single().Vertices.Select(vertex => vertex.position).Chunk(4)
            .Select(quad => (quad[2] + quad[3] - quad[0] - quad[1]).normalized).ToList();
        Assert.That(pieces, Has.Count.EqualTo(32));
        // Each direction is compared with the next and the last with the first, so the seam counts
        // too. A dot product above 0.9 allows a turn of about 25 degrees, where a bare corner
        // would give 0.
        Assert.That(pieces.Zip(pieces.Skip(1).Append(pieces[0]), Vector3.Dot), Has.All.GreaterThan(0.9f));
    }

    [Test]
    public void ATrailIsAsLongAsTheWayOfItsTimeAndVanishesWhenItsObjectRests()
    {
        TrailRenderer trail = new SceneObject("missile").Add<TrailRenderer>();
        trail.time = 0.5f;
        trail.width = 0;
        // 0.7 does not divide the expected length of 3, so the tail must be cut between two marks
        // to come out right.
        trail.step = 0.7f;
        for (int i = 0; i < 90; i++)
        {
            trail.transform.position += Vector3.right * (6 * FRAME);
            Frames();
        }
        // At 6 units a second, 0.5 s of trail is 3 units. The width of 0 keeps the bounds to the
        // path itself.
        Assert.That(trail.bounds.size.x, Is.EqualTo(3).Within(0.01));
        Seconds(0.7f);
        Assert.That(trail.bounds.size.x, Is.LessThan(0.1));
    }

    [Test]
    public void TrailsThatFollowAnEndedOneKeepTheirOwnWaysAndGrowWithoutGarbage()
    {
        int marks = 16, way = 0;
        TrailRenderer ended = new SceneObject("spent").Add<TrailRenderer>();
        Fly(ended, 5);
        // Two new trails begin after this one has ended, so marks left over from it would show in
        // their bounds.
        ended.obj.SetActive(false);
        TrailRenderer flying = new SceneObject("flying").Add<TrailRenderer>();
        TrailRenderer resting = new SceneObject("resting").Add<TrailRenderer>();
        flying.width = 0;
        resting.width = 0;
        Frames();

        // The ended trail added its 5 steps to the way, which must not count for the flying one.
        way = 0;

        // Each run doubles the way, which would outgrow a list that began small.
        Assert.That(Allocation.Of(() => Fly(flying, marks *= 2)), Is.Zero);
        // Fly runs no frame, so no mark grows old, and the length is the sum of the runs: 32 after
        // one, 96 after two.
        Assert.That((flying.bounds.size.x, resting.bounds.size.x), Is.EqualTo(((float)way, 0f)).Within(0.01f));

        void Fly(TrailRenderer trail, int steps)
        {
            way += steps;
            for (int i = 0; i < steps; i++)
            {
                trail.transform.position += Vector3.right;
                trail.Mark();
            }
        }
    }

    /// <summary>
    /// With neither burst nor rate given, the system bears no particles and serves as a bare
    /// parent.
    /// </summary>
    private static ParticleSystem Particles(int burst = 0, float rate = 0, float life = 1)
    {
        ParticleSystem system = new SceneObject("particles").Add<ParticleSystem>();
        system.burst = burst;
        system.rate = rate;
        system.life = life;
        return system;
    }

    private sealed class Late : Component
    {
        public Action? Once { get; set; }
        public ParticleSystem? Made { get; set; }

        protected override void OnLateFrame()
        {
            Once?.Invoke();
            Once = null;
        }
    }
}
