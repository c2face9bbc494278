namespace Game.UI;

/// <summary>Opens the offers of one kind once purchases are ready.</summary>
public abstract class IAPStoreOpenPagerTask(IAPStoreOfferType type) : StoreOpenTask
{
    /// <summary>Fills the window before it shows.</summary>
    public Action<IAPStoreOffersWindowNew>? Action { get; set; }

    protected override void Open()
    {
        IAPStoreOffersWindowNew window = UICore.Instance.GetWindow<IAPStoreOffersWindowNew>();
        window.ViewType = type;
        window.TriggerSourceType = TriggerSource;
        if (IsSound(window))
            WindowStack.Create().Push(Action);
    }
}
