/*
 * Drives a scroll view with wheel, drag, fling, thumb and code, and checks where its rows end up.
 * Most tests show LIST and read either View.amount, which runs from 0 at the start to 1 at the
 * end, or the places of rows. Input takes effect over the following frames, so Frames or Seconds
 * stands between an action and the check. The last test builds its own list, whose rows are moved
 * on by a handler of the moved event.
 */
namespace Tests;

public sealed class ScrollViewTests : WidgetTest
{
    /// <summary>
    /// Ten rows of 100 plus padding of 10 above and below make 1020 units, of which 620 are hidden.
    /// The pinned bar stands outside the right edge and doesn't scroll.
    /// </summary>
    private const string LIST = """
        <scroll name='list' left='0' top='0' size='300 400' pad='0 10'>
          <box name='row{n}' h='100' hit='true' repeat='10'/>
          <panel name='bar' is='ScrollBar' pinned='true' right='-20' top='0' bottom='0' w='20' hit='true' free='true'>
            <box field='thumb' w='8'/></panel>
        </scroll>
        """;

    private ScrollView View => The<ScrollView>("list");

    [Test]
    public void TheWheelStopsAtTheEndAndTheFrameStays()
    {
        Show(LIST);
        MoveTo(PixelOf("list"));
        Do(input => input.wheel = -30);
        Seconds(1);
        // At the end row9 stands at 10 + 900 - 620 = 290, which leaves the padding of 10 below it.
        Assert.That((PlaceOf("row9"), PlaceOf("list"), PlaceOf("bar")), Is.EqualTo(("0 290 300 100", "0 0 300 400", "300 0 20 400")));
        Assert.That(The<ScrollBar>("bar").value, Is.EqualTo(1));
    }

    [Test]
    public void AFlingCarriesOnAndAPressCatchesItWithoutClicking()
    {
        Show(LIST);
        int clicks = 0;
        // The list's own area gets no listener. A click on any other area would count, from the
        // drag as well as from the press that catches the fling.
        Root.All<BoxCollider>().FindAll(area => area.name != "list").ForEach(area => area.Add<UiListener>().onClick = _ => clicks++);
        Vector2 start = PixelOf("row3");
        Press(start);
        // Small steps give the drag a speed that the release can carry on.
        for (int i = 1; i <= 6; i++)
            MoveTo(start + Vector2.up * (20 * i));
        Release();
        float released = View.amount.y;
        Frames(5);
        Assert.That(View.amount.y, Is.GreaterThan(released + 0.05f));

        Click("list");
        float caught = View.amount.y;
        Frames(5);
        Assert.That((View.amount.y, clicks), Is.EqualTo((caught, 0)));
    }

    [Test]
    public void ContentPulledPastItsStartOrShrunkComesBack()
    {
        Show(LIST);
        Press(PixelOf("row0"));
        MoveTo(PixelOf("row0") + Vector2.down * 200);
        Release();
        Seconds(1.5f);
        // World y is 540 at the top edge, and the row's middle lies 10 + 50 below it: 480.
        Assert.That(The<Transform>("row0").position.y, Is.EqualTo(480).Within(0.05));

        // Starts from the end, so that switching off eight rows leaves the view far past the
        // content. The remaining 220 units fit into 400, hence no movement and no bar.
        View.SetVertical(1);
        for (int i = 2; i < 10; i++)
            The<Widget>($"row{i}").obj.SetActive(false);
        Seconds(1.5f);
        Assert.That(The<Transform>("row0").position.y, Is.EqualTo(480).Within(0.05));
        Assert.That((View.canMoveY, The<Widget>("bar").opacity), Is.EqualTo((false, 0f)));
    }

    [Test]
    public void TheThumbScrolls()
    {
        Show(LIST);
        Press(PixelOf("thumb"));
        // The thumb can travel the 400 of the bar less its own height; half of that way is half
        // the scroll.
        MoveTo(PixelOf("thumb") + Vector2.down * ((400 - The<Widget>("thumb").height) / 2f));
        Assert.That(View.amount.y, Is.EqualTo(0.5f).Within(0.01));
    }

    [TestCase(1)]
    [TestCase(2)]
    public void AnEnlargedListGlidesNoFaster(float scale)
    {
        Show(LIST);
        View.transform.localScale = new Vector3(scale, scale, 1);
        View.SetDragAmount(0, 1, seconds: 1);
        Seconds(0.2f);
        // The glide closes in exponentially with a time constant of a fifth of the given seconds,
        // so after 0.2 it has covered 1 - 1/e, about 0.63, at either scale.
        Assert.That(View.amount.y, Is.EqualTo(1 - MathF.Exp(-1)).Within(0.01));
    }

    [Test]
    public void RevealScrollsNoFurtherThanNeeded()
    {
        Show(LIST.Replace("pad=", "fade='0' pad="));
        View.Reveal(The<Transform>("row6"));
        // The first call stops with row6 at the lower edge. row4 is then already in full view, at
        // 100, so the second call may not move anything.
        View.Reveal(The<Transform>("row4"));
        Assert.That(PlaceOf("row6"), Is.EqualTo("0 300 300 100"));
    }

    [Test]
    public void AListThatRecyclesAScreenfulReachesRowFiveThousand()
    {
        Show("<scroll name='list' left='0' top='0' size='300 400' free='true'><box name='row{n}' w='fill' h='100' repeat='8'/></scroll>");
        var rows = new Queue<Transform>(Enumerable.Range(0, 8).Select(i => The<Transform>($"row{i}")));
        int next = 0;
        foreach (Transform row in rows)
            row.localPosition = Vector3.down * (100 * next++);
        ScrollView view = View;
        view.ResetPosition();
        view.moved += _ =>
        {
            // The queue keeps the rows from top to bottom. While the topmost one's lower edge is
            // above the view, it goes below the last and to the back of the queue. One move can
            // pass several rows, hence the loop; it ends for good at 5000.
            for (; next < 5000 && rows.Peek().localPosition.y - 50 > view.panel.localRect.yMax; rows.Enqueue(rows.Dequeue()))
                rows.Peek().localPosition = Vector3.down * (100 * next++);
        };

        MoveTo(PixelOf("list"));
        // The content is only eight rows long at any time, so its end recedes as rows are moved
        // on, and the scroll has to carry on past the end it first knew.
        Do(input => input.wheel = -5000);
        Frames(1800);
        Assert.That((next, PlaceOf(rows.Last().name)), Is.EqualTo((5000, "0 300 300 100")));
    }
}
