/*
 * Gives the buttons of an event's page their common behaviour, while subclasses supply the
 * condition, the action and, if they like, a text and an icon. Each fill applies these, wires the
 * action and renews the effect. The condition is not watched: after a change somebody has to call
 * CheckButtonEnabled.
 */
namespace Game.UI;

/// <summary>A button on an event's page. It is shown while its condition holds, and leads to one place.</summary>
public abstract class EventButtonBase : EventWindowElement
{
    [Serialize] private UIButton2? m_targetButton;
    [Serialize] private Sprite? m_icon;
    [Serialize] private SceneObject? m_buttonFx;

    private readonly PooledEffects m_effects = new("event_fx");

    /// <summary>Empty keeps the template's text.</summary>
    public virtual string LabelTextKey => "";

    /// <summary>Empty keeps the template's icon.</summary>
    public virtual string ButtonSpriteName => "";

    public abstract bool ButtonEnabledCondition { get; }

    protected static PlayerData Me => PlayerData.Current;

    /// <summary>
    /// Without an assigned button, the one found on this component is used and remembered.
    /// </summary>
    protected UIButton2 Button => m_targetButton ??= Get<UIButton2>()!;

    public abstract void ButtonTriggerEvent();

    public void CheckButtonEnabled() => Button.obj.SetActive(ButtonEnabledCondition);

    /// <summary>
    /// Ignores the condition, and holds only until the next CheckButtonEnabled or fill.
    /// </summary>
    public void EnableButton() => Button.obj.SetActive(true);

    public void DisableButton() => Button.obj.SetActive(false);

    protected static void Push<T>(Action<T>? fill = null) where T : Window => WindowStack.Create().Push(fill);

    protected override void UpdateViewFrom(GameplayEvent data)
    {
        if (LabelTextKey.Length > 0)
            Button.SetLabelTextById(LabelTextKey);
        if (ButtonSpriteName.Length > 0)
            m_icon.ShowIcon(ButtonSpriteName);
        CheckButtonEnabled();
        Button.OnAction = ButtonTriggerEvent;

        // The page can be filled repeatedly; without clearing, effects would stack on the button.
        m_effects.Clear();
        m_effects.Add(m_buttonFx, Button.transform);
    }
}
