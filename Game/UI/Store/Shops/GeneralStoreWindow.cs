/*
 * Switches one store window between seven shops. The tab index and the inherited StoreState
 * together name the shop in view, so OnShow and SelectStore set both before they redraw purse and
 * countdown. Tabs get their locks, names and icons at each opening, and a lifetime timer that runs
 * out either starts anew or takes its tab away. While the window is shown, changes of the
 * inventory and ticks of the timers keep it up to date.
 */
namespace Game.UI;

/// <summary>Seven shops under one roof, each behind its tab.</summary>
public sealed class GeneralStoreWindow : StoreWindow, IStatusPanelHideBehaviour, IStatusPanelButtonsHideBehaviour
{
    /// <summary>
    /// Timer ids of these shops are this source's name followed by the store id. FindTabOfTimer
    /// cuts off the 23 characters of the name and looks up the rest; its Math.Min keeps a shorter
    /// id from throwing.
    /// </summary>
    private const Source LIFETIME_SOURCE = Source.StoreLifetimeRestricted;

    /// <summary>Stands on the travelling shop's tab while no event does.</summary>
    private const string OWN_ICON = "events";

    /// <summary>
    /// A row's place here is also its StoreVariant value and its index in m_storeButtonUIModels:
    /// the clan shop is 5 in all three. Insert or move a row only together with the other two, or a
    /// tab opens the wrong shop. The stores and levels are functions, so each use reads the current
    /// player and parameters.
    /// </summary>
    private static readonly ShopTab[] s_tabs =
    [
        new(StoreState.s_mainStoreId, player => player.MainStoreState),
        new(StoreState.s_dynamicEventId, player => player.DynamicEventStoreState),
        new(StoreState.s_skinPartStoreId, player => player.SkinPartStoreState),
        new(StoreState.s_arenaStoreId, player => player.ArenaStoreState, () => Params.ArenaPlayerLevel),
        new(StoreState.s_crusadeStoreId, player => player.CrusadeStoreState, () => Params.CrusadePlayerLevel),
        new(StoreState.s_clanStoreId, player => player.ClanStoreState, () => Params.ClanPlayerLevel),
        new(StoreState.s_grandArenaStoreId, player => player.GrandArenaStoreState, () => Params.GrandArenaPlayerLevel),
    ];

    // What the players collect during an event, whether its shop takes it or not.
    private static readonly (EventActivity Activity, CurrencyType Currency)[] s_eventCurrencies =
    [
        (EventActivity.Halloween, CurrencyType.HalloweenCur), (EventActivity.Inferno, CurrencyType.HalloweenCur),
        (EventActivity.GenericValentineDay, CurrencyType.ValentinesDayHeart),
            (EventActivity.SpringEvent032022, CurrencyType.AncientEyeStars),
        (EventActivity.SummerEvent062022, CurrencyType.PirateRevengeSparks), (EventActivity.SpaceAdventure, CurrencyType.AdventureCoins),
    ];

    [Serialize] private UIButton2 m_buttonClose = null!;
    [Serialize] private UIButton2 m_rulesButton = null!;

    /// <summary>In the order of <see cref="StoreVariant"/>.</summary>
    [Serialize] private StoreButtonUIModel[] m_storeButtonUIModels = [];

    /// <summary>What the player has of each currency that the shop takes; copied from the first.</summary>
    [Serialize] private List<UILabel> m_currencies = [];

    /// <summary>Until a shop of limited time closes.</summary>
    [Serialize] private UILabel m_storeLifetimeTimer = null!;

    /// <summary>Takes the place of that countdown in all other shops.</summary>
    [Serialize] private UILabel m_adCharacterLabel = null!;
    [Serialize] private float m_lockedAlpha = 0.58f;

    /// <summary>
    /// Must name the tab of StoreState; change it through SelectStore while the window is open.
    /// </summary>
    private int m_currentStoreIndex;

    public enum StoreVariant { Base = 0, EventStore = 1, Skin = 2, Arena = 3, Portal = 4, Clan = 5, GrandArena = 6 }

    public bool HideStatusPanel => true;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    protected override int ShownPromoTitles => (StoreVariant)m_currentStoreIndex is StoreVariant.Base or StoreVariant.EventStore ? 1 : 0;

    /// <summary>
    /// The event tab is left out because ShowTabs titles it by its store id, or NameAfterEvent by
    /// its event.
    /// </summary>
    [TextKeys]
    private static IEnumerable<string> TextKeys =>
        Enum.GetValues<StoreVariant>().Where(variant => variant != StoreVariant.EventStore)
            .Select(variant => $"GeneralStoreWindow_{variant}");

    private static PlayerParams Params => GameParamsStorage.Player;

    internal static bool HasTab(string? storeId) => FindTab(storeId) >= 0;

    /// <summary>A shop without a tab of its own opens the first.</summary>
    internal static int GetStoreIndex(string? storeId) => Math.Max(FindTab(storeId), 0);

    /// <summary>The currencies to show with a shop: its own, then all that it asks for its goods, and gold always.</summary>
    internal static List<CurrencyType> GetCurrencies(StoreVariant variant, StoreState store)
    {
        // Several events may run at once, and two of them share a currency, hence the Distinct
        // below. During Halloween, goods priced in gold give HalloweenCur, Silver, Gold. The sort
        // is stable, so the currencies left of silver keep their order, the shop's own before
        // those it asks for.
        IEnumerable<CurrencyType> own = variant switch
        {
            StoreVariant.Skin => [CurrencyType.SkinPart],
            StoreVariant.Arena => [CurrencyType.ArenaCurrency],
            StoreVariant.Portal => [CurrencyType.CrusadeCurrency],
            StoreVariant.Clan => [CurrencyType.ClanCur],
            StoreVariant.GrandArena => [CurrencyType.GrandArenaCurrency],
            StoreVariant.EventStore =>
            [
                .. s_eventCurrencies.Where(pair => GameplayEvents.HasEventsWithActivity(pair.Activity)).Select(pair => pair.Currency),
                CurrencyType.Silver,
            ],
            _ => [CurrencyType.Silver],
        };

        // Silver and gold stand at the right, as on every other page.
        return [.. own.Concat(GetAskedCurrencies(store)).Append(CurrencyType.Gold).Distinct()
            .OrderBy(currency => currency switch { CurrencyType.Gold => 2, CurrencyType.Silver => 1, _ => 0 })];
    }

    protected override void OnInit()
    {
        base.OnInit();
        m_buttonClose.OnAction = Close;
        m_rulesButton.OnAction = () => WindowStack.Instance?.Push<RulesWindow>(rules =>
        {
            rules.CurrentMode = RulesWindow.Mode.Rules;
            rules.HintId = HintStorage.Const.GeneralStoreRules?.Id ?? -1;
        });
        // Each pass has its own index, so every handler keeps its own tab. The lock level is read
        // at the press, not here.
        foreach ((int index, StoreButtonUIModel tab) in m_storeButtonUIModels.Index())
        {
            tab.button.OnAction = () => SelectStore(index);
            tab.lockObject.OnAction = () => UIHelper.ShowLowPlayerLevelDialog(s_tabs[index].LockLevel);
        }
    }

    protected override void OnShow()
    {
        // The shop that it was opened for may have closed under another page.
        if (StoreState.Config is { IsOpen: false })
            StoreState = PlayerData.Current.MainStoreState;
        // Comes after the fallback to the main store and before everything below that reads the
        // index.
        m_currentStoreIndex = GetStoreIndex(StoreState.StoreId);
        base.OnShow();
        m_title.SetTextById("GeneralStoreWindow_Title");
        ShowTabs();
        UpdateCurrency();
        UpdateLifetimeTimer();
        // A purchase changes the purse, and the labels must follow without a change of tab.
        Listen(() => Inventory.OnChanged += UpdateCurrency, () => Inventory.OnChanged -= UpdateCurrency);

        // At each opening, since a resynchronisation forgets all handlers.
        TimerHandlersManager timers = TimerManager.Handlers;
        // The removal uses the manager held in the local, the same one that took the handler, even
        // if TimerManager.Handlers returns another by then.
        Listen(
            () => timers.AppendTickHandler(LIFETIME_SOURCE, OnLifetimeTimerTick),
            () => timers.RemoveTickHandler(LIFETIME_SOURCE, OnLifetimeTimerTick));
        Listen(
            () => timers.AppendCompletedHandlerToBack(LIFETIME_SOURCE, OnLifetimeTimerCompleted),
            () => timers.RemoveCompletedHandler(LIFETIME_SOURCE, OnLifetimeTimerCompleted));
    }

    protected override Action GetChoice()
    {
        // Copied now, since the action may run after the index has changed; reading the field
        // inside it would only select the shop already in view.
        int chosen = m_currentStoreIndex;
        return () =>
        {
            // It may have closed meanwhile.
            if (m_storeButtonUIModels[chosen].obj.active)
                SelectStore(chosen);
        };
    }

    [Sample]
    private static void Harbour(GeneralStoreWindow window) => window.StoreState = WithPurse(PlayerData.Current.MainStoreState);

    [Sample]
    private static void Skins(GeneralStoreWindow window) => window.StoreState = WithPurse(PlayerData.Current.SkinPartStoreState);

    [Sample]
    private static void Clan(GeneralStoreWindow window)
    {
        // Lifts the lock from the Grand Arena tab, and from the others whose level is no higher.
        PlayerData.Current.Level = Params.GrandArenaPlayerLevel;
        window.StoreState = WithPurse(PlayerData.Current.ClanStoreState);
    }

    private static int FindTab(string? storeId) => Array.FindIndex(s_tabs, tab => tab.StoreId == storeId);

    /// <summary>The tab of the shop that a timer belongs to, or -1.</summary>
    private static int FindTabOfTimer(string timerId) => FindTab(timerId[Math.Min(LIFETIME_SOURCE.ToString().Length, timerId.Length)..]);

    private void SelectStore(int index)
    {
        // A second press on the open tab changes nothing and keeps the scroll position.
        if (index == m_currentStoreIndex)
            return;

        // The old mark has to go before the index moves on, since only the index tells which tab
        // bears it.
        m_storeButtonUIModels[m_currentStoreIndex].selectorObject.SetActive(false);
        m_storeButtonUIModels[index].selectorObject.SetActive(true);
        m_currentStoreIndex = index;
        // Set before the updates below, which all draw from it.
        StoreState = s_tabs[index].GetStore(PlayerData.Current);
        UpdateContent();
        UpdateCurrency();
        UpdateLifetimeTimer();
        m_scroll.ResetPosition();
    }

    private void ShowTabs()
    {
        foreach ((int index, StoreButtonUIModel tab) in m_storeButtonUIModels.Index())
        {
            // A tab without a lock level counts as 0, so it is open from the start.
            bool isLocked = PlayerData.Current.Level < s_tabs[index].LockLevel;
            tab.selectorObject.SetActive(index == m_currentStoreIndex);
            tab.lockObject.obj.SetActive(isLocked);
            tab.button.Alpha = isLocked ? m_lockedAlpha : 1;
            tab.description.SetTextById((StoreVariant)index == StoreVariant.EventStore
                ? $"StoreWindow_Title_{s_tabs[index].StoreId}"
                : $"GeneralStoreWindow_{(StoreVariant)index}");

            // The event that the tab was last named after may be over.
            tab.eventSprite.ShowIcon(OWN_ICON);
        }

        // Runs after the loop above, which has put back the default names and icons that an event
        // may now replace. A store without a config leaves its tab as it was.
        foreach ((string storeId, StoreState store) in StoreState.GetAvailableStores)
        {
            if (store.Config is not { } config)
                continue;

            if (FindTab(storeId) is >= 0 and var index)
                m_storeButtonUIModels[index].obj.SetActive(config.IsOpen);
            // The link is taken from any open shop, even one that has no tab, but the name always
            // lands on the event tab. With several linked shops the last one wins.
            if (config.IsOpen && config.ButtonNameEventLink != StoreData.BUTTON_NAME_EVENT_LINK_DEFAULT)
                NameAfterEvent(m_storeButtonUIModels[(int)StoreVariant.EventStore], config.ButtonNameEventLink);
        }
    }

    private static void NameAfterEvent(StoreButtonUIModel tab, int eventId)
    {
        if (GameplayEvents.GetEvent(eventId) is { } gameplayEvent)
        {
            tab.description.text = gameplayEvent.Name.GetStringForCurrentLanguage();
            // An event without an icon of its own leaves the default that ShowTabs has just set.
            if (tab.eventSprite is not null && gameplayEvent.ButtonIcon.Length > 0)
                tab.eventSprite.ShowIcon(gameplayEvent.ButtonIcon);
            return;
        }

        // Until the server has told them, no event is known.
        if (GameplayEvents.Events.Any())
            KzLog.Error($"Event {eventId} not found, check linked event of the shop, default key will be used");
        // Reached with or without the error above, so the tab gets a general name in both cases.
        tab.description.SetTextById(StoreData.BUTTON_NAME_DEFAULT_KEY);
    }

    private void UpdateCurrency()
    {
        List<CurrencyType> currencies = GetCurrencies((StoreVariant)m_currentStoreIndex, StoreState);
        UIHelper.InitWidgets(m_currencies, currencies.Count, (index, label) => ShowPurse(label, currencies[index]));
    }

    private void UpdateLifetimeTimer()
    {
        bool isLimited = StoreState.Config is { TimeLimited: true };
        m_storeLifetimeTimer.obj.SetActive(isLimited);
        m_adCharacterLabel.obj.SetActive(!isLimited);
        // One second is taken off and the result held at 0: 60 seconds left show as 59, and the
        // last one as 0. Without a running timer the label keeps its former text.
        if (StoreState.LifetimeTimerId is { } id && TimersInfo.TimerExists(id))
            m_storeLifetimeTimer.text =
                $"{TextStorage.GetText("BattlepassWindow_Timer")}\n" +
                $"{TimeFormatter.GetTimerString(Math.Max(TimersInfo.SecondsLeftOnTimer(id) - 1, 0))}";
    }

    private void OnLifetimeTimerTick(string ids)
    {
        // Each limited shop has its own timer, and ticks of those out of view are passed over.
        if (FindTabOfTimer(ids) == m_currentStoreIndex)
            UpdateLifetimeTimer();
    }

    private void OnLifetimeTimerCompleted(CompletedTimerData data)
    {
        if (FindTabOfTimer(data.id) is not (>= 0 and var index))
            return;

        // The timer may be that of the shop's last visit, and the next event has brought it back.
        StoreState shop = s_tabs[index].GetStore(PlayerData.Current);
        // Less than a whole second counts as over, and so does a missing config. With an hour left
        // the timer is set again and the tab stays.
        if (shop.Config is { LifetimeLeft.TotalSeconds: >= 1 })
        {
            shop.UpdateTimer();
            return;
        }

        // GetChoice relies on this as well: a tab that is not active is not selected again.
        m_storeButtonUIModels[index].obj.SetActive(false);
        // Only a player who was looking at the closed shop is moved to the first tab.
        if (index == m_currentStoreIndex)
            SelectStore((int)StoreVariant.Base);
    }

    /// <param name="GetLockLevel">The player's level that opens it; null for one that is always open.</param>
    private sealed record ShopTab(string StoreId, Func<PlayerData, StoreState> GetStore, Func<int>? GetLockLevel = null)
    {
        public int LockLevel => GetLockLevel?.Invoke() ?? 0;
    }
}
