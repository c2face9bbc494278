namespace Game.UI;

/// <summary>
/// Base of every page and pop-up: one instance for each class, shown again and again. Set-up goes into <see cref="Form.OnInit"/>,
/// what begins with each opening into <see cref="OnShow"/>, texts into <see cref="OnFill"/>, and what one opener has set is forgotten
/// in <see cref="OnHide"/>.
/// </summary>
public abstract partial class Window : Form
{
    public const float s_alphaTweenDuration = 0.09f;
    public const int s_backgroundColliderDepth = -5;

    /// <summary>The higher stands in front: 10 for pages, 40 for pop-ups.</summary>
    [Serialize] public float m_zLayer;

    /// <summary>The window covers the scene, which need not be drawn meanwhile.</summary>
    [Serialize] public bool m_disableMainCamera;

    /// <summary>Never the top window, so the back key passes it by.</summary>
    [Serialize] public bool m_ignoreSpecialInputEvents;

    [Serialize] public bool m_scale1 = true;
    [Serialize] protected bool m_blockEventsOnAnimations = true;
    [Serialize] protected bool m_skippableAnimations;
    [Serialize] protected AnimationType m_animationType = AnimationType.AlphaTween;
    [Serialize] protected ValidationMethod m_validationMethod;
    [Serialize] protected bool m_createBackgroundCollider = true;
    [Serialize] protected bool m_rendersInDepthPlusOne;
    [Serialize] protected Event m_eventOnShow = Event.Show, m_eventOnHide = Event.Hide;

    private float m_tweenTimeLeft;
    private int m_animationRun;

    public static event Action? OnAnyWindowShow;
    public static event Action<Window>? OnAnyWindowHide;

    public enum WindowState
    {
        Idle = 0, PreInit = 1, ContentInit = 2, ShowAnimation = 3, InitComplete = 4, Active = 5,
        PreShutdown = 6, HideAnimation = 7, ShutdownComplete = 8,
    }

    public enum WindowMode { NotAnimated = 0, Animated = 1 }

    public enum AnimationType { Animator = 0, AlphaTween = 1, None = 2 }

    /// <summary>How a show without animation poses the window.</summary>
    public enum ValidationMethod
    {
        None = 0, SampleShowAnimationFirstFrame = 1, SampleShowAnimationLastFrame = 2,
        SampleHideAnimationFirstFrame = 3, SampleHideAnimationLastFrame = 4,
    }

    /// <summary>Entering a state may lead on through several others within the call.</summary>
    public WindowState CWindowState
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            UICore.Instance?.OnWindowStateChanged(this);
            Enter(value);
        }
    }

    public WindowMode CurrWindowMode { get; private set; }
    public TriggerTask? OnClosedTrigger { get; set; }

    /// <summary>Catches what the window's content doesn't; made when the window is first shown, unless the template says no.</summary>
    public SceneObject? BackgroundCollider { get; private set; }

    public Color GlobalColor { get; set; } = Color.white;
    public int Lock { get; set; }
    public override bool IsLocked => Lock > 0;

    /// <summary>Windows in front of this one are drawn by the second camera, over its 3D preview.</summary>
    public bool RendersInDepthPlusOne => m_rendersInDepthPlusOne;

    public virtual UILocation AttachedLocation => UILocation.Undefined;

    /// <summary>The last opening call, for after its template was reloaded.</summary>
    internal Action? Reopen { get; set; }

    /// <summary>
    /// This showing follows a step back. A template may answer <see cref="Form.Event.Return"/> in place of its usual entrance.
    /// </summary>
    internal bool IsReturning { get; set; }

    /// <summary>Of the page in the stack that is being shown; null for other windows.</summary>
    internal PageMemory? Memory { get; set; }

    /// <summary>Numbers the showings of all windows, the later the higher.</summary>
    internal int Showing { get; private set; }

    internal static int LastShowing { get; private set; }

    internal bool IsTopPage => WindowStack.Instance?.Peek?.WindowType == GetType();

    public virtual bool IsActive() => CWindowState == WindowState.Active;

    public virtual bool IsIdle() => CWindowState == WindowState.Idle;

    /// <summary>Does nothing unless the window is idle. Openers go through the stack, the modal queue or <see cref="UICore"/>.</summary>
    public void Show(WindowMode mode = WindowMode.Animated, TriggerTask? onClosedTrigger = null)
    {
        if (CWindowState != WindowState.Idle)
            return;

        Showing = ++LastShowing;
        CurrWindowMode = Possible(mode);
        OnClosedTrigger = onClosedTrigger;
        CWindowState = WindowState.PreInit;
    }

    /// <summary>A page of the stack comes back after this: it leaves through <see cref="Close"/>.</summary>
    public void Hide() => Hide(WindowMode.Animated);

    /// <inheritdoc cref="Hide()"/>
    public void Hide(WindowMode mode)
    {
        if (CWindowState is not (WindowState.ShowAnimation or WindowState.Active or WindowState.HideAnimation))
            return;

        if (CWindowState == WindowState.ShowAnimation)
            CWindowState = WindowState.InitComplete;

        // OnAfterShow may have closed it already.
        if (CWindowState == WindowState.Idle)
            return;

        CurrWindowMode = Possible(mode);
        CWindowState = WindowState.PreShutdown;
    }

    /// <summary>Leaves the stack when it is the top page, and otherwise hides.</summary>
    public void Close()
    {
        if (IsTopPage)
            WindowStack.Instance!.Pop(1);
        else
            Hide();
    }

    public override void ApplyColor()
    {
        FinalColor_value = m_inheritColor ? GlobalColor * m_color : m_color;
        FinalSaturate_value = m_saturate;
    }

    public void ApplyStretches() => All<UIStretch>(inactive: true).ForEach(stretch => stretch.Fit());

    internal void RaiseLanguageChanged() => Guard(OnFill);

    protected virtual void OnShow() { }

    /// <summary>The content is laid out as it will stand at the end of the show animation, which starts next.</summary>
    protected virtual void OnContentReady() { }

    /// <summary>
    /// What the player has chosen on this page, as an action that chooses it again. The page is asked when it hides. When he comes back,
    /// it is first filled as its opener wants it, and then the action runs. How far he had scrolled needs none.
    /// </summary>
    protected virtual Action? GetChoice() => null;

    /// <summary>Whether a list is found where the player left it; not so a row that stands at what is next.</summary>
    protected virtual bool KeepsPlaceOf(ScrollView view) => true;

    protected virtual void OnAfterShow() { }

    protected virtual void OnHide() { }

    protected virtual void OnAfterHide() { }

    protected virtual void OnWindowUpdate() { }

    /// <summary>
    /// Writes texts and numbers: right after <see cref="OnShow"/>, and again when the language changes, so it should do nothing else.
    /// A page that doesn't override it is hidden then, so that the stack fills and shows it again.
    /// </summary>
    protected virtual void OnFill()
    {
        if (IsTopPage)
            Hide(WindowMode.NotAnimated);
    }

    protected sealed override void OnWake()
    {
        if (m_createBackgroundCollider)
            CreateBackgroundCollider();
        Guard(OnAwake);
    }

    protected override void OnUpdate()
    {
        Memory?.Follow();
        OnWindowUpdate();
        ProcessKeyboard();
    }

    // Apart from OnUpdate, so that a window whose frame hook throws still finishes opening and closing.
    private IEnumerator Animate(WindowState state, int run)
    {
        do
            yield return null;
        while (run == m_animationRun && CWindowState == state && IsAnimating(showing: state == WindowState.ShowAnimation));

        if (run == m_animationRun && CWindowState == state)
            CWindowState = state + 1;
    }

    private bool IsAnimating(bool showing)
    {
        if (m_animationType == AnimationType.AlphaTween)
        {
            // The first frame shows where the fade begins, also when it begins anew.
            float left = m_tweenTimeLeft / s_alphaTweenDuration;
            m_tweenTimeLeft -= RealTimeDelta;
            if (m_tweenTimeLeft <= 0)
                left = 0;
            Alpha = showing ? 1 - left : left;
            return left > 0;
        }

        if (showing && m_skippableAnimations && Input.Up(Key.Mouse0))
            SkipAnimation();

        // Whatever else still plays, or begins only now, has faded with the window, and the next page would wait for it unseen.
        return showing ? IsAnimationPlaying() : IsAnimationPlaying(m_eventOnHide);
    }

    private WindowMode Possible(WindowMode mode) => m_animationType == AnimationType.None ? WindowMode.NotAnimated : mode;

    private void Enter(WindowState state)
    {
        switch (state)
        {
            case WindowState.PreInit:
                BeginShow();
                break;
            case WindowState.ContentInit:
                PrepareContent();
                break;
            case WindowState.ShowAnimation or WindowState.HideAnimation:
                TaskManager.Instance.Host.StartRoutine(Animate(state, ++m_animationRun));
                break;
            case WindowState.InitComplete:
                Lock -= m_blockEventsOnAnimations ? 1 : 0;
                CWindowState = WindowState.Active;
                Guard(OnAfterShow);
                break;
            case WindowState.PreShutdown:
                BeginHide();
                break;
            case WindowState.ShutdownComplete:
                FinishHide();
                break;
        }
    }

    private void BeginShow()
    {
        Lock += m_blockEventsOnAnimations ? 1 : 0;
        Alpha = 1;
        obj.SetActive(true);
        TraverseTree();
        Guard(OnShow);
        Guard(OnFill);
        Guard(ChooseAgain);
        Guard(OnAnyWindowShow);
        CWindowState = WindowState.ContentInit;
    }

    private void PrepareContent()
    {
        // Animated parts are measured where they will end.
        ValidateBySampling(ValidationMethod.SampleShowAnimationLastFrame);
        ApplyStretches();
        ApplyTables();
        ApplyAligners();
        Guard(OnContentReady);
        Memory?.Scroll();
        TraverseTree();
        if (CurrWindowMode == WindowMode.NotAnimated)
        {
            ValidateBySampling(m_validationMethod);
            CWindowState = WindowState.InitComplete;
        }
        else
        {
            StartAnimation(m_eventOnShow, firstAlpha: 0);
            if (IsReturning)
                PlayAnimation(Event.Return, recursive: false);
            CWindowState = WindowState.ShowAnimation;
        }

        PropagateColor();
        PropagateStatic();
    }

    private void BeginHide()
    {
        Lock += m_blockEventsOnAnimations ? 1 : 0;
        EndListening();
        Guard(Remember);
        Guard(OnHide);
        Guard(() => OnAnyWindowHide?.Invoke(this));
        if (CurrWindowMode == WindowMode.Animated)
            StartAnimation(m_eventOnHide, Alpha);
        CWindowState = CurrWindowMode == WindowMode.Animated ? WindowState.HideAnimation : WindowState.ShutdownComplete;
    }

    private void FinishHide()
    {
        // One that was cut short has left the page beside its place, and no other animation need move it.
        if (IsReturning)
            SampleAnimation(Event.Return, SampleMethod.LastFrame, recursive: false);
        IsReturning = false;
        Guard(OnAfterHide);
        obj.SetActive(false);
        Lock = m_blockEventsOnAnimations ? 0 : Lock;
        CWindowState = WindowState.Idle;
        OnClosedTrigger?.Fire();
    }

    private void ChooseAgain() => Memory?.Choose();

    private void Remember()
    {
        // Hidden twice, it would have forgotten what to remember.
        PageMemory? memory = Memory;
        Memory = null;
        memory?.Take(GetChoice(), All<ScrollView>().Where(KeepsPlaceOf));
    }

    private void StartAnimation(Event evt, float firstAlpha)
    {
        if (m_animationType == AnimationType.Animator)
        {
            PlayAnimation(evt);
        }
        else
        {
            m_tweenTimeLeft = s_alphaTweenDuration;
            Alpha = firstAlpha;
        }
    }

    private void CreateBackgroundCollider()
    {
        BackgroundCollider = new SceneObject("Background Collider", transform);
        BackgroundCollider.Add<BoxCollider>();
        Widget area = BackgroundCollider.Add<Widget>();
        (area.horizontalExtent, area.verticalExtent) = (Extent.Stretch(), Extent.Stretch());
        area.depth = s_backgroundColliderDepth;
        area.managed = true;
        area.fitCollider = true;
    }
}
