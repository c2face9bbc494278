namespace Game.Core;

/// <summary>
/// A record that is saved whole into one file. The file as it was at the last good start stays beside it,
/// and takes over should the record turn out damaged.
/// </summary>
public sealed class RecordFile<T>(string path, Func<T> createNew) where T : class, IVersioned
{
    private byte[] m_saved = [];

    public T? WorkingCopy { get; private set; }
    public bool HasWorkingCopy => WorkingCopy != null;
    public string FullDataPath => path;

    /// <summary>The working copy holds what was made up, and must not reach the file any more.</summary>
    public bool IsDetached { get; private set; }

    private string BackupPath => path + ".bak";

    public void LocalLoad() => WorkingCopy ??= Read(path) ?? Read(BackupPath) ?? createNew();

    /// <summary>Writes the working copy unless the file holds just that already.</summary>
    public void LocalSave()
    {
        if (WorkingCopy == null || IsDetached)
            return;

        byte[] bytes = Rududa.Serialize(WorkingCopy);
        if (!bytes.AsSpan().SequenceEqual(m_saved) && TryWrite(path, bytes))
            m_saved = bytes;
    }

    /// <summary>Saves for the last time in this run.</summary>
    public void Detach()
    {
        LocalSave();
        IsDetached = true;
    }

    /// <summary>Replaces the working copy, as a resynchronisation does; revision and time stamp stay.</summary>
    public void DebugLoad(T record)
    {
        (record.Revision, record.Ts) = (WorkingCopy?.Revision ?? 0, WorkingCopy?.Ts ?? 0);
        WorkingCopy = record;
    }

    private static bool TryWrite(string file, byte[] bytes)
    {
        try
        {
            SafeFile.Write(file, bytes);
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            KzLog.Error($"Cannot save {file}: {fault.Message}");
            return false;
        }
    }

    // A file that cannot be opened is not damaged: that exception goes up, so that no new record is saved over it.
    private T? Read(string file)
    {
        if (!File.Exists(file))
            return null;

        byte[] bytes = File.ReadAllBytes(file);
        try
        {
            T record = Rududa.Deserialize<T>(bytes) ?? throw new InvalidDataException("It holds no record");
            if (file != BackupPath)
                TryWrite(BackupPath, bytes);
            return record;
        }
        catch (Exception fault)
        {
            string kept = $"{file}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
            File.Move(file, kept, overwrite: true);
            KzLog.Error($"The saved {typeof(T).Name} is damaged ({fault.Message}) and was moved to {kept}");
            return null;
        }
    }
}
