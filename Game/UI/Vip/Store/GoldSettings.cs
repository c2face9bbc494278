/*
 * Builds and refreshes the card for offers, passes, skins and other goods. OnInit creates one view
 * per visible item and binds the button either to an advertisement or to Buy, by the gift's price
 * type. OnUpdate then decides each time whether the card stays, whether it can be tapped and what
 * it says. Buy and ShowAds check IsGiftAvailable again at the tap, since the last refresh may be
 * about a second old. A purchase goes to VIPStore or a skin's window, while a watched
 * advertisement pays through GiftAwards.
 */
using AwardType = Game.Data.VipStoreData.Category.SubCategory.Gift.AwardType;

namespace Game.UI.Vip;

/// <summary>The card of gold and of all goods that have no look of their own, paid for or earned by watching an advertisement.</summary>
public sealed class GoldSettings : BaseSettings
{
    [Serialize] private SceneObject _adsRoot = null!, _disabledAdsRoot = null!;
    [Serialize] private Label _nextAdsTimer = null!;
    [Serialize] private SceneObject _priceAdsRoot = null!;
    [Serialize] private SceneObject _vipPointsRoot = null!;
    [Serialize] private Label _vipPointsTextArea = null!;
    [Serialize] private SceneObject _firstPurchaseLabel = null!, _redLabel = null!, _greenLabel = null!, _orangeLabel = null!;

    /// <summary>Copied for each thing that the gift holds.</summary>
    [Serialize] private GoldAwardViewRef _defaultAwardViewRef = null!;

    /// <summary>Where the first of them has a place of its own.</summary>
    [Serialize] private GoldAwardViewRef? m_mainAwardViewRef;

    /// <summary>The look of a ship's colours, which have a card of their own.</summary>
    [Serialize] private bool m_isForSkins;
    [Serialize] private Widget? _extraAwardBackground;
    [Serialize] private SceneObject _limitsRoot = null!;
    [Serialize] private Label _limitCount = null!;
    [Serialize] private UIButton2 _tapButton = null!;
    [Serialize] private Label _disabledMessage = null!;
    [Serialize] private SceneObject m_disabledMessageRoot = null!;

    /// <summary>
    /// Filled once by CreateAwards and read by ShowAwards at each refresh. Id and count are kept
    /// beside the view because the texts are written later.
    /// </summary>
    private readonly List<(GoldAwardViewRef View, int ItemId, int Count)> m_awardViews = [];

    protected override bool IsGiftAvailable => base.IsGiftAvailable && !IsTaken;

    /// <summary>The player would pay for a pass or a skin that he has, or finds in his mail.</summary>
    private bool IsTaken => Gift is { Award: AwardType.BattlePass or AwardType.Skin } && OneOffGoods.AreTaken(ItemIds);

    /// <summary>
    /// Items marked as hidden are included, so they too count when a pass or skin is checked for
    /// being taken.
    /// </summary>
    private IEnumerable<int> ItemIds => Gift!.ItemsAward.Select(item => item.Id);

    private bool IsForAds => Gift!.PriceType == VipStoreData.Category.SubCategory.Gift.PriceTypes.PriceAds;

    public override bool Suits(AwardType award) =>
        m_isForSkins ? award == AwardType.Skin : award is AwardType.Offer or AwardType.BattlePass or AwardType.Other;

    /// <summary>How long an advertisement is still away: days and hours, and only in the last hour minutes and seconds.</summary>
    public static string FormatWait(TimeSpan left)
    {
        (string Key, int Count)[] parts = left.TotalHours >= 1
            ? [("VIPStore_Ads_Days", left.Days), ("VIPStore_Ads_Hours", left.Hours)]
            : [("VIPStore_Ads_Minutes", left.Minutes), ("VIPStore_Ads_Seconds", left.Seconds)];
        // Only leading zeros are dropped. 26 hours give 1 day and 2 hours, 5 hours give hours
        // alone, and exactly 24 hours give 1 day and 0 hours. Half a second leaves both parts at
        // zero, so the text is empty, as it is when no time is left.
        return left <= TimeSpan.Zero ? ""
            : string.Join(' ', parts.SkipWhile(part => part.Count == 0).Select(part => TextStorage.GetText(part.Key, part.Count)));
    }

    public override bool OnInit(Item parentItem, VipStoreData vipStoreData, VipStoreData.Category.SubCategory.Gift data)
    {
        if (!base.OnInit(parentItem, vipStoreData, data))
            return false;

        // Without an extra colour the background is made transparent, and CreateColor is not
        // called.
        _extraAwardBackground?.color = data.ExtraColor is null ? Color.clear : VipStoreData.CreateColor(data.ExtraColor);
        _backgroundImage.ShowIfAny(vipStoreData.GetSprite(data.BackgroundIcon));
        int points = Slot!.GetVipExp();
        _vipPointsRoot.SetActive(points > 0);
        _vipPointsTextArea.text = "+" + Figures.Grouped(points);
        // Off until ShowAwards finds a first bonus in the slot's state.
        _firstPurchaseLabel.SetActive(false);
        _greenLabel.SetActive(data.ColoredLabel == VipStoreData.Category.SubCategory.Gift.LabelType.GreenFree);
        _redLabel.SetActive(data.ColoredLabel == VipStoreData.Category.SubCategory.Gift.LabelType.RedBonus);
        _orangeLabel.SetActive(data.ColoredLabel == VipStoreData.Category.SubCategory.Gift.LabelType.OrangeHit);
        CreateAwards(data);
        _priceAdsRoot.SetActive(IsForAds);
        _tapButton.OnAction = IsForAds ? ShowAds : Buy;
        Dress(_tapButton);
        return true;
    }

    public override void OnUpdate()
    {
        if (!CanRefresh || HideIfOver())
            return;

        // The limit is left out of isAllowed, as it is handled below: an unmet condition may leave
        // the card visible with a message, but a spent limit hides it.
        bool isTaken = IsTaken, isAllowed = StoreConditions.HoldsOrIsEmpty(Gift!.CustomCondition) && !isTaken;
        bool hasLimit = SlotChecker.TryGetLimit(Gift.CustomCondition, out int limit);
        // A missing state counts as no purchases: a limit of 3 leaves 3, and after two purchases
        // 1. The number matters only when hasLimit is true.
        int left = limit - (State?.PurchaseCount ?? 0);
        // A regular slot that is not allowed vanishes, while an offer stays without its button and
        // shows the reason. A spent limit hides either kind.
        if ((Slot is IAPStoreRegularSlot && !isAllowed) || (hasLimit && left < 1))
        {
            ParentItem.Hide();
            return;
        }

        _limitsRoot.SetActive(hasLimit);
        _limitCount.text = Figures.Grouped(left);
        // Goods waiting in the mail take precedence over the gift's own message, which may be
        // absent and then gives an empty text.
        _disabledMessage.text = isTaken && ItemIds.Any(OneOffGoods.IsInMail) ? TextStorage.GetText("VIPStore_InMail")
            : Gift.CustomMessage?.GetValue() ?? "";
        m_disabledMessageRoot.SetActive(!isAllowed);
        _tapButton.obj.SetActive(isAllowed);
        _tapButton.isEnabled = State is { IsAsyncPending: false };
        ShowAwards();
        // For an advertisement its readiness has the last word on the button, and the price stays
        // off, as the base OnInit left it.
        if (IsForAds)
            ShowWhetherAdsAreReady();
        else
            SetPrice();
    }

    public void Buy() => Buy(_tapButton);

    public override void Buy(UIButton2? button)
    {
        if (!IsGiftAvailable)
            return;

        ReportTap();
        // The kind of gift picks the way to pay. A skin is sold in its own window and only from an
        // offer slot; with another slot the tap is reported and nothing opens.
        switch (Gift!.Award)
        {
            case AwardType.Skin when Slot is IAPStoreOfferSlot offer:
                VIPStore.HideWithLock();
                VipStoreOpenSkinSellWindowTask.Open(offer, Gift);
                break;
            case AwardType.Other:
                VIPStore.StartPurchase(Slot, button);
                break;
            // A price in real money goes straight to the purchase. Any other price of an offer or
            // pass falls to the next case, which asks for approval first.
            case AwardType.Offer or AwardType.BattlePass when Slot!.Price is IAPPrice:
                VIPStore.StartPurchase(Slot, button);
                break;
            case AwardType.Offer or AwardType.BattlePass:
                VIPStore.StartPurchaseViaApprove(Slot!, button);
                break;
        }
    }

    private void ShowAds()
    {
        // The goods are added in the callback handed to AdsShower, not at the tap itself.
        if (IsGiftAvailable)
            AdsShower.Show(GameAds.Type.VipStore, () => GiftAwards.Add(Gift));
    }

    private void CreateAwards(VipStoreData.Category.SubCategory.Gift data)
    {
        _defaultAwardViewRef.obj.SetActive(false);
        foreach (VipStoreData.Category.SubCategory.Gift.Item item in data.ItemsAward.Where(item => !item.Hide))
        {
            // Only the first visible item can take the main view, and only if the template has
            // one. With three items that makes one main view and two copies, otherwise three
            // copies.
            GoldAwardViewRef view =
                m_awardViews.Count == 0 && m_mainAwardViewRef is { } main ? main : CardTemplates.Copy(_defaultAwardViewRef);
            m_awardViews.Add((view, item.Id, item.Count));

            // A blueprint has no picture of its own.
            int shipId = -1;
            bool isPictured = IconsData.TryGetSpriteById(item.Id, out SpriteAsset? picture);
            // The slot is asked for the ship before the item's id is, and neither is asked when
            // the item has a picture. So shipId is used below only when one of them found it.
            bool isBlueprint = !isPictured
                && (SlotChecker.TryGetShipIdByBP(Slot, out shipId) || UGUIItemWidget.TryGetShipIdFromBlueprint(item.Id, out shipId));
            view.ShowBlueprintMarks(isBlueprint);
            // The first picture found wins: the gift's extra icon, the item's own, then the ship's
            // for a blueprint, or the sprite of id 0 for anything else.
            view.MainImage.Show(StoreData.GetSprite(item.ExtraIcon) ?? picture ?? IconsData.GetSpriteById(isBlueprint ? shipId : 0));
            bool isCurrency = CurrencyStorage.GetResourceType(item.Id, out CurrencyType currency);
            view.CurrencyView.Set(item.Count, item.ShowSmallIcon && isCurrency ? currency : null);
        }
    }

    private void ShowAwards()
    {
        // A pack of gold says what it really brings.
        int gold = Slot is IAPStoreRegularSlot && State is IAPStoreRegularSlotState regular ? regular.GetBaseGold() : 0;
        _firstPurchaseLabel.SetActive(gold > 0 && State is IAPStoreRegularSlotState { IsFirstBonus: true } first
            && first.GetFirstBonusGold() > 0);
        foreach ((GoldAwardViewRef view, int itemId, int count) in m_awardViews)
        {
            // The real sum replaces the count set by CreateAwards. Other slots give zero here and
            // keep that count.
            if (gold > 0)
                view.CurrencyView.CountTextArea?.text = Figures.Grouped(gold);
            // A single item is named; from two up the name is left empty. An unknown id also gives
            // an empty text.
            view.MainText.text = count < 2 ? ItemData.Get(itemId)?.Name ?? "" : "";
        }
    }

    private void ShowWhetherAdsAreReady()
    {
        bool isReady = AdsShower.Check(GameAds.Type.VipStore, out DateTime startTime);
        _adsRoot.SetActive(isReady);
        _disabledAdsRoot.SetActive(!isReady);
        _tapButton.isEnabled = isReady;
        // A start time already reached gives zero or less, which FormatWait turns into an empty
        // text.
        _nextAdsTimer.text = FormatWait(startTime - TimeManager.CurrentDateTime);
    }
}

/// <summary>One thing on such a card.</summary>
public sealed class GoldAwardViewRef : Component
{
    [Serialize] private SceneObject? _bluePrintBackground, _blueprintPuzzle;
    [Serialize] private CurrencyView _currencyView = null!;
    [Serialize] private Sprite _mainImage = null!;
    [Serialize] private Label _mainText = null!;

    public CurrencyView CurrencyView => _currencyView;
    public Sprite MainImage => _mainImage;
    public Label MainText => _mainText;

    public void ShowBlueprintMarks(bool isBlueprint)
    {
        // A template without blueprint marks leaves these unset, and they are passed over.
        _bluePrintBackground?.SetActive(isBlueprint);
        _blueprintPuzzle?.SetActive(isBlueprint);
    }
}
