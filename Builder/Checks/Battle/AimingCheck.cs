/*
 * Walks through the abilities and then the actions that Checked hands out, and reports each fault
 * to the build under the object that owns it.
 */
namespace Builder;

/// <summary>Sequences can aim by themselves, and actions name targets and conditions that the battle knows.</summary>
public sealed class AimingCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        foreach (IAbilityData ability in Checked.Abilities.Where(
            ability => ability.ActionSequences.Any(run => run.AutoSide == ActionSide.Cursor)))
            build.Error(ability, "m_autoSide must be Ally, Enemy or Self: without a player there is no cursor");

        foreach ((object owner, AbilityAction action) in Checked.Actions)
        {
            // Only the side Cursor is restricted here: any target but All is reported, and the
            // pattern keeps it for the message.
            if (action.Side == ActionSide.Cursor && action.GetTarget(null) is not ActionTarget.All and var target)
                build.Error(owner, $"an action on the side Cursor takes All that was hit, not {target}");

            if (action.Type == ActionType.ConditionAdd && !NamesOneKind(action))
                build.Error(owner, "a ConditionAdd needs one kind of condition in m_floatParams, which None and All are not");
        }
    }

    /// <summary>
    /// The first float is cast to the enum, so 3.7 counts as 3; an empty array or an undefined
    /// number gives false.
    /// </summary>
    private static bool NamesOneKind(AbilityAction action) =>
        action.GetFloatParams() is [var number, ..]
        && (ConditionType)number is not (ConditionType.None or ConditionType.All) and var kind
        && Enum.IsDefined(kind);
}
