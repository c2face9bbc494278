namespace Game.Foundation;

/// <summary>
/// Ends whatever runs for one account, and forgets what was learnt for it, before another is played in the same process. Whoever polls,
/// listens or remembers says here how that ends.
/// </summary>
public static class AccountScope
{
    private static readonly List<Action> s_ends = [];

    static AccountScope() => App.reset += StopAll;

    /// <summary>
    /// Another for each account that is played, so that what comes late can be told from what belongs to the present one.
    /// </summary>
    public static int Number { get; private set; }

    /// <summary>To be called at each beginning; one end that is named again is still called once.</summary>
    /// <param name="end">A static method, which must bear being called when nothing has begun.</param>
    public static void OnEnd(Action end)
    {
        s_ends.Remove(end);
        s_ends.Add(end);
    }

    /// <summary>Ends all, in the order in which it began. A fault in one keeps no other running.</summary>
    public static void StopAll()
    {
        Number++;
        foreach (Action end in s_ends.ToArray())
            Log.Raise(end);
    }
}
