/*
 * Lets two trigger spheres overlap, or a pointer press one of them, and checks which events a
 * collider listener raises. Body builds a sphere with its listener and profile, and Listen makes
 * that listener write its contacts into m_heard as text. The tests then advance frames and compare
 * the list, so the order and number of events count as much as their content.
 */
namespace Tests;

public sealed class ColliderEventListenerTests : RealContentTest
{
    private const int SHIP = 1, BULLET = 3, WALL = 11;

    private readonly List<string> m_heard = [];

    [SetUp]
    public void Forget() => m_heard.Clear();

    /// <summary>
    /// The wall carries itself as its one event component, hence "with 1". The end text must still
    /// have the type and the component when the wall's object is already destroyed, and five frames
    /// leave time for a second end to show up.
    /// </summary>
    [Test]
    public void AContactEndsOnceAndStillNamesItsPartner(
        [Values("moved", "disabled", "deactivated", "destroyed")] string how, [Values] bool sendsExit)
    {
        Listen(Body(BULLET));
        ColliderEventListener wall = Body(WALL);
        ReflectionHelper.SetField(wall, "m_sendExitOnDestroy", sendsExit);
        wall.AddEventComponent(wall);
        Frames(3);

        Action end = how switch
        {
            "moved" => () => wall.transform.position = Vector3.up * 9,
            "disabled" => () => wall.Collider!.enabled = false,
            "deactivated" => () => wall.obj.SetActive(false),
            _ => () => EngineObject.Destroy(wall.obj),
        };
        end();
        Frames(5);
        Assert.That(m_heard, Is.EqualTo(["begin Wall with 1", "end Wall with 1"]));
    }

    [TestCase(SHIP, true, ExpectedResult = "begin Ship with 0")]
    [TestCase(SHIP, false, ExpectedResult = "", TestName = "the listener's own mask")]
    [TestCase(BULLET, true, ExpectedResult = "", TestName = "the profile's mask")]
    [TestCase(null, false, ExpectedResult = "begin Unknown with ", TestName = "no mask holds for what has no listener")]
    public string MasksDecideWhatIsHeard(int? profile, bool hearsShips)
    {
        // Listening to ships is switched on the bullet alone; the partner keeps its defaults.
        Listen(Body(BULLET)).SetTriggerEnabled(ColliderType.Ship, hearsShips);
        ColliderEventListener other = Body(profile ?? 0);
        // With its listener destroyed before the first frame, the partner is a bare sphere. It is
        // heard although ships are masked out, and its component list is null, so nothing follows
        // "with".
        if (profile == null)
            EngineObject.DestroyNow(other);

        Frames(3);
        return string.Join(", ", m_heard);
    }

    /// <summary>
    /// The cases bracket two limits: 29 pixels still click while 31 drag, and 3 frames click while
    /// 20 hold. Movement wins over time, as the last case shows.
    /// </summary>
    [TestCase(3, 0, ExpectedResult = "down click up")]
    [TestCase(20, 0, ExpectedResult = "down hold held up")]
    [TestCase(3, 29, ExpectedResult = "down click up")]
    [TestCase(3, 31, ExpectedResult = "down drag dragged up")]
    [TestCase(20, 500, ExpectedResult = "down drag dragged up", TestName = "a drag goes on off the collider")]
    public string APressBecomesOneGesture(int frames, int pixels)
    {
        new SceneObject("camera") { tag = Camera.MAIN_TAG }.Add<Camera>().transform.position = Vector3.back * 5;
        ColliderEventListener ship = Body(SHIP);
        (string Word, VoidEventListener Event)[] gestures =
        [
            ("down", ship.MouseDownEvent), ("up", ship.MouseUpEvent), ("click", ship.MouseClickEvent), ("hold", ship.MouseHoldBeginEvent),
            ("held", ship.MouseHoldEndEvent), ("drag", ship.MouseDragBeginEvent), ("dragged", ship.MouseDragEndEvent),
        ];
        foreach ((string word, VoidEventListener gesture) in gestures)
            gesture.Add(() => m_heard.Add(word));

        // The camera stands five units behind the sphere, so the screen's centre is over it.
        Pointer.Press(new Vector3(Screen.width / 2f, Screen.height / 2f, 0));
        Pointer.MoveBy(pixels);
        Frames(frames);
        Pointer.Release();
        return string.Join(' ', m_heard);
    }

    /// <summary>
    /// Bodies are left where they are created, so two of them overlap without being moved.
    /// </summary>
    private static ColliderEventListener Body(int profile)
    {
        var body = new SceneObject("body");
        body.Add<SphereCollider>().isTrigger = true;
        ColliderEventListener listener = body.Add<ColliderEventListener>();
        listener.ProfileId = profile;
        return listener;
    }

    private ColliderEventListener Listen(ColliderEventListener listener)
    {
        listener.OnTriggerEnterEvent.Add(data => m_heard.Add($"begin {data.type} with {data.components?.Count}"));
        listener.OnTriggerExitEvent.Add(data => m_heard.Add($"end {data.type} with {data.components?.Count}"));
        return listener;
    }
}
