namespace Game.UI;

/// <summary>
/// What something costs. A price that the player can't pay is red: a deep red on bright buttons, whose writing is dark.
/// </summary>
public sealed class PriceLabel : UILabel
{
    private const float DARK = 1;

    [Serialize] private Color m_lackingColor = Color.red, m_lackingInk = Color.red;

    [Serialize] private Color m_usualColor = Color.white;

    /// <summary>The sign of the currency isn't what is lacking.</summary>
    internal override Color SymbolColor => IsRed(color) ? m_usualColor : color;

    private Color Lacking => m_usualColor.r + m_usualColor.g + m_usualColor.b < DARK ? m_lackingInk : m_lackingColor;

    public void Show(string price, bool canPay)
    {
        text = price;

        // While its button is switched off, all writing on it has another colour.
        Recolor? cover = InParents<UIButtonBase>(inactive: true)?.InChildren<Recolor>();
        Color own = cover?.GetOriginal(this) ?? color;

        // A preset may have given it another colour since.
        if (!IsRed(own))
            m_usualColor = own;
        color = canPay ? m_usualColor : Lacking;
        cover?.Cover(this);
    }

    private bool IsRed(Color shown) => shown == m_lackingColor || shown == m_lackingInk;
}
