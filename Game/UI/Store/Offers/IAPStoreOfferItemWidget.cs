namespace Game.UI;

/// <summary>An item among the goods of an offer or a purchase. It can also stand for the days of a subscription.</summary>
public sealed class IAPStoreOfferItemWidget : ItemWidget
{
    /// <summary>Leads on to the next card.</summary>
    [Serialize] private SceneObject? m_plus;
    [Serialize] private UILabel? m_subscriptionDaysLabel;

    private bool m_isSubscription;
    private int m_subscriptionDays;
    private int m_subscriptionCount;

    public override void SetContent(IItemPack itemPack)
    {
        m_isSubscription = false;
        base.SetContent(itemPack);
    }

    public void SetContent(IItemPack itemPack, bool withPlus)
    {
        SetContent(itemPack);
        SetPlusEnabled(withPlus);
    }

    public void SetPlusEnabled(bool isShown) => m_plus?.SetActive(isShown);

    /// <param name="count">What each day pays.</param>
    public void SetSubscription(int days, int count)
    {
        m_isSubscription = true;
        m_subscriptionDays = days;
        m_subscriptionCount = count;
        m_subscriptionDaysLabel?.text = IAPStoreSubscrWidget.DurationOf(days);
    }

    protected override void OnClick()
    {
        if (!m_isSubscription)
            base.OnClick();
        else if (TooltipOnClick)
            IAPStoreSubscrWidget.Explain(m_subscriptionDays, m_subscriptionCount, Anchor);
    }
}
