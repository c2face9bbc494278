namespace Game.UI;

/// <summary>A buff of a mine: what its levels add so far, and what the next one costs.</summary>
public sealed class MineBuffWidget : Form
{
    [Serialize] private UILabel m_buffInfo = null!;
    [Serialize] private PriceWidget m_buffPrice = null!;
    [Serialize] private UIButton2 m_buffButton = null!;

    public Action? OnBuy { get; set; }

    public void SetContent(ParamBuffConfig buff, int level)
    {
        obj.SetActive(buff.Limit >= 1);
        m_buffInfo.text = Figures.Text($"+{GetPercent(buff, level)}%");
        m_buffPrice.SetContent(buff.GetPrice(level + 1));
        m_buffButton.obj.SetActive(level < buff.Limit);
    }

    public static int GetPercent(ParamBuffConfig buff, int level) => (int)MathF.Round(buff.GetValue(level) * 100) - 100;

    protected override void OnInit() => m_buffButton.OnAction = () => OnBuy?.Invoke();
}
