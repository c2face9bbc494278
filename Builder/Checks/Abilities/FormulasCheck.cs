namespace Builder;

/// <summary>The battle can read every action's formula, and amounts grow with the ships.</summary>
public sealed class FormulasCheck : IContentCheck
{
    // Without the opening bracket, so that the forms for the target and for other attacks count too.
    private static readonly string[] s_scales = ["atk]", "maxhp]", "maxshield]"];

    public void Run(ContentBuild build)
    {
        foreach ((object owner, AbilityAction action) in Checked.Actions)
        {
            if (!AbilityProcessor.IsValid(action.Expression, action.Type))
                build.Error(owner, $"the formula \"{action.Expression}\" of a {action.Type} action can't be read");
            else if (IsAmount(action.Type) && !s_scales.Any(action.Expression.Contains))
                build.Error(owner, $"the formula \"{action.Expression}\" does not grow with the ship: use [atk], [maxhp] or [maxshield]");
        }
    }

    private static bool IsAmount(ActionType type) =>
        type is ActionType.Damage or ActionType.TrueDamage or ActionType.Heal or ActionType.RecoverShield;
}
