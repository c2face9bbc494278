/*
 * Writes a ship's description and one row of name and value for each listed parameter; set Ship
 * first, then call UpdateContent.
 */
namespace Game.UI;

/// <summary>What a ship is, and its values as figures.</summary>
public sealed class ShipWindowInfoWidget : Form
{
    /// <summary>
    /// The position here is the row's index in both label lists, so each needs at least nine
    /// labels, and a new parameter needs a new row.
    /// </summary>
    private static readonly UnitParam[] s_params =
    [
        UnitParam.AutoAttack, UnitParam.ActiveAttack, UnitParam.PassiveAttack, UnitParam.ChargePerRound, UnitParam.MaxHealth,
        UnitParam.MaxShield, UnitParam.CritChance, UnitParam.DodgeChance, UnitParam.DamageResist,
    ];

    [Serialize] private UILabel m_descLabel = null!, m_perSecond = null!;

    /// <summary>A row for each value, in their order.</summary>
    [Serialize] private List<UILabel> m_paramLabel = [], m_valueLabel = [];

    public HeroInstance? Ship { get; set; }

    public void UpdateContent()
    {
        // Without a ship or its design, the labels keep their old text.
        if (Ship is not { BaseData: { } design } ship)
            return;

        m_descLabel.text = design.Desc;
        m_perSecond.SetTextById("UnitParam_PerSecond");
        foreach ((int row, UnitParam param) in s_params.Index())
        {
            m_paramLabel[row].SetTextById($"UnitParam_{param}");
            m_valueLabel[row].text = ValueOf(ship, param);
        }
    }

    /// <summary>
    /// A share is already in percent and isn't multiplied: 12.5 is written as 12.50%.
    /// </summary>
    private static string ValueOf(HeroInstance ship, UnitParam param) =>
        ShipFigures.ValueOf(ship, param, out bool isShare) is not { } value ? ShipFigures.NONE
        : isShare ? Figures.Text($"{value:N2}%")
        : Figures.Exact(value);
}
