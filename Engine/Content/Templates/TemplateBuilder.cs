/*
 * Builds a tree of objects and nodes from unpacked tags in three passes. Create makes each object
 * with its components and children, Configure then sets values and references, and Finish runs
 * from the leaves up to the root. Configuring waits for the whole tree because a tag may refer to
 * components on other objects. Tags that make no object of their own become extras of the node
 * they stand in and share its object. Guard wraps the single steps, so an exception costs the rest
 * of that step and becomes a report entry.
 */
namespace Engine;

/// <summary>Makes the objects of a packed template. Every fault is reported and the rest is built all the same.</summary>
internal sealed class TemplateBuilder(PackedTemplate template, string path, ContentReport report, bool checking)
{
    public IReadOnlyDictionary<string, Color> palette => template.palette;
    public string path { get; } = path;
    public ContentReport report { get; } = report;
    public bool checking { get; } = checking;

    /// <summary>By tag name, the attributes that such a tag is asked for.</summary>
    public Dictionary<string, List<string>> asked { get; } = [];

    public Dictionary<(string Text, Type Type), object?> values { get; } = [];
    /// <summary>
    /// Tag defines no equality, so this key matches by instance; PackedTemplate.Unpack gives equal
    /// tags one common instance.
    /// </summary>
    public Dictionary<(Tag Tag, object? Basis), object> shared { get; } = [];

    public TemplateNode Build()
    {
        TemplateNode root = Create(template.root, null);
        foreach (TemplateNode node in root.Walk())
            Guard(node, Configure);
        Finish(root);
        return root;
    }

    /// <summary>
    /// Null comes back only after the error is reported, so callers just skip the component.
    /// </summary>
    private static Type? FindComponent(string name, Place place, ContentReport report)
    {
        Type? type = TypeCatalog.Find(name, typeof(Component));
        if (type is null)
        {
            IEnumerable<string> known = TypeCatalog.Concrete(typeof(Component)).Select(component => component.Name);
            report.Error(place, $"there is no component \"{name}\"{ContentReport.Suggest(name, known)}");
        }

        return type;
    }

    private static void Guard(TemplateNode node, Action<TemplateNode> step)
    {
        try
        {
            step(node);
        }
        catch (Exception error)
        {
            // Takes the innermost exception, since a call through reflection wraps the real cause
            // in another one.
            Exception cause = error.GetBaseException();
            node.Error($"<{node.tag.name}> fails with {cause.GetType().Name}: {cause.Message} {cause.StackTrace?.Split('\n')[0].Trim()}");
        }
    }

    /// <summary>
    /// An object without a name is called after its field: "ShipRoot.m_engines m_all" gives
    /// "m_engines".
    /// </summary>
    private static string NameOf(Tag tag) =>
        tag["name"] ?? (tag["field"] is { } fields ? FirstField(fields) : null) ?? tag[TemplateCompiler.WRITTEN_AS] ?? tag.name;

    /// <summary>
    /// Without a dot LastIndexOf gives -1, so the slice starts at 0 and keeps the whole word. No
    /// words at all give null, and NameOf goes on to its next choice.
    /// </summary>
    private static string? FirstField(string fields) =>
        ValueParser.Words(fields) is [var first, ..] ? first[(first.LastIndexOf('.') + 1)..] : null;

    private static void Configure(TemplateNode node)
    {
        // The element goes first and may take any attribute for itself; the transform gets only
        // what is left.
        TemplateElement.For(node.tag.name)?.Configure(node);
        Transform transform = node.obj.transform;
        if (TakeIfLeft(node, "pos", out Vector3 position))
            transform.localPosition = position;
        if (TakeIfLeft(node, "rot", out Quaternion rotation))
            transform.localRotation = rotation;
        if (TakeIfLeft(node, "scale", out Vector3 scale))
            transform.localScale = scale;
        FieldBinder.PutIntoFields(node, null);

        // A define's component tags come before its user's attributes, which so have the last word.
        foreach (TemplateNode extra in node.extras)
            Guard(extra, ConfigureExtra);
        // Has to be last, because it reports whatever attribute no component declares.
        FieldBinder.SpreadOverComponents(node);
    }

    /// <summary>
    /// False if the attribute is missing, already taken or not readable by Take; the transform then
    /// keeps what it has.
    /// </summary>
    private static bool TakeIfLeft<T>(TemplateNode node, string attribute, out T value)
    {
        value = default!;
        return node.tag.Find(attribute) is { } written && node.untaken.Contains(written) && node.Take(attribute, out value);
    }

    private static void ConfigureExtra(TemplateNode extra)
    {
        if (!extra.tag.isComponent)
        {
            // An extra that is no component was accepted in Create only because an element of its
            // name exists, so the lookup finds it again.
            TemplateElement.For(extra.tag.name)!.Configure(extra);
            return;
        }

        // AddComponentTag has put this component on the object, or found it there, during the
        // first pass.
        Component component = extra.obj.Get(TypeCatalog.Find(extra.tag.name, typeof(Component))!)!;
        FieldBinder.PutIntoFields(extra, component);
        (component as ITagReader)?.Read(extra);
        // Follows Read, so a component that reads its tag itself has its turn before the remainder
        // is treated as fields.
        extra.Fill(component);
    }

    private static void Finish(TemplateNode node)
    {
        // Children come first, so an element's Finish finds everything below it finished.
        node.children.ForEach(Finish);
        Guard(node, FinishElement);
        foreach (TemplateNode extra in node.extras)
            Guard(extra, FinishElement);
    }

    private static void FinishElement(TemplateNode node) => TemplateElement.For(node.tag.name)?.Finish(node);

    private TemplateNode Create(Tag tag, TemplateNode? parent)
    {
        SceneObject obj = parent is null ? SceneObject.NewTemplate(NameOf(tag)) : new SceneObject(NameOf(tag), parent.obj.transform);
        var node = new TemplateNode(this, tag, obj, parent);
        // The name is already used by NameOf. It and "id" are taken here so that they don't turn
        // up later as unknown fields.
        node.Take("name");
        node.Take("id");
        obj.SetActive(!node.Take("off", false));
        obj.tag = node.Take("tag") ?? "";
        obj.layer = node.Take("layer", obj.layer);
        obj.keep = node.Take("keep", false);
        Guard(node, AddComponents);

        node.TakeAllChildren();
        // Upper-case tags add to this object, and so do elements that make no object. Everything
        // else becomes a child object, even a tag without an element, which AddComponents then
        // reports.
        foreach (Tag child in tag.children)
        {
            if (child.isComponent)
                AddComponentTag(node, child);
            else if (TemplateElement.For(child.name) is { makesObject: false })
                AddExtra(node, child, static extra => TemplateElement.For(extra.tag.name)!.Create(extra));
            else
                node.children.Add(Create(child, node));
        }

        return node;
    }

    private static void AddComponents(TemplateNode node)
    {
        // A file component that can't be found is passed over without an error, unlike the names
        // in "is", which go through FindComponent.
        if (node.Take(TemplateCompiler.FILE_COMPONENT) is { } file && node.tag.name != "scene")
            Want(node, TypeCatalog.Find(file, typeof(Component)));
        if (node.TakeAttribute("is") is { } classes)
        {
            foreach (string name in ValueParser.Words(classes.value))
                Want(node, FindComponent(name, classes.place, node.report));
        }

        if (TemplateElement.For(node.tag.name) is { } element)
            element.Create(node);
        else
            node.Error($"there is no element \"{node.tag.name}\"{ContentReport.Suggest(node.tag.name, TemplateElement.tags)}");
        // Types are added only after all wishes are collected, as a later one may still displace
        // its base class.
        foreach (Type type in node.wanted)
            node.obj.Add(type);
    }

    /// <summary>A derived class takes the place of its base.</summary>
    private static void Want(TemplateNode node, Type? type)
    {
        // With Button wanted, its base is ignored. With the base wanted first, Button removes it
        // and takes its place.
        if (type is null || node.wanted.Exists(type.IsAssignableFrom))
            return;
        node.wanted.RemoveAll(type.IsSubclassOf);
        node.wanted.Add(type);
    }

    private void AddComponentTag(TemplateNode node, Tag tag)
    {
        if (FindComponent(tag.name, tag.place, report) is not { } type)
            return;
        // A component already present is not added again, so the tag only configures it, and two
        // tags of one class fill the same component.
        AddExtra(node, tag, _ =>
        {
            if (node.obj.Get(type) is null)
                node.obj.Add(type);
        });
    }

    /// <summary>
    /// The extra is kept even if create fails, so its later steps still run and can report their
    /// own faults.
    /// </summary>
    private void AddExtra(TemplateNode node, Tag tag, Action<TemplateNode> create)
    {
        var extra = new TemplateNode(this, tag, node.obj, node);
        Guard(extra, create);
        node.extras.Add(extra);
    }
}
