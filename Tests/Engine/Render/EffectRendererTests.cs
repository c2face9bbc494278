namespace Tests;

public sealed class EffectRendererTests : EngineTest
{
    private RecordingGpu m_gpu = null!;

    [SetUp]
    public void Stage()
    {
        m_gpu = RecordingGpu.Install();
        new SceneObject("camera").Add<Camera>().transform.position = new Vector3(0, 0, -10);
    }

    [TestCase(30)]
    [TestCase(144)]
    public void TheRateDoesNotDependOnTheFrameRate(int framesPerSecond)
    {
        var system = Particles(rate: 50, life: 10);
        system.duration = 1;
        for (var i = 0; i < framesPerSecond * 2; i++)
            App.Step(1f / framesPerSecond);
        Assert.That(system.count, Is.InRange(49, 50));
    }

    [Test]
    public void ABurstLivesOutItsTimeAndComesAgainWhenItsObjectIsReused()
    {
        var system = Particles(burst: 20, life: 0.5f);
        Seconds(0.4f);
        Assert.That((system.count, system.isPlaying), Is.EqualTo((20, true)));
        Seconds(0.2f);
        Assert.That((system.count, system.isPlaying), Is.EqualTo((0, false)));

        system.obj.SetActive(false);
        system.obj.SetActive(true);
        Frames();
        Assert.That(system.count, Is.EqualTo(20));
    }

    [Test]
    public void AFlashOfALateCallbackIsThereInTheFrameThatMadeIt()
    {
        var late = new SceneObject("late").Add<Late>();
        late.Once = () =>
        {
            ParticleSystem system = Particles(burst: 3);
            system.prewarm = 0.02f;
            late.Made = system;
        };
        Frames();
        Assert.That((late.Made?.count, late.Made?.time), Is.EqualTo((3, 0.02f)));
    }

    [Test]
    public void StopEndsBirthsInTheChildrenTooAndPauseHoldsEverything()
    {
        var (parent, child) = (Particles(), Particles(rate: 60, life: 0.5f));
        child.transform.parent = parent.transform;
        Seconds(0.3f);
        parent.Pause();
        var held = child.count;
        Seconds(1);
        Assert.That(child.count, Is.EqualTo(held).And.Positive);

        parent.Stop();
        Seconds(0.1f);
        Assert.That(child.count, Is.EqualTo(held));
        Seconds(0.5f);
        Assert.That(child.count, Is.Zero);
    }

    [Test]
    public void ADisabledSystemIsHiddenAndGoesOnCounting()
    {
        var system = Particles(rate: 60, life: 10);
        system.enabled = false;
        Seconds(0.5f);
        Assert.That(m_gpu.Frame(), Is.Empty);
        Assert.That(system.count, Is.InRange(30, 31));
    }

    [Test]
    public void OnlyUnscaledSystemsRunInAPause()
    {
        var (scaled, unscaled) = (Particles(burst: 1), Particles(burst: 1));
        (unscaled.unscaled, Time.scale) = (true, 0);
        Frames(2);
        Assert.That((scaled.count, unscaled.count), Is.EqualTo((0, 1)));
    }

    [Test]
    public void ParticlesLeaveTheRandomSourceOfTheGameAlone()
    {
        var before = Rng.state;
        Particles(burst: 9).speed = new Between(1, 2);
        Frames(2);
        Assert.That(Rng.state, Is.EqualTo(before));
    }

    [Test]
    public void EffectsOfOneTextureShareADrawCallAndCarryPremultipliedColours()
    {
        var (fire, smoke) = (Particles(burst: 2), Particles(burst: 1));
        fire.color = smoke.color = new Gradient(new Color(1, 0, 0, 0.4f));
        smoke.cover = 1;
        var colors = m_gpu.Frame().Single().Vertices.Chunk(4).Select(quad => quad[0].color);
        Assert.That(colors, Is.EqualTo(new Color32[] { new(102, 0, 0, 0), new(102, 0, 0, 0), new(102, 0, 0, 102) }));
    }

    [TestCase(0, ExpectedResult = new[] { 5, 2 })]
    [TestCase(1, ExpectedResult = new[] { 1, 2, 4 })]
    public int[] LightsShareADrawCallAcrossOtherLightsButNotAcrossSmoke(float coverBetween)
    {
        var (far, between, near) = (Particles(burst: 1), Particles(burst: 2), Particles(burst: 4));
        (far.transform.position, near.transform.position) = (Vector3.forward, Vector3.back);
        far.texture = near.texture = new Texture(1, 1);
        (between.texture, between.cover) = (new Texture(1, 1), coverBetween);
        return [.. m_gpu.Frame().Select(call => call.Vertices.Length / 4)];
    }

    [Test]
    public void ALineFacesTheCameraWithItsWidths()
    {
        var line = new SceneObject("beam").Add<LineRenderer>();
        (line.points, line.startWidth, line.endWidth) = ([new(-1, 0, 0), new(3, 0, 0)], 2, 1);
        var corners = m_gpu.Frame().Single().Vertices.Select(vertex => vertex.position);
        Assert.That(corners, Is.EquivalentTo(new Vector3[] { new(-1, -1, 0), new(-1, 1, 0), new(3, 0.5f, 0), new(3, -0.5f, 0) }));
    }

    [Test]
    public void ASmoothLineHasNoCornersEvenWhereItCloses()
    {
        var line = new SceneObject("lane").Add<LineRenderer>();
        (line.points, line.smooth) = ([new(-3, -3, 0), new(3, -3, 0), new(3, 3, 0), new(-3, 3, 0), new(-3, -3, 0)], 8);
        var pieces = m_gpu.Frame().Single().Vertices.Select(vertex => vertex.position).Chunk(4)
            .Select(quad => (quad[2] + quad[3] - quad[0] - quad[1]).normalized).ToList();
        Assert.That(pieces, Has.Count.EqualTo(32));
        Assert.That(pieces.Zip(pieces.Skip(1).Append(pieces[0]), Vector3.Dot), Has.All.GreaterThan(0.9f));
    }

    [Test]
    public void ATrailIsAsLongAsTheWayOfItsTimeAndVanishesWhenItsObjectRests()
    {
        var trail = new SceneObject("missile").Add<TrailRenderer>();
        (trail.time, trail.width, trail.step) = (0.5f, 0, 0.7f);
        for (var i = 0; i < 90; i++)
        {
            trail.transform.position += Vector3.right * (6 * FRAME);
            Frames();
        }
        Assert.That(trail.bounds.size.x, Is.EqualTo(3).Within(0.01));
        Seconds(0.7f);
        Assert.That(trail.bounds.size.x, Is.LessThan(0.1));
    }

    [Test]
    public void TrailsThatFollowAnEndedOneKeepTheirOwnWaysAndGrowWithoutGarbage()
    {
        int marks = 16, way = 0;
        var ended = new SceneObject("spent").Add<TrailRenderer>();
        Fly(ended, 5);
        ended.obj.SetActive(false);
        var (flying, resting) = (new SceneObject("flying").Add<TrailRenderer>(), new SceneObject("resting").Add<TrailRenderer>());
        (flying.width, resting.width) = (0, 0);
        Frames();

        way = 0;

        // Each run doubles the way, which would outgrow a list that began small.
        Assert.That(Allocation.Of(() => Fly(flying, marks *= 2)), Is.Zero);
        Assert.That((flying.bounds.size.x, resting.bounds.size.x), Is.EqualTo(((float)way, 0f)).Within(0.01f));

        void Fly(TrailRenderer trail, int steps)
        {
            way += steps;
            for (var i = 0; i < steps; i++)
            {
                trail.transform.position += Vector3.right;
                trail.Mark();
            }
        }
    }

    private static ParticleSystem Particles(int burst = 0, float rate = 0, float life = 1)
    {
        var system = new SceneObject("particles").Add<ParticleSystem>();
        (system.burst, system.rate, system.life) = (burst, rate, life);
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
