/*
 * Checks a purchase that completes within Run: two events are buffered and the goods wait in the
 * mail until it is processed. The second test hands over a completed purchase for a slot that the
 * store doesn't have, and expects no mail.
 */
namespace Tests;

public sealed class SimulatedPurchaseTests : StoreTest
{
    [Test]
    public void TheGoodsAreInTheMailAtOnceAndTheServerIsTold()
    {
        var purchase = new PurchaseTask(Product(GOLD_PACK), new ItemsPurchaseContext { StoreSlotId = GOLD_PACK });
        purchase.Run();

        Assert.That(purchase.IsSuccess, Is.True);
        Assert.That(Me.EventBuffer.Select(record => record.GetType()),
            Is.EqualTo((Type[])[typeof(RemotePurchaseCompletedMessage), typeof(PurchaseNotificationMessage)]));
        var mail = (RemotePurchaseRewardMessage)Me.Mail.Single();
        // The gold must still be 0 here, as it is paid only when the mail is processed.
        Assert.That((mail.SlotId, Inventory.GetCount(TestItems.GOLD)), Is.EqualTo((GOLD_PACK, 0)));

        mail.Process();
        Assert.That(Inventory.GetCount(TestItems.GOLD), Is.GreaterThanOrEqualTo(50));
    }

    [Test]
    public void ASlotThatTheStoreNoLongerHasGivesNothing()
    {
        new InboxManager()
            .OnPopStoredEvents([RemotePurchaseCompletedMessage.CreateInstance(404, "5", "CNY", "", BillingPlatform.Gateline)]);
        Assert.That(Me.Mail, Is.Empty);
    }
}
