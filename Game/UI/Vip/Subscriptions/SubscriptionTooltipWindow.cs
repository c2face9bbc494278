/*
 * Turns a length in days and a daily amount into a title and a sentence with the total. SetContent
 * only stores the two numbers and OnFill formats them, so SetContent must come before the window
 * is filled; otherwise both are 0.
 */
namespace Game.UI;

/// <summary>Explains a subscription in short.</summary>
public sealed class SubscriptionTooltipWindow : TooltipWindowBase
{
    [Serialize] private UILabel m_title = null!;
    [Serialize] private UILabel m_text = null!;

    private int m_days;
    private int m_count;

    /// <param name="count">What each day pays.</param>
    public void SetContent(int days, int count)
    {
        m_days = days;
        m_count = count;
    }

    protected override void OnFill()
    {
        string duration = IAPStoreSubscrWidget.DurationOf(m_days);
        // A threshold, not one special value: any length from LIFETIME_DAYS upwards is endless,
        // and the duration text then stands in for the total.
        bool isLifetime = m_days >= SubscriptionState.LIFETIME_DAYS;

        // Nobody can name the sum of what never ends.
        string total = isLifetime ? duration : Figures.Grouped(IAPStoreSubscrWidget.TotalOf(m_days, m_count));
        m_title.text = isLifetime
            ? TextStorage.GetText("SubscriptionTooltipWindow_Lifetime_title")
            : TextStorage.GetText("SubscriptionTooltipWindow_Title", duration);
        m_text.SetTextById("SubscriptionTooltipWindow_Text", m_count, duration, total);
    }

    [Sample]
    private static void Month(SubscriptionTooltipWindow window) => window.SetContent(30, 80);

    [Sample]
    private static void Lifetime(SubscriptionTooltipWindow window) => window.SetContent(SubscriptionState.LIFETIME_DAYS, 60);
}
