namespace Game.Modes;

/// <summary>The player's tries and choices in the space adventure of one event. A run has files of its own.</summary>
public sealed partial class SpaceAdventureState : IGameplayState<SpaceAdventureConfig>, ILimitedListElement, IStateTryAccess
{
    public const string ID = "id";
    public const string LAST_SELECTED_SHIP_INDEX = "last_selected_ship_index";
    public const string TRY_HANDLER = "adventure_tries_handler";
    public const string VALUES_RESET_TS = "values_reset_ts";

    [Member(0), Key(ID)] public string Id { get; set; } = "";
    [Member(1), Key(LAST_SELECTED_SHIP_INDEX)] public int LastSelectedShipIndex { get; set; }
    [Member(4), Key(TRY_HANDLER)] public PurchasableTryHandler TryHandler { get; set; } = new();

    /// <summary>When the tries were last restored, in GMT; 0 for never.</summary>
    [Member(5), Key(VALUES_RESET_TS), Moment(nameof(TimeManager.CurrentTimeGMT0))] public int ValuesResetTs { get; set; }

    /// <summary>Includes the extra tries still for sale.</summary>
    public int TriesLeft => TryHandler.TriesLeft + TryHandler.AdditionalTriesLeft;

    public int AdditionalTriesLeft => TryHandler.AdditionalTriesLeft;

    /// <summary>The first call of a UTC day restores the tries.</summary>
    public void InitializeMetaGameplay(SpaceAdventureConfig config)
    {
        TryHandler.TryContainer = config.PurchasableTrySource.Clone();
        if (ValuesResetTs >= TimeConverter.ConvertDateTimeToUnixTime(TimeManager.CurrentDayStartGMT0))
            return;

        TryHandler.ResetTries();
        ValuesResetTs = TimeManager.CurrentTimeGMT0;
    }

    public void AddTry(int amount) => TryHandler.AddTryFromExternalSource(amount);

    /// <summary>For developers.</summary>
    public void ResetTriesCount() => TryHandler.ResetTries();

    public void UpdateLastSelectedShipIndex(int index) => LastSelectedShipIndex = index;
}
