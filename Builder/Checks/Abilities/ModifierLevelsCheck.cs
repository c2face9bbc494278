namespace Builder;

/// <summary>A modifier has a value and a formula for each of its levels.</summary>
public sealed class ModifierLevelsCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        foreach (AbilityModifierData modifier in AbilityModifierStorage.Instance.Items)
        {
            if (modifier.Values.Length != modifier.MaxLevel || modifier.Expressions.Length != modifier.MaxLevel)
                build.Error(modifier, $"m_values and m_expressions need {modifier.MaxLevel} entries each, one for every level");
        }
    }
}
