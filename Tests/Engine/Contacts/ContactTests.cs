/*
 * Checks which contacts colliders report and what rays hit. Make builds an object with a collider
 * and a Listener, which moves it by its Velocity in the fixed step and writes down the begins and
 * ends it is told of. The tests let time run and compare that text, so a contact that is missed,
 * doubled or out of order shows up.
 */
namespace Tests;

public sealed class ContactTests : EngineTest
{
    [Test]
    public void AFastBulletHitsASmallShipAtTheSamePoint([Values(30, 60, 144)] int rate, [Values(1, 2)] int speed,
        [Values("sphere", "capsule", "box")] string shape)
    {
        // The boxes are 1 wide, so the ship's near face is at 19.8 and the far box begins at 20.9,
        // just behind the ship.
        Listener ship = Make<BoxCollider>(new Vector3(0, 0, 20.3f)), far = Make<BoxCollider>(new Vector3(0, 0, 21.4f));
        Listener bullet = shape switch { "sphere" => Make<SphereCollider>(default), "capsule" => Make<CapsuleCollider>(default),
            _ => Make<BoxCollider>(default) };
        // At 30 frames a second this is 2.7 units a frame, and 5.3 at double speed, far more than
        // the ship's depth; testing only the places where the bullet stops would miss it.
        bullet.Velocity = Vector3.forward * 80;
        bullet.transform.localScale = Vector3.one * 0.05f;
        bullet.Get<Collider>()!.isTrigger = true;
        // The bullet is gone at its first hit: the ship hears the end, the bullet itself doesn't,
        // and the far box hears nothing.
        bullet.WhenHit = () => bullet.obj.SetActive(false);
        Time.scale = speed;

        for (int frame = 0; frame < rate; frame++)
            App.Step(1f / rate);

        Assert.That((ship.Heard, bullet.Heard, far.Heard), Is.EqualTo(("begin end ", "begin ", "")));
        Assert.That(bullet.Point.z, Is.EqualTo(19.8f).Within(0.01f));
    }

    [TestCase("disable"), TestCase("deactivate")]
    public void EachCutOfAFieldEndsEachContactOnce(string how)
    {
        Listener[] ships = [Make<BoxCollider>(Vector3.right), Make<CapsuleCollider>(Vector3.left)];
        Listener field = Make<SphereCollider>(default);
        SphereCollider collider = field.Get<SphereCollider>()!;
        collider.radius = 3;
        collider.isTrigger = true;
        Action<bool> set = how == "disable" ? on => collider.enabled = on : field.obj.SetActive;

        for (int cut = 0; cut < 10; cut++)
        {
            set(true);
            Frames(3);
            set(false);
            Frames(2);
        }

        Assert.That(ships.Select(ship => ship.Heard), Is.All.EqualTo(string.Concat(Enumerable.Repeat("begin end ", 10))));
        // The field is the one switched off, and it isn't told of the ends that the ships hear.
        Assert.That(field.Heard, Does.Not.Contain("end"));
    }

    /// <summary>
    /// Turned by 45 degrees, the box reaches 0.707 to the side. With the ball's radius of 0.5 they
    /// touch up to 1.207, between the cases 1.15 and 1.25. Above, they touch only up to 1, so 1.05
    /// passes over.
    /// </summary>
    [TestCase(1.15f, 0, "begin end ")]
    [TestCase(1.25f, 0, "", TestName = "past the corner of a turned box")]
    [TestCase(0, 1.05f, "", TestName = "over it")]
    public void ASpherePassesATurnedBox(float x, float y, string heard)
    {
        Listener box = Make<BoxCollider>(default), ball = Make<SphereCollider>(new Vector3(x, y, -5));
        box.transform.eulerAngles = new Vector3(0, 45, 0);
        ball.Velocity = Vector3.forward * 200;
        ball.Get<Collider>()!.isTrigger = true;
        Frames(10);
        Assert.That(box.Heard, Is.EqualTo(heard));
    }

    [Test]
    public void RaysReturnTheirHitsNearestFirst()
    {
        Make<SphereCollider>(new Vector3(0, 0, 10));
        // A box without depth is still hit, at exactly 5.
        Make<BoxCollider>(new Vector3(0, 0, 5)).Get<BoxCollider>()!.size = new Vector3(1, 1, 0);
        Make<CapsuleCollider>(new Vector3(0, 0.4f, 7));
        Make<MeshCollider>(new Vector3(0.1f, 0, 3)).Get<MeshCollider>()!.mesh = Shapes.Named("cube");
        // Spans 0.1 to 1.1 across, so the ray passes beside it. The next box encloses the start of
        // the ray and isn't reported either.
        Make<BoxCollider>(new Vector3(0.6f, 0, 2));
        Make<BoxCollider>(default);

        List<RayHit> hits = [];
        Physics.RaycastAll(new Ray(Vector3.zero, Vector3.forward), 100, hits);

        Assert.That(hits.Select(hit => hit.distance), Is.EqualTo(new[] { 2.5f, 5, 6.5f, 9.5f }).Within(0.001f));
        // The faces hit look back at the start. The capsule, though raised by 0.4, is struck on
        // its straight side.
        Assert.That(hits.Select(hit => hit.normal.z), Is.All.EqualTo(-1).Within(0.01f));
    }

    private static Listener Make<T>(Vector3 position) where T : Collider
    {
        Listener listener = new SceneObject(typeof(T).Name).Add<T>().Add<Listener>();
        listener.transform.position = position;
        return listener;
    }

    private sealed class Listener : Component
    {
        public Vector3 Velocity, Point;
        public string Heard = "";
        public Action? WhenHit;

        protected override void OnFixedStep() => transform.position += Velocity * Time.delta;

        /// <summary>
        /// Nothing here calls the two contact methods: the engine finds them by name, so they must
        /// keep it.
        /// </summary>
        private void OnContactBegin(Collider other)
        {
            Heard += "begin ";
            Point = Physics.contactPoint;
            WhenHit?.Invoke();
        }

        private void OnContactEnd(Collider other) => Heard += "end ";
    }
}
