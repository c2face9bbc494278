using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>The callbacks of <see cref="Component"/>, named like them without "On".</summary>
[Flags]
internal enum Callbacks
{
    Wake = 1,
    Enable = 2,
    Start = 4,
    FixedStep = 8,
    Frame = 16,
    LateFrame = 32,
    Disable = 64,
    Destroy = 128,
    ParentChanged = 256,
    ChildrenChanged = 512,
}

/// <summary>Knows which callbacks a class overrides, so that the others cost nothing.</summary>
internal static class CallbackTable
{
    private static readonly ConcurrentDictionary<Type, Callbacks> s_byType = new();

    public static Callbacks Of(Type type) => s_byType.GetOrAdd(type, Find);

    private static Callbacks Find(Type type)
    {
        Callbacks found = 0;
        foreach (Callbacks callback in Enum.GetValues<Callbacks>())
        {
            MethodInfo? method =
                type.GetMethod("On" + callback, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, Type.EmptyTypes);
            if (method?.DeclaringType != typeof(Component))
                found |= callback;
        }

        return found;
    }
}

/// <summary>For each of the three lists, a component's index plus one; 0 where it isn't listed.</summary>
[InlineArray(3)]
internal struct ListPlaces
{
    private int m_first;
}

/// <summary>
/// The components of active objects that want one of the repeated callbacks. Disabled ones stay listed,
/// which keeps the components of one object in their order.
/// </summary>
internal sealed class CallbackList(Callbacks callback, int number)
{
    private readonly List<Component?> m_members = [];
    private bool m_hasGaps;

    public void Add(Component component, Callbacks wanted)
    {
        if ((wanted & callback) == 0 || component.places[number] != 0)
            return;
        m_members.Add(component);
        component.places[number] = m_members.Count;
    }

    public void Remove(Component component)
    {
        if (component.places[number] == 0)
            return;
        m_members[component.places[number] - 1] = null;
        component.places[number] = 0;
        m_hasGaps = true;
    }

    public void Run()
    {
        if (m_hasGaps)
            CloseGaps();

        // Who joins during the phase stands behind this count.
        for (int i = 0, count = m_members.Count; i < count; i++)
        {
            if (m_members[i] is { started: true, live: true } component)
                component.Call(callback);
        }
    }

    private void CloseGaps()
    {
        m_hasGaps = false;
        m_members.RemoveAll(static member => member is null);
        for (int i = 0; i < m_members.Count; i++)
            m_members[i]!.places[number] = i + 1;
    }
}
