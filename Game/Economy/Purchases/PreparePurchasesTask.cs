namespace Game.Economy;

/// <summary>Gets real-money purchases ready before a store opens. Here nothing has to be fetched: the products are configuration.</summary>
public sealed partial class PreparePurchasesTask : TaskBase
{
    /// <summary>A preparation is running. A second one doesn't wait for it.</summary>
    public static bool IsActive { get; private set; }

    /// <summary>The store's currency code, which the client never learns.</summary>
    public static string Currency => "";

    public static bool HasFetchedProducts => true;

    public static TaskBase Start() => new PreparePurchasesTask().Run();

    protected override IEnumerator Routine()
    {
        if (IsActive)
            yield break;

        IsActive = true;
        try
        {
            yield return InitPurchases();
            yield return FetchProducts();
        }
        finally
        {
            IsActive = false;
        }
    }

    // There is no store to open, and its products are the rows of GeneralData.IAPProductsData.
    private static IEnumerator? InitPurchases() => null;

    private static IEnumerator? FetchProducts() => null;
}
