namespace Game.UI;

/// <summary>A control that can be switched off.</summary>
public interface IEnableable
{
    bool isEnabled { get; set; }
}

/// <summary>
/// What all buttons share. There is one press in the whole interface, and it travels with the pointer:
/// the button that acts is the one on which it ends.
/// </summary>
public abstract class UIButtonBase : Form, IEnableable
{
    public static readonly Event EVT_ENABLE = new("BTN_ENABLE"), EVT_DISABLE = new("BTN_DISABLE");

    private static readonly Color s_disabledColor = new(0.5f, 0.5f, 0.5f);
    private static bool s_pressCancelled;

    /// <summary>The window under the pointer when the press began. A lesson's light lies over the button that it presses.</summary>
    private static Window? s_frontAtPress;

    [Serialize] private SoundType _clickSound = SoundType.Common_DefaultClick;
    [Serialize] private Transform? _alignColliderTo;

    /// <summary>Margins of the hit area: right, up, left, down.</summary>
    [Serialize] private Vector4 _colliderSize;

    [Serialize] private List<SceneObject> _activateOnEnable = [], _activateOnDisable = [];
    [Serialize] private bool _changeColorOnDisable = true;
    [Serialize] private Sprite? _buttonSprite;
    [Serialize] private Label? m_label;
    [Serialize] private bool _isEnabled = true;

    /// <summary>What is under the pointer during a press.</summary>
    public static SceneObject? lastTouch { get => field.Alive(); private set; }

    public static UIButtonBase? pressedButton => lastTouch?.Get<UIButtonBase>();

    public Sprite? buttonSprite => _buttonSprite;
    public BoxCollider boxCollider => GetOrAdd<BoxCollider>();

    public virtual bool isEnabled
    {
        get => _isEnabled;
        set
        {
            if (value != _isEnabled && _changeColorOnDisable)
                (Saturate, Color) = value ? (1, Color.white) : (0, s_disabledColor);
            if (value != _isEnabled)
                boxCollider.enabled = _isEnabled = value;
            ShowEnabled();
        }
    }

    private static Window? Front => UiCamera.hovered?.InParents<Window>();

    /// <summary>What the button says.</summary>
    public string? CaptionText => Caption?.text;

    private Label? Caption => m_label ??= InChildren<Label>(inactive: true);

    /// <summary>
    /// Another window has come over the button during the press. The second press of a double click would otherwise ask again what that
    /// window is asking already.
    /// </summary>
    private bool IsCovered => Front is { } front && front != s_frontAtPress && front != InParents<Window>();

    public void SetLabelText(string? text, params object?[] args) => UIHelper.SetTextIfNotNull(Caption, text, args);

    public void SetLabelTextById(string? textId, params object?[] args) => UIHelper.SetTextByIdIfNotNull(Caption, textId, args);

    protected abstract void onActionInternal();

    protected abstract void onPressInternal();

    protected abstract void onReleaseInternal();

    protected abstract void onMoveOffInternal();

    protected virtual void _setColliderSize()
    {
        Widget? own = Get<Widget>();
        BoxCollider box = boxCollider;

        // Layout keeps the hit area as large as the button; a badge that hangs over its corner is no part of it.
        if (own is not null && _alignColliderTo is null && _colliderSize == Vector4.zero)
        {
            own.fitCollider = true;
            own.MarkChanged();
            return;
        }

        own?.fitCollider = false;
        Bounds area = Widget.BoundsOf(_alignColliderTo ?? transform, transform, inactive: true);
        area = Bounds.MinMax(area.min - new Vector3(_colliderSize.z, _colliderSize.w, 0),
            area.max + new Vector3(_colliderSize.x, _colliderSize.y, 0));
        box.center = area.center;
        box.size = area.size;
    }

    protected override void OnAwake()
    {
        _setColliderSize();
        Get<Widget>()?.resized += _setColliderSize;
        if (!_isEnabled)
            ShowEnabled();

        UIFormEventListener listener = GetEventListener();
        listener.onPress += (_, pressed) => (pressed ? Press : (Action)Release)();
        listener.onDrag += static (_, _) => Drag();
    }

    protected override void OnEnabled() => boxCollider.enabled = _isEnabled;

    protected override void OnInitEvents()
    {
        RegisterEvent(EVT_ENABLE);
        RegisterEvent(EVT_DISABLE);
    }

    private static void Release()
    {
        UIButtonBase? button = s_pressCancelled ? null : pressedButton;
        lastTouch = null;
        if (button is { isEnabled: true, IsLocked: false, obj.active: true, IsCovered: false })
        {
            button.onReleaseInternal();
            button.onActionInternal();
        }
        else
        {
            button?.onMoveOffInternal();
        }
    }

    private static void Drag()
    {
        if (s_pressCancelled || UiCamera.touch is not { } touch)
            return;

        s_pressCancelled = touch.click == ClickMode.None;
        if (!s_pressCancelled && ReferenceEquals(touch.current, lastTouch))
            return;

        pressedButton?.onMoveOffInternal();
        lastTouch = s_pressCancelled ? null : touch.current;
        pressedButton?.onPressInternal();
    }

    private void Press()
    {
        s_pressCancelled = false;
        lastTouch = obj;
        s_frontAtPress = Front;
        SoundManager.Instance.PlaySoundOneShot(_clickSound);
        onPressInternal();
    }

    private void ShowEnabled()
    {
        foreach (SceneObject part in _activateOnDisable)
            UIHelper.SetActiveIfNotNull(part, !_isEnabled);
        foreach (SceneObject part in _activateOnEnable)
            UIHelper.SetActiveIfNotNull(part, _isEnabled);
    }
}
