namespace Game.UI;

/// <summary>Base of the tasks that open a store or an offer: first there must be pages, and purchases must be ready.</summary>
public abstract class StoreOpenTask : TaskBase
{
    protected sealed override IEnumerator Routine()
    {
        while (WindowStack.Instance == null)
            yield return null;

        yield return new SpinnerTask(new PreparePurchasesTask());
        Open();
    }

    protected abstract void Open();

    /// <summary>Whether the window has something sound to show. One that can't tell is trusted.</summary>
    protected bool IsSound(Window window) =>
        !OffersDataValidation.TryGetValidationInterfaceFrom(window, out IServerDataValidation? validation)
            || OffersDataValidation.TryVerifyData(validation, TriggerSource);
}
