/*
 * Raises player and VIP levels and answers what the current caps are. Both ways of gaining
 * experience let ExperienceLadder work out the final level and the remaining experience, then
 * raise the level one step at a time so that each level has its own events, and tell the listeners
 * last. The tables come from GameParamsStorage, so these members need it to be filled.
 */
namespace Game.Core;

public sealed partial class PlayerData
{
    /// <summary>Accounts from this client version on need a higher VIP level to be rid of advertisements.</summary>
    private const int FIRST_NEW_NO_ADS_VERSION = 24183;

    /// <summary>Experience was gained; told the level before and after.</summary>
    public static event Action<int, int>? OnExpChanged;

    /// <summary>VIP experience was gained; told the VIP level before and after.</summary>
    public static event Action<int, int>? OnVIPExpChanged;

    /// <summary>Lower while a tutorial holds the player back.</summary>
    public int MaxLevel
    {
        get
        {
            // Fleet is asked first, so it decides the cap while both tutorials are open;
            // FourthShip counts only after it. Null means that neither holds the player.
            TutorialType? holding = !Tutorial.IsCompleted(TutorialType.Fleet) ? TutorialType.Fleet
                : !Tutorial.IsCompleted(TutorialType.FourthShip) ? TutorialType.FourthShip : null;
            // No holding tutorial, or one without an entry in the tables, gives 0, which the next
            // line takes as no cap.
            int level = holding is { } type ? TutorialData.Get(type)?.MaxPlayerLevel ?? 0 : 0;
            // With a general maximum of 100, a tutorial cap of 10 gives 10, while 0 or 120 gives
            // 100.
            return level >= 1 && level < Params.MaxLevel ? level : Params.MaxLevel;
        }
    }

    public int MaxVIPLevel => Params.MaxVIPLevel;
    public int MaxStamina => Params.GetMaxStamina(Level);
    /// <summary>
    /// True only when the bar for the level after the cap is exactly full. When a finished tutorial
    /// lifts the cap, Level no longer equals MaxLevel and experience is accepted again.
    /// </summary>
    public bool IsMaxExperience => Level == MaxLevel && Experience == Params.GetExpForLevel(Level + 1);
    public bool IsMaxVIPExperience => VIPLevel == MaxVIPLevel && VIPExperience == Params.GetExpForVIPLevel(VIPLevel + 1);

    /// <summary>
    /// The comparison is strict: 24182 still uses NoAdsVip, 24183 already uses NoAdsVipNew.
    /// </summary>
    public int NoAdsVIPLevel =>
        RegClientVersion < FIRST_NEW_NO_ADS_VERSION ? GeneralData.Current.Misc.NoAdsVip : GeneralData.Current.Misc.NoAdsVipNew;

    private static PlayerParams Params => GameParamsStorage.Player;

    public void AddExperience(int value)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        // Zero, negative gains and a full bar change nothing, and listeners are not told.
        if (value < 1 || IsMaxExperience)
            return;

        int oldLevel = Level;
        (int level, Experience) = ExperienceLadder.Climb(Level, Experience, value, MaxLevel, Params.GetExpForLevel);
        // Experience is already final here, while Level catches up one by one. From level 4 to 6,
        // GainLevel runs twice and grants the stamina of 5 and then of 6.
        for (int gained = level - oldLevel; gained > 0; gained--)
            GainLevel();
        // Also told when no level was gained; both numbers are then equal.
        Listeners.Tell(OnExpChanged, oldLevel, Level);
    }

    public void AddVIPExperience(int value)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        if (value < 1 || IsMaxVIPExperience)
            return;

        int oldLevel = VIPLevel;
        (int level, VIPExperience) = ClimbVIPLadder(value);
        // The increment comes before the event is built, so each event carries the level just
        // reached.
        for (int gained = level - oldLevel; gained > 0; gained--)
            GameEventManager.SendEvent(new VIPLevelReachedEvent(++VIPLevel));
        // Sent once per call, however many levels were gained.
        if (VIPLevel != oldLevel)
            EventManager.SendVipObtained();
        Listeners.Tell(OnVIPExpChanged, oldLevel, VIPLevel);
        DataSync.CommitAll();
    }

    /// <summary>The VIP level that this much more VIP experience would bring.</summary>
    public int GetVIPLevelPrediction(int expValue) => expValue < 1 ? VIPLevel : ClimbVIPLadder(expValue).Level;

    /// <summary>
    /// Only calculates and assigns nothing, which lets GetVIPLevelPrediction ask without granting
    /// experience.
    /// </summary>
    private (int Level, int Experience) ClimbVIPLadder(int gain) =>
        ExperienceLadder.Climb(VIPLevel, VIPExperience, gain, MaxVIPLevel, Params.GetExpForVIPLevel);

    private void GainLevel()
    {
        // Must come first: the steps below read Level and mean the new one.
        Level++;
        HeroCollection.UpdateMaxLevel(Level);
        Inventory.AddResource(CurrencyType.Stamina, Params.GetRegenStamina(Level));
        GatelineController.UpdateRole(Level);
        PlayerSession.ReportToChannel($"player_level_{Level}");
        GameEventManager.SendEvent(new PlayerLevelReachedEvent(Level));
        EventManager.SendPlayerLevelUp(Level);
    }
}
