/*
 * Rolls modifiers for the destroyer's abilities, shows a card for each and hands the picked one to
 * the player's run. Destroyer must be set before the window is shown, since OnShow rolls nothing
 * without it. A click on a card leads to Choose, which keeps the pick and redraws the frame on all
 * cards; the button then applies the pick and hides the window.
 */
namespace Game.UI;

/// <summary>
/// The choice of a modifier for one of the destroyer's abilities, while the battle stands still. Only the button closes it.
/// </summary>
public sealed class DestroyerAbilityModifierSelectWindow : Window
{
    [Serialize] private UILabel m_title = null!;
    [Serialize] private UIButton2 m_selectButton = null!;
    [Serialize] private List<DestroyerAbilityModifierWidget> m_modifiers = [];

    private AbilityModifierHandle? m_currentModifier;

    public Unit? Destroyer { get; set; }

    public void SetDestroyer(Unit destroyer) => Destroyer = destroyer;

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, () => { });
        m_selectButton.OnAction = () =>
        {
            // Without a destroyer or with an empty offer nothing is picked, and the button then
            // only hides the window. It has to, as Back does nothing here.
            if (m_currentModifier is { AbilityData: not null, Modifier: not null } picked)
                PlayerData.Current.Destroyer.SelectModifier(picked);
            Hide();
        };
    }

    protected override void OnShow()
    {
        m_currentModifier = null;
        m_title.SetTextById("DestroyerAbilityModifierSelectWindow_Title");
        if (Destroyer is not { } destroyer)
            return;

        List<AbilityModifierHandle> offer = PlayerData.Current.Destroyer.RollAbilityModifiers();
        UIHelper.InitWidgets(m_modifiers, offer.Count, (index, card) =>
        {
            card.Init(Choose);
            card.UpdateContent(destroyer, offer[index]);
        });
        // The first card is picked in advance, so the button has something to apply even if no
        // card is clicked.
        if (offer.Count > 0)
            Choose(offer[0]);
    }

    protected override void OnAfterHide()
    {
        Destroyer = null;
        m_currentModifier = null;
    }

    [Sample, StaysOnBack] private static void Typical(DestroyerAbilityModifierSelectWindow window) =>
        window.Destroyer = SampleModes.DestroyerInRun();

    private void Choose(AbilityModifierHandle modifier)
    {
        m_currentModifier = modifier;
        m_modifiers.ForEach(card => card.SetSelected(modifier));
    }
}
