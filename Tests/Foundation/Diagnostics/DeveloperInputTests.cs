/*
 * Drives the free camera and the debug controls with simulated keys and pointer. Hold sets the
 * state of the whole keyboard and runs one frame, so a series of Hold calls is a series of frames;
 * Click builds on it with a press and a release.
 */
namespace Tests;

public sealed class DeveloperInputTests : EngineTest
{
    [TearDown]
    public void ReleaseKeys() => Hold();

    /// <summary>
    /// Commas part frames, spaces part keys. The mode is chosen when the button goes down and kept
    /// until it is released, whatever happens to LeftAlt meanwhile.
    /// </summary>
    [TestCase("LeftAlt Mouse0", ExpectedResult = FreeMoveCamera.Mode.RotateAround)]
    [TestCase("LeftAlt Mouse1, Mouse1", ExpectedResult = FreeMoveCamera.Mode.Zoom)]
    [TestCase("LeftAlt Mouse1, Mouse1, None", ExpectedResult = FreeMoveCamera.Mode.None)]
    [TestCase("Mouse1, LeftAlt Mouse1", ExpectedResult = FreeMoveCamera.Mode.FreeMove)]
    public FreeMoveCamera.Mode TheCameraModeFollowsTheKeys(string frames)
    {
        FreeMoveCamera camera = new SceneObject("camera").Add<FreeMoveCamera>();
        foreach (string keys in frames.Split(", "))
            Hold([.. keys.Split(' ').Select(Enum.Parse<Key>)]);
        return camera.CurrentMode;
    }

    [Test]
    public void TheCameraFliesWhereItLooksWithinItsLocks()
    {
        var body = new SceneObject("camera");
        body.transform.eulerAngles = new Vector3(-30, 90, 0);
        FreeMoveCamera camera = body.Add<FreeMoveCamera>();
        Hold(Key.Mouse1, Key.W);
        // Pitched up by 30 degrees and turned by 90, the camera looks along (cos 30°, sin 30°, 0),
        // and one frame at 15 units a second moves it by 0.25.
        Assert.That(Vector3.Distance(body.transform.position, new Vector3(0.866f, 0.5f, 0) * 15 * FRAME), Is.LessThan(1e-3));

        ReflectionHelper.SetField(camera, "m_lockHorz", true);
        ReflectionHelper.SetField(camera, "m_lockVert", true);
        camera.HorzAngle = 200;
        Assert.That((camera.HorzAngle, camera.VertAngle), Is.EqualTo((35, 89.9f)));
    }

    [Test]
    public void ControlsAnswerThePointerAndTheKeys()
    {
        int selected = 0;
        int clicks = 0;
        string text = "a";
        Dev.overlay += Draw;
        // Two columns make cells of 100 × 40, so this point is in column 1 of row 1: entry 1 * 2 +
        // 1 = 3.
        Click(150, 60);
        Click(50, 110);
        Click(50, 210);
        App.Post(() => Backend.input.Type("bcdef"));
        Frames();
        Dev.overlay -= Draw;
        Assert.That((selected, clicks, text), Is.EqualTo((3, 1, "abc")));

        void Draw()
        {
            selected = DebugGuiDrawer.SelectionGrid(new Rect(0, 0, 200, 80), selected, ["a", "b", "c", "d"], 2, Pivot.TopLeft);
            clicks += DebugGuiDrawer.Button(new Rect(0, 100, 100, 40), "button", Pivot.TopLeft) ? 1 : 0;
            text = DebugGuiDrawer.TextField(new Rect(0, 200, 100, 40), text, 3, Pivot.TopLeft);
        }
    }

    private static void Click(float x, float y)
    {
        // Controls count y from the top, the pointer from the bottom.
        Backend.input.pointer = new Vector2(x * DebugGuiDrawer.ScaleRatio, Screen.height - y * DebugGuiDrawer.ScaleRatio);
        Hold(Key.Mouse0);
        Hold();
    }

    private static void Hold(params Key[] keys)
    {
        foreach (Key key in Enum.GetValues<Key>().Where(key => key != Key.None))
            App.Post(() => Backend.input.Set(key, keys.Contains(key)));
        Frames();
    }
}
