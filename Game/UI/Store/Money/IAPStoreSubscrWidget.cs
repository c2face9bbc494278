namespace Game.UI;

/// <summary>A subscription as a badge: its days, and what each of them pays.</summary>
public sealed class IAPStoreSubscrWidget : Form
{
    private const int MOST_GOLD = 999999;

    [Serialize] private UILabel m_days = null!;
    [Serialize] private UILabel m_count = null!;

    private int m_daysCount;
    private int m_goldCount;

    public void SetContent(int days, int count)
    {
        m_daysCount = days;
        m_goldCount = count;
        m_days.text = DurationOf(days);
        m_count.text = Figures.Grouped(count);
    }

    internal static string DurationOf(int days) =>
        days < SubscriptionState.LIFETIME_DAYS ? Figures.Grouped(days) : TextStorage.GetText("Lifetime_Duration");

    /// <summary>The days that a running subscription still has.</summary>
    internal static string RestOf(SubscriptionState running) => DurationOf(running.IsLifetime ? running.Days : running.DaysLeft);

    /// <summary>The gold of all days together.</summary>
    internal static int TotalOf(int days, int count) => Fitting(Saturating.Multiply(days, count));

    /// <summary>A sum that has room on a card.</summary>
    internal static int Fitting(int gold) => Math.Clamp(gold, 0, MOST_GOLD);

    internal static void Explain(int days, int count, Transform? stickTo) => new WindowTask<SubscriptionTooltipWindow>(tooltip =>
    {
        tooltip.SetContent(days, count);
        tooltip.StickTo = stickTo;
    }).Run();

    private void OnClick() => Explain(m_daysCount, m_goldCount, transform);
}
