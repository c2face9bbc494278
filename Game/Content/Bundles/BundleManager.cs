using System.Diagnostics.CodeAnalysis;

namespace Game.Content;

/// <summary>Opens bundles by type, loads assets from them, and refreshes them when the server announces new content.</summary>
public sealed partial class BundleManager : Component
{
    // Open files belong to the process, not to the object that drives the loading.
    private static readonly Dictionary<BundleType, Bundle> s_bundlesByType = [];
    private static BundleManager? s_instance;

    private readonly Dictionary<BundleType, State> m_statesByType = [];
    private readonly List<AsyncAssetState> m_asyncAssetsStates = [];
    private List<Action> m_onLateUpdate = [];
    private List<Action> m_onLateUpdateNew = [];

    public enum State { Null = 0, InProgress = 1, Success = 2, Fail = 3 }

    public static BundleManager Instance =>
        s_instance != null ? s_instance : s_instance = new SceneObject(nameof(BundleManager)) { keep = true }.Add<BundleManager>();

    /// <summary>The bundles whose packs the next <see cref="Reload"/> refreshes.</summary>
    public List<BundleType> BundlesToUpdate { get; } = [];

    /// <summary>Set when a reload brought another content version; the lobby tells the player and clears it.</summary>
    public bool NewBundlesAvailable { get; set; }

    public bool IsFileExist(BundleType type) => File.Exists(GetPath(type));

    public bool TryGetAssetBundle(BundleType type, [NotNullWhen(true)] out Bundle? bundle) =>
        s_bundlesByType.TryGetValue(type, out bundle) && bundle != null;

    public State GetState(BundleType type) => TryGetAssetBundle(type, out _) ? State.Success : m_statesByType.GetValueOrDefault(type);

    /// <summary>Downloads the bundle where need be, and opens it over some frames. Callers of a running load share its result.</summary>
    public Routine Load(BundleType type, Action<State>? onComplete = null) => StartRoutine(LoadSteps(type, onComplete));

    /// <summary>Opens the file that is there, at once; or another one in its place.</summary>
    public bool Open(BundleType type, string? file = null) =>
        TryGetAssetBundle(type, out _) || Keep(type, Bundle.Open(file ?? GetPath(type))) == State.Success;

    public Routine Reload(Action? onComplete = null) => StartRoutine(ReloadSteps(onComplete));

    public void Unload(BundleType type, bool unloadAllLoadedObjects)
    {
        if (s_bundlesByType.Remove(type, out Bundle? bundle))
            bundle.Close(unloadAllLoadedObjects);
        m_statesByType.Remove(type);
    }

    /// <summary>Deletes a downloaded bundle with its side file; one that came with the game is never deleted.</summary>
    public void Delete(BundleType type)
    {
        if (GetBundleData(type) is { Http: true } && SideFile.DeleteWith(GetPath(type)))
            KzLog.Info($"Bundle '{type}' deleted");
    }

    /// <summary>A template asked for as a component type gives that component of its root.</summary>
    public EngineObject? LoadAsset(BundleType bundleType, string path, Type type)
    {
        if (GetBundleData(bundleType) is not { } record)
            KzLog.Error($"Assetbundle '{bundleType}' not exist");
        else if (!TryGetAssetBundle(bundleType, out Bundle? bundle))
            KzLog.Error($"Load '{path}' from asset bundle '{record.Name}' failed");
        else if (bundle.Has(path))
            return Pick(bundle.Load(path, StoredType(type)), type, path);
        return null;
    }

    /// <summary>False means that no callback will come: the bundle isn't open, or that path is being loaded already.</summary>
    public bool LoadAssetAsync(BundleType bundleType, string path, Type type, Action<EngineObject?>? onComplete)
    {
        if (GetBundleData(bundleType) is not { } record)
        {
            KzLog.Error($"Asset bundle '{bundleType}' doesn't exist");
            return false;
        }

        if (!TryGetAssetBundle(bundleType, out Bundle? bundle))
        {
            KzLog.Error($"Load '{path}' from assetbundle '{record.Name}' failed");
            return false;
        }

        if (m_asyncAssetsStates.Exists(state => state.Path.Equals(path, StringComparison.OrdinalIgnoreCase)))
            return false;

        m_asyncAssetsStates.Add(new AsyncAssetState(path, type, bundle.LoadAsync(path, StoredType(type)), onComplete));
        return true;
    }

    public IEnumerator UnloadUnusedAssets(Action? callback)
    {
        yield return Assets.UnloadUnused();
        callback?.Invoke();
    }

    /// <summary>Runs the action once, in the next late-frame pass.</summary>
    public void AddLateUpdateCallback(Action? action)
    {
        if (action is not null)
            m_onLateUpdateNew.Add(action);
    }

    protected override void OnLateFrame()
    {
        // Taken off the list first: a callback may ask for the same path again, or throw.
        for (int index = 0, left = m_asyncAssetsStates.Count; left > 0; left--)
        {
            AsyncAssetState state = m_asyncAssetsStates[index];
            if (!state.Request.done)
            {
                index++;
                continue;
            }

            m_asyncAssetsStates.RemoveAt(index);
            state.OnComplete?.Invoke(Pick(state.Request.result, state.Type, state.Path));
        }

        (m_onLateUpdate, m_onLateUpdateNew) = (m_onLateUpdateNew, m_onLateUpdate);
        m_onLateUpdateNew.Clear();
        foreach (Action action in m_onLateUpdate)
            action();
    }

    private static Type StoredType(Type wanted) => wanted.IsSubclassOf(typeof(Component)) ? typeof(SceneObject) : wanted;

    private static EngineObject? Pick(EngineObject? asset, Type type, string path)
    {
        if (asset is not SceneObject template || type.IsInstanceOfType(asset))
            return asset;

        Component? component = template.Get(type);
        if (component == null)
            KzLog.Error($"Get component '{type}' failed. Asset: {path}");
        return component;
    }

    private IEnumerator LoadSteps(BundleType type, Action<State>? onComplete)
    {
        State found = GetState(type);
        if (found != State.Null)
            KzLog.Info($"Load AssetBundle '{type}', state '{found}'");

        if (found is State.Null or State.Fail)
            yield return FetchAndOpen(type);
        while (GetState(type) == State.InProgress)
            yield return null;
        onComplete?.Invoke(GetState(type));
    }

    private IEnumerator FetchAndOpen(BundleType type)
    {
        if (GetBundleData(type) is not { } record)
        {
            KzLog.Error($"Asset bundle '{type}' doesn't exist");
            m_statesByType[type] = State.Fail;
            yield break;
        }

        m_statesByType[type] = State.InProgress;
        if (record.Http)
        {
            yield return BundleDownloader.Instance.Fetch(type);
            if (BundleDownloader.Instance.GetFile(type)?.CurrentState != RemoteFileBase.State.Downloaded)
            {
                m_statesByType[type] = State.Fail;
                yield break;
            }
        }

        string path = GetPath(type);
        KzLog.Info("Load asset bundle from file: " + path);

        // Opening reads only the index; damage behind it would show as a missing table or window in the middle of the game.
        Task<bool> damaged = Task.Run(() => SideFile.IsDamaged(path));
        Loading<Bundle> opening = Bundle.OpenAsync(path);

        // An automated run spends no frames on the check, so that the same frames come on every machine.
        yield return Wait.While(() => !opening.done || !(damaged.IsCompleted || App.automated));

        bool openedMeanwhile = TryGetAssetBundle(type, out _);
        if (openedMeanwhile || damaged.Result)
            opening.result?.Close(withObjects: false);
        if (!openedMeanwhile && Keep(type, opening.result) == State.Fail && record.Http)
            Discard(type);
    }

    private State Keep(BundleType type, Bundle? bundle)
    {
        if (bundle == null)
        {
            KzLog.Error("Create asset from file failed: " + GetBundleData(type)?.Name);
            return m_statesByType[type] = State.Fail;
        }

        s_bundlesByType[type] = bundle;
        m_statesByType.Remove(type);
        return State.Success;
    }

    // A download that won't open would pass every later check by its side file, so both go and the next load fetches it anew.
    private void Discard(BundleType type)
    {
        Delete(type);
        BundleDownloader.Instance.OnReload(BundleDownloader.Instance.GetPackType(type));
    }

    private IEnumerator ReloadSteps(Action? onComplete)
    {
        if (BundlesToUpdate.Count > 0)
        {
            BundleDownloader downloader = BundleDownloader.Instance;
            List<BundleDownloader.PackType> packs =
                [.. BundlesToUpdate.Append(BundleType.Config).Select(downloader.GetPackType).Distinct()];
            BundlesToUpdate.Clear();
            foreach (BundleDownloader.PackType pack in packs)
                yield return Forget(pack);

            packs.Remove(BundleDownloader.PackType.Config);
            yield return downloader.ProcessGameConfig();
            if (packs.Count > 0)
                yield return downloader.DownloadAndDispose(true, 0, true, [.. packs]);
            foreach (BundleType type in packs.SelectMany(pack => downloader.GetPack(pack).Types))
                yield return Load(type);
        }
        onComplete?.Invoke();
    }

    private IEnumerator Forget(BundleDownloader.PackType pack)
    {
        BundleDownloader downloader = BundleDownloader.Instance;
        if (downloader.GetState(pack) == BundleDownloader.State.InProgress)
        {
            // What is arriving right now is as fresh as it gets.
            yield return Wait.While(() => downloader.GetState(pack) == BundleDownloader.State.InProgress);
            yield break;
        }

        foreach (BundleData record in downloader.GetPack(pack).Bundles.OfType<BundleData>())
            Unload(record.Type, unloadAllLoadedObjects: true);
        downloader.OnReload(pack);
    }

    private sealed record AsyncAssetState(string Path, Type Type, Loading<EngineObject> Request, Action<EngineObject?>? OnComplete);
}
