/*
 * Goes through the actions and the abilities' sequences and reports faulty condition tests and
 * formulas to the build. Run compares each test's parameter count with what ParametersRead asks
 * for, then hands the formulas to CheckFormulas, which searches them as plain text.
 */
using static Game.Data.ActionConditionType2;

namespace Builder;

/// <summary>Conditions have the parameters that their tests read, and no formula calls chance().</summary>
public sealed class ActionConditionsCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        foreach ((object owner, AbilityAction action) in Checked.Actions)
        {
            foreach (AbilityActionCondition condition in action.Condition.Conditions.Where(condition => condition.IsTest))
            {
                // The count is judged first, so that the first parameter is looked at only when it
                // exists: a random test with one parameter gets the count error alone.
                int needed = ParametersRead(condition.Type2);
                if (condition.Parameters.Count < needed)
                    build.Error(owner, $"{condition.Type2} reads {needed} m_parameters, not {condition.Parameters.Count}");
                else if (condition.Type2 is RandomEqual or RandomNotEqual && condition.Parameters[0] == 0)
                    build.Error(owner, $"the first parameter of {condition.Type2} must not be 0");
            }

            CheckFormulas(build, owner,
            [
                action.Expression, action.Chance, action.CounterExpression, .. action.StringParams.Values,
                .. action.EffectParams.Select(param => param.Expression),
                .. action.Condition.Conditions.Select(condition => condition.Expression),
            ]);
        }

        foreach (IAbilityData ability in Checked.Abilities)
        {
            // A sequence has a chance and effect parameters of its own, which the loop over
            // actions does not reach.
            foreach (AbilityActionSequence sequence in ability.ActionSequences)
                CheckFormulas(build, ability, [sequence.Chance, .. sequence.EffectParams.Select(param => param.Expression)]);
        }
    }

    private static void CheckFormulas(ContentBuild build, object owner, string[] formulas)
    {
        // The bracket is part of the search, so that the mere name m_chance passes.
        foreach (string formula in formulas.Where(formula => formula.Contains("chance(")))
            build.Error(owner, $"\"{formula}\" calls chance(), which answers the reverse of its name; use m_chance");
    }

    /// <summary>
    /// A test without an arm here counts as reading nothing and passes with any number of
    /// parameters, so a new test that reads some needs an entry.
    /// </summary>
    private static int ParametersRead(ActionConditionType2 test) => test switch
    {
        RandomEqual or RandomNotEqual or UseNumber or TrueCount or Level => 2,
        HasCondition or HasNotCondition or RoleEqual or RoleNotEqual or FactionEqual or FactionNotEqual or HasTag or HasNotTag => 1,
        ShipId or SequenceHitNumber or AbilityHitNumber or RepeatIndex => 1,
        _ => 0,
    };
}
