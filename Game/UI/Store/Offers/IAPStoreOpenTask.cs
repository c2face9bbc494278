namespace Game.UI;

/// <summary>Opens the offers once purchases are ready.</summary>
public sealed class IAPStoreOpenTask : StoreOpenTask
{
    /// <summary>Fills the window before it is asked what it has to show.</summary>
    public Action<IAPStoreOffersWindow>? Action { get; set; }

    /// <summary>There was nothing to show.</summary>
    public Action? OnOfferShowError { get; set; }

    /// <summary>False keeps to the first group's window.</summary>
    public bool UseABGroups { get; set; } = true;

    private bool UsesGroupB => UseABGroups && GameCore.Instance?.Session?.ABGroup == ABTestGroup.B;

    protected override void Open()
    {
        Type type = UsesGroupB ? typeof(IAPStoreOffersWindowGroupB) : typeof(IAPStoreOffersWindow);
        var window = (IAPStoreOffersWindow)UICore.Instance.GetWindow(type);
        Action?.Invoke(window);
        if (!IsSound(window))
        {
            OnOfferShowError?.Invoke();
        }
        else if (window.HasOffersToShow)
        {
            // Told again whenever the page comes back to the top, since hiding has made it forget its offer.
            WindowStack.Create().Push(new WindowTask(type, shown => Action?.Invoke((IAPStoreOffersWindow)shown)));
        }
        else
        {
            KzLog.Error("Nothing to show");
            OnOfferShowError?.Invoke();
        }
    }
}
