namespace Game.Core;

/// <summary>A save that could not be used.</summary>
/// <param name="File">Where it is kept now.</param>
/// <param name="IsRestored">An earlier save has taken over; otherwise the record is a new one.</param>
public sealed record RecordDamage(string File, bool IsRestored);

/// <summary>
/// A record that is saved whole into one file. The save before it and the one of the last good start stay beside it,
/// and take over in this order should it turn out damaged.
/// </summary>
public sealed class RecordFile<T>(string path, Func<T> createNew) where T : class, IVersioned
{
    private readonly MemoryStream m_present = new();
    private byte[] m_saved = [];

    // The checksums of what may be on the disk beside the last save.
    private string[] m_olderSums = [];

    public T? WorkingCopy { get; private set; }
    public bool HasWorkingCopy => WorkingCopy != null;
    public string FullDataPath => path;

    /// <summary>The working copy holds what was made up, and must not reach the file any more.</summary>
    public bool IsDetached { get; private set; }

    /// <summary>What loading has found; null when all was well.</summary>
    public RecordDamage? Damage { get; private set; }

    /// <summary>The last attempt to save did not reach the disk.</summary>
    public bool HasSaveFailed { get; private set; }

    private string PreviousPath => path + ".previous";
    private string BackupPath => path + ".bak";
    private string SumsPath => path + ".sums";

    public void LocalLoad()
    {
        if (WorkingCopy != null)
            return;

        m_olderSums = RecordSums.Read(SumsPath);
        T? record = Read(path) ?? Read(PreviousPath) ?? Read(BackupPath);
        Damage = Damage is null ? null : Damage with { IsRestored = record != null };
        WorkingCopy = record ?? createNew();
    }

    /// <summary>Writes the working copy unless the file holds just that already.</summary>
    public void LocalSave()
    {
        if (WorkingCopy == null || IsDetached)
            return;

        // Mostly nothing has changed, and finding that out must leave no garbage in the middle of a battle.
        m_present.SetLength(0);
        Rududa.SerializeTo(m_present, WorkingCopy);
        if (m_present.GetBuffer().AsSpan(0, (int)m_present.Length).SequenceEqual(m_saved))
            return;

        byte[] bytes = m_present.ToArray();

        // The list comes first and names the old content too, so a kill between the two writes condemns nothing.
        string[] newest = m_saved is [] ? [RecordSums.Of(bytes)] : [RecordSums.Of(bytes), RecordSums.Of(m_saved)];
        HasSaveFailed = !TryWrite(SumsPath, RecordSums.Pack([.. newest, .. m_olderSums])) || !TryWrite(path, bytes, PreviousPath);
        if (!HasSaveFailed)
            m_saved = bytes;
    }

    /// <summary>Saves for the last time in this run.</summary>
    public void Detach()
    {
        LocalSave();
        IsDetached = true;
    }

    /// <summary>Saves, and keeps that save until the next time: the game has started with it.</summary>
    public void SaveAsGood()
    {
        LocalSave();
        if (m_saved is not [] && TryWrite(BackupPath, m_saved))
            m_olderSums = [RecordSums.Of(m_saved)];
    }

    /// <summary>Replaces the working copy, as a resynchronisation does; revision and time stamp stay.</summary>
    public void DebugLoad(T record)
    {
        (record.Revision, record.Ts) = (WorkingCopy?.Revision ?? 0, WorkingCopy?.Ts ?? 0);
        WorkingCopy = record;
    }

    private static bool TryWrite(string file, byte[] bytes, string? keepOldAs = null) =>
        Try($"save {file}", () => SafeFile.Write(file, bytes, keepOldAs));

    private static bool Try(string what, Action change)
    {
        try
        {
            change();
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            KzLog.Error($"Cannot {what}: {fault.Message}");
            return false;
        }
    }

    // A file that cannot be opened is not damaged: that exception goes up, so that no new record is saved over it.
    private T? Read(string file)
    {
        if (!File.Exists(file))
            return null;

        byte[] bytes = File.ReadAllBytes(file);
        string sum = RecordSums.Of(bytes);
        try
        {
            if (m_olderSums is not [] && !m_olderSums.Contains(sum))
                throw new InvalidDataException("Its checksum is wrong");

            T record = Rududa.Deserialize<T>(bytes) ?? throw new InvalidDataException("It holds no record");
            m_olderSums = [.. m_olderSums, sum];
            return record;
        }
        catch (Exception fault)
        {
            string aside = $"{file}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
            string kept = Try($"move {file}", () => File.Move(file, aside, overwrite: true)) ? aside : file;
            KzLog.Error($"The saved {typeof(T).Name} is damaged ({fault.Message}) and is kept as {kept}");
            Damage ??= new RecordDamage(kept, IsRestored: false);
            return null;
        }
    }
}
