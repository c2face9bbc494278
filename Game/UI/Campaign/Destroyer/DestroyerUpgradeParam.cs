/*
 * Names one raisable parameter and turns its raw value into label text, with decimals only for the
 * crit and resistance parameters.
 */
namespace Game.UI;

/// <summary>One of the destroyer's parameters that can be raised.</summary>
public sealed record DestroyerUpgradeParam(UnitParam Param, int AbilityIndex)
{
    public string NameKey => $"DestroyerShipUpgradeWindow_{Param}_{AbilityIndex}";

    private bool HasDecimals => Param is UnitParam.CritChance or UnitParam.CritDamage or UnitParam.DamageResist;

    /// <summary>
    /// The cast drops the fraction, so 12.9 is written as 12.
    /// </summary>
    public string Write(float value) => HasDecimals ? Figures.Exact(value) : Figures.Grouped((int)value);

    public string WriteBonus(float value) => "+" + Write(value);
}
