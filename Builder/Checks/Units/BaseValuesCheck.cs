namespace Builder;

/// <summary>Everything grows from the base values, so a unit needs a hull, and an attack for each kind of ability that it has.</summary>
public sealed class BaseValuesCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        foreach (UnitDataBase unit in Checked.Units)
        {
            foreach (UnitParam param in Needed(unit).Where(param => unit.GetParamBase(param, 0) <= 0))
                build.Error(unit, $"the base value of {param} must be above 0");
            if (unit.GetParamBase(UnitParam.MaxShield, 0) < 0)
                build.Error(unit, "m_shieldBase must not be negative");
        }
    }

    private static IEnumerable<UnitParam> Needed(UnitDataBase unit)
    {
        yield return UnitParam.MaxHealth;
        if (unit.AutoAbilities.Any(AbilityData.Exist))
            yield return UnitParam.AutoAttack;
        if (unit.ActiveAbilities.Any(AbilityData.Exist))
            yield return UnitParam.ActiveAttack;

        // A mob that copies a hero has the hero's passives, and their attack is checked there.
        if (unit.PassiveAbilities.Count > 0 && unit is not MobData { ReferencedHero: not null })
            yield return UnitParam.PassiveAttack;
    }
}
