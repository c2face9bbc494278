/*
 * Pins down when components get their callbacks and what cloning, destroying and sending do to
 * them. Witness components write each callback into one static list, which a test clears after its
 * set-up and then reads back as text, so the order of calls is the result. The remaining tests use
 * Thrower to plant an exception and Holder to look at copied data and at calls by name.
 */
namespace Tests;

public sealed class LifeCycleTests : EngineTest
{
    /// <summary>
    /// Static because the witnesses of a test and of the objects it clones share it. It outlives a
    /// test, so whoever reads it must clear it first.
    /// </summary>
    private static readonly List<string> s_calls = [];

    private static IEnumerable<TestCaseData> Cases()
    {
        // The second witness on "a" wakes and is enabled inside Add, but starts in the next frame.
        // Its frame callback comes after that of "b", since it joined last.
        yield return Case("add", (a, _) => a.Add<Witness>(), "a.wake a.enable | a.start a.frame b.frame a.frame a.late b.late a.late");
        // The clone's name also begins with "a", so the lines before the bar show the copies
        // waking first and the old pair ending afterwards.
        yield return Case("clone", (a, _) => Replace(a, () => EngineObject.Clone(a)),
            "a.wake b.wake a.enable b.enable a.disable b.disable a.destroy b.destroy | a.start b.start a.frame b.frame a.late b.late");
        yield return Case("deactivate", (a, _) => a.SetActive(false), "a.disable b.disable |");
        yield return Case("activate again", (a, _) => { a.SetActive(false); a.SetActive(true); },
            "a.disable b.disable a.enable b.enable | a.frame b.frame a.late b.late");
        yield return Case("disable", (a, _) => a.Get<Witness>()!.enabled = false, "a.disable | b.frame b.late");
        yield return Case("re-parent under an inactive object", (_, b) => b.transform.parent = Inactive().transform,
            "b.disable | a.frame a.late");
        yield return Case("born inactive", (_, _) => Inactive().Add<Witness>(), "| a.frame b.frame a.late b.late");
        // Destroy only marks the object: both witnesses still get their full frame, and the
        // disable and destroy calls follow the late callbacks.
        yield return Case("destroy", (a, _) => EngineObject.Destroy(a),
            "| a.frame b.frame a.late b.late a.disable b.disable a.destroy b.destroy");
        // "c" woke, but is marked before its first frame, so it gets neither start nor frame, yet
        // still its disable and destroy.
        yield return Case("destroyed before its start",
            (a, _) => Replace(a, () => EngineObject.Destroy(new SceneObject("c").Add<Witness>().obj)),
            "c.wake c.enable a.disable b.disable a.destroy b.destroy | c.disable c.destroy");
        // "b" is already disabled together with "a" when the destroy callback of "a" detaches it.
        // It is then enabled again instead of destroyed, and runs in the next frame.
        yield return Case("a child moved away in the last callbacks survives", (a, b) =>
        {
            a.Get<Witness>()!.WhenDestroyed = () => b.transform.parent = null;
            EngineObject.DestroyNow(a);
        }, "a.disable b.disable a.destroy b.enable | b.frame b.late");

        static TestCaseData Case(string name, Action<SceneObject, SceneObject> change, string order) =>
            new TestCaseData(change).SetName(name).Returns(order);

        static void Replace(SceneObject old, Action make)
        {
            make();
            EngineObject.DestroyNow(old);
        }

        static SceneObject Inactive()
        {
            // The object is switched off before it gets a component, so a witness added later has
            // not been woken and stays silent.
            var obj = new SceneObject("c");
            obj.SetActive(false);
            return obj;
        }
    }

    /// <summary>"a" holds "b". Before the bar: what happens inside the call; behind it: the next frame.</summary>
    [TestCaseSource(nameof(Cases))]
    public string CallbackOrder(Action<SceneObject, SceneObject> change)
    {
        SceneObject a = new SceneObject("a").Add<Witness>().obj, b = new SceneObject("b", a.transform).Add<Witness>().obj;
        // This frame gets the start callbacks of "a" and "b" over with, and clearing the list
        // drops them, so that a case shows just the effects of its change.
        Frames();
        s_calls.Clear();
        change(a, b);
        s_calls.Add("|");
        Frames();
        return string.Join(' ', s_calls);
    }

    [Test]
    public void ADestroyedObjectEqualsNullAndItsMethodsAreHarmless()
    {
        Witness witness = new SceneObject("a").Add<Witness>();
        EngineObject.Destroy(witness.obj, delay: 0.5f);
        // The delay is 0.5 s: at 0.4 s the object still lives, at 0.4 + 0.15 = 0.55 s it is gone.
        Seconds(0.4f);
        Assert.That(witness != null);
        Seconds(0.15f);
        // The reference itself is not null; the comparison reports a destroyed object as null, and
        // Alive turns it into a real null for use with ?. and ??.
        Assert.That(witness == null && witness.Alive() is null);
        witness!.obj.SetActive(true);
        Assert.That(witness.obj.Add<Witness>() == null && witness.name == "a");
    }

    [Test]
    public void AnExceptionInOneCallbackDoesNotStopTheFrame()
    {
        var obj = new SceneObject("a");
        // The thrower is added before the witness, so the witness's note proves that the frame
        // went on after the exception.
        obj.Add<Thrower>();
        obj.Add<Witness>();
        s_calls.Clear();
        Frames();
        Assert.That(s_calls, Does.Contain("a.frame"));
        Assert.That(TakeLogged(LogKind.Exception), Has.Count.EqualTo(1));
    }

    [Test]
    public void ACloneFollowsInnerReferencesAndSharesOuterOnes()
    {
        var outside = new SceneObject("outside");
        Holder original = new SceneObject("a").Add<Holder>();
        // "b" lies below the original and is cloned with it; "outside" does not, so both lists
        // must point to the same object.
        original.Parts =
            [new Holder.Part { Target = new SceneObject("b", original.transform), Count = 3 }, new Holder.Part { Target = outside }];
        original.RunTime = 5;

        Holder copy = EngineObject.Clone(original);
        copy.Parts[0].Count++;

        Assert.That(copy.Parts.Select(part => part.Target), Is.EqualTo(new[] { copy.transform.GetChild(0).obj, outside }));
        // Raising the copy's count from 3 to 4 leaves the original at 3, so the parts are copied
        // too. RunTime has no Serialize attribute and falls back to 0 in the copy.
        Assert.That((copy.name, copy.Parts[0].Count, original.Parts[0].Count, copy.RunTime), Is.EqualTo(("a(Clone)", 4, 3, 0)));
    }

    [Test]
    public void SendReachesPrivateMethodsWhoseArgumentFits()
    {
        Holder holder = new SceneObject("a").Add<Holder>();
        // The tuple is evaluated from left to right, so RunTime is read after the three sends.
        // Only the 7 fits the int parameter and is added.
        Assert.That((holder.Send("Count", 7), holder.Send("Count", "seven"), holder.Send("Nobody"), holder.RunTime),
            Is.EqualTo((true, false, false, 7)));
    }

    private sealed class Witness : Component
    {
        public Action? WhenDestroyed { get; set; }

        protected override void OnWake() => Note("wake");
        protected override void OnEnable() => Note("enable");
        protected override void OnStart() => Note("start");
        protected override void OnFrame() => Note("frame");
        protected override void OnLateFrame() => Note("late");
        protected override void OnDisable() => Note("disable");

        protected override void OnDestroy()
        {
            Note("destroy");
            WhenDestroyed?.Invoke();
        }

        /// <summary>
        /// One letter names the object, so test objects need different first letters, and a clone
        /// reads like its source.
        /// </summary>
        private void Note(string call) => s_calls.Add($"{name[0]}.{call}");
    }

    private sealed class Thrower : Component
    {
        protected override void OnFrame() => throw new InvalidOperationException("planted");
    }

    private sealed class Holder : Component
    {
        [Serialize] public List<Part> Parts = [];
        public int RunTime;

        private void Count(int amount) => RunTime += amount;

        [Serialize]
        public sealed class Part
        {
            public SceneObject? Target;
            public int Count;
        }
    }
}
