/*
 * Turns a ship by strokes over a ShipRotateWidget and reads the angles of its transform. The
 * set-up makes the area and hands it a bare object as the ship, so the tests need no lobby and no
 * player. They cover the limits of the tilt, the coasting after a stroke, the reset, and the game
 * that opens after enough turning of one particular ship.
 */
namespace Tests;

public sealed class ShipRotateWidgetTests : UITest
{
    private static readonly Vector2 s_middle = new(960, 540);

    private SceneObject m_ship = null!;

    [SetUp]
    public void PutAShip()
    {
        Show("<box name='area' is='ShipRotateWidget' hit='true' size='1600 1000' momentumAmount='60' multiplier='0.3'/>");
        m_ship = new SceneObject("ship_r2_m_evilmask(Clone)");
        The<ShipRotateWidget>("area").SetObject(m_ship);
    }

    [TestCase(400, ExpectedResult = 20)]
    [TestCase(-400, ExpectedResult = -15)]
    public int TiltEndsAtItsLimits(int up)
    {
        Stroke(s_middle, s_middle + new Vector2(0, up / 2), s_middle + new Vector2(0, up));
        Seconds(3);
        // Stored angles run from 0 to 360, so a tilt of -15 reads as 345; DeltaAngle brings it
        // back to -15.
        return Mathf.RoundToInt(Mathf.DeltaAngle(0, m_ship.transform.localEulerAngles.x));
    }

    [Test]
    public void TiltEndsAtItsLimitAlsoWhenTheAreaIsShownAgain()
    {
        for (int i = 0; i < 2; i++)
        {
            The<ShipRotateWidget>("area").obj.SetActive(false);
            The<ShipRotateWidget>("area").obj.SetActive(true);
            // In the second round the ship is handed over already tilted by 20. Were that pose
            // taken as level, the same stroke would carry it beyond the limit.
            The<ShipRotateWidget>("area").SetObject(m_ship);
            Frames();
            Assert.That(TiltEndsAtItsLimits(400), Is.EqualTo(20));
        }
    }

    [Test]
    public void AFlungShipCoastsToTheSameRestAtAnyFrameRate()
    {
        float[] turns = [.. new[] { 1 / 30f, 1 / 240f, 1 / 1500f }.Select(CoastingAt)];
        // Without this, three ships that do not coast at all would pass as equal.
        Assert.That(turns[0], Is.GreaterThan(5));
        Assert.That(turns, Is.All.EqualTo(turns[0]).Within(2).Percent);
    }

    [Test]
    public void AResetTurnsItBackAndForgetsTheTilt()
    {
        Stroke(s_middle, s_middle + new Vector2(90, 300));
        The<ShipRotateWidget>("area").Reset(instant: false);
        Seconds(0.5f);
        Assert.That(Vector3.Angle(m_ship.transform.forward, Vector3.forward), Is.LessThan(0.1f));

        Stroke(s_middle, s_middle + new Vector2(0, -400));
        Assert.That(Mathf.DeltaAngle(0, m_ship.transform.localEulerAngles.x), Is.EqualTo(-15).Within(0.1f),
            "not further by the tilt from before");
    }

    [TestCase("ship_r2_m_evilmask(Clone)", ExpectedResult = true)]
    [TestCase("windlass(Clone)", ExpectedResult = false)]
    public bool OneShipHidesAGame(string name)
    {
        m_ship.name = name;
        // Six strokes of 1000 across the area, the same for both names, so the name alone decides
        // whether a change of game state starts.
        for (int i = 0; i < 6; i++)
            Stroke(s_middle - new Vector2(500, 0), s_middle, s_middle + new Vector2(500, 0));
        return TaskManager.Instance.Running.OfType<GameStateTransitionTask>().Any();
    }

    private float CoastingAt(float frame)
    {
        m_ship.transform.localEulerAngles = Vector3.zero;
        Stroke(s_middle, s_middle + new Vector2(-60, 0));
        // Taken after the stroke, so only the coasting is measured. It then runs for two seconds
        // in steps of the given length, about 60 of them at 1/30.
        float before = m_ship.transform.localEulerAngles.y;
        for (float time = 0; time < 2; time += frame)
            App.Step(frame);
        return Mathf.DeltaAngle(before, m_ship.transform.localEulerAngles.y);
    }
}
