/*
 * Queues a modal message after a simulated payment; the remainder comes unclamped, negative once
 * spending exceeds the limit.
 */
namespace Game.Economy;

/// <content>What opens a window.</content>
public sealed partial class PurchaseTask
{
    private static void TellLimit(int limit, int left) => ModalWindowManager.Instance.AddModalTask<MessageWindow>(window =>
    {
        window.MessageKey = "IAP_SimulatedLimit";
        window.SetParams(limit, left);
    });
}
