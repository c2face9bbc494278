/*
 * Dresses a store card for gifts of the SpecialPack award type and starts their purchase. OnInit
 * sets what stays fixed: picture, banner colours, awards and tap action. OnUpdate redraws what
 * depends on whether the pack can be had now, so it may run repeatedly. Both read the inherited
 * Slot, and a tap goes through Buy to VIPStore.StartPurchase.
 */
using AwardType = Game.Data.VipStoreData.Category.SubCategory.Gift.AwardType;

namespace Game.UI.Vip;

/// <summary>The card of a pack that comes back every day or every week.</summary>
public sealed class SpecialPackSettings : BaseSettings
{
    /// <summary>From the next percent on the banner shouts.</summary>
    private const int LOW_DISCOUNT = 50;

    [Serialize] private Sprite? _staticImage;
    [Serialize] private Sprite _discountBannerImage = null!;
    [Serialize] private Label _discountText = null!, _nameText = null!;
    [Serialize] private UGUIItemWidget _defaultAwardRoot = null!;
    [Serialize] private UIButton2 _tapButton = null!;

    /// <summary>On the button in place of the price, once the pack is taken.</summary>
    [Serialize] private SceneObject m_takenMark = null!;
    [Serialize] private Color m_availableStateBackgroundColor = Color.white, m_disabledStateBackgroundColor = Color.gray;
    [Serialize] private Color m_lowDiscountBannerColor, m_highDiscountBannerColor;
    [Serialize] private Color _lowDiscountBannerTextColor = Color.white, _highDiscountBannerTextColor = Color.white;

    /// <summary>
    /// SubCategory.BuildCards asks this of the store's shared looks before the card is set up, so
    /// the answer must rest on the award type alone.
    /// </summary>
    public override bool Suits(AwardType award) => award == AwardType.SpecialPack;

    public override bool OnInit(Item parentItem, VipStoreData vipStoreData, VipStoreData.Category.SubCategory.Gift data)
    {
        if (!base.OnInit(parentItem, vipStoreData, data))
            return false;

        _staticImage.ShowIfAny(vipStoreData.GetSprite(data.StaticIcon));
        SlotChecker.TryGetDiscount(Slot, out int discount);
        _discountBannerImage.obj.SetActive(discount > 0);
        // Exactly 50 percent still gets the low colours; 51 is the first to get the high ones.
        _discountBannerImage.color = discount > LOW_DISCOUNT ? m_highDiscountBannerColor : m_lowDiscountBannerColor;
        _discountText.color = discount > LOW_DISCOUNT ? _highDiscountBannerTextColor : _lowDiscountBannerTextColor;
        _defaultAwardRoot.obj.SetActive(false);
        // Hidden awards are left out only here, because VIPStore.UpdateCategories pairs the full
        // list with the slot's awards by position to fill in Id and Count.
        foreach (VipStoreData.Category.SubCategory.Gift.Item item in data.ItemsAward.Where(item => !item.Hide))
        {
            UGUIItemWidget award = CardTemplates.Copy(_defaultAwardRoot);
            award.OnClicked += OnRewardClicked;
            award.SetContent(item.Id, item.Count);
        }

        // With any other price type the button gets no action.
        _tapButton.OnAction = data.PriceType == VipStoreData.Category.SubCategory.Gift.PriceTypes.PriceReal ? Buy : null;
        Dress(_tapButton);
        return true;
    }

    public override void OnUpdate()
    {
        if (!CanRefresh || HideIfOver())
            return;

        bool isAvailable = IsGiftAvailable;
        _backgroundImage?.color = isAvailable ? m_availableStateBackgroundColor : m_disabledStateBackgroundColor;
        _nameText.text = isAvailable ? Slot!.GetName() : TextStorage.GetText("VipStore_Sold_Out");
        SlotChecker.TryGetDiscount(Slot, out int discount);
        // Shows the tenths of the price still to pay, in whole numbers: 30 percent off gives 7,
        // and 35 gives 6.
        UIHelper.SetTextByIdIfNotNull(_discountText, "VipStore_Discount_Format", (100 - discount) / 10);
        // Without a State the button stays disabled too.
        _tapButton.isEnabled = isAvailable && State is { IsAsyncPending: false };
        SetPrice();
        _price?.obj.SetActive(isAvailable);
        m_takenMark.SetActive(!isAvailable);
    }

    public void Buy() => Buy(_tapButton);

    public override void Buy(UIButton2? button)
    {
        // Checked again at the tap, since the card shows only what held at its last OnUpdate.
        if (!IsGiftAvailable)
            return;

        ReportTap();
        VIPStore.StartPurchase(Slot, button);
    }

    public void OnRewardClicked(UGUIItemWidget widget) => VIPStore.VipStoreInstance.ProcessRewardClick(widget);
}
