namespace Game.UI;

/// <summary>
/// What something costs. A price that the player can't pay changes its colour, and gets an outline to be read on any button.
/// </summary>
public sealed class PriceLabel : UILabel
{
    [Serialize] private Color m_lackingColor = Color.red;

    [Serialize] private Color m_usualColor = Color.white;

    /// <summary>The sign of the currency has no outline, so it keeps the colour that can be read on the button.</summary>
    internal override Color SymbolColor => color == m_lackingColor ? m_usualColor : color;

    public void Show(string price, bool canPay)
    {
        text = price;

        // While its button is switched off, all writing on it has another colour.
        Recolor? cover = InParents<UIButtonBase>(inactive: true)?.InChildren<Recolor>();
        Color own = cover?.GetOriginal(this) ?? color;

        // A preset may have given it another colour since.
        if (own != m_lackingColor)
            m_usualColor = own;
        (color, effect) = canPay ? (m_usualColor, TextEffect.None) : (m_lackingColor, TextEffect.Outline);
        cover?.Cover(this);
    }
}
