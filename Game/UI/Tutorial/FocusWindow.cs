namespace Game.UI;

/// <summary>
/// Holds the lights by which the tutorial points at a control or a thing in the scene. Show it and aim a light within one frame:
/// it closes as soon as none is lit.
/// </summary>
public sealed class FocusWindow : Window
{
    private static readonly FocusEffectType[] s_dragEffects = [FocusEffectType.FingerDrag, FocusEffectType.FingerAnimated];

    [Serialize] private FocusEffectController? m_focusEffectController;

    public FocusWindow()
    {
        m_zLayer = 75;
        m_ignoreSpecialInputEvents = true;
    }

    /// <summary>Whether a tap on what is lit reaches it.</summary>
    public bool ClickEnabled
    {
        get;
        set
        {
            field = value;
            Effects.ForEach(effect => effect.ClickEnabled = value);
        }
    } = true;

    public bool BlackoutEnabled
    {
        get;
        set
        {
            field = value;
            Effects.ForEach(effect => effect.BlackoutEnabled = value);
        }
    } = true;

    /// <summary>All lights are going out.</summary>
    public bool Hiding => m_focusEffectController?.IsAllEffectsHiding() == true;

    /// <summary>The thing of the scene that is lit now.</summary>
    public SceneObject? LitThing => Effects.Find(static effect => effect is { live: true, Hiding: false })?.Thing;

    private List<FocusEffect> Effects => m_focusEffectController is { } lights
        ? [.. FocusEffectController.EffectTypes.Where(lights.Has).Select(lights.GetEffect).OfType<FocusEffect>()]
        : [];

    /// <summary>
    /// Whether a window lies over the one that holds the target, or over the scene: its buttons would be dead under the dark. Windows
    /// without a background of their own, like the status panel, lie beside things and not over them.
    /// </summary>
    /// <param name="except">A window that counts as none.</param>
    public static bool IsCovered(SceneObject target, Window? except = null)
    {
        int depth = target.InParents<Window>()?.Depth ?? -1;
        foreach (Window window in UICore.Instance.ActiveWindows)
        {
            if (window.Depth > depth && window is not FocusWindow && window != except && window.BackgroundCollider is { active: true })
                return true;
        }

        return false;
    }

    public static FocusWindow Open()
    {
        UICore.Instance.ShowWindow<FocusWindow>();
        return UICore.Instance.GetWindow<FocusWindow>();
    }

    public FocusEffect? SetUIForm(Form form, FocusEffectType kind, Vector3 offset = default) =>
        Aim(kind, effect => effect.SetUIForm(form, offset, addColliderOffset: true));

    public FocusEffect? SetUIWidget(Widget widget, FocusEffectType kind, Vector3 offset = default) =>
        Aim(kind, effect => effect.SetUIWidget(widget, offset, addColliderOffset: true));

    /// <param name="hideCondition">Answers false to keep the light after a tap on the target.</param>
    public FocusEffect? SetSceneObject(SceneObject target, FocusEffectType kind, Func<bool>? hideCondition = null) =>
        SetSceneObject(target, kind, Vector3.zero, hideCondition);

    /// <inheritdoc cref="SetSceneObject(SceneObject, FocusEffectType, Func{bool}?)"/>
    public FocusEffect? SetSceneObject(SceneObject target, FocusEffectType kind, Vector3 offset, Func<bool>? hideCondition) =>
        Aim(kind, effect => effect.SetGameObject(target, offset, hideCondition));

    public void SetActive(FocusEffectType kind, bool active) => m_focusEffectController?.SetActive(kind, active);

    public FocusEffect? GetEffect(FocusEffectType kind) => m_focusEffectController?.GetEffect(kind);

    /// <summary>The light that shows how to drag, if there is one.</summary>
    public FocusEffect? GetActiveDragEffect() => m_focusEffectController is { } lights
        ? s_dragEffects.Where(lights.Has).Select(lights.GetEffect).FirstOrDefault(effect => effect is { obj.active: true, enabled: true })
        : null;

    /// <summary>Keeps what is lit now, after a tap on it too, until the condition holds.</summary>
    public void StayUntil(Func<bool> condition) =>
        Effects.FindAll(static effect => effect is { live: true, Hiding: false }).ForEach(effect => effect.HideCondition = condition);

    /// <summary>Does what a tap on the target would do.</summary>
    public void EmulateButtonClick() => m_focusEffectController?.EmulateButtonClick();

    /// <summary>Whether a target took the press.</summary>
    public bool EmulatePress(bool state) => m_focusEffectController?.EmulateButtonPress(state) == true;

    /// <summary>Clears, a frame from now, a fade that the light has met.</summary>
    public IEnumerator ResetFadeWidget()
    {
        yield return null;
        if (UICore.IsLoaded)
            UICore.Instance.GetWindow<FadeWindow>().Reset();
    }

    protected override void OnAwake()
    {
        if (m_focusEffectController is not { } lights)
            return;

        if (BackgroundCollider)
            Listen(GetEventListener(BackgroundCollider), lights);
        foreach (FocusEffect effect in Effects)
        {
            if (effect.Collider is not { } area)
                continue;

            UIFormEventListener listener = GetEventListener(area);
            Listen(listener, lights);
            listener.onDrag = lights.OnButtonDrag;
            listener.onDrop = lights.OnButtonDrop;
        }
    }

    protected override void OnShow() => m_focusEffectController?.HideAll();

    protected override void OnFill() { }

    protected override void OnHide() => m_focusEffectController?.HideAll();

    protected override void OnLateUpdate()
    {
        if (m_focusEffectController?.IsAnyEffectActive() != true)
            Hide(WindowMode.NotAnimated);
    }

    private static void Listen(UIFormEventListener listener, FocusEffectController lights)
    {
        listener.onPress = lights.OnButtonPress;
        listener.onClick = lights.OnButtonClick;
    }

    private FocusEffect? Aim(FocusEffectType kind, Action<FocusEffect> aim)
    {
        if (GetEffect(kind) is not { } effect)
            return null;

        effect.Show();
        aim(effect);
        return effect;
    }
}
