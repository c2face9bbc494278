using static Tests.CurveTests;

namespace Tests;

public sealed class EffectPartTests : EngineTest
{
    [Test]
    public void ALifeThatIsSetBeforeItsStartHoldsAndTheLastVetoDecides()
    {
        var life = Make<LifeTime>(new { m_time = 1 });
        int asked = 0;
        life.Reset(0.2f);
        life.IsDestroyAllowed = () => ++asked > 0;
        life.IsDestroyAllowed += () => asked > 1;
        Seconds(0.5f);
        Assert.That((asked, life.exists), Is.EqualTo((1, true)));

        life.Reset();
        Seconds(0.9f);
        Assert.That(life.exists);
        Seconds(0.2f);
        Assert.That(life.exists, Is.False);
    }

    [TestCase(FollowWay.Mode.PingPong, 3, ExpectedResult = "0 1 2 1 0 1")]
    [TestCase(FollowWay.Mode.Loop, 3, ExpectedResult = "0 1 2 0 1 2")]
    [TestCase(FollowWay.Mode.PingPong, 1, ExpectedResult = "0")]
    public string WaypointsAreVisitedInTurn(FollowWay.Mode mode, int count)
    {
        var points = Enumerable.Range(0, count).Select(i => new FollowWay.PointInfo { position = Vector3.right * i, time = 0.001f, delay = 0.1f });
        var way = Make<FollowWay>(new { m_mode = mode, m_points = points.ToList() });
        List<float> visited = [0];
        for (int frame = 0; frame < 100 && visited.Count < 6; frame++)
        {
            Frames();
            if (way.transform.position.x is var x && float.IsInteger(x) && x != visited[^1])
                visited.Add(x);
        }

        return string.Join(' ', visited);
    }

    [Test]
    public void AShieldHasThreeRipplesAndHidesAfterTheLast()
    {
        var dome = new SceneObject("dome").Add<MeshRenderer>();
        var shield = Make<FxEnergyShield>(new { m_meshRenderer = dome, m_waveSpeed = 2 });
        foreach (var direction in (Vector3[])[Vector3.left * 5, Vector3.up, Vector3.back, Vector3.right])
            shield.Hit(direction);

        Assert.That(dome.material!.GetVector("_Point1"), Is.EqualTo(new Vector4(-1, 0, 0, 1)));
        Seconds(0.4f);
        Assert.That(dome.enabled);
        Seconds(0.15f);
        Assert.That((dome.enabled, dome.material.GetVector("_Point3")), Is.EqualTo((false, Vector4.zero)));
    }

    [TestCase(true)]
    [TestCase(false)]
    public void AChargeStaysUntilItIsStoppedAndItsFlashIsGone(bool hasFlash)
    {
        var flash = hasFlash ? Make<LifeTime>(new { m_time = 0.2f }).obj : null;
        flash?.SetActive(false);
        var charge = Make<FxAbilityCharge>(new { chargeEffect = new SceneObject("light"), endEffect = flash });
        Seconds(0.5f);
        Assert.That(charge.exists);

        charge.StopCharge();
        Frames(2);
        Assert.That(charge.exists, Is.EqualTo(hasFlash));
        Seconds(0.3f);
        Assert.That(charge.exists, Is.False);
    }
}
