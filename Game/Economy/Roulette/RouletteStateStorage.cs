namespace Game.Economy;

/// <summary>
/// The player's prize wheels. Events of the generic kind have a list of their own, so that the two don't push each other out.
/// </summary>
public sealed class RouletteStateStorage : IStateStorageTryAccess
{
    public static readonly EventActivity[] GenericRouletteActivities =
        [EventActivity.GenericRoulette1, EventActivity.GenericRoulette2, EventActivity.GenericRoulette3, EventActivity.GenericRoulette4];

    public static RouletteStateStorage Instance => PlayerData.Current.RouletteStateStorage;
    public static List<RouletteConfig> RouletteConfigs => GeneralData.Current.RouletteConfigsStorage.RouletteConfigs;

    [Member(1), Key("roulette_states_daily_limited")] public RouletteStateLimitedList RouletteStatesDailyLimited { get; set; } = new();
    [Member(2), Key("roulette_states_limited")] public RouletteStateLimitedList RouletteStatesLimited { get; set; } = new();

    internal IEnumerable<RouletteState> States =>
        RouletteStatesDailyLimited.List.Concat(RouletteStatesLimited.List).OfType<RouletteState>();

    public static string BuildId(int eventId, int configId) => $"{eventId}_{configId}";

    /// <summary>The wheel of an event; null, and logged, where there is none.</summary>
    public static RouletteConfig? GetRouletteConfigFor(GameplayEvent gameplayEvent)
    {
        if (gameplayEvent.RouletteId == -1)
        {
            KzLog.Error($"Roulette config id not defined in event {gameplayEvent.ServerId}");
            return null;
        }

        RouletteConfig? config = RouletteConfigs.Find(config => config.Id == gameplayEvent.RouletteId);
        if (config == null)
            KzLog.Error($"Unable to find config with id {gameplayEvent.RouletteId} in storage list");
        return config;
    }

    public RouletteState GetOrCreateState(int eventId, int configId)
    {
        RouletteStateLimitedList list = GetStorageFor(eventId);
        string id = BuildId(eventId, configId);
        if (list.GetElement(id, addIfNotExists: false) is { } known)
            return known;

        RouletteState state = list.AddElement(id);
        state.EventId = eventId;
        state.ConfigId = configId;
        DataSync.LocalSaveAll();
        return state;
    }

    public IStateTryAccess GetState(int eventId, int configId) => GetOrCreateState(eventId, configId);

    public RouletteStateLimitedList GetStorageFor(int eventId) =>
        GameplayEvents.GetEvent(eventId)?.HasAnyOfActivity(GenericRouletteActivities) == true ? RouletteStatesDailyLimited
            : RouletteStatesLimited;

    /// <summary>Whether the player can pay a spin.</summary>
    public bool NotificationAvailable(GameplayEvent gameplayEvent) => GetRouletteConfigFor(gameplayEvent)?.SpinResource.CanCharge() == true;

    /// <summary>Pays the spins that were paid for and not finished before the game was quit.</summary>
    public void FinishOwedSpins()
    {
        foreach (RouletteState state in States.Where(state => state.NextRewardReceived).ToList())
        {
            state.AssignConfig(state.ConfigId);
            state.FinishSpin(state.LastSpinAngleZ, forceGiveReward: true);
        }
    }

    public void UpdateTimer()
    {
        foreach (RouletteState state in States)
            state.UpdateTimer();
    }
}

/// <summary>The latest prize wheels.</summary>
public sealed class RouletteStateLimitedList : LimitedListWrapped<RouletteState>;
