using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>
/// The one file that holds all the server must not forget. A change is on disk when its call returns.
/// Values reach a statement only as its parameters <c>$1</c>, <c>$2</c> …
/// </summary>
public sealed class Database : IDisposable
{
    private readonly Lock m_gate = new();
    private readonly SqliteConnection m_connection;
    private SqliteTransaction? m_transaction;

    public Database(string folder)
    {
        // Made here, since the log files of the database take their mode from this one.
        string path = Path.Combine(folder, "server.db");
        SafeFile.Open(path, FileMode.OpenOrCreate, FileShare.ReadWrite).Dispose();
        m_connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ToString());
        m_connection.Open();

        // A player record fills many pages, and each is a write of its own. The log of changes is emptied after 8 MB instead of 32.
        Execute("PRAGMA page_size = 32768; PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA wal_autocheckpoint = 250");
        Execute("CREATE TABLE IF NOT EXISTS versions (name TEXT PRIMARY KEY, version INTEGER NOT NULL)");
    }

    /// <summary>Whether this thread is within a <see cref="Transaction"/>.</summary>
    public bool IsInTransaction => m_gate.IsHeldByCurrentThread;

    /// <summary>Runs those steps that the file has not seen yet. Steps are only ever appended.</summary>
    /// <exception cref="IOException">A later server has written the file.</exception>
    public void Migrate(string name, params string[] steps) => Transaction(() =>
    {
        int version = Number("SELECT version FROM versions WHERE name = $1", name);
        if (version > steps.Length)
            throw new IOException($"The {name} are stored in version {version}; this server knows only {steps.Length}");

        foreach (string step in steps[version..])
            Execute(step);
        return version < steps.Length ? Execute("INSERT OR REPLACE INTO versions VALUES ($1, $2)", name, steps.Length) : 0;
    });

    /// <summary>
    /// All that the work changes is stored together, or nothing if it throws. One inside another is part of that. Work that needs what
    /// isn't there yet begins anew when it has come.
    /// </summary>
    public T Transaction<T>(Func<T> work)
    {
        while (true)
        {
            try
            {
                return RunTransaction(work);
            }
            catch (NotReadyException early)
            {
                if (IsInTransaction)
                    throw;
                early.Ready.Wait();
            }
        }
    }

    /// <returns>How many rows have changed.</returns>
    public int Execute(string sql, params object?[] values) => With(sql, values, command => command.ExecuteNonQuery());

    /// <summary>The first value of the first row; 0 when there is none.</summary>
    public int Number(string sql, params object?[] values) => Query(sql, row => row.GetInt32(0), values).FirstOrDefault();

    public List<T> Query<T>(string sql, Func<SqliteDataReader, T> read, params object?[] values) => With(sql, values, command =>
    {
        using SqliteDataReader reader = command.ExecuteReader();
        List<T> rows = [];
        while (reader.Read())
            rows.Add(read(reader));
        return rows;
    });

    public void Dispose()
    {
        lock (m_gate)
            m_connection.Dispose();
    }

    private T RunTransaction<T>(Func<T> work)
    {
        lock (m_gate)
        {
            if (m_transaction != null)
                return work();

            using SqliteTransaction transaction = m_transaction = m_connection.BeginTransaction();
            try
            {
                T result = work();
                transaction.Commit();
                return result;
            }
            finally
            {
                m_transaction = null;
            }
        }
    }

    private T With<T>(string sql, object?[] values, Func<SqliteCommand, T> run)
    {
        lock (m_gate)
        {
            using var command = new SqliteCommand(sql, m_connection, m_transaction);
            for (int i = 0; i < values.Length; i++)
                command.Parameters.AddWithValue($"${i + 1}", values[i] ?? DBNull.Value);
            return run(command);
        }
    }
}

/// <summary>The work needs something that can't come as long as the work keeps the database.</summary>
public sealed class NotReadyException(Task ready) : Exception("Something that this needs is still being made")
{
    public Task Ready => ready;
}
