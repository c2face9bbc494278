/*
 * Checks how pointer and key input reaches widgets, from the hit search up to buttons, scroll
 * lists, sliders and text fields. A test shows a small template, plays input through the helpers
 * of WidgetTest or Dev.Play, then asserts on names, values and places. Tests about the order of
 * events call ShowAndListen, which gathers what the colliders report in m_heard. Input takes
 * effect when a frame runs, so how it is split into Do calls is part of what is tested.
 */
namespace Tests;

public sealed class UiEventTests : WidgetTest
{
    private const string TWO = "<row gap='20'><box name='a' size='100' hit='true'/><box name='b' size='100' hit='true'/></row>";

    private readonly List<string> m_heard = [];

    /// <summary>
    /// The point is the middle of the canvas, where boxes without a place of their own overlap.
    /// Depth is weighed between panels first: a in a panel of depth 1 beats b of depth 9 outside
    /// it. The clipped panel spans 74 to 124 right of the middle, so its 500 wide b is cut away
    /// there.
    /// </summary>
    [TestCase("<box name='a' size='99' hit='true'/><box name='b' size='9' hit='true'/>", ExpectedResult = "b")]
    [TestCase("<box depth='1'><box name='a' size='9' hit='true'/></box><box name='b' size='9' hit='true'/>", ExpectedResult = "a")]
    [TestCase("<panel><box name='a' size='9' hit='true'/></panel><box name='b' size='9' hit='true'/>", ExpectedResult = "b")]
    [TestCase("<panel depth='1'><box name='a' size='9' hit='true'/></panel><box name='b' size='9' depth='9' hit='true'/>",
        ExpectedResult = "a")]
    [TestCase("<box name='a' size='9' hit='true'/><panel clip='true' size='50' cx='99'><box name='b' size='500' hit='true'/></panel>",
        ExpectedResult = "a")]
    [TestCase("<box name='a' size='9' hit='true'/><box name='b' size='9' hit='true' scale='0'/>", ExpectedResult = "a")]
    [TestCase("<box name='a' size='9' hit='true'/><box is='CanvasGroup' blocksHits='false'><box name='b' size='9' hit='true'/></box>",
        ExpectedResult = "a")]
    [TestCase("<panel is='Canvas' overlay='true'><box name='a' size='9' hit='true'/></panel><box name='b' size='9' hit='true'/>",
        ExpectedResult = "a")]
    public string? TheFrontmostIsHit(string xml)
    {
        Show(xml);
        return UiCamera.HitAt(new Vector2(960, 540))?.name;
    }

    [Test]
    public void APressBelongsToWhatItBeganOn()
    {
        ShowAndListen(TWO);
        Press(PixelOf("a"));
        MoveTo(PixelOf("b"));
        Release();
        // Letting go over b still reports the release to a; b hears of the drop alone.
        Assert.That(m_heard, Is.EqualTo(new[] { "a press", "a drag", "a release", "b gets a" }));
    }

    /// <summary>
    /// Boxes are 100 wide, so 30 pixels from the centre is still inside a. A mouse may wander that
    /// far and click, a finger may not.
    /// </summary>
    [TestCase(0, 30, true)]
    [TestCase(1, 6, true, TestName = "a tap may tremble")]
    [TestCase(1, 30, false)]
    public void MovementInsideAButton(int fingers, int pixels, bool clicks)
    {
        ShowAndListen(TWO);
        Backend.input.touchCount = fingers;
        Press(PixelOf("a"));
        MoveTo(PixelOf("a") + Vector2.right * pixels);
        Release();
        Assert.That(m_heard.Contains("a click"), Is.EqualTo(clicks));
    }

    [Test]
    public void AClickWithinOneFrameCountsAndTwoAreADoubleClick()
    {
        ShowAndListen(TWO);
        MoveTo(PixelOf("a"));
        for (int i = 0; i < 2; i++)
        {
            // Both edges fall into one frame, so a look at the key's state at the end of the frame
            // would miss the click.
            Do(input =>
            {
                input.Set(Key.Mouse0, true);
                input.Set(Key.Mouse0, false);
            });
        }
        Assert.That(m_heard.Where(line => line.Contains("click")), Is.EqualTo(new[] { "a click", "a click", "a double click" }));
    }

    [Test]
    public void APressThatSlidesActsOnTheSecondButtonOnly()
    {
        Show(TWO.Replace("hit='true'", "is='CanvasButton'"));
        List<string> clicked = [];
        Root.All<CanvasButton>().ForEach(button => button.clicked += () => clicked.Add(button.name));
        Dev.Play("drag a b");
        Assert.That(clicked, Is.EqualTo(new[] { "b" }));
    }

    [Test]
    public void ADragOnACardScrollsAndIsNoClick()
    {
        ShowAndListen("<scroll name='list' size='300 400'><box name='a' h='200' hit='true' repeat='10'/></scroll>");
        Press(PixelOf("a"));
        MoveTo(PixelOf("a") + Vector2.up * 90);
        Seconds(0.5f);
        Release();
        Seconds(0.5f);
        Assert.That(m_heard, Does.Not.Contain("a click"));
        // The first card starts at the list's top, 340, and ends exactly 90 higher. The half
        // seconds around the release would reveal any coasting beyond that.
        Assert.That((PlaceOf("a"), PlaceOf("list")), Is.EqualTo(("810 250 300 200", "810 340 300 400")));
    }

    [Test]
    public void ASliderInAListKeepsItsDrag()
    {
        Show("<scroll name='list' size='220 100'><box name='s' h='50' is='CanvasSlider'><box field='knob' size='20'/></box>" +
            "<box h='900'/></scroll>");
        Press(PixelOf("s"));
        MoveTo(PixelOf("s") + new Vector2(50, 80));
        // The knob of 20 leaves 200 of the 220 for travel, so 50 right of the middle gives 0.5 +
        // 50 / 200 = 0.75. The 80 upwards would move the list if it took the drag.
        Assert.That((The<CanvasSlider>("s").value, The<ScrollView>("list").amount.y), Is.EqualTo((0.75f, 0f)).Within(0.001));
    }

    [Test]
    public void TypedTextReachesTheFocusedField()
    {
        Show("<column><input name='a' size='300 50'/>" +
            "<input name='b' size='300 50' limit='12'><label name='shown' inset='0'/>" +
            "<label name='hint' field='TextInput.hint' text='Search'/></input></column>");
        TextInput field = The<TextInput>("b");
        // Returning '\0' drops the character, so the 4 typed below does not arrive.
        field.validate = (_, _, typed) => char.IsDigit(typed) ? '\0' : typed;
        int submits = 0;
        field.submitted += () => submits++;
        Assert.That(The<Label>("hint").obj.active);

        Click("b");
        Do(input => input.Type("[b]Lam4s"));
        // Order within a frame counts. Here Backspace follows b and takes it back, leaving
        // "[b]Lams"; in the next frame it precedes p, so it takes the s and "[b]Lamp" results.
        Do(input =>
        {
            input.Type("b");
            input.Repeat(Key.B);
            input.Repeat(Key.Backspace);
        });
        Do(input =>
        {
            input.Repeat(Key.Backspace);
            input.Type("p");
            input.Repeat(Key.P);
        });
        // "[b]Lamp" has 7 characters and the limit is 12, so the paste stops after "wrigh", before
        // its line break.
        Device.clipboard = "wright\nand more";
        Do(input =>
        {
            input.Set(Key.LeftControl, true);
            input.Repeat(Key.V);
            input.Repeat(Key.Enter);
        });
        Assert.That((The<TextInput>("a").value, field.value, submits), Is.EqualTo(("", "[b]Lampwrigh", 1)));
        Assert.That((The<Label>("shown").processedText, The<Label>("shown").markup), Is.EqualTo(("[b]Lampwrigh", false)));
        Assert.That(The<Label>("hint").obj.active, Is.False);
    }

    [Test]
    public void KeysForAFieldReachNobodyElse()
    {
        Show("<input name='a' size='300 50'/>");
        Click("a");
        // W stays down to the end of the test, which is why steering.y is 1 once the field has
        // lost its focus.
        Do(input => input.Set(Key.W, true));
        Assert.That(Input.steering, Is.EqualTo(Vector2.zero), "a written w steers nothing");

        bool isHeard = false;
        Do(input => input.Type("wait"));
        // The field spends this Escape on giving up its focus, and the key's release is withheld
        // from others too.
        Do(input => input.Set(Key.Escape, true));
        Do(input =>
        {
            input.Set(Key.Escape, false);
            isHeard = input.Up(Key.Escape);
        });
        Assert.That((The<TextInput>("a").focused, The<TextInput>("a").value, isHeard), Is.EqualTo((false, "wait", false)));
        Assert.That(Input.steering.y, Is.EqualTo(1));

        Do(input => input.Set(Key.Escape, true));
        Do(input =>
        {
            input.Set(Key.Escape, false);
            isHeard = input.Up(Key.Escape);
        });
        Assert.That(isHeard, "the next one is for the page");
    }

    [Test]
    public void ATextAreaBreaksLinesAndItsCaretWalksThroughThem()
    {
        Show("<input name='a' size='300 50' lineBreaks='true'><label name='shown' inset='0' size='20' align='left' valign='top'/></input>");
        TextInput field = The<TextInput>("a");
        int submits = 0;
        field.submitted += () => submits++;
        Click("a");
        Dev.Play("type one\nkey Enter");
        float first = The<Label>("shown").worldCorners[1].y - Root.InChildren<Picture>()!.worldCorners[1].y;
        Assert.That(first, Is.EqualTo(The<Label>("shown").Setup().lineHeight).Within(1), "the caret stands in the empty second line");

        // Home and Up lead to the start of "two", where the 2 goes in; Up and End lead behind
        // "one", where the ! goes in. The two Downs reach the last line, and a field 50 high then
        // no longer draws the first.
        Dev.Play("type two\nkey Enter\ntype three\nkey Home\nkey Up\ntype 2\nkey Up\nkey End\ntype !\nkey Down\nkey Down");
        Assert.That((field.value, submits), Is.EqualTo(("one!\n2two\nthree", 0)));
        Assert.That(The<Label>("shown").processedText, Does.EndWith("2two\nthree").And.Not.Contain("one"));

        Do(input =>
        {
            input.Set(Key.LeftControl, true);
            input.Repeat(Key.Enter);
            input.Set(Key.LeftControl, false);
        });
        Assert.That((field.value, submits), Is.EqualTo(("one!\n2two\nthree", 1)));
    }

    [Test]
    public void ALongTextKeepsItsCaretInView()
    {
        Show("<input name='a' size='120 30'/>");
        Click("a");
        Do(input => input.Type("from the start to the very end"));
        Assert.That(The<Label>("label").processedText, Does.EndWith("very end").And.Not.Contain("start"));
        Do(input => input.Repeat(Key.Home));
        Assert.That(The<Label>("label").processedText, Does.StartWith("from the"));

        Do(input => input.Repeat(Key.Right));
        float firstLetter = TextEngine.Measure(The<Label>("label").Setup(), "f").x;
        // The field's left edge is 960 - 60 = 900, and the caret stands one f further right. Its
        // height of 24 is centred in 30, so its top is 525 + 3 = 528.
        Assert.That((PlaceOf("mark"), The<Picture>("mark").drawCall is null), Is.EqualTo(($"{900 + firstLetter:0.##} 528 2 24", false)));
    }

    [Test]
    public void ACanvasTextFindsItsLinksAndPrintsBrackets()
    {
        Show("<label name='a' is='CanvasText' w='100' size='20'/>");
        CanvasText text = The<CanvasText>("a");
        text.text = "[b]go to <link=\"a]b\"><color=#ff0000>the hangar</color></link>";
        // The text wraps at a width of 100: "the hangar" lies below the centre, and "[b]go to",
        // which is no link, above it.
        Assert.That(text.LinkAt(PixelOf("a") + new Vector2(-30, -10)), Is.EqualTo("a]b"));
        Assert.That(text.LinkAt(PixelOf("a") + new Vector2(-30, 10)), Is.Null);
        Assert.That(TextEngine.Strip(text.processedText).Replace("\u0002", ""), Does.StartWith("[b]go to"));
    }

    private void ShowAndListen(string xml)
    {
        Show(xml);
        // NUnit by default runs the tests of a class on one instance, so lines from an earlier
        // test would still be here.
        m_heard.Clear();
        foreach (BoxCollider area in Root.All<BoxCollider>())
        {
            UiListener listener = area.Add<UiListener>();
            listener.onPress = (target, down) => m_heard.Add($"{target.name} {(down ? "press" : "release")}");
            listener.onDrag = (target, _) => m_heard.Add($"{target.name} drag");
            listener.onClick = target => m_heard.Add($"{target.name} click");
            listener.onDoubleClick = target => m_heard.Add($"{target.name} double click");
            listener.onDrop = (target, dragged) => m_heard.Add($"{target.name} gets {dragged.name}");
        }
    }
}
