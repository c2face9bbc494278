namespace Game.UI;

/// <summary>Base of a part of a window in which the player puts on, buys or looks for something to wear.</summary>
public abstract class PickWidget : Form
{
    [Serialize] protected UIButton2? m_pickButton, m_buyButton, m_searchButton;
    [Serialize] protected PriceWidget? m_price;
    [Serialize] protected ScrollView? m_scroll;

    public virtual void UpdateContent() => m_scroll?.ResetPosition();

    protected override void OnInit()
    {
        m_pickButton?.OnAction = OnPickButton;
        m_buyButton?.OnAction = OnBuyButton;
        m_searchButton?.OnAction = OnSearchButton;
    }

    protected abstract void OnPickButton();

    protected abstract void OnBuyButton();

    protected abstract void OnSearchButton();

    protected void SetActiveButtons(bool pick, bool buy, bool search)
    {
        UIHelper.SetActiveIfNotNull(m_pickButton, pick);
        UIHelper.SetActiveIfNotNull(m_buyButton, buy);
        UIHelper.SetActiveIfNotNull(m_searchButton, search);
    }
}
