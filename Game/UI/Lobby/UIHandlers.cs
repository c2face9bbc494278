namespace Game.UI;

/// <summary>
/// Celebrates new levels, and says which modes they have opened. During a battle it waits, and while a new ship is presented.
/// </summary>
public static class UIHandlers
{
    private static Predicate<GameState> ExceptBattle => ModalWindowManager.s_exceptBattlePredicate;

    /// <summary>May be called again after a restart.</summary>
    public static void Init()
    {
        PlayerData.OnExpChanged -= OnExpChanged;
        PlayerData.OnExpChanged += OnExpChanged;
        PlayerData.OnVIPExpChanged -= OnVipExpChanged;
        PlayerData.OnVIPExpChanged += OnVipExpChanged;
    }

    /// <summary>One window for each level, then one for each mode.</summary>
    public static void OnExpChanged(int level1, int level2)
    {
        for (int level = level1 + 1; level <= level2; level++)
        {
            int reached = level;
            Announce<LevelUpNotificationWindow>(window => ShowLevel(window, reached));
        }

        foreach (UIHelper.TGameMode mode in Enum.GetValues<UIHelper.TGameMode>())
        {
            if (GetGameModeUnlockLevel(mode) is > 1 and var opensAt && opensAt > level1 && opensAt <= level2)
                AddGameModeUnlockMessage(mode);
        }
    }

    /// <summary>However many levels it was, the last one is told.</summary>
    public static void OnVipExpChanged(int level1, int level2)
    {
        if (level1 < level2)
            Announce<VipLevelUpNotificationWindow>(window => window.Level = level2);
    }

    /// <summary>-1 for what isn't opened by a level.</summary>
    public static int GetGameModeUnlockLevel(UIHelper.TGameMode gameMode)
    {
        PlayerParams levels = GameParamsStorage.Player;
        return gameMode switch
        {
            UIHelper.TGameMode.Arena => levels.ArenaPlayerLevel,
            UIHelper.TGameMode.Crusade => levels.CrusadePlayerLevel,
            UIHelper.TGameMode.Challenge => levels.ChallengesPlayerLevel,
            UIHelper.TGameMode.DailyQuests => levels.DailyQuestsPlayerLevel,
            UIHelper.TGameMode.ShipGraveyard => levels.ShipGraveyardPlayerLevel,
            UIHelper.TGameMode.Titan => levels.TitanPlayerLevel,
            UIHelper.TGameMode.GrandArena => levels.GrandArenaPlayerLevel,
            UIHelper.TGameMode.ShipsFactory => levels.ShipsFactoryPlayerLevel,
            UIHelper.TGameMode.Clans => levels.ClanPlayerLevel,
            UIHelper.TGameMode.Crew => levels.CrewPlayerLevel,
            UIHelper.TGameMode.Destroyer => levels.DestroyerPlayerLevel,
            _ => -1,
        };
    }

    public static void AddGameModeUnlockMessage(UIHelper.TGameMode gameMode)
    {
        EventManager.SendActivityUnlocked(gameMode);
        PlayerData.Current.NewModeUnlocked |= gameMode is not (UIHelper.TGameMode.DailyQuests or UIHelper.TGameMode.ShipsFactory);

        // These three are no places of their own, so a line is enough.
        if (gameMode is UIHelper.TGameMode.Containers or UIHelper.TGameMode.DailyQuests or UIHelper.TGameMode.ShipsFactory)
            Announce<MessageWindow>(window => window.Text = UIHelper.GetGameModeUnlockText(gameMode));
        else
            Announce<GameModeUnlockedWindow>(window => window.Mode = gameMode);
    }

    private static void Announce<T>(Action<T> fill) where T : Window =>
        ModalWindowManager.Instance.AddModalTask(new ShipCollectedWindow.LaterTask<T>(fill), ExceptBattle);

    private static void ShowLevel(LevelUpNotificationWindow window, int level)
    {
        PlayerParams levels = GameParamsStorage.Player;
        int stamina = PlayerData.Current.Inventory.GetResource(CurrencyType.Stamina);
        window.Level = level;
        window.CurrentStaminaBefore = stamina - levels.GetRegenStamina(level);
        window.CurrentStaminaAfter = stamina;
        window.MaxStaminaBefore = levels.GetMaxStamina(level - 1);
        window.MaxStaminaAfter = levels.GetMaxStamina(level);
    }
}
