namespace Game.UI;

/// <summary>A whole number, and with a prediction what it is about to become.</summary>
public sealed class ShipParamWidget : Form
{
    [Serialize] private UILabel m_label = null!;

    private int m_baseValue;
    private int m_predictionValue;
    private bool m_prediction;

    /// <param name="param">For listeners that tell several apart; the label shows the value alone.</param>
    public void SetValue(string param, float value)
    {
        m_baseValue = (int)value;
        UpdateContent();
    }

    public void SetPrediction(float value)
    {
        m_predictionValue = (int)value;
        m_prediction = true;
        UpdateContent();
    }

    public void ResetPrediction()
    {
        m_prediction = false;
        UpdateContent();
    }

    public void UpdateContent() =>
        m_label.text = m_prediction ? Figures.Text($"{m_baseValue} [Symbol_Arrow] {m_predictionValue}") : Figures.Grouped(m_baseValue);
}
