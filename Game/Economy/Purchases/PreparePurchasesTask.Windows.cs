/*
 * Starts a refusal message window at once and returns its running task to the caller.
 */
namespace Game.Economy;

public sealed partial class PreparePurchasesTask
{
    public static TaskBase IAPUnavailableMessage() =>
        new WindowTask<MessageWindow>(window =>
        {
            window.MessageKey = "IAP_DataNotAvailable";
            window.IsRefusal = true;
        }).Run();
}
