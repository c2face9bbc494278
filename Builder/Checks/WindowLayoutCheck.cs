/*
 * Instantiates each interface template and measures it as the engine lays it out, once per screen
 * size. Run picks the templates and hands each to Check, which resizes the window, fills the
 * labels language by language for CheckTexts, and then compares the hit areas once per size. The
 * window size and the label texts are shared state: each pass overwrites them, so measuring must
 * follow filling directly.
 */
namespace Builder;

/// <summary>
/// Lays out every template of the interface at 16:9 and 4:3 in every language, and reports texts that are cut off or shrunk past reading,
/// and hit areas that another one covers.
/// </summary>
public sealed class WindowLayoutCheck : IContentCheck
{
    /// <summary>
    /// A label designed smaller is held to its own size instead: one of size 24 fails when printed
    /// at 15, one of size 14 only below 14.
    /// </summary>
    private const int SMALLEST_TEXT = 16;

    private static readonly (int Width, int Height)[] s_screens = [(1920, 1080), (1440, 1080)];

    public bool IsSlow => true;

    public void Run(ContentBuild build)
    {
        foreach (PackedEntry entry in build.Entries.Where(entry => entry.Kind == AssetKind.Template && entry.Source.Path.StartsWith("ui/")))
            Check(entry.Bytes, entry.Path, build.Texts, build.Report);
    }

    public static void Check(byte[] template, string path, IReadOnlyList<TextLine> texts, ContentReport report)
    {
        // Faults of the template itself are another check's business.
        TemplateNode root = Templates.Check(template, path, new ContentReport());
        // Only labels whose template writes a text are measured.
        List<TemplateNode> labels = [.. root.Walk().Where(node => node.obj.Get<Label>() && node.tag["text"] is not null)];
        HashSet<string> keys = [.. labels.Select(KeyOf).OfType<string>()];
        // Empty translations are dropped here, so that the English line stands in for them below.
        ILookup<Language,
            TextLine> wanted = texts.Where(line => keys.Contains(line.Key) && line.Value.Length > 0).ToLookup(line => line.Language);

        (int width, int height) = (Screen.width, Screen.height);
        foreach ((int Width, int Height) screen in s_screens)
        {
            Resize(screen.Width, screen.Height);
            // The English lines come first and the language's own after them, so a translation
            // wins and English fills the gaps. English is prepended so that literal texts are
            // measured even when no key has a line.
            foreach (Language language in wanted.Select(lines => lines.Key).Prepend(Language.English).Distinct())
                CheckTexts(labels, [.. wanted[Language.English], .. wanted[language]], report);
            CheckHitAreas(root, report);
        }
        // The window outlives this check, so it gets back the size it had.
        Resize(width, height);
    }

    private static void Resize(int width, int height)
    {
        Backend.window.Resize(width, height);
        Backend.Poll();
    }

    /// <summary>
    /// "[Some_Key]" gives Some_Key; a text without brackets is literal and gives null.
    /// </summary>
    private static string? KeyOf(TemplateNode label) => label.tag["text"] is ['[', .. var key, ']'] ? key : null;

    /// <param name="lines">Of two lines with one key the later holds.</param>
    private static void CheckTexts(List<TemplateNode> labels, List<TextLine> lines, ContentReport report)
    {
        // All texts are set before the first is measured, so each label is judged with its
        // neighbours in the same language.
        foreach (TemplateNode node in labels)
            node.obj.Get<Label>()!.text = KeyOf(node) is { } key ? lines.FindLast(line => line.Key == key)?.Value ?? "" : node.tag["text"]!;

        foreach (TemplateNode node in labels)
        {
            Label label = node.obj.Get<Label>()!;
            Place place = node.tag.Find("text")!.place;
            // A clamped label may cut its text, but it still has to pass the size test below.
            if (!label.fits && label.overflow != Overflow.Clamp)
                report.Error(place, $"\"{label.text}\" is cut off in {label.width} x {label.height}");
            else if (label.text != "" && label.printedFontSize < Math.Min(label.fontSize, SMALLEST_TEXT))
                report.Error(
                    place,
                    $"\"{label.text}\" shrinks to size {label.printedFontSize} in {label.width} x {label.height}; " +
                    $"give it room or shorten it");
        }
    }

    // Code may show only one of two at a time, which a template can't tell; so this is a warning. Marking one as off ends it.
    private static void CheckHitAreas(TemplateNode root, ContentReport report)
    {
        // Parents come before their children and siblings keep their order; a later entry is taken
        // to lie on top.
        List<(TemplateNode Node, Rect Area)> areas = [.. HitAreas(root).Select(node => (node, AreaOf(node.obj.Get<Widget>()!)))];
        foreach ((int index, (TemplateNode under, Rect area)) in areas.Index())
        {
            foreach ((TemplateNode over, Rect cover) in areas.Skip(index + 1))
            {
                // An area more than twice as large as its cover counts as background: 400 x 300
                // under 200 x 100 is 120000 against 40000 and gives no warning. A child over its
                // own parent is fine as well.
                bool isGround = area.width * area.height > 2 * cover.width * cover.height
                    || over.obj.transform.IsChildOf(under.obj.transform);
                // Areas in different scroll views are not compared, nor is one inside a scroll
                // view with one outside.
                if (cover.Contains(area.center) && !isGround && under.obj.InParents<ScrollView>() == over.obj.InParents<ScrollView>())
                    report.Warning(under.tag.place,
                        $"the middle of \"{under.obj.name}\" can't be pressed: \"{over.obj.name}\" at {over.tag.place} covers it");
            }
        }
    }

    private static IEnumerable<TemplateNode> HitAreas(TemplateNode node)
    {
        Widget? widget = node.obj.Get<Widget>();
        // Nothing below a free widget is searched, and inactive children are skipped with all that
        // they hold.
        IEnumerable<TemplateNode> inner = widget is { free: true } ? []
            : node.children.Where(child => child.obj.activeSelf).SelectMany(HitAreas);
        return widget && node.obj.Get<Collider>() ? inner.Prepend(node) : inner;
    }

    /// <summary>
    /// Corners 0 and 2 lie opposite each other, so their difference is the size.
    /// </summary>
    private static Rect AreaOf(Widget widget) =>
        widget.worldCorners is var corners ? new Rect(corners[0], corners[2] - corners[0]) : default;
}
