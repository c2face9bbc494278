/*
 * Builds the container tags of an interface template. Create puts on the object the components
 * that a tag needs, and Configure, reached through WidgetElement once the shared attributes are
 * read, fills them in. Tables, scrolls and inputs use those components there without a null check,
 * so Create has to come first. InputElement settles its label in Finish, since a label among the
 * children is preferred to a new one.
 */
namespace Engine;

/// <summary>
/// <c>box</c>, and <c>panel</c>, which is a box with its own drawing order and, with <c>clip</c>, <c>cut</c> or <c>fade</c>, a clip region.
/// </summary>
internal sealed class BoxElement() : WidgetElement<Widget>("box", "panel")
{
    public override void Create(TemplateNode node)
    {
        base.Create(node);
        if (node.tag.name == "panel")
            node.Add<Panel>();
    }

    protected override void Configure(TemplateNode node, Widget widget)
    {
        if (node.obj.Get<Panel>() is not { } panel)
            return;
        // For a panel tag the depth goes to the panel; WidgetElement then leaves the widget's own
        // depth alone.
        panel.depth = node.Take("depth", 0);
        panel.softness = node.Take("fade", Vector2.zero);
        panel.cut = node.Take("cut", 0f);
        // A fade or a positive cut turns clipping on by default, and clip overrides that either
        // way.
        panel.clipping = node.Take("clip", node.Has("fade") || panel.cut > 0) ? Clipping.Soft : Clipping.None;
    }
}

/// <summary><c>row</c>, <c>column</c> and <c>grid</c>.</summary>
internal abstract class TableElement(params string[] names) : WidgetElement<Widget>(names)
{
    public override void Create(TemplateNode node)
    {
        base.Create(node);
        node.Add<Table>();
    }

    protected override void Configure(TemplateNode node, Widget widget)
    {
        Table table = node.obj.Get<Table>()!;
        table.flow = node.tag.name switch { "row" => Flow.Row, "grid" => Flow.Grid, _ => Flow.Column };
        // The present value is the default, so a missing attribute leaves the table as it was.
        table.columns = node.Take("cols", table.columns);
        table.rows = node.Take("rows", table.rows);
    }

    private sealed class Plain() : TableElement("row", "column", "grid");
}

/// <summary><c>scroll</c>: a column, or with <c>horizontal</c> a row, that scrolls inside its rectangle.</summary>
internal sealed class ScrollElement() : TableElement("scroll")
{
    private const float USUAL_FADE = 96;

    public override void Create(TemplateNode node)
    {
        base.Create(node);
        node.Add<Panel>().clipping = Clipping.Soft;
        node.Add<ScrollView>();
        // The base has already added a collider if the tag has hit, so that one is reused.
        node.obj.GetOrAdd<BoxCollider>();
    }

    /// <summary>
    /// Replaces the table's version without calling it, so cols and rows are not read for a scroll.
    /// </summary>
    protected override void Configure(TemplateNode node, Widget widget)
    {
        ScrollView view = node.obj.Get<ScrollView>()!;
        view.horizontal = node.Take("horizontal", false);
        view.vertical = node.Take("vertical", !view.horizontal);
        view.panel.softness = node.Take("fade", Vector2.one * USUAL_FADE);
        // If both axes scroll, the content still flows as a column.
        node.obj.Get<Table>()!.flow = view.vertical ? Flow.Column : Flow.Row;
    }
}

/// <summary><c>input</c>: a text field that types into the first label inside it, or into a plain one of its own.</summary>
internal sealed class InputElement() : WidgetElement<Widget>("input")
{
    public override void Create(TemplateNode node)
    {
        base.Create(node);
        node.Add<TextInput>();
        node.obj.GetOrAdd<BoxCollider>();
    }

    public override void Finish(TemplateNode node)
    {
        TextInput input = node.obj.Get<TextInput>()!;
        // A label that is already set is kept, and a hidden one inside the object counts too.
        if ((input.label ??= node.obj.InChildren<Label>(inactive: true)) is not null)
            return;
        Label label = input.label = new SceneObject("label", node.obj.transform).Add<Label>();
        label.horizontalExtent = Extent.Stretch();
        label.verticalExtent = Extent.Stretch();
        label.managed = true;
        label.alignment = TextAlign.Left;
        label.maxLines = 1;
        label.fontSize = LabelElement.USUAL_SIZE;
    }

    protected override void Configure(TemplateNode node, Widget widget) => node.obj.Get<TextInput>()!.limit = node.Take("limit", 0);
}
