namespace Game.Net;

public enum ConnectionState { Off, Starting, LoggedIn, Offline }

/// <summary>The game's way to its server: the calls that a start makes, in their order, and how they stand now.</summary>
public static class Connection
{
    private const double LONGEST_WAIT_FOR_TIME = 1;

    static Connection() => App.reset += () =>
    {
        LocalServer = null;
        CrashReporter.CollectorAddress = "";
    };

    /// <summary>Null when <c>--server</c> names another, and before <see cref="StartServer"/>.</summary>
    public static LocalServer? LocalServer { get; private set; }

    public static ConnectionState State =>
        MaintenanceHandler.InProgress || SessionErrorHandler.InProgress ? ConnectionState.Offline
        : Session == null ? LocalServer == null ? ConnectionState.Off : ConnectionState.Starting
        : !Session.IsValid && !SessionSilentRestore.InProgress ? ConnectionState.Starting
        : RemoteWebService.IsOnline && LocalServer is not { Running: null } ? ConnectionState.LoggedIn
        : ConnectionState.Offline;

    /// <summary>Why the game is offline, in the player's language; null while it isn't.</summary>
    public static string? Message => State != ConnectionState.Offline ? null
        : TextStorage.GetText(MaintenanceHandler.InProgress ? "error_maintainance" : "error_host_unreachable");

    private static LogicSession? Session => GameCore.Instance?.Session;

    /// <summary>Starts the local server, unless one runs or <c>--server</c> names another.</summary>
    public static void StartServer()
    {
        if (Invitation.Address is { } address)
            NetConfig.Instance.UseLocalServer(address);
        else
            LocalServer ??= Unloadable.CreateHost(nameof(LocalServer)).Add<LocalServer>();
    }

    /// <summary>Waits for the server, chooses one of its list, and takes its time.</summary>
    public static IEnumerator Reach(GameCore core)
    {
        StartServer();
        while (LocalServer is { Address: null })
            yield return null;
        yield return ChooseServer();

        RemoteWebService channel = RemoteWebService.instance ?? core.Add<RemoteWebService>();
        channel.SkipHandleServerResponseCode = true;
        TimeManager.SyncOnce();

        // The login brings a time too, so a slow answer delays nobody.
        double end = Time.real + LONGEST_WAIT_FOR_TIME;
        yield return Wait.While(() => TimeManager.IsProcessing && Time.real < end);
        channel.SkipHandleServerResponseCode = false;
        KeepConfigurationFresh();
    }

    /// <summary>
    /// Registers and logs in with a new session, and thereby asks for what is new in the configuration.
    /// A step that fails is told in a window, whose button takes it again.
    /// </summary>
    public static IEnumerator LogIn(GameCore core)
    {
        // Each login would be refused before it goes out, and the server seem not to answer.
        var server = new Uri(RemoteWebServerConfig.BaseUrl);
        if (!HttpTransport.MayCarryLogin(server))
            yield return NetWindowTask.Show(NetMessage.BeforeTheEnd("error_plain_login", server.Authority));

        core.Session = new LogicSession();
        core.Session.Init();

        // A login that is refused for good may have given way to another.
        while (!core.Session.IsValid)
            yield return null;

        EventManager.Instance.ClientAuthDone = true;
    }

    /// <summary>The server's configuration is in force.</summary>
    public static bool IsConfigured =>
        VersionedCacheBase<GeneralData>.Instance.CachedDataReady && VersionedCacheBase<GeneralData>.Holds(GeneralData.Current);

    /// <summary>Takes the step again that has left the game offline.</summary>
    public static void Repeat()
    {
        LocalServer?.Revive();
        InfoServiceProxy.RemoteInstance.Ping(null);
    }

    private static void Use(GeneralData data)
    {
        GeneralData.Current = data;
        TimeManager.DayStartSeconds = data.Misc.DayStartSeconds;
        if (PlayerData.WorkingCopy is not { } player)
            return;

        player.IAPStore.Init();
        VIPStore.UpdateStates();
    }

    private static IEnumerator ChooseServer()
    {
        while (true)
        {
            MasterController.ErrorTypes? error = null;
            MasterController.Instance.RequestZozevidServersList((outcome, servers) =>
            {
                error = outcome;
                ServerSelection.GameServers = servers;
            });
            yield return Wait.While(() => error == null);
            if (error == MasterController.ErrorTypes.None)
                break;

            string key = error == MasterController.ErrorTypes.ObsoleteVersion ? "version_mismatch_key" : "error_host_unreachable";
            TaskBase message = NetWindowTask.Show(MasterController.Instance.IsUninvited
                ? NetMessage.BeforeTheEnd("error_uninvited")
                : new NetMessage(NetMessageKind.Repeat, key));
            yield return Wait.While(() => !message.HasFinished);
        }

        if (!ServerSelection.IsValidServerID(ServerSelection.SelectedGameServerID))
            ServerSelection.SelectedGameServerID = ServerSelection.GameServers![0].ID;
        ServerSelection.UseAsBaseUrl();
        CrashReporter.CollectorAddress = RemoteWebServerConfig.BaseUrl.TrimEnd('/') + CrashReporter.COLLECTOR_PATH;
    }

    private static void KeepConfigurationFresh()
    {
        RemoteDataServiceProxy service = RemoteDataServiceProxy.RemoteInstance;
        KeepFresh<GeneralData>(service.GetGeneralData, service.ValidateGeneralDataRevision, Use);
        KeepFresh<ArenaConfig>(service.GetArenaConfig, service.ValidateArenaConfigRevision, config => ArenaConfig.Current = config);
        KeepFresh<TitanConfig>(service.GetTitanConfig, service.ValidateTitanConfigRevision, config => TitanConfig.Current = config);
    }

    private static void KeepFresh<T>(
        Action<Action<T?, ServerResponseCodes>> fetch, Action<int, Action<bool, ServerResponseCodes>> validate, Action<T> use)
        where T : class, IVersioned
    {
        VersionedCacheBase<T> cache = VersionedCacheBase<T>.Instance;
        cache.OnRequestRemoteData = fetch;
        cache.OnValidateCachedData = validate;
        RemoteDataUpdateTask<T>.Init(cache);
        RemoteDataUpdateTask<T>.OnRequestCompleted = (result, record) =>
        {
            if (result == RequestTaskResult.Success && record != null)
                use(record);
        };
    }
}
