namespace Builder;

/// <summary>How the checks of conditions look into abilities.</summary>
internal static class ConditionActions
{
    public static IEnumerable<AbilityAction> AllActions(this AbilityData ability) =>
        ability.ActionSequences.SelectMany(sequence => sequence.Actions);

    /// <summary>Null for an action that adds no condition.</summary>
    public static ConditionType? AddedKind(this AbilityAction action) =>
        action.Type == ActionType.ConditionAdd && action.GetFloatParams() is [var kind, ..] ? (ConditionType)kind : null;
}
