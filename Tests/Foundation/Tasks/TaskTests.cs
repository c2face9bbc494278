/*
 * Checks the task system frame by frame: running, waiting, stopping, failing, queues, timers,
 * coroutines and actions handed over by other threads. Most tests build routines from Steps and
 * Note and wrap them in Traced, whose callbacks write to m_trace. Each entry begins with the
 * number of frames since the set-up, so the comparisons fix the timing as well as the order. A
 * change that moves a step by one frame therefore fails here.
 */
namespace Tests;

public sealed class TaskTests : EngineTest
{
    private readonly List<string> m_trace = [];
    private int m_firstFrame;

    /// <summary>
    /// The list belongs to the fixture, which its tests share, and the frame counter runs on
    /// between them; both need a new starting point.
    /// </summary>
    [SetUp]
    public void ClearTrace()
    {
        m_trace.Clear();
        m_firstFrame = Time.frame;
    }

    [Test]
    public void ATaskWithoutWaitsCompletesInsideRunAndRunsOnce()
    {
        TaskBase task = Traced("a", Steps());
        // Stopping a task that has not run leaves no trace and does not prevent its run. The
        // second Run and the last Stop come after completion and have no effect either.
        task.Stop();
        task.Run().Run().Stop();
        Assert.That(m_trace, Is.EqualTo(new[] { "0 a completed as Completed" }));
    }

    [Test]
    public void FinishedChildrenAndEmptyWaitsCostNoFrame()
    {
        // A missing routine, waits of zero length and an empty queue are all finished as soon as
        // they are run, so the outer task completes without a frame passing.
        TaskBase task = DelegateTask.Run(Steps(new DelegateTask((IEnumerator?)null), new WaitForRealTime(0), new QueueTask(),
            new WaitForTimerTask(0)));
        Assert.That(task.State, Is.EqualTo(TaskState.Completed));
    }

    [Test]
    public void ATaskIsRunAndAwaitedHoweverDeepItWasYielded([Values(0, 1, 2)] int nesting)
    {
        // The child waits two frames, one for each null. Wrapping the steps in further routines
        // must not delay it, so the expected trace is the same for each nesting.
        IEnumerator steps = Steps(Traced("child", Steps(null, null)), new WaitForRealTime(1), Note("went on"));
        for (int i = 0; i < nesting; i++)
            steps = Steps(steps);
        DelegateTask.Run(steps);
        Frames(5);
        Assert.That(m_trace, Is.EqualTo(new[] { "2 child completed as Completed" }));
        Seconds(1);
        Assert.That(m_trace[^1], Does.EndWith("went on"));
    }

    [Test]
    public void AStopDuringAWaitForAChildTakesEffectWhenTheChildIsDone()
    {
        var child = new TriggerTask();
        TaskBase parent = Traced("parent", Steps(child, Note("went on"))).Run();
        Frames();
        // The second Stop adds no second entry. The parent stays in its wait until the child is
        // fired after frame 4, then stops in frame 6 without going on; the child itself completes
        // normally.
        parent.Stop();
        parent.Stop();
        Frames(3);
        child.Fire();
        Frames(3);
        Assert.That(m_trace, Is.EqualTo(new[] { "1 parent asked to stop", "6 parent stopped" }));
        Assert.That(child.State, Is.EqualTo(TaskState.Completed));
    }

    [Test]
    public void AStopDuringARealTimeWaitTakesEffectAtItsEndAndRunsFinally()
    {
        Traced("a", Body()).Run().Stop();
        // Only 9.5 of the 10 seconds have passed, so the stop is still pending. The next step
        // reaches 10.5 and ends the wait; the stop callback comes before the routine's finally
        // block.
        App.Step(9.5f);
        App.Step(1);
        Assert.That(m_trace, Is.EqualTo(new[] { "0 a asked to stop", "2 a stopped", "2 finally" }));

        IEnumerator Body()
        {
            try
            {
                yield return new WaitForRealTime(10);
                Trace("went on");
            }
            finally
            {
                Trace("finally");
            }
        }
    }

    [Test]
    public void ATaskThatStopsItselfIsWoundDownInTheSameStep()
    {
        // Declared first because Body refers to the variable; it has its value by the time Run
        // executes the routine.
        TaskBase? task = null;
        task = Traced("a", Body());
        task.Run();
        Frames(2);
        Assert.That(m_trace, Is.EqualTo(new[] { "0 a asked to stop", "0 a stopped" }));

        IEnumerator Body()
        {
            task!.Stop();
            // Control returns to the task here, which sees the stop and winds down in frame 0
            // without waiting for the next frame.
            yield return null;
            Trace("went on");
        }
    }

    [Test]
    public void AQueueOutlivesAFailingChildAndWaitsRealTimeAtScaleZero([Values(0, 1, 2)] int nesting)
    {
        // With the scale at 0 game time stands still, so the queue can only go on if
        // WaitForTimeTask counts real time.
        Time.scale = 0;
        // Throws in frame 1. However deep it is nested, the steps behind it are skipped, the first
        // task is stopped, the error is logged once and the queue starts its next child in frame
        // 2.
        IEnumerator failing = Throw();
        for (int i = 0; i < nesting; i++)
            failing = Steps(failing, Note("went on"));
        var queue = new QueueTask();
        queue.Add(Traced("first", failing));
        queue.Add(new WaitForTimeTask(2));
        queue.Add(Traced("third", Steps()));
        queue.Run();

        // Stays just below the two seconds of the wait; the 0.3 seconds further down take it past
        // them.
        Seconds(1.9f);
        Assert.That(m_trace, Is.EqualTo(new[] { "1 first stopped" }));
        Assert.That(TaskManager.Describe(), Is.EqualTo(
            $"QueueTask: Active since frame {m_firstFrame}, waits for WaitForTimeTask\n" +
            $"WaitForTimeTask: Active since frame {m_firstFrame + 2}, waits for 2 s of real time"));
        Seconds(0.3f);
        Assert.That(m_trace[^1], Does.EndWith("third completed as Completed"));
        Assert.That(TaskManager.Instance.Running, Is.Empty);
        Assert.That(TakeLogged(LogKind.Exception), Has.Count.EqualTo(1).And.All.Contains("broken"));

        static IEnumerator Throw()
        {
            yield return null;
            throw new InvalidOperationException("broken");
        }
    }

    [Test]
    public void AFailingWaitConditionDoesNotLeaveTheTaskActive()
    {
        // The condition throws when it is checked. The task must end as Stopped and log the error,
        // or whoever waits for it would wait for ever.
        TaskBase task = DelegateTask.Run(Steps(Wait.While(() => throw new InvalidOperationException())));
        Frames();
        Assert.That(task.State, Is.EqualTo(TaskState.Stopped));
        Assert.That(TakeLogged(LogKind.Exception), Has.Count.EqualTo(1));
    }

    /// <summary>
    /// A queue starts each child one frame after the one before, while ConcurTask starts all three
    /// in the frame of Run. Either reports its end one frame after the last start.
    /// </summary>
    [TestCase(typeof(QueueTask), ExpectedResult = "0 a, 1 b, 2 c, 3 done")]
    [TestCase(typeof(ConcurTask), ExpectedResult = "0 a, 0 b, 0 c, 1 done")]
    public string ContainersStartTheirChildren(Type type)
    {
        var container = (ContainerTask)Activator.CreateInstance(type)!;
        foreach (string name in new[] { "a", "b", "c" })
            container.Add(new DelegateTask(Note(name)));
        container.OnCompletedCallback = _ => Trace("done");
        container.Run();
        Frames(5);
        return string.Join(", ", m_trace);
    }

    [Test]
    public void AStoppedQueueLetsItsRunningChildEndAndStartsNoOther()
    {
        TaskBase running = new DelegateTask(Steps(null, null));
        TaskBase waiting = new TriggerTask();
        var queue = new QueueTask();
        queue.Add(running);
        queue.Add(waiting);
        // The first child has started by the time of the stop, so it runs to its end; the second
        // has not and stays Idle.
        queue.Run().Stop();
        Frames(5);
        Assert.That((running.State, waiting.State), Is.EqualTo((TaskState.Completed, TaskState.Idle)));
    }

    [Test]
    public void AWatchBeginsAnewAfterAFaultAndEndsWhenItIsStopped()
    {
        int looks = 0;
        // Only the first look throws, since the counter is raised before it is compared. Later
        // looks just count.
        var watch = new Lookout(() => _ = ++looks == 1 ? throw new InvalidOperationException("a fog") : looks);
        watch.Run();
        Seconds(4.5f);
        Assert.That((looks, watch.State), Is.EqualTo((1, TaskState.Active)), "it pauses after a fault");
        Seconds(3);
        // A range, because the test fixes only that watching resumed after the pause and looks
        // about once a second, not the exact frame.
        Assert.That(looks, Is.InRange(2, 4));
        Assert.That(TakeLogged(LogKind.Error), Has.One.Contains("a fog"));

        watch.Stop();
        int last = looks;
        Seconds(10);
        Assert.That(looks, Is.EqualTo(last));
    }

    [Test]
    public void TheUiQueueMatchesExactClassesAndOutlivesItsTasks()
    {
        var first = new TriggerTask();
        TaskManager.AddToUI(first);
        Assert.That(TaskManager.GetFirst<TriggerTask>(), Is.SameAs(first));
        // The queue holds a TriggerTask, but asking for its base class finds nothing: only the
        // exact class counts.
        Assert.That(TaskManager.HasUiTask(typeof(TaskBase)), Is.False);
        first.Fire();
        Frames(3);
        Assert.That(TaskManager.HasUiTask(typeof(TriggerTask)), Is.False);

        // Added after the queue has emptied, so it runs only if the queue itself is still alive.
        TaskManager.AddToUI(new DelegateTask(Note("later")));
        Frames();
        Assert.That(m_trace, Is.EqualTo(new[] { "4 later" }));
    }

    [Test]
    public void ATimerLeavesPausedFramesOut()
    {
        var timer = new WaitForTimerTask(3);
        timer.OnSecondsTimerTick += left => Trace($"{left} left");
        timer.Run();
        // Each frame lasts half a second. The timer is paused for frames 4 to 6, so the second
        // tick comes five frames after the first, two counted and three left out; the third
        // follows after the usual two.
        for (int frame = 1; frame <= 12; frame++)
        {
            App.Step(0.5f);
            if (frame == 3)
                timer.PauseTask();
            if (frame == 6)
                timer.ResumeTask();
        }

        Assert.That(m_trace, Is.EqualTo(new[] { "3 2 left", "8 1 left", "10 0 left" }));
        Assert.That(timer.State, Is.EqualTo(TaskState.Completed));
    }

    [Test]
    public void AFactoryTaskIsReplacedOnceItHasFinished()
    {
        Single first = Single.Task;
        Assert.That(Single.Task, Is.SameAs(first));
        // The routine is null, so Run finishes the task at once and the next access to Task must
        // create another.
        first.Run();
        Assert.That(Single.Task, Is.Not.SameAs(first));
    }

    [Test]
    public void CombinedRoutinesEndOnePollAfterTheLast()
    {
        Component host = TaskManager.Instance.Host;
        // Waiting for no routines at all must end too, and a null among the routines of the second
        // call is passed over.
        host.StartRoutine(Steps(new WaitForCombinedCoroutines(host), Note("none")));
        host.StartRoutine(
            Steps(new WaitForCombinedCoroutines(host, Steps(null, Note("a")), null, Steps(null, null, Note("b"))), Note("both")));
        Frames(8);
        Assert.That(m_trace, Is.EqualTo(new[] { "2 a", "3 none", "3 b", "5 both" }));
    }

    [Test]
    public void SyncIgnoresWaitsAndAThrowAwayHostRemovesItself()
    {
        // Sync works through nested routines and skips the five-second wait, so both notes fall
        // into frame 0.
        Steps(Note("nested"), Wait.Seconds(5), Note("end")).Sync();
        // Process runs the routine on a scene object with the given name, which must be gone once
        // the routine has ended.
        Steps(null, Note("hosted")).Process("host");
        Frames(2);
        Assert.That(m_trace, Is.EqualTo(new[] { "0 nested", "0 end", "1 hosted" }));
        Assert.That(SceneObject.Find("host"), Is.Null);
    }

    [Test]
    public void ActionsOfOtherThreadsRunInOrderAndThoseBehindAFailureNextFrame()
    {
        // Called on the main thread, so the action runs inside Add. Those of the worker wait for
        // the next frame.
        ActionsForMainThread.Add(() => Trace("at once"));
        var worker = new Thread(() =>
        {
            ActionsForMainThread.Add(() => Trace("a"));
            ActionsForMainThread.Add(null);
            ActionsForMainThread.Add(() => Trace("b"));
            // The failure ends the batch of frame 1 after a and b. The action behind it is kept
            // and runs in frame 2, and the null before is ignored.
            ActionsForMainThread.Add(() => throw new InvalidOperationException());
            ActionsForMainThread.Add(() => Trace("c"));
        });
        worker.Start();
        worker.Join();
        Frames(3);
        Assert.That(m_trace, Is.EqualTo(new[] { "0 at once", "1 a", "1 b", "2 c" }));
        Assert.That(TakeLogged(LogKind.Exception), Has.Count.EqualTo(1));
    }

    /// <summary>
    /// Yields the given values in turn; a null is a wait of one frame. A lone null would be taken
    /// as the array itself, so a routine needs a second value beside it.
    /// </summary>
    private static IEnumerator Steps(params object?[] yields)
    {
        foreach (object? value in yields)
            yield return value;
    }

    /// <summary>
    /// An iterator runs nothing until it is first advanced, so the entry carries the frame in which
    /// the step is reached, not the one in which Note was called.
    /// </summary>
    private IEnumerator Note(string text)
    {
        Trace(text);
        yield break;
    }

    private void Trace(string text) => m_trace.Add($"{Time.frame - m_firstFrame} {text}");

    /// <summary>
    /// Records the end and stop callbacks but not the start; a completed task also shows its state
    /// at the time of the callback.
    /// </summary>
    private TaskBase Traced(string name, IEnumerator routine) => new DelegateTask(routine)
    {
        OnCompletedCallback = task => Trace($"{name} completed as {task.State}"),
        OnStopCalled = _ => Trace($"{name} asked to stop"),
        OnStoppedCallback = _ => Trace($"{name} stopped"),
    };

    private sealed class Single : FactoryTask<Single>
    {
        protected override IEnumerator? Routine() => null;
    }
    private sealed class Lookout(Action look) : WatchTask
    {
        /// <summary>
        /// Never ends by itself. An exception from look ends this routine, and the watch then
        /// begins with a new one after its pause.
        /// </summary>
        protected override IEnumerator Watch()
        {
            while (true)
            {
                look();
                yield return new WaitForRealTime(1);
            }
        }
    }
}
