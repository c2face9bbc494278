// Shell: checking the offers' data first.
namespace Game.UI;

/// <summary>Opens the offers that are sold as a set, once purchases are ready.</summary>
public sealed class IAPStoreOpenSetOffersTask : TaskBase
{
    /// <summary>Fills the window before it shows.</summary>
    public Action<IAPStoreOffersWindowSet>? Action { get; set; }

    protected override IEnumerator Routine()
    {
        while (WindowStack.Instance == null)
            yield return null;

        yield return new SpinnerTask(new PreparePurchasesTask()).Run();
        WindowStack.Create().Push(Action);
    }
}
