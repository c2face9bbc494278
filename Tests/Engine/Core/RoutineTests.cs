/*
 * Tests how long routines wait, how they end and what they cost. Each test gets a fresh Host
 * component to own its routines, and most bodies come from the Yield helper, which hands its
 * values to the scheduler one by one. Waits are counted in whole frames of 1/60 s.
 */
namespace Tests;

public sealed class RoutineTests : EngineTest
{
    private Host m_host = null!;

    [SetUp]
    public void MakeHost() => m_host = new SceneObject("host").Add<Host>();

    /// <summary>
    /// The expected result is the number of frames: half a second is 30 frames, or 15 when the time
    /// scale is 2. Plain values cost one frame each, an iterator costs what its own yields cost,
    /// and an empty one ends without a frame.
    /// </summary>
    private static IEnumerable<TestCaseData> Waits() =>
    [
        new TestCaseData(null, 1f).Returns(1).SetName("null"),
        new TestCaseData(5, 1f).Returns(1).SetName("a number"),
        new TestCaseData(Wait.Seconds(0), 1f).Returns(1).SetName("no time"),
        new TestCaseData(Wait.Seconds(0.5f), 1f).Returns(30).SetName("scaled time"),
        new TestCaseData(Wait.Seconds(0.5f), 2f).Returns(15).SetName("scaled time at double speed"),
        new TestCaseData(Wait.RealSeconds(0.5f), 0f).Returns(30).SetName("real time in a pause"),
        new TestCaseData(Yield(null, null), 1f).Returns(2).SetName("an iterator"),
        new TestCaseData(Yield(), 1f).Returns(0).SetName("an empty iterator"),
    ];

    [TestCaseSource(nameof(Waits))]
    public int FramesUntilItGoesOn(object? yielded, float scale)
    {
        Time.scale = scale;
        int start = Time.frame;
        Routine routine = m_host.StartRoutine(Yield([yielded]));
        Until(() => routine.done);
        return Time.frame - start;
    }

    [TestCase("stop"), TestCase("deactivate"), TestCase("destroy")]
    public void EndingInMidWaitRunsEveryFinally(string how)
    {
        List<string> ran = [];
        // Nine seconds are far more than the test runs, so both iterators are still suspended when
        // the routine is ended.
        Routine routine = m_host.StartRoutine(Guarded("outer", Guarded("inner", Wait.Seconds(9))));
        Frames();
        switch (how)
        {
            case "stop": m_host.StopRoutine(routine); break;
            case "deactivate": m_host.obj.SetActive(false); break;
            default: EngineObject.DestroyNow(m_host); break;
        }

        // No frame runs between the ending and this check, so the finally blocks must run inside
        // the call itself, the inner one before the outer.
        Assert.That(ran, Is.EqualTo(new[] { "inner", "outer" }));
        Assert.That(routine.done);

        IEnumerator Guarded(string name, object wait)
        {
            try
            {
                yield return wait;
            }
            finally
            {
                ran.Add(name);
            }
        }
    }

    [Test]
    public void ARoutineThatThrowsIsDoneAndReleasesItsWaiter()
    {
        // The failing routine is started first and handed to the waiter as its value. It throws in
        // its second step, and the waiter must be released within the two frames.
        Routine waiter = m_host.StartRoutine(Yield(m_host.StartRoutine(Failing())));
        Frames(2);
        Assert.That(waiter.done);
        Assert.That(TakeLogged(LogKind.Exception), Has.Count.EqualTo(1));

        static IEnumerator Failing()
        {
            yield return null;
            throw new InvalidOperationException("planted");
        }
    }

    [Test]
    public void SteadyFramesAllocateNothing()
    {
        for (int i = 0; i < 1000; i++)
            new SceneObject("mover").Add<Host>().StartRoutine(Yield(new object?[100]));
        // Start callbacks and first-time set-up are done before measuring. With 5 + 30 frames
        // against 100 yields, no routine ends during the measurement.
        Frames(5);
        Assert.That(Allocation.Of(() => Frames(30)), Is.Zero);
    }

    private static IEnumerator Yield(params object?[] values)
    {
        foreach (object? value in values)
            yield return value;
    }

    private sealed class Host : Component
    {
        protected override void OnFrame() => transform.Translate(Vector3.right);
    }
}
