/*
 * Puts mail into the player's data, claims it through Accept or Process, and then counts goods,
 * remaining mail and posts to the server. The tests claim again, restart the game or take a slot
 * out of the store, since goods must be neither doubled nor lost by that.
 */
namespace Tests;

/// <summary>Claiming: who gets what, how often, and when the mail is gone.</summary>
public sealed class MailClaimTests : PlayerTest
{
    private static int Gold => Inventory.GetCount(TestItems.GOLD);

    /// <summary>
    /// Builds a new list at each read, so that no two mails share their items.
    /// </summary>
    private static List<SecureItemPack> Prize => [new(TestItems.GOLD, 5)];

    [TestCase("server", ExpectedResult = "5 5", TestName = "the first claim pays, the second deletes")]
    [TestCase("friend", ExpectedResult = "5", TestName = "a gift is gone with its claim")]
    [TestCase("generic", ExpectedResult = "5 5")]
    [TestCase("empty", ExpectedResult = "0 0")]
    public string EachMailPaysOnce(string kind)
    {
        MailDataBase mail = kind switch
        {
            "server" => new ArenaRewardMessage(Prize, 1),
            "friend" => new GotBlueprintsMessage(Prize, "Ada"),
            "generic" => new GenericMessage { Items = Prize },
            _ => new TitanRewardMessage([], 3),
        };
        Me.AddToMail(mail);

        List<int> gold = [];
        // Claims until the mail is gone and notes the gold after each claim. A server's mail gives
        // "5 5": the first claim pays 5, the second only deletes. A gift is deleted at once, hence
        // "5". A mail that stayed would keep this loop running.
        while (Me.Mail.Count > 0)
        {
            Claim(mail);
            gold.Add(Gold);
        }

        Claim(mail);
        Assert.That(Gold, Is.EqualTo(gold[^1]), "a deleted mail pays nothing");
        return string.Join(' ', gold);
    }

    [Test]
    public void ABundleIsOpenedOnce()
    {
        // With so wide a range, contents drawn again after the restart would hardly be the same.
        ItemBundleData.Get(TestItems.CHEST)!.Items[0].MaxCount = 1000;
        Me.AddToMail(new ArenaRewardMessage([new(TestItems.CHEST, 1), new(TestItems.ORE, 2)], 1));
        string shown = Contents();

        Restart();

        // The mail itself brings 2 ore, so 3 shows that ore from the chest was joined to it.
        Assert.That(Contents(), Is.EqualTo(shown).And.Contain($"{TestItems.ORE} x 3"));

        static string Contents() => string.Join(", ", ((ArenaRewardMessage)Me.Mail[0]).Reward!);
    }

    [Test]
    public void AGenericMailBringsVipExperience()
    {
        var mail = new GenericMessage { SubscriptionItem = new(TestItems.GOLD, 10), VipExp = 30 };
        Assert.That((mail.HasRewards, new GenericMessage().HasRewards), Is.EqualTo((true, false)));

        Me.AddToMail(mail);
        mail.Process();

        Assert.That(Me.VIPExperience, Is.EqualTo(30));
    }

    [TestCase(true)]
    [TestCase(false, TestName = "the slot has left the store since")]
    public void APurchaseArrivesWholeAndOnce(bool isOnSale)
    {
        const int SLOT = 101;
        // The purchase exceeds the cap by 7, and what was paid for must arrive regardless.
        int most = ItemData.Get(TestItems.CAPPED)!.InventoryCap;
        GeneralData.Current.IAPProductsData.Products = [new IAPProduct { ServerProductId = 5, StoreProductId = "gold.small" }];
        if (isOnSale)
            GeneralData.Current.IAPStore.Slots = [new IAPStoreRegularSlot { SlotId = SLOT, Price = new IAPPrice { ServerProductId = 5 } }];
        var mail = new RemotePurchaseRewardMessage
        {
            SlotId = SLOT,
            OrderId = "order 1",
            PurchaseContext = new ItemsPurchaseContext(0, new SecureItemPack(TestItems.CAPPED, most + 7)),
        };
        Me.AddToMail(mail);

        // The first call pays and removes the mail; the second must refuse.
        bool[] answers = [mail.Process(), mail.Process()];

        Assert.That(answers, Is.EqualTo(new[] { true, false }));
        Assert.That((Inventory.GetCount(TestItems.CAPPED), Me.Mail.Count), Is.EqualTo((most + 7, 0)));
        // Cast throws if anything but the receipt for this purchase waits in the buffer.
        Assert.That(Me.EventBuffer.Cast<RemotePurchaseReceivedOnClientMessage>().Select(post => post.OrderId),
            Is.EqualTo(new[] { "order 1" }));
        // The slot's price leads by ServerProductId 5 to "gold.small". Without the slot, its
        // number serves as the name.
        Assert.That(mail.PurchaseContext!.StoreProductId, Is.EqualTo(isOnSale ? "gold.small" : "101"));
    }

    [Test]
    public void PointsThatArePartOfTheGoodsLieOnOnePileWithThoseForThePurchase()
    {
        int points = CurrencyStorage.Const.VipPointsId;
        // 500 points as goods and 300 for the purchase must make one pack of 800, not two packs.
        GeneralData.Current.IAPStore.Slots = [new IAPStoreRegularSlot { SlotId = 101, Item = new(points, 500), VIPExp = 300 }];
        Assert.That(string.Join(", ", new RemotePurchaseRewardMessage(101).Items!), Is.EqualTo($"{points} x 800"));
    }

    [Test]
    public void APurchaseWithoutAContextStaysUnclaimed()
    {
        var mail = new RemotePurchaseRewardMessage(slotId: 9);
        Me.AddToMail(mail);

        // A refused claim keeps the mail, unclaimed, so nothing is lost.
        Assert.That((mail.Process(), mail.HasClaimed, Me.Mail.Count), Is.EqualTo((false, false, 1)));
    }

    private static void Claim(MailDataBase mail)
    {
        if (mail is RewardMessageBase reward)
            reward.Accept();
        else
            mail.Process();
    }
}
