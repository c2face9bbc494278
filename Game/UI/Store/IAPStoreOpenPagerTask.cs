// Shell: checking the offers' data first.
namespace Game.UI;

/// <summary>Opens the offers of one kind once purchases are ready.</summary>
public abstract class IAPStoreOpenPagerTask(IAPStoreOfferType type) : TaskBase
{
    /// <summary>Fills the window before it shows.</summary>
    public Action<IAPStoreOffersWindowNew>? Action { get; set; }

    protected override IEnumerator Routine()
    {
        while (WindowStack.Instance == null)
            yield return null;

        yield return new SpinnerTask(new PreparePurchasesTask()).Run();
        UICore.Instance.GetWindow<IAPStoreOffersWindowNew>().ViewType = type;
        WindowStack.Create().Push(Action);
    }
}
