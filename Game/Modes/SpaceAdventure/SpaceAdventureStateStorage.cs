namespace Game.Modes;

/// <summary>The player's states in the space adventures of live events.</summary>
public sealed class SpaceAdventureStateStorage :
    GameplayStateStorageBase<SpaceAdventureConfig, SpaceAdventureState, SpaceAdventureStateLimitedList>, IStateStorageTryAccess
{
    public static SpaceAdventureStateStorage? Instance => PlayerData.WorkingCopy?.SpaceAdventureStateStorage;

    protected override List<SpaceAdventureConfig> ConfigsSource => GeneralData.SpaceAdventureConfigs;
    protected override SpaceAdventureConfig DefaultConfig => SpaceAdventureConfig.DefaultConfig;

    /// <summary>On a new day (UTC), also for who has an adventure's page open.</summary>
    public void RestoreTries()
    {
        foreach (SpaceAdventureState state in StatesList.List.OfType<SpaceAdventureState>())
        {
            state.InitializeMetaGameplay(
                ConfigsSource.Find(config => state.Id.EndsWith($"_{config.Id}", StringComparison.Ordinal)) ?? DefaultConfig);
        }
    }

    /// <summary>
    /// The game is being closed. A flight that is under way then ends as if the player had given it up, and pays what he has picked up.
    /// </summary>
    public void LeaveFlight() =>
        StatesList.List.OfType<SpaceAdventureState>().FirstOrDefault(state => state.IsUnderWay)
            ?.EndAdventure(SpaceAdventureEndTrigger.ManualExit);

    public IStateTryAccess GetState(int eventId, int configId) => GetOrCreateState(eventId, configId);
}

public sealed class SpaceAdventureStateLimitedList : LimitedListWrapped<SpaceAdventureState>;
