// Shell: checking the offers' data first, and the second test group's window.
namespace Game.UI;

/// <summary>Opens the offers once purchases are ready.</summary>
public sealed class IAPStoreOpenTask : TaskBase
{
    /// <summary>Fills the window before it is asked what it has to show.</summary>
    public Action<IAPStoreOffersWindow>? Action { get; set; }

    /// <summary>There was nothing to show.</summary>
    public Action? OnOfferShowError { get; set; }

    /// <summary>False keeps to the first group's window.</summary>
    public bool UseABGroups { get; set; } = true;

    protected override IEnumerator Routine()
    {
        while (WindowStack.Instance == null)
            yield return null;

        yield return new SpinnerTask(new PreparePurchasesTask()).Run();
        Action?.Invoke(UICore.Instance.GetWindow<IAPStoreOffersWindow>());
        WindowStack.Create().Push<IAPStoreOffersWindow>();
    }
}
