// Shell: the check of the products, and its message.
namespace Game.UI;

/// <summary>Opens a store for real money once purchases are ready.</summary>
public sealed class IAPStoreWindowOpenTask<T> : TaskBase where T : Window
{
    /// <summary>Fills the window before it shows as a page.</summary>
    public Action<T>? Action { get; set; }

    /// <summary>Takes the place of the status panel's other pages instead of lying above them.</summary>
    public bool Popup { get; set; }

    public static void RunTask(bool popup) => new IAPStoreWindowOpenTask<T> { Popup = popup }.Run();

    protected override IEnumerator Routine()
    {
        while (WindowStack.Instance == null)
            yield return null;

        yield return new SpinnerTask(new PreparePurchasesTask()).Run();
        if (Popup)
            StatusPanel.PushPopupWindowTask(new WindowTask<T>());
        else
            WindowStack.Create().Push(Action);
    }
}
