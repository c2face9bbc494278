namespace Game.Modes;

/// <summary>The player's states in the space adventures of live events.</summary>
public sealed class SpaceAdventureStateStorage :
    GameplayStateStorageBase<SpaceAdventureConfig, SpaceAdventureState, SpaceAdventureStateLimitedList>, IStateStorageTryAccess
{
    public static SpaceAdventureStateStorage? Instance => PlayerData.WorkingCopy?.SpaceAdventureStateStorage;

    protected override List<SpaceAdventureConfig> ConfigsSource => GeneralData.SpaceAdventureConfigs;
    protected override SpaceAdventureConfig DefaultConfig => SpaceAdventureConfig.DefaultConfig;

    public IStateTryAccess GetState(int eventId, int configId) => GetOrCreateState(eventId, configId);
}

public sealed class SpaceAdventureStateLimitedList : LimitedListWrapped<SpaceAdventureState>;
