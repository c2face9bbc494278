// Shell: finding a state by its event and configuration.
namespace Game.Modes;

/// <summary>The player's states in the space adventures of live events.</summary>
public sealed class SpaceAdventureStateStorage
{
    public const string STATES_LIST = "list_generic";

    public static SpaceAdventureStateStorage? Instance => PlayerData.WorkingCopy?.SpaceAdventureStateStorage;

    [Member(1), Key(STATES_LIST)] public SpaceAdventureStateLimitedList StatesList { get; set; } = new();
}

public sealed class SpaceAdventureStateLimitedList : LimitedListWrapped<SpaceAdventureState>;
