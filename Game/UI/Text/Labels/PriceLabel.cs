namespace Game.UI;

/// <summary>
/// What something costs. A price that the player can't pay changes its colour, and gets an outline to be read on any button.
/// </summary>
public sealed class PriceLabel : UILabel
{
    [Serialize] private Color m_lackingColor = Color.red;

    private Color m_usualColor = Color.white;

    /// <summary>The sign of the currency has no outline, so it keeps the colour that can be read on the button.</summary>
    internal override Color SymbolColor => color == m_lackingColor ? m_usualColor : color;

    public void Show(string price, bool canPay)
    {
        // A preset may have given it another colour since.
        if (color != m_lackingColor)
            m_usualColor = color;
        text = price;
        (color, effect) = canPay ? (m_usualColor, TextEffect.None) : (m_lackingColor, TextEffect.Outline);
    }
}
