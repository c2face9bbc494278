namespace Game.Data;

/// <summary>What one text of a translation table did.</summary>
public enum ImportStatus { Invalid = 0, Modified = 1, Added = 2, Skipped = 3, UnknownError = 4 }

/// <summary>One row of a translation table: a key and its text by language.</summary>
public sealed record ReadValue(string key, IReadOnlyDictionary<Language, string> locales);

/// <summary>Counts what an import changed.</summary>
public sealed class ImportResult
{
    private readonly OrderedDictionary<ImportStatus, uint> m_counts = [];

    public uint this[ImportStatus status] => m_counts.GetValueOrDefault(status);

    public void Increment(ImportStatus status) => m_counts[status] = this[status] + 1;

    /// <summary>The counts in the order in which they first occurred, without the rows whose key was unreadable.</summary>
    public string GetReport()
    {
        string report = string.Join(", ", m_counts.Where(count => count.Key != ImportStatus.Invalid).Select(c => $"{c.Key}={c.Value}"));
        return report.Length > 0 ? report : "no data";
    }
}
