/*
 * Drives KzTween through simulated frames and checks where the target ends up and in which frame
 * the callbacks come. MakeTarget gives a test a new target and an empty trace; the test then
 * requests tweens, moves time on with Pass and compares state or trace. A request is first handled
 * in the next frame with no time elapsed, so Pass(STEP + t) shows a tween as it stands after t
 * seconds. Note stamps its text with the frame counted from setup, so one comparison covers both
 * order and timing.
 */
namespace Tests;

public sealed class KzTweenTests : EngineTest
{
    /// <summary>
    /// A power of two, so adding and subtracting steps is exact in a float and positions can be
    /// compared for plain equality.
    /// </summary>
    private const float STEP = 1 / 16f;

    private readonly List<string> m_trace = [];
    private Transform m_target = null!;
    private int m_firstFrame;

    [SetUp]
    public void MakeTarget()
    {
        m_trace.Clear();
        m_firstFrame = Time.frame;
        m_target = new SceneObject("target").transform;
    }

    /// <summary>
    /// At 0.125 s the tween spans two steps after its first frame: x is 0, 4, 8 in frames 1 to 3. A
    /// time of zero or less jumps to the end. The start callback doesn't wait for a delay, but
    /// updates do. A negative delay counts as time already spent: -0.125 of 0.25 s begins halfway
    /// at x=4, and -5 exceeds the whole duration, so all is over in frame 1.
    /// </summary>
    [TestCase(0.125f, 0, ExpectedResult = "1 start, 1 x=0, 2 x=4, 3 x=8, 3 done")]
    [TestCase(0f, 0, ExpectedResult = "1 start, 1 x=8, 1 done")]
    [TestCase(-1f, 0.125f, ExpectedResult = "1 start, 3 x=8, 3 done")]
    [TestCase(0.25f, -0.125f, ExpectedResult = "1 start, 1 x=4, 2 x=6, 3 x=8, 3 done")]
    [TestCase(2f, -5, ExpectedResult = "1 start, 1 x=8, 1 done")]
    public string CallbacksComeInOrder(float time, float delay)
    {
        // The update callback wraps Note in a lambda because Note takes finished text; passed
        // directly, x would be read once, at the request.
        KzTween.MoveTo(m_target, new Vector3(8, 0, 0), time, delay, false, Space.World,
            Note("start"), () => Note($"x={m_target.position.x}")(), Note("done"));
        Pass(0.5f);
        return string.Join(", ", m_trace);
    }

    [Test]
    public void PathCurvesBendTheWayLeftAndUp()
    {
        var bulge = Curve.Through(new Vector2(0, 0), new Vector2(0.5f, 0.3f), new Vector2(1, 0));
        // Halfway along the 10 units z is 5. The offsets are fractions of that distance: 0.3 gives
        // 3 to the left, which is -x when heading for +z, and 0.1 gives 1 up.
        KzTween.MoveTo(m_target, new Vector3(0, 0, 10), 1, 0, false, Space.World, null, bulge, Curve.Constant(0.1f));
        Pass(STEP + 0.5f);
        AssertNear(m_target.position, new Vector3(-3, 1, 5));
    }

    [Test]
    public void APausedTweenGoesOnWithoutAJumpOrASecondDelay()
    {
        KzTween.MoveTo(m_target, new Vector3(2, 0, 0), 2, delay: 1);
        // Of the 1.5 s elapsed the delay takes 1, and the remaining 0.5 s at one unit per second
        // gives x = 0.5.
        Pass(STEP + 1.5f);
        KzTween.Pause(m_target, KzTween.Type.MoveTo);
        Pass(3);
        Assert.That(m_target.position.x, Is.EqualTo(0.5f));
        KzTween.Resume(m_target, KzTween.Type.MoveTo);
        Pass(STEP);
        // One frame adds exactly one step: the 3 s pause isn't caught up, and the delay isn't
        // waited for again.
        Assert.That(m_target.position.x, Is.EqualTo(0.5f + STEP));
    }

    [Test]
    public void ReplacingCompletesARunningTweenButDiscardsOneThatNeverStarted()
    {
        KzTween.RotateTo(m_target, Vector3.up, 9);
        // Replaced before a frame has passed, so its callback must stay silent.
        KzTween.MoveTo(m_target, Vector3.one, 1, onComplete: Note("unstarted"));
        // Asks IsPlaying from inside the callback, where the old tween must already be gone and
        // its replacement not yet count as playing.
        KzTween.MoveTo(m_target, Vector3.one, 1,
            onComplete: () => Note($"old, playing: {KzTween.IsPlaying(m_target, KzTween.Type.MoveTo)}")());
        Pass(STEP);
        KzTween.MoveTo(m_target, Vector3.one, 0, onComplete: Note("new"));
        Pass(STEP);
        // The old tween completes within the replacing call, still in frame 1, while the new one
        // runs in frame 2. The rotation, being of another type, is left alone.
        Assert.That(m_trace, Is.EqualTo(new[] { "1 old, playing: False", "2 new" }));
        Assert.That(KzTween.IsPlaying(m_target, KzTween.Type.RotateTo));
        Assert.That(KzTween.IsPlaying(m_target, KzTween.Type.ValueTo), Is.False);
    }

    [Test]
    public void ADestroyedTargetCallsNothing()
    {
        KzTween.ScaleTo(m_target, Vector3.zero, 1, onComplete: Note("done"));
        Pass(0.5f);
        EngineObject.Destroy(m_target.obj);
        Pass(1);
        // A request for a destroyed target logs one error and starts nothing, instead of throwing.
        KzTween.ScaleTo(m_target, Vector3.zero, 1);
        Assert.That((m_trace.Count, KzTween.IsPlaying(m_target)), Is.EqualTo((0, false)));
        Assert.That(TakeLogged(LogKind.Error), Is.EqualTo(new[] { "KzTween.GetInstance failed - target is null" }));
    }

    [Test]
    public void TheClockRunsOnWhileTheTargetIsInactive()
    {
        KzTween.ScaleTo(m_target, Vector3.one * 3, 1);
        Pass(STEP + 0.5f);
        m_target.obj.SetActive(false);
        // Enough time for the tween to end, yet the scale stays at its halfway value of 2 while
        // the object is inactive. The first active frame then jumps to 3 and finishes, unlike a
        // paused tween, which resumes where it stood.
        Pass(1);
        Assert.That(m_target.localScale.x, Is.EqualTo(2));
        m_target.obj.SetActive(true);
        Pass(STEP);
        Assert.That((m_target.localScale.x, KzTween.IsPlaying(m_target)), Is.EqualTo((3, false)));
    }

    [Test]
    public void OnlyTheRealClockRunsAtTimeScaleZero()
    {
        Time.scale = 0;
        KzTween.MoveTo(m_target, Vector3.one, 1);
        KzTween.ScaleTo(m_target, Vector3.zero, 1, ignoreTimeScale: true);
        Pass(2);
        // Scale starts at 1, so 0 proves that its tween ran; position 0 is where the other one
        // began.
        Assert.That((m_target.position.x, m_target.localScale.x), Is.EqualTo((0, 0)));
    }

    [Test]
    public void TurnsTakeTheShorterWayAndLookAtWins()
    {
        m_target.eulerAngles = new Vector3(0, 350, 0);
        KzTween.RotateTo(m_target, new Vector3(0, 10, 0), 1);
        // From 350 to 10 the short way is 20 degrees across zero; three quarters of it is 15, and
        // 365 reads as 5.
        Pass(STEP + 0.75f);
        Assert.That(m_target.eulerAngles.y, Is.EqualTo(5).Within(0.01));
        // The rotation still has time left here, so both tweens act in the next frame and the look
        // direction must prevail.
        KzTween.LookAt(m_target, Vector3.left, 0);
        Pass(STEP);
        AssertNear(m_target.forward, Vector3.left);
    }

    /// <summary>
    /// Both directions are equally short at 180 degrees. Reading 90 in both cases means that the
    /// way back retraces the way out; the other side would read 270.
    /// </summary>
    [TestCase(0, 180)]
    [TestCase(180, 0)]
    public void HalfATurnComesBackTheWayItWent(float from, float to)
    {
        m_target.eulerAngles = new Vector3(0, from, 0);
        KzTween.RotateTo(m_target, new Vector3(0, to, 0), 1);
        Pass(STEP + 0.5f);
        Assert.That(m_target.eulerAngles.y, Is.EqualTo(90).Within(0.01));
    }

    [Test]
    public void ColoursOvershootWithTheirCurveButScaleDoesNot()
    {
        Lamp lamp = m_target.Add<Lamp>();
        KzTween.ColorTo(lamp, "Color", Color.red, 1, 0, false, Curve.Constant(1.2f));
        KzTween.ScaleTo(m_target, Vector3.one * 2, 1, 0, false, Curve.Constant(1.2f));
        Pass(STEP);
        // The constant curve gives 1.2 even at zero elapsed time. Red goes past its goal to 1.2,
        // while scale is held at 2 instead of reaching 2.2.
        Assert.That((lamp.Color.r, m_target.localScale.x), Is.EqualTo((1.2f, 2)));
    }

    [Test]
    public void AMemberOfAStructLeavesItsSiblingsToOthers()
    {
        Lamp lamp = m_target.Add<Lamp>();
        KzTween.ValueTo(lamp, "Color.a", 0, 1);
        KzTween.ValueTo(m_target, "position.x", 4, 1);
        Pass(STEP);
        // Overwrites the whole structs in mid-tween. The tween must read the current struct back
        // and change its own member alone: alpha goes on to 0.5 and x to 2, while the green and y
        // = 1 set here survive.
        lamp.Color = Color.green;
        m_target.position = Vector3.up;
        Pass(0.5f);
        Assert.That((lamp.Color, m_target.position), Is.EqualTo((new Color(0, 1, 0, 0.5f), new Vector3(2, 1, 0))));
    }

    [Test]
    public void PathsReachPrivateFieldsOfBaseClassesOnTheFirstComponentOfTheType()
    {
        Lamp first = m_target.Add<Lamp>();
        Lamp second = m_target.Add<Lamp>();
        // Passes the second lamp, yet the first one on the object changes, since the path is
        // resolved on the first component of that type. The two paths differ, so neither request
        // replaces the other.
        KzTween.ValueTo(second, "m_volume", 1, 0);
        KzTween.ValueTo(second, "Area.min.y", 2, 0);
        Pass(STEP);
        Assert.That((first.Volume, first.Area.min.y, second.Volume), Is.EqualTo((1, 2, 0)));
    }

    [Test]
    public void PathsReachShaderValuesOfTheMaterialThatWasThereAtTheRequest()
    {
        Lamp lamp = m_target.Add<Lamp>();
        Material material = lamp.Glass = new Material(Shader.Find("Engine/Flat")!);
        KzTween.ColorTo(lamp, "Glass._Color", Color.black, 1);
        KzTween.ValueTo(lamp, "Glass._Glow", 4, 1);
        // The material was looked up when the tweens were requested, so clearing the property
        // doesn't detach them. The halfway values of 0.5 and 2 follow from a start at white and at
        // 0.
        lamp.Glass = null;
        Pass(STEP + 0.5f);
        Assert.That((material.GetColor("_Color"), material.GetFloat("_Glow")), Is.EqualTo((new Color(0.5f, 0.5f, 0.5f), 2)));
    }

    /// <summary>
    /// The paths fail for different reasons: an int, a property without a setter, an unknown name,
    /// a trailing dot, a null on the way, and a colour where a float is needed.
    /// </summary>
    [Test]
    public void AMissingMemberIsLoggedAndTheCallbacksStillRun([Values("Count", "Volume", "nothing", "Color.", "Other.Color.a",
        "Color")] string path)
    {
        KzTween.ValueTo(m_target.Add<Lamp>(), path, 1, 0, onComplete: Note("done"));
        Pass(STEP);
        Assert.That(TakeLogged(LogKind.Error), Is.EqualTo(new[] { $"Member '{path}' not found" }));
        Assert.That(m_trace, Is.EqualTo(new[] { "1 done" }));
    }

    [Test]
    public void APingPongTurnsInTheSameFrameAndAStopEndsItButNotANewPath()
    {
        Swing(1);
        Pass(STEP * 3);
        // The swing takes two steps, so it ends in frame 3, and the return requested by its
        // completion starts in that same frame.
        Assert.That(m_trace, Is.EqualTo(new[] { "1 towards 1", "3 towards -1" }));

        KzTween.ValueTo(m_target, "position.y", 1, 1, onComplete: () => KzTween.ValueTo(m_target, "position.z", 5, 0));
        Pass(STEP);
        // Stopping runs the completion callbacks. The swing asks for its own path again and is
        // refused, so the trace stays at two entries; the y tween asks for z, a new path, and that
        // one runs to 5.
        KzTween.Stop(m_target, KzTween.Type.ValueTo);
        Pass(1);
        Assert.That((m_trace.Count, m_target.position.z, KzTween.IsPlaying(m_target)), Is.EqualTo((2, 5, false)));

        void Swing(float to) =>
            KzTween.ValueTo(m_target, "position.x", to, STEP * 2, onStart: Note($"towards {to}"), onComplete: () => Swing(-to));
    }

    [Test]
    public void StopValueRemovesItsEntryAtOnce()
    {
        KzTween.ValueTo(m_target, "position.x", 1, 1, onComplete: Note("done"));
        Pass(STEP);
        KzTween.GetInstance(m_target)!.StopValue(m_target, "position.x");
        // No frame passes between the stop and this check: the callback has run and the entry is
        // gone when StopValue returns.
        Assert.That((m_trace.Count, KzTween.IsPlaying(m_target)), Is.EqualTo((1, false)));
    }

    [Test]
    public void ACustomTweenCanBeStoppedOnlyOnceItRuns()
    {
        int id = KzTween.GetRandomId();
        KzTween.Custom(id, 1, onUpdate: (time, eased) => Note($"{time}")(), onComplete: Note("done"));
        // Has no effect, as the tween hasn't had its first frame; the updates in the trace prove
        // that it still ran.
        KzTween.Stop(id);
        Pass(STEP * 2);
        KzTween.Stop(id);
        // The completion callback came during the stop, in frame 2, but the id counts as playing
        // until the next frame clears it.
        Assert.That(KzTween.IsPlaying(id));
        Pass(STEP);
        Assert.That(KzTween.IsPlaying(id), Is.False);
        Assert.That(m_trace, Is.EqualTo(new[] { "1 0", "2 0.0625", "2 done" }));
    }

    [Test]
    public void CustomTweensStartedByCustomTweensJoinTheNextFrame()
    {
        KzTween.Custom(1, 0, onComplete: () =>
        {
            KzTween.Custom(1, 0, onComplete: Note("same id"));
            KzTween.Custom(2, 0, onComplete: Note("new id"));
        });
        Pass(STEP * 3);
        // Both come in frame 2, whether the id is reused or new. Their order within the frame is
        // left open.
        Assert.That(m_trace, Is.EquivalentTo(new[] { "2 same id", "2 new id" }));
    }

    [Test]
    public void CurvesAreRepairedAtTheirEnds()
    {
        var curve = new Curve(new CurveKey(0.1f, 0.2f), new CurveKey(0.9f, 0.8f));
        // An ease must lead from 0 to 1, so the end keys are moved to times 0 and 1 and take those
        // values. A path offset has to be back at 0 at the end, or the target would miss its
        // destination.
        Assert.That(KzTween.ValidateEaseTypeCurve(curve).keys, Is.EqualTo(new[] { new CurveKey(0, 0, 1, 1), new CurveKey(1, 1, 1, 1) }));
        Assert.That(KzTween.ValidatePathCurve(curve).keys[1], Is.EqualTo(new CurveKey(1, 0)));
    }

    [Test]
    public void TheWarmUpLeavesNothingBehind()
    {
        KzTween.Prepare([typeof(Lamp)]);
        Pass(1.25f);
        Assert.That(SceneObject.Find("KzTween Prepare"), Is.Null);
        Assert.That(TakeLogged(LogKind.Error), Is.Empty);
    }

    private static void Pass(float seconds)
    {
        // Runs whole frames: 0.5 s makes 8, and a remainder shorter than a step would still cost a
        // full frame.
        for (; seconds > 0; seconds -= STEP)
            App.Step(STEP);
    }

    private static void AssertNear(Vector3 actual, Vector3 expected) =>
        Assert.That(Vector3.Distance(actual, expected), Is.LessThan(1e-3), $"{actual}");

    /// <summary>
    /// The text is fixed when Note is called, the frame number when the returned action runs.
    /// </summary>
    private Action Note(string text) => () => m_trace.Add($"{Time.frame - m_firstFrame} {text}");

    private class Speaker : Component
    {
        private float m_volume;

        public float Volume => m_volume;
    }

    /// <summary>
    /// Offers one member for each kind of path under test; Other stays null so that a path can
    /// break there.
    /// </summary>
    private sealed class Lamp : Speaker
    {
        public Color Color { get; set; } = Color.black;

        public Bounds Area { get; set; }

        public int Count { get; set; }

        public Material? Glass { get; set; }

        public Lamp? Other { get; set; }
    }
}
