// Shell: finding a state by its event and configuration.
namespace Game.Modes;

/// <summary>The player's states against the bosses of live events.</summary>
public sealed class ImmortalBossStateStorage
{
    public const string STATES_LIST = "list_generic";

    public static ImmortalBossStateStorage? Instance => PlayerData.WorkingCopy?.ImmortalBossStateStorage;

    [Member(1), Key(STATES_LIST)] public ImmortalBosseStateLimitedList StatesList { get; set; } = new();
}

public sealed class ImmortalBosseStateLimitedList : LimitedListWrapped<ImmortalEventBossState>;
