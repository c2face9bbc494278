namespace Engine;

/// <summary>One tag while its template is built: the object it made or stands on, and the attributes that nobody has taken yet.</summary>
public sealed class TemplateNode
{
    private readonly TemplateBuilder m_builder;
    private readonly bool m_notesQuestions;
    private List<Tag>? m_untakenChildren;

    internal TemplateNode(TemplateBuilder builder, Tag tag, SceneObject obj, TemplateNode? parent)
    {
        m_builder = builder;
        this.tag = tag;
        this.obj = obj;
        this.parent = parent;
        untaken = tag.attributes.GetRange(0, tag.attributes.Count);

        // All tags of one name are asked the same, so the first keeps the list for the others.
        m_notesQuestions = !builder.asked.ContainsKey(tag.name);
        if (m_notesQuestions)
            builder.asked[tag.name] = [];
    }

    public Tag tag { get; }

    public SceneObject obj { get; }

    /// <summary>The node of the enclosing object.</summary>
    public TemplateNode? parent { get; }

    /// <summary>The nodes of the objects right below.</summary>
    public List<TemplateNode> children { get; } = [];

    public ContentReport report => m_builder.report;

    /// <summary>The entry that the template is loaded from.</summary>
    public string path => m_builder.path;

    /// <summary>The checker builds this template, not the game: time for slow checks.</summary>
    public bool checking => m_builder.checking;

    /// <summary>Knows the colour tokens, and references as seen from here.</summary>
    public ValueParser parser => field ??= new NodeParser(this) { palette = m_builder.palette };

    public List<TagAttribute> untaken { get; }

    /// <summary>The attribute names that were asked for, to suggest one.</summary>
    internal List<string> asked => m_builder.asked[tag.name];

    /// <summary>The classes that <c>is</c> names and that aren't added yet.</summary>
    internal List<Type> wanted { get; } = [];

    /// <summary>Component tags and tags without an object, as nodes on this one's object.</summary>
    internal List<TemplateNode> extras { get; } = [];

    private List<Tag> untakenChildren => m_untakenChildren ??= [.. tag.children];

    /// <summary>Adds the component, or in its place the class derived from it that <c>is</c> names.</summary>
    public T Add<T>() where T : Component
    {
        Type type = wanted.Find(static named => named.IsAssignableTo(typeof(T))) ?? typeof(T);
        wanted.Remove(type);
        return (T)obj.Add(type);
    }

    public bool Has(string attribute) => tag.Find(attribute) is not null;

    /// <summary>The attribute's text, or null.</summary>
    public string? Take(string attribute) => TakeAttribute(attribute)?.value;

    /// <summary>False when the attribute is missing, or wrong and reported.</summary>
    public bool Take<T>(string attribute, out T value)
    {
        value = default!;
        return TakeAttribute(attribute) is { } found && TryParse(found, out value);
    }

    public T Take<T>(string attribute, T fallback) => Take(attribute, out T value) ? value : fallback;

    /// <summary>
    /// The tags of that name right below, each as a node on the same object; <see cref="Fill"/> or <see cref="RefuseRest"/> ends each.
    /// </summary>
    public List<TemplateNode> TakeChildren(string? name = null)
    {
        List<Tag> taken = untakenChildren.FindAll(child => name is null || child.name == name);
        untakenChildren.RemoveAll(taken.Contains);
        return taken.ConvertAll(child => new TemplateNode(m_builder, child, obj, ReferenceEquals(obj, parent?.obj) ? parent : this));
    }

    /// <summary>Reads an attribute's value, reporting at its place what is wrong with it.</summary>
    public bool TryParse<T>(TagAttribute attribute, out T value)
    {
        bool parsed = TryParse(attribute, typeof(T), out object? boxed);
        value = parsed ? (T)boxed! : default!;
        return parsed;
    }

    /// <inheritdoc cref="TryParse{T}"/>
    public bool TryParse(TagAttribute attribute, Type type, out object? value)
    {
        try
        {
            value = Parse(attribute.value, type);
            return true;
        }
        catch (FormatException error)
        {
            report.Error(attribute.place, $"{attribute.name}: {error.Message}");
            value = null;
            return false;
        }
    }

    /// <summary>Gives the attributes and tags that are left to the fields of a component or record.</summary>
    public void Fill(object target) => FieldBinder.Fill(this, target);

    /// <summary>Reports every attribute and tag that is left.</summary>
    public void RefuseRest()
    {
        foreach (TagAttribute attribute in untaken.Where(attribute => attribute.name[0] != '$'))
            report.Error(attribute.place,
                $"<{tag.name}> has no attribute \"{attribute.name}\"{ContentReport.Suggest(attribute.name, asked)}");
        foreach (Tag child in untakenChildren)
            report.Error(child.place, $"<{child.name}> can't stand in <{tag.name}>");
        untaken.Clear();
        untakenChildren.Clear();
    }

    /// <summary>Reports at the attribute's line, or else at the tag's.</summary>
    public void Error(string text, string? attribute = null) =>
        report.Error((attribute is null ? null : tag.Find(attribute))?.place ?? tag.place, text);

    /// <summary>This node and those of all objects below it, in the order of the document.</summary>
    public IEnumerable<TemplateNode> Walk()
    {
        var open = new Stack<TemplateNode>([this]);
        while (open.TryPop(out TemplateNode? node))
        {
            yield return node;
            for (int i = node.children.Count - 1; i >= 0; i--)
                open.Push(node.children[i]);
        }
    }

    /// <summary>An object as a field of that type wants it: itself, its transform, or its first such component.</summary>
    internal static object? AsWanted(SceneObject target, Type type) => type.IsInstanceOfType(target) ? target : target.Get(type);

    internal TagAttribute? TakeAttribute(string attribute)
    {
        if (m_notesQuestions)
            asked.Add(attribute);
        TagAttribute? found = tag.Find(attribute);
        for (int i = untaken.Count - 1; found is not null && i >= 0; i--)
        {
            if (untaken[i].name == attribute)
                untaken.RemoveAt(i);
        }

        return found;
    }

    /// <summary>As <see cref="parser"/>, but reads a plain value or an asset's name once for the whole template.</summary>
    internal object? Parse(string text, Type type)
    {
        if (!type.IsValueType && (text.StartsWith('#') || !type.IsSubclassOf(typeof(Asset))))
            return type == typeof(string) ? text : parser.Parse(text, type);
        if (!m_builder.values.TryGetValue((text, type), out object? value))
            m_builder.values[(text, type)] = value = parser.Parse(text, type);
        return value;
    }

    /// <summary>What an equal tag of this template has made of the same <paramref name="basis"/>, or else what this one makes.</summary>
    internal T Shared<T>(object? basis, Func<TemplateNode, T> make) where T : class
    {
        if (!m_builder.shared.TryGetValue((tag, basis), out object? made))
            m_builder.shared[(tag, basis)] = made = make(this);
        return (T)made;
    }

    /// <summary>The object's children are the builder's business.</summary>
    internal void TakeAllChildren() => m_untakenChildren = [];

    private TemplateNode? WithId(string id)
    {
        TemplateNode? found = tag["id"] == id ? this : null;
        for (int i = 0; found is null && i < children.Count; i++)
            found = children[i].WithId(id);
        return found;
    }

    private sealed class NodeParser(TemplateNode node) : ValueParser
    {
        protected override object ParseReference(string text, Type type)
        {
            if (!text.StartsWith('#'))
                return base.ParseReference(text, type);
            SceneObject target = text switch
            {
                "#self" => node.obj,
                "#parent" => node.obj.transform.parent?.obj,
                _ => Marked(text[1..]),
            } ?? throw new FormatException($"nothing has the id \"{text[1..]}\"");
            return AsWanted(target, type) ?? throw new FormatException($"\"{text}\" has no {type.Name}");
        }

        // The nearest wins, so that each use of a define finds its own parts.
        private SceneObject? Marked(string id)
        {
            for (TemplateNode? scope = node; scope is not null; scope = scope.parent)
            {
                if (scope.WithId(id) is { } found)
                    return found.obj;
            }

            return null;
        }
    }
}
