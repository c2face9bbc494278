/*
 * Lists the contents of a purchase, or of CustomItems when there is no Message, as cards for
 * ships, subscription goods and other items. OnFill picks the source, ShowPurchase splits a
 * purchase by the type of its context, and SetRewards or SetSubscriptionRewards lays out the
 * cards. The accept button and the Next input both end in Confirm, the one place here that hands
 * the goods over. Set Message or CustomItems before the window is filled, since hiding clears
 * both.
 */
namespace Game.UI;

/// <summary>
/// Shows what a purchase has brought, and hands it over when the player confirms. It can also list what he has got already.
/// </summary>
[StaysOnBack]
public sealed class PurchaseNotificationWindow : Window
{
    private const float LONE_PICTURE_SCALE = 1.6f;

    // Copied from the first of each.
    [Serialize] private List<IAPStoreOfferShipWidget> m_ships = [];
    [Serialize] private List<IAPStoreOfferItemWidget> m_subscriptionItems = [];
    [Serialize] private List<IAPStoreOfferItemWidget> m_items = [];
    [Serialize] private Table m_itemsTable = null!;
    [Serialize] private UILabel m_text = null!;
    [Serialize] private UILabel m_subscriptionText = null!;
    [Serialize] private UIButton2 m_acceptButton = null!;

    /// <summary>
    /// The template's own column count, read once in OnInit, because SetupLayout overwrites the
    /// table's value at each filling.
    /// </summary>
    private int m_defaultItemsTableColumns;

    /// <summary>The purchase, whose goods wait for the player to confirm.</summary>
    public PurchaseNotificationMessage? Message { get; set; }

    /// <summary>What the player has already.</summary>
    public List<SecureItemPack>? CustomItems { get; set; }

    public override UILocation AttachedLocation => UILocation.PurchaseNotification;

    /// <summary>Cards in a line. Five would leave one alone in the second, so they stand as three and two.</summary>
    internal static int ColumnsFor(int cards, int usual) => Math.Clamp(cards == usual + 1 ? usual - 1 : usual, 1, Math.Max(cards, 1));

    /// <summary>The premium pass stands for the rewards that the current season gives for it.</summary>
    internal static List<SecureItemPack> ProcessBattlepassPremium(List<SecureItemPack> items)
    {
        // Changes the given list itself, so callers pass one of their own. The first pass found is
        // removed and its rewards go to the end; without a current season the pass stays as a
        // card.
        int pass = items.FindIndex(pack => pack.Id == CurrencyStorage.Const.BattlepassPremiumId);
        if (pass < 0 || GeneralData.Current.Battlepass.CurrentSeason is not { } season)
            return items;

        items.RemoveAt(pass);
        items.AddRange(season.PremiumBuyRewards);
        return items;
    }

    protected override void OnInit()
    {
        m_defaultItemsTableColumns = m_itemsTable.columns;
        BindInputEvent(InputEvent.Next, Confirm);
        // Goes through the input event rather than calling Confirm, so that button and key take
        // the same path.
        m_acceptButton.OnAction = () => TriggerInput(InputEvent.Next);
    }

    protected override void OnShow() => VIPStore.Close();

    protected override void OnFill()
    {
        m_subscriptionText.obj.SetActive(Message?.Context is SubscriptionPurchaseContext);
        if (Message is { } message)
        {
            ShowPurchase(message.Context);
        }
        else
        {
            m_text.SetTextById("purchase_promo_items_received");
            SetRewards(CustomItems ?? []);
        }
    }

    protected override void OnHide()
    {
        // A later showing would otherwise list the old purchase, as OnFill prefers Message to
        // CustomItems.
        Message = null;
        CustomItems = null;
    }

    [Sample]
    private static void OneAvatar(PurchaseNotificationWindow window) => window.CustomItems = [new(AvatarStorage.Instance.Items[^1].Id)];

    [Sample]
    private static void ShipAndItems(PurchaseNotificationWindow window) => window.CustomItems =
        [new(HeroTicketStorage.Instance.Items.First(ticket => ticket.HeroData is not null).Id), .. SampleBattles.Rewards().Take(4)];

    [Sample]
    private static void Subscription(PurchaseNotificationWindow window) => window.Message = new PurchaseNotificationMessage
    {
        Context = GeneralData.Current.IAPStore.Slots.First(slot => slot.SlotType == IAPStoreSlotType.Subscription).GetPurchaseContext(),
    };

    private void ShowPurchase(PurchaseContextBase? context)
    {
        switch (context)
        {
            case ItemsPurchaseContext purchase:
                SetRewards(ProcessBattlepassPremium([.. purchase.GetProcessedItems(), .. PatronPoints(purchase.VIPExp)]));
                break;
            case SubscriptionPurchaseContext purchase:
                // Comes before Items and BonusItems are read below; keep this order.
                purchase.OpenBundles();
                SetSubscriptionRewards(
                    ItemHelper.Process(purchase.Items),
                    [.. purchase.BonusItems, .. PatronPoints(purchase.VIPExp)],
                    purchase.Days);
                break;
            // Also reached with a null context: no cards are shown, yet Confirm still hands the
            // message over.
            default:
                SetRewards([]);
                break;
        }

        // A missing context, state, slot or name all end as an empty string.
        string name = context is null ? "" : IAPStoreState.Instance.GetState(context.SlotId, true)?.SlotDataBase?.GetName() ?? "";
        // With an empty name, a heading such as "Received: " loses its last two characters below
        // and becomes "Received". Math.Min keeps a text shorter than two from throwing.
        string heading = TextStorage.GetText("purchase_items_received", name.Trim());

        // It ends in ": " and the name.
        m_text.text = string.IsNullOrWhiteSpace(name) ? heading[..^Math.Min(2, heading.Length)] : heading;
    }

    /// <summary>
    /// A count of 0 or less adds no card.
    /// </summary>
    private static IEnumerable<SecureItemPack> PatronPoints(int count) => count > 0 ? [new(CurrencyStorage.Const.VipPointsId, count)] : [];

    private void SetRewards(List<SecureItemPack> allItems)
    {
        // One card for each ticket pack, whatever its Count. Get may be trusted not to return null
        // because IsShip has just checked the id.
        List<HeroInstance?> ships = [.. allItems.Where(IsShip).Select(pack => HeroInstance.Create(HeroTicketData.Get(pack.Id)!))];
        List<SecureItemPack> items = allItems.FindAll(pack => !IsShip(pack));
        // A single avatar or frame with nothing beside it is enlarged. ShowItems sets the scale at
        // each filling, so a reused card goes back to 1.
        bool isPicture = items is [{ ItemData: AvatarData or FrameData }] && ships.Count == 0;
        SetupLayout(allItems.Count);
        // Clears the cards that a subscription shown earlier may have left; SetSubscriptionRewards
        // does the same with the ships.
        UIHelper.InitWidgets(m_subscriptionItems, 0);
        UIHelper.InitWidgets(m_ships, ships.Count, (index, card) =>
        {
            card.SetContent(ships[index]);
            // A plus joins a card to the next one: of two ships without items only the first has
            // it, but with items following both do.
            card.SetPlusEnabled(items.Count > 0 || index < ships.Count - 1);
            // Opening the search from a card acts like the accept button, so it confirms the
            // purchase and hides the window first.
            card.OnSearchOpen = m_acceptButton.OnAction;
            // Sorted by name, ships and subscription goods come before the items with their prefix
            // 2, and the two digits keep 02 ahead of 10.
            card.name = $"1_ship_{index:00}";
        });
        ShowItems(items, isPicture ? LONE_PICTURE_SCALE : 1);
    }

    private void SetSubscriptionRewards(List<SecureItemPack> dailyItems, List<SecureItemPack> bonusItems, int days)
    {
        SetupLayout(dailyItems.Count + bonusItems.Count);
        UIHelper.InitWidgets(m_ships, 0);
        UIHelper.InitWidgets(m_subscriptionItems, dailyItems.Count, (index, card) =>
        {
            card.SetContent(dailyItems[index], withPlus: bonusItems.Count > 0 || index < dailyItems.Count - 1);
            card.SetSubscription(days, dailyItems[index].Count);
            card.OnSearchOpen = m_acceptButton.OnAction;
            card.name = $"1_subscription_{index:00}";
        });
        ShowItems(bonusItems, scale: 1);
    }

    private void ShowItems(List<SecureItemPack> items, float scale) => UIHelper.InitWidgets(m_items, items.Count, (index, card) =>
    {
        card.SetContent(items[index], withPlus: index < items.Count - 1);
        card.OnSearchOpen = m_acceptButton.OnAction;
        card.transform.localScale = new Vector3(scale, scale, 1);
        card.name = $"2_item_{index:00}";
    });

    /// <summary>
    /// The count covers ships and items together. With a usual 4, two cards get 2 columns, six get
    /// 4, and an empty list still gets 1.
    /// </summary>
    private void SetupLayout(int itemsCount) => m_itemsTable.columns = ColumnsFor(itemsCount, m_defaultItemsTableColumns);

    private static bool IsShip(SecureItemPack pack) => HeroTicketData.Exist(pack.Id);

    private void Confirm()
    {
        // Must come before Hide, whose OnHide clears Message. With CustomItems there is nothing to
        // hand over, and the window only hides.
        if (Message is { } message)
            PurchaseResultHandler.HandOver(message);
        Hide();
    }
}
