/*
 * Opens the VIP store at a given category, presses or buys something and waits for the window that
 * must follow. Both tests depend on entering the lobby before the store is opened.
 */
using Game.UI.Vip;

namespace Tests;

/// <summary>The cards of the VIP store, pressed in its window.</summary>
public sealed class VipStoreCardTests : UITest
{
    [Test]
    public void AShipIsShownWhateverItsGiftSaysOfItself()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        VipStoreData.Category ships = VIPStore.ItemCategoriesData[2];
        // The category itself must show, so its condition is emptied. Its gifts and their slots
        // get conditions such as level > 1000, and the first card must still lead to the ship's
        // page.
        ships.ShowCondition = "";
        foreach (VipStoreData.Category.SubCategory.Gift gift in ships.SubCategories[0].Gifts)
        {
            gift.CustomCondition = "level > 1000";
            ((IAPStoreOfferSlot)GeneralData.Current.IAPStore.GetSlotBySlotId(gift.SlotId)!).ConditionExpression = "0";
        }

        VIPStore.Open(2, 0);
        Settle();
        Play($"click {nameof(VIPStore)}.Cards[0].m_look._tapButton");
        Until(() => UI.WindowIsActive<VipStoreShipPurchaseWindow>());
    }
    [TestCase(431, TestName = "a gift")]
    [TestCase(434, TestName = "what gold pays")]
    public void WhoTakesHisGoodsStandsBeforeTheSameShelf(int slotId)
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        // Pays for the case that is bought with gold.
        PlayerData.Current.Inventory.AddResource(CurrencyType.Gold, 1000, ignoreCap: true);
        VIPStore.Open(5, 0);
        Settle();
        VIPStore.StartPurchase(GeneralData.Current.IAPStore.GetSlotBySlotId(slotId), null);
        Until(() => UI.WindowIsActive<PurchaseNotificationWindow>());
        Settle();
        Play($"click {nameof(PurchaseNotificationWindow)}.m_acceptButton");
        Until(() => UI.WindowIsActive<VIPStore>());
        // Compares the reference, so the store must return to the very category it was opened at,
        // index 5.
        Assert.That(Category.SelectedCategory, Is.SameAs(VIPStore.ItemCategories[5]));
    }
}
