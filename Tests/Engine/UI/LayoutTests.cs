/*
 * Checks where layout puts widgets and how labels fit their room, mostly by comparing PlaceOf
 * strings, which hold left, top, width and height from the root's top left corner. Places covers
 * the static rules with one line of markup per case and asks for the widget named x. The other
 * tests change something after Show, such as the window, a text or a position, and look whether
 * layout follows or holds back. Some call Frames first, while others read the result at once,
 * which is part of what they check.
 */
namespace Tests;

public sealed class LayoutTests : WidgetTest
{
    private const string CELL = "<box size='100 50'/>", X = "<box name='x' size='100 50'/>";

    /// <summary>
    /// The fourth case: 1920 less padding 10, gaps 20 and a cell of 100 leaves 1790, shared 1 to 2.
    /// So x is 1193 wide and starts at 5 + 100 + 10 + 597 + 10 = 722. In the centred grid of width
    /// 320, three cells fit; the second row holds two, 210 wide, so it starts at 55 and x at 165.
    /// Padding '1 2 3 4' adds 1 + 3 across and 2 + 4 down.
    /// </summary>
    [TestCase(X, ExpectedResult = "910 515 100 50")]
    [TestCase("<box name='x' inset='10' top='100'/>", ExpectedResult = "10 100 1900 970")]
    [TestCase("<box name='x' w='25%' h='40' right='20' cy='100'/>", ExpectedResult = "1420 420 480 40")]
    [TestCase($"<row inset='0' gap='10' pad='5'>{CELL}<box w='fill'/><box name='x' w='fill:2' h='fill'/></row>",
        ExpectedResult = "722 5 1193 1070")]
    [TestCase($"<row inset='0' pack='end' align='top'>{X}{CELL}</row>", ExpectedResult = "1720 0 100 50")]
    [TestCase($"<row inset='0' pack='spread' align='bottom'>{CELL}{X}{CELL}</row>", ExpectedResult = "910 1030 100 50")]
    [TestCase($"<row left='0' top='0'><box size='70' off='true'/><box size='70' right='0'/>{X}</row>", ExpectedResult = "0 0 100 50")]
    [TestCase($"<row left='0' top='0' hideInactive='false'><box size='50' off='true'/>{X}</row>", ExpectedResult = "50 0 100 50")]
    [TestCase($"<row left='0' top='0' sorted='true'>{X}<box name='a' size='50'/></row>", ExpectedResult = "50 0 100 50")]
    [TestCase($"<column name='x' left='0' top='0' gap='8' pad='1 2 3 4'>{CELL}{CELL}</column>", ExpectedResult = "0 0 104 114")]
    [TestCase($"<column left='0' top='0' w='300'><box name='x'>{CELL}</box></column>", ExpectedResult = "0 0 300 50")]
    [TestCase($"<grid left='0' top='0' w='330' gap='10'><box size='100 50' repeat='4'/>{X}</grid>", ExpectedResult = "110 60 100 50")]
    [TestCase($"<grid left='0' top='0' w='320' gap='10' pack='center'><box size='100 50' repeat='4'/>{X}</grid>",
        ExpectedResult = "165 60 100 50")]
    [TestCase($"<grid left='0' top='0' cols='5' gap='10' pack='center'><box size='100 50' repeat='5'/>{X}</grid>",
        ExpectedResult = "220 60 100 50", TestName = "six centred cells where five would fit are three and three")]
    [TestCase("<grid left='0' top='0' w='330' cols='2' gap='10'><box name='x' w='fill' h='9' repeat='3'/></grid>",
        ExpectedResult = "0 0 160 9")]
    [TestCase($"<column left='0' top='0' w='90'><label size='20' text='one two three four'/>{X}</column>", ExpectedResult = "-5 40 100 50")]
    [TestCase("<row left='0' top='0' w='200'><label size='20' lines='1' text='A name that is far too long for this row'/>" +
        "<label name='x' size='20' text='99'/></row>",
        ExpectedResult = "177 0 23 20")]
    [TestCase($"<row left='0' top='0'><label size='20' maxW='100' text='a b wide word'/>{X}</row>", ExpectedResult = "74 0 100 50",
        TestName = "a neighbour stands beside the longest line, not beside the room that the lines had")]
    [TestCase($"<scroll name='x' left='0' top='0' maxH='120'><box size='100 50' repeat='9'/></scroll>", ExpectedResult = "0 0 100 120")]
    public string Places(string xml)
    {
        Show(xml);
        return PlaceOf("x");
    }

    /// <summary>
    /// The scale is the smaller of width / 1920 and height / 1080, so the root never has less than
    /// 1920 by 1080 units. At 1440 by 1080 it is 0.75, which gives 1920 by 1440.
    /// </summary>
    [TestCase(1440, 1080, "0 0 1920 1440")]
    [TestCase(1280, 720, "0 0 1920 1080")]
    [TestCase(2520, 1080, "0 0 2520 1080")]
    public void TheRootFollowsTheWindow(int width, int height, string place)
    {
        Show("<box name='x' inset='0'/>");
        Backend.window.Resize(width, height);
        Frames();
        Assert.That(PlaceOf("x"), Is.EqualTo(place));
    }

    [Test]
    public void AHiddenWindowIsMeasuredInTheCallThatFillsIt()
    {
        Show($"<column name='list' w='100'><label name='text' size='20' text='one'/>{X}</column>");
        // From here on nothing is active and no frame runs, so the right height can only come from
        // measuring inside BoundsOf.
        Root.SetActive(false);
        The<Label>("text").text = "one two three four";
        EngineObject.Clone(The<Widget>("x"), The<Transform>("list"));
        // The text breaks into two lines of 20, and x and its clone add 50 each: 140.
        Assert.That(Widget.BoundsOf(The<Transform>("list"), Root.transform, inactive: true).size.y, Is.EqualTo(140));
    }

    [Test]
    public void LayoutLeavesAloneWhatCodeHasMoved()
    {
        Show($"<box name='loose'><label name='text' text='a'/></box><row name='row'>{X}</row>");
        var away = new Vector3(300, 200, 0);
        The<Transform>("loose").localPosition = The<Transform>("x").localPosition = away;
        // A new text gives layout a reason to run around the moved box. Neither position may be
        // put back by that.
        The<Label>("text").text = "something longer";
        Frames();
        Assert.That((The<Transform>("loose").localPosition, The<Transform>("x").localPosition), Is.EqualTo((away, away)));

        // An explicit Reposition does overrule code. The only cell of a centred row belongs at the
        // row's origin, hence zero.
        The<Table>("row").Reposition();
        Assert.That(The<Transform>("x").localPosition, Is.EqualTo(Vector3.zero));
    }

    [Test]
    public void AnOffsetCountsFromWhereLayoutPutsTheWidget()
    {
        Show($"<row left='0' top='0'><box name='first' size='50'/>{X}</row>");
        // The offset's y points up while PlaceOf counts downwards, so -7 reads as 7. The x of 85
        // is the neighbour's new width of 80 plus 5, which shows that the offset survives a new
        // layout.
        The<Widget>("x").offset = new Vector2(5, -7);
        The<Widget>("first").width = 80;
        Assert.That(PlaceOf("x"), Is.EqualTo("85 7 100 50"));
    }

    [Test]
    public void AFreeBoxGrowsAroundWhatCodePlaces()
    {
        Show($"<column left='0' top='0'><box free='true'><box name='a' size='100 50'/><box name='b' size='100 50'/></box>{X}</column>");
        // b now reaches from 200 to 250 below the top of a, so the free box is 250 high and pushes
        // x down to 250.
        The<Transform>("b").localPosition = new Vector3(0, -200, 0);
        Frames();
        Assert.That((PlaceOf("a"), PlaceOf("b"), PlaceOf("x")), Is.EqualTo(("0 0 100 50", "0 200 100 50", "0 250 100 50")));
    }

    /// <summary>
    /// On one line the font shrinks from 20 to 14. A single long word goes down to 12, since it may
    /// not be broken. With overflow='clamp' the size stays and the text is cut, which counts as not
    /// fitting.
    /// </summary>
    [TestCase("lines='1'", "Battle statistics", 14, true)]
    [TestCase("", "Schlachtstatistik", 12, true, TestName = "a label shrinks rather than breaks a word")]
    [TestCase("lines='1' overflow='clamp' ellipsis='true'", "Battle statistics", 20, false)]
    public void ALabelFitsItsText(string attributes, string text, int size, bool fits)
    {
        Show($"<label name='x' w='100' size='20' text='{text}' {attributes}/>");
        Label label = The<Label>("x");
        Assert.That((label.printedFontSize, label.fits, label.processedText), Is.EqualTo((size, fits, fits ? text : "Battle…")));
    }

    [Test]
    public void AWordWithoutAnEndIsBrokenBeforeNobodyCanReadIt()
    {
        Show($"<label name='x' w='100' size='20' text='{new string('w', 60)} and more'/>");
        Label label = The<Label>("x");
        // Sixty letters would need a tiny font, so here the word is broken and the size stays 20.
        // The last line shows that the following words start on a line of their own.
        Assert.That((label.printedFontSize, label.fits, label.processedText.Split('\n')[^1]), Is.EqualTo((20, true, "and more")));
    }
}
