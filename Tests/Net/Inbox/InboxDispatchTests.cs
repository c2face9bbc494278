/*
 * Hands records straight to InboxManager.OnPopStoredEvents, with no server or polling in between,
 * and checks what they leave behind in the player's data, the callbacks, the game events or the
 * log. Receive is the way in for the tests, and they share one static manager.
 */
namespace Tests;

/// <summary>What a record from the server does when it arrives.</summary>
public sealed class InboxDispatchTests : PlayerTest
{
    private const string ORDER = "order 7";

    private static readonly InboxManager s_inbox = new();

    [Test]
    public void ExperienceGoesToTheLadderThatItIsMeantFor()
    {
        Me.Experience = Me.VIPExperience = 0;

        // The amounts differ so that a mix-up of the two ladders would show.
        Receive(new AddExpMessage { isVIP = true, Amount = 30 }, new AddExpMessage { isVIP = false, Amount = 40 });

        Assert.That((Me.VIPExperience, Me.Experience), Is.EqualTo((30, 40)));
    }

    [Test]
    public void EachPurchaseOfASocialNetworkReachesItsOwnBridge()
    {
        List<string> heard = [];
        VkHelper.WebGL.Callbacks.onPurchaseCompleted = (product, receipt, order) => heard.Add($"vk {product} {receipt} {order}");
        OkHelper.WebGL.Callbacks.onPurchaseCompleted = (product, _, _) => heard.Add($"ok {product}");

        // The third record has no callback here and must pass without adding to the list or
        // stopping the others.
        Receive(
            new VKontaktePurchaseCompletedMessage { StoreProductId = "a", Receipt = "b", OrderId = "c" },
            new OdnoklassnikiPurchaseCompletedMessage { StoreProductId = "d" },
            new YandexPurchaseCompletedMessage { StoreProductId = "nobody listens" });

        Assert.That(heard, Is.EqualTo(new[] { "vk a b c", "ok d" }));
    }

    [TestCase(false, ExpectedResult = 0, TestName = "a refund before the claim only removes the mail")]
    [TestCase(true, ExpectedResult = 1, TestName = "a refund after the claim takes the goods back, also while the mail is listed")]
    public int ARefund(bool isClaimed)
    {
        var context = new Goods();
        Me.Mail.Add(new RemotePurchaseRewardMessage { Id = "1", OrderId = ORDER, HasClaimed = isClaimed });

        // The mail is found by its OrderId and is removed in both cases. Whether it was claimed
        // decides about the goods: only then is Refund called, on the context that came with the
        // refund, as the mail has none.
        Receive(new RemotePurchaseRefundMessage { OrderId = ORDER, PurchaseContext = context });

        Assert.That(Me.Mail, Is.Empty);
        return context.Refunds;
    }

    [Test]
    public void AGiftThatHasGoneOutIsAGameEventAndTheListsAreAskedFor()
    {
        Receive(new GiftSentToFriendMessage(7), new FriendUpdateEvent(), new SocialUpdateEvent(), new ClanBossDamageMessage());

        // Single also fails on a second event. The other three records need only pass without an
        // error in the log.
        Assert.That(Events.OfType<GiftSentEvent>().Single().PlayerId, Is.EqualTo(7));
        Assert.That(TakeLogged(LogKind.Error), Is.Empty);
    }

    [Test]
    public void ALetterIsListedOnceInItsThread()
    {
        Receive(
            new PlayerMessage { Id = "1", SenderId = 7, PostTime = 10 },
            new PlayerMessage { Id = "2", ReceiverId = 7, PostTime = 30 },
            new PlayerMessage { Id = "3", SenderId = 8, PostTime = 20 },
            new PlayerMessage { Id = "4", SenderId = 7, PostTime = 20 },
            new PlayerMessage { Id = "5", SenderId = 7, PostTime = 5 });

        // Letters from 7 and to 7 share a thread, newest first: times 30, 20, 10, 5 give 2, 4, 1,
        // 5. Letter 3 belongs to the thread of 8.
        Assert.That(MailHelper.GetThread(7).Select(letter => letter.Id), Is.EqualTo(new[] { "2", "4", "1", "5" }));
        Assert.That(Me.Mail, Has.Count.EqualTo(PlayerSession.Config.PlayerMessagesInDataSync), "the older ones stay on the device only");

        MailHelper.RemoveThread(7);

        // Removing one thread must leave the letter of 8 alone.
        Assert.That((MailHelper.GetThreadCount(7), MailHelper.GetThreadCount(8)), Is.EqualTo((0, 1)));
    }

    private static void Receive(params EventDataBase[] records) => s_inbox.OnPopStoredEvents(records);

    private sealed class Goods : PurchaseContextBase
    {
        public int Refunds { get; private set; }
        public override int SlotId => 404;

        public override void Refund() => Refunds++;
    }
}
