namespace Engine;

/// <summary>Makes the objects of a packed template. Every fault is reported and the rest is built all the same.</summary>
internal sealed class TemplateBuilder(PackedTemplate template, string path, ContentReport report, bool checking)
{
    public IReadOnlyDictionary<string, Color> palette => template.palette;
    public string path { get; } = path;
    public ContentReport report { get; } = report;
    public bool checking { get; } = checking;

    public TemplateNode Build()
    {
        TemplateNode root = Create(template.root, null);
        foreach (TemplateNode node in root.Walk())
            Guard(node, Configure);
        Finish(root);
        return root;
    }

    private static Type? FindComponent(string name, Place place, ContentReport report)
    {
        Type? type = TypeCatalog.Find(name, typeof(Component));
        if (type is null)
            report.Error(place, $"there is no component \"{name}\"{ContentReport.Suggest(name, TypeCatalog.Concrete(typeof(Component)).Select(known => known.Name))}");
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
            Exception cause = error.GetBaseException();
            node.Error($"<{node.tag.name}> fails with {cause.GetType().Name}: {cause.Message} {cause.StackTrace?.Split('\n')[0].Trim()}");
        }
    }

    private static string NameOf(Tag tag) =>
        tag["name"] ?? ValueParser.Words(tag["field"] ?? "").FirstOrDefault()?.Split('.')[^1] ?? tag[TemplateCompiler.WRITTEN_AS] ?? tag.name;

    private static void Configure(TemplateNode node)
    {
        TemplateElement.For(node.tag.name)?.Configure(node);
        Transform transform = node.obj.transform;
        TakeIfLeft<Vector3>("pos", value => transform.localPosition = value);
        TakeIfLeft<Quaternion>("rot", value => transform.localRotation = value);
        TakeIfLeft<Vector3>("scale", value => transform.localScale = value);
        FieldBinder.PutIntoFields(node, null);

        // A define's component tags come before its user's attributes, which so have the last word.
        foreach (TemplateNode extra in node.extras)
            Guard(extra, ConfigureExtra);
        FieldBinder.SpreadOverComponents(node);

        void TakeIfLeft<T>(string attribute, Action<T> set)
        {
            if (node.untaken.Exists(left => left.name == attribute) && node.Take(attribute, out T value))
                set(value);
        }
    }

    private static void ConfigureExtra(TemplateNode extra)
    {
        if (!extra.tag.isComponent)
        {
            TemplateElement.For(extra.tag.name)!.Configure(extra);
            return;
        }

        Component component = extra.obj.Get(TypeCatalog.Find(extra.tag.name, typeof(Component))!)!;
        FieldBinder.PutIntoFields(extra, component);
        (component as ITagReader)?.Read(extra);
        extra.Fill(component);
    }

    private static void Finish(TemplateNode node)
    {
        node.children.ForEach(Finish);
        foreach (TemplateNode part in node.extras.Where(extra => !extra.tag.isComponent).Prepend(node))
            Guard(part, it => TemplateElement.For(it.tag.name)?.Finish(it));
    }

    private TemplateNode Create(Tag tag, TemplateNode? parent)
    {
        SceneObject obj = parent is null ? SceneObject.NewTemplate(NameOf(tag)) : new SceneObject(NameOf(tag), parent.obj.transform);
        var node = new TemplateNode(this, tag, obj, parent);
        node.Take("name");
        node.Take("id");
        obj.SetActive(!node.Take("off", false));
        obj.tag = node.Take("tag") ?? "";
        obj.layer = node.Take("layer", obj.layer);
        obj.keep = node.Take("keep", false);
        Guard(node, AddComponents);

        foreach (TemplateNode child in node.TakeChildren())
        {
            if (child.tag.isComponent)
                AddComponentTag(node, child);
            else if (TemplateElement.For(child.tag.name) is { makesObject: false } element)
                AddExtra(node, child, element.Create);
            else
                node.children.Add(Create(child.tag, node));
        }

        return node;
    }

    private void AddComponents(TemplateNode node)
    {
        List<Type?> named = [];
        if (node.Take(TemplateCompiler.FILE_COMPONENT) is { } file && node.tag.name != "scene")
            named.Add(TypeCatalog.Find(file, typeof(Component)));
        if (node.TakeAttribute("is") is { } classes)
            named.AddRange(ValueParser.Words(classes.value).Select(name => FindComponent(name, classes.place, report)));

        // A derived class takes the place of its base.
        List<Type> types = [.. named.OfType<Type>().Distinct()];
        node.wanted.AddRange(types.Where(type => !types.Exists(other => other.IsSubclassOf(type))));

        if (TemplateElement.For(node.tag.name) is { } element)
            element.Create(node);
        else
            node.Error($"there is no element \"{node.tag.name}\"{ContentReport.Suggest(node.tag.name, TemplateElement.tags)}");
        node.wanted.ForEach(type => node.obj.Add(type));
    }

    private void AddComponentTag(TemplateNode node, TemplateNode child)
    {
        if (FindComponent(child.tag.name, child.tag.place, report) is not { } type)
            return;
        AddExtra(node, child, _ =>
        {
            if (node.obj.Get(type) is null)
                node.obj.Add(type);
        });
    }

    private static void AddExtra(TemplateNode node, TemplateNode extra, Action<TemplateNode> create)
    {
        Guard(extra, create);
        node.extras.Add(extra);
    }
}
