namespace Game.Modes;

/// <summary>The player's states in one mode of live events: one for each event and configuration, the latest seven.</summary>
public abstract class GameplayStateStorageBase<TConfig, TState, TStatesList>
    where TConfig : class, IGameplayConfig
    where TState : class, IGameplayState<TConfig>, ILimitedListElement, new()
    where TStatesList : LimitedListWrapped<TState>, new()
{
    public const string STATES_LIST = "list_generic";

    [Member(1), Key(STATES_LIST)] public TStatesList StatesList { get; set; } = new();

    protected static GeneralData GeneralData => GeneralData.Current;

    protected abstract List<TConfig> ConfigsSource { get; }

    /// <summary>Stands in for a configuration that is gone, so that the event's window still opens.</summary>
    protected abstract TConfig DefaultConfig { get; }

    public virtual string BuildId(int eventId, int configId) => $"{eventId}_{configId}";

    public virtual void GetIdFromString(string input, out int eventId, out int configId)
    {
        string[] parts = input.Split('_');
        eventId = int.Parse(parts[0]);
        configId = int.Parse(parts[1]);
    }

    public virtual TConfig? GetConfigBy(int id)
    {
        TConfig? config = ConfigsSource.Find(config => config.Id == id);
        if (config == null)
            KzLog.Error($"Unable to find config with id {id} in storage list");
        return config;
    }

    /// <summary>The state, under the rules that the configuration gives now.</summary>
    public TState GetOrCreateState(int eventId, int configId)
    {
        TState state = GetOrCreateState(BuildId(eventId, configId));
        state.InitializeMetaGameplay(GetConfigBy(configId) ?? DefaultConfig);
        return state;
    }

    public TState GetOrCreateState(string buildId) => StatesList.GetElement(buildId, addIfNotExists: true)!;
}
