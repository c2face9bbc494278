using System.Collections.Concurrent;

namespace Game.Foundation;

/// <summary>Hands work from other threads to the main thread's late-frame step. Its first use must be on the main thread.</summary>
public sealed class ActionsForMainThread : Component
{
    private static ActionsForMainThread? s_instance;

    private readonly ConcurrentQueue<Action> m_actions = new();
    private readonly int m_mainThreadId = Environment.CurrentManagedThreadId;
    private volatile bool m_destroyed;

    /// <summary>Null only while the instance is being destroyed.</summary>
    public static ActionsForMainThread? Instance
    {
        get
        {
            if (!s_instance)
                s_instance = Unloadable.CreateHost("ActionsForMainThread").Add<ActionsForMainThread>();
            return s_instance.m_destroyed ? null : s_instance;
        }
    }

    /// <summary>Runs the action at once on the main thread; from any other, in the next late-frame step.</summary>
    public static void Add(Action? action)
    {
        if (action == null)
            return;

        // Another thread must not make scene objects, so it never replaces an instance that is gone.
        if (s_instance is { } known && known.m_mainThreadId != Environment.CurrentManagedThreadId)
            known.m_actions.Enqueue(action);
        else if (Instance)
            action();
    }

    protected override void OnLateFrame()
    {
        for (int left = m_actions.Count; left > 0 && !m_destroyed && m_actions.TryDequeue(out Action? action); left--)
            action();
    }

    protected override void OnDestroy() => m_destroyed = true;
}
