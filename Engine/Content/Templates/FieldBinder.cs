/*
 * Turns the text of template tags into field values, once the objects and their components exist,
 * because its searches see only components that are already in place. Attributes and child tags
 * come in through Fill or SpreadOverComponents and end in Update, which follows a dotted path and
 * sets the field at its end; an attribute for a component's delegate field goes to BindMethod
 * instead. PutIntoFields works the other way round: the node looks for a component around it whose
 * field takes it. A FormatException raised while a value is made ends in Update as a report entry,
 * so the remaining fields are still filled.
 */
namespace Engine;

/// <summary>Carries what a template says into the fields of components and records.</summary>
internal static class FieldBinder
{
    /// <summary>An object's remaining attributes each go to the one component that has such a field.</summary>
    public static void SpreadOverComponents(TemplateNode node)
    {
        foreach (TagAttribute attribute in node.untaken)
        {
            // Names that begin with '$' are not looked up as fields and raise no error; the Clear
            // below drops them with the rest.
            if (attribute.name[0] == '$')
                continue;
            if (OnlyOwner(node.obj, attribute.name) is { } owner)
                Assign(node, owner, attribute);
            else
                ReportOwners(node, attribute);
        }

        node.untaken.Clear();
    }

    public static void Fill(TemplateNode node, object target)
    {
        // Attributes go first, so a child tag that names the same field works on top of what the
        // attribute has set.
        foreach (TagAttribute attribute in node.untaken.Where(attribute => attribute.name[0] != '$'))
            Assign(node, target, attribute);
        node.untaken.Clear();
        // The child's name is the path of the field. ReadTag gets the field's present value, so
        // that an existing record is filled further instead of being replaced.
        foreach (TemplateNode child in node.TakeChildren())
            Update(node, target, child.tag.name, child.tag.place, (field, old) => ReadTag(child, field.type, old));
    }

    /// <summary>
    /// Follows <c>field="m_x"</c>: the object, or the component whose tag this is, goes to the nearest component outwards that declares it.
    /// </summary>
    public static void PutIntoFields(TemplateNode node, Component? itself)
    {
        if (node.TakeAttribute("field") is not { } attribute)
            return;
        using var around = new Borrowed<Component>();
        Outwards(node, around.list);
        // The parent node of a component's tag holds the same object, so the component can be
        // listed twice. RemoveAll takes out both entries; otherwise a component with a fitting
        // field could be put into itself.
        around.list.RemoveAll(component => ReferenceEquals(component, itself));
        // Each word is a target of its own: "m_a m_b" puts the same object into two fields.
        foreach (string word in ValueParser.Words(attribute.value))
            PutIntoField(node, itself, around.list, word, attribute.place);
    }

    /// <summary>Reports the references that a component declares without a question mark and that the template left unset.</summary>
    public static void CheckRequired(TemplateNode node, object target, string prefix, bool optionalToo, int depth = 0)
    {
        // Only reference fields whose owner lies outside the engine's assembly are looked at.
        // Records in them are entered in turn, the prefix growing like "Ship.m_gun.m_barrel"; the
        // depth limit of 8 ends the descent where records refer to each other in a circle.
        foreach (Field field in Fields.Of(target.GetType())
            .Where(field => field.owner.Assembly != typeof(Component).Assembly && !field.type.IsValueType))
        {
            object? value = field.Get(target);
            // A string left null is no error, whatever its declaration; it gets the warning below
            // if optionalToo is set.
            if (value is null && field.type != typeof(string) && !field.nullable)
            {
                string wayOut = field.type == typeof(SceneObject) || field.type.IsSubclassOf(typeof(Component))
                    ? $": write field=\"{field.name}\" on its element" : "";
                node.Error($"{prefix}.{field.name} ({field.type.Name}) is required and not set{wayOut}");
            }
            else if (value is null && optionalToo)
                node.report.Warning(node.tag.place, $"{prefix}.{field.name} ({field.type.Name}) is not set");
            else if (value is not (null or EngineObject) && depth < 8 && Fields.Of(value.GetType()).Count > 0)
                CheckRequired(node, value, $"{prefix}.{field.name}", optionalToo, depth + 1);
        }
    }

    /// <summary>
    /// Null stands for no owner as well as for several: if two components declare "speed", neither
    /// is chosen, and ReportOwners looks again to tell the cases apart.
    /// </summary>
    private static Component? OnlyOwner(SceneObject target, string path)
    {
        Component? owner = null;
        for (int i = 0; i < target.components.Count; i++)
        {
            if (!Declares(target.components[i], path))
                continue;
            if (owner is not null)
                return null;
            owner = target.components[i];
        }

        return owner;
    }

    private static void ReportOwners(TemplateNode node, TagAttribute attribute)
    {
        // Stays empty if no component declares the name, which selects the message with
        // suggestions below.
        string owners =
            string.Join(" and ", node.obj.components.Where(owner => Declares(owner, attribute.name)).Select(owner => owner.GetType().Name));
        IEnumerable<string> known = node.obj.components.SelectMany(component => Fields.Names(component.GetType())).Concat(node.asked);
        string who = node.tag[TemplateCompiler.WRITTEN_AS] ?? node.tag.name;
        node.report.Error(attribute.place, owners.Length > 0
            ? $"\"{attribute.name}\" is a field of {owners}; write it in the tag of one of them"
            : $"<{who}> has no attribute or field \"{attribute.name}\"{ContentReport.Suggest(attribute.name, known)}");
    }

    private static void PutIntoField(TemplateNode node, Component? itself, List<Component> around, string word, Place place)
    {
        // "ShipRoot.m_engines" names the component.
        string head = Head(word);
        // The part before the dot is a class only if a component around is of that class:
        // "ShipRoot.m_engines" then becomes "m_engines". Otherwise the whole word is a path, so
        // "m_gun.target" leads through the record in m_gun.
        bool named = head != word && around.Exists(component => component.IsOfClass(head));
        string path = named ? word[(head.Length + 1)..] : word;
        // Declares tests just the first part of the path; a wrong later part is reported by
        // Update.
        if (around.Find(component => Declares(component, path) && (!named || component.IsOfClass(head))) is { } owner)
        {
            Update(node, owner, path, place, (field, old) => Offer(node, itself, field, old));
            return;
        }

        Component? nearest = around.Find(component => component.GetType().Assembly != typeof(Component).Assembly);
        string suggestion = ContentReport.Suggest(path, around.SelectMany(component => Fields.Names(component.GetType())));
        node.report.Error(place, $"{nearest?.GetType().Name ?? "the template"} has no field \"{word}\"{suggestion}");
    }

    /// <summary>The components of the enclosing tags, the nearest first, and then those of the node's own object.</summary>
    private static void Outwards(TemplateNode node, List<Component> into)
    {
        for (TemplateNode? outer = node.parent; outer is not null; outer = outer.parent)
            into.AddRange(outer.obj.components);
        into.AddRange(node.obj.components);
    }

    /// <summary>
    /// "a.b.c" gives "a". A path without a dot comes back whole, which tells callers that they have
    /// reached its last part.
    /// </summary>
    private static string Head(string path) => path.IndexOf('.') is >= 0 and var dot ? path[..dot] : path;

    private static bool Declares(Component component, string path) => Fields.Find(component.GetType(), Head(path)) is not null;

    /// <summary>Gives the field at the end of a dotted path its new value, making the records on the way.</summary>
    private static void Update(TemplateNode node, object target, string path, Place place, Func<Field, object?, object?> change)
    {
        string head = Head(path);
        Type type = target.GetType();
        if (Fields.Find(type, head) is not { } field)
        {
            node.report.Error(place,
                $"{type.Name} has no field \"{head}\"{ContentReport.Suggest(head, Fields.Names(type).Concat(node.asked))}");
            return;
        }

        try
        {
            // At the last part, change receives the present value and returns the new one; if it
            // throws, Set is not reached.
            if (head == path)
            {
                field.Set(target, change(field, field.Get(target)));
                return;
            }

            // For "m_gun.length", the record in m_gun is fetched or made, and the recursive call
            // sets its length.
            object record = field.Get(target) ?? NewRecord(field.type);
            Update(node, record, path[(head.Length + 1)..], place, change);
            // Storing the record again matters for a new one and for a struct, where Get has
            // returned a boxed copy.
            field.Set(target, record);
        }
        catch (FormatException error)
        {
            // Each level of the path has its own try, so the message names the innermost type and
            // field, and the outer levels still store their records.
            node.report.Error(place, $"{type.Name}.{field.name}: {error.Message}");
        }
    }

    private static object NewRecord(Type type) =>
        type.IsAbstract || typeof(EngineObject).IsAssignableFrom(type)
            ? throw new FormatException($"a {type.Name} can't be written as a record") : Fields.New(type);

    private static void Assign(TemplateNode node, object target, TagAttribute attribute)
    {
        // The whole name is looked up here, so a dotted path is left to Update even if a delegate
        // stands at its end.
        if (target is Component owner && Fields.Find(owner.GetType(), attribute.name) is { } field
            && typeof(Delegate).IsAssignableFrom(field.type))
            BindMethod(node, owner, field, attribute);
        else
            Update(node, target, attribute.name, attribute.place, (found, _) => node.Parse(attribute.value, found.type));
    }

    private static void BindMethod(TemplateNode node, Component owner, Field field, TagAttribute attribute)
    {
        // Unlike in PutIntoFields, the owner is not taken out of the list, so its own methods can
        // be bound too. The first fitting method in this order wins.
        List<Component> around = [];
        Outwards(node, around);
        foreach (Component candidate in around)
        {
            foreach (MethodInfo method in Messages.MethodsOf(candidate.GetType()).Where(method => method.Name == attribute.value))
            {
                // Among overloads of one name, those whose signature doesn't fit the delegate give
                // null here, and the search goes on.
                if (Delegate.CreateDelegate(field.type, candidate, method, throwOnBindFailure: false) is null)
                    continue;
                new MethodBinding(field, candidate, method).Bind(owner);
                return;
            }
        }

        IEnumerable<string> known = around.SelectMany(component => Messages.MethodsOf(component.GetType())).Select(method => method.Name);
        node.report.Error(attribute.place,
            $"nothing around it has a method \"{attribute.value}\" that fits {field.name}{ContentReport.Suggest(attribute.value, known)}");
    }

    /// <summary>The field's value with the node's object in it: appended to a list, else in its place.</summary>
    private static object Offer(TemplateNode node, Component? itself, Field field, object? old)
    {
        // An EngineObject type counts as a single value and is not asked for an element type.
        Type? element = typeof(EngineObject).IsAssignableFrom(field.type) ? null : Fields.ElementOf(field.type);
        Type wanted = element ?? field.type;
        // The tag's own component is preferred if it fits; otherwise the object has to supply
        // something of the wanted type.
        object value = wanted.IsInstanceOfType(itself) ? itself
            : TemplateNode.AsWanted(node.obj, wanted) ?? throw new FormatException(
                $"it wants a {wanted.Name}, and this <{node.tag[TemplateCompiler.WRITTEN_AS] ?? node.tag.name}> has none");
        // A collection is built anew with the value at its end: [a] becomes [a, b], null becomes
        // [b], and null entries are dropped.
        return element is null ? value : Fields.NewCollection(field.type, [.. (old as IEnumerable)?.OfType<object>() ?? [], value]);
    }

    /// <summary>
    /// A tag inside a component's tag: a <c>value</c>, a list or map of <c>item</c>s, or a record (<c>type</c> picks a subclass).
    /// </summary>
    private static object? ReadTag(TemplateNode node, Type type, object? old)
    {
        // Numbers and strings are non-generic types of the core library and so no records;
        // List<int> passes because it is generic.
        bool isRecord = !typeof(EngineObject).IsAssignableFrom(type)
            && (type.Assembly != typeof(object).Assembly || type.IsGenericType) && !type.IsEnum;
        // In a record that has a field called "value", the attribute belongs to that field;
        // elsewhere it is the whole content of the tag.
        if (node.Has("value") && !(isRecord && Fields.Find(type, "value") is not null))
        {
            node.TryParse(node.TakeAttribute("value")!, type, out object? value);
            node.RefuseRest();
            return value ?? old;
        }

        // Maps are tested before lists, since a dictionary is a sequence of pairs as well.
        if (typeof(IDictionary).IsAssignableFrom(type))
            return ReadMap(node, type);
        // The items make up the whole list; what the field held before is not kept.
        if (Fields.ElementOf(type) is { } element)
            return Fields.NewCollection(type, [.. node.TakeChildren().Select(item => ReadTag(item, element, null))]);

        // A record's own field called "type" has precedence. Otherwise the named class starts
        // afresh, and the values of the old record are lost.
        if (Fields.Find(type, "type") is null && node.Take("type") is { } name)
            old = Fields.New(TypeCatalog.Find(name, type) ?? throw new FormatException($"there is no {type.Name} called \"{name}\""));
        // Filling the old record in place keeps its values wherever the tag says nothing.
        object record = old ?? NewRecord(type);
        Fill(node, record);
        DataReader.FinishRecord(record);
        return record;
    }

    private static IDictionary ReadMap(TemplateNode node, Type type)
    {
        Type[] sides = Fields.ArgumentsOf(type, typeof(IDictionary<,>))!;
        var map = (IDictionary)Fields.New(type);
        // The index is evaluated before the right side, so "key" is taken before ReadTag could
        // treat it as a field. Of two items with the same key, the later wins.
        foreach (TemplateNode item in node.TakeChildren())
            map[item.parser.Parse(item.Take("key") ?? throw new FormatException("each item needs a key"), sides[0])!] =
                ReadTag(item, sides[1], null);
        return map;
    }
}
