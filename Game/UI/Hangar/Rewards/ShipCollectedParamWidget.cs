namespace Game.UI;

/// <summary>One parameter of a presented ship.</summary>
public sealed class ShipCollectedParamWidget : Form
{
    [Serialize] private UnitParam m_param;
    [Serialize] private UILabel m_name = null!;
    [Serialize] private UILabel m_value = null!;

    public void SetContent(HeroInstance ship)
    {
        m_name.text = TextStorage.GetText($"UnitParam_{m_param}");
        m_value.text = ValueOf(ship, m_param);
    }

    internal static string ValueOf(HeroInstance ship, UnitParam param)
    {
        float value = ship.GetParam(param);
        bool isShare = param is UnitParam.CritChance or UnitParam.DodgeChance or UnitParam.ChargePerRound or UnitParam.DamageResist;
        if (param == UnitParam.ChargePerRound)
            value = MathF.Min(100, value * 100);

        // What an attack does stands in the ability that it drives.
        if (param is UnitParam.AutoAttack or UnitParam.ActiveAttack or UnitParam.PassiveAttack
            && ship.GetAbility((ModuleType)param, ignoreLevelRestriction: true) is { IData: { } data } ability
            && data.Expressions.Find(expression => expression.IsForTooltip) is { } strength)
        {
            value = AbilityProcessor.GetResult(strength.Expression, ship, ability);
            isShare = strength.IsFloat;
        }
        return isShare ? Figures.Text($"{value:N2}%") : Figures.Grouped((long)value);
    }
}
