/*
 * Shows one rolled modifier with the ability it belongs to, and reports a click to the window that
 * offers it. Init sets the handlers once per fill, UpdateContent supplies what they act on, and
 * SetSelected switches the frame.
 */
namespace Game.UI;

/// <summary>One offered modifier.</summary>
public sealed class DestroyerAbilityModifierWidget : Form
{
    [Serialize] private Sprite m_icon = null!;
    [Serialize] private UILabel m_name = null!;
    [Serialize] private UIButton2 m_selectButton = null!, m_tooltipButton = null!;
    [Serialize] private SceneObject m_selectedFrame = null!;
    [Serialize] private DestroyerAbilityModifierDescWidget m_modifierDesc = null!;

    private Unit? m_destroyer;
    private AbilityBase? m_ability;
    private AbilityModifierHandle? m_modifierHandle;

    public void Init(Action<AbilityModifierHandle> onSelect)
    {
        // The field is read at the click, not here, so Init may run before UpdateContent has set
        // it.
        m_selectButton.OnAction = () => onSelect(m_modifierHandle!);
        m_tooltipButton.OnAction = () =>
        {
            if (m_destroyer != null && m_ability != null)
                UIHelper.ShowDestroyerAbilityTooltip(m_destroyer, m_ability, transform);
        };
    }

    public void UpdateContent(Unit destroyer, AbilityModifierHandle offer)
    {
        m_destroyer = destroyer;
        m_modifierHandle = offer;
        // Null when the destroyer has no such ability; the description isn't filled then and the
        // tooltip button does nothing.
        m_ability = destroyer.GetAbility(offer.AbilityData);
        m_icon.ShowIcon(offer.AbilityData?.Icon);
        m_name.text = offer.AbilityData?.Name ?? "";
        if (m_ability != null && offer.Modifier != null)
            m_modifierDesc.UpdateContent(destroyer, m_ability, offer.Modifier);
    }

    /// <summary>
    /// Compares the modifiers' nodes, not the handles; a pick without a node frames no card.
    /// </summary>
    public void SetSelected(AbilityModifierHandle? current) =>
        m_selectedFrame.SetActive(current?.Modifier?.Node is { } node && node == m_modifierHandle?.Modifier?.Node);
}
