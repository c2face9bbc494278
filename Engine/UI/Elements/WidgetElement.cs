/*
 * Creates the widget behind a template tag and reads the attributes that widget tags have in
 * common. Create adds the widget, its layer and an optional collider. The sealed Configure sets
 * extents, padding and colour, then calls the subclass's Configure, which can therefore overwrite
 * them, and reads the depth last. Both axes share ReadExtent, which is told them apart by a list
 * of attribute names.
 */
using System.Globalization;

namespace Engine;

/// <summary>What all elements of the interface share: a widget with its size, anchors, padding, colour and hit area.</summary>
internal abstract class WidgetElement<T>(params string[] names) : TemplateElement(names) where T : Widget
{
    // The attributes of an axis: size, start, end, centre, least and greatest size.
    private readonly string[] m_across = ["w", "left", "right", "cx", "minW", "maxW"],
        m_down = ["h", "top", "bottom", "cy", "minH", "maxH"];

    public override void Create(TemplateNode node)
    {
        // An object has one widget: the class that its user names wins over that of a define.
        node.Add<T>();
        node.wanted.RemoveAll(static type => type.IsAssignableTo(typeof(T)));
        // Layer 0 counts as not chosen; any other layer is kept.
        if (node.obj.layer == 0)
            node.obj.layer = UiRoot.UI_LAYER;
        if (node.Take("hit", false))
            node.obj.GetOrAdd<BoxCollider>();
    }

    public sealed override void Configure(TemplateNode node)
    {
        T widget = node.obj.Get<T>()!;
        // On a label this attribute means the font size and is left for LabelElement.
        Vector2? size = widget is Label ? null : node.Take<Vector2?>("size", null);
        Vector2? inset = node.Take<Vector2?>("inset", null);
        if (inset is null && FillsCanvas(node))
            inset = Vector2.zero;
        widget.horizontalExtent = ReadExtent(node, m_across, size?.x, inset?.x);
        widget.verticalExtent = ReadExtent(node, m_down, size?.y, inset?.y);
        widget.padding = ReadPadding(node);
        widget.color = node.Take("color", widget.color);
        widget.alpha = node.Take("alpha", widget.alpha);
        widget.managed = true;
        // A BoxCollider child tag that states its own size turns the fitting off, so that size is
        // not overruled.
        widget.fitCollider = !node.tag.children.Exists(child => child.name == nameof(BoxCollider) && child["size"] is not null);
        Configure(node, widget);
        // On a panel tag the depth belongs to the panel, and BoxElement has read it.
        if (node.tag.name != "panel")
            widget.depth = node.Take("depth", widget.depth);

        // A window is one panel from the start, so that whoever orders windows finds it.
        if (node.parent is null && widget.horizontalExtent.isStretched && widget.verticalExtent.isStretched)
            node.obj.GetOrAdd<Panel>();
    }

    protected abstract void Configure(TemplateNode node, T widget);

    /// <summary>
    /// Only a root whose T is exactly Widget qualifies, so a root sprite or label does not. Minimum
    /// and maximum sizes are not in the list: a root with just minW still fills the canvas.
    /// </summary>
    private static bool FillsCanvas(TemplateNode node) =>
        node.parent is null && typeof(T) == typeof(Widget)
            && !((string[])["w", "h", "size", "left", "right", "top", "bottom", "cx", "cy"]).Any(node.Has);

    /// <summary>
    /// The names must come in the order size, start, end, centre, min, max. An attribute of the
    /// axis wins over the shared one: left over inset, w over size.
    /// </summary>
    private static Extent ReadExtent(TemplateNode node, string[] names, float? size, float? inset)
    {
        var extent = new Extent
        {
            start = node.Take(names[1], inset),
            end = node.Take(names[2], inset),
            centre = node.Take<float?>(names[3], null),
            min = node.Take(names[4], 0f),
            max = node.Take(names[5], 0f),
        };
        (extent.sizing, float? amount) = node.Take(names[0]) switch
        {
            null => (size is null ? Sizing.Content : Sizing.Units, size ?? 0),
            "auto" => (Sizing.Content, 0),
            "fill" => (Sizing.Fill, 1),
            ['f', 'i', 'l', 'l', ':', .. var share] => (Sizing.Fill, Number(share)),
            [.. var percent, '%'] => (Sizing.Percent, Number(percent)),
            var units => (Sizing.Units, Number(units)),
        };
        // The amount is null only if Number refused the text. "fill:2" gives Fill with 2 and "50%"
        // Percent with 50, but "-5" is reported and ends as Units with size 0.
        if (amount is null)
            node.Error($"{names[0]} is a number, \"50%\", \"fill\", \"fill:2\" or \"auto\", not \"{node.tag[names[0]]}\"", names[0]);
        return extent with { size = amount ?? 0 };
    }

    /// <summary>
    /// The invariant culture keeps the point as decimal mark on every system. Negative numbers and
    /// NaN give null.
    /// </summary>
    private static float? Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out float number) && number >= 0 ? number : null;

    /// <summary>
    /// The vector's order is left, bottom, right, top, so the two numbers 8 and 4 become (8, 4, 8,
    /// 4).
    /// </summary>
    private static Vector4 ReadPadding(TemplateNode node)
    {
        if (!node.Take("pad", out float[] numbers))
            return default;
        switch (numbers)
        {
            case [var all]:
                return Vector4.one * all;
            case [var sides, var ends]:
                return new Vector4(sides, ends, sides, ends);
            case [var left, var bottom, var right, var top]:
                return new Vector4(left, bottom, right, top);
            default:
                node.Error("pad is one number, two (sides, ends) or four (left, bottom, right, top)", "pad");
                return default;
        }
    }
}
