namespace Server;

/// <summary>
/// How far the control lines have moved the clock. A restart must not turn it back: stamps of the time before would lie in the future.
/// </summary>
public sealed class MovedClock
{
    private readonly Database m_database;
    private volatile int m_offset;

    public MovedClock(Database database)
    {
        (m_database = database).Migrate("clock", "CREATE TABLE clock (moved INTEGER NOT NULL); INSERT INTO clock VALUES (0)");
        m_offset = m_database.Number("SELECT moved FROM clock");
    }

    /// <summary>In seconds.</summary>
    public int Offset => m_offset;

    public void Move(int seconds)
    {
        m_database.Execute("UPDATE clock SET moved = moved + $1", seconds);
        m_offset = m_database.Number("SELECT moved FROM clock");
    }
}
