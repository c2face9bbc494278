/*
 * Joins the conditions of one action with a logical AND: IsTrue passes the same battle arguments
 * to each and stops at the first that fails. The type queries look only at what kinds are present
 * and evaluate nothing.
 */
namespace Game.Data;

/// <summary>The conditions of an action. All must hold for a target to be taken.</summary>
public sealed class AbilityActionConditionList
{
    [Member(1)] private List<AbilityActionCondition> m_conditions = [];

    public IReadOnlyList<AbilityActionCondition> Conditions => m_conditions;

    /// <inheritdoc cref="AbilityActionCondition.IsTrue"/>
    public bool IsTrue(
        Unit caster, Cell target, IReadOnlyList<Cell> allCells, AbilityBase ability,
        int randomNumber, int abilityHitNumber, int sequenceHitNumber, int trueCount, int repeatIndex)
    {
        foreach (AbilityActionCondition condition in m_conditions)
        {
            if (!condition.IsTrue(caster, target, allCells, ability, randomNumber, abilityHitNumber, sequenceHitNumber,
                trueCount, repeatIndex))
                return false;
        }

        // An empty list also ends here, so an action without conditions takes every target.
        return true;
    }

    public bool HasType1(ActionConditionType1 type) => m_conditions.Exists(condition => condition.Type1 == type);

    public bool HasType2(ActionConditionType2 type) => m_conditions.Exists(condition => condition.Type2 == type);

    /// <summary>
    /// The index must lie within Conditions, or the list throws.
    /// </summary>
    public ActionConditionType1 GetType1(int index) => m_conditions[index].Type1;

    public ActionConditionType2 GetType2(int index) => m_conditions[index].Type2;

    /// <summary>
    /// Each condition is cloned too, so the copy's list can change without touching this one.
    /// </summary>
    public AbilityActionConditionList Clone() => new() { m_conditions = m_conditions.ConvertAll(condition => condition.Clone()) };
}
