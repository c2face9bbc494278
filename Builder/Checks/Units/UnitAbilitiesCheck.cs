namespace Builder;

/// <summary>A unit has an auto and an active entry, and every ability that it names exists.</summary>
public sealed class UnitAbilitiesCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        foreach (UnitDataBase unit in Checked.Units)
        {
            if (unit.AutoAbilities.Count == 0 || unit.ActiveAbilities.Count == 0)
                build.Error(unit, "m_autoAbilities and m_activeAbilities need an entry each; write [-1] for none");

            foreach (int id in unit.AutoAbilities.Concat(unit.ActiveAbilities).Where(id => id != -1 && !AbilityData.Exist(id)))
                build.Error(unit, $"there is no ability {id}");
            foreach (int id in unit.PassiveAbilities.Where(id => !PassiveAbilityData.Exist(id)))
                build.Error(unit, $"there is no passive ability {id}");
        }
    }
}
