using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>
/// The one file that holds all the server must not forget. A change is on disk when its call returns.
/// Values reach a statement only as its parameters <c>$1</c>, <c>$2</c> …
/// </summary>
public sealed class Database : IDisposable
{
    private const string FILE_NAME = "server.db";
    private const int CORRUPT = 11, NOT_A_DATABASE = 26;

    private readonly Lock m_gate = new();
    private readonly List<Action> m_onceOver = [];
    private SqliteConnection m_connection;
    private SqliteTransaction? m_transaction;

    public Database(string folder)
    {
        string path = Path.Combine(folder, FILE_NAME);
        if (!File.Exists(path))
            News = $"{FILE_NAME} is new";
        m_connection = Open(path);
        if (FindFault() is { } fault)
        {
            m_connection.Dispose();
            string aside = $"{FILE_NAME}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
            PutAside(path, Path.Combine(folder, aside));
            News = $"{FILE_NAME} is damaged ({fault}). It is kept as {aside}, and a new one begins";
            m_connection = Open(path);
        }

        // A player record fills many pages, and each is a write of its own. The log of changes is emptied after 8 MB instead of 32.
        Execute("PRAGMA page_size = 32768; PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA wal_autocheckpoint = 250");
        Execute("CREATE TABLE IF NOT EXISTS versions (name TEXT PRIMARY KEY, version INTEGER NOT NULL)");
    }

    /// <summary>Why the file is empty, for the log; null when it goes on from before.</summary>
    public string? News { get; }

    /// <summary>Whether this thread is within a <see cref="Transaction"/>.</summary>
    public bool IsInTransaction => m_gate.IsHeldByCurrentThread;

    /// <summary>Runs those steps that the file has not seen yet. Steps are only ever appended.</summary>
    /// <exception cref="NewerDataException">A later server has written the file.</exception>
    public void Migrate(string name, params string[] steps) => Transaction(() =>
    {
        int version = Number("SELECT version FROM versions WHERE name = $1", name);
        if (version > steps.Length)
            throw new NewerDataException($"A newer version of the game has written {FILE_NAME}: {name} {version}, not {steps.Length}");

        foreach (string step in steps[version..])
            Execute(step);
        if (version == steps.Length)
            return 0;

        Execute("INSERT OR REPLACE INTO versions VALUES ($1, $2)", name, steps.Length);
        return Execute($"PRAGMA user_version = {SumOfTables()}");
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

    /// <summary>
    /// Has something done as soon as the running transaction is over, stored or not, and before anybody else gets at the database: whoever
    /// keeps in memory what it has read forgets it then.
    /// </summary>
    public void OnceOver(Action act)
    {
        lock (m_gate)
        {
            if (m_transaction != null)
                m_onceOver.Add(act);
            else
                act();
        }
    }

    /// <summary>Work that may fail without what surrounds it: if it throws, only what it has changed itself is taken back.</summary>
    public void Part(Action work) => Transaction(() =>
    {
        Execute("SAVEPOINT part");
        try
        {
            work();
        }
        catch
        {
            Execute("ROLLBACK TO part");
            throw;
        }
        finally
        {
            Execute("RELEASE part");
        }

        return 0;
    });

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

    private static SqliteConnection Open(string path)
    {
        // Made here, since the log files of the database take their mode from this one.
        SafeFile.Open(path, FileMode.OpenOrCreate, FileShare.ReadWrite).Dispose();
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ToString());
        connection.Open();
        return connection;
    }

    /// <summary>
    /// A damaged page would fail one call after another for ever. The players' games have their saves, and go on from those on a new file.
    /// </summary>
    private string? FindFault()
    {
        try
        {
            string fault = Query("PRAGMA integrity_check(1)", row => row.GetString(0)).Single();
            if (fault != "ok")
                return fault;

            // Files that older servers wrote have no sum.
            return Number("PRAGMA user_version") is not 0 and var sum && sum != SumOfTables() ? "its tables have changed" : null;
        }
        catch (SqliteException error) when (error.SqliteErrorCode is CORRUPT or NOT_A_DATABASE)
        {
            return error.Message;
        }
    }

    /// <summary>
    /// Of how the tables are built. The check of the file doesn't see a changed letter there, and a statement would fail of it.
    /// </summary>
    private int SumOfTables() => BitConverter.ToInt32(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', Query(
        "SELECT name || tbl_name || ifnull(sql, '') FROM sqlite_master UNION ALL SELECT name || version FROM versions ORDER BY 1",
        row => row.GetString(0))))));

    /// <summary>With its log of changes, which would otherwise be taken for the new file's.</summary>
    private static void PutAside(string path, string aside)
    {
        foreach (string ending in (string[])["", "-wal", "-shm"])
        {
            if (File.Exists(path + ending))
                File.Move(path + ending, aside + ending, overwrite: true);
        }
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
                m_onceOver.ForEach(act => act());
                m_onceOver.Clear();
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

/// <summary>A later version has written the file, and this one can't read it.</summary>
public sealed class NewerDataException(string message) : IOException(message);

/// <summary>The work needs something that can't come as long as the work keeps the database.</summary>
public sealed class NotReadyException(Task ready) : Exception("Something that this needs is still being made")
{
    public Task Ready => ready;
}
