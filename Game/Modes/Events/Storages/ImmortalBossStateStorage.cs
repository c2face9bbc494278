/*
 * Ties the boss configurations to the shared state storage and also answers as
 * IStateStorageTryAccess, so code that deals only in tries can reach a boss state through
 * GetState.
 */
namespace Game.Modes;

/// <summary>The player's states against the bosses of live events.</summary>
public sealed class ImmortalBossStateStorage :
    GameplayStateStorageBase<ImmortalEventBossConfig, ImmortalEventBossState, ImmortalBosseStateLimitedList>, IStateStorageTryAccess
{
    public static ImmortalBossStateStorage? Instance => PlayerData.WorkingCopy?.ImmortalBossStateStorage;

    protected override List<ImmortalEventBossConfig> ConfigsSource => GeneralData.ImmortalBossData.Configs;
    protected override ImmortalEventBossConfig DefaultConfig => ImmortalEventBossConfig.DefaultConfig;

    /// <summary>
    /// Unlike the base method, logs nothing for an unknown id; GetOrCreateState then falls back to
    /// DefaultConfig.
    /// </summary>
    public override ImmortalEventBossConfig? GetConfigBy(int id) => ConfigsSource.Find(config => config.Id == id);

    public IStateTryAccess GetState(int eventId, int configId) => GetOrCreateState(eventId, configId);
}

public sealed class ImmortalBosseStateLimitedList : LimitedListWrapped<ImmortalEventBossState>;
