namespace Server;

/// <summary>
/// Keeps one kind of data. Every subclass is made with the server, and services reach it with <see cref="ServerState.Get{T}"/>.
/// Its constructor makes the tables with <see cref="Database.Migrate"/>.
/// </summary>
public abstract class Store(ServerState state)
{
    protected ServerState State => state;
    protected Database Database => state.Database;
}
