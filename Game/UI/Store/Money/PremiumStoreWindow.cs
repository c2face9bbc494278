/*
 * Works out its range anew whenever the base class reads Slots, so at the next update a one-time
 * pack is gone once bought, and a subscription while its purchase waits.
 */
namespace Game.UI;

/// <summary>Sells gold as <see cref="GoldStoreWindow"/> does, and what each player may buy once.</summary>
public sealed class PremiumStoreWindow : IAPStoreWindow
{
    [Serialize] private UIButton2 m_closeButton = null!;

    public override UILocation AttachedLocation => UILocation.IAPStore;

    protected override List<IAPStoreRegularSlot> Slots =>
        SelectSlots(StoreData.Slots, slot => !IsWaiting(slot) && !(slot.OneTimePurchase && IsBought(slot)));

    protected override string StoreDescription => StoreData.GoldStoreDesc.GetStringForCurrentLanguage();

    /// <summary>
    /// Leaves out base.OnInit, which would bind the back button to GoBack; here that button acts
    /// through the close button.
    /// </summary>
    protected override void OnInit()
    {
        BindSlots();
        m_closeButton.OnAction = Close;
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
    }

    protected override void OnShow()
    {
        base.OnShow();
        OpenGoldStore();
    }

    [Sample]
    private static void Typical(PremiumStoreWindow window) { }
}
