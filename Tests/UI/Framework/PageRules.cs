using System.Text.RegularExpressions;

namespace Tests;

/// <summary>What makes a page look as if nobody had composed it. Each was once on many pages.</summary>
internal static partial class PageRules
{
    private const string MAIN_BUTTON = "button-main", PLATE = "panel", PLAIN_SKY = "space";

    /// <summary>What is smaller is a part of something.</summary>
    private const float SMALLEST_PLATE = 280 * 220;

    private const float LEAST_FILLED = 0.5f;

    private const float LARGEST_CONTROL = 960 * 1080;

    /// <summary>By how much of its height a page may be emptier at one end than at the other.</summary>
    private const float MOST_LOPSIDED = 0.2f;

    /// <summary>The height of a page's title.</summary>
    private const float HEAD = 112;

    /// <summary>These only light or shade what they lie on.</summary>
    private static readonly string[] s_light =
        ["lit", "lit-small", "wash", "wash-side", "glow", "rays", "scrim", "card-shade", "vignette", "select", "white"];

    private const float STATUS_PANEL_LAYER = 20;

    private const float SMALLEST_TEXT = 18;

    /// <summary>A text that goes on for so many lines is read, not glanced at, and must be as wide as so many letters.</summary>
    private const int BLOCK_LINES = 3, BLOCK_LENGTH = 60, LEAST_LETTERS = 30;

    /// <summary>Small pop-ups are enlarged. The texts of one that is too tall for that look shrunk beside its neighbours.</summary>
    private const float TALLEST_POP_UP = 0.84f, PAGE_WIDTH = 1600;

    /// <summary>What covers a text that lies below it.</summary>
    private const float OPAQUE = 0.95f;

    /// <summary>How far the boxes of two texts may reach into each other: capitals and figures leave some of theirs free.</summary>
    private const float FREE_SHARE = 0.2f;

    /// <summary>
    /// Dark and calm all over, so that texts can stand on them. The nameless pictures are models that turn before such a ground.
    /// </summary>
    private static readonly string[] s_calmPictures = ["space", "versus", ""];

    public static IEnumerable<string> BrokenBy(Window window)
    {
        List<Widget> visible = window.All<Widget>().FindAll(widget => widget.isVisible), seen = visible.FindAll(IsInView);
        List<Label> texts = [.. seen.OfType<Label>().Where(label => label.text.Length > 0)];
        return
        [
            .. SecondMainButtons(seen), .. HalfEmptyPlates(seen), .. LopsidedPages(window, seen), .. BareTexts(visible),
            .. SmallTexts(texts), .. NarrowBlocks(texts), .. MixedLetters(texts), .. OverlappingTexts(seen), .. TallPopUps(window),
            .. OddFigures(texts),
        ];
    }

    /// <summary>The panel lies over the pages. Its back button does what a page's own would do.</summary>
    public static IEnumerable<string> ControlsUnder(StatusPanel panel, Window window)
    {
        if (window.m_zLayer >= STATUS_PANEL_LAYER)
            return [];

        return from over in HitAreas(panel)
               where over.name != "m_backButton"
               from control in HitAreas(window)
               where AreaOf(over).Overlaps(AreaOf(control))
               select $"{control.name} lies under the status panel's {over.name}";
    }

    /// <summary>
    /// All that can be pressed: buttons, tabs, cards and fields. What is larger only keeps the pointer from what lies below.
    /// </summary>
    private static IEnumerable<Widget> HitAreas(Window window) => window.All<Collider>().Select(area => area.Get<Widget>()).OfType<Widget>()
        .Where(area => IsInView(area) && AreaOf(area) is { width: var width, height: var height } && width * height < LARGEST_CONTROL);

    private static IEnumerable<string> SecondMainButtons(List<Widget> seen) =>
        seen.OfType<Sprite>().Count(sprite => sprite.spriteName == MAIN_BUTTON) is > 1 and var count ? [$"{count} main buttons"] : [];

    private static IEnumerable<string> HalfEmptyPlates(List<Widget> seen)
    {
        foreach ((int index, Widget plate) in seen.Index().Where(entry => entry.Item is Sprite { spriteName: PLATE }))
        {
            Rect area = AreaOf(plate);
            List<Rect> content = [.. seen.Skip(plate.behind ? 0 : index + 1)
                .Where(part => part is Picture or Label { text: not "" } || (part is Sprite && !IsLight(part)))
                .Select(AreaOf).Where(part => area.Contains(part.center))];
            float filled = content.Count == 0 ? 0 : content.Max(part => part.max.y) - content.Min(part => part.min.y);
            if (area.width * area.height > SMALLEST_PLATE && filled < area.height * LEAST_FILLED)
                yield return $"a plate of {area.width:0} x {area.height:0} holds only {filled:0} of content";
        }
    }

    /// <summary>Before the plain sky, what a page shows must not keep to its upper or lower half. A list may be short.</summary>
    private static IEnumerable<string> LopsidedPages(Window window, List<Widget> seen)
    {
        float height = UiRoot.canvasSize.y;
        bool hasPlainSky = seen.OfType<Picture>()
            .Any(picture => picture.mainTexture?.name == PLAIN_SKY && AreaOf(picture).height >= height);
        if (!hasPlainSky || window.All<ScrollView>() is not [])
            yield break;

        float top = height / 2 - HEAD;
        List<Rect> content = [.. seen.Where(IsContent).Select(AreaOf).Where(part => part.center.y < top)];
        if (content.Count == 0)
            yield break;

        float above = top - content.Max(part => part.max.y), below = content.Min(part => part.min.y) + height / 2;
        if (MathF.Abs(above - below) > height * MOST_LOPSIDED)
            yield return $"of the page's {height:0}, {above:0} lie empty above what it shows and {below:0} below";
    }

    /// <summary>Something to read or to look at, not only a light or a shade.</summary>
    internal static bool IsContent(Widget part) => part switch
    {
        Picture picture => picture.mainTexture?.name != PLAIN_SKY,
        Label label => label.text != "",
        Sprite => !IsLight(part),
        _ => false,
    };

    /// <param name="seen">Also what lies mostly outside its list: a row at the edge is still the ground of its texts.</param>
    private static IEnumerable<string> BareTexts(List<Widget> seen)
    {
        foreach ((int index, Widget widget) in seen.Index())
        {
            if (widget is not Label { text: not "", effect: not TextEffect.Outline } label || !IsInView(label))
                continue;

            Vector2 middle = AreaOf(label).center;
            int picture = seen.FindLastIndex(index, under => under is Picture { mainTexture: not null } && AreaOf(under).Contains(middle));
            if (picture < 0 || s_calmPictures.Contains(((Picture)seen[picture]).mainTexture!.name))
                continue;

            bool hasGround = seen.Skip(picture + 1).Where((over, i) => over is Sprite && (picture + 1 + i < index || over.behind))
                .Any(over => AreaOf(over).Contains(middle));
            if (!hasGround)
                yield return $"\"{label.text}\" stands on a picture without a shade or an outline";
        }
    }

    private static IEnumerable<string> SmallTexts(List<Label> texts) =>
        from label in texts
        let size = label.printedFontSize * ScaleOf(label)
        where size < SMALLEST_TEXT - 0.5f && label.InParents<TweenScale>() is not { enabled: true }
        select $"{label.name}: \"{label.text}\" is only {size:0.#} high";

    private static IEnumerable<string> NarrowBlocks(List<Label> texts)
    {
        foreach (Label label in texts)
        {
            string[] lines = label.processedText.Split('\n');
            float letters = lines.Max(line => line.Length) * label.localSize.x / MathF.Max(1, label.printedSize.x);
            if (lines.Length >= BLOCK_LINES && label.text.Length >= BLOCK_LENGTH && letters < LEAST_LETTERS)
                yield return $"{label.name}: \"{label.text}\" stands in a column of {letters:0} letters";
        }
    }

    /// <summary>Side by side on a button.</summary>
    private static IEnumerable<string> MixedLetters(List<Label> texts) =>
        from one in texts
        let button = one.InParents<UIButton2>()
        where button
        from other in texts
        where other.transform.IsChildOf(button.transform) && one.font?.name == "black" && other.font?.name != "black"
            && MathF.Abs(AreaOf(one).center.y - AreaOf(other).center.y) < one.fontSize / 4f
        select $"\"{other.text}\" has other letters than \"{one.text}\" beside it";

    private static IEnumerable<string> OverlappingTexts(List<Widget> seen)
    {
        List<(int Index, Label Label, Rect Area)> texts =
        [
            .. seen.Index().Where(entry => entry.Item is Label { text: not "" } label)
                .Select(entry => (entry.Index, (Label)entry.Item, PrintedAreaOf((Label)entry.Item))),
        ];
        foreach ((int under, Label lower, Rect area) in texts)
        {
            foreach ((int over, Label upper, Rect cover) in texts.Where(text => text.Index > under && text.Area.Overlaps(area)))
            {
                Vector2 middle = (Vector2.Max(area.min, cover.min) + Vector2.Min(area.max, cover.max)) / 2;
                bool isCovered = seen.Skip(under + 1).Take(over - under - 1)
                    .Any(part => part is Sprite && (!IsLight(part) || part.finalColor.a > OPAQUE) && AreaOf(part).Contains(middle));
                if (!isCovered)
                    yield return $"{upper.name}: \"{upper.text}\" overlaps {lower.name}: \"{lower.text}\"";
            }
        }
    }

    private static IEnumerable<string> TallPopUps(Window window) =>
        from room in window.All<RoomScale>()
        let size = room.plate.localSize
        where room.share != Vector2.one && size.x < PAGE_WIDTH && size.y > UiRoot.canvasSize.y * TALLEST_POP_UP
        select $"a pop-up of {size.x:0} x {size.y:0} is too tall to be enlarged";

    private static bool IsLight(Widget part) => part is Sprite { spriteName: var name } && s_light.Contains(name);

    private static float ScaleOf(Widget widget) => widget.transform.worldScale.y / UICore.Instance.transform.worldScale.y;

    internal static Rect PrintedAreaOf(Label label)
    {
        Vector2 size = label.printedSize, corner = label.textOrigin;
        float left = label.Setup().alignment switch
        {
            TextAlign.Center => corner.x + (label.localSize.x - size.x) / 2,
            TextAlign.Right => corner.x + label.localSize.x - size.x,
            _ => corner.x,
        };
        float free = size.y / label.processedText.Split('\n').Length * FREE_SHARE;
        Vector2 one = ToCanvas(left, corner.y - free), other = ToCanvas(left + size.x, corner.y - size.y + free);
        var printed = Rect.MinMax(one.x, other.y, other.x, one.y);
        return label.InParents<ScrollView>()?.Get<Widget>() is { } list && AreaOf(list) is var view
            ? Rect.MinMax(Math.Max(printed.min.x, view.min.x), Math.Max(printed.min.y, view.min.y),
                Math.Min(printed.max.x, view.max.x), Math.Min(printed.max.y, view.max.y))
            : printed;

        Vector2 ToCanvas(float x, float y) =>
            UICore.Instance.transform.PointToLocal(label.transform.PointToWorld(new Vector3(x, y, 0)));
    }

    /// <summary>A number that <see cref="Figures"/> hasn't written. Years begin a date.</summary>
    private static IEnumerable<string> OddFigures(List<Label> texts) =>
        from label in texts
        where OtherForm().IsMatch(TextEngine.Strip(label.text))
        select $"\"{label.text}\" has a number in another form than its neighbours";

    private static bool IsInView(Widget widget) =>
        widget.InParents<ScrollView>()?.Get<Widget>() is not { } view || view == widget || AreaOf(view).Contains(AreaOf(widget).center);

    internal static Rect AreaOf(Widget widget)
    {
        Vector3[] corners = widget.worldCorners;
        Vector2 one = UICore.Instance.transform.PointToLocal(corners[0]), other = UICore.Instance.transform.PointToLocal(corners[2]);
        return Rect.MinMax(Math.Min(one.x, other.x), Math.Min(one.y, other.y), Math.Max(one.x, other.x), Math.Max(one.y, other.y));
    }

    [GeneratedRegex(@"\d{4,}(?!\d|/)")]
    private static partial Regex OtherForm();
}
