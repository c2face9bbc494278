/*
 * Spreads one data record over the widgets for the current price, the old price and the
 * percentage, of which the last two may be hidden.
 */
namespace Game.UI;

/// <summary>A price beside what it was before the discount.</summary>
public sealed class PriceWithDiscountWidget : Component
{
    [Serialize] private PriceWidget m_currentPrice = null!;
    [Serialize] private PriceWidget m_oldPrice = null!;
    [Serialize] private UILabel m_discountValue = null!;

    public void SetupPrice(PriceWithDiscountData data)
    {
        m_currentPrice.SetContent(data.CurrentPrice);
        // Without an old price the widget is hidden and not filled, as a null price would make it
        // write "Error".
        m_oldPrice.obj.SetActive(data.OldPrice is not null);
        if (data.OldPrice is not null)
            m_oldPrice.SetContent(data.OldPrice);
        // Only 0 hides the label; its text is written either way.
        m_discountValue.obj.SetActive(data.DiscountValue != 0);
        m_discountValue.SetTextById("StoreOffers_Percent", data.DiscountValue);
    }

    /// <param name="DiscountValue">In percent; 0 shows none.</param>
    public readonly record struct PriceWithDiscountData(PriceBase CurrentPrice, PriceBase? OldPrice, int DiscountValue);
}
