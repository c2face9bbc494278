namespace Builder;

/// <summary>The records that the checks of units and abilities walk through.</summary>
internal static class Checked
{
    public static IEnumerable<UnitDataBase> Units =>
        [.. HeroStorage.Instance.Items, .. MobStorage.Instance.Items, .. DestroyerStorage.Instance.Items];

    public static IEnumerable<IAbilityData> Abilities => [.. AbilityStorage.Instance.Items, .. PassiveAbilityStorage.Instance.Items];

    /// <summary>Each ability with its description, once for each language.</summary>
    public static IEnumerable<(IAbilityData Ability, TextLine Text)> GetDescriptions(ContentBuild build)
    {
        ILookup<string, TextLine> texts = build.Texts.ToLookup(line => line.Key);
        return
            from ability in Abilities
            let family = ability is PassiveAbilityData ? "passiveAbility" : "ability"
            from line in texts[$"{family}_{ability.Id}_desc_0"]
            select (ability, line);
    }

    /// <summary>The ship that has an ability. The Longwick has none of her own: they are picked during a sortie.</summary>
    public static UnitDataBase? FindOwner(IAbilityData ability) => Units.FirstOrDefault(unit => unit is not DestroyerData
        && unit.AutoAbilities.Concat(unit.ActiveAbilities).Concat(unit.PassiveAbilities).Contains(ability.Id));

    /// <summary>Every action, with the ability or modifier that it stands in.</summary>
    public static IEnumerable<(object Owner, AbilityAction Action)> Actions =>
    [
        .. from ability in Abilities from sequence in ability.ActionSequences from action in sequence.Actions select (ability, action),
        .. from modifier in AbilityModifierStorage.Instance.Items
           where modifier.Type == AbilityModifierType.AbilityAction
           select (modifier, modifier.AbilityAction),
    ];
}
