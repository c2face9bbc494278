/*
 * Opens the kit's sample pages as they ship and checks their layout, input and atlas choice, then
 * searches the content's XML files for breaches of two house rules. Page tests go through Open,
 * which loads the content before it shows a page, and may resize the window before or after. The
 * two file tests show nothing: they read the sources under App.projectPath and expect an empty
 * list, so a failure prints the offending entries.
 */
using System.Text.RegularExpressions;

namespace Tests;

/// <summary>The real kit, through its sample pages.</summary>
public sealed partial class KitTests : WidgetTest
{
    [TestCase(1440, 1080, 5)]
    [TestCase(1920, 1080, 5)]
    [TestCase(2520, 1080, 8)]
    public void ThePageOfFortyCardsHoldsInEveryShape(int width, int height, int columns)
    {
        Backend.window.Resize(width, height);
        Open("KitPage");

        Bounds cards = Widget.BoundsOf(The<Transform>("cards"), null, inactive: false),
            frame = Widget.BoundsOf(The<Transform>("page-middle"), null, false);
        Assert.That((cards.min.x, cards.max.x), Is.EqualTo((frame.min.x, frame.max.x)));
        // Cards are 280 high with gaps of 16. Five columns give 8 rows, 8 * 296 - 16 = 2352; eight
        // give 5 rows and 1464. 40 divides evenly by both, so the integer division loses nothing.
        Assert.That(The<Widget>("cards").height, Is.EqualTo(40 / columns * (280 + 16) - 16));
        // A label that had to shrink its font counts as a failure too, even though its text then
        // fits.
        Assert.That(Root.All<Label>().Where(label => !label.fits || label.printedFontSize != label.fontSize)
            .Select(label => label.text), Is.Empty);
    }

    [Test]
    public void AScriptScrollsToTheSearchFieldAndTypesIntoIt()
    {
        Open("KitGallery");
        The<ScrollView>("sheet").Reveal(The<Transform>("search"));
        // The wheel turn of -99 is far more than the sheet needs, and the pause lets the scrolling
        // run out, so the amount ends at exactly 1.
        Dev.Play("""
            text search "Search ships"
            click search
            type Lamp
            text search "Lamp"
            wheel sheet -99
            sleep 0.5
            """);
        Assert.That((The<TextInput>("search").value, The<ScrollView>("sheet").amount.y), Is.EqualTo(("Lamp", 1f)));
    }

    [Test]
    public void ALargeWindowTakesTheLargeAtlasAndNothingMoves()
    {
        Open("KitPage");
        Sprite star = Root.All<Sprite>().Find(sprite => sprite.spriteName == "star")!;
        Bounds before = Widget.BoundsOf(Root.transform, null, false);
        // Taken as a number before the resize, because star.data afterwards describes the sprite
        // in the atlas of twice the size. The bounds are in layout units and stay equal.
        float pixels = star.data!.area.width;
        Backend.window.Resize(3840, 2160);
        Frames(2);
        Assert.That((Widget.BoundsOf(Root.transform, null, false), star.data!.area.width), Is.EqualTo((before, 2 * pixels)));
    }

    [Test]
    public void NoWindowNamesAColourValueAFontOrASpriteOfTheKit()
    {
        IEnumerable<string> windows =
            Directory.EnumerateFiles(Path.Combine(App.projectPath!, "Content/ui/windows"), "*.xml", SearchOption.AllDirectories);
        // Three things are sought: a six-digit hex colour, a font attribute, and a sprite tag with
        // a value from kit/ or battle/. The gallery is exempt.
        Assert.That(windows.Where(file => Path.GetFileName(file) != "KitGallery.xml").SelectMany(file => File.ReadLines(file)
            .Where(line => Regex.IsMatch(line, "#[0-9A-Fa-f]{6}|font=|<sprite [^>]*\"(kit|battle)/"))
            .Select(line => $"{Path.GetFileName(file)}: {line.Trim()}")), Is.Empty);
    }

    [Test]
    public void EveryElementSaysWhatItIsFor()
    {
        IEnumerable<string> kit = Directory.EnumerateFiles(
            Path.Combine(App.projectPath!, "Content/ui/kit"), "*.xml", SearchOption.AllDirectories);
        // Only defines indented by two spaces are looked at, and the name in the first group goes
        // into the message.
        Assert.That(kit.SelectMany(file => SilentElement().Matches(File.ReadAllText(file))
            .Select(element => $"{Path.GetFileName(file)}: {element.Groups[1]} lacks a comment")), Is.Empty);
    }

    /// <summary>Its define follows something else than a comment.</summary>
    [GeneratedRegex("""(?<!-->)\r?\n  <define name="([^"]+)""")]
    private static partial Regex SilentElement();

    private void Open(string name)
    {
        GameContent.Load();
        Show(Assets.Find<SceneObject>(name)!);
    }
}
