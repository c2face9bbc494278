namespace Game.UI;

/// <summary>
/// A check box, a tab or, with a <see cref="radioButtonRoot"/>, one of several to choose from. A press checks it and a click unchecks it.
/// Its first state is announced before its first frame; until then changes are silent.
/// </summary>
public class UICheckbox : Form, IEnableable
{
    public static readonly Event EVT_ACTIVATE = new("checkbox_activate"), EVT_DEACTIVATE = new("checkbox_deactivate");

    private const float UNCHECKED_ALPHA = 0.01f, FADE_SECONDS = 0.2f;

    [Serialize] public Sprite? checkSprite;
    [Serialize] public Form? checkForm;
    [Serialize] public ClipPlayer? checkAnimation;
    [Serialize] public SoundType sound = SoundType.Common_DefaultClick;
    [Serialize] public bool startsChecked = true;
    [Serialize] public Transform? radioButtonRoot;
    [Serialize] public bool optionCanBeNone;
    [Serialize] public SceneObject? eventReceiver;
    [Serialize] public string functionName = "OnActivate";

    /// <summary>Checking waits for the click, so that a box in a list isn't checked by scrolling.</summary>
    [Serialize] public bool selectOnClick;

    /// <summary>Makes the parent the root of its group.</summary>
    [Serialize] public bool option;

    private bool m_checked, m_started, m_clickIsValid = true;

    public delegate void OnStateChange(bool state, Source source);

    public enum Source { Click = 0, Code = 1, Internal = 2 }

    /// <summary>The box whose message is being sent.</summary>
    public static UICheckbox? current { get; private set; }

    public OnStateChange? onStateChange { get; set; }

    /// <summary>May refuse the player's checking.</summary>
    public Func<bool>? CanSetChecked { get; set; }

    public bool isChecked => m_started ? m_checked : startsChecked;

    public virtual bool isEnabled
    {
        get => Get<Collider>() is { enabled: true };
        set => Get<Collider>()?.enabled = value;
    }

    public void setChecked(bool value, bool tween = true) => setChecked(value, Source.Code, tween);

    /// <summary>One of a group is unchecked only by checking another, unless <see cref="optionCanBeNone"/>.</summary>
    public void setChecked(bool value, Source source, bool tween)
    {
        if (value || !m_started || radioButtonRoot is null || optionCanBeNone)
            Set(value, source, tween);
    }

    protected override void OnAwake()
    {
        radioButtonRoot ??= option ? transform.parent : null;
        option = false;
    }

    protected override void OnStart()
    {
        eventReceiver ??= obj;
        m_started = true;
        m_checked = !startsChecked;
        Set(startsChecked, Source.Internal, tween: false);
    }

    protected override void OnEnabled()
    {
        m_clickIsValid = true;
        ShowState(tween: false);
    }

    protected override void OnInitEvents()
    {
        RegisterEvent(EVT_ACTIVATE);
        RegisterEvent(EVT_DEACTIVATE);
    }

    private void OnPress(bool pressed)
    {
        if (enabled && !IsLocked && !IsAnimationPlaying())
            (pressed ? Press : (Action)Release)();
        m_clickIsValid |= !pressed;
    }

    private void Press()
    {
        if (isChecked || selectOnClick)
            return;

        CheckByClick();
        SoundManager.Instance.PlaySoundOneShot(sound);
        m_clickIsValid = false;
    }

    private void Release()
    {
        if (!m_clickIsValid || UiCamera.touch is not { click: not ClickMode.None } touch || !ReferenceEquals(touch.current, obj))
            return;

        if (isChecked)
            setChecked(false, Source.Click, tween: true);
        else if (selectOnClick)
            CheckByClick();
    }

    private void CheckByClick()
    {
        if (CanSetChecked?.Invoke() != false)
            setChecked(true, Source.Click, tween: true);
    }

    private void Set(bool state, Source source, bool tween)
    {
        if (m_started && state == m_checked)
            return;

        // Also before the start, or a template's first choice would win over the one that a window has made in OnShow.
        if (state && radioButtonRoot is not null)
            UncheckOthers(radioButtonRoot, tween);

        m_checked = state;
        startsChecked = m_started ? startsChecked : state;
        ShowState(tween && m_started);
        if (m_started)
            Announce(source);
    }

    private void UncheckOthers(Transform root, bool tween)
    {
        foreach (UICheckbox other in root.All<UICheckbox>(inactive: true).Where(other => other != this && other.radioButtonRoot == root))
            other.Set(false, Source.Internal, tween);
    }

    private void ShowState(bool tween)
    {
        float alpha = isChecked ? 1 : UNCHECKED_ALPHA;
        float seconds = tween ? FADE_SECONDS : 0;
        if (checkSprite)
            TweenColor.Begin(checkSprite.obj, seconds, checkSprite.color.WithAlpha(alpha));
        if (checkForm)
            TweenColor.Begin(checkForm.obj, seconds, checkForm.Color.WithAlpha(alpha));

        Event evt = isChecked ? EVT_ACTIVATE : EVT_DEACTIVATE;
        if (tween)
            PlayAnimation(evt);
        else
            SampleAnimation(evt, SampleMethod.LastFrame);
    }

    private void Announce(Source source)
    {
        Guard(() => onStateChange?.Invoke(m_checked, source));
        if (eventReceiver && functionName.Length > 0)
        {
            current = this;
            eventReceiver.Send(functionName, m_checked);
            current = null;
        }

        if (checkAnimation is not { clip: { } clip } player)
            return;

        player.Play();
        (player.speed, player.time) = m_checked ? (1, 0) : (-1, clip.length);
    }
}
