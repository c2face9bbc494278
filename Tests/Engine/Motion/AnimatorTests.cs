/*
 * Tests animators, their controllers and clips with content written as XML in the tests. Spawn
 * turns XML into a template and clones it, while Ship compiles the shared controller text and puts
 * it on a new object. Tests then move time either through whole frames or by calling Advance
 * directly, and compare poses, states or the lines of StateDiary. Numbers are chosen so that the
 * expected pose follows from the keys by simple interpolation.
 */
namespace Tests;

public sealed class AnimatorTests : EngineTest
{
    /// <summary>
    /// A state plays the clip of its own name. A transition without a condition waits for the end
    /// of the clip, "at" gives the point in the clip, and those under "any" apply in whichever
    /// state is current. "stunned" has no clip, and the speed of "charge" comes from a parameter.
    /// </summary>
    private const string SHIP = """
        <controller is="StateDiary">
          <int name="ChargeState"/> <trigger name="chargeStart"/> <bool name="Stun"/> <float name="haste" value="1"/>
          <state name="idle" loop="true"><to state="charge" if="chargeStart" fade="0.2"/></state>
          <state name="charge" speed="haste"><to state="hold" at="1"/></state>
          <state name="hold" loop="true"><to state="cast" if="ChargeState = 2 and !Stun"/><to state="idle" if="ChargeState = 0"/></state>
          <state name="cast"><to state="idle"/></state>
          <state name="stunned"><to state="idle" if="!Stun"/></state>
          <any><to state="stunned" if="Stun"/></any>
          <anim name="idle" time="2" y="4"/>
          <anim name="charge" time="0.5" z="-2"/>
          <anim name="hold" time="1" z="-2"/>
          <anim name="cast" time="0.25" z="-2 3"/>
        </controller>
        """;

    [Test]
    public void AShipChargesCastsAndReturns()
    {
        Animator ship = Ship();
        StateDiary diary = ship.Behaviour<StateDiary>()!;
        Assert.That(ship.state, Is.EqualTo(new StateInfo("idle", 2, 0, true)));

        ship.Trigger("chargeStart");
        ship.Set("ChargeState", 1);
        Seconds(2);
        // The charge is over long before two seconds pass. With ChargeState at 1 neither way out
        // of "hold" opens, and the trigger was used up by the transition it opened.
        Assert.That((ship.state.name, ship.GetBool("chargeStart")), Is.EqualTo(("hold", false)));
        ship.Set("ChargeState", 2);
        Seconds(0.5f);
        // The cast lasts 0.25 s, so half a second is enough to come back to "idle".
        Assert.That(string.Join(' ', diary.Lines), Is.EqualTo("+idle -idle +charge -charge +hold -hold +cast -cast +idle"));
        // "cast" moves z and "idle" only y. Leaving z to its last value would keep the ship
        // displaced after the cast.
        Assert.That(ship.transform.localPosition, Is.EqualTo(new Vector3(0, 4, 0)), "what idle doesn't move is back at rest");
    }

    [Test]
    public void ACrossFadeBlendsThePoses()
    {
        Animator ship = Ship();
        // The first call enters "idle" and the second takes the trigger, both without time, so the
        // next 0.1 s are exactly half of the 0.2 s fade: the middle of (0, 4, 0) and (0, 0, -2).
        ship.Advance(0);
        ship.Trigger("chargeStart");
        ship.Advance(0);
        ship.Advance(0.1f);
        Assert.That(Vector3.Distance(ship.transform.localPosition, new Vector3(0, 2, -1)), Is.LessThan(1e-4));
    }

    [Test]
    public void AFlagThatStaysOnEntersItsStateOnce()
    {
        Animator ship = Ship();
        ship.Set("Stun", true);
        Frames(10);
        // The condition under "any" holds in all ten frames, yet it must not enter the current
        // state again, or the diary would grow and the state restart.
        Assert.That(ship.Behaviour<StateDiary>()!.Lines, Is.EqualTo(new[] { "+idle", "-idle", "+stunned" }));
    }

    [Test]
    public void AChainOfStatesKeepsTimeWhateverTheStep([Values(0.01f, 0.15f)] float step)
    {
        Animator ship = Ship();
        ship.Set("ChargeState", 1);
        ship.Set("haste", 2f);
        ship.Play("charge");
        // Haste 2 halves the 0.5 s of the clip.
        Assert.That(ship.state.length, Is.EqualTo(0.25f));
        for (int i = 0; i < MathF.Round(0.6f / step); i++)
            ship.Advance(step);
        // Of 0.6 s the charge takes 0.25, which leaves 0.35 of the one second of "hold". With
        // steps of 0.15 the change falls inside the second step, whose remaining 0.05 s must be
        // carried into the new state.
        Assert.That(ship.state.time01, Is.EqualTo(0.35f).Within(1e-3));
    }

    [Test]
    public void ACopyOfTheControllerReplacesAClipAndKeepsTheBehaviours()
    {
        Animator ship = Ship();
        Animator other = Ship();
        // Both ships share one controller, so the other one shows whether replacing a clip in the
        // copy reaches back into the source.
        other.controller = ship.controller;
        StateDiary? diary = ship.Behaviour<StateDiary>();
        ship.controller = new AnimatorController(ship.controller!) { ["idle"] = new AnimationClip("own", 1, new Track("", "y", "9", 1)) };
        Frames();
        Assert.That((ship.transform.position.y, other.transform.position.y), Is.EqualTo((9, 4)));
        // Exchanging the controller for a copy must not make new behaviours, or what they have
        // gathered would be lost.
        Assert.That(ship.Behaviour<StateDiary>(), Is.SameAs(diary));
    }

    [Test]
    public void DisabledItKeepsItsPlaceAndActivatedAgainItStartsAnew()
    {
        Animator ship = Ship();
        // "cast" goes from z = -2 to 3, so 0.4 of the way is z = 0. The tiny step applies the pose
        // with practically no time passing.
        ship.Play("cast", 0, 0.4f);
        ship.Advance(float.Epsilon);
        ship.enabled = false;
        Seconds(1);
        ship.enabled = true;
        // Had the second while disabled counted, the 0.25 s cast would have ended in "idle".
        Assert.That((ship.state.name, ship.transform.position.z), Is.EqualTo(("cast", 0)));

        ship.obj.SetActive(false);
        ship.obj.SetActive(true);
        Assert.That(ship.state.name, Is.EqualTo("idle"));
    }

    /// <summary>
    /// The clip takes one second for 100 units and the test runs half a second. At half speed that
    /// is 0.25 s, or 25 units; in fixed steps of 0.02 s only 12 whole steps fit, which gives 24.
    /// </summary>
    [TestCase("Normal", 0, ExpectedResult = 0)]
    [TestCase("Unscaled", 0, ExpectedResult = 50)]
    [TestCase("Normal", 0.5f, ExpectedResult = 25)]
    [TestCase("Fixed", 0.5f, ExpectedResult = 24, TestName = "a fixed animator moves in whole steps")]
    public int EachModeFollowsItsClock(string mode, float timeScale)
    {
        SceneObject mover = Spawn($"""<object><Animator mode="{mode}"/><anim name="go" start="true" x="0 100"/></object>""");
        Time.scale = timeScale;
        Frames(30);
        return Mathf.RoundToInt(mover.transform.position.x);
    }

    [Test]
    public void AWindowFadesInAPause()
    {
        Widget window = Spawn("""<box w="100" h="100"><anim name="hide" time="0.5" alpha="1 0" y="0 -20"/></box>""").Get<Widget>()!;
        Time.scale = 0;
        window.Get<Animator>()!.Play("hide");
        Frames(15);
        // A quarter of a second is half of the clip, although the time scale is 0 and the XML
        // names no mode: animators on widgets run on unscaled time.
        Assert.That(new[] { window.alpha, window.offset.y }, Is.EqualTo(new[] { 0.5f, -10 }).Within(1e-3));
    }

    /// <summary>
    /// Values without times are spread evenly: "0 10 4" has its keys at 0, 0.5 and 1, so 0.75 lies
    /// halfway from 10 to 4. Pairs such as "0.8,8" give time and value. During a delay the first
    /// key holds. "smooth" at 0.25 gives 0.15625, times 8 is 1.25, and a curve of pairs may go
    /// beyond the last key. A comma between groups separates vectors.
    /// </summary>
    [TestCase("""x="0 10 4" """, 0.75f, ExpectedResult = 7f)]
    [TestCase("""x="0 10 4" at="0 0.2 1" """, 0.1f, ExpectedResult = 5f)]
    [TestCase("""x="0,0 0.8,8 1,0" """, 0.9f, ExpectedResult = 4f)]
    [TestCase("""x="2 10" delay="0.5" """, 0.4f, ExpectedResult = 2f)]
    [TestCase("""x="0 8" ease="smooth" """, 0.25f, ExpectedResult = 1.25f)]
    [TestCase("""x="0 10" ease="0,0 1,1.5" """, 1, ExpectedResult = 15f)]
    [TestCase("""x="0 10" loop="true" """, 2.3f, ExpectedResult = 3f)]
    [TestCase("""pos="0 0 0, 6 1 1" """, 0.5f, ExpectedResult = 3f)]
    [TestCase("""pos="6 1 1" """, 0.5f, ExpectedResult = 6f)]
    public float KeysAreSpreadOverTheTime(string attributes, float seconds)
    {
        Animator animator = Spawn($"""<object><anim name="a" start="true" {attributes}/></object>""").Get<Animator>()!;
        animator.Advance(seconds);
        return MathF.Round(animator.transform.position.x, 3);
    }

    [Test]
    public void AClipSetsMembersOfEveryKindAndThenLeavesThemAlone()
    {
        SceneObject root = Spawn("""
            <object is="AnimatedProbe">
              <mesh name="skin" mesh="quad" shader="Engine/Flat"/>
              <object name="lamp" off="true"/>
              <anim name="a" start="true" scale="1 3"
                AnimatedProbe.m_count="0 10" AnimatedProbe.Word="one two" AnimatedProbe.Mode="normal fixed">
                <track path="skin" _Color="#FF0000 #0000FF" alpha="0.5"/>
                <track path="lamp" active="false true" time="0.5"/>
                <call at="0.5" method="Ring"/>
              </anim>
            </object>
            """);
        AnimatedProbe probe = root.Get<AnimatedProbe>()!;
        // The clip lasts one second, so each track has reached its last key, and the call at 0.5
        // has come once.
        Seconds(1.1f);
        Assert.That((probe.Count, probe.Word, probe.Mode, probe.Rings), Is.EqualTo((10, "two", UpdateMode.Fixed, 1)));
        // The colour track ends in blue and the alpha track sets its fourth component; the two
        // must not overwrite each other.
        Assert.That(root.InChildren<Renderer>()!.material!.color, Is.EqualTo(new Color(0, 0, 1, 0.5f)));
        Assert.That((root.transform.localScale, root.transform.Find("lamp")!.obj.active), Is.EqualTo((Vector3.one * 3, true)));

        probe.Word = "mine";
        Frames();
        // A clip that has ended must stop writing, or game code could never change the member
        // again.
        Assert.That(probe.Word, Is.EqualTo("mine"));
    }

    [Test]
    public void ASteadyFrameOfAnimationAllocatesNothing()
    {
        Animator animator = Spawn("""
            <object is="AnimatedProbe">
              <anim name="a" start="true" loop="true" rot="0 0 0, 0 360 0" x="0 1 0" AnimatedProbe.m_count="0 9"/></object>
            """).Get<Animator>()!;
        // The first step does the one-time set-up outside the measurement. The 100 measured frames
        // are about 1.7 s, so they also cross the point where the clip loops.
        animator.Advance(FRAME);
        Assert.That(Allocation.Of(() =>
        {
            for (int i = 0; i < 100; i++)
                animator.Advance(FRAME);
        }), Is.Zero);
    }

    [Test]
    public void AClipPlayerPlaysItsClipsForwardsAndBackwards()
    {
        ClipPlayer player = Spawn("""<object is="ClipPlayer"><anim name="out" x="0 8"/><anim name="up" y="0 8"/></object>""")
            .Get<ClipPlayer>()!;
        // The first clip starts by itself and ends after one second.
        Seconds(1.1f);
        Assert.That((player.transform.position.x, player.isPlaying), Is.EqualTo((8, false)));
        player.speed = -1;
        player.Play("up");
        Frames(15);
        // With negative speed the clip begins at its end: 8 less a quarter of 8 is 6.
        Assert.That(player.transform.position.y, Is.EqualTo(6).Within(1e-3));
    }

    [Test]
    public void FaultsOfClipsAndControllersAreNamedWithTheirLine()
    {
        var report = new ContentReport();
        Controller("<controller><bool name='Stun'/><state name='idle'>\n<to state='idel' if='Stunn'/></state></controller>", report);
        byte[] template = Compiled("<object>\n<anim name='a' Light.range='1' x='far'><track path='wing' y='1'/></anim></object>", report);
        Templates.Check(template, "t", report);
        Assert.That(report.lines, Is.EquivalentTo(new[]
        {
            "t(2): error: there is no parameter \"Stunn\"; did you mean \"Stun\"?",
            "t(2): error: there is no state \"idel\"; did you mean \"idle\"?",
            "t(2): error: \"t\" has no member \"Light.range\" that a clip can set",
            "t(2): error: x: \"far\" is no number",
            "t(2): error: \"t\" has no child \"wing\"",
        }));
    }

    private static SceneObject Spawn(string xml) => EngineObject.Clone(Templates.FromXml(xml));

    private static byte[] Compiled(string xml, ContentReport report) =>
        new TemplateCompiler(report).Compile(Tag.Parse(xml, "t", report)!, "t");

    private static AnimatorController Controller(string xml, ContentReport report)
    {
        // The text goes through compiling, decoding and making, so the compiled form is tested
        // along with the parser.
        var reader = AssetReader.For(AssetKind.Controller);
        return (AnimatorController)reader.Make(reader.Decode(Compiled(xml, report)), "t", report);
    }

    private static Animator Ship()
    {
        var report = new ContentReport();
        Animator animator = new SceneObject("ship").Add<Animator>();
        animator.controller = Controller(SHIP, report);
        // A fault in the controller text fails here by name instead of as a puzzling wrong state
        // later.
        Assert.That(report.lines, Is.Empty);
        return animator;
    }

    private sealed class StateDiary : StateBehaviour
    {
        public List<string> Lines { get; } = [];

        public override void OnEnter(Animator animator, StateInfo state) => Lines.Add("+" + state.name);

        public override void OnExit(Animator animator, StateInfo state) => Lines.Add("-" + state.name);
    }

    private sealed class AnimatedProbe : Component
    {
        /// <summary>
        /// Private on purpose for the tests: clips reach this field, and the method Ring, by name.
        /// </summary>
        private int m_count;

        public int Count => m_count;
        public int Rings { get; private set; }
        public string Word { get; set; } = "";
        public UpdateMode Mode { get; set; }

        private void Ring() => Rings++;
    }
}
