namespace Game.Core;

/// <summary>
/// The files in which one record lies on the device: the record, its signature under the account's key, the commits that the server
/// has not confirmed, and a checkpoint. Each is written beside its place and renamed, so a killed game leaves the old content or the new.
/// </summary>
/// <param name="key">Of the account to which the files belong. Without one the signature only guards against damage.</param>
internal sealed class RecordFile(string path, byte[] key)
{
    private const string NEW = ".new";

    private static readonly string[] s_companions = ["s", "z", "cp"];

    // A file that would not open, or not go, may hold a sound record, so what stood in for it must not be saved over it.
    private bool m_isUnread;

    public string RecordPath { get; } = path;

    /// <summary>Where a record lies now that could not be used; null when loading found nothing wrong.</summary>
    public string? Damaged { get; private set; }

    private string SignaturePath { get; } = path + "s";
    private string HistoryPath { get; } = path + "z";
    private string CheckpointPath { get; } = path + "cp";

    /// <param name="length">How much of the buffer is the record.</param>
    public bool Save(byte[] buffer, int length) => Try("save", RecordPath, () =>
    {
        if (m_isUnread && File.Exists(RecordPath))
            File.Move(RecordPath, RecordPath + ".old", overwrite: true);
        m_isUnread = false;

        // Between the two renames the record has no signature of its own; loading then finds it under the new name.
        SafeFile.Write(SignaturePath + NEW, Sign(buffer, length));
        SafeFile.Write(RecordPath, buffer.AsSpan(0, length));
        File.Move(SignaturePath + NEW, SignaturePath, overwrite: true);
    });

    /// <summary>Where the files wait while another account has their name.</summary>
    private string WaitingPath => $"{RecordPath}-{SecurityUtils.Fingerprint(key)}";

    /// <summary>
    /// Leaves the name to another account, since two servers number theirs alike, and so does one that has lost its own.
    /// </summary>
    public void GiveWay()
    {
        if (HasSigned())
            Move(RecordPath, WaitingPath);
    }

    /// <summary>These files, wherever they are now.</summary>
    public RecordFile Find() => File.Exists(WaitingPath) ? new RecordFile(WaitingPath, key) : this;

    /// <summary>Takes the name back, if it is free.</summary>
    public void Return()
    {
        if (File.Exists(WaitingPath) && !File.Exists(RecordPath))
            Move(WaitingPath, RecordPath);
    }

    /// <summary>
    /// Keeps the record under another name, with all that it takes to open it, since an older one is about to take its place.
    /// </summary>
    /// <returns>Where it lies; null when it won't go.</returns>
    public string? KeepNewer()
    {
        string aside = NameAside("newer");
        Move(RecordPath, aside);
        m_isUnread = File.Exists(RecordPath);
        return m_isUnread ? null : aside;
    }

    /// <summary>Whether there is a record under this key. Unlike <see cref="Load"/> this leaves any other where it is.</summary>
    public bool HasSigned()
    {
        bool isSigned = false;
        Try("read", RecordPath, () => isSigned = File.Exists(RecordPath) && IsSigned(File.ReadAllBytes(RecordPath)));
        return isSigned;
    }

    /// <summary>Null when there is no record that may be used.</summary>
    public T? Load<T>() where T : class, IVersioned
    {
        try
        {
            if (!File.Exists(RecordPath) || !(File.Exists(SignaturePath) || File.Exists(SignaturePath + NEW)))
            {
                KzLog.Warning($"Load data [{Path.GetFileName(RecordPath)}]: working copy not exist - create new instance");
                return null;
            }

            byte[] content = File.ReadAllBytes(RecordPath);
            return IsSigned(content) ? Read<T>(content) : Discard<T>(LogKind.Warning, "Bad signature. Creating new instance");
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            KzLog.Error($"Cannot read {RecordPath}: {fault.Message}");
            m_isUnread = true;
            return null;
        }
    }

    public void SaveHistory(List<DataSync.CommitInfo> history) =>
        Try("save", HistoryPath, () => SafeFile.Write(HistoryPath, Rududa.Serialize(history)));

    public List<DataSync.CommitInfo> LoadHistory()
    {
        List<DataSync.CommitInfo> history = [];
        Try("read", HistoryPath, () =>
        {
            if (!File.Exists(HistoryPath) || File.ReadAllBytes(HistoryPath) is not { Length: > 0 } content)
                return;
            try
            {
                history = Rududa.Deserialize<List<DataSync.CommitInfo>>(content) ?? [];
            }
            catch (Exception fault) when (fault is not (IOException or UnauthorizedAccessException))
            {
                EventManager.SendGameError("DataSyncError",
                    "LoadLastFailedCommitData error - can't load commit history, suppose storage is broken and will be removed");
                File.Delete(HistoryPath);
            }
        });
        return history;
    }

    public bool SaveCheckpoint(byte[] content) => Try("save", CheckpointPath, () => SafeFile.Write(CheckpointPath, content));

    /// <summary>Null when there is none that can be read.</summary>
    public T? LoadCheckpoint<T>() where T : class
    {
        try
        {
            return File.Exists(CheckpointPath) ? Rududa.Deserialize<T>(File.ReadAllBytes(CheckpointPath)) : null;
        }
        catch (Exception fault)
        {
            KzLog.Error($"Deserialize checkpoint [{Path.GetFileName(RecordPath)}] failed: {fault.Message}. creating new instance");
            return null;
        }
    }

    private static bool Try(string what, string file, Action access)
    {
        try
        {
            access();
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            KzLog.Error($"Cannot {what} {file}: {fault.Message}");
            return false;
        }
    }

    private static void Move(string from, string to) => Try("move", from, () =>
    {
        // Wherever a kill cuts this off, the record has its signature beside it.
        string[] companions = [.. s_companions.Where(ending => File.Exists(from + ending))];
        Array.ForEach(companions, ending => File.Copy(from + ending, to + ending, overwrite: true));
        File.Move(from, to, overwrite: true);
        Array.ForEach(companions, ending => File.Delete(from + ending));
    });

    private byte[] Sign(byte[] buffer, int length)
    {
        // Set before each use, since the hash is shared with the login.
        Integrity.LocalHash.Key = key;
        return Integrity.LocalHash.CalculateHash(buffer, length);
    }

    private bool IsSigned(byte[] content)
    {
        byte[] signature = Sign(content, content.Length);
        if (File.Exists(SignaturePath) && Integrity.CmpHash(File.ReadAllBytes(SignaturePath), signature))
            return true;
        if (!File.Exists(SignaturePath + NEW) || !Integrity.CmpHash(File.ReadAllBytes(SignaturePath + NEW), signature))
            return false;

        // The game was killed between the two renames of a save: this is the second.
        File.Move(SignaturePath + NEW, SignaturePath, overwrite: true);
        return true;
    }

    private T? Read<T>(byte[] content) where T : class, IVersioned
    {
        try
        {
            return Rududa.Deserialize<T>(content) switch
            {
                null => Discard<T>(LogKind.Warning, "Deserializer returned null. creating new instance"),
                { IsValid: false } =>
                    Discard<T>(LogKind.Error, $"Loaded {typeof(T).Name} is not valid and will be discarded. Creating new instance"),
                var record => record,
            };
        }
        catch (Exception fault)
        {
            return Discard<T>(LogKind.Error, $"Deserialize [{Path.GetFileName(RecordPath)}] failed: {fault}. creating new instance");
        }
    }

    private string NameAside(string why) => $"{RecordPath}.{why}-{DateTime.UtcNow:yyyyMMdd-HHmmss}";

    /// <summary>Moves the record aside, so that nothing is saved over what may still be mended.</summary>
    private T? Discard<T>(LogKind kind, string reason) where T : class
    {
        if (kind == LogKind.Error)
            KzLog.Error(reason);
        else
            KzLog.Warning(reason);

        string aside = NameAside("damaged");
        Damaged = Try("move", RecordPath, () => File.Move(RecordPath, aside, overwrite: true)) ? aside : RecordPath;
        return null;
    }
}
