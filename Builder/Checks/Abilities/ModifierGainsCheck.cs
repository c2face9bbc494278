namespace Builder;

/// <summary>
/// What a modifier adds to an ability is there in battle, and as large as its text says. A second stun beside a longer one brings nothing,
/// and what comes with each of five missiles comes five times.
/// </summary>
public sealed class ModifierGainsCheck : IContentCheck
{
    public bool IsSlow => true;

    public void Run(ContentBuild build)
    {
        foreach (AbilityModifierTree tree in AbilityModifierTreeStorage.Instance.Items)
        {
            if (((IAbilityData?)AbilityData.Get(tree.AbilityId) ?? PassiveAbilityData.Get(tree.AbilityId)) is not { } ability)
                continue;

            foreach (AbilityModifierNode node in ModifierTreesCheck.Flatten(tree.Nodes))
            {
                if (node.AbilityModifier is not { Type: AbilityModifierType.AbilityAction } data)
                    continue;

                double[] gains = AbilityTrial.FindGains(ability, new AbilityModifier(node, 0), out double told);
                if (!gains.Any(gain => AbilityTrial.IsSame(gain, told)))
                {
                    string shown = gains.Length == 0 ? "nothing" : string.Join(" and ", gains.Select(gain => $"{gain:0.#}"));
                    build.Error(tree, $"modifier {data.Id} promises {told:0.#} with each use of ability {ability.Id} and brings {shown}");
                }
            }
        }
    }
}
