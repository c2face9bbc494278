namespace Game.UI;

/// <summary>Opens the offers that are sold as a set, once purchases are ready.</summary>
public sealed class IAPStoreOpenSetOffersTask : StoreOpenTask
{
    /// <summary>Fills the window before it shows.</summary>
    public Action<IAPStoreOffersWindowSet>? Action { get; set; }

    protected override void Open()
    {
        if (IsSound(UICore.Instance.GetWindow<IAPStoreOffersWindowSet>()))
            WindowStack.Create().Push(Action);
    }
}
