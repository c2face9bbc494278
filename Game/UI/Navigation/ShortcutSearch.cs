/*
 * Builds the list of shortcuts that lead a player to the items a predicate accepts. Find runs the
 * Add methods one after another; each asks its part of the game about the predicate and appends to
 * one shared list, so the order of the calls is the order of the shortcuts. Nothing opens while
 * the list is made: each shortcut carries a delegate that runs on a click, perhaps much later, so
 * several of them look at the open windows or the live events again before they act. Most
 * delegates run the given action first and then navigate, while those that check a player level
 * leave the action until the check has passed.
 */
using System.Text;
using static Game.UI.UIHelper;

namespace Game.UI;

/// <summary>Asks every part of the game whether it gives an item, and lists the ways to those that do.</summary>
/// <param name="action">Runs before a shortcut leads anywhere.</param>
/// <param name="condition">Accepts the items that are looked for, by id.</param>
internal sealed class ShortcutSearch(Action? action, Predicate<int> condition)
{
    /// <summary>
    /// CAMPAIGN is a key in itself and also the stem of a second one, which ends in _MinLevel; both
    /// texts have to exist.
    /// </summary>
    private const string CAMPAIGN = "LobbyWindow_Campaign_title", EVENT = "ShortcutMenuWindow_Event";

    /// <summary>
    /// Find hands out this very list and nothing empties it, so an instance serves one search.
    /// </summary>
    private readonly List<ShipSearchShortcut> m_found = [];

    private static PlayerData Me => PlayerData.Current;

    private static PlayerParams Levels => GameParamsStorage.Player;

    private static bool KnowsChests => Me.Tutorial.IsCompleted(TutorialType.FirstChest);

    /// <inheritdoc cref="GetSearchShortcuts"/>
    public List<ShipSearchShortcut> Find(Action? onSearchInCampaign, bool showMinCampaignLevel)
    {
        AddStores();
        AddCampaign(onSearchInCampaign, showMinCampaignLevel);
        AddQuestsAndModes();
        AddChests();
        AddRealMoneyOffers();
        AddMine();
        AddEventBoards();
        AddDestroyerAndClans();
        // This helper is given the action and returns a finished shortcut or null. It is added
        // directly because Add would overwrite its Action.
        if (TryGetSearchShortcutForBattlePass(action, condition) is { } battlePass)
            m_found.Add(battlePass);
        // When nothing matches, the list is empty, not null.
        return m_found;
    }

    private static void OpenMineEvent(MineState mine)
    {
        // It may have ended since the list was made.
        if (GameplayEventHelper.GetMineEvent(mine.EpisodeId) is not { } mineEvent)
            return;

        // The page of events would show another event in its place.
        if (mineEvent.HideInEventsWindow)
        {
            EventBeginActivityButton.GoToMine(mineEvent);
            return;
        }

        var context = new NewGameplayEventsWindow.Context { EventId = mineEvent.ServerId };
        WindowStack.Create().Push<NewGameplayEventsWindow>(window =>
        {
            window.CurrentContext = context;
            window.EventActivityType = EventActivity.Any;
        });
    }

    private static void OpenDestroyer()
    {
        UICore windows = UICore.Instance;
        // The player is already there, so the action that ran before this is all the click does.
        if (windows.WindowIsActive<DestroyerWindow>())
            return;

        // Both windows are left by taking one page off the stack instead of switching the lobby's
        // mode.
        if (windows.WindowIsActive<DestroyerShipUpgradeWindow>() || windows.WindowIsActive<DestroyerStoreWindow>())
            WindowStack.Instance?.Pop();
        else
            LobbyWindow.SwitchToMode(LobbySlotType.Destroyer);
    }

    private void AddStores()
    {
        // Stores given 0 have no level of their own to reach; the others pass the level that opens
        // their mode.
        AddStore(Me.MainStoreState, 0);
        AddStore(Me.GrandArenaStoreState, Levels.GrandArenaPlayerLevel);
        AddStore(Me.ArenaStoreState, Levels.ArenaPlayerLevel);
        AddStore(Me.CrusadeStoreState, Levels.CrusadePlayerLevel);
        AddStore(Me.ClanStoreState, Levels.ClanPlayerLevel);
        AddStore(Me.SkinPartStoreState, 0);
        AddStore(Me.DynamicEventStoreState, 0);
    }

    private void AddCampaign(Action? onSearchInCampaign, bool showMinLevel)
    {
        if (ItemHelper.IsItemDroppedInCampaign(condition, out int minLevel))
        {
            // The level has to be filled in, so the text is made here and passed as Text, not as a
            // key. With a minimum of 12, a player of level 10 gets the _MinLevel text with 12, and
            // one of level 12 gets the plain title.
            string text = showMinLevel && Me.Level < minLevel ? TextStorage.GetText($"{CAMPAIGN}_MinLevel", minLevel)
                : TextStorage.GetText(CAMPAIGN);
            // Without a search callback the shortcut is still listed, and a click then runs only
            // the action.
            Add(text, () => onSearchInCampaign?.Invoke()).IsCampaign = true;
        }

        // The event's currency is tested like any other item id, and may add a second campaign
        // shortcut beside the one above.
        if (GameplayEvents.HasEventsWithActivity(EventActivity.Halloween) && condition(CurrencyStorage.Const.HalloweenCur))
            AddByKey(CAMPAIGN, () => EventBeginActivityButton.GoToEpisode(0)).IsCampaign = true;
    }

    /// <summary>
    /// These shortcuts bypass Add, which would run the action before the player's level is checked.
    /// </summary>
    private void AddQuestsAndModes()
    {
        // The quests have opened before the page that sent the player closes.
        if (QuestStates.Instance?.IsItemDropped(condition) == true)
            m_found.Add(new ShipSearchShortcut { TextKey = "MainMenu_Button_Quests", Action = () => ShowDailyQuests(action) });
        if (Challenge.IsItemDropped(condition, ChallengeData.EMode.ShipGraveyard))
            AddMode("LobbyWindow_SpecialChallenge", Levels.ShipGraveyardPlayerLevel, LobbySlotType.ShipGraveyard);
        if (Me.TitanState.IsItemDropped(condition))
            AddMode("LobbyWindow_Titan_title", Levels.TitanPlayerLevel, LobbySlotType.Boss);
    }

    private void AddChests()
    {
        // One shortcut covers both kinds of chest, and the position that comes back decides which
        // page it opens.
        if (Containers.Instance.CanGetItem(condition, out ContainerPosition position))
        {
            bool isRight = position == ContainerPosition.Right;
            AddByKey(
                isRight ? "ContainersWindow_RightTitle" : "LobbyWindow_Chests",
                isRight ? GameState.PremiumContainers : GameState.Containers).WindowStackSaveRequired = true;
        }

        // Skin chests are asked about separately, so they can be listed along with the ones above.
        if (Containers.Instance.CanGetItem(condition, ContainerPosition.Skin))
            AddByKey("Container_Skin", GameState.SkinContainers).WindowStackSaveRequired = true;
        if (KnowsChests && Containers.Instance.CanGetItemInEvent(condition))
            AddByKey("ContainersWindow_Event_name", GameState.EventContainers).WindowStackSaveRequired = true;
        if (KnowsChests && GameplayEvents.GetActiveEvents(EventType.ItemsDrop, EventActivity.Any).Count > 0)
            AddStore(Me.EventStoreState, 0);
    }

    /// <summary>The first offer that can be opened stands for all.</summary>
    private void AddRealMoneyOffers()
    {
        foreach (IAPStoreOfferSlot offer in Me.IAPStore.FindOffers(condition))
        {
            // An offer without a way to open it is passed over, so a later one can still be used.
            if (OfferPage.FindWay(offer) is not { } open)
                continue;

            AddByKey(offer.IsOfferFromSet ? "GameplayEventsWindow_Special_Offer" : "ShortcutMenuWindow_Offers", open);
            return;
        }
    }

    private void AddMine()
    {
        // The mine's state is kept for the click, when OpenMineEvent looks up its event anew.
        if (Me.Mines.GetMineForItem(condition) is { } mine)
            AddByKey("MineBriefingWindow_Title", () => OpenMineEvent(mine));
        if (GameplayEvents.GetActiveEvents(EventType.BlueprintPurchase, EventActivity.Any).Count > 0
            && Me.IAPStore.GetContextSlots(condition).Count > 0)
        {
            // The window gets the predicate itself, not an id, because several items may be looked
            // for.
            AddByKey("Button_Buy", () => new WindowTask<IAPContextPurchaseWindow>(window => window.Condition = condition).Run())
                .IsBlueprintPurchase = true;
        }
    }

    private void AddEventBoards()
    {
        // A running leaderboard is not enough: its rewards must also bring an accepted item.
        if (GameplayEvents.IsLeaderboardActive(EventType.ContainerItemDrop, EventActivity.Container3, out GameplayEvent? chests)
            && Pays(chests))
            AddByKey(EVENT, GameState.EventContainers);
        if (GameplayEvents.IsLeaderboardActive(EventType.Crusade, EventActivity.Crusade, out GameplayEvent? crusade) && Pays(crusade))
            AddByKey(EVENT, GameState.CrusadeMap);

        // One buffer serves all the JSON reads below.
        var buffer = new StringBuilder();
        foreach (GameplayEvent drops in GameplayEvents.GetActiveEvents(EventType.ContainerItemDrop, EventActivity.Container2))
        {
            if (!drops.TryGet("items", EventActivity.Container2, out List<string> items))
                continue;

            foreach (string item in items)
            {
                // Each entry is a JSON text of its own; one without a readable id is skipped, and
                // the predicate is not asked.
                if (JsonUs.TryGet(buffer, item, "id", out int id) && condition(id))
                    AddByKey(EVENT, GameState.Containers);
            }
        }
    }

    private void AddDestroyerAndClans()
    {
        if (Me.Destroyer.IsItemDropped(condition))
            AddByKey("ShortcutMenuWindow_Destroyer", OpenDestroyer);
        // Drops and shop are asked about independently, so an item found in both gets two
        // shortcuts.
        if (Me.Destroyer.IsItemInShop(condition))
        {
            AddByKey("DestroyerStoreWindow_Title", () =>
            {
                if (!UICore.Instance.WindowIsActive<DestroyerStoreWindow>())
                    IAPStoreWindowOpenTask<DestroyerStoreWindow>.RunTask(popup: false);
            });
        }

        if (IsItemDroppedInClans(condition))
        {
            AddByKey("ShortcutMenuWindow_Clans", () =>
            {
                if (!UICore.Instance.WindowIsActive<ClanWindow>())
                    LobbyWindow.SwitchToMode(LobbySlotType.Clans);
            });
        }
    }

    /// <summary>
    /// One matching reward suffices. If the board's reward id finds no entry, the chain yields
    /// null, and the comparison with true turns that into false.
    /// </summary>
    private bool Pays(GameplayEvent board) => GeneralData.Current.LeaderboardRewards.Get(board.LeaderboardRewardId)?.Rewards
        .Exists(reward => ItemHelper.MayBring(reward.items, condition)) == true;

    /// <summary>
    /// The helper appends to the list itself, so it is given the list together with the action and
    /// the predicate.
    /// </summary>
    private void AddStore(StoreState store, int minLevel) => CheckAndAddStoreShortcut(m_found, store, minLevel, action, condition);

    /// <summary>A level that is too low is told before the page that sent the player closes.</summary>
    private void AddMode(string key, int minLevel, LobbySlotType slot) => m_found.Add(new ShipSearchShortcut
    {
        TextKey = key,
        Action = () => LobbyWindow.CheckLevelAndStart(minLevel, () =>
        {
            action?.Invoke();
            LobbyWindow.SwitchToMode(slot);
        }),
    });

    private ShipSearchShortcut AddByKey(string key, GameState state) => AddByKey(key, () => GameStateTransitionTask.Start(state));

    private ShipSearchShortcut AddByKey(string key, Action go) => Add(new ShipSearchShortcut { TextKey = key }, go);

    private ShipSearchShortcut Add(string text, Action go) => Add(new ShipSearchShortcut { Text = text }, go);

    private ShipSearchShortcut Add(ShipSearchShortcut shortcut, Action go)
    {
        // Combined delegates run in order, so the action comes before the navigation. A null
        // action leaves just go.
        shortcut.Action = action + go;
        m_found.Add(shortcut);
        return shortcut;
    }
}
