using System.Text;

namespace Game.Data;

/// <summary>Keeps a record of the server on this device, and downloads it only when the server calls its revision outdated.</summary>
public sealed class VersionedCacheBase<T> where T : class, IVersioned
{
    private static VersionedCacheBase<T>? s_instance;

    private readonly string m_path = Path.Combine(App.cachePath, $"Cached_{typeof(T).Name}{ServerMark}.bin");
    private bool m_actualData;
    private bool m_dataWasValidatedAtLeastOnce;

    static VersionedCacheBase() => App.reset += () => s_instance = null;

    private VersionedCacheBase() => TryGetLocal();

    public static VersionedCacheBase<T> Instance => s_instance ??= new VersionedCacheBase<T>();

    /// <summary>Each host may have rules of his own under the same revision. The game's own server needs no mark.</summary>
    private static string ServerMark =>
        Invitation.Line is { } line ? $"-{SecurityUtils.Fingerprint(Encoding.UTF8.GetBytes(line))}" : "";

    public Action<Action<T?, ServerResponseCodes>> OnRequestRemoteData { get; set; } = reply =>
        reply(null, ServerResponseCodes.HostUnreachable);

    public Action<int, Action<bool, ServerResponseCodes>> OnValidateCachedData { get; set; } =
        (_, reply) => reply(false, ServerResponseCodes.HostUnreachable);

    public T? CachedData { get; private set; }
    public int Version => CachedData?.Revision ?? SharedConsts.REVISION_INVALID;
    public bool CachedDataReady => m_dataWasValidatedAtLeastOnce && m_actualData && CachedData != null;

    /// <summary>Whether the record has come from the server and not from this build.</summary>
    public static bool Holds(T record) => ReferenceEquals(s_instance?.CachedData, record);

    /// <summary>Calls back once: with the live record, or with null when it could not be had.</summary>
    public void GetData(Action<T?> onGetData)
    {
        if (CachedData == null && !TryGetLocal())
            m_dataWasValidatedAtLeastOnce = true;

        if (m_dataWasValidatedAtLeastOnce && !m_actualData)
            GetRemoteData(onGetData);
        else
            ValidateRevisionAndUpdateIfNeed(onGetData);
    }

    private void ValidateRevisionAndUpdateIfNeed(Action<T?> onGetData) => OnValidateCachedData(Version, (isCurrent, code) =>
    {
        if (code != ServerResponseCodes.OK)
        {
            onGetData(null);
            return;
        }

        m_actualData = isCurrent;
        m_dataWasValidatedAtLeastOnce = true;
        if (isCurrent)
            onGetData(CachedData);
        else
            GetRemoteData(onGetData);
    });

    private void GetRemoteData(Action<T?> onGetData) => OnRequestRemoteData((record, code) =>
    {
        if (code == ServerResponseCodes.OK && record != null)
        {
            UpdateLocalData(record);
            CachedData = record;
            m_actualData = true;
        }

        // An old copy is no answer, although its readers keep it: only the next attempt can bring the live record.
        onGetData(code == ServerResponseCodes.OK && m_actualData ? CachedData : null);
    });

    private bool TryGetLocal()
    {
        try
        {
            if (File.Exists(m_path))
                CachedData = Rududa.Deserialize<T>(File.ReadAllBytes(m_path)) ?? throw new InvalidDataException("Corrupted cached file");
        }
        catch (Exception error)
        {
            KzLog.Error($"Cant get local data {error.Message}");
            DeleteLocal();
        }

        return CachedData != null;
    }

    private void DeleteLocal()
    {
        try
        {
            File.Delete(m_path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            KzLog.Error($"Can't delete {m_path}: {error.Message}");
        }
    }

    private void UpdateLocalData(T record)
    {
        try
        {
            // A host's address may change every day, so the rules of one at most are kept beside the game's own.
            Array.ForEach(Directory.GetFiles(App.cachePath, $"Cached_{typeof(T).Name}-*.bin"), File.Delete);
            SafeFile.Write(m_path, Rududa.Serialize(record));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            KzLog.Error($"Unable to create cached file. {typeof(T).FullName} loading will be slowed");
        }
    }
}
