/*
 * Turns taps, presses and drags into actions on the lit target, or into reactions of the light
 * itself. Real input arrives in the OnButton methods with the object that was hit, while the
 * Emulate methods check the pointer themselves and then enter the same path with the light's own
 * area. OnButtonClick sorts a tap into hit or miss. A hit is played to the focused form or to
 * onClick, after which HideCondition decides whether the light stays. Misses are counted until a
 * hit or a new target, and make the light more insistent.
 */
namespace Game.UI;

// What the pointer does to the light, and the light to its target.
public sealed partial class FocusEffect
{
    /// <summary>
    /// The miss at which a light without blackout turns dark; attention is still called for on
    /// later misses.
    /// </summary>
    private const int MAX_EXTRA_FOCUS = 2;
    private const float EXTRA_FOCUS_DELAY = 1, EXTRA_FOCUS_FADE = 0.3f;
    private const string EXTRA_FOCUS = "extra_focus";

    private static readonly List<Collider> s_underPointer = [];

    [Serialize] private Animator? m_animator;

    private int m_extraFocus;
    private double m_lastExtraFocusTime;

    /// <summary>Taps on the target are passed on.</summary>
    public bool ClickEnabled { get; set; } = true;

    /// <summary>Off, a tap anywhere is one on the target.</summary>
    public bool ClickColliderOnly { get; set; } = true;

    /// <summary>A tap beside the target puts the light out.</summary>
    public bool HideOnMissClick { get; set; }

    /// <summary>What a tap does to a widget or a thing of the scene.</summary>
    public Action? onClick { get; set; }

    /// <summary>
    /// A tap counts as on the target when it hit this object.
    /// </summary>
    private SceneObject Area => m_collider.obj;

    private bool IsUnderPointer
    {
        get
        {
            UiCamera.HitsUnderTouch(s_underPointer);
            return s_underPointer.Contains(m_collider);
        }
    }

    public void ResetInputDelegates() => onClick = null;

    /// <summary>A tap that something above the light has caught.</summary>
    public void EmulateClick()
    {
        // A focused widget or scene thing takes the tap wherever it fell; a form does so only if
        // ClickColliderOnly is off or the pointer is over the area.
        if (m_focusedWidget || m_focusedGameObject || (m_focusedForm && !ClickColliderOnly) || IsUnderPointer)
            OnButtonClick(Area);
    }

    /// <returns>Whether the press met the target.</returns>
    public bool EmulatePress(bool state)
    {
        // True is also returned for a widget, although OnButtonPress then does nothing, as it
        // answers only for forms.
        if (!m_focusedWidget && !IsUnderPointer)
            return false;

        OnButtonPress(Area, state);
        return true;
    }

    public void OnButtonPress(SceneObject target, bool state)
    {
        if (target != Area || !m_focusedForm)
            return;

        if (m_focusedForm is AbilityWidget ability)
            ability.Send("OnPress", state);
        else if (m_focusedForm is UIButton2 button)
            button.PlayAnimation(state ? UIButton2.EVT_PRESS : UIButton2.EVT_RELEASE);
    }

    public void OnButtonClick(SceneObject target)
    {
        // A miss is handled even while ClickEnabled is off; only hits are swallowed then.
        if (ClickColliderOnly && target != Area)
            OnMiss();
        else if (ClickEnabled)
            OnHit();
    }

    public void OnButtonDrag(SceneObject target, Vector2 delta)
    {
        if (m_focusedForm is AbilityWidget ability && DataSync.IsInit && TutorialLogic.Current.Special.predefinedAbility is { drag: true })
            ability.Send("OnDrag", delta);
    }

    public void OnButtonDrop(SceneObject target, SceneObject dropped)
    {
    }

    private static void Tap(Form form)
    {
        // A listener on the form itself goes before one on its children. Without onClick, a press
        // and a release stand in for the tap.
        if ((form.Get<UIFormEventListener>() ?? form.InChildren<UIFormEventListener>()) is { } listener)
        {
            if (listener.onClick is { } click)
            {
                click(form.obj);
            }
            else
            {
                listener.onPress?.Invoke(form.obj, true);
                listener.onPress?.Invoke(form.obj, false);
            }
        }

        if (form is AbilityWidget)
        {
            form.Send("OnClick");
        }
        else if (form is UICheckbox)
        {
            form.Send("OnPress", true);
            form.Send("OnPress", false);
        }
    }

    private void OnMiss()
    {
        if (HideOnMissClick)
        {
            bool onlyAdvises = !BlackoutEnabled;
            DropTarget();
            Hide();
            if (onlyAdvises)
                Hint.PassTapOn();
            return;
        }

        m_extraFocus++;
        // Without blackout, the second miss brings the dark. With it, that miss does nothing and
        // the third is the first to call for attention.
        if (m_extraFocus == MAX_EXTRA_FOCUS && m_blackout is not null && !BlackoutEnabled)
        {
            // 1 is undimmed, so the dark grows from clear; FadeIn does nothing unless the blackout
            // is enabled first.
            SetBlackoutParam(DARK, 1);
            BlackoutEnabled = true;
            FadeIn();
            CallForAttention();
        }
        else if (m_extraFocus > MAX_EXTRA_FOCUS && Time.real - m_lastExtraFocusTime > EXTRA_FOCUS_DELAY)
        {
            CallForAttention();
        }
    }

    private void CallForAttention()
    {
        // The dragging hand poses through this same animator, which a cross-fade would disturb.
        if (m_animator is null || m_dragEffect is not null)
            return;

        // The animator counts the fade in shares of the state that it leaves.
        m_animator.CrossFade(EXTRA_FOCUS, EXTRA_FOCUS_FADE / MathF.Max(m_animator.state.length, EXTRA_FOCUS_FADE));
        m_lastExtraFocusTime = Time.real;
    }

    private void OnHit()
    {
        if (m_extraFocus > 0)
        {
            m_extraFocus = 0;
            m_lastExtraFocusTime = 0;
            FadeOut(null);
        }

        // Stays false only for a widget or thing without onClick: HideCondition is then not asked,
        // and the light goes out. A missing condition hides it too.
        bool isAnswered = true;
        if (m_focusedForm.Alive() is { } form)
            Tap(form);
        else if (!m_focusedWidget && !m_focusedGameObject)
            return;
        else if (onClick is { } click)
            click();
        else
            isAnswered = false;

        // A light whose target does nothing would only be in the way.
        if (isAnswered && HideCondition?.Invoke() == false)
        {
            FadeIn();
            return;
        }

        DropTarget();
        Hide();
    }
}
