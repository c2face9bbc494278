/*
 * Drives the orbiting camera with a simulated pointer, with values beyond its limits and with
 * queued clips. Each test adds a camera to a new object, lets time pass and compares angles,
 * distance or position. The pointer works in pixels, whereas the ground under it is looked up in
 * fractions of the screen.
 */
namespace Tests;

public sealed class EoCameraTests : EngineTest
{
    private static Vector3 Middle => new(Screen.width / 2f, Screen.height / 2f, 0);

    [Test]
    public void ADragTurnsTheCameraAndTheTurnDiesAway()
    {
        EoCamera camera = new SceneObject("camera").Add<EoCamera>();
        Pointer.Press(Middle);
        Pointer.MoveBy(100);
        Pointer.Release();
        float released = camera.CurrHorzAngle;
        Seconds(3);
        float rested = camera.CurrHorzAngle;
        Seconds(1);

        // The three values must rise strictly, so the drag turns the camera and it goes on turning
        // after the release.
        Assert.That(new[] { 87, released, rested }, Is.Ordered.And.Unique);
        // One more second changes nothing, so the turn has really ended, at a distance of 30.
        Assert.That((camera.CurrHorzAngle, camera.transform.position.length), Is.EqualTo((rested, 30f)).Within(1e-3f));
    }

    [Test]
    public void SpringsPushItOffTheEndsAndATallScreenBacksItAway()
    {
        Backend.window.Resize(900, 1950);
        EoCamera camera = new SceneObject("camera").Add<EoCamera>();
        camera.CurrVertAngle = 0;
        camera.CurrZoom = 99;
        // Both values start far outside their ends, and the springs get three seconds to bring
        // them back.
        Seconds(3);

        Assert.That((camera.CurrVertAngle > 32.8f, camera.CurrZoom < 44.2f), Is.EqualTo((true, true)));
        // On this tall screen the camera stands 1 + 0.5777 = 1.5777 times its zoom away.
        Assert.That(camera.transform.position.length / camera.CurrZoom, Is.EqualTo(1 + 0.4444 * 1.3).Within(1e-3));
    }

    [Test]
    public void PanningKeepsTheGroundUnderThePointer()
    {
        EoCamera camera = new SceneObject("camera").Add<EoCamera>();
        camera.CameraForScene = EoCamera.SceneMode.METAGAME;
        Pointer.Press(Middle);
        // Taken before the move. A quarter of the width then carries the pointer from 0.5 to 0.75,
        // where the same point of the ground must lie.
        Vector3 grabbed = camera.GetWorldPosAtScreenPos(new Vector2(0.5f, 0.5f));
        Pointer.MoveBy(Screen.width / 4f);

        Assert.That(Vector3.Distance(camera.GetWorldPosAtScreenPos(new Vector2(0.75f, 0.5f)), grabbed), Is.LessThan(0.01));
        Assert.That(camera.IsMoving(), Is.True);
    }

    [Test]
    public void QueuedClipsPlayInTurnFromTheirOwnPlaces()
    {
        EoCamera camera = new SceneObject("camera").Add<EoCamera>();
        var clip = new AnimationClip("forward", 1, new Track("", "z", "0 10", 1));
        // The clips move the camera although it is disabled.
        camera.Enabled = false;
        camera.PlayQueued(clip, Vector3.up, Quaternion.identity);
        camera.PlayQueued(clip, Vector3.down, Quaternion.Euler(0, 90, 0));

        Seconds(0.5f);
        // Halfway through the first clip z is 5, counted from the clip's own place one unit up.
        Assert.That(Vector3.Distance(camera.transform.position, new Vector3(0, 1, 5)), Is.LessThan(0.4));
        Seconds(1);
        // After 1.5 s the second clip is halfway. Its turn of 90 degrees leads the forward motion
        // along x, to (5, -1, 0).
        Assert.That(Vector3.Distance(camera.transform.position, new Vector3(5, -1, 0)), Is.LessThan(0.6));
    }
}
