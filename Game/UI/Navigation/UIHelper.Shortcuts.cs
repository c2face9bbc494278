namespace Game.UI;

// Where an item can be had, and the ways there.
public static partial class UIHelper
{
    private const float SCROLL_STRENGTH = 6;

    /// <summary>Lists all that can give an item which the condition accepts, the plainest first.</summary>
    /// <param name="action">Runs before a shortcut leads anywhere.</param>
    /// <param name="showMinCampaignLevel">Says from which level on the campaign drops it.</param>
    public static List<ShipSearchShortcut> GetSearchShortcuts(
        Action? action, Predicate<int> condition, Action? onSearchInCampaign, bool showMinCampaignLevel) =>
        new ShortcutSearch(action, condition).Find(onSearchInCampaign, showMinCampaignLevel);

    /// <summary>Adds a shop that is open and may sell such an item to this player.</summary>
    public static void CheckAndAddStoreShortcut(
        List<ShipSearchShortcut> list, StoreState store, int minLevel, Action? action, Predicate<int> condition)
    {
        if (store.Config is not { IsOpen: true } config || !store.CanPlayerGetItem(condition))
            return;

        list.Add(new ShipSearchShortcut
        {
            TextKey = $"StoreWindow_Title_{store.StoreId}",
            Text = GetStoreName(store, config),
            Action = () => LobbyWindow.CheckLevelAndStart(minLevel, () =>
            {
                action?.Invoke();
                StoreWindow.Open(store);
            }),
        });
    }

    public static bool IsItemDroppedInClans(Predicate<int> condition) => condition(CurrencyStorage.GetResourceId(CurrencyType.SkinPart));

    /// <summary>Leads to the first level of the season that pays such an item, whether it was claimed or not.</summary>
    public static ShipSearchShortcut? TryGetSearchShortcutForBattlePass(Action? action, Predicate<int> condition)
    {
        int level = GeneralData.Current.Battlepass.CurrentSeason?.Levels
            .FindIndex(level => ItemHelper.MayBring([level.FreeReward, level.PremiumReward], condition)) ?? -1;
        return level < 0 ? null : new ShipSearchShortcut
        {
            TextKey = "LobbyWindow_BattlePass",
            Action = () =>
            {
                action?.Invoke();
                if (!UICore.Instance.WindowIsActive<BattlepassWindow>())
                    GameStateTransitionTask.Start(GameState.Lobby, () => OpenBattlePass(level));
            },
        };
    }

    /// <summary>Scrolls on until the place is in the middle; it never scrolls back.</summary>
    public static void ScrollTo(ScrollView scroll, Vector3 destinationPosition)
    {
        float offset = scroll.transform.PointToLocal(destinationPosition).x - scroll.panel.localRect.center.x;
        if (offset >= 0)
            Spring.Begin(scroll.obj, scroll.transform.localPosition - scroll.InParent(new Vector2(offset, 0)), SCROLL_STRENGTH);
    }

    /// <summary>Where the ship's blueprints and tickets can be had.</summary>
    public static List<ShipSearchShortcut> GetShipSearchShortcuts(HeroInstance ship, Action? onStart)
    {
        CurrencyData? blueprint = ship.HeroData?.Blueprint;
        return GetSearchShortcuts(
            onStart,
            id => id == blueprint?.Id || HeroTicketData.Get(id)?.HeroId == ship.Id,
            () => WindowStack.Create().Push<ItemSearchWindow>(search => search.Look("SearchSouls_Title", blueprint)),
            showMinCampaignLevel: false);
    }

    /// <param name="showName">Names the blueprint in the menu.</param>
    public static void OpenShipSearchShortcutMenu(HeroInstance ship, Action? onStart, bool showName) => OpenShortcutMenu(
        GetShipSearchShortcuts(ship, HideShortcutMenu + onStart),
        onStart,
        showName ? ship.HeroData?.Blueprint?.Name : null);

    /// <summary>Lists where ships' experience can be had: in the campaign only where the autopilot may fly.</summary>
    public static void OpenExpSearchShortcutMenu(Action? onStart)
    {
        static bool IsWonWell(int missionId, MissionDifficulty difficulty) =>
            PlayerData.Current.GetMissionStats(missionId).GetStats(difficulty).Stars == MissionStats.s_maxStars;

        static void SearchInCampaign() => WindowStack.Create().Push<ItemSearchWindow>(search =>
        {
            search.Look("ItemSearchWindow_ExpDataBanks", null, AddExpData.Exist);
            search.InfoKey = "ItemSearchWindow_ExpDataBanks_Info";
            search.MissionCondition = IsWonWell;
            search.IsInverted = true;
        });

        OpenShortcutMenu(
            GetSearchShortcuts(HideShortcutMenu + onStart, AddExpData.Exist, SearchInCampaign, showMinCampaignLevel: false), onStart);
    }

    private static void HideShortcutMenu() => UICore.Instance.HideWindow<ShortcutMenuWindow>();

    private static void OpenShortcutMenu(List<ShipSearchShortcut> shortcuts, Action? onStart, string? blueprintName = null)
    {
        if (shortcuts.Count == 0)
            Notice.Queue("ShortcutMenuWindow_NotAvailable");
        else
            ShortcutMenuWindow.CreateTask(shortcuts, onStart, blueprintName).Run();
    }

    private static string GetStoreName(StoreState store, StoreData config)
    {
        if (config.ButtonNameEventLink == -1)
            return TextStorage.GetText($"StoreWindow_Title_{store.StoreId}");
        if (GameplayEvents.GetEvent(config.ButtonNameEventLink) is { } linked)
            return linked.Name.GetStringForCurrentLanguage();

        // Until the server has told them, no event is known.
        if (GameplayEvents.Events.Any())
            KzLog.Error($"Event {config.ButtonNameEventLink} not found, check linked event in ZAZeri, shop tab, default key will be used");
        return TextStorage.GetText("Common_Shop");
    }

    private static void OpenBattlePass(int level) =>
        WindowStack.Create().Push<BattlepassWindow>(window => window.SoughtLevel = level);

    /// <summary>One way to get something that the player lacks.</summary>
    public sealed class ShipSearchShortcut
    {
        /// <summary>
        /// Says which place it is, and names it in the language that is chosen now, where <see cref="Text"/> has not been set.
        /// </summary>
        public string TextKey { get; set; } = "";

        public string Text { get => field.Length > 0 ? field : TextStorage.GetText(TextKey); set; } = "";
        public Action? Action { get; set; }

        /// <summary>Buys blueprints for real money; the tutorial points at its button.</summary>
        public bool IsBlueprintPurchase { get; set; }

        /// <summary>Leads to missions, which a search can list one by one.</summary>
        public bool IsCampaign { get; set; }

        /// <summary>Following it leaves the game state, so the pages that are open are kept for the return.</summary>
        public bool WindowStackSaveRequired { get; set; }
    }
}
