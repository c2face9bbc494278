namespace Game.Core;

/// <summary>Loads the player record and starts everything that lives on it. The design tables must be readable by then.</summary>
public static class PlayerStart
{
    public const string FILE_NAME = "player.bin";

    /// <summary>Until the star map pays ships and fuel, a new player starts with all of the first and plenty of the second.</summary>
    private const int STARTING_STAMINA = 5000;

    /// <summary>False when tables are missing that the record would be checked against; it is then neither read nor written.</summary>
    public static bool Begin()
    {
        if (!AreTablesLoaded())
            return false;

        if (DataSync.PlayerData == null)
            DataSync.CreatePlayerData(FILE_NAME);
        DataSync.Init();

        PlayerData player = PlayerData.Current;
        player.UpdateTimeZone();
        TimeManager.DayStartSeconds = GeneralData.Current.Misc.DayStartSeconds;
        TimerManager.Init();
        Inventory.InitHandlers();
        if (player.HeroCollection.Empty)
            Equip(player);

        player.HeroCollection.Validate();
        player.HeroCollection.UpdateMaxLevel(player.Level);
        if (DestroyerStorage.Instance.Count > 0 || !player.DestroyerCollection.Empty)
            player.DestroyerCollection.Validate();
        PlayerProfileStorage.Initialize();
        DailyLogicTimer.Init();
        CyclicResourceRegen.Init();
        Campaign.Init();
        Challenge.Init();
        TimerManager.ForceNotifications();
        DataSync.PlayerData!.SaveAsGood();
        return true;
    }

    /// <summary>Tells the player when the save was damaged, and what has taken its place.</summary>
    public static void TellOfDamage()
    {
        if (DataSync.PlayerData?.Damage is not { } damage)
            return;

        TaskManager.AddToUI(new WindowTask<ImportantMessageWindow>(window =>
        {
            window.MessageKey = damage.IsRestored ? "Save_DamagedAndRestored" : "Save_DamagedAndLost";
            window.SetParams(Names.Escape(Path.GetFileName(damage.File)));
        }));
    }

    private static bool AreTablesLoaded() =>
        DesignTables.CanJudge(HeroStorage.Instance, "ships") && DesignTables.CanJudge(CurrencyStorage.Instance, "currencies") &&
        DesignTables.ArePresent(
            GameParamsStorage.Instance, MobStorage.Instance, DestroyerStorage.Instance, CrewStorage.Instance, AutoModuleStorage.Instance,
            ActiveModuleStorage.Instance, PassiveModuleStorage.Instance, ProtectionModuleStorage.Instance, AvatarStorage.Instance,
            FrameStorage.Instance);

    private static void Equip(PlayerData player)
    {
        HeroCollection ships = player.HeroCollection;
        ships.AddInitial();
        foreach (HeroInstance starter in ships.Heroes)
            ships.CampaignDeck.Add(starter.Id);
        foreach (HeroData hero in HeroStorage.Instance.Items.Where(hero => hero.Blueprint != null && !ships.Contains(hero.Id)))
            ships.Add(hero.Id);

        (player.BattleHudUI.NewBattleHudUI, player.BattleHudUI.PlayerNotified) = (true, true);
        player.RegTimestamp = TimeManager.CurrentTimeGMT0;
        player.Inventory.AddResource(CurrencyType.Silver, GameParamsStorage.Player.StartSilverCount);
        player.Inventory.AddResource(CurrencyType.Stamina, STARTING_STAMINA, ignoreCap: true);
    }
}
