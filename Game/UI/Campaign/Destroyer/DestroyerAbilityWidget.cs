/*
 * Shows one rolled ability with its description worked out for this destroyer, and reports a click
 * to the window that offers it. UpdateContent keeps the offer and the ability found for it, which
 * the handlers set by Init use later.
 */
namespace Game.UI;

/// <summary>One offered ability.</summary>
public sealed class DestroyerAbilityWidget : Form
{
    [Serialize] private Sprite m_icon = null!;
    [Serialize] private UILabel m_name = null!, m_desc = null!;
    [Serialize] private UIButton2 m_selectButton = null!, m_tooltipButton = null!;
    [Serialize] private SceneObject m_selectedFrame = null!;
    [Serialize] private ActivePassiveTargetWidget m_activePassiveTarget = null!;

    private Unit? m_destroyer;
    private AbilityBase? m_ability;
    private AbilityModifiersHandle? m_abilityModifiersHandle;

    public void Init(Action<AbilityModifiersHandle> onSelect)
    {
        // Both handlers read the fields at the click, so a card that is filled again acts on its
        // latest offer.
        m_selectButton.OnAction = () => onSelect(m_abilityModifiersHandle!);
        m_tooltipButton.OnAction = () => UIHelper.ShowDestroyerAbilityTooltip(m_destroyer!, m_ability!, transform);
    }

    /// <param name="battleIndex">The number that the ability would have in battle.</param>
    public void UpdateContent(Unit destroyer, AbilityModifiersHandle offer, int battleIndex, bool isActivePassive)
    {
        m_destroyer = destroyer;
        m_abilityModifiersHandle = offer;
        // The battle index goes in because the ability isn't picked yet and has no number of its
        // own. When no ability results, the description is emptied.
        m_ability = DestroyerState.GetAbility(destroyer, offer.AbilityData, offer.Modifiers, battleIndex);
        m_icon.ShowIcon(offer.AbilityData?.Icon);
        m_name.text = offer.AbilityData?.Name ?? "";
        m_desc.text = m_ability == null ? "" : UIHelper.EvaluateAbilityDesc(destroyer, m_ability);
        m_activePassiveTarget.UpdateContent(isActivePassive, offer.Modifiers);
    }

    /// <summary>
    /// Cards are matched by ability data, not by handle; null takes the frame off.
    /// </summary>
    public void SetSelected(AbilityModifiersHandle? current) =>
        m_selectedFrame.SetActive(current != null && current.AbilityData == m_abilityModifiersHandle?.AbilityData);
}
