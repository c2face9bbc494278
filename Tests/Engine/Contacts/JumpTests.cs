/*
 * Checks movement: sweeping against jumping, the flight and limits of a FlatBody, and steering by
 * stick and keys. The first test counts touches with a Listener, whose Act runs once inside a
 * fixed step. The others set a velocity or an input, let time run where needed, and compare the
 * result with numbers worked out by hand.
 */
namespace Tests;

public sealed class JumpTests : EngineTest
{
    [TestCase(false, 1, TestName = "a move touches what lies on the way")]
    [TestCase(true, 0, TestName = "a jump touches nothing there")]
    public void OnlyAMoveTouchesWhatItPasses(bool jumps, int touched)
    {
        Listener ship = Make<SphereCollider>(Vector3.zero);
        Transform gate = new SceneObject("gate").transform;
        // The gate starts and ends 20 units from the ship, so the two can touch only if the way
        // between is swept.
        gate.position = new Vector3(-20, 0, 0);
        Make<BoxCollider>(gate.position).transform.SetParent(gate);
        Frames(3);

        ship.Act = () =>
        {
            if (jumps)
                gate.JumpTo(new Vector3(20, 0, 0));
            else
                gate.position = new Vector3(20, 0, 0);
        };
        Frames(4);
        Assert.That((ship.Touched, gate.position.x), Is.EqualTo((touched, 20)));
    }

    [Test]
    public void AKickReachesTheSameHeightAtAnyFrameRate([Values(30, 60, 144)] int rate)
    {
        FlatBody body = new SceneObject("ship").Add<FlatBody>();
        body.gravity = 40;
        // A whole second with gravity but no velocity; the body must not begin to fall.
        App.Step(1);
        Assert.That(body.transform.position.y, Is.Zero, "it rests until it is kicked");

        body.velocity = new Vector2(0, 13);
        float highest = 0;
        for (int frame = 0; frame < rate; frame++)
        {
            App.Step(1f / rate);
            highest = MathF.Max(highest, body.transform.position.y);
        }

        // The height of a throw is v² / 2g, here 169 / 80 = 2.11. The top is reached after 13 / 40
        // = 0.33 seconds, well within the second that is played.
        Assert.That(highest, Is.EqualTo(13 * 13 / 80f).Within(0.06f));
    }

    [Test]
    public void ABodyStopsAtItsLimits()
    {
        FlatBody body = new SceneObject("ship").Add<FlatBody>();
        body.gravity = 40;
        body.lowest = new Vector2(-100, -3);
        // A push to the side is enough to start the fall. The floor at -3 is reached in about 0.4
        // seconds and stops only the vertical speed, so the body still gets 5 * 2 = 10 to the
        // side.
        body.velocity = new Vector2(5, 0);
        Seconds(2);
        Assert.That((body.transform.position.y, body.velocity.y), Is.EqualTo((-3, 0)));
        Assert.That(body.transform.position.x, Is.EqualTo(10).Within(0.2f));
    }

    /// <summary>
    /// D and W together are shortened to length 1, hence 0.707 each, and opposite keys cancel out.
    /// In the last case A alone would steer left, but the stick's 0.5 stands.
    /// </summary>
    [TestCase(0, 0, "D W", 0.707f, 0.707f, TestName = "two keys steer no faster than one")]
    [TestCase(0, 0, "Left Right", 0, 0)]
    [TestCase(0.5f, 0, "A", 0.5f, 0, TestName = "the stick goes before the keys")]
    public void StickAndKeysSteer(float stickX, float stickY, string keys, float x, float y)
    {
        Input.SetStick(new Vector2(stickX, stickY));
        foreach (string key in keys.Split(' '))
            Backend.input.Set(Enum.Parse<Key>(key), true);

        Assert.That(Input.Axis("Horizontal"), Is.EqualTo(x).Within(0.001f));
        Assert.That(Input.Axis("Vertical"), Is.EqualTo(y).Within(0.001f));
    }

    private static Listener Make<T>(Vector3 place) where T : Collider
    {
        Listener made = new SceneObject(typeof(T).Name).Add<Listener>();
        // Placed before the collider is added, so that the collider doesn't begin at the origin
        // and sweep from there to its place.
        made.transform.position = place;
        made.Add<T>().isTrigger = true;
        return made;
    }

    private sealed class Listener : Component
    {
        public int Touched { get; private set; }
        public Action? Act { get; set; }

        protected override void OnFixedStep()
        {
            Act?.Invoke();
            // Cleared after one run, so the move isn't repeated in later steps.
            Act = null;
        }

        private void OnContactBegin(Collider other) => Touched++;
    }
}
