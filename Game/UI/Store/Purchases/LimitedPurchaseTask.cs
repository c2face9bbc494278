namespace Game.UI;

/// <summary>
/// Asks before it buys one more use of something that is sold a few times a day, and shows a way to more when the day's are used up.
/// </summary>
public sealed class LimitedPurchaseTask : TaskBase
{
    /// <summary>Its text may name the price, the count and the limit, after the values of <see cref="ConfirmationLocParams"/>.</summary>
    public string? ConfirmationLocKey { get; set; }

    public List<object?> ConfirmationLocParams { get; set; } = [];

    /// <summary>Says that the limit is reached; without one the confirmation's text does.</summary>
    public string? OutOfItemLocKey { get; set; }

    /// <summary>Says that the player may buy none at all.</summary>
    public string? ResetIsLockedLocKey { get; set; }

    public int Count { get; set; }
    public int MaxCount { get; set; }
    public ResourcePrice? Price { get; set; }

    /// <summary>Charges the price and hands over.</summary>
    public Func<bool>? PurchaseFunc { get; set; }

    private string? LimitKey => (MaxCount < 1 ? ResetIsLockedLocKey : OutOfItemLocKey) is { Length: > 0 } own ? own : ConfirmationLocKey;

    public void AddMessageParams(List<object?> paramList)
    {
        paramList.AddRange(ConfirmationLocParams);
        paramList.AddRange([$"{Price?.Count} [Symbol_{Price?.GetResource()}]", Count, MaxCount]);
    }

    protected override IEnumerator Routine()
    {
        bool isAccepted = false, isLeft = Count < MaxCount;
        yield return new WindowTask<DialogWindow>(dialog =>
        {
            List<object?> values = [];
            AddMessageParams(values);
            dialog.SetParams([.. values]);
            dialog.MessageKey = isLeft ? ConfirmationLocKey : LimitKey;
            dialog.AcceptKey = "PurchaseConf_Restore";
            dialog.AcceptText = isLeft ? null : UIHelper.GetNextVipLevelText();
            dialog.OnAcceptClick = () => isAccepted = true;
        });

        if (isAccepted && !isLeft)
            VIPStore.Open();
        else if (isAccepted && Price is { } price && UIHelper.CheckPriceAndShowOffer(price))
            PurchaseFunc?.Invoke();
    }
}
