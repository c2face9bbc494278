namespace Game.UI;

/// <summary>Lists what one of the destroyer's abilities has gained in the run.</summary>
public sealed class DestroyerAbilityModifiersTooltip : TooltipWindowBase
{
    [Serialize] private List<DestroyerAbilityModifierDescWidget> m_modifiers = [];

    public Unit? Destroyer { get; set; }
    public AbilityBase? Ability { get; set; }

    protected override void OnFill()
    {
        if (Destroyer is not { } destroyer || Ability is not { } ability)
            return;

        // A copy: each description adds its modifier to the ability for a moment.
        List<AbilityModifier> modifiers = [.. ability.Modifiers?.Modifiers ?? []];
        UIHelper.InitWidgets(m_modifiers, modifiers.Count, (index, row) => row.UpdateContent(destroyer, ability, modifiers[index]));
    }

    [Sample]
    private static void Typical(DestroyerAbilityModifiersTooltip window)
    {
        window.Destroyer = SampleModes.DestroyerInRun();
        window.Ability = window.Destroyer.ActiveAbilities.Last();
    }
}
