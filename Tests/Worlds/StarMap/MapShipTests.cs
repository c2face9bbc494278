/*
 * Flies a NodeMapShip on a bare scene, without the game's map or windows, and checks how it steers
 * round and stops at planets. AddPlanet places a collider at a given spot and AddShip gives a new
 * ship that planet as its only obstacle; the tests then step time and measure distances. The
 * flight test runs once per frame rate, and its cases share s_halfway, so each is compared with
 * the first to get there.
 */
namespace Tests;

public sealed class MapShipTests : EngineTest
{
    private const float ROUND_PLANET = 19.4f; // radius 15 with its margin

    [TestCase(30)]
    [TestCase(60)]
    [TestCase(144)]
    [TestCase(1000)]
    public void AShipFliesRoundAPlanetTheSameWayAtAnyFrameRate(int framesPerSecond)
    {
        CSphereCollider planet = AddPlanet(new Vector3(0, 0, 50));
        NodeMapShip ship = AddShip(planet);
        int arrivals = 0;
        ship.OnArrive = () => arrivals++;
        ship.SetDestination(new Vector3(4, 0, 100), turnInPlace: true);

        // The closest approach is taken over the whole flight, since a ship that cut through the
        // planet could still arrive at the right place.
        float nearest = float.MaxValue;
        Vector3 halfway = default;
        for (int frame = 0; frame < framesPerSecond * 6; frame++)
        {
            App.Step(1f / framesPerSecond);
            nearest = MathF.Min(nearest, Vector3.Distance(ship.Position, planet.transform.position));
            // Taken once, after the step with index framesPerSecond * 2, so about two seconds in
            // at each frame rate.
            halfway = frame == framesPerSecond * 2 ? ship.Position : halfway;
        }

        Assert.That(arrivals, Is.EqualTo(1));
        Assert.That(ship.Speed, Is.Zero);
        Assert.That(Vector3.Distance(ship.Position, new Vector3(4, 0, 100)), Is.LessThan(ship.BreakingDistance));
        Assert.That(nearest, Is.GreaterThan(15));
        Assert.That(halfway.x, Is.GreaterThan(5), "it passes on the side on which its goal lies");
        // The first case to run stores its own position and so passes this check; the later ones
        // must lie within 1 of it.
        Assert.That(Vector3.Distance(halfway, s_halfway ??= halfway), Is.LessThan(1), "where it is after two seconds");
    }

    [Test]
    public void TangentsTouchTheCircleOnBothSides()
    {
        CSphereCollider planet = AddPlanet(Vector3.zero);
        var ship = new Vector3(0, 0, -60);
        Assert.That(planet.GetTangentPoint(ship, out Vector3 left, out Vector3 right));
        foreach (Vector3 touched in (Vector3[])[left, right])
        {
            // Both points lie on the margin's circle and not on the radius of 15, so a path
            // through them keeps clear of the surface.
            Assert.That(touched.length, Is.EqualTo(ROUND_PLANET).Within(0.01f));
            Assert.That(Vector3.Dot(touched, ship - touched), Is.Zero.Within(0.1f), "the way past it and the radius are at a right angle");
        }
        Assert.That(left.x, Is.EqualTo(-right.x).Within(0.01f));
    }

    [TestCase(19, 0, ExpectedResult = true, TestName = "a ship within the margin is pushed out")]
    [TestCase(19.5f, 0, ExpectedResult = false, TestName = "one beyond it is left alone")]
    [TestCase(1, 15, ExpectedResult = false, TestName = "one that flies over the planet as well")]
    public bool APlanetPushesShipsOut(float x, float y)
    {
        bool isInside = AddPlanet(Vector3.zero).IsInsideCrossSection(new Vector3(x, y, 0), out Vector3 pushed);
        // A ship at x = 19 is moved out along x to 19.4; one that isn't inside gets a zero vector.
        Assert.That(pushed.x, Is.EqualTo(isInside ? ROUND_PLANET : 0).Within(0.01f));
        return isInside;
    }

    [Test]
    public void ADestinationInsideAPlanetMovesToItsEdge()
    {
        CSphereCollider planet = AddPlanet(new Vector3(0, 0, 60));
        NodeMapShip ship = AddShip(planet);
        // The goal lies about 3.6 from the planet's centre, so the ship can't reach it and must
        // settle near the margin.
        ship.SetDestination(new Vector3(3, 0, 62), turnInPlace: false);
        Seconds(5);
        Assert.That(ship.HasDestination, Is.False);
        float away = Vector3.Distance(ship.Position, planet.transform.position);
        Assert.That(away, Is.InRange(ROUND_PLANET - 0.1f, ROUND_PLANET + ship.BreakingDistance));
    }

    [Test]
    public void APathIsDividedEvenly()
    {
        // Nine points make eight gaps, so 80 units give z = 0, 10, 20 and so on up to 80.
        Vector3[] points = ShipPathController.EvenOut([Vector3.zero, new Vector3(0, 0, 80)], 9);
        Assert.That(points.Select(point => point.z), Is.EqualTo(Enumerable.Range(0, 9).Select(i => i * 10f)).Within(0.1f));
    }

    private static Vector3? s_halfway;

    private static CSphereCollider AddPlanet(Vector3 place)
    {
        var planet = new SceneObject("planet");
        planet.transform.position = place;
        return planet.Add<CSphereCollider>();
    }

    private static NodeMapShip AddShip(CSphereCollider planet)
    {
        NodeMapShip ship = new SceneObject("ship").Add<NodeMapShip>();
        ship.Planets = [planet];
        return ship;
    }
}
