/*
 * Lists the configured packs of the day on cards, with one more slot that sells them together.
 * OnFill assigns the packs and the mass purchase slot, and a routine started in OnShow then
 * repeats UpdateState each second until OnHide. Buttons of cards and of the mass purchase all end
 * in Buy, which closes the window and queues a SlotPurchase. UIState.LastIAPPurchaseWindowType is
 * cleared on opening and names this window after a paid purchase.
 */
namespace Game.UI;

/// <summary>The packs of the day: one of them free, each to be had once, and all of them together for less.</summary>
public sealed class DailySpecialPacksWindow : Window, IStatusPanelHideBehaviour, IStatusPanelButtonsHideBehaviour
{
    [Serialize] private UIButton2 m_closeButton = null!, m_massPurchaseButton = null!;

    /// <summary>What all packs cost one by one, and together.</summary>
    [Serialize] private UILabel m_massPurchaseOriginalPriceText = null!, m_massPurchaseDiscountedPriceText = null!;
    [Serialize] private List<DailySpecialPackItem> m_specialPackItems = [];

    private IAPSlotBase? m_massPurchaseSlot;

    public bool HideStatusPanel => true;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    /// <summary>Those that the server's store really has.</summary>
    private static IEnumerable<IAPSlotBase> Packs => GeneralData.Current.RemoteConfig.StandaloneDailySpecialPackSlotIDs
        .Select(GeneralData.Current.IAPStore.GetSlotBySlotId).OfType<IAPSlotBase>();

    /// <summary>
    /// A window already on screen is only filled again, so no second one is pushed above it.
    /// </summary>
    public static void Open()
    {
        UIState.LastIAPPurchaseWindowType = UIState.IAPWindowTypes.None;
        if (UICore.Instance.GetWindow<DailySpecialPacksWindow>() is { obj.active: true } shown)
            shown.OnFill();
        else
            WindowStack.Create().Push<DailySpecialPacksWindow>();
    }

    /// <summary>How many packs can be taken without paying.</summary>
    public static int GetAvailableFreeItemsCount() => Packs.Count(pack => pack.Price is FreePrice && IsAvailable(pack));

    /// <summary>Whether the pack has not been bought today.</summary>
    public static bool IsAvailable(IAPSlotBase pack) =>
        ClientExpressionContext.Instance.IsSpecialPackSlotAvailable(pack.SlotId, SpecialPackTypes.Daily) == 1;

    /// <summary>
    /// A free pack that was taken doesn't stand in the way, but a paid one does: with the free pack
    /// taken and the paid ones untouched this is true, and after one paid pack is bought it is
    /// false.
    /// </summary>
    internal static bool CanBuyAll() => Packs.All(pack => pack.Price is FreePrice || IsAvailable(pack));

    protected override void OnInit()
    {
        m_closeButton.OnAction = Close;
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
        m_massPurchaseButton.OnAction = () => Buy(m_massPurchaseSlot, m_massPurchaseButton);
        m_specialPackItems.ForEach(card => card.OnBuy = Buy);
    }

    protected override void OnShow() => StartRoutine(Refresh());

    protected override void OnFill()
    {
        // Packs drops ids that have no slot. With four ids, one of them unknown, the first three
        // cards are filled and any others hidden.
        IAPSlotBase[] packs = [.. Packs];
        foreach ((int index, DailySpecialPackItem card) in m_specialPackItems.Index())
        {
            card.obj.SetActive(index < packs.Length);
            if (index < packs.Length)
                card.Init(packs[index]);
        }

        m_massPurchaseSlot =
            GeneralData.Current.IAPStore.GetSlotBySlotId(GeneralData.Current.RemoteConfig.StandaloneDailySpecialPackMassPurchaseSlotID);
        if (SlotChecker.TryGetDiscount(m_massPurchaseSlot, out int original))
            m_massPurchaseOriginalPriceText.SetTextById("DailySpecialPacks_AllPacksPriceFormat", original);
        if ((m_massPurchaseSlot?.Price as IAPPrice)?.GetIAPProduct() is { } product)
            m_massPurchaseDiscountedPriceText.SetTextById("DailySpecialPacks_AllPacksPriceFormat", product.UsdValue);
        // Comes last because it needs the active cards and m_massPurchaseSlot set above.
        UpdateState();
    }

    protected override void OnHide() => StopRoutines();

    [Sample]
    private static void Today(DailySpecialPacksWindow window) => UIState.LastIAPPurchaseWindowType = UIState.IAPWindowTypes.None;

    /// <summary>Midnight brings the packs back while the player looks on.</summary>
    private IEnumerator Refresh()
    {
        while (true)
        {
            // The wait comes first, as OnFill has already set the state once.
            yield return Wait.RealSeconds(1);
            UpdateState();
        }
    }

    private void UpdateState()
    {
        foreach (DailySpecialPackItem card in m_specialPackItems.Where(card => card.obj.active))
            card.OnRefresh();
        m_massPurchaseButton.isEnabled = m_massPurchaseSlot is not null && CanBuyAll();
    }

    private void Buy(IAPSlotBase? pack, UIButton2 button)
    {
        // Disabled before anything else, so that a second tap can't queue the same purchase again.
        button.isEnabled = false;
        if (pack is null)
            return;

        Close();
        new SlotPurchase(pack)
        {
            OnPaid = () =>
            {
                // A free pack leaves the marker alone; only a price in real money sets it.
                if (pack.Price is IAPPrice)
                    UIState.LastIAPPurchaseWindowType = UIState.IAPWindowTypes.DailySpecialPacks;
            },
        }.Queue();
    }
}
