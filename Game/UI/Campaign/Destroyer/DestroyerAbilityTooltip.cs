/*
 * Fills a tooltip with an ability's icon, name, evaluated description, kind and cooldown.
 * Destroyer and Ability must be set before it is filled; if either is missing, or the ability has
 * no data, OnFill returns and leaves the controls as they were.
 */
namespace Game.UI;

/// <summary>Explains one of the destroyer's abilities.</summary>
public sealed class DestroyerAbilityTooltip : TooltipWindowBase
{
    [Serialize] private Sprite m_icon = null!;
    [Serialize] private UILabel m_name = null!, m_description = null!, m_type = null!, m_cooldown = null!;

    public Unit? Destroyer { get; set; }
    public AbilityBase? Ability { get; set; }

    protected override void OnFill()
    {
        if (Destroyer is not { } destroyer || Ability is not { IData: { } data } ability)
            return;

        m_icon.ShowIcon(data.Icon);
        m_name.text = data.Name;
        m_description.text = UIHelper.EvaluateAbilityDesc(destroyer, ability) + DescribeTarget(ability);
        m_type.SetTextById(data is AbilityData ? "ModuleType_Active" : "ModuleType_Passive");
        m_cooldown.SetTextById("AbilityTooltipWindow_Cooldown", data.ChargeTime);
    }

    [Sample]
    private static void Typical(DestroyerAbilityTooltip window)
    {
        window.Destroyer = SampleModes.DestroyerInRun();
        window.Ability = window.Destroyer.ActiveAbilities.Last();
    }

    /// <summary>An ability that fires by itself says at whom.</summary>
    private static string DescribeTarget(AbilityBase ability)
    {
        // All must hold: an active ability aimed at a single target, standing in an active-passive
        // place, with a modifier that sets its target. The ability's own index is a battle index,
        // hence forUI: false. Otherwise the description gets no addition.
        if (ability is not ActiveAbility || ability.IData is not AbilityData data || !data.Tags.Has(AbilityTags.Type.SingleTarget)
            || !PlayerData.Current.Destroyer.IsActivePassive(ability.Index, forUI: false)
            || ability.Modifiers?.GetModifier(AbilityModifierType.SequenceTarget) is not { } aim)
        {
            return "";
        }

        // The target's value is the end of the text key, so each value that can occur needs a text
        // of its own.
        return $"\n\n[b]{TextStorage.GetText($"DestroyerAbilityTooltip_ActivePassive_{aim.Data.SequenceTarget}")}.[/b]";
    }
}
