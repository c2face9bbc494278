/*
 * Checks what a label shows for the text it is given, both for UILabel and for the canvas and mesh
 * texts. Each window test builds small markup with Show and fetches widgets by name. Symbols,
 * pictures and links are looked at after Frames has let them be laid out, while plain text is read
 * at once. Clicks go through Stroke as real pointer input, in pixels of the 1920 × 1080 canvas.
 * The last two tests need no window and build their scene objects themselves.
 */
namespace Tests;

/// <summary>Keys, symbols, presets and links in labels.</summary>
public sealed class LabelTests : UITest
{
    /// <summary>
    /// Looked up anew on each use, as The takes the last object of that name, inactive ones
    /// included. It is therefore valid only after Show.
    /// </summary>
    private static UILabel Label => The<UILabel>("text");

    [Test]
    public void KeysFollowTheLanguageAlsoInHiddenWindowsAndCopiesButNotOverWhatCodeHasSet()
    {
        Window window = Show("<label name='text' text='[Button_Cancel]'/><label name='own' text='[Button_Cancel]'/><label name='byId'/>");
        // The copy is made before the language changes, so it has to follow the change by itself
        // and not by copying a finished text.
        UILabel copy = EngineObject.Clone(Label, window.transform);
        The<UILabel>("byId").SetTextById("Button_Acept");
        The<UILabel>("own").SetTextById("Button_Acept");
        // A plain text set after an id ends the tie to that id. This label must therefore keep
        // "Mine" while byId, which had the same id, turns to "Ja".
        The<UILabel>("own").text = "Mine";
        // The labels are out of sight when the language changes, so a refresh that reaches only
        // visible windows would leave them in the old language.
        window.Hide(Window.WindowMode.NotAnimated);
        UI.ShowWindow<DialogWindow>();

        Play("run language de\ntext DialogWindow.m_buttonAcceptText \"Ja\"");
        Assert.That((Label.text, copy.text, The<UILabel>("byId").text, The<UILabel>("own").text),
            Is.EqualTo(("Abbrechen", "Abbrechen", "Ja", "Mine")));
    }

    [Test]
    public void UnknownKeysAndPicturesShowAsSuchAndAreToldOnce()
    {
        // Each element is made twice, so two missing names are looked up four times. The two
        // warnings expected below mean one for each name, not one for each widget.
        Show("<label name='text' text='[No_Such]' repeat='2'/><picture name='art' mTextureName='no/such' repeat='2'/>");
        Assert.That((Label.text, The<Picture>("art").mainTexture),
            Is.EqualTo(("[No_Such]", UITexture.LoadTexture(UITexture.NoTextureName))));
        Assert.That(TakeLogged(LogKind.Warning), Has.Count.EqualTo(2));
    }

    [Test]
    public void ACoinStandsInItsGapAlsoAfterTheLabelHasWrappedAnew()
    {
        Show("<label name='text' w='600' text='[FF0000]Salvage[-] of the whole fleet [symbol_gold] 12'/>");
        Sprite coin = Label.InChildren<Sprite>()!;
        // The coin's middle lies behind the words before it plus half the gap. The colour codes
        // are left out of the measured string because they take no room in the line.
        Assert.That(Middle(coin).x - Label.localRect.xMin,
            Is.EqualTo(Width("Salvage of the whole fleet ") + Width("[symbol_gold]") / 2).Within(2.5));

        // At this width the text breaks before "fleet", so the coin moves to the second line and
        // its place is counted from that line's start.
        Label.width = 240;
        Frames(2);
        Assert.That(Middle(coin).x - Label.localRect.xMin, Is.EqualTo(Width("fleet ") + Width("[symbol_gold]") / 2).Within(2.5));
        // With two lines, the middle of the lower one is a quarter of the height above the bottom
        // edge: at a height of 80 that would be 20.
        Assert.That(Middle(coin).y, Is.EqualTo(Label.localRect.yMin + Label.height / 4f).Within(1.5));

        Label.text = "Nothing";
        Frames(2);
        Assert.That(Label.All<Sprite>(), Is.Empty);

        static Vector2 Middle(Widget widget) => widget.transform.localPosition;
        // Measures with the label's own current settings, so the expected places follow its font
        // and size.
        static float Width(string text) => TextEngine.Measure(Label.Setup(), text).x;
    }

    /// <summary>
    /// Only the sharp s is replaced in the processed text; the other small letters stay small,
    /// hence "StraSSe" and not "STRASSE".
    /// </summary>
    [TestCase("GROSSE Straße", true, ExpectedResult = "GROSSE StraSSe")]
    [TestCase("Straße", false, ExpectedResult = "Straße")]
    public string ACapitalSharpSIsTwoLetters(string text, bool capitals)
    {
        Show($"<label name='text' caps='{capitals}'/>");
        Label.text = text;
        return Label.processedText;
    }

    /// <summary>
    /// A picture code between [sen] and [/sen] makes no picture, and one after the closing mark
    /// works again.
    /// </summary>
    [TestCase("[tex_no_texture]", 1)]
    [TestCase("[sen][tex_no_texture][/sen]", 0)]
    [TestCase("[sen]x[/sen][tex_no_texture]", 1)]
    public void WhatAPlayerHasTypedShowsNoPicture(string text, int pictures)
    {
        Show("<label name='text' text='-'/>");
        Label.text = text;
        Frames(2);
        // Comparing with a repeated 128 checks the number of pictures and the width of each in one
        // step.
        Assert.That(Label.All<UITexture>().Select(picture => picture.width), Is.EqualTo(Enumerable.Repeat(128, pictures)));
    }

    [Test]
    public void EveryCurrencyHasASymbolAndEverySymbolASprite()
    {
        LabelSymbolStorage storage = LabelSymbolStorage.Instance!;
        // The query collects the currencies without a symbol, so a failure names all of them and
        // not just the first.
        Assert.That(Enum.GetNames<CurrencyType>().Where(currency => !storage.ContainsSymbol($"[Symbol_{currency}]")), Is.Empty);
        Assert.That(storage.SymbolList.Where(symbol => LabelSymbolStorage.BuildSymbol(symbol) is null)
            .Select(symbol => symbol.Sequence), Is.Empty);
    }

    [Test]
    public void APriceShowsThePictureOfItsItem()
    {
        GameContent.Load();
        // Lists each currency whose sign differs from its item's icon. The icon's name with
        // "_small" added counts as the same picture.
        Assert.That(
            from currency in Enum.GetValues<CurrencyType>()
            let token = $"[Symbol_{currency}]"
            let sign = LabelSymbolStorage.Instance!.GetSymbol(token, 0, token.Length)!.SpriteName
            let picture = CurrencyData.Get(CurrencyStorage.GetResourceId(currency))!.Icon
            where sign != picture && sign != $"{picture}_small"
            select $"{currency}: {sign} instead of {picture}", Is.Empty);
    }

    /// <summary>
    /// The token has 13 characters, so 0 to 13 covers it all. A range whose end lies before its
    /// start must give null and not throw.
    /// </summary>
    [TestCase(0, 13, ExpectedResult = "[Symbol_Gold]")]
    [TestCase(13, 0, ExpectedResult = null, TestName = "nothing lies between an end and a later start")]
    public string? TheTokenBetween(int offset, int end)
    {
        GameContent.Load();
        Assert.That(LabelSymbolStorage.Instance!.MatchSymbol("[Symbol_Gold]", offset, end) is null, Is.EqualTo(end < offset));
        return LabelSymbolStorage.Instance.GetSymbol("[Symbol_Gold]", offset, end)?.Sequence;
    }

    [TestCase("#2A1000", 2)]
    [TestCase("#FFFFFF", 1)]
    public void ACoinBesideDarkWritingHasADarkRimBehindIt(string ink, int sprites)
    {
        Show($"<strong name='text' text='12 [Symbol_Silver]' size='30' color='{ink}'/>");
        Frames(2);
        // Sprites that exist but are switched off do not count, so white writing gives 1 and dark
        // writing gives 2: the coin and its rim.
        List<Sprite> shown = [.. Label.All<Sprite>().Where(sprite => sprite.obj.active && sprite.enabled)];
        Assert.That(shown, Has.Count.EqualTo(sprites));
        // With white writing no sprite is behind and this check passes on an empty list; the count
        // above is what decides there.
        Assert.That(shown.Where(sprite => sprite.behind).Select(rim => rim.color), Is.All.EqualTo(Label.color));
    }

    [Test]
    public void APresetChangesSizeAndColourAndAFontSettingMultipliesOnceUnlessForced()
    {
        Show("<strong name='text' text='12' size='20'/>");
        var larger = new UIFontSettings { FontSizeMultiplier = 1.5f };
        Label.ApplyFontSettings(larger, force: true);
        // The forced call makes 20 into 30. The second call must leave it there; multiplying again
        // would give 45.
        Label.ApplyFontSettings(larger, force: false);
        Assert.That((Label.fontSize, Label.font!.name), Is.EqualTo((30, "bold")));

        // The preset sets its own size of 28, whatever the multiplier made of the size before.
        Label.presetId = 1539409872;
        Assert.That((Label.fontSize, PlexiText.EncodeColor(Label.color)), Is.EqualTo((28, "FFC640")));
    }

    /// <summary>
    /// A link gives way to its words, or to its address if it has none, and capitals in the scheme
    /// do not matter. Another scheme, a missing closing bracket or enclosing [sen] marks leave the
    /// text exactly as written.
    /// </summary>
    [TestCase("See [https://a.example/x|the rules] now", "See the rules now")]
    [TestCase("[HTTP://a.example]", "HTTP://a.example")]
    [TestCase("[Symbol_Gold] and [ftp://a.example|b]", "[Symbol_Gold] and [ftp://a.example|b]")]
    [TestCase("a] open [https://a.example|b", "a] open [https://a.example|b")]
    [TestCase("[sen][https://a.example|b][/sen]", "[sen][https://a.example|b][/sen]")]
    public void LinksShowTheirWords(string written, string shown)
    {
        Show("<label name='text' is='UILabelHyperLinker' text='-'/>");
        Label.text = written;
        Assert.That(Label.text, Is.EqualTo(shown));
    }

    [TestCase("Please read [https://a.example|the rules] first")]
    [TestCase("Please read [https://a.example|the\\nrules] first", TestName = "also where a written line break parts them")]
    public void ALinkIsClickableOnBothOfItsLines(string text)
    {
        Show($"<label name='text' is='UILabelHyperLinker' w='600' size='40' text='{text}'/>");
        // The narrow width puts "the" at the end of the first line and "rules" at the start of the
        // second, so one link has two separate areas.
        Label.width = 290;
        Frames(2);
        List<string?> clicked = [];
        Label.Get<UILabelHyperLinker>()!.OnClickAction = clicked.Add;
        // The places count from the left edge, 145 being half the width, with 24 up or down for
        // the upper or lower line. They meet "Please", "the", "rules" and "first"; a click on the
        // label beside the link reports null.
        foreach (Vector2 place in (Vector2[])[new(30, 24), new(245, 24), new(30, -24), new(170, -24)])
            Stroke(new Vector2(960 - 145, 540) + place);
        Assert.That(clicked, Is.EqualTo((string?[])[null, "https://a.example", "https://a.example", null]));
    }

    [TestCase(20, 1)]
    [TestCase(0, 0)]
    public void ACanvasLinkTakesAClickALittleBelowIt(float reach, int clicks)
    {
        Show("<label name='text' is='CanvasText' size='20' h='200'><TextHyperlinksProcessor/></label>");
        The<CanvasText>("text").text = "<link=\"rules\">Rules</link>";
        TextHyperlinksProcessor links = The<TextHyperlinksProcessor>("text");
        List<string> clicked = [];
        links.OnHyperlinkClicked = clicked.Add;
        links.additionalHeightOffset = reach;
        Frames(2);
        // Runs up the middle column from pixel 400 to 679, so the first hit is the link's lowest
        // pixel. The click 15 below it is outside the link but within a reach of 20.
        Vector2 lowest = Enumerable.Range(400, 280).Select(y => new Vector2(960, y)).First(pixel => links.text!.LinkAt(pixel) is not null);
        Stroke(lowest + Vector2.down * 15);
        Assert.That(clicked, Is.EqualTo(Enumerable.Repeat("rules", clicks)));
    }

    [TestCase(true, "a word")]
    [TestCase(false, "rules", TestName = "unless the words do nothing, since a finger easily misses a line")]
    public void AClickOnTheWordsAboveACanvasLinkIsNotMeantForIt(bool areWordsHeard, string first)
    {
        Show("<label name='text' is='CanvasText' size='20' h='200'><TextHyperlinksProcessor/></label>");
        The<CanvasText>("text").text = "I accept the\n<link=\"rules\">long rules</link>";
        TextHyperlinksProcessor links = The<TextHyperlinksProcessor>("text");
        List<string> clicked = [];
        links.OnHyperlinkClicked = clicked.Add;
        // With a handler for plain words the click above the link belongs to them. With null it
        // falls to the link near it, so the first entry is "rules".
        links.OnWordClicked = areWordsHeard ? () => clicked.Add("a word") : null;
        Frames(2);
        Vector2 highest = Enumerable.Range(400, 280).Select(y => new Vector2(960, y)).Last(pixel => links.text!.LinkAt(pixel) is not null);
        Stroke(highest + Vector2.up * 10);
        Stroke(highest);
        Assert.That(clicked, Is.EqualTo((string[])[first, "rules"]));
    }

    [Test]
    public void ACanvasTextShowsKnownSymbolsAndPrintsOtherBrackets()
    {
        Show("<label name='text' is='CanvasText'><TMPLabelSymbolDrawer/></label>");
        CanvasText text = The<CanvasText>("text");
        text.text = "[Symbol_Gold] 12 [other] [Symbol_Gold]";
        Frames(2);
        Assert.That(text.All<Sprite>().Select(coin => coin.data is not null), Is.EqualTo((bool[])[true, true]));
        Assert.That(text.text, Does.Contain(" 12 [other] "));
    }

    [Test]
    public void AMeshTextHangsOnItsAnchorAndKeepsItsMeshForANewColour()
    {
        BitmapMeshText text = new SceneObject("number").Add<BitmapMeshText>();
        text.Text = "1284\\n\\nhit";
        text.Anchor = TextAnchor.LowerRight;
        Frames();
        Vector3[] corners = text.CachedRenderer.sharedMesh!.vertices;
        // Seven visible glyphs have four corners each, 28 in all; the two written line breaks add
        // none.
        Assert.That((corners.Length, text.offset.y, text.offset.x), Is.EqualTo((7 * 4, 2f, -text.normalizedSize.x)));
        // The first 16 corners are the four digits and the rest is "hit". Both lines must end
        // close to x = 0, since each is aligned to the right.
        Assert.That((corners[..16].Max(corner => corner.x), corners[16..].Max(corner => corner.x)),
            Is.EqualTo((0.15f, 0.15f)).Within(0.15));

        text.Color = Color.red;
        Frames();
        // The same array must come back, which shows that a new colour builds no new geometry.
        Assert.That(text.CachedRenderer.sharedMesh.vertices, Is.SameAs(corners));
        // The colour goes to the renderer's own material. The font's page material must stay
        // white, or other texts of that font would be tinted too.
        Assert.That((text.CachedRenderer.material!.color, text.Font!.GetPageMaterial().color), Is.EqualTo((Color.red, Color.white)));
    }

    [Test]
    public void AGlyphOfAnImportedFontIsFoundOnItsPageOfTheAtlas()
    {
        BitmapFont font = new SceneObject("font").Add<BitmapFont>();
        font.ScaleW = 100;
        font.ScaleH = 200;
        font.PageOffsets = [new Rect(0, 0, 0.5f, 1), new Rect(0.5f, 0, 0.5f, 1)];

        Rect found = font.GetUVRect(new BitmapChar('A', new Vector2(10, 20), new Vector2(30, 40), Vector2.zero, 0, Page: 1));

        // Page 1 starts at 0.5 and is half as wide: x is 0.5 + 10/100 × 0.5 = 0.55 and the width
        // 30/100 × 0.5 = 0.15. Glyphs are measured from the top and the result from the bottom, so
        // y is 1 − (20 + 40)/200 = 0.7.
        Assert.That(new[] { found.x, found.y, found.width, found.height }, Is.EqualTo(new[] { 0.55f, 0.7f, 0.15f, 0.2f }).Within(1e-6));
    }
}
