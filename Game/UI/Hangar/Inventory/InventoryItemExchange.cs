/*
 * Offers to turn whole batches of one item into the Monocrystal currency. SetContent stores the
 * offer and writes both amounts on the labels; a click then runs through OnExchange, which sells
 * at once or first opens a yes/no dialog. Both ways end in Exchange, which checks the stock,
 * removes the pieces and only then pays. Labels, dialog and sale take their amounts from the same
 * two methods, so they agree.
 */
namespace Game.UI;

/// <summary>An offer to sell some of an item for Lampglass.</summary>
public sealed class InventoryItemExchange : Form
{
    [Serialize] private UIButton2 m_exchange = null!;
    [Serialize] private UILabel m_exchangeLabel = null!;
    [Serialize] private UILabel m_exchangeValue = null!;

    /// <summary>Asks before it sells.</summary>
    [Serialize] private bool m_withApprove;

    /// <summary>The count is one of batches.</summary>
    private ItemPack? m_itemPack;

    private static Inventory Bag => PlayerData.Current.Inventory;

    /// <param name="itemPack">How many batches of the item are offered.</param>
    public void SetContent(ItemPack? itemPack)
    {
        // Without a pack or its item data, the earlier offer and its labels stay as they are.
        if (itemPack is not { ItemData: { } item })
            return;

        m_itemPack = itemPack.Clone();
        m_exchange.isEnabled = itemPack.Count > 0;
        m_exchangeLabel.SetTextById("FactoryInventoryWindow_ExchangeText", GivenFor(item, itemPack.Count));
        m_exchangeValue.SetTextById("FactoryInventoryWindow_CurrencyCount", PaidFor(item, itemPack.Count));
    }

    protected override void OnInit() => m_exchange.OnAction = OnExchange;

    /// <summary>
    /// Turns batches into pieces: 3 batches of an item with a SellingCount of 5 are 15 pieces.
    /// </summary>
    private static int GivenFor(ItemData item, int batches) => Saturating.Multiply(batches, item.SellingCount);

    private static int PaidFor(ItemData item, int batches) => Saturating.Multiply(batches, item.SellingPrice);

    private static bool CanExchange(ItemData item, int batches) => batches > 0 && Bag.GetCount(item.Id) >= GivenFor(item, batches);

    /// <summary>Looks at the stock again: a second question about the same pieces may have been answered meanwhile.</summary>
    private static void Exchange(ItemData item, int batches)
    {
        if (!CanExchange(item, batches))
            return;

        int given = GivenFor(item, batches);
        // The payment depends on Remove reporting the full number of pieces.
        if (Bag.Remove(item.Id, given) == given)
            Bag.AddResource(CurrencyType.Monocrystal, PaidFor(item, batches));
    }

    private void OnExchange()
    {
        if (m_itemPack is not { ItemData: { } item, Count: var batches } || !CanExchange(item, batches))
            return;

        if (!m_withApprove)
        {
            Exchange(item, batches);
            return;
        }

        // The dialog works with the item and batches taken at the click, so a later SetContent
        // doesn't change what is being confirmed.
        ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
        {
            dialog.MessageKey = "FactoryInventoryWindow_ExchangeConfirm";
            dialog.CancelKey = "Button_No";
            dialog.AcceptKey = "Button_Yes";
            dialog.SetParams(item.Name, GivenFor(item, batches), PaidFor(item, batches));
            dialog.OnAcceptClick = () => Exchange(item, batches);
        });
    }
}
