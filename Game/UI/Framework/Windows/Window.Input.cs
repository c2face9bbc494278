namespace Game.UI;

// Logical inputs: the back key, the status panel's back button and the tutorial all reach a window through its binds.
public abstract partial class Window
{
    private static int s_lastKeyFrame = -1;

    private readonly List<InputEventBind> m_inputEventBinds = [];

    public enum InputEvent { ButtonBack = 0, Next = 1, SelectSlot = 2, EditSlot = 3, SelectAlternativeSlot = 4, Switch = 5, Action = 6 }

    public enum InputDevice { MouseOrTouch = 0, Keyboard = 1 }

    public static Key GetKeyCodeForInput(InputEvent evt) => evt == InputEvent.ButtonBack ? Key.Escape : Key.None;

    /// <summary>The input does what the button does, while that is enabled.</summary>
    public void BindInputEvent(InputEvent evt, UIButton2? button) => m_inputEventBinds.Add(new InputEventBind(evt, Button: button));

    /// <summary>The input does what a click on the collider does.</summary>
    public void BindInputEvent(InputEvent evt, Collider? collider) => m_inputEventBinds.Add(new InputEventBind(evt, Collider: collider));

    public void BindInputEvent(InputEvent evt, SceneObject? target) => BindInputEvent(evt, target?.Get<Collider>());

    public void BindInputEvent(InputEvent evt, Action action) => BindInputEvent(evt, _ => action());

    public void BindInputEvent(InputEvent evt, Action<int> action) => m_inputEventBinds.Add(new InputEventBind(evt, Action: action));

    public bool HasTriggerHandler(InputEvent evt) => m_inputEventBinds.Exists(bind => bind.Evt == evt);

    /// <summary>False when nothing is bound to the input; true also when the bind had nothing to do.</summary>
    public bool TriggerInput(InputEvent evt, int inputParam = 0, InputDevice inputDevice = InputDevice.MouseOrTouch)
    {
        if (m_inputEventBinds.Find(bind => bind.Evt == evt) is not { } first)
            return false;

        Trigger(first, inputParam, inputDevice);
        return true;
    }

    /// <summary>
    /// Closes what the window has opened over the page below it, such as the chat or a menu. The back key does so before it leaves the
    /// page.
    /// </summary>
    public virtual bool TryCloseOverPage() => false;

    /// <summary>
    /// Says what a click beside the window's content does. Until the window stands, it does nothing: it was meant for the one before.
    /// Only a pop-up closes by it. A page has no outside, and whoever taps between its parts means nothing.
    /// </summary>
    protected void OnBackgroundClick(Action action)
    {
        if (!BackgroundCollider)
            return;

        GetEventListener(BackgroundCollider).onClick = _ =>
        {
            if (CWindowState == WindowState.Active)
                action();
        };
    }

    /// <summary>The key does what the status panel's button would do; a touch needs that button to be shown.</summary>
    private static bool MayGoBack(InputDevice device) => UICore.UIFormManager?.GetForm(Tag_UIForm.StatusPanel_BackButton) switch
    {
        not UIButton2 => true,
        UIButton2 { obj.active: false } => device == InputDevice.Keyboard,
        UIButton2 button => device != InputDevice.Keyboard || button is { enabled: true, isEnabled: true, boxCollider.enabled: true },
    };

    private void ProcessKeyboard()
    {
        // A window that closes at once uncovers the next one within the frame, which must not take the same key.
        if (CWindowState != WindowState.Active || !ReferenceEquals(UICore.Instance?.TopWindow, this) || s_lastKeyFrame == Time.frame
            || StartScreen.AreShown)
            return;

        if (Input.Up(Key.Escape) && !PressGate.IsAwaitingOrder(obj) && UICore.Instance.TryCloseOver(this))
        {
            s_lastKeyFrame = Time.frame;
            return;
        }

        for (int i = 0; i < m_inputEventBinds.Count; i++)
        {
            if (m_inputEventBinds[i].KeyCode == Key.None || !Input.Up(m_inputEventBinds[i].KeyCode) || !PressGate.TakesKey(this))
                continue;

            s_lastKeyFrame = Time.frame;
            Trigger(m_inputEventBinds[i], 0, InputDevice.Keyboard);
        }
    }

    private void Trigger(InputEventBind bind, int parameter, InputDevice device)
    {
        if (CWindowState != WindowState.Active)
            return;

        if (bind.Button is { isEnabled: true, live: true, OnAction: { } action })
            Guard(action);
        else if (bind.Collider is { obj.active: true } collider && GetEventListener(collider).onClick is { } click)
            Guard(() => click(collider.obj));
        else if (bind.Action is not null && (bind.Evt != InputEvent.ButtonBack || MayGoBack(device)))
            Guard(() => bind.Action(parameter));
    }

    /// <summary>What an input does: press a button, click a collider, or call back.</summary>
    public sealed record InputEventBind(InputEvent Evt, UIButton2? Button = null, Collider? Collider = null, Action<int>? Action = null)
    {
        public Key KeyCode => GetKeyCodeForInput(Evt);
    }
}
