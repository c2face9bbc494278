namespace Game.Data;

/// <summary>How parameters are shown and looked up.</summary>
public static class UnitParamExtension
{
    public static readonly IReadOnlyList<UnitParam> PercentPresentedParams =
        [UnitParam.CritChance, UnitParam.CritDamage, UnitParam.DodgeChance, UnitParam.DamageResist];

    public static bool ParamPresentedAsPercent(this UnitParam param) => PercentPresentedParams.Contains(param);

    /// <summary>Bonuses raise maximums, so health and shield are looked up under theirs.</summary>
    public static UnitParam NormalizeForCalculation(this UnitParam param) => param switch
    {
        UnitParam.Health => UnitParam.MaxHealth,
        UnitParam.Shield => UnitParam.MaxShield,
        _ => param,
    };
}
