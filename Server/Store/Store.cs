namespace Server;

/// <summary>
/// Keeps one kind of data. Every subclass is made with the server, and services reach it with <see cref="ServerState.Get{T}"/>.
/// Its constructor makes the tables with <see cref="Database.Migrate"/>.
/// </summary>
public abstract class Store(ServerState state)
{
    protected ServerState State => state;
    protected Database Database => state.Database;

    /// <summary>
    /// Mends what was stored while the clock ran ahead, if only for a second: a time that lies further ahead than it ever can counts as
    /// now, or what it belongs to is dropped. All that waits for such a time would otherwise stand still until then. It is called at the
    /// start and then each hour, in a transaction.
    /// </summary>
    public virtual void ForgetFuture()
    {
    }
}
