/*
 * Checks the links between units and abilities in both directions: first that the ids a unit lists
 * exist, then that each ability is listed by a unit, added by an action or picked by the player.
 * The second pass depends on one set of owned ids, gathered from all units and actions beforehand.
 */
namespace Builder;

/// <summary>A unit has an auto and an active entry, every ability that it names exists, and every ability belongs to a unit.</summary>
public sealed class UnitAbilitiesCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        foreach (UnitDataBase unit in Checked.Units)
        {
            if (unit.AutoAbilities.Count == 0 || unit.ActiveAbilities.Count == 0)
                build.Error(unit, "m_autoAbilities and m_activeAbilities need an entry each; write [-1] for none");

            // An id of -1 stands for no ability and passes here; the passive list below has no
            // such exception.
            foreach (int id in unit.AutoAbilities.Concat(unit.ActiveAbilities).Where(id => id != -1 && !AbilityData.Exist(id)))
                build.Error(unit, $"there is no ability {id}");
            foreach (int id in unit.PassiveAbilities.Where(id => !PassiveAbilityData.Exist(id)))
                build.Error(unit, $"there is no passive ability {id}");
        }

        // An action can bring in an ability that no unit lists, so these count as owned too.
        // Actions without one add a harmless -1.
        HashSet<int> owned =
        [
            .. Checked.Units.SelectMany(unit => unit.AutoAbilities.Concat(unit.ActiveAbilities).Concat(unit.PassiveAbilities)),
            .. Checked.Actions.Select(found => found.Action.AdditionalAbility?.Id ?? -1),
        ];
        foreach (IAbilityData ability in Checked.Abilities.Where(ability => !owned.Contains(ability.Id) && !IsPicked(ability)))
        {
            string column = ability is PassiveAbilityData ? "passiveAbilities" : "autoAbilities or activeAbilities";
            build.Error(ability, $"no ship has this ability; write {ability.Id} into the {column} of one");
        }
    }

    /// <summary>The player chooses them for his destroyer during a sortie.</summary>
    private static bool IsPicked(IAbilityData ability) => ability is PassiveAbilityData passive
        ? passive.Tags.Has(PassiveAbilityTags.Type.DestroyerAbility)
        : ((AbilityData)ability).Tags.Has(AbilityTags.Type.DestroyerAbility);
}
