namespace Game.UI;

/// <summary>Goes on with something that real money pays, once purchases are ready.</summary>
public sealed class OffersDataValidationTask : StoreOpenTask
{
    public Action? SuccessAction { get; set; }

    /// <summary>Tells the player when the store has no products.</summary>
    public bool Notify { get; set; } = true;

    protected override void Open()
    {
        if (OffersDataValidation.CheckOffersDataExistence(Notify))
            SuccessAction?.Invoke();
    }
}
