using System.Globalization;

namespace Game.UI;

/// <summary>What a ship is, and its values as figures.</summary>
public sealed class ShipWindowInfoWidget : Form
{
    private const string s_paramFormat = "{0}: {1}";

    private static readonly UnitParam[] s_params =
    [
        UnitParam.AutoAttack, UnitParam.ActiveAttack, UnitParam.PassiveAttack, UnitParam.ChargePerRound, UnitParam.MaxHealth,
        UnitParam.MaxShield, UnitParam.CritChance, UnitParam.DodgeChance, UnitParam.DamageResist,
    ];

    [Serialize] private UILabel m_descLabel = null!;
    [Serialize] private UILabel m_paramLabel = null!;

    public HeroInstance? Ship { get; set; }

    public void UpdateContent()
    {
        if (Ship is not { BaseData: { } design } ship)
            return;

        m_descLabel.text = design.Desc;
        m_paramLabel.text = string.Concat(s_params.Select(param => LineOf(ship, param) + "\n"));
    }

    internal static string LineOf(HeroInstance ship, UnitParam param)
    {
        string value = ValueOf(ship, param).ToString("0.00", CultureInfo.InvariantCulture), unit = param switch
        {
            UnitParam.AutoAttack => " " + TextStorage.GetText("UnitParam_PerSecond"),
            UnitParam.CritChance or UnitParam.DodgeChance or UnitParam.ChargePerRound or UnitParam.DamageResist => "%",
            _ => "",
        };
        return string.Format(CultureInfo.InvariantCulture, s_paramFormat, TextStorage.GetText($"UnitParam_{param}"), value + unit);
    }

    private static float ValueOf(HeroInstance ship, UnitParam param)
    {
        float value = ship.GetParam(param);
        if (param == UnitParam.ChargePerRound)
            return MathF.Min(100, value * 100);
        if (param is not (UnitParam.AutoAttack or UnitParam.ActiveAttack or UnitParam.PassiveAttack))
            return value;

        // The three attacks are numbered like their modules.
        AbilityBase? ability = ship.GetAbility((ModuleType)param, ignoreLevelRestriction: true);
        return ability?.IData?.Expressions.FirstOrDefault(number => number.IsForTooltip) is { } number
            ? AbilityProcessor.GetResult(number.Expression, ship, ability)
            : value;
    }
}
