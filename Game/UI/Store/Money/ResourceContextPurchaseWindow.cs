/*
 * Shows a single context slot with its rewards and leaves the buying to the purchase widget. The
 * opener sets CurrentContext first; ContextSlot looks the slot up from it at each use, and OnFill
 * hands the result to the widget. The widget's callbacks switch the background collider off when a
 * purchase starts and on when it finishes. A successful purchase is also sent on as a roulette
 * currency event.
 */
namespace Game.UI;

/// <summary>Sells one thing that the player lacks just now, for instance another turn of a prize wheel.</summary>
public sealed class ResourceContextPurchaseWindow : Window, IStatusPanelHideBehaviour, IStatusPanelButtonsHideBehaviour
{
    [Serialize] private IAPContextPurchaseWidget m_purchaseWidget = null!;
    [Serialize] private UILabel m_title = null!;
    [Serialize] private List<BattlepassRewardWidget> m_rewardWidgets = [];

    /// <summary>What to sell. Set before the window shows.</summary>
    public Context? CurrentContext { get; set; }

    public bool HideStatusPanel => true;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    /// <summary>
    /// Null without a context, and when the id doesn't lead to a slot of the context type, so each
    /// use has to check it.
    /// </summary>
    public IAPStoreContextSlot? ContextSlot =>
        CurrentContext is { } context ? GeneralData.Current.IAPStore.GetSlotBySlotId(context.ContextSlotId) as IAPStoreContextSlot : null;

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        OnBackgroundClick(Close);
        m_purchaseWidget.OnPurchaseStarted = CloseDisable;
        m_purchaseWidget.OnPurchaseFinished = CloseEnable;
    }

    protected override void OnShow()
    {
        // Puts the collider back on in case an earlier purchase left it off.
        CloseEnable();
        Listen(() => ItemsPurchaseContext.OnPurchaseSuccess += OnPurchaseEvent,
            () => ItemsPurchaseContext.OnPurchaseSuccess -= OnPurchaseEvent);
        if (ContextSlot is not null)
            return;

        KzLog.Error($"The store has no context slot {CurrentContext?.ContextSlotId}");
        Close();
    }

    protected override void OnFill()
    {
        // OnShow reports the missing slot and closes the window, so filling just skips it.
        if (ContextSlot is not { } slot)
            return;

        m_title.SetTextById("Common_ReceiveItemPostfix", slot.Item?.ItemData?.Name);
        SecureItemPack[] items = [.. slot.GetItems()];
        UIHelper.InitWidgets(m_rewardWidgets, items.Length, (index, card) => card.UpdateContent(items[index]));
        m_purchaseWidget.SetContent(slot);
    }

    [Sample]
    private static void SpinCurrency(ResourceContextPurchaseWindow window) =>
        window.CurrentContext = new Context(GeneralData.Current.IAPStore.ContextSlots[0].SlotId);

    // A tap beside the window must not close it while its purchase is under way.
    private void CloseEnable() => BackgroundCollider?.SetActive(true);

    private void CloseDisable() => BackgroundCollider?.SetActive(false);

    private void OnPurchaseEvent()
    {
        // The event carries the slot's Item alone, not the list from GetItems. Without an item no
        // event is sent.
        if (ContextSlot?.Item is { } item)
            EventManager.SendRouletteSpinCurrencyReceived(EventManager.RouletteCurrencySource.Offer, [item]);
    }

    /// <param name="ContextSlotId">A context slot of the real-money store.</param>
    public sealed record Context(int ContextSlotId);
}
