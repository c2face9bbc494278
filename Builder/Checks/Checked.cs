namespace Builder;

/// <summary>The records that the checks of units and abilities walk through.</summary>
internal static class Checked
{
    public static IEnumerable<UnitDataBase> Units =>
        [.. HeroStorage.Instance.Items, .. MobStorage.Instance.Items, .. DestroyerStorage.Instance.Items];

    public static IEnumerable<IAbilityData> Abilities => [.. AbilityStorage.Instance.Items, .. PassiveAbilityStorage.Instance.Items];

    /// <summary>Every action, with the ability or modifier that it stands in.</summary>
    public static IEnumerable<(object Owner, AbilityAction Action)> Actions =>
    [
        .. from ability in Abilities from sequence in ability.ActionSequences from action in sequence.Actions select (ability, action),
        .. from modifier in AbilityModifierStorage.Instance.Items
           where modifier.Type == AbilityModifierType.AbilityAction
           select (modifier, modifier.AbilityAction),
    ];
}
