/*
 * Fills the panel of one unopened chest from its configuration and the player's state.
 * UpdateContent is the centre: it shows prices, frame, prize and progress for Position, which must
 * be set first, and it runs again when the chest's timer completes. GetPrize chooses the prize,
 * ShowPrize displays it as a ship or an item, and the ticket it returns goes on to the schedule
 * view. The buttons wired in OnInit lead to the purchases and to the list of chances. Timers are
 * heard only between AddCallbacks and RemoveCallbacks.
 */
namespace Game.UI;

/// <summary>
/// One chest before it is opened: its greatest prize, what else is in it, how near the next sure prize is, and what it costs.
/// </summary>
public sealed partial class ContainerWidget : Form
{
    [Serialize] private UILabel m_timer = null!;

    // What each position's plate wears.
    [Serialize] private SceneObject m_leftFrame = null!, m_rightFrame = null!, m_eventFrame = null!, m_skinFrame = null!;

    // The prize: a ship with its name, or an item.
    [Serialize] private ShipWidget m_ship = null!;
    [Serialize] private UILabel m_getShipLabel = null!;
    [Serialize] private ParticleSystem m_shipParticles = null!;
    [Serialize] private ItemWidget m_premiumItem = null!;

    [Serialize] private UILabel m_description = null!;

    /// <summary>The way to a certain ship, for chests that promise one.</summary>
    [Serialize] private UILabel m_shipHint = null!, m_premiumLabel = null!;
    [Serialize] private UISlicedProgressBar m_premiumBar = null!;

    // The way along a schedule of prizes.
    [Serialize] private ChestView m_eventChestView = new(), m_premiumChestView = new();
    [Serialize] private SceneObject m_eventChestObject = null!, m_premiumChestObject = null!;
    /// <summary>
    /// Filled when a purchase at the right or event position begins, not by UpdateContent.
    /// </summary>
    [Serialize] private UILabel m_singleBonusDescription = null!, m_itemPackBonusDescription = null!;

    [Serialize] private PriceWidget m_price = null!, m_packPrice = null!;
    [Serialize] private UILabel m_purchaseLabel = null!, m_purchaseFreeLabel = null!, m_purchasePackLabel = null!,
        m_purchaseFreePackLabel = null!;
    [Serialize] private UIButton2 m_purchaseButton = null!, m_purchasePackButton = null!, m_dropRatesInfoButton = null!;

    /// <param name="packPurchased">More than one opening was paid for, or an advertisement watched.</param>
    /// <param name="freePackPurchased">There were free openings when the purchase began.</param>
    /// <param name="shipUiTasks">The presentations of the ships that were in the chest.</param>
    /// <param name="audio">The sound of the opening while it plays.</param>
    public delegate void OnPurchasedDelegate(
        bool packPurchased, bool freePackPurchased, List<SecureItemPack> items, List<SecureItemPack> bonusItems,
            List<WindowTask> shipUiTasks,
        AudioSource? audio);

    public ContainerPosition Position { get; set; }
    public OnPurchasedDelegate? OnPurchased { get; set; }
    public UIButton2 PurchaseButton => m_purchaseButton;
    public UIButton2 PurchasePackButton => m_purchasePackButton;

    private static Containers Chests => Containers.Instance;

    private ContainerState State => Chests.GetState(Position, ignoreEvents: false);

    /// <summary>Puts the prize's name into the chest's description. The server's text may hold any other brace.</summary>
    public static string ParseDescription(LocalizedString description, string? itemName)
    {
        string text = description.GetStringForCurrentLanguage();
        // Replace and not string.Format, which would throw on a stray brace. "Win {0} {now}" with
        // the name Falcon gives "Win Falcon {now}"; without a name {0} stays in the text.
        return string.IsNullOrWhiteSpace(itemName) ? text : text.Replace("{0}", itemName);
    }

    /// <summary>Shows the schedule of prizes of the chest at a position; the others have none.</summary>
    public ChestView? GetSchedule(ContainerPosition position) => position switch
    {
        ContainerPosition.Right => m_premiumChestView,
        ContainerPosition.Event => m_eventChestView,
        _ => null,
    };

    public void UpdateContent()
    {
        ContainerConfig config = Chests.GetConfig(Position);
        ShowPrices(config);
        foreach ((SceneObject frame, ContainerPosition owner) in Frames)
            frame.SetActive(owner == Position);

        HeroTicketData? ticket = ShowPrize(config);
        m_premiumBar.obj.SetActive(config.PurchasesForShip > 0);
        m_shipHint.obj.SetActive(config.PurchasesForShip > 0);
        // Zero means that no ship is promised, and the check also keeps the division below from a
        // zero divisor.
        if (config.PurchasesForShip > 0)
        {
            // Unlike State, this asks for events to be ignored. A count of 7 with 10 needed shows
            // "7/10" and sets the bar to 0.7.
            int count = Chests.GetState(Position, ignoreEvents: true).PurchaseCountForShip;
            m_shipHint.SetTextById("ContainersWindow_ShipHint", config.PurchasesForShip);
            m_premiumLabel.text = Figures.Text($"{count}/{config.PurchasesForShip}");
            m_premiumBar.SetValue((float)count / config.PurchasesForShip);
        }

        ChestView? schedule = GetSchedule(Position);
        m_eventChestObject.SetActive(Position == ContainerPosition.Event);
        m_premiumChestObject.SetActive(Position == ContainerPosition.Right);
        if (schedule is not null)
        {
            schedule.SetContent(config, ticket, Position);
            // The schedule takes the place of the bar and the hint, so this has to follow the
            // lines that may have switched them on.
            m_premiumBar.obj.SetActive(false);
            m_shipHint.obj.SetActive(false);
        }

        m_description.obj.SetActive(schedule is null);
        UpdateTimer();
    }

    public void UpdateTimer() => ContainersWindow.UpdateTimer(State, Position, m_timer);

    public void HideShipEffect()
    {
        // Stop only ends the emission; Clear removes the particles still in the air.
        m_shipParticles.Stop();
        m_shipParticles.Clear();
    }

    public void AddCallbacks()
    {
        TimerManager.Handlers.AppendCompletedHandlerToBack(Containers.TIMER_SOURCE, OnTimerCompleted);
        TimerManager.Handlers.AppendTickHandler(Containers.TIMER_SOURCE, OnTimerTick);
    }

    public void RemoveCallbacks()
    {
        TimerManager.Handlers.RemoveCompletedHandler(Containers.TIMER_SOURCE, OnTimerCompleted);
        TimerManager.Handlers.RemoveTickHandler(Containers.TIMER_SOURCE, OnTimerTick);
    }

    protected override void OnInit()
    {
        m_dropRatesInfoButton.OnAction = ShowDropRates;
        m_purchaseButton.OnAction = PurchaseOne;
        m_purchasePackButton.OnAction = PurchasePack;
    }

    protected override void OnLateUpdate()
    {
        m_eventChestView.FollowBar();
        m_premiumChestView.FollowBar();
    }

    /// <summary>
    /// Each position with a plate needs its pair here, because UpdateContent switches only the
    /// listed frames.
    /// </summary>
    private (SceneObject Frame, ContainerPosition Owner)[] Frames =>
    [
        (m_leftFrame, ContainerPosition.Left), (m_rightFrame, ContainerPosition.Right),
        (m_eventFrame, ContainerPosition.Event), (m_skinFrame, ContainerPosition.Skin),
    ];

    private void ShowPrices(ContainerConfig config)
    {
        // Both labels and the price are filled even when hidden. With 3 free openings the free
        // label says 3, with none 1; the paid label says 1 in either case.
        Show(Chests.GetCurrentPrice(Position), Math.Max(State.FreeCount, 1), 1, m_price, m_purchaseLabel, m_purchaseFreeLabel);
        Show(Chests.GetCurrentNormalPackPrice(Position), config.PackCount, config.PackCount, m_packPrice, m_purchasePackLabel,
            m_purchaseFreePackLabel);

        static void Show(SyncPriceBase price, int freeCount, int count, PriceWidget widget, UILabel paid, UILabel free)
        {
            // The type of the price decides, not the number of free openings.
            bool isFree = price is FreePrice;
            free.obj.SetActive(isFree);
            paid.obj.SetActive(!isFree);
            widget.obj.SetActive(!isFree);
            free.SetTextById("ContainersWindow_BuyFreeN", freeCount);
            paid.SetTextById("ContainersWindow_BuyN", count);
            widget.SetContent(price);
        }
    }

    /// <summary>Answers the ship's ticket when the prize is a ship.</summary>
    private HeroTicketData? ShowPrize(ContainerConfig config)
    {
        (int itemId, int count) = GetPrize(config, Position, State.PurchaseCount);
        // No ticket means that the prize is shown as an item; one of the two widgets is on at a
        // time.
        var ticket = HeroTicketData.Get(itemId);
        HeroInstance? ship = ticket is null ? null : HeroInstance.Create(ticket);
        m_ship.obj.SetActive(ship is not null);
        m_premiumItem.obj.SetActive(ship is null);
        if (ship is null)
        {
            // The particles of a ship shown before would otherwise play on around the item.
            HideShipEffect();
            m_premiumItem.SetContent(itemId, count);
            // Read back from the widget, so SetContent has to come first.
            ItemData? item = m_premiumItem.GetItemData();
            // A skin whose ship is known is headed by the ship's name, another item by its own;
            // without item data the heading is empty.
            m_getShipLabel.text = item is HeroSkinData { HeroData: { } owner } ? GetHeading(owner.Name, isSkin: true)
                : item is null ? "" : GetHeading(item.Name, isSkin: false);
            m_description.text = ParseDescription(config.GetDescription(), item?.Name);
            return null;
        }

        // Set before the heading and the widget, which both depend on it. Index 0 gives the plain
        // ship's heading, any other the skin's.
        ship.SkinIndex = config.PremiumItemSkinIndex;
        m_getShipLabel.text = GetHeading(ship.Name, isSkin: ship.SkinIndex != 0);
        m_description.text = ParseDescription(config.GetDescription(), ship.Name);
        m_ship.SetContent(ship);
        m_shipParticles.Play();
        return ticket;
    }

    /// <summary>
    /// What is praised: the next prize of the schedule, or an event's. The gold chest and the event's praise their own, whatever runs.
    /// </summary>
    internal static (int ItemId, int Count) GetPrize(ContainerConfig config, ContainerPosition position, int purchaseCount)
    {
        // The configured item wins if it exists, with a count of 1. Otherwise the last entry of
        // the list is taken: from item 5 once and item 8 three times it is (8, 3). An empty list
        // falls through to the choice by purchase count below.
        if (position is ContainerPosition.Right or ContainerPosition.Event)
        {
            if (ItemData.Exist(config.PremiumItemId))
                return (config.PremiumItemId, 1);
            if (config.PremiumDropList is [.., var last])
                return (last.ItemId, last.ItemCount);
        }

        int itemId = config.GetPremiumItemId(purchaseCount), chance = 0;
        // An activity may replace the item through the reference; what becomes of the chance isn't
        // used here.
        GameplayEventHelper.ApplyContainerPremium(ContainersData.GetActivity(position), ref itemId, ref chance);
        return (itemId, config.GetPremiumItemCount(purchaseCount));
    }

    private static string GetHeading(string name, bool isSkin) =>
        TextStorage.GetText(isSkin ? "ContainersWindow_InfoTop_Skin" : "ContainersWindow_InfoTop", name);

    private void ShowDropRates()
    {
        EventManager.SendNewPlayerAction("containers_drop_info");
        // The title is read from the label, which ShowPrize fills even when a schedule has it
        // hidden, so UpdateContent must have run.
        ModalWindowManager.Instance.AddModalTask<ScrollMessageWindow>(window => FillChances(window, Position, m_description.text));
    }

    private void OnTimerCompleted(CompletedTimerData data)
    {
        // Everything is filled in again, since the price may have become free; a tick changes only
        // the timer.
        if (obj.active && data.id == Containers.GetTimerId(Position))
            UpdateContent();
    }

    private void OnTimerTick(string id)
    {
        if (obj.active && id == Containers.GetTimerId(Position))
            UpdateTimer();
    }
}
