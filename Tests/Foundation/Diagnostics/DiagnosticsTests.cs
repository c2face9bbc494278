/*
 * Tests the developer's tools: console formulas, the frame rate counter, the performance log,
 * memory snapshots, scaled debug controls, the thermal check and nested stopwatches. Several are
 * started by a command through Dev.Play, then given game time with Seconds, and judged by their
 * text, file or state. Some keep static settings, which RestoreStatics puts back after each test.
 */
namespace Tests;

public sealed class DiagnosticsTests : EngineTest
{
    [TearDown]
    public void RestoreStatics()
    {
        RuntimeMemory.Enabled = false;
        DebugGuiDrawer.Scale = 1;
        CheckAndroidThermalStatusTask.SimulatedStatus = null;
    }

    /// <summary>
    /// The sign after E belongs to the number, so this is 100 + 1. In the last case 9 &lt; 10 holds
    /// for numbers, while a comparison as text would give 0.
    /// </summary>
    [TestCase("calc 1E+2+1", ExpectedResult = "101")]
    [TestCase("rpn \"!bought && level >= 10\" bought=0 level=12", ExpectedResult = "1")]
    [TestCase("rpn \"!bought && level >= 10\" bought=1 level=12", ExpectedResult = "0")]
    [TestCase("rpn a<b a=9 b=10", ExpectedResult = "1")]
    public string CommandsAnswer(string command) => Dev.Play("run " + command);

    [Test]
    public void ABadFormulaIsNamedInEnglish() =>
        Assert.That(() => Dev.Play("run calc 2*-3"), Throws.Exception.Message.Contains("AfterSign"));

    [Test]
    public void TheFrameRateIsMeasuredOnlyWithThePerk()
    {
        FPSCounter counter = new SceneObject("counter").Add<FPSCounter>();
        var core = GameCore.Create();
        core.Session = new LogicSession { GMPerks = GameMasterPerks.FpsVisible };
        Seconds(0.6f);
        Assert.That(counter.Text, Is.EqualTo($"{VersionNumber.DebugVersionString}_{VersionNumber.AppSign.ToString()[0]}"));
        Enter(core, GameState.Lobby);
        Seconds(0.6f);
        Assert.That(counter.Text, Is.Empty);

        core.Session = new LogicSession();
        // The perk went with the old session, and one frame is enough for the counter to switch
        // itself off.
        Frames();
        Assert.That(counter.enabled, Is.False);
        Assert.That(FPSCounter.Fps, Is.EqualTo(60).Within(0.01));
    }

    [Test]
    public void ThePerformanceLogHasRowsOnlyOnTheMap()
    {
        EngineObject.Clone(Templates.FromXml("""
            <object is="EpisodeMap" m_loadShipView="false">
              <object field="m_shipHolder" pos="1.5 0 -2"/>
              <object field="m_cameraHolder"/>
            </object>
            """));
        string file = Dev.Play("run perf start");
        // This time passes before the map is entered and must add no rows, or the count of lines
        // below would be higher.
        Seconds(1.1f);
        Enter(GameCore.Create(), GameState.Campaign_EpisodeMap);
        Seconds(0.5f);
        Dev.Play("run perf stop");

        string[] lines = File.ReadAllLines(file);
        Assert.That(lines, Has.Length.EqualTo(7));
        // The row ends with the frame rate and the position of m_shipHolder from the template.
        Assert.That(lines[6], Does.StartWith("\"Metagame\";").And.EndWith("\"60.00\";\"1.500\";\"0.000\";\"-2.000\";"));
        // The month is padded to two digits, the day is not.
        Assert.That(PerformanceLogger.FileName(new DateTime(2026, 3, 5, 9, 7, 3)), Is.EqualTo("Performance 2026-03-5 09-07-03.csv"));
    }

    [Test]
    public void SnapshotsAreKeptOnlyWhileEnabledAndListEachObject()
    {
        // The probe is inactive and the mesh belongs to no object, so a search through active
        // objects alone would miss both.
        new SceneObject("probe").Add<Animator>().obj.SetActive(false);
        var mesh = new Mesh { name = "made by code", vertices = new Vector3[3] };
        var memory = RuntimeMemory.Init();
        RuntimeMemory.SaveSnapshot("ignored");
        Dev.Play("run memory");
        RuntimeMemory.Snapshot snapshot = memory.SnapshotsByGroup[""].Single();
        Assert.That(snapshot.Types.SelectMany(kind => kind.Objects),
            Has.Member(new RuntimeMemory.ObjectInfo("probe", 0)).And.Member(new RuntimeMemory.ObjectInfo(mesh.name, Assets.Size(mesh))));
        Assert.That(snapshot.Types.Single(kind => kind.Name == "Heap in use").TotalMemory, Is.Positive);
    }

    /// <summary>
    /// The scale is the height / 720, but at least 0.5: 1440 gives 2, and 300 gives 0.5 instead of
    /// 0.42. Offsets scale too and run inwards from the anchor, so at the bottom left y = 1440 - 2
    /// * 20 - 80 = 1320, and at the top right x = 1280 - 5 - 50 = 1225.
    /// </summary>
    [TestCase(1440, Pivot.BottomLeft, 20, 1320, 200, 80)]
    [TestCase(300, Pivot.TopRight, 1225, 10, 50, 20)]
    [TestCase(720, Pivot.Center, 600, 360, 100, 40)]
    public void ControlsScaleFromTheirAnchor(int screenHeight, Pivot anchor, float x, float y, float width, float height)
    {
        (int oldWidth, int oldHeight) = (Screen.width, Screen.height);
        Backend.window.Resize(1280, screenHeight);
        var position = new Rect(10, 20, 100, 40);
        DebugGuiDrawer.ScalePosition(ref position, anchor);
        // Restored before the assertion, so that a failure doesn't leave the window resized.
        Backend.window.Resize(oldWidth, oldHeight);
        Assert.That(position, Is.EqualTo(new Rect(x, y, width, height)));
    }

    [TestCase("Severe", FpsValue.Sixty, ExpectedResult = TaskState.Active)]
    [TestCase("Shutdown", FpsValue.Thirty, ExpectedResult = TaskState.Active)]
    [TestCase("Critical", FpsValue.Sixty, ExpectedResult = TaskState.Completed)]
    public TaskState TheThermalCheckEndsWithItsMessage(string status, FpsValue fps)
    {
        LocalSettings.Instance.Fps = fps;
        TaskBase replaced = CheckAndroidThermalStatusTask.Start();
        // A second start stops the first check, so one runs at a time.
        TaskBase check = CheckAndroidThermalStatusTask.Start();
        // Set after the start, so the check has to read the status while it runs. Of these cases,
        // Critical at sixty frames alone ends it; at thirty even Shutdown leaves it active.
        CheckAndroidThermalStatusTask.SimulatedStatus = Enum.Parse<AndroidThermalStatus>(status);
        Seconds(5.1f);
        Assert.That(replaced.State, Is.EqualTo(TaskState.Stopped));
        return check.State;
    }

    [Test]
    public void NestedStopwatchesReportTheirDepth()
    {
        TextWriter console = Console.Out;
        var printed = new StringWriter();
        Console.SetOut(printed);
        CountdownLatch.Begin("outer");
        CountdownLatch.Begin("inner");
        // One End more than there were Begins: the surplus call must neither throw nor print, as
        // the pattern is anchored at both ends.
        for (int i = 0; i < 3; i++)
            CountdownLatch.End();
        Console.SetOut(console);
        Assert.That(printed.ToString(), Does.Match(@"^CountdownLatch: name=inner, time=\S+, inherits=1\s+" +
            @"CountdownLatch: name=outer, time=\S+, inherits=0\s+$"));
    }

    /// <summary>
    /// The setter is found by its name at run time, so renaming the property breaks these tests
    /// without a compile error.
    /// </summary>
    private static void Enter(GameCore core, GameState state) => ReflectionHelper.CallMethod(core, "set_GameState", state);
}
