namespace Game.UI;

/// <summary>One figure of a ship, as a number and as a share of the fleet's best.</summary>
public sealed class ShipStatisticsMetricWidget : Form
{
    [Serialize] private UILabel m_value = null!;
    [Serialize] private UISlicedProgressBar m_relativeProgressBar = null!;

    public void UpdateContent(double value, double maxValue)
    {
        m_value.text = Figures.Grouped((long)Math.Round(value));
        m_relativeProgressBar.SetValue(Figures.Share(value, maxValue));
    }
}
