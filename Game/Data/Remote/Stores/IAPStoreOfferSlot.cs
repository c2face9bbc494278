namespace Game.Data;

/// <summary>How the banner of an offer presents it.</summary>
public enum BannerMode { Off = 0, Item = 1, Subscription = 2, DoubleItem = 3 }

public enum IAPStoreOfferStyle { Style1 = 0, Style2 = 1, Style3 = 2 }

/// <summary>Which window shows an offer.</summary>
public enum IAPStoreOfferType
{
    Old = 0, New = 1, Set = 2, EventFullScreen = 3, SecretDeal = 4, DefeatOffer = 5, BestForNewbies = 6, VipStoreOnly = 7,
}

/// <summary>A special offer: it unlocks when its condition about the player comes true, for a limited time if it says so.</summary>
public sealed partial class IAPStoreOfferSlot : IAPStoreSlot
{
    private Expression? m_condition;

    [Member(2), Key("isTimeLimited")] public bool IsTimeLimited { get; set; }

    /// <summary>Counted from the moment when the offer unlocks.</summary>
    [Member(3), Key("timeLimitHours")] public float TimeLimitHours { get; set; } = 24;

    [Member(10), Key("condExp"), Condition] public string ConditionExpression { get; set; } = "0";

    // The banner. Pictures are named below "offers/".
    [Member(11), Key("contentIcon")] public string ContentIcon1 { get; set; } = "";
    [Member(12), Key("bgrIcon")] public string BackgroundIcon { get; set; } = "";
    [Member(13), Key("bannedItemId")] public int BannerItemId { get; set; } = ItemStorage.INVALID_ID;
    [Member(14), Key("bannedName")] public LocalizedString BannerName { get; set; } = new();
    [Member(15), Key("bannerMode")] public BannerMode MBannerMode { get; set; }
    [Member(16), Key("bannedItemId2")] public int BannerItemId2 { get; set; } = ItemStorage.INVALID_ID;
    [Member(17), Key("contentIcon2")] public string ContentIcon2 { get; set; } = "";

    /// <summary>RRGGBB; without one, <see cref="BackgroundIcon"/> decides.</summary>
    [Member(18), Key("bkgColor")] public string BackgroundColor { get; set; } = "";

    /// <summary>Whether the background is <see cref="BackgroundIcon"/> itself and not one of the window's.</summary>
    [Member(21), Key("is_manual_bg")] public bool IsManualBackground { get; set; }

    /// <summary>Conditions may ask about a whole group, for instance when one of its offers was last bought.</summary>
    [Member(19), Key("groupdId")] public int GroupId { get; set; }

    /// <summary>The <see cref="OfferCategory"/> that says how much an intel offer holds.</summary>
    [Member(20), Key("catId")] public int CategoryId { get; set; } = -1;

    [Member(22), Key("is_new_ui_implementation")] public bool IsNewUiImplementation { get; set; }
    [Member(23), Key("offer_style")] public IAPStoreOfferStyle OfferStyle { get; set; }
    [Member(24), Key("is_offer_from_set")] public bool IsOfferFromSet { get; set; }
    [Member(25), Key("offer_type")] public IAPStoreOfferType OfferType { get; set; }
    [Member(26), Key("set_offer_slot_index")] public int SetOfferSlotIndex { get; set; } = -1;

    /// <summary>Set once the condition has turned out to be unreadable.</summary>
    public bool IsInvalidExpression => m_condition?.IsInvalid == true;

    /// <summary>The condition, parsed on first use; null if it is unreadable.</summary>
    public List<RpnElement>? ParsedException => (m_condition ??= new Expression(ConditionExpression)).ParsedValue;

    /// <summary>Whether the contents are chosen for the player when the offer unlocks.</summary>
    public bool IsIntelOffer => Item.ItemData is ItemBundleData bundle && bundle.Items.Exists(entry => entry.IsIntelOfferItem);

    public override PurchaseContextBase? GetPurchaseContext()
    {
        if (IAPStoreState.Instance.GetOfferState(SlotId, true) is not { } state)
            return null;

        return SlotType switch
        {
            IAPStoreSlotType.Normal => new ItemsPurchaseContext(VIPExp, ItemHelper.Process(GetGoods(state)))
            {
                StoreSlotId = SlotId,
                PurchaseSource = "offer",
            },
            IAPStoreSlotType.Subscription =>
                MakeSubscription("offer_subscription", [Item, .. ValentinesGold, .. state.IntelOfferItems ?? []]),
            _ => null,
        };
    }

    /// <summary>What the player gets, a subscriber each day, with bundles still closed.</summary>
    public List<SecureItemPack> GetGoods(IAPStoreOfferSlotState state) =>
    [
        .. state.IntelOfferItems ?? [],
        .. NormalItems,
        .. SlotType == IAPStoreSlotType.Subscription ? [SubscriptionItem] : Array.Empty<SecureItemPack>(),
    ];

    /// <summary>Copies everything but the id.</summary>
    public IAPStoreOfferSlot Clone()
    {
        var copy = new IAPStoreOfferSlot
        {
            IsTimeLimited = IsTimeLimited,
            TimeLimitHours = TimeLimitHours,
            ConditionExpression = ConditionExpression,
            ContentIcon1 = ContentIcon1,
            BackgroundIcon = BackgroundIcon,
            BannerItemId = BannerItemId,
            BannerName = BannerName.Clone(),
            MBannerMode = MBannerMode,
            BannerItemId2 = BannerItemId2,
            ContentIcon2 = ContentIcon2,
            BackgroundColor = BackgroundColor,
            GroupId = GroupId,
            CategoryId = CategoryId,
            IsManualBackground = IsManualBackground,
            IsNewUiImplementation = IsNewUiImplementation,
            OfferStyle = OfferStyle,
            IsOfferFromSet = IsOfferFromSet,
            OfferType = OfferType,
            SetOfferSlotIndex = SetOfferSlotIndex,
        };
        Clone(copy);
        return copy;
    }

    /// <summary>A secret deal grants only what was chosen for the player; its item stands for that on the banner.</summary>
    private SecureItemPack[] NormalItems => OfferType == IAPStoreOfferType.SecretDeal ? [] : [Item];

    /// <summary>Makes up for the gifts that a late buyer of the Valentine's subscription has missed.</summary>
    private SecureItemPack[] ValentinesGold
    {
        get
        {
            List<GameplayEvent> events = SubscriptionIsValentine ? GameplayEvents.GetActiveEvents(EventActivity.ValentinesDayLegacy) : [];
            if (events is not [var valentinesDay, ..])
                return [];

            InviteRewardsData gifts = GeneralData.Current.InviteRewards;
            int missedDays = (TimeManager.CurrentDateTime - valentinesDay.StartDay).Days;
            int gold = missedDays * gifts.ValentinesGiftMax * gifts.ValentinesRewardForGiftValue;
            return gold > 0 ? [new SecureItemPack(CurrencyStorage.GetResourceId(CurrencyType.Gold), gold)] : [];
        }
    }
}
