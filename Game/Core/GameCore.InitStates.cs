/*
 * Brings the current player record to life in a fixed order, as a coroutine. InitStates marks a
 * new record, waits for the timers and game systems in InitParallel2, then updates the store and
 * event timers, gives a new player his first fleet and resources, and tidies older records. The
 * observer tasks start only after that, so they meet a record that is already filled. Without the
 * server, the hero generator, the purchase history and part of the tasks are left out.
 */
namespace Game.Core;

// What turns a loaded record into a running game. It runs at the start and after each restart, so every call must bear being made again:
// a subscription is removed before it is added, and a task takes the place of the one before.
public sealed partial class GameCore
{
    /// <summary>The client version of development builds, whose players count as the newest.</summary>
    private const int DEVELOPMENT_VERSION = 4;

    /// <param name="withServer">False leaves out whatever asks the server again and again.</param>
    public static IEnumerator InitStates(bool withServer = true)
    {
        PlayerData player = PlayerData.Current;
        Moments.ForgetFuture(player);
        // A record without heroes is taken for a new one, here and again before EquipNewPlayer.
        // Nothing may add heroes between the two checks, or the new player would miss his first
        // resources.
        if (player.HeroCollection.Empty)
        {
            // Version 4 is stored as 2147483647, any other as it is, so 57 stays 57.
            player.RegClientVersion = VersionNumber.ClientVersion == DEVELOPMENT_VERSION ? int.MaxValue : VersionNumber.ClientVersion;
            player.Won3ArenaBattles = false;
            player.BattleHudUI.NewBattleHudUI = true;
            player.BattleHudUI.PlayerNotified = true;
        }

        // Zero means not yet stamped; later runs keep the first time.
        if (player.RegTimestamp == 0)
            player.RegTimestamp = TimeManager.CurrentTimeGMT0;
        player.BackupMailToLocal();

        // Both branches run InitParallel2, and what follows waits for it. Only the first needs a
        // live Instance, which carries the two routines side by side.
        if (withServer)
            yield return new WaitForCombinedCoroutines(Instance!, InitParallel1(), InitParallel2());
        else
            yield return InitParallel2();

        // This and the timers below must stay after InitParallel2: a handler registered sooner
        // would be dropped by TimerManager.Init.
        Periods.Start();
        StartStores(player);
        player.CyberpunkEvent.UpdateTimer();
        player.Battlepass.UpdateTimer();
        player.InvasionEvent.UpdateTimer();
        player.Xmas2022EventState.Initialize();
        player.LastAssignedPlatform = CommonPlatforms.Current;
        DailyLogicTimer.OnDayStart -= UpdateDayOfGame;
        DailyLogicTimer.OnDayStart += UpdateDayOfGame;
        // Called at once as well, for a midnight that passed while the game was closed. The stored
        // reset time makes a second call on the same day do nothing, and a player who was away for
        // three midnights still gains one day, not three.
        UpdateDayOfGame();
        VIPStore.UpdateStates();

        // Comes after InitParallel2, so that QuestStates is ready when the first events are sent.
        if (player.HeroCollection.Empty)
            EquipNewPlayer(player);
        CountPurchases(player);
        if (withServer)
            player.IAPTransactionHistory.Initialize();
        // Goes before Refresh, so that HeroCollection.Validate no longer meets the decks of ended
        // challenges.
        DropEndedChallenges(player);
        Refresh(player);

        StartTasks(withServer);
        player.CheckAvatarFormat();
        RegisterTries(player);
        GameAds.UpdateTimer();
    }

    private static IEnumerator InitParallel1() => HeroGenerator.InitAsyncThread();

    private static IEnumerator InitParallel2()
    {
        // First, since it drops all handlers.
        TimerManager.Init();
        DailyLogicTimer.Init();
        CyclicResourceRegen.Init();
        Inventory.InitHandlers();
        PlayerData.Current.Battlepass.Initialize();
        QuestStates.Init();
        MineStates.Init();
        PlayerData.Current.Loot.Init();
        PlayerData.Current.Containers.UpdateTimers();
        PlayerData.Current.ExchangerState.UpdateTimer();
        PlayerData.Current.RouletteStateStorage.UpdateTimer();
        PlayerData.Current.RouletteStateStorage.FinishOwedSpins();
        Campaign.Init();
        EpisodeStates.Init();
        Challenge.Init();
        ArenaState.Init();
        GrandArenaState.Init();
        PlayerData.Current.CrusadeService.Init();
        // A record may have no crusade, and then there is nothing to set up.
        PlayerData.Current.Crusade?.Init();
        TitanState.Init();
        DestroyerState.Init();
        PlayerData.Current.IAPStore.Init();
        SpaceEntityStates.Init();
        DreadnoughtsState.Init();
        ClanBossState.Init();
        ClanWarState.Init();
        ProfileBattleState.Initialize();
        ImmortalEventBossState.Init();
        PlayerData.Current.SpaceEntitySpawnState.Initialize();
        PlayerProfileStorage.Initialize();
        SpaceObjectsCountersManager.Current?.Initialize();
        // There is no yield before this, so all the calls above are made in a single step, in the
        // order written; the statement is also what makes the method an iterator.
        yield break;
    }

    private static void StartStores(PlayerData player)
    {
        // A store that is missing from this list gets no timer update at the start, so a new one
        // has to be added here.
        StoreState[] stores =
        [
            player.MainStoreState, player.CrusadeStoreState, player.ArenaStoreState, player.GrandArenaStoreState, player.SkinPartStoreState,
            player.BlueprintsStoreState, player.DreadnoughtVendorState, player.DreadnoughtVendorState2, player.DreadnoughtVendorState3,
            player.DreadnoughtVendorState4, player.DreadnoughtVendorState5, player.EventStoreState, player.DynamicEventStoreState,
            player.ClanStoreState,
        ];
        Array.ForEach(stores, store => store.UpdateTimer());
    }

    private static void EquipNewPlayer(PlayerData player)
    {
        player.UpdateNameFromSocialNetwork();

        // Quests that wait for a first level or rank are told of it.
        GameEventManager.SendEvent(new PlayerLevelReachedEvent(1));
        GameEventManager.SendEvent(new ModuleLevelReachedEvent(null, ModuleType.Auto, -1, isMaxUpdated: true));
        GameEventManager.SendEvent(new HeroRankReachedEvent(null, -1, isMaxUpdated: true));
        GameEventManager.SendEvent(new ModuleRankReachedEvent(null, ModuleType.Auto, -1, isMaxUpdated: true));
        GameEventManager.SendEvent(new UpgradeShipRankEvent(-1, -1, isMaxUpdated: true, alreadyHasRank: false));

        // Must come before the deck is filled, since the loop below takes its ids from the heroes
        // added here.
        player.HeroCollection.AddInitial();

        // Nobody should have to choose a fleet before his first battle.
        player.HeroCollection.Heroes.ForEach(starter => player.HeroCollection.CampaignDeck.Add(starter.Id));
        Inventory inventory = player.Inventory;
        GeneralData config = GeneralData.Current;
        inventory.SetResource(CurrencyType.TitanLife, config.Titan.Lives, ignoreCap: true);
        inventory.SetResource(CurrencyType.ClanBossLife, config.Clans.MaxBossTryCount, ignoreCap: true);
        inventory.SetResource(CurrencyType.DestroyerTry, DestroyerStorage.Const.DailyTriesCount, ignoreCap: true);
        inventory.AddResource(CurrencyType.Stamina, player.MaxStamina, ignoreCap: true);
        inventory.AddResource(CurrencyType.Silver, GameParamsStorage.Player.StartSilverCount, ignoreCap: true);
        // The amount depends on the VIP level, so the level must be known by now.
        inventory.AddResource(
            CurrencyType.ModuleUpgradePoints, config.UpgradeConfig.MUP_VipToLimit.EvaluateAndRoundToInt(player.VIPLevel), ignoreCap: true);
    }

    /// <summary>Fills the statistics that older records lack.</summary>
    private static void CountPurchases(PlayerData player)
    {
        IAPStoreState store = player.IAPStore;
        // Here -1 means never counted, while 0 is a real result: a player who has bought nothing
        // is counted once and then left alone. Each figure is checked by itself, so a record that
        // lacks just one gets just that one.
        if (player.TotalPayment == -1)
            player.TotalPayment = store.GetTotalPayment();
        if (player.PurchaseCount == -1)
            player.PurchaseCount = store.GetPurchaseCount();
        if (player.LastPurchaseTs == -1)
            player.LastPurchaseTs = store.GetLastPurchaseTs();
    }

    private static void DropEndedChallenges(PlayerData player)
    {
        // A fault here is logged and the start goes on, at the price of some old decks that stay.
        try
        {
            Dictionary<int, HeroDeck> decks = player.HeroCollection.ChallengeDecks;
            // The ids are gathered in a list first, so the dictionary isn't changed while its keys
            // are being walked. With decks for 3, 7 and 9 and only 7 still in the storage, 3 and 9
            // go.
            foreach (int ended in decks.Keys.Where(id => GeneralData.Current.ChallengeStorage.Get(id) == null).ToList())
                decks.Remove(ended);
        }
        catch (Exception fault)
        {
            KzLog.Error($"Error while removing challenge decks, {fault}");
        }
    }

    private static void Refresh(PlayerData player)
    {
        player.HeroCollection.Validate();
        player.HeroCollection.UpdateMaxLevel(player.Level);
        // Skipped only when there are neither destroyer definitions nor destroyers in the record;
        // either one is enough for the check.
        if (DestroyerStorage.Instance.Count > 0 || !player.DestroyerCollection.Empty)
            player.DestroyerCollection.Validate();
        // The loot state is set up only while there is a session, so a start without one leaves it
        // as it was.
        if (Instance?.Session is not null)
            player.SpaceLootState.Initialize();
        player.Subscriptions.Initialize();
        player.DailyRatingStorage.Initialize();
        player.EventRatingStorage.Initialize();
        player.EventQuestSetProgressStorage.Initialize();
        player.Trophies.AddAllItemsToInventory();
        CyclicResourceRegen.UpdateAllTimers();
    }

    /// <summary>Each takes the place of its predecessor, and all end in this order when another account is played.</summary>
    private static void StartTasks(bool withServer)
    {
        // The same question is asked several times below because the order counts: joining the
        // blocks would change the order in which the tasks start and end.
        if (withServer)
        {
            ArenaStateObserverTask.Start();
            TitanStateObserverTask.Start();
            ClanBossStateObserverTask.Start();
            ClanWarStateObserverTask.Start();
            GrandArenaStateObserverTask.Start();
            SocialDataObserverTask.Start();
            FriendListObserverTask.Start();
            ClanDescriptionObserverTask.Start();
        }

        // These three run without the server too.
        GameplayEventsObserverTask.Start();
        NotificationsCore.Start();
        InventorySnapshotEventTask.Start();
        if (withServer)
        {
            ChatObserverTask.Start();
            IntelOffersObserverTask.Start();
            PlayerFleetPowerSyncTask.Start();
            UpdateAchievementsTask.Update();
        }

        UIHandlers.Init();
        // Without a session or its leaderboards no scores are posted.
        if (withServer)
            PlayerSession.Leaderboards?.InitialScoresPost();
        TimerManager.ForceNotifications();
        if (withServer)
            CheckAndroidThermalStatusTask.Start();
    }

    /// <summary>
    /// Repeated in each run, because a restart may bring another record with storages of its own.
    /// </summary>
    private static void RegisterTries(PlayerData player)
    {
        EventActivityToStateStorageAccess.RegisterStorage(EventActivity.SpaceAdventure, player.SpaceAdventureStateStorage);
        EventActivityToStateStorageAccess.RegisterStorage(EventActivity.SpinOfFortune, player.RouletteStateStorage);
        // All these wheels share the one roulette storage, which also serves SpinOfFortune.
        foreach (EventActivity wheel in RouletteStateStorage.GenericRouletteActivities)
            EventActivityToStateStorageAccess.RegisterStorage(wheel, player.RouletteStateStorage);
        EventActivityToStateStorageAccess.RegisterStorage(EventActivity.GenericImmortalBoss, player.ImmortalBossStateStorage);
    }
}
