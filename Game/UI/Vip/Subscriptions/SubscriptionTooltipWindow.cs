namespace Game.UI;

/// <summary>Explains a subscription in short.</summary>
public sealed class SubscriptionTooltipWindow : TooltipWindowBase
{
    [Serialize] private UILabel m_title = null!;
    [Serialize] private UILabel m_text = null!;

    private int m_days;
    private int m_count;

    /// <param name="count">What each day pays.</param>
    public void SetContent(int days, int count) => (m_days, m_count) = (days, count);

    protected override void OnFill()
    {
        string duration = IAPStoreSubscrWidget.DurationOf(m_days);
        long total = Math.Clamp((long)m_count * m_days, 0, IAPStoreSubscrWidget.LIFETIME_DAYS);
        m_title.text = m_days < IAPStoreSubscrWidget.LIFETIME_DAYS
            ? TextStorage.GetText("SubscriptionTooltipWindow_Title", duration)
            : TextStorage.GetText("SubscriptionTooltipWindow_Lifetime_title");
        m_text.text = TextStorage.GetText("SubscriptionTooltipWindow_Text", m_count, duration, total);
    }

    [Sample]
    private static void Month(SubscriptionTooltipWindow window) => window.SetContent(30, 80);

    [Sample]
    private static void Lifetime(SubscriptionTooltipWindow window) => window.SetContent(IAPStoreSubscrWidget.LIFETIME_DAYS, 60);
}
