/*
 * Builds the XML by reflection. For writes the popup's frame and hands the window's class to
 * AppendFields, which sends each component field to AppendPart and walks into plain objects
 * itself. AppendPart writes one element and calls AppendFields again for a component class with
 * fields of its own, one level deeper. All of them append to a StringBuilder, and DEEPEST ends the
 * nesting.
 */
using System.Text;

namespace Builder;

/// <summary>
/// Writes a window's template from its class alone: its name, and one control for each field that the template must fill.
/// </summary>
public static class PlainTemplate
{
    /// <summary>
    /// Fields start at depth 2, so levels 2, 3 and 4 are written, and a part at level 4 gets no
    /// children.
    /// </summary>
    private const int DEEPEST = 4, POPUP_LAYER = 40;

    /// <summary>
    /// The first entry whose type is the field's type or a base of it wins, so a subclass must
    /// stand before its base. The element's name is the text up to the first space; the rest is
    /// attributes.
    /// </summary>
    private static readonly (Type Type, string Element)[] s_elements =
    [
        (typeof(Label), "label text=\"…\""),
        (typeof(UIButton2), "button text=\"…\""),
        (typeof(UICheckbox), "checkbox text=\"…\""),
        (typeof(NotificationWidget), "badge"),
        (typeof(UISlicedProgressBar), "bar"),
        (typeof(Sprite), "icon"),
        (typeof(Picture), "picture size=\"128\""),
        (typeof(ScrollView), "list h=\"240\""),
        (typeof(Table), "column"),
        (typeof(TextInput), "input"),
    ];

    public static string For(Type window)
    {
        var xml = new StringBuilder();
        xml.Append($"<popup title=\"{window.Name}\" width=\"900\" m_zLayer=\"{POPUP_LAYER}\">\n");
        xml.Append("  <list h=\"360\">\n");
        xml.Append("    <empty-note icon=\"settings\" text=\"[Window_Plain]\"/>\n");
        // Depth 2 because the controls stand inside popup and list; it also sets their indent of 4
        // spaces.
        AppendFields(xml, window, "", 2);
        return xml.Append("  </list>\n</popup>\n").ToString();
    }

    private static void AppendFields(StringBuilder xml, Type owner, string path, int depth)
    {
        foreach (Field field in Fields.Of(owner).Where(field => IsWanted(field) && depth <= DEEPEST))
        {
            // For a collection, the element type is taken, so a list of parts gets one sample
            // control.
            Type type = Fields.ElementOf(field.type) ?? field.type;
            // A plain object has no element of its own: its fields stay at this depth under a
            // dotted path, such as "m_info.m_title". Collections of plain objects and other engine
            // objects are skipped.
            if (IsPart(type))
                AppendPart(xml, type, path + field.name, depth);
            else if (type == field.type && !typeof(EngineObject).IsAssignableFrom(type))
                AppendFields(xml, type, $"{path}{field.name}.", depth);
        }
    }

    private static void AppendPart(StringBuilder xml, Type type, string field, int depth)
    {
        (Type? known, string? element) = Array.Find(s_elements, entry => entry.Type.IsAssignableFrom(type));
        // An abstract type can't be named in "is", so its first concrete class stands in, if there
        // is one.
        Type? concrete = type.IsAbstract ? TypeCatalog.Concrete(type).FirstOrDefault() : type;
        // True when the table doesn't name this exact type. A Label field gives <label text="…"
        // field="m_title"/>, while a subclass of Label also gets "is" with its class name and its
        // own fields inside.
        bool isOwn = concrete is not null && type != known && type != typeof(SceneObject) && type != typeof(Transform)
            && type != typeof(Widget);
        string indent = new(' ', 2 * depth);
        element ??= "column minH=\"56\"";

        // Built before the opening tag, because that tag closes itself when there are no children.
        // Paths start afresh, since these fields belong to the nested component.
        var inner = new StringBuilder();
        if (isOwn)
            AppendFields(inner, concrete!, "", depth + 1);
        xml.Append($"{indent}<{element} field=\"{field}\"{(isOwn ? $" is=\"{concrete!.Name}\"" : "")}");
        // The closing tag takes only the first word: "column minH=…" ends with </column>.
        xml.Append(inner.Length == 0 ? "/>\n" : $">\n{inner}{indent}</{element.Split(' ')[0]}>\n");
    }

    private static bool IsPart(Type type) => type == typeof(SceneObject) || typeof(Component).IsAssignableFrom(type);

    /// <summary>What the engine and the framework declare is theirs to fill.</summary>
    private static bool IsWanted(Field field) =>
        !field.type.IsValueType && field.owner.Assembly != typeof(Component).Assembly
        && !((Type[])[typeof(Form), typeof(UIButtonBase), typeof(UICheckbox), typeof(NotificationWidget)]).Contains(field.owner);
}
