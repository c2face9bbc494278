/*
 * Turns the player's pick of one of three cells into modifiers on an ability handle that is
 * supplied from outside. A click on a position widget goes to Choose, which remembers the cell,
 * moves the glow and unlocks the select button. That button runs Aim, which rewrites the handle's
 * modifiers in place, clears the shared UIHelper flag and hides the window. The handle is dropped
 * after hiding, so it has to be set again for each showing.
 */
namespace Game.UI;

/// <summary>Lets the player aim an ability that fires by itself. Nothing opens it: the place is drawn with the offer.</summary>
public sealed class DestroyerTargetPositionSelectWindow : Window
{
    [Serialize] private UILabel m_title = null!;
    [Serialize] private UIButton2 m_selectButton = null!;
    [Serialize] private List<DestroyerTargetPositionWidget> m_positions = [];

    private TargetPosition m_position;

    /// <summary>
    /// The values double as indexes into m_positions, so the serialized list has to hold front,
    /// left and right in that order.
    /// </summary>
    public enum TargetPosition { Front = 0, Left = 1, Right = 2 }

    public AbilityModifiersHandle? ChosenSingleTargetActivePassiveAbility { get; set; }

    protected override void OnInit()
    {
        for (int i = 0; i < m_positions.Count; i++)
        {
            // Each pass needs its own variable: a lambda that captured i would see the final count
            // on every click.
            var position = (TargetPosition)i;
            m_positions[i].Init(() => Choose(position));
        }

        m_selectButton.OnAction = Aim;
    }

    protected override void OnShow()
    {
        m_title.SetTextById("DestroyerTargetPositionSelectWindow_Title");
        // m_position keeps its value from an earlier showing, so Aim has to stay out of reach
        // until Choose has run.
        m_selectButton.isEnabled = false;
    }

    protected override void OnAfterHide() => ChosenSingleTargetActivePassiveAbility = null;

    [Sample, StaysOnBack]
    private static void Typical(DestroyerTargetPositionSelectWindow window) =>
        window.ChosenSingleTargetActivePassiveAbility = new AbilityModifiersHandle { Modifiers = new AbilityModifiers() };

    private void Choose(TargetPosition position)
    {
        m_position = position;
        for (int i = 0; i < m_positions.Count; i++)
            m_positions[i].SetGlowing(i == (int)position);
        m_selectButton.isEnabled = true;
    }

    private void Aim()
    {
        AbilityModifierStorage.Constants special = AbilityModifierStorage.Const;
        AbilityModifierData? aim = m_position switch
        {
            TargetPosition.Front => special.SequenceTargetModifierFrontCell,
            TargetPosition.Left => special.SequenceTargetModifierLeftCell,
            _ => special.SequenceTargetModifierRightCell,
        };
        if (ChosenSingleTargetActivePassiveAbility?.Modifiers is { } modifiers)
        {
            // Emptied first, so that a new aim replaces the old one instead of adding to it.
            modifiers.Modifiers.Clear();
            // OfType drops nulls, so a constant that is not set is skipped. Left with both
            // constants set gives two modifiers, the cell first and then the damage bonus.
            foreach (
                AbilityModifierData modifier in new[] { aim, special.ActivePassiveSingleTargetDamageBonus }.OfType<AbilityModifierData>())
                modifiers.AddModifier(new AbilityModifier(modifier));
        }

        UIHelper.NeedToChooseTargetPosition = false;
        Hide();
    }
}

/// <summary>One place of the enemy's line-up.</summary>
public sealed class DestroyerTargetPositionWidget : Form
{
    [Serialize] private UIButton2 m_button = null!;
    [Serialize] private SceneObject m_glow = null!;

    public void Init(Action onClick) => m_button.OnAction = onClick;

    public void SetGlowing(bool isGlowing) => m_glow.SetActive(isGlowing);

    protected override void OnDisabled() => m_glow.SetActive(false);
}
