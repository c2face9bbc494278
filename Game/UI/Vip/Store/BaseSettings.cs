using AwardType = Game.Data.VipStoreData.Category.SubCategory.Gift.AwardType;

namespace Game.UI.Vip;

/// <summary>One of the looks that a card can take. The store copies the one that suits the gift.</summary>
public abstract class BaseSettings : Component
{
    [Serialize] protected Sprite? _backgroundImage;
    [Serialize] protected PriceWidget? _price;

    protected Item ParentItem { get; private set; } = null!;
    protected VipStoreData StoreData { get; private set; } = null!;
    protected VipStoreData.Category.SubCategory.Gift? Gift { get; private set; }
    protected IAPSlotBase? Slot { get; private set; }

    protected IAPStoreSlotState? State => Slot is { } slot ? IAPStoreState.Instance.GetState(slot.SlotId, true) : null;

    protected bool CanRefresh => PlayerData.WorkingCopy is not null && Slot is not null;

    /// <summary>Nothing that the gift says of itself forbids it: neither its condition nor its limit.</summary>
    protected virtual bool IsGiftAvailable => Gift is { } gift && StoreConditions.HoldsOrIsEmpty(gift.CustomCondition)
        && (!SlotChecker.TryGetLimit(gift.CustomCondition, out int limit) || State?.PurchaseCount < limit);

    public abstract bool Suits(AwardType award);

    public abstract void Buy(UIButton2? button);

    public abstract void OnUpdate();

    /// <returns>Whether the store sells the gift.</returns>
    public virtual bool OnInit(Item parentItem, VipStoreData vipStoreData, VipStoreData.Category.SubCategory.Gift data)
    {
        ParentItem = parentItem;
        StoreData = vipStoreData;
        Gift = data;
        Slot = GeneralData.Current.IAPStore.GetSlotBySlotId(data.SlotId);
        _price?.obj.SetActive(false);
        return Slot is not null;
    }

    public void Hide() => obj.SetActive(false);

    /// <summary>Real money has a button of its own colour, and so has what is free.</summary>
    protected void Dress(UIButton2 button) => button.transform.Find("face/plate")?.Get<Sprite>()
        .ShowIfAny(SpriteAsset.Find(Slot?.Price switch
    {
        FreePrice when Gift!.PriceType == VipStoreData.Category.SubCategory.Gift.PriceTypes.PriceReal => "kit/button-claim",
        IAPPrice => "kit/button-premium",
        _ => "kit/button",
    }));

    public void SetPrice()
    {
        _price?.obj.SetActive(true);
        _price?.SetContent(Slot?.Price);
    }

    protected void ReportTap() => EventManager.SendVipStoreElementTapEvent(Figures.Id(Gift!.SlotId));

    /// <summary>An offer that is over takes its card along.</summary>
    protected bool HideIfOver()
    {
        if (!SlotChecker.TryGetCondition(Slot, out bool isShown) || isShown)
            return false;

        ParentItem.Hide();
        return true;
    }
}
