/*
 * Holds the shared static state of the running scene: its root transforms, three callback lists,
 * the components whose Start is due, and the objects to be destroyed. Destruction has two stages:
 * Doom only notes a target, at once or under a due time, and RemoveDoomed later destroys what is
 * noted or due. RemoveRoots and Clear destroy roots directly instead.
 */
namespace Engine;

/// <summary>The scene's roots, and who waits for which callback or for removal.</summary>
internal static class World
{
    private static readonly List<Component> s_unstarted = [];
    private static readonly List<EngineObject> s_doomed = [];
    /// <summary>
    /// Ordered by due time; of objects due at the same time, the one with the lower id comes first.
    /// </summary>
    private static readonly PriorityQueue<EngineObject, (double Time, int Id)> s_delayed = new();

    public static List<Transform> roots { get; } = [];
    public static CallbackList fixedStep { get; } = new(Callbacks.FixedStep, 0);
    public static CallbackList frame { get; } = new(Callbacks.Frame, 1);
    public static CallbackList lateFrame { get; } = new(Callbacks.LateFrame, 2);

    public static void Enlist(Component component, Callbacks wanted)
    {
        fixedStep.Add(component, wanted);
        frame.Add(component, wanted);
        lateFrame.Add(component, wanted);
    }

    public static void Delist(Component component)
    {
        fixedStep.Remove(component);
        frame.Remove(component);
        lateFrame.Remove(component);
    }

    public static void AwaitStart(Component component) => s_unstarted.Add(component);

    public static void RunStarts()
    {
        // The count is fixed beforehand, so components that a Start adds wait for the next call.
        // With three waiting and one added meanwhile, three are started and removed and the fourth
        // stays.
        int count = s_unstarted.Count;
        for (int i = 0; i < count; i++)
            s_unstarted[i].Start();
        s_unstarted.RemoveRange(0, count);
    }

    public static void Doom(EngineObject target, float delay)
    {
        // A delayed target isn't marked as doomed, so a later call without delay can still take it
        // sooner. The mark keeps repeated calls without delay from listing an object twice.
        if (delay > 0)
        {
            s_delayed.Enqueue(target, (Time.now + delay, target.id));
        }
        else if (!target.doomed)
        {
            target.doomed = true;
            s_doomed.Add(target);
        }
    }

    public static void RemoveDoomed()
    {
        while (s_delayed.TryPeek(out _, out (double Time, int) due) && due.Time <= Time.now + Time.TOLERANCE)
            s_doomed.Add(s_delayed.Dequeue());

        // What the last callbacks destroy in turn goes in the same pass.
        for (int i = 0; i < s_doomed.Count; i++)
            EngineObject.DestroyNow(s_doomed[i]);
        s_doomed.Clear();
    }

    /// <summary>Destroys the roots that the condition picks, the youngest first.</summary>
    public static void RemoveRoots(Predicate<SceneObject> condition)
    {
        using var all = new Borrowed<Transform>(roots);
        all.list.Reverse();
        foreach (Transform root in all.list)
        {
            // Callbacks of an earlier removal may have given this root a parent, and then it is no
            // longer a root to remove here.
            if (root.parent is null && condition(root.obj))
                EngineObject.DestroyNow(root.obj);
        }
    }

    /// <summary>
    /// Four rounds at most, so objects that keep making new ones can't hold this up for ever.
    /// Delayed removals not yet due and outstanding starts are then dropped without being carried
    /// out.
    /// </summary>
    public static void Clear()
    {
        // Last callbacks may make objects of their own.
        for (int round = 0; round < 4 && roots.Count > 0; round++)
            RemoveRoots(_ => true);
        RemoveDoomed();
        s_delayed.Clear();
        s_unstarted.Clear();
    }
}
