/*
 * Sells a battle pass and a skin through several windows and checks that each vanishes from all of
 * them once paid for. OnSale visits each place in turn and writes down the names of those still
 * selling, so one string shows the whole state. The test compares it before payment, with the
 * messages in the mail, and after they are claimed and deleted.
 */
namespace Tests;

/// <summary>What can be had once is sold once, by whichever window, also while it still lies in the mail.</summary>
public sealed class OneOffGoodsTests : UITest
{
    private const int PASS_SLOT = 201, SKIN_SLOT = 412, SKIN = 61101;

    private static PlayerData Me => PlayerData.Current;

    [SetUp]
    public void OpenLobby()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        Me.Mail.Clear();
    }

    [TestCase(false, TestName = "paid for in the game")]
    [TestCase(true, TestName = "paid for in the web store")]
    public void WhatWaitsInTheMailIsNotSoldAgain(bool isFromWebStore)
    {
        Assert.That(OnSale(), Is.EqualTo("page store context | skin event"));
        foreach (int slot in (int[])[PASS_SLOT, SKIN_SLOT])
        {
            // The message for the web store borrows the items of the one built here, so both cases
            // pay out the same goods.
            var paid = new RemotePurchaseRewardMessage(slot) { Id = $"{slot}" };
            Me.Mail.Add(isFromWebStore ? new XsollaPurchaseRewardMessage { Id = $"{slot}", SlotId = slot, Items = paid.Items } : paid);
        }

        Assert.That(OnSale(), Is.EqualTo(" | "));
        // The list is copied first, so that claiming may change the mail during the loop.
        Me.Mail.ToList().ForEach(mail => MailClaim.Take(mail));
        Assert.That((Me.Battlepass.HasPremium, Me.Inventory.GetCount(SKIN)), Is.EqualTo((true, 1)));
        // With the mail empty, only ownership is left to keep the goods off sale.
        Me.Mail.Clear();
        Assert.That(OnSale(), Is.EqualTo(" | "));
    }

    /// <summary>Every place that sells the pass, and every place that sells the skin.</summary>
    private static string OnSale()
    {
        List<string> pass = [], skin = [];
        Open(() => WindowStack.Create().Push<BattlepassWindow>());
        Note(pass, "page", nameof(BattlepassWindow) + ".m_activateButton");
        Open(() => VIPStore.Open(5, 0));
        Note(pass, "store", Card(PASS_SLOT));
        if (IAPStoreState.Instance.GetContextSlots(id => id == CurrencyStorage.Const.BattlepassPremiumId).Count > 0)
            pass.Add("context");
        Open(() => VIPStore.Open(3, 0));
        Note(skin, "skin", Card(SKIN_SLOT));
        if (!StoreRegularSlotWidget.IsItemSold(new StoreSlotState(1, new ItemPackWithPrice(SKIN, 1, new FreePrice()))))
            skin.Add("event");
        return $"{string.Join(' ', pass)} | {string.Join(' ', skin)}";
    }

    /// <summary>
    /// Closes everything first, so a button from the place visited before cannot be taken for one
    /// of the next.
    /// </summary>
    private static void Open(Action open)
    {
        WindowStack.DestroyWindowStack();
        UI.HideAllWindows();
        Settle();
        open();
        Settle();
    }

    private static void Note(List<string> places, string name, string path)
    {
        if (Dev.Find(path) is UIButton2 { obj.active: true })
            places.Add(name);
    }

    /// <summary>
    /// If no card holds the slot the index is -1 and the path names no card, which Note is meant to
    /// count as not on sale.
    /// </summary>
    private static string Card(int slotId) =>
        $"{nameof(VIPStore)}.Cards[{UI.GetWindow<VIPStore>().Cards.FindIndex(card => card.Slot?.SlotId == slotId)}].m_look._tapButton";
}
