/*
 * Builds small trees of canvas widgets from markup and checks what clicks, property changes and a
 * camera do to them. Most tests call Show, look widgets up by name with The, change a property and
 * compare places, flags or event counts. PlaceOf answers with left, top, width and height, counted
 * from the top left of a root 1920 by 1080 units large. The camera test builds its scene objects
 * in code instead.
 */
namespace Tests;

public sealed class CanvasTests : WidgetTest
{
    [Test]
    public void AGroupTakesItsControlsOutOfPlayOrLetsThePointerThrough()
    {
        Show("""
            <box name='below' is='CanvasButton' size='200 200'/>
            <box name='group' is='CanvasGroup' size='200 200'>
              <box name='toggle' is='CanvasToggle' size='100 100'><box name='tick' field='mark' size='10 10'/></box>
            </box>
            """);
        CanvasToggle toggle = The<CanvasToggle>("toggle");
        CanvasGroup group = The<CanvasGroup>("group");
        int changes = 0;
        int clicksBelow = 0;
        toggle.changed += () => changes++;
        The<CanvasButton>("below").clicked += () => clicksBelow++;
        Assert.That(toggle.mark!.active, Is.False);

        Click("toggle");
        Assert.That((toggle.on, toggle.mark.active, changes, clicksBelow), Is.EqualTo((true, true, 1, 0)));
        // A group that is not interactable still stops the pointer: the toggle keeps its state and
        // the button below gets no click either.
        group.interactable = false;
        Click("toggle");
        Assert.That((toggle.on, changes, clicksBelow), Is.EqualTo((true, 1, 0)));
        group.interactable = true;
        // Without blocksHits the same click falls through the toggle to the button, so only
        // clicksBelow rises.
        group.blocksHits = false;
        Click("toggle");
        Assert.That((toggle.on, changes, clicksBelow), Is.EqualTo((true, 1, 1)));
    }

    [Test]
    public void AScrollCountsFromTheBottom()
    {
        Show("<scroll name='view' is='CanvasScroll' size='200 200'><box name='content' size='200 1000'/></scroll>");
        CanvasScroll scroll = The<CanvasScroll>("view");
        Assert.That((scroll.vertical, PlaceOf("content")), Is.EqualTo((1f, "860 440 200 1000")));
        // 1 is the top and 0 the bottom. 800 of the 1000 units are hidden, so 0.25 leaves 0.75 *
        // 800 = 600 scrolled away, and the top goes from 440 to -160.
        scroll.vertical = 0.25f;
        Frames();
        Assert.That((scroll.vertical, PlaceOf("content")), Is.EqualTo((0.25f, "860 -160 200 1000")));
    }

    [Test]
    public void AGridBreaksItsRowsAtItsConstraint()
    {
        Show("<grid name='grid' is='CanvasGrid' left='0' top='0' w='500' cell='100 50'>" +
            "<box name='cell{n}' size='100 50' repeat='4'/></grid>");
        // Names count from 0, so cell3 is the fourth. Five cells of 100 fit into 500, which keeps
        // it in the first row until the constraint of 3 sends it to the second.
        Assert.That(PlaceOf("cell3"), Is.EqualTo("300 0 100 50"));
        The<CanvasGrid>("grid").constraint = 3;
        Assert.That(PlaceOf("cell3"), Is.EqualTo("0 50 100 50"));
    }

    [Test]
    public void AnAspectFollowsTheWidthAndPushesWhatStandsBelow()
    {
        Show("<column name='page' left='0' top='0' w='400'>" +
            "<box name='film' is='LayoutElement' aspect='2'/><box name='caption' h='10'/></column>");
        Assert.That((PlaceOf("film"), PlaceOf("caption")), Is.EqualTo(("0 0 400 200", "0 200 400 10")));
        The<Widget>("page").width = 600;
        Frames();
        Assert.That((PlaceOf("film"), PlaceOf("caption")), Is.EqualTo(("0 0 600 300", "0 300 600 10")));
    }

    [TestCase(true)]
    [TestCase(false)]
    public void ACanvasFillsTheViewOfItsCamera(bool orthographic)
    {
        Camera camera = new SceneObject("camera").Add<Camera>();
        camera.orthographic = orthographic;
        camera.orthographicSize = 7;
        camera.fieldOfView = 40;
        camera.transform.position = new Vector3(3, 4, 5);
        camera.transform.eulerAngles = new Vector3(20, 70, 0);
        Transform holder = new SceneObject("holder").transform;
        // The scaled parent would make the canvas three times too large if its size ignored what
        // it hangs under.
        holder.localScale = Vector3.one * 3;
        Canvas canvas = new SceneObject("canvas", holder).Add<Canvas>();
        canvas.camera = camera;
        Frames();

        // Half the canvas size is its top right corner in local units, which has to land on the
        // top right pixel in both projections.
        Vector2 corner = camera.WorldToScreen(canvas.transform.PointToWorld(UiRoot.canvasSize / 2));
        Assert.That(Vector2.Distance(corner, new Vector2(1920, 1080)), Is.LessThan(0.5f));
    }
}
