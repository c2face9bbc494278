/*
 * Presents one pack and passes a tap on to OnBuy, without buying anything itself. Init fills what
 * stays the same for a pack, its prices and awards, and ends with OnRefresh, which sets what
 * depends on availability and can be repeated alone.
 */
namespace Game.UI;

/// <summary>The card of one pack of the day.</summary>
public sealed class DailySpecialPackItem : Form
{
    [Serialize] private UIButton2 m_purchaseButton = null!;
    [Serialize] private UILabel m_nameText = null!, m_originalPriceText = null!, m_purchaseButtonText = null!;

    /// <summary>Turns the button green for a pack that costs nothing.</summary>
    [Serialize] private SceneObject? m_freeLook;

    /// <summary>On the button in place of the price, once the pack is taken.</summary>
    [Serialize] private SceneObject m_takenMark = null!;

    /// <summary>Copied from the first.</summary>
    [Serialize] private List<ItemWidget> m_awardItems = [];

    public IAPSlotBase? Slot { get; private set; }
    public Action<IAPSlotBase?, UIButton2>? OnBuy { get; set; }

    public void Init(IAPSlotBase slot)
    {
        // Stored first because OnRefresh, called at the end, reads it.
        Slot = slot;
        SlotChecker.TryGetDiscount(slot, out int originalPrice);
        m_originalPriceText.SetTextById("DailySpecialPacks_OriginalPriceFormat", originalPrice);
        m_purchaseButtonText.text = slot.Price.GetPriceString();
        SecureItemPack[] awards = SlotChecker.GetAwards(slot);
        UIHelper.InitWidgets(m_awardItems, awards.Length, (index, card) => card.SetContent(awards[index]));
        OnRefresh();
    }

    /// <summary>
    /// An available free pack shows its button text and the free look but no original price. A
    /// taken pack shows the sold-out text in place of its name, the taken mark and a disabled
    /// button.
    /// </summary>
    public void OnRefresh()
    {
        if (Slot is not { } slot)
            return;

        bool isAvailable = DailySpecialPacksWindow.IsAvailable(slot);
        m_nameText.text = isAvailable ? slot.GetName() : TextStorage.GetText("VipStore_Sold_Out");
        m_purchaseButton.isEnabled = isAvailable;
        m_originalPriceText.obj.SetActive(isAvailable && slot.Price is not FreePrice);
        m_purchaseButtonText.obj.SetActive(isAvailable);
        m_takenMark.SetActive(!isAvailable);
        m_freeLook?.SetActive(isAvailable && slot.Price is FreePrice);
    }

    /// <summary>
    /// The button goes along so that the receiver can disable it.
    /// </summary>
    protected override void OnInit() => m_purchaseButton.OnAction = () => OnBuy?.Invoke(Slot, m_purchaseButton);
}
