namespace Game.UI;

/// <summary>Opens a store for real money once purchases are ready.</summary>
public sealed class IAPStoreWindowOpenTask<T> : StoreOpenTask where T : IAPStoreWindow
{
    /// <summary>Fills the window before it shows as a page.</summary>
    public Action<IAPStoreWindow>? Action { get; set; }

    /// <summary>Tells the player when the store has no products.</summary>
    public bool Notify { get; set; } = true;

    /// <summary>Takes the place of the status panel's other pages instead of lying above them.</summary>
    public bool Popup { get; set; }

    public static void RunTask(bool popup) => new IAPStoreWindowOpenTask<T> { Popup = popup }.Run();

    protected override void Open()
    {
        if (!OffersDataValidation.CheckOffersDataExistence(Notify))
            return;

        if (Popup)
            StatusPanel.PushPopupWindowTask(new WindowTask<T>());
        else
            WindowStack.Create().Push<T>(Action);
    }
}
