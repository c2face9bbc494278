namespace Game.UI;

/// <summary>A shop that takes one of the game's currencies: its shelf, the special offer of the day, and the way to new goods.</summary>
public partial class StoreWindow : Window
{
    /// <summary>The harbour's shop shows no more, whatever its shelf holds.</summary>
    private const int MAIN_SHOP_SLOTS = 8;

    /// <summary>A skin that comes into the shops with its event, and stays.</summary>
    private const int BLACK_GHOST_SKIN_ID = 64279;

    private const float HIGHEST_CARD = 590;

    private static readonly Event s_slotRefreshEvent = Event.Custom1;
    private static readonly Vector2 s_leastCard = new(320, 250);

    [Serialize] protected UILabel m_title = null!;
    [Serialize] protected List<StoreRegularSlotWidget> m_slots = [];
    [Serialize] protected ScrollView m_scroll = null!;
    [Serialize] private UILabel m_promoSlotTitle1 = null!, m_promoSlotTitle2 = null!;
    [Serialize] private StorePromoSlotWidget m_promoSlot = null!;
    [Serialize] private UIButton2 m_refreshButton = null!;
    [Serialize] private PriceWidget m_refreshPrice = null!;

    /// <summary>Holds the button for new goods, its price and the countdown.</summary>
    [Serialize] private SceneObject m_updateObject = null!;
    [Serialize] private UILabel m_timer = null!;

    /// <summary>Holds the countdown alone.</summary>
    [Serialize] private SceneObject m_nextGoods = null!;

    /// <summary>The large card on the counter. It shows the first good, or gives way to the special offer of the day.</summary>
    [Serialize] private StoreRegularSlotWidget m_bestSlot = null!;

    /// <summary>Holds all other cards.</summary>
    [Serialize] private Table m_shelf = null!;
    [Serialize] private Sprite m_keeper = null!;

    /// <summary>What the player has of the shop's own currency.</summary>
    [Serialize] private UILabel? m_resource;
    [Serialize] private float m_refreshDelay = 0.5f, m_refreshDelayBetweenSlots = 0.05f;

    /// <summary>The shop to show.</summary>
    public StoreState StoreState { get; set; } = new();

    [TextKeys]
    private static IEnumerable<string> TextKeys =>
        new[] { "main", "crusade", "arena", "bp", "grarena", "evt", "sp", "cln", "dn", "dn2", "dn3", "dn4", "dn5", "dynamicEvent" }
            .Select(id => $"StoreWindow_Title_{id}");

    /// <summary>Opens a shop: one of the seven under their common roof, any other alone.</summary>
    public static void Open(StoreState store)
    {
        if (GeneralStoreWindow.HasTab(store.StoreId))
            WindowStack.Create().Push<GeneralStoreWindow>(window => window.StoreState = store);
        else
            WindowStack.Create().Push<StoreWindow>(window => window.StoreState = store);
    }

    /// <summary>The events that are still to come don't count.</summary>
    public static bool IsEventNeverHappened(EventActivity activity) =>
        !GameplayEvents.HasEventsWithActivity(activity) && GameplayEvents.GetEvents(activity, EventTimeState.Past).Count == 0;

    public static bool IsBlackGhostSkinForbiddenNow(StoreSlotState slotState) =>
        slotState.Item?.Id == BLACK_GHOST_SKIN_ID && IsEventNeverHappened(EventActivity.HalloweenBlackGhost);

    /// <summary>The ids of the slots that a shop shows, in their order.</summary>
    internal static List<int> GetVisibleSlots(StoreState store)
    {
        List<int> slots = [.. store.CurrentSlots.Select(slot => slot.SlotId)
            .Where(id => store.GetSlotState(id) is { } state && !IsBlackGhostSkinForbiddenNow(state))];
        if (store.StoreId == StoreState.s_skinPartStoreId)
            slots.Reverse();
        return store.StoreId == StoreState.s_mainStoreId ? [.. slots.Take(MAIN_SHOP_SLOTS)] : slots;
    }

    /// <summary>The currency that a shop is named after, or takes for its first good; null for one that takes the usual ones.</summary>
    internal static CurrencyType? GetOwnCurrency(StoreState store) => store.StoreId switch
    {
        StoreState.s_arenaStoreId => CurrencyType.ArenaCurrency,
        StoreState.s_grandArenaStoreId => CurrencyType.GrandArenaCurrency,
        StoreState.s_skinPartStoreId => CurrencyType.SkinPart,
        StoreState.s_crusadeStoreId => CurrencyType.CrusadeCurrency,
        StoreState.s_eventStoreId or StoreState.s_clanStoreId => store.Config switch
        {
            { HasCustomCurrency: true, CustomCurrency: CurrencyType.DynamicCurrency } => ItemHelper.GetCurrentDynamicCurrency(),
            { HasCustomCurrency: true, CustomCurrency: var currency } => currency,
            _ => CurrencyType.AlienCrystal,
        },
        _ => GetAskedCurrencies(store).Cast<CurrencyType?>().FirstOrDefault(
            currency => currency is not (CurrencyType.Silver or CurrencyType.Gold)),
    };

    /// <summary>What the goods on the shelf cost now, in their order.</summary>
    protected static IEnumerable<CurrencyType> GetAskedCurrencies(StoreState store) =>
        store.CurrentSlots.Select(slot => store.GetSlotState(slot.SlotId)?.Item?.Price).OfType<ResourcePrice>()
            .Select(price => price.GetResource());

    /// <summary>Who stands behind a shop's counter. On a flagship that is somebody from the space that it patrols.</summary>
    internal static string GetKeeper(StoreState store) => store.StoreId switch
    {
        StoreState.s_mainStoreId => "ada-ledger",
        StoreState.s_skinPartStoreId => "hamm-pestle",
        StoreState.s_arenaStoreId => "corla-fuse",
        StoreState.s_crusadeStoreId => "saivo-lenn",
        StoreState.s_clanStoreId => "wat-larder",
        StoreState.s_grandArenaStoreId => "gunna-thaw",
        StoreState.s_eventStoreId or StoreState.s_dynamicEventId => "dorrit-awning",
        StoreState.s_dnVendorId => "odd-thimble",
        StoreState.s_dnVendorId2 => "bess-sprocket",
        StoreState.s_dnVendorId3 => "asaph-quill-oru",
        StoreState.s_dnVendorId4 => "quill",
        StoreState.s_dnVendorId5 => "vesk-longsight",
        _ => "thele-imoir",
    };

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        m_refreshButton.OnAction = AskToRefresh;
    }

    protected override void OnShow()
    {
        m_title.SetTextById($"StoreWindow_Title_{StoreState.StoreId}");
        Listen(() => TimerManager.Handlers.AppendTickHandler(Source.RandomStore, OnTimerTick),
            () => TimerManager.Handlers.RemoveTickHandler(Source.RandomStore, OnTimerTick));
        Listen(() => TimerManager.Handlers.AppendCompletedHandlerToBack(Source.RandomStore, OnTimerCompleted),
            () => TimerManager.Handlers.RemoveCompletedHandler(Source.RandomStore, OnTimerCompleted));
        UpdateContent();
        m_scroll.ResetPosition();
    }

    protected override void OnHide() => StopRoutines();

    [Sample]
    private static void ForAnEvent(StoreWindow window) => window.StoreState = WithPurse(PlayerData.Current.EventStoreState);

    [Sample]
    private static void Vendor(StoreWindow window) => window.StoreState = WithPurse(PlayerData.Current.DreadnoughtVendorState);

    [Sample]
    private static void PirateVendor(StoreWindow window) => window.StoreState = WithPurse(PlayerData.Current.DreadnoughtVendorState4);

    /// <summary>For samples: somebody enters who can pay.</summary>
    protected static StoreState WithPurse(StoreState store)
    {
        foreach (CurrencyType currency in GetAskedCurrencies(store).Append(CurrencyType.Gold).Distinct().ToList())
            PlayerData.Current.Inventory.Add(new ItemPack(CurrencyStorage.GetResourceId(currency), 1480));
        return store;
    }

    protected void UpdateContent()
    {
        // These two decide how much room the shelf has.
        UpdateBanner();
        UpdateRefreshButton();
        List<int> slots = GetVisibleSlots(StoreState);
        ShowSlots(slots, (card, slotId) => Fill(card, slotId));
        EventManager.SendShowedStoreItems(StoreState, [.. slots.Select(id => StoreState.GetSlotState(id)!.Item!.Id)]);
        UpdateTimer();
    }

    /// <summary>How many of its two titles the special offer of the day shows.</summary>
    protected virtual int ShownPromoTitles => 2;

    private void ShowSlots(List<int> slots, Action<StoreRegularSlotWidget, int> fill)
    {
        Shelf.Show(m_slots, m_bestSlot, !m_promoSlot.obj.active, slots.Count, m_shelf, s_leastCard, HIGHEST_CARD);
        foreach ((int slotId, StoreRegularSlotWidget card) in slots.Zip(m_slots))
        {
            card.OnClick = () => OnSlotClick(card);
            fill(card, slotId);
        }
    }

    private void Fill(StoreRegularSlotWidget card, int slotId)
    {
        card.StoreState = StoreState;
        card.SlotId = slotId;
        card.UpdateContent(isAnimated: false);
    }

    private void UpdateRefreshButton()
    {
        bool canRefresh = StoreState.Config is { CanRefresh: true };
        m_updateObject.SetActive(canRefresh);
        if (canRefresh)
            m_refreshPrice.SetContent(StoreState.GetRefreshPrice());
    }

    private void UpdateBanner()
    {
        StorePromoSlotState promo = StoreState.GetPromoSlot();
        bool hasPromo = promo.Items.Count > 0 && StoreState.Config is { PromoSlots.Count: > 0 };
        m_promoSlot.obj.SetActive(hasPromo);
        if (hasPromo)
        {
            m_promoSlot.StoreState = StoreState;
            m_promoSlot.CurrentState = promo;
            m_promoSlot.OnClick = OnPromoSlotClick;
            m_promoSlot.UpdateContent();
            ShowPromoTitle(m_promoSlotTitle1, ShownPromoTitles > 0, StoreState.Config!.PromoSlotTitle1);
            ShowPromoTitle(m_promoSlotTitle2, ShownPromoTitles > 1, StoreState.Config!.PromoSlotTitle2);
        }

        m_keeper.ShowIcon(GetKeeper(StoreState));
        CurrencyType? currency = GetOwnCurrency(StoreState);
        UIHelper.SetActiveIfNotNull(m_resource, currency is not null);
        if (currency is { } own && m_resource is { } purse)
            ShowPurse(purse, own);
    }

    /// <summary>What the player has of a currency. A tap says where there is more.</summary>
    protected void ShowPurse(UILabel label, CurrencyType currency)
    {
        label.text = $"[Symbol_{currency}] {Figures.Short(PlayerData.Current.Inventory.GetResource(currency))}";
        GetEventListener(label).onClick = _ => new WindowTask<CurrencyTooltipWindow>(tooltip =>
        {
            tooltip.Item = ItemData.Get(CurrencyStorage.GetResourceId(currency));
            tooltip.StickTo = label.transform;
        }).Run();
    }

    private static void ShowPromoTitle(UILabel label, bool isShown, LocalizedString title)
    {
        string? text = title.FindStringForCurrentLanguage();
        label.text = text ?? "";
        label.obj.SetActive(isShown && text != null);
    }

    private void UpdateTimer()
    {
        int left = TimersInfo.SecondsLeftOnTimer(StoreState.TimerId ?? "");
        m_timer.text = TimeFormatter.GetTimerString(Math.Max(left - 1, 0));

        // A shop that closes before then has no more to announce.
        m_nextGoods.SetActive(StoreState is not { Config.TimeLimited: true, LifetimeTimerId: { } id }
            || !TimersInfo.TimerExists(id) || left < TimersInfo.SecondsLeftOnTimer(id));
    }

    private void OnTimerTick(string id) => UpdateTimer();

    // The state has rolled new goods before this is called.
    private void OnTimerCompleted(CompletedTimerData data) => StartRoutine(UpdateContentOnRefreshRoutine());

    private IEnumerator UpdateContentOnRefreshRoutine()
    {
        UICore.Instance.ShowWindow<ColliderWindow>();
        try
        {
            UpdateRefreshButton();
            UpdateBanner();
            UpdateTimer();
            yield return Wait.RealSeconds(m_refreshDelay);

            // Each card keeps its old goods until its turn has come.
            List<int> slots = GetVisibleSlots(StoreState);
            ShowSlots(slots, (_, _) => { });
            for (int i = 0; i < slots.Count; i++)
            {
                Fill(m_slots[i], slots[i]);
                m_slots[i].PlayAnimation(s_slotRefreshEvent);
                yield return Wait.RealSeconds(m_refreshDelayBetweenSlots);
            }
        }
        finally
        {
            // Also when the player leaves meanwhile.
            UICore.Instance?.HideWindow<ColliderWindow>();
        }
    }
}
