/*
 * Writes the name and the value of the one ship parameter set in m_param.
 */
namespace Game.UI;

/// <summary>One parameter of a presented ship.</summary>
public sealed class ShipCollectedParamWidget : Form
{
    [Serialize] private UnitParam m_param;
    [Serialize] private UILabel m_name = null!;
    [Serialize] private UILabel m_value = null!;

    public void SetContent(HeroInstance ship)
    {
        m_name.SetTextById($"UnitParam_{m_param}");
        m_value.text = ValueOf(ship, m_param);
    }

    /// <summary>
    /// A share keeps two decimals, while the cast cuts other values down: 12.9 is shown as 12. No
    /// value gives NONE.
    /// </summary>
    internal static string ValueOf(HeroInstance ship, UnitParam param) =>
        ShipFigures.ValueOf(ship, param, out bool isShare) is not { } value ? ShipFigures.NONE
        : isShare ? Figures.Text($"{value:N2}%")
        : Figures.Grouped((long)value);
}
