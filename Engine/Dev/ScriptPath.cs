/*
 * Resolves the paths of scripts to live objects. Find tries a label's text first, then the hook in
 * Dev, and then walks the path itself: FindStart gives the first object and Follow takes one step
 * at a time through members, rows and indices. What comes after the first slash is left to the
 * transform's own search. A path that leads nowhere mostly gives null, so that callers can go on
 * waiting.
 */
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>
/// What scripts point at: a component type and its members as the code writes them, <c>FleetWindow.m_openedShips[2].m_level</c>,
/// or object names, <c>BattleHud/bottom/abilities</c>.
/// </summary>
internal static partial class ScriptPath
{
    private const string SAYS = "says:";

    public static EngineObject? Find(string path)
    {
        if (path.StartsWith(SAYS, StringComparison.Ordinal))
            return FindLabel(path[SAYS.Length..]);
        if (Dev.findMore?.Invoke(path).Alive() is { } known)
            return known;

        string[] names = path.Split('/', 2);
        // "FleetWindow.m_openedShips[2].m_level" becomes FleetWindow, m_openedShips, 2 and
        // m_level; dots and brackets only separate.
        List<string> steps = [.. Step().Matches(names[0]).Select(match => match.Value)];
        object? found = steps.Count == 0 ? null : FindStart(steps[0]);
        foreach (string step in steps.Skip(1))
            found = found is null ? null : Follow(found, step);
        // The walk may end at a plain value such as a number; it is no EngineObject and so gives
        // null.
        return names.Length == 1 ? (found as EngineObject).Alive() : ObjectOf(found as EngineObject)?.transform.Find(names[1])?.obj;
    }

    public static SceneObject? ObjectOf(EngineObject? found) => (found as SceneObject ?? (found as Component)?.obj).Alive();

    public static string Describe(SceneObject? obj) =>
        obj is null ? "nothing" : obj.transform.parent is { } parent ? $"{Describe(parent.obj)}/{obj.name}" : obj.name;

    private static Label? FindLabel(string text, SceneObject? within = null)
    {
        using var all = new Borrowed<Label>();
        SceneObject.FindAll(all.list);
        return all.list.Find(label =>
            TextEngine.Strip(label.text) == text && (within is null || label.transform.IsChildOf(within.transform)));
    }

    /// <summary>
    /// A class name wins over an object's name. The first gives the component itself, whose members
    /// can be followed; the second gives only its object.
    /// </summary>
    private static EngineObject? FindStart(string name)
    {
        using var all = new Borrowed<Component>();
        SceneObject.FindAll(all.list);
        return all.list.Find(component => component.IsOfClass(name))
            ?? (EngineObject?)all.list.Find(component => component.name == name || component.name == name + "(Clone)")?.obj;
    }

    private static object? Follow(object from, string step)
    {
        if (!int.TryParse(step, out int index))
        {
            // A member wins over a row. Only when the type has none of that name is the step taken
            // as the text of a label within one of the rows. Anything that is not a list throws
            // here, since waiting would not bring the member.
            if (Fields.FindAny(from.GetType(), step) is { } member)
                return member.Get(from);
            return from is IEnumerable rows
                ? rows.Cast<object>().FirstOrDefault(row => ObjectOf(row as EngineObject) is { } obj && FindLabel(step, obj) is not null)
                : throw new ScriptException($"{from.GetType().Name} has no member \"{step}\"");
        }

        // An index outside the list gives null, as the row may still come.
        if (from is IEnumerable items)
            return items.Cast<object>().ElementAtOrDefault(index);

        // An index behind an object counts its active children.
        return ObjectOf(from as EngineObject)?.transform.children.Where(child => child.obj.active).ElementAtOrDefault(index)?.obj;
    }

    [GeneratedRegex(@"[^.\[\]]+")]
    private static partial Regex Step();
}
