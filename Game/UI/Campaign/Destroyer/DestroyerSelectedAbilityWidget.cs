/*
 * Shows what fills one place, or that it is empty, with tooltips for the ability and its
 * modifiers. UpdateContent sets the destroyer and the ability together or leaves both null, and
 * the handlers from OnInit check them at each click, so an empty place opens no tooltip.
 */
namespace Game.UI;

/// <summary>One of the four places of the destroyer's abilities, or that of its passive one.</summary>
public sealed class DestroyerSelectedAbilityWidget : Form
{
    [Serialize] private Sprite m_icon = null!;

    /// <summary>Marks the place that is being filled now.</summary>
    [Serialize] private SceneObject m_glow = null!;

    [Serialize] private UIButton2 m_abilityTooltipButton = null!, m_modifiersTooltipButton = null!;
    /// <summary>
    /// This and the target below may be left unassigned; UpdateContent then skips them.
    /// </summary>
    [Serialize] private SceneObject? m_activePassiveIcon;
    [Serialize] private ActivePassiveTargetWidget? m_activePassiveTarget;

    private Unit? m_destroyer;
    private AbilityBase? m_ability;

    /// <param name="pick">Null leaves the place empty.</param>
    public void UpdateContent(Unit? destroyer, AbilityModifiersHandle? pick, int abilityIndex, bool isGlowing, bool isActivePassive)
    {
        // Cleared first, so that a place drawn again with no pick doesn't keep its former ability.
        m_destroyer = null;
        m_ability = null;
        if (destroyer != null && pick != null)
        {
            m_destroyer = destroyer;
            m_ability = DestroyerState.GetAbility(destroyer, pick.AbilityData, pick.Modifiers, abilityIndex);
        }

        m_icon.obj.SetActive(m_ability != null);
        if (m_ability != null)
            m_icon.ShowIcon(pick!.AbilityData?.Icon);
        m_glow.SetActive(isGlowing && m_ability != null);
        // The icon marks the kind of place and shows even while it is empty; the target needs an
        // ability as well. An empty active-passive place thus has the icon, but no target, glow or
        // modifiers button.
        m_activePassiveIcon?.SetActive(isActivePassive);
        m_activePassiveTarget?.UpdateContent(isActivePassive && m_ability != null, pick?.Modifiers);
        m_modifiersTooltipButton.obj.SetActive(m_ability != null && pick!.Modifiers is { Modifiers.Count: > 0 });
    }

    protected override void OnInit()
    {
        m_abilityTooltipButton.OnAction = () =>
        {
            if (m_destroyer != null && m_ability != null)
                UIHelper.ShowDestroyerAbilityTooltip(m_destroyer, m_ability, transform);
        };
        m_modifiersTooltipButton.OnAction = () =>
        {
            if (m_destroyer != null && m_ability != null)
                UIHelper.ShowDestroyerAbilityModifiersTooltip(m_destroyer, m_ability, transform);
        };
    }
}
