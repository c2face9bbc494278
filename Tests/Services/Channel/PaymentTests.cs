/*
 * Checks that an answer from the channel settles the payment whose order id it carries, whatever
 * the order of arrival. TestSdk notes the orders of two payments for the same product, and the
 * test answers them through the listener that the controller has set.
 */
namespace Tests;

public sealed class PaymentTests : StoreTest
{
    [Test]
    public void ALateAnswerSettlesItsOwnOrderOnly()
    {
        var sdk = new TestSdk();
        GatelineController.Sdk = sdk;
        GatelineController.HasPlayerGivenInitialConsent = true;
        Switches.Set("--server", "127.0.0.1:9");
        GatelineController.Open(static () => { });
        Frames(2);
        Switches.Set();
        List<string> results = [];
        IAPProduct product = GeneralData.Current.IAPProductsData.Products[0];
        GatelineController.Pay(product, GOLD_PACK, result => results.Add($"first {result.ResultType}"));
        GatelineController.Pay(product, GOLD_PACK, result => results.Add($"second {result.ResultType}"));

        // The second order is answered first, then the first one twice; the repeated success must
        // not reach the callback again.
        Answer(1, sdk.Listener.onPayCancel);
        Answer(0, sdk.Listener.onPaySuccess);
        Answer(0, sdk.Listener.onPaySuccess);

        Assert.That(results, Is.EqualTo((string[])["second Failure", "first Success"]));
        Assert.That((sdk.Orders[0].goodsDesc, sdk.Orders[0].price, sdk.Orders[0].goodsID),
            Is.EqualTo(("0", GOLD_PACK_PRICE, $"product {GOLD_PACK}")));

        void Answer(int order, Action<PayResult> answer) => answer(new PayResult("7", sdk.Orders[order].cpOrderID, ""));
    }
}
