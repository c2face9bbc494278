namespace Server;

/// <summary>
/// Work that the server does when its clock says so: at midnight, at the end of a season. Every subclass is found and runs by itself.
/// </summary>
public abstract class Job(ServerState state)
{
    protected const int DAY = 24 * 3600;

    protected ServerState State => state;

    /// <summary>
    /// When it is due, in Unix seconds. Asked at the start, after each run, and when somebody has moved the clock. What is still due after
    /// a run has failed, and is tried again some minutes later; work that simply goes on is due a second later.
    /// </summary>
    public abstract int NextTime(int now);

    /// <summary>Must bear being run again: the server may have ended half-way.</summary>
    public abstract void Run();
}
