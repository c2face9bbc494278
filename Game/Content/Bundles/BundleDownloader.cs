/*
 * Runs one download set at a time and turns its progress into what the window shows.
 * DownloadAndDispose waits until m_currentDownloadingFiles is null, claims it, and hands the
 * packs' files to a RemoteFiles set; Fetch and ProcessGameConfig both go through it. Meanwhile
 * OnFrame passes the set to Drive, which approves it, shows progress and offers a retry. Finish
 * then frees the field, records the state of each pack and commits or resets its files.
 */
using System.Globalization;

namespace Game.Content;

/// <summary>Brings packs of bundles from the content server into the player's data folder, and shows how that goes.</summary>
public sealed partial class BundleDownloader : Component
{
    private const string CHECK_VERSION = "ContentDownloading_Window_CheckVersion";
    private const float MEGABYTE = 1024 * 1024;

    private static BundleDownloader? s_instance;

    private readonly Dictionary<PackType, State> m_statesByType = [];
    private readonly OrderedDictionary<PackType, Pack> m_packsByType = CreatePacks();
    /// <summary>
    /// Doubles as the lock: not null from the claim in DownloadAndDispose until Finish or
    /// OnDestroy.
    /// </summary>
    private RemoteFiles? m_currentDownloadingFiles;
    /// <summary>
    /// Time left before the window hides, counted down only while no set runs and no dialog is
    /// open.
    /// </summary>
    private float m_autoHideWindowTime;
    private bool m_showWindow = true;

    /// <summary>
    /// There is no state for failure: Finish puts such a pack back to Null, so that Fetch may try
    /// it again.
    /// </summary>
    public enum State { Null = 0, InProgress = 1, Success = 2 }

    public static BundleDownloader Instance =>
        s_instance != null ? s_instance : s_instance = new SceneObject(nameof(BundleDownloader)) { keep = true }.Add<BundleDownloader>();

    public static void Shutdown()
    {
        DestroyNow(s_instance.Alive()?.obj);
        s_instance = null;
    }

    public State GetState(PackType packType) => m_statesByType.GetValueOrDefault(packType);
    public Pack GetPack(PackType packType) => m_packsByType[packType];
    /// <summary>
    /// Null for a bundle that doesn't come from the content server, and for one that no pack holds.
    /// </summary>
    public IRemoteFile? GetFile(BundleType type) => GetPack(GetPackType(type)).TryGetFile(type, out IRemoteFile? file) ? file : null;

    /// <summary>The first pack that holds the bundle.</summary>
    public PackType GetPackType(BundleType type) =>
        m_packsByType.Where(pack => pack.Value.Types.Contains(type)).Select(pack => pack.Key).FirstOrDefault(PackType.Other);

    public void UpdateUrls()
    {
        foreach (Pack pack in m_packsByType.Values)
            pack.UpdateUrls();
    }

    /// <summary>Forgets that the pack was downloaded, and gives it new files at the current versions.</summary>
    public void OnReload(PackType packType)
    {
        // Call this only while the pack isn't part of a running set, as Reset disposes the files
        // that the set works on.
        if (GetState(packType) == State.InProgress)
            KzLog.Error("Unexpected state: " + State.InProgress);
        m_statesByType.Remove(packType);
        GetPack(packType).Reset();
    }

    /// <summary>
    /// Downloads the packs (all, when none is named) as one set, after any set that is running. A failure waits for a retry.
    /// </summary>
    public IEnumerator DownloadAndDispose(bool canSendEvents, float autoHideWindowTime, bool showWindow, params PackType[]? packsToDownload)
    {
        // No yield lies between the end of this wait and the claim below, so of several waiting
        // callers the first to be resumed takes the turn.
        while (m_currentDownloadingFiles is not null)
            yield return null;

        // Set only after the wait, or the set still running would take on this caller's window
        // settings.
        m_autoHideWindowTime = autoHideWindowTime;
        m_showWindow = showWindow;
        KzLog.Info("BundleDownloader: Starting downloading bundles");
        EventManager.SendBundlesDownloadStarted(TimeManager.IsCorrect);

        // Filtering the enum, not the argument, puts the packs in order of value and drops
        // duplicates: UI, Config, UI becomes Config, UI.
        PackType[] packs = [.. Enum.GetValues<PackType>().Where(type => packsToDownload is null or [] || packsToDownload.Contains(type))];
        SetStates(packs, State.InProgress);
        using var files = new RemoteFiles(packs.SelectMany(type => GetPack(type).Files), RemoteFiles.CreateRunner(), approveRequired: true);
        try
        {
            m_currentDownloadingFiles = files;
            files.CurrentStats.CanSendEvents = canSendEvents;
            yield return files.Download();
        }
        finally
        {
            // In a finally block, so that no pack stays InProgress if the enumerator is disposed
            // midway. The set itself is disposed only after this, so its state can still be read.
            Finish(packs, files.CurrentState == RemoteFiles.State.Downloaded);
        }
    }

    /// <summary>Refreshes and opens the configuration bundle, and puts its configuration in force.</summary>
    public IEnumerator ProcessGameConfig()
    {
        BundleManager bundles = BundleManager.Instance;
        bundles.Unload(BundleType.Config, unloadAllLoadedObjects: true);
        // Must be read before the download, because Commit replaces the stored file.
        int? previousVersion = ReadStoredVersion();

        // In a browser this download has a window of its own, which would lie over the steps of the start.
        OnReload(PackType.Config);
        if (RuntimeApplication.IsWeb)
            LoadScreen.Instance.HideLoadingText();
        yield return DownloadAndDispose(false, 1, RuntimeApplication.IsWeb, PackType.Config);
        if (RuntimeApplication.IsWeb)
            LoadScreen.Instance.ShowLoadingText();
        yield return bundles.Load(BundleType.Config);
        // Without a readable configuration the one in force stays, along with the addresses built
        // from it.
        if (GameConfig.ReadRemote() is not { } config)
        {
            KzLog.Error("Apply remote game config failed");
            yield break;
        }

        GameConfig.Current = config;
        KzLog.Info("Apply remote game config. Bundle version: " + config.bundleVersion);
        // With no stored version to compare, no event is sent; 41 followed by 42 sends one.
        if (previousVersion is { } previous && previous != config.bundleVersion)
            EventManager.SendAssetBundleVersionChanged(previous, config.bundleVersion);
        UpdateUrls();
    }

    /// <summary>Sees to it that the pack of one bundle has been downloaded.</summary>
    internal IEnumerator Fetch(BundleType type)
    {
        PackType pack = GetPackType(type);
        // The running set may include this pack. If it succeeds there is nothing left to do; if it
        // doesn't, the state is Null again and the pack gets a set of its own.
        while (m_currentDownloadingFiles is not null && GetState(pack) != State.Success)
            yield return null;
        if (GetState(pack) == State.Null)
            yield return DownloadAndDispose(true, 0, true, pack);
    }

    protected override void OnWake()
    {
        LocalSettings settings = LocalSettings.Instance;
        if (settings.CdnIndex is 1 or 2)
            return;

        // Both mirrors have the same address today; the draw only tells the statistics which one a player would use.
        settings.CdnIndex = Random.Shared.Next(2);
        settings.Save();
    }

    protected override void OnFrame()
    {
        // The countdown starts once the set is gone: with 1 second and frames of 0.25 the window
        // hides on the fourth, with 0 on the first.
        if (m_currentDownloadingFiles is { } files)
            Drive(files);
        else if (ContentDownloadingWindow.Shown is { DialogWindowActive: false } window && (m_autoHideWindowTime -= Time.delta) <= 0)
            window.Hide();
    }

    protected override void OnDestroy()
    {
        m_currentDownloadingFiles?.Dispose();
        m_currentDownloadingFiles = null;
        foreach (Pack pack in m_packsByType.Values)
            pack.DisposeAllFiles();
    }

    private static int? ReadStoredVersion()
    {
        if (!BundleManager.Instance.IsFileExist(BundleType.Config))
            return null;

        string path = BundleManager.GetPath(BundleType.Config);
        var bundle = Bundle.Open(path);
        if (bundle == null)
            KzLog.Error($"Load asset bundle at path '{path}' failed");

        int? version = GameConfig.FromAssetBundle(bundle)?.bundleVersion;
        // The number is taken out before this, as closing with objects also takes the
        // configuration away.
        bundle?.Close(withObjects: true);
        return version;
    }

    private void Finish(PackType[] packs, bool downloaded)
    {
        m_currentDownloadingFiles = null;
        SetStates(packs, downloaded ? State.Success : State.Null);
        foreach (PackType type in packs)
        {
            // Only a full set is committed. Otherwise each pack gets new files, so that the next
            // attempt doesn't inherit failed ones.
            if (downloaded)
                GetPack(type).Commit();
            else
                GetPack(type).Reset();
        }

        if (!downloaded)
            return;
        KzLog.Info("BundleDownloader: Bundles downloaded");
        EventManager.SendBundlesDownloaded();
    }

    private void SetStates(PackType[] packs, State state) => Array.ForEach(packs, type => m_statesByType[type] = state);

    private void Drive(RemoteFiles files)
    {
        // A silent download opens no window here, so the one read below may be null.
        if (m_showWindow && ContentDownloadingWindow.Shown == null)
            ContentDownloadingWindow.Instance.Show();

        ContentDownloadingWindow? window = ContentDownloadingWindow.Shown;
        switch (files.CurrentState)
        {
            case RemoteFiles.State.GetFilesInfo:
                Display(window, CHECK_VERSION, TextStorage.GetTextOrEmptyIfNotExist("ContentDownloading_Window_ReceivingMetadata"), 0);
                break;
            case RemoteFiles.State.Approving or RemoteFiles.State.Downloading:
                DisplayProgress(window, files);
                // The set was made to wait for approval. It gets it as soon as no dialog is open,
                // and also when there is no window, since null is not true.
                if (files.CurrentState == RemoteFiles.State.Approving && window?.DialogWindowActive != true)
                    files.Approve();
                break;
            case RemoteFiles.State.Fail when files.FailedFile is null:
                window?.HideErrorMessage();
                break;
            // The guard keeps the dialog from being opened anew every frame. Going through
            // Instance, even a silent download asks the player. The retry reads the field, so it
            // does nothing if the set has ended meanwhile.
            case RemoteFiles.State.Fail when window?.RetryDialogActive != true:
                Display(ContentDownloadingWindow.Instance, "ContentDownloading_Window_Init", "", 0);
                ContentDownloadingWindow.Instance.ShowRetryDialog(files.FailedFile, () => m_currentDownloadingFiles?.Retry());
                break;
        }
    }

    private static void DisplayProgress(ContentDownloadingWindow? window, RemoteFiles files)
    {
        float done = files.DownloadedSize / MEGABYTE;
        float total = files.Size / MEGABYTE;
        // Up to 0.1 MB, about 104,858 bytes, no sizes are shown and the title stays at the version
        // check. 5,242,880 of 10,485,760 bytes reads "5.0 MB / 10.0 MB".
        string sizes = total > 0.1f ? string.Create(CultureInfo.InvariantCulture, $"{done:F1} MB / {total:F1} MB") : "";
        Display(window, sizes.Length > 0 ? "ContentDownloading_Window_AdditionalDownload" : CHECK_VERSION, sizes, files.Progress);
    }

    private static void Display(ContentDownloadingWindow? window, string titleKey, string text, float progress)
    {
        window?.SetTile(TextStorage.GetTextOrEmptyIfNotExist(titleKey));
        window?.SetProgress(null, text, progress);
    }
}
