/*
 * Checks text layout from wrapping and measuring to printed quads, glyph bitmaps and distance
 * fields, with real fonts and without a scene. Setup gives the common settings and knows one
 * symbol, [Coin], which is as wide as the font size. The steps build on each other: Wrap returns
 * text with its breaks in place, and Print and CharacterAt work on that text, so their positions
 * count in the wrapped string and not in the one passed to Wrap.
 */
namespace Tests;

public sealed class TextEngineTests
{
    /// <summary>
    /// The end passed to findSymbol is exclusive and covers the closing bracket; null means that
    /// the text there is no symbol.
    /// </summary>
    private static TextSetup Setup(int width = TextSetup.UNBOUNDED, int size = 20) => new()
    {
        fontSize = size, width = width, markup = true, symbols = SymbolStyle.Normal,
        findSymbol = (text, start, end) => text[start..end] == "[Coin]" ? new Coin() : null,
    };

    /// <summary>
    /// The widths go with font size 20. A line count of 0 sets no limit; with 1, what needs a
    /// second line is cut and the result is false. A width of 0 leaves no text at all.
    /// </summary>
    [TestCase("one two three", 75, 0, "one two\nthree", true)]
    [TestCase("one   two", 40, 0, "one\ntwo", true, TestName = "blanks at a break go")]
    [TestCase("one\n\ntwo", 75, 0, "one\n\ntwo", true)]
    [TestCase("0123456789", 50, 0, "0123\n4567\n89", true, TestName = "a word longer than the line is broken")]
    [TestCase("one two three", 75, 1, "one two", false)]
    [TestCase("[FF0000]one two[-] three", 75, 0, "[FF0000]one two[-]\nthree", true, TestName = "tags take no room")]
    [TestCase("one [Coin]", 50, 0, "one\n[Coin]", true, TestName = "a symbol is one item of its own width")]
    [TestCase("one [Coin] 120", 75, 0, "one\n[Coin] 120", true, TestName = "a symbol stays with its amount")]
    [TestCase("for 20 [Coin]? No", 75, 0, "for\n20 [Coin]?\nNo", true, TestName = "also behind it")]
    [TestCase("for 1.5k [Coin]", 85, 0, "for\n1.5k [Coin]", true, TestName = "however short the amount is written")]
    [TestCase("by 2 [Coin] 120", 90, 0, "by 2\n[Coin] 120", true, TestName = "but not with somebody else's")]
    [TestCase("[Coin] 120", 45, 0, "[Coin]\n120", true, TestName = "unless the amount would have to be broken")]
    [TestCase("every 10 s.", 90, 0, "every\n10 s.", true, TestName = "a number stays with its unit")]
    [TestCase("lost 12 500", 90, 0, "lost\n12 500", true, TestName = "a number stays whole")]
    [TestCase("every 10 so", 90, 0, "every 10\nso", true, TestName = "but not with a word")]
    [TestCase("Say « yes » now", 90, 0, "Say\n« yes »\nnow", true, TestName = "quotation marks stay with what they enclose")]
    [TestCase("Größe корабля", 90, 0, "Größe\nкорабля", true)]
    [TestCase("one", 0, 0, "", false)]
    public void Wraps(string text, int width, int lines, string expected, bool fits)
    {
        TextSetup setup = Setup(width);
        setup.maxLines = lines;
        Assert.That((TextEngine.Wrap(setup, text, out string wrapped), wrapped), Is.EqualTo((fits, expected)));
    }

    /// <summary>
    /// Between [sen] and [/sen], or the end of the text, a typed \n stays two characters; outside
    /// it becomes a break. The letter missing from the font is dropped there unless nothing would
    /// be left.
    /// </summary>
    [TestCase(@"one\ntwo", ExpectedResult = "one\ntwo")]
    [TestCase(@"a\n[sen]b\nc[/sen]\nd", ExpectedResult = "a\n[sen]b\\nc[/sen]\nd", TestName = "a typed backslash breaks no line")]
    [TestCase(@"[sen]a\n", ExpectedResult = "[sen]a\\n")]
    [TestCase("[sen]ahoy \U0001F680 Größe[/sen]", ExpectedResult = "[sen]ahoy  Größe[/sen]",
        TestName = "a typed letter without a font goes")]
    [TestCase("[sen]\U0001F680[/sen]", ExpectedResult = "[sen]\U0001F680[/sen]", TestName = "but not the whole name")]
    public string PreparesWhatPlayersHaveTyped(string text) => TypedText.Prepare(text, Font.regular);

    [Test]
    public void AMarkThatStandsApartNeverBeginsALine([Values('?', '·', '–')] char mark)
    {
        TextSetup setup = Setup();
        // The words fit with a pixel to spare, but the mark behind them does not. It may not begin
        // a line, so it takes "me" down with it.
        setup.width = (int)TextEngine.Measure(setup, "You and me").x + 1;
        TextEngine.Wrap(setup, $"You and me {mark} us", out string wrapped);
        Assert.That(wrapped, Is.EqualTo($"You and\nme {mark} us"));
    }

    [Test]
    public void IdeographsBreakAnywhereButBeforeAStop()
    {
        TextSetup setup = Setup();
        // There is room for three ideographs, yet the stop would then begin the second line, so
        // the third moves down with it.
        setup.width = (int)TextEngine.Measure(setup, "舰队出").x + 1;
        TextEngine.Wrap(setup, "舰队出。发", out string wrapped);
        Assert.That(wrapped, Is.EqualTo("舰队\n出。发"));
    }

    [Test]
    public void SourcesLeadBackThroughBreaks()
    {
        List<int> sources = [];
        TextEngine.Wrap(Setup(50), "ab [b]012345", out string wrapped, sources: sources);
        Assert.That(wrapped, Is.EqualTo("ab\n[b]0123\n45"));
        // One entry for each character of the wrapped text, giving its index in the source. The
        // first break stands for the blank at 2; the break inside the long word has no source and
        // gets -1.
        Assert.That(sources, Is.EqualTo(new[] { 0, 1, 2, 3, 4, 5, 6, 7, 8, 9, -1, 10, 11 }));
    }

    /// <summary>
    /// Tags inside [sen] are kept as typed text and those outside go. Text that is no valid or
    /// closed tag stays, and what is left after removing a tag is not read again, so "[[b]]" gives
    /// "[]".
    /// </summary>
    [TestCase("[ff0000]red[-] [url=a b]link[/url]", ExpectedResult = "red link")]
    [TestCase("[sen][b]x[/sen][b]y", ExpectedResult = "[b]xy")]
    [TestCase("[GGGGGG] [url=open [b", ExpectedResult = "[GGGGGG] [url=open [b")]
    [TestCase("[[b]]", ExpectedResult = "[]")]
    public string Strips(string text) => TextEngine.Strip(text);

    [Test]
    public void ABoldWordIsSetInTheBoldFace()
    {
        TextSetup bold = Setup(size: 100);
        bold.font = Font.Find("bold");
        TextSetup plain = Setup(size: 100);
        plain.font = Font.Find("regular");
        // The second condition makes sure that the two faces differ in width; without it the test
        // would also pass if bold were ignored throughout.
        Assert.That(TextEngine.Measure(plain, "[b]Ember[/b]").x, Is.EqualTo(TextEngine.Measure(bold, "Ember").x)
            .And.Not.EqualTo(TextEngine.Measure(plain, "Ember").x));
    }

    [Test]
    public void PairsAreKernedAndDigitsAreNot()
    {
        float Width(string text) => TextEngine.Measure(Setup(size: 100), text).x;
        // Kerning has to draw the pair together by more than 2 at size 100, so a rounding
        // difference is not enough.
        Assert.That(Width("AV"), Is.LessThan(Width("A") + Width("V") - 2));
        // Narrow and wide digits have to take the same room, which kerning between the ones and
        // the seven would spoil.
        Assert.That(Width("1171"), Is.EqualTo(Width("8080")).Within(0.01));
    }

    [Test]
    public void MeasuredAndDrawnWidthsAgree([Values(1f, 1.5f)] float density,
        [Values("Lampwright AVAST 48,200 _", "Größenänderung ещё_")] string text)
    {
        TextSetup setup = Setup(size: 24);
        setup.density = density;
        var geometry = new Geometry();
        TextEngine.Print(setup, text, geometry);

        // An underscore is inked to the end of its advance; a glyph's quad has one clear pixel around it and ends on a whole one.
        float drawn = geometry.vertices.Max(vertex => vertex.x) / density - 1.5f;
        Assert.That(drawn, Is.EqualTo(TextEngine.Measure(setup, text).x / density).Within(1));
        // Print scales by the density, so dividing by it leads back to layout units, where the
        // edges of the quads lie on whole numbers even at 1.5.
        Assert.That(geometry.vertices.Select(vertex => vertex.x / density % 1), Is.All.Zero);
    }

    [Test]
    public void ColourAndSymbolSurviveTheWrap()
    {
        TextSetup setup = Setup(100);
        // The tint also applies to coloured text: the red of the tag keeps its hue and gets the
        // tint's alpha of 0.5, and [-] leads back to the tint alone.
        setup.tint = new Color(1, 1, 1, 0.5f);
        TextEngine.Wrap(setup, "Pay [FF0000]only 12[Coin][-] now", out string wrapped);
        var geometry = new Geometry();
        List<int> characters = [];
        List<SymbolQuad> symbols = [];
        TextEngine.Print(setup, wrapped, geometry, characters, symbols);

        // characters holds, for each vertex, the index of its character in the wrapped text, so
        // the first match is also the position of that character's first colour.
        Color ColorOf(string part) => geometry.colors[characters.IndexOf(wrapped.IndexOf(part, StringComparison.Ordinal))];
        Assert.That((ColorOf("Pay"), ColorOf("12"), ColorOf("now")), Is.EqualTo((setup.tint, new Color(1, 0, 0, 0.5f), setup.tint)));
        // The second line begins with "12", so the symbol starts at the width of those digits. y
        // falls from 0 at the top, and two lines of 20 end at -40.
        Assert.That(geometry.vertices[symbols.Single().firstVertex], Is.EqualTo(new Vector3(TextEngine.Measure(setup, "12").x, -40, 0)));
        Assert.That(TextEngine.CharacterAt(setup, wrapped, new Vector2(15, -30)), Is.EqualTo(wrapped.IndexOf('2')));
        // At -30 the point is in the second line; at -50 it is below the text and hits nothing.
        Assert.That(TextEngine.CharacterAt(setup, wrapped, new Vector2(15, -50)), Is.EqualTo(-1));
    }

    [TestCase('O', 0f, true)]
    [TestCase('I', 0f, false)]
    [TestCase('O', 20f, false, TestName = "growing closes the hole")]
    public void GlyphsAreSolidWithTheirHoles(char character, float grow, bool hollow)
    {
        var bitmap = new GlyphBitmap();
        bitmap.Draw(Font.Find("bold")!.face, character, 60, 0.25f, grow);
        float[] middleRow = bitmap.coverage.Slice(bitmap.height / 2 * bitmap.width, bitmap.width).ToArray();
        Assert.That(middleRow[bitmap.width / 2], Is.EqualTo(hollow ? 0 : 1).Within(0.01));
        // The outermost pixels are clear and the fifth already lies in the stroke, so the glyph is
        // solid but does not touch the edge of its bitmap.
        Assert.That((middleRow[0], middleRow[4], middleRow[^1]), Is.EqualTo((0f, 1f, 0f)).Within(0.01));
    }

    [Test]
    public void ADistanceFieldRisesEvenlyAcrossAStem()
    {
        var field = new DistanceField(Font.Find("bold")!.face, "7 I");
        Rect area = field.glyphs[2].area;
        // The area counts y from the opposite edge to the rows that Read returns, so the row is
        // turned over before it becomes an index.
        int row = (field.page.height - (int)area.center.y) * field.page.width + (int)area.x;
        int[] alphas = [.. field.page.Read().Skip(row + 3).Take(DistanceField.SPREAD + 1).Select(pixel => pixel.a)];
        // Neighbouring pixels are compared pairwise: alpha has to rise by about 16 at each step,
        // with neither a jump nor a flat stretch.
        Assert.That(alphas.Zip(alphas[1..], (a, b) => b - a), Is.All.InRange(15, 17));
        Assert.That(alphas[^1], Is.GreaterThan(128));
    }

    [Test]
    public void AMissingCharacterShowsABox()
    {
        var geometry = new Geometry();
        TextEngine.Print(Setup(), "\U000F0001", geometry);
        // Four vertices are one quad. The character takes two UTF-16 units, so a box for each unit
        // would give eight.
        Assert.That(geometry.vertices, Has.Count.EqualTo(4));
    }

    [Test]
    public void ACutFontFileIsRefused() => Assert.Throws<InvalidDataException>(() => _ = new FontFace(Font.regular.face.bytes[..400]));

    /// <summary>
    /// A square as large as the font size, with no bearing or offset, so at size 20 it takes
    /// exactly 20 of a line's width.
    /// </summary>
    private sealed class Coin : ISymbol
    {
        public string token => "[Coin]";
        public float scale => 1;
        public int offsetY => 0;

        public int Bearing(int fontSize) => 0;

        public int Width(int fontSize) => fontSize;

        public int Height(int fontSize) => fontSize;

        public int Advance(int fontSize) => fontSize;
    }
}
