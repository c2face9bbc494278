namespace Game.UI;

public enum FocusEffectType { Invalid = 0, FingerTap = 16, FingerDrag = 18, FingerAnimated = 19, Push = 40, Push2 = 41, Push3 = 42 }

/// <summary>
/// A spotlight of the tutorial: it dims all but its target, and lets only that be pressed. A <see cref="FocusWindow"/> holds one of each
/// kind.
/// </summary>
public sealed partial class FocusEffect : Component
{
    // A square frame stands inside a round hole.
    private const float SQUARE_DIAG_MULTIPLIER = 1.41f;
    private const float USUAL_FADE_VALUE = 0.3f, FORM_MARGIN = 5, FRAME_MARGIN = 8;

    // A question darkens its page already, and what it asks has to be read before it is answered.
    private const float QUESTION_FADE_VALUE = 0.65f;

    // The sizes of a hole with corners are written for a canvas of this size.
    private const float CANVAS_WIDTH = 1280, CANVAS_HEIGHT = 720;

    private const string DARK = "_Dark", CENTRE_X = "_CentX", CENTRE_Y = "_CentZ", ASPECT = "_Aspect",
        LENGTH = "_Length", LENGTH_X = "_LengthX", LENGTH_Y = "_LengthY";

    /// <summary>All lights share one fade.</summary>
    private static readonly int s_fadeId = KzTween.GetRandomId();

    private static FocusEffect? s_fadingOut;

    /// <summary>Moved onto the target; without it the frame itself is.</summary>
    [Serialize] private SceneObject? m_effectRoot;

    /// <summary>The frame. Its height sets the size of a round hole.</summary>
    [Serialize] private Widget m_effect = null!;
    [Serialize] private BoxCollider m_collider = null!;
    [Serialize] private Widget? m_blackout;
    [Serialize] private bool m_symmetric = true;
    [Serialize] private float m_matLengthX = 1, m_matLengthY = 1;
    [Serialize] private float m_fadeTime = 0.2f;
    [Serialize] private float m_fadeValue = 81 / 255f;

    private readonly Dictionary<string, float> m_prevBlackoutParams = [];
    private Form? m_focusedForm;
    private Widget? m_focusedWidget;
    private SceneObject? m_focusedGameObject;
    private bool m_isInit, m_addColliderOffset;
    private Vector3 m_focusOffset, m_focusEffectStartScale;
    private Vector3? m_lastFocusedObjectPos;
    private float m_materialScaleMultiplier = 1, m_focusScale = 1;
    private float m_activeWidth = CANVAS_WIDTH, m_activeHeight = CANVAS_HEIGHT;

    /// <summary>In canvas units; null as long as the area is as large as the frame.</summary>
    private Vector2? m_hitSize;

    /// <summary>It fades out, and then it is gone.</summary>
    public bool Hiding { get; private set; }

    /// <summary>Asked after a tap on the target: false keeps the light.</summary>
    public Func<bool>? HideCondition { get; set; }

    /// <summary>Laid over the target.</summary>
    public BoxCollider Collider => m_collider;

    public bool BlackoutEnabled
    {
        get => m_blackout is { enabled: true };
        set => m_blackout?.enabled = value;
    }

    public Vector3 FocusEffectScale
    {
        get => m_effect.transform.localScale;
        set => m_effect.transform.localScale = value;
    }

    /// <summary>The target, if it is a thing of the scene.</summary>
    public SceneObject? Thing => m_focusedGameObject.Alive();

    private SceneObject? Target => m_focusedForm.Alive()?.obj ?? m_focusedWidget.Alive()?.obj ?? Thing;

    private static UiCamera InterfaceCamera => UICore.Instance.UICamera;

    private Transform Moved => (m_effectRoot ?? m_effect.obj).transform;

    public void Show()
    {
        // The fade-out that this ends deactivates its light, which may be this one.
        FinishFadeOut();
        enabled = true;
        obj.SetActive(true);
        m_effect.obj.SetActive(true);
        m_extraFocus = 0;
        m_lastExtraFocusTime = 0;
    }

    public void Hide()
    {
        if (Hiding)
            return;

        enabled = false;
        m_effect.obj.SetActive(false);
        m_extraFocus = 0;
        m_lastExtraFocusTime = 0;
        FinishFadeOut();
        Hiding = true;
        s_fadingOut = this;
        FadeOut(() =>
        {
            if (s_fadingOut == this)
                FinishFadeOut();
        });
    }

    public void SetUIForm(Form? form, bool addColliderOffset) => SetUIForm(form, Vector3.zero, addColliderOffset);

    public void SetUIForm(Form? form, Vector3 offset, bool addColliderOffset)
    {
        ForgetTarget(offset, addColliderOffset);
        m_lastExtraFocusTime = 0;
        if (!form)
            return;

        m_focusedForm = form;
        DimAround(form!);
        Vector2 size = form!.Get<BoxCollider>() is { } area ? area.size
            : Widget.BoundsOf(form.transform, form.transform, inactive: false).size;
        m_hitSize = ToCanvas(form.transform, size) + Vector2.one * FORM_MARGIN;
        FitFrame(m_hitSize.Value);
        FitHitArea();
        UpdatePosition();
    }

    public void SetUIWidget(Widget? widget, bool addColliderOffset) => SetUIWidget(widget, Vector3.zero, addColliderOffset);

    public void SetUIWidget(Widget? widget, Vector3 offset, bool addColliderOffset)
    {
        ForgetTarget(offset, addColliderOffset);
        m_lastExtraFocusTime = 0;
        if (!widget)
            return;

        m_focusedWidget = widget;
        m_hitSize = ToCanvas(widget!.transform, widget.localSize);
        FitFrame(m_hitSize.Value);
        FitHitArea();
        UpdatePosition();
    }

    public void SetGameObject(SceneObject? target, Func<bool>? hideCondition) => SetGameObject(target, Vector3.zero, hideCondition);

    /// <param name="hideCondition">Asked after a tap on the target: false keeps the light.</param>
    public void SetGameObject(SceneObject? target, Vector3 offset, Func<bool>? hideCondition)
    {
        ForgetTarget(offset, addColliderOffset: true);
        if (!target)
            return;

        m_focusedGameObject = target;
        HideCondition = hideCondition;
        if (target!.Get<UIFormEventListener>() && target.Get<BoxCollider>() is { } area)
        {
            m_hitSize = ToCanvas(target.transform, area.size);
            FitFrame(m_hitSize.Value);
        }

        FitHitArea();
        UpdatePosition();
    }

    /// <summary>Sizes the frame and the hole; 1 is the size of the template.</summary>
    public void SetScale(float scale)
    {
        m_focusScale = scale;
        m_effect.transform.localScale = m_focusEffectStartScale * scale;
        FitHitArea();
        SetScaleToLengthParam(scale);
    }

    public void Configure(float scale, bool hideOnAnyClick, bool blackout)
    {
        SetScale(scale);
        ClickColliderOnly = !hideOnAnyClick;
        BlackoutEnabled = blackout;
    }

    public void SetPosition(Vector3 position, Space space)
    {
        Transform moved = Moved;
        float depth = moved.localPosition.z;
        if (space == Space.World)
            moved.position = position;
        else
            moved.localPosition = position;
        moved.localPosition = moved.localPosition with { z = depth };
        OpenBlackout();
    }

    /// <param name="width">In canvas units, like the height.</param>
    public void SetColiderSize(float width, float height)
    {
        m_hitSize = new Vector2(width, height);
        FitHitArea();
    }

    /// <summary>Follows the target, and hides when that has gone, or another window has come over it.</summary>
    public void UpdatePosition()
    {
        if (Target is { } lit && FocusWindow.IsCovered(lit))
        {
            DropTarget();
            Hide();
            return;
        }

        SceneObject? target = m_focusedForm is { live: true } form ? form.obj : m_focusedWidget is { live: true } widget
            ? widget.obj : null;
        if (target is not null)
        {
            ShowDragWhenDue();
            Vector3 centre = m_addColliderOffset && target.Get<BoxCollider>() is { } area ? area.center : Vector3.zero;
            Vector3 point = target.transform.PointToWorld(centre + m_focusOffset);
            if (IsMoved(point))
                SetPosition(point, Space.World);
        }
        else if (m_focusedGameObject is { exists: true, active: true })
        {
            Vector3 point = WorldToScreenPoint(m_focusedGameObject.transform.position + m_focusOffset, m_focusedGameObject.layer);
            if (IsMoved(point))
                SetPosition(point, Space.Local);
        }
        else
        {
            Hide();
        }

        // After a resize the canvas takes its new scale later than we do, and the frame goes along without having been moved.
        OpenBlackout();
    }

    /// <summary>Where a point of the scene is seen, in units from the canvas's centre.</summary>
    /// <param name="layer">Of the object that stands there: it tells which camera shows it.</param>
    public Vector3 WorldToScreenPoint(Vector3 worldPoint, int layer = 0)
    {
        Camera camera = UiCamera.ForLayer(layer)?.camera ?? Camera.main ?? InterfaceCamera.camera;
        Vector3 pixel = camera.WorldToScreen(worldPoint);
        return new Vector3((pixel.x / Screen.width - 0.5f) * m_activeWidth, (pixel.y / Screen.height - 0.5f) * m_activeHeight, pixel.z);
    }

    public void SetBlackoutParam(string parameter, float value)
    {
        m_prevBlackoutParams[parameter] = value;
        m_blackout?.material?.Set(parameter, value);
    }

    public float GetBlackoutParam(string parameter) => m_blackout?.material?.GetFloat(parameter) ?? 0;

    public bool IsBlackoutParamChanged(string parameter, float value) =>
        !m_prevBlackoutParams.TryGetValue(parameter, out float previous) || MathF.Abs(value - previous) >= 0.001f;

    public void SetScaleToLengthParam(float scale)
    {
        if (m_symmetric)
        {
            SetBlackoutParam(LENGTH, m_materialScaleMultiplier * scale);
            return;
        }

        SetBlackoutParam(LENGTH_X, m_matLengthX * scale * CANVAS_WIDTH / m_activeWidth);
        SetBlackoutParam(LENGTH_Y, m_matLengthY * scale * CANVAS_HEIGHT / m_activeHeight);
    }

    public void FadeIn()
    {
        FinishFadeOut();
        if (BlackoutEnabled)
            Fade(m_fadeTime / 2, m_fadeValue, null);
    }

    public void FadeOut(Action? onComplete)
    {
        if (BlackoutEnabled)
            Fade(m_fadeTime, 1, onComplete);
        else
            onComplete?.Invoke();
    }

    protected override void OnEnable()
    {
        if (UiRoot.all.Count == 0)
            return;

        if (!m_isInit)
        {
            m_isInit = true;
            m_focusEffectStartScale = m_effect.transform.localScale;
        }
        Screen.resized += Fit;
        Fit();

        m_fadeValue = USUAL_FADE_VALUE;
        BlackoutEnabled = true;
        SetBlackoutParam(DARK, 1);
        FadeIn();
        ClickEnabled = true;
        ClickColliderOnly = true;
        onClick = null;
        SetScale(1);
    }

    protected override void OnDisable()
    {
        Screen.resized -= Fit;
        StopDrag();
        ClickEnabled = false;
    }

    protected override void OnLateFrame() => UpdatePosition();

    /// <summary>Puts the hole in the dark where the frame is.</summary>
    private void OpenBlackout()
    {
        Vector3 pixel = InterfaceCamera.camera.WorldToScreen(m_effect.transform.position);
        (float x, float y) = (pixel.x / Screen.width, pixel.y / Screen.height);
        if (m_blackout is null || !(IsBlackoutParamChanged(CENTRE_X, x) || IsBlackoutParamChanged(CENTRE_Y, y)))
            return;

        SetBlackoutParam(CENTRE_X, x);
        SetBlackoutParam(CENTRE_Y, y);
    }

    /// <summary>Ends at once what another light, or this one, had begun.</summary>
    private static void FinishFadeOut()
    {
        if (s_fadingOut is not { } light)
            return;

        s_fadingOut = null;
        light.Hiding = false;
        if (light.exists)
            light.obj.SetActive(false);
    }

    private void DimAround(Form form)
    {
        float value = form.obj.InParents<Window>() is DialogWindow ? QUESTION_FADE_VALUE : USUAL_FADE_VALUE;
        if (m_fadeValue == value)
            return;

        m_fadeValue = value;
        FadeIn();
    }

    private static Vector2 ToCanvas(Transform target, Vector2 size) => Vector2.Scale(size, target.worldScale);

    private void Fade(float seconds, float target, Action? onComplete)
    {
        float start = GetBlackoutParam(DARK);
        KzTween.Custom(
            s_fadeId, seconds, ignoreTimeScale: true, onUpdate: (_, eased) => SetBlackoutParam(DARK, Mathf.Lerp(start, target, eased)),
            onComplete: onComplete);
    }

    /// <summary>Reads the screen's size; also after each change of it.</summary>
    private void Fit()
    {
        m_activeHeight = UiRoot.all[0].activeHeight;
        m_activeWidth = MathF.Round((float)Screen.width / Screen.height * m_activeHeight);
        float aspect = MathF.Round((float)Screen.height / Screen.width, 2);
        SetBlackoutParam(ASPECT, aspect);
        m_materialScaleMultiplier = m_effect.height / m_activeHeight * aspect * SQUARE_DIAG_MULTIPLIER;
        SetScaleToLengthParam(m_focusScale);
        m_lastFocusedObjectPos = null;
        _ = m_prevBlackoutParams.Remove(CENTRE_X);
    }

    /// <summary>A hole with corners takes the shape of the control, since buttons and cards have many.</summary>
    private void FitFrame(Vector2 size)
    {
        if (m_symmetric)
            return;

        (m_effect.width, m_effect.height) = ((int)(size.x + FRAME_MARGIN), (int)(size.y + FRAME_MARGIN));
        (m_matLengthX, m_matLengthY) = (m_effect.width / CANVAS_WIDTH, m_effect.height / CANVAS_HEIGHT);
        SetScaleToLengthParam(m_focusScale);
    }

    private bool IsMoved(Vector3 point)
    {
        if (m_lastFocusedObjectPos == point)
            return false;

        m_lastFocusedObjectPos = point;
        return true;
    }

    /// <summary>The area lies in the frame, whose scale must not reach it, unless it has no size of its own.</summary>
    private void FitHitArea()
    {
        Vector3 scale = m_collider.transform.worldScale;
        Vector2 size = m_hitSize is { } wanted ? new Vector2(wanted.x / scale.x, wanted.y / scale.y)
            : m_effect.localSize * SQUARE_DIAG_MULTIPLIER;
        m_collider.size = new Vector3(size.x, size.y, m_collider.size.z);
    }

    private void ForgetTarget(Vector3 offset, bool addColliderOffset)
    {
        DropTarget();
        m_focusOffset = offset;
        m_addColliderOffset = addColliderOffset;
        m_hitSize = null;
        m_lastFocusedObjectPos = null;
        m_dragTarget = null;
        m_extraFocus = 0;
        HideCondition = null;
        onClick = null;
    }

    private void DropTarget()
    {
        m_focusedForm = null;
        m_focusedWidget = null;
        m_focusedGameObject = null;
    }
}
