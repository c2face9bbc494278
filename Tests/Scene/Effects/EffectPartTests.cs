/*
 * Exercises the small components that effects are assembled from: lifetimes, waypoints, shields,
 * torn hulls, bubbles, texture motion, billboards, pointers and charges. Each test builds its
 * component, usually through CurveTests.Make, lets simulated frames or seconds pass, and reads the
 * transform, material or existence that results. Waits are chosen just before and just after the
 * moment when something should happen.
 */
using static Tests.CurveTests;

namespace Tests;

public sealed class EffectPartTests : EngineTest
{
    [Test]
    public void ALifeThatIsSetBeforeItsStartHoldsAndTheLastVetoDecides()
    {
        LifeTime life = Make<LifeTime>(new { m_time = 1 });
        int asked = 0;
        life.Reset(0.2f);
        // A delegate with several targets calls them all and returns the last result. At 0.2 s the
        // first counts to 1 and agrees, but the second needs more than 1 and refuses.
        life.IsDestroyAllowed = () => ++asked > 0;
        life.IsDestroyAllowed += () => asked > 1;
        Seconds(0.5f);
        // One question in half a second means that a refused life isn't asked again until it is
        // reset.
        Assert.That((asked, life.exists), Is.EqualTo((1, true)));

        // Without an argument the life returns to its own time of 1 s. It is asked a second time
        // then, the count is 2, and both targets agree.
        life.Reset();
        Seconds(0.9f);
        Assert.That(life.exists);
        Seconds(0.2f);
        Assert.That(life.exists, Is.False);
    }

    /// <summary>
    /// Ping-pong turns at an end without visiting it twice, and a single point never leads
    /// anywhere.
    /// </summary>
    [TestCase(FollowWay.Mode.PingPong, 3, ExpectedResult = "0 1 2 1 0 1")]
    [TestCase(FollowWay.Mode.Loop, 3, ExpectedResult = "0 1 2 0 1 2")]
    [TestCase(FollowWay.Mode.PingPong, 1, ExpectedResult = "0")]
    public string WaypointsAreVisitedInTurn(FollowWay.Mode mode, int count)
    {
        IEnumerable<FollowWay.PointInfo> points = Enumerable.Range(0, count)
            .Select(i => new FollowWay.PointInfo { position = Vector3.right * i, time = 0.001f, delay = 0.1f });
        FollowWay way = Make<FollowWay>(new { m_mode = mode, m_points = points.ToList() });
        List<float> visited = [0];
        // The frame limit ends the case with one point, which never reaches six visits.
        for (int frame = 0; frame < 100 && visited.Count < 6; frame++)
        {
            Frames();
            // Positions between two points are skipped, and so is a point during its delay, since
            // its x equals the last one noted.
            if (way.transform.position.x is var x && float.IsInteger(x) && x != visited[^1])
                visited.Add(x);
        }

        return string.Join(' ', visited);
    }

    [Test]
    public void AShieldHasThreeRipplesAndHidesAfterTheLast()
    {
        MeshRenderer dome = new SceneObject("dome").Add<MeshRenderer>();
        FxEnergyShield shield = Make<FxEnergyShield>(new { m_meshRenderer = dome, m_waveSpeed = 2 });
        // The first hit is five long but stored with length 1. There are three places for four
        // hits, and the fourth must not push out the first.
        foreach (Vector3 direction in (Vector3[])[Vector3.left * 5, Vector3.up, Vector3.back, Vector3.right])
            shield.Hit(direction);

        Assert.That(dome.material!.GetVector("_Point1"), Is.EqualTo(new Vector4(-1, 0, 0, 1)));
        // At speed 2 a ripple lasts half a second, so the dome is still shown at 0.4 s and hidden
        // at 0.55 s.
        Seconds(0.4f);
        Assert.That(dome.enabled);
        Seconds(0.15f);
        Assert.That((dome.enabled, dome.material.GetVector("_Point3")), Is.EqualTo((false, Vector4.zero)));
    }

    [Test]
    public void ABurstShipLeavesItsOwnFrontHalf()
    {
        MeshRenderer ship = new SceneObject("ship").Add<MeshRenderer>(), half = new SceneObject("half").Add<MeshRenderer>();
        ship.sharedMesh = Mesh.Find("sphere");
        ship.transform.localScale = Vector3.one * 3;
        TornHull torn = Make<TornHull>(new { m_half = half });
        torn.Show(ship);

        Mesh piece = half.sharedMesh!;
        // Heights are read through the triangles, so vertices that no triangle uses don't count.
        float[] drawn = [.. piece.GetTriangles(0).Select(corner => piece.vertices[corner].z)];
        Bounds whole = ship.sharedMesh!.bounds;
        Assert.That(drawn.Max(), Is.EqualTo(whole.max.z));
        // The tear may be ragged, by up to a quarter of the hull's length around its centre.
        Assert.That(drawn.Min(), Is.EqualTo(whole.center.z).Within(whole.size.z * 0.25f));
        Assert.That(half.transform.localScale, Is.EqualTo(ship.transform.localScale));
    }

    [Test]
    public void TheBubbleOfAHiddenShipIsSizedToo()
    {
        var ship = new SceneObject("ship");
        ParticleSystem sparks = new SceneObject("sparks").Add<ParticleSystem>();
        ship.SetActive(false);
        FxInvulnerability bubble = Records.Fill(ship.Add<FxInvulnerability>(), new { m_particles = new[] { sparks } });
        // This call reaches the bubble before its object has ever been active. The later size
        // replaces it: the result is 3, not a product of both.
        bubble.SetSize(2);
        ship.SetActive(true);
        bubble.SetSize(3);
        Assert.That((ship.transform.localScale.x, sparks.startSize), Is.EqualTo((3f, 3f)));
    }

    [Test]
    public void ATextureRunsOnItsOwnRendererOnlyAndKeepsItsScale()
    {
        var shared = new Material(Shader.Find("Engine/Effect")!);
        shared.Set("_MainTex_ST", new Vector4(2, 3, 0, 0));
        MeshRenderer renderer = new SceneObject("strip").Add<MeshRenderer>();
        renderer.sharedMaterial = shared;
        Make<MaterialAnimation>(new { m_renderer = renderer, m_speedX = 2.5f, m_speedY = -0.5f });
        // An animation without a renderer has to get through the same frames.
        Make<MaterialAnimation>(new { m_speedX = 1 });
        Frames(30);

        Vector4 placement = renderer.sharedMaterial!.GetVector("_MainTex_ST");
        // Thirty frames are half a second. X runs 2.5 * 0.5 = 1.25 and wraps to 0.25, y runs to
        // -0.25, and the scale 2, 3 stays.
        Assert.That(new[] { placement.x, placement.y, placement.z, placement.w }, Is.EqualTo(new[] { 2, 3, 0.25f, -0.25f }).Within(0.01f));
        Assert.That(shared.GetVector("_MainTex_ST").z, Is.Zero);
    }

    /// <summary>
    /// Seen from the origin, the camera at (3, 0, -4) is 5 away in direction (0.6, 0, -0.8), and a
    /// turn of 180 degrees reverses it. With direction only, the camera's place is ignored and its
    /// forward (0, 0, 1) is what gets reversed.
    /// </summary>
    [TestCase(false, 0, 0.6f, 0, -0.8f)]
    [TestCase(false, 180, -0.6f, 0, 0.8f)]
    [TestCase(true, 180, 0, 0, -1)]
    public void ABillboardFacesTheCameraOrItsPlane(bool directionOnly, float turn, float x, float y, float z)
    {
        FxBillboard board = Make<FxBillboard>(new { m_directionOnly = directionOnly, m_localRotation = new Vector3(0, turn, 0) });
        Frames();
        Assert.That(board.transform.forward, Is.EqualTo(Vector3.forward), "without a camera");

        new SceneObject("eye") { tag = Camera.MAIN_TAG }.Add<Camera>().transform.position = new Vector3(3, 0, -4);
        Frames(2);
        Assert.That(Vector3.Distance(board.transform.forward, new Vector3(x, y, z)), Is.LessThan(1e-4f));
    }

    [Test]
    public void APointerTurnsItsParticlesWithTheShip()
    {
        ParticleSystem particles = new SceneObject("arrows").Add<ParticleSystem>();
        Transform ship = new SceneObject("ship").transform;
        particles.startRotation = new Vector3(90, 5, 0);
        ship.rotation = Quaternion.Euler(10, 40, 20);
        Make<FxShipPointer>(new { m_particleSystem = particles, m_rotationSource = ship, m_constZRotation = 15 });
        Frames(3);
        // Only the ship's heading enters: 40 + 15 = 55 for z, while x and y keep their own 90 and
        // 5.
        Assert.That(Vector3.Distance(particles.startRotation, new Vector3(90, 5, 55)), Is.LessThan(0.01f));
    }

    [TestCase(true)]
    [TestCase(false)]
    public void AChargeStaysUntilItIsStoppedAndItsFlashIsGone(bool hasFlash)
    {
        SceneObject? flash = hasFlash ? Make<LifeTime>(new { m_time = 0.2f }).obj : null;
        // Switched off, the flash doesn't use up its 0.2 s during the wait. The charge outlives
        // its stop by that time, or ends within two frames if it has no flash.
        flash?.SetActive(false);
        FxAbilityCharge charge = Make<FxAbilityCharge>(new { chargeEffect = new SceneObject("light"), endEffect = flash });
        Seconds(0.5f);
        Assert.That(charge.exists);

        charge.StopCharge();
        Frames(2);
        Assert.That(charge.exists, Is.EqualTo(hasFlash));
        Seconds(0.3f);
        Assert.That(charge.exists, Is.False);
    }
}
