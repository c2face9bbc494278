/*
 * Makes a deep copy of an object tree or of a lone asset. For a tree, CopyObjects first builds the
 * objects and components and notes each original with its copy; only then does CopyFields fill the
 * components, while CopyValue turns references within the tree to their copies and leaves those
 * that point outside. Method bindings are made anew for the copied targets. The finished tree
 * enters the scene last.
 */
namespace Engine;

/// <summary>A method that a template named for a delegate.</summary>
internal sealed record MethodBinding(Field Field, Component Target, MethodInfo Method)
{
    /// <summary>
    /// The owner keeps the binding, because CopySubtree reads that list to bind the same method
    /// again when the owner itself is cloned.
    /// </summary>
    public void Bind(Component owner)
    {
        Field.Set(owner, Method.CreateDelegate(Field.type, Target));
        (owner.bindings ??= []).Add(this);
    }
}

/// <summary>The work behind <see cref="EngineObject.Clone"/>.</summary>
internal sealed class Cloner
{
    private const string SUFFIX = "(Clone)";

    /// <summary>Its tables have grown already; a cloner at work is not here, so that a clone may be made during another.</summary>
    [ThreadStatic] private static Cloner? s_idle;

    private readonly Dictionary<EngineObject, EngineObject> m_copies = [];
    private readonly List<(Component Original, Component Copy)> m_components = [];

    public static EngineObject Clone(EngineObject original, Transform? parent)
    {
        if ((original as SceneObject ?? (original as Component)?.obj) is not { } source)
            return new Cloner().CopyAsset(original);

        parent = parent.Alive();
        Cloner cloner = s_idle ?? new Cloner();
        // Taken out while it works, so a nested Clone finds null and gets tables of its own. If
        // the copying throws, the half-filled cloner is not put back.
        s_idle = null;
        SceneObject copy = cloner.CopySubtree(source);
        // Given a component, the whole object is copied but the caller gets that component's twin.
        // It must be looked up before the tables are cleared.
        EngineObject twin = cloner.m_copies[original];
        cloner.m_copies.Clear();
        cloner.m_components.Clear();
        s_idle = cloner;

        copy.name += SUFFIX;
        // Comes after fields and bindings are complete, so what wakes here sees a finished clone,
        // and may clone again with the cloner just put back.
        copy.EnterScene(parent);
        return twin;
    }

    /// <summary>The copy is a template, so nothing in it wakes yet.</summary>
    public SceneObject CopySubtree(SceneObject source)
    {
        SceneObject copy = CopyObjects(source, SceneObject.NewTemplate(source.name));
        // Needs the tables complete: a parent's field may refer to a component of a child, which
        // is built after it.
        foreach ((Component original, Component twin) in m_components)
        {
            CopyFields(original, twin);
            if (original.bindings is null)
                continue;
            foreach (MethodBinding binding in original.bindings)
                (binding with { Target = (Component)m_copies.GetValueOrDefault(binding.Target, binding.Target) }).Bind(twin);
        }

        return copy;
    }

    private EngineObject CopyAsset(EngineObject original)
    {
        // Materials and controllers know best how to copy themselves.
        if (original.GetType().GetConstructor([original.GetType()]) is { } copying)
            return (EngineObject)copying.Invoke([original]);

        // The tables are empty here, so engine objects that the asset refers to are shared with
        // the original.
        var copy = (EngineObject)Fields.New(original.GetType());
        copy.name = original.name + SUFFIX;
        CopyFields(original, copy);
        return copy;
    }

    private SceneObject CopyObjects(SceneObject source, SceneObject copy)
    {
        copy.tag = source.tag;
        copy.layer = source.layer;
        copy.keep = source.keep;
        copy.SetActive(source.activeSelf);
        copy.transform.ShowPose(source.transform.localPosition, source.transform.localRotation);
        copy.transform.localScale = source.transform.localScale;
        m_copies[source] = copy;
        for (int i = 0; i < source.components.Count; i++)
        {
            Component component = source.components[i];
            Component twin = copy.Add(component.GetType());
            m_copies[component] = twin;
            m_components.Add((component, twin));
        }

        foreach (Transform child in source.transform)
            CopyObjects(child.obj, new SceneObject(child.name, copy.transform));
        return copy;
    }

    /// <summary>
    /// Takes and returns object so that a struct works too: its box is filled in place and handed
    /// back.
    /// </summary>
    private object CopyFields(object original, object copy)
    {
        IReadOnlyList<Field> fields = Fields.Of(original.GetType());
        for (int i = 0; i < fields.Count; i++)
        {
            Field field = fields[i];
            if (field.isPlain)
                field.Copy(original, copy);
            else
                field.Set(copy, CopyValue(field.Get(original)));
        }
        return copy;
    }

    private object? CopyValue(object? value)
    {
        switch (value)
        {
            case null or string or Asset or Enum or float or int or bool:
                return value;
            case EngineObject reference:
                // With A inside the tree and B outside, a list of A and B becomes the copy of A
                // and the same B.
                return m_copies.GetValueOrDefault(reference, reference);
            case Array { Rank: 1 } array:
                var items = (Array)array.Clone();
                Type element = array.GetType().GetElementType()!;
                // The array's clone already holds primitives and curve keys by value, so only
                // other elements are visited.
                for (int i = 0; i < items.Length && element != typeof(CurveKey) && !element.IsPrimitive; i++)
                    items.SetValue(CopyValue(items.GetValue(i)), i);
                return items;
            case IDictionary map:
                var entries = (IDictionary)Fields.New(map.GetType());
                foreach (DictionaryEntry entry in map)
                    entries[CopyValue(entry.Key)!] = CopyValue(entry.Value);
                return entries;
            case IList list:
                var copies = (IList)Fields.New(list.GetType());
                for (int i = 0; i < list.Count; i++)
                    copies.Add(CopyValue(list[i]));
                return copies;
            default:
                // A record without template fields is plain data that all copies share.
                return Fields.Of(value.GetType()).Count == 0 ? value : CopyFields(value, Fields.New(value.GetType()));
        }
    }
}
