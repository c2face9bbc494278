/*
 * Takes the game from nothing to a logged-in player as one coroutine, where each step waits for
 * the one before. The chosen server sets the base URL for the later calls, the configuration
 * handlers are in place before the session starts, and the player's record is asked for last. Only
 * the choice of a server is repeated here on failure, through a window.
 */
namespace Game.Net;

/// <summary>The calls of a start, in their order: server list, time, registration, login, configuration, the player's record.</summary>
internal sealed class ConnectTask(GameCore core) : TaskBase
{
    public bool HasLoggedIn { get; private set; }

    protected override IEnumerator Routine()
    {
        // Waits only for a local server that has no address yet; when LocalServer is null, the
        // pattern doesn't match and the start goes on.
        while (Connection.LocalServer is { Address: null })
            yield return null;
        yield return ChooseServer();

        RemoteWebService channel = RemoteWebService.instance ?? core.Add<RemoteWebService>();
        // Holds for the time call alone and is taken back before the login.
        channel.SkipHandleServerResponseCode = true;
        yield return TimeManager.SyncTime();
        channel.SkipHandleServerResponseCode = false;

        KeepConfigurationFresh();
        LogicSession session = core.Session = new LogicSession();
        session.Init();
        while (!session.IsValid)
            yield return null;

        HasLoggedIn = EventManager.Instance.ClientAuthDone = true;
        TimeManager.KeepInSync();
        // Only GeneralData is waited for; the arena and titan configurations may arrive later.
        while (!VersionedCacheBase<GeneralData>.Instance.CachedDataReady)
            yield return null;

        bool answered = false;
        // Both arguments are ignored, so a failed answer ends the wait as well.
        DataSyncServiceProxy.RemoteInstance.GetPlayerData((_, _) => answered = true);
        while (!answered)
            yield return null;
    }

    private static IEnumerator ChooseServer()
    {
        while (true)
        {
            // Null means no answer yet, so each round needs a fresh variable to wait on.
            MasterController.ErrorTypes? error = null;
            MasterController.Instance.RequestZozevidServersList((outcome, servers) => (error, ServerSelection.GameServers) = (outcome, servers));
            yield return Wait.While(() => error == null);
            if (error == MasterController.ErrorTypes.None)
                break;

            string key = error == MasterController.ErrorTypes.ObsoleteVersion ? "version_mismatch_key" : "error_host_unreachable";
            TaskBase message = NetWindowTask.Show(new NetMessage(NetMessageKind.Repeat, key));
            yield return Wait.While(() => !message.HasFinished);
        }

        // An earlier choice stays if the list still has it; otherwise the first server is taken,
        // which needs a list that isn't empty.
        if (!ServerSelection.IsValidServerID(ServerSelection.SelectedGameServerID))
            ServerSelection.SelectedGameServerID = ServerSelection.GameServers![0].ID;
        ServerSelection.UseAsBaseUrl();
        // Must follow UseAsBaseUrl, which sets the address. The trimming keeps a slash at its end
        // from doubling before the path.
        CrashReporter.CollectorAddress = RemoteWebServerConfig.BaseUrl.TrimEnd('/') + CrashReporter.COLLECTOR_PATH;
    }

    private static void KeepConfigurationFresh()
    {
        RemoteDataServiceProxy service = RemoteDataServiceProxy.RemoteInstance;
        KeepFresh<ArenaConfig>(service.GetArenaConfig, service.ValidateArenaConfigRevision, config => ArenaConfig.Current = config);
        KeepFresh<TitanConfig>(service.GetTitanConfig, service.ValidateTitanConfigRevision, config => TitanConfig.Current = config);
        KeepFresh<GeneralData>(service.GetGeneralData, service.ValidateGeneralDataRevision, data =>
        {
            (GeneralData.Current, TimeManager.DayStartSeconds) = (data, data.Misc.DayStartSeconds);
            // The player's record is requested only after this data is ready, so the first
            // delivery can come before DataSync is set up.
            if (DataSync.IsInit)
                IAPStoreState.Instance.Init();
        });
    }

    private static void KeepFresh<T>(Action<Action<T?, ServerResponseCodes>> fetch, Action<int, Action<bool, ServerResponseCodes>> validate, Action<T> use)
        where T : class, IVersioned
    {
        VersionedCacheBase<T> cache = VersionedCacheBase<T>.Instance;
        (cache.OnRequestRemoteData, cache.OnValidateCachedData) = (fetch, validate);
        RemoteDataUpdateTask<T>.Init(cache);
        RemoteDataUpdateTask<T>.OnRequestCompleted = (result, record) =>
        {
            // A failed or empty answer leaves the configuration in use as it was.
            if (result == RequestTaskResult.Success && record != null)
                use(record);
        };
    }
}
