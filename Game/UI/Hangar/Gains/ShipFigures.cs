namespace Game.UI;

/// <summary>The values of a ship as all pages count them, so that what one promises is what another shows.</summary>
public static class ShipFigures
{
    /// <summary>For a value that the ship doesn't have.</summary>
    public const string NONE = "—";

    /// <summary>
    /// An attack counts as what its ability deals or heals with it. Null when the ability always does the same, as one that only stuns.
    /// </summary>
    public static float? ValueOf(HeroInstance ship, UnitParam param) => ValueOf(ship, param, out _);

    /// <param name="isShare">It is written as a percentage.</param>
    public static float? ValueOf(HeroInstance ship, UnitParam param, out bool isShare)
    {
        isShare = param is UnitParam.CritChance or UnitParam.DodgeChance or UnitParam.ChargePerRound or UnitParam.DamageResist;
        if (param == UnitParam.ChargePerRound)
            return MathF.Min(100, ship.GetParam(param) * 100);
        if (param is not (UnitParam.AutoAttack or UnitParam.ActiveAttack or UnitParam.PassiveAttack))
            return ship.GetParam(param);

        // The three attacks are numbered like their modules.
        if (ship.GetAbility((ModuleType)param, ignoreLevelRestriction: true) is not { IData.Expressions: { } numbers } ability
            || numbers.Find(number => number.IsForTooltip) is not { } strength)
            return null;

        isShare = strength.IsFloat;
        return AbilityProcessor.GetResult(strength.Expression, ship, ability);
    }

    /// <summary>
    /// As much of a value as counts: whole points of hull and shield, tenths of an attack. A gain is the difference of two of these,
    /// or one place would promise a point more than another announces.
    /// </summary>
    public static float Cut(UnitParam param, float value) => param switch
    {
        UnitParam.MaxHealth or UnitParam.MaxShield => (int)value,
        UnitParam.AutoAttack or UnitParam.ActiveAttack or UnitParam.PassiveAttack => MathF.Floor(value * 10) / 10,
        _ => value,
    };
}
