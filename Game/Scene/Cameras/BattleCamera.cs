namespace Game.Scene;

/// <summary>
/// The rig through which a battle is seen: one camera for space, one for ships and effects, one for bars and numbers.
/// Clips move what lies inside it; leaning towards an aim and shaking move the rig as a whole.
/// </summary>
public sealed class BattleCamera : Component
{
    /// <summary>Drawn last, sharp and without glow.</summary>
    public const int UI_LAYER = 14;

    private const float FOV_CHANGE_SECONDS = 1;
    private const float SNAP_DISTANCE = 0.01f;
    private const float SNAP_GOAL = 0.05f;

    [Serialize] private Camera m_main = null!;
    [Serialize] private Camera? m_backgroundCamera;
    [Serialize] private Camera? m_uiCamera;
    [Serialize] private Animator? m_animator;
    [Serialize] private Transform? m_root;
    [Serialize] private Vector3 m_startPosition;
    [Serialize] private float m_fovCoefficient = 0.9f;
    [Serialize] private float m_defaultFov = 60;
    [Serialize] private float m_followCursorSpeed = 4;

    private CameraBlackout? m_cameraBlackout;
    private ShakeHandler? m_shake;
    private Vector3 m_shakeOffset;

    // Along the rig's forward axis: what is left to travel, and what has been travelled.
    private float m_targetMove;
    private float m_currentMove;

    public Camera Main => m_main;
    public Camera? BackgroundCamera => m_backgroundCamera;
    public Transform CachedTransform => transform;

    private float FittingFov => CameraFovAdjuster.GetFov(m_defaultFov, m_fovCoefficient);

    /// <summary>Puts the rig where every battle begins, whatever the last one left behind.</summary>
    public void SetStartPosition()
    {
        transform.Translate(Vector3.back * m_currentMove);
        m_targetMove = 0;
        m_currentMove = 0;
        if (m_root)
            (m_root.localPosition, m_root.localRotation) = (m_startPosition, Quaternion.identity);

        if (m_animator && m_animator.controller is { stateNames: [var rest, ..] })
            m_animator.PlayAtOnce(rest);

        SetBackgroundColorOverTime(Color.clear, 0, ignoreTimeScale: true);
    }

    public void SetDefaultFov() => m_main.fieldOfView = m_defaultFov;

    /// <summary>Widens the view on a narrow screen until both fleets fit.</summary>
    public void UpdateFov()
    {
        if (m_main.fieldOfView != FittingFov)
            KzTween.ValueTo(m_main, nameof(Camera.fieldOfView), FittingFov, FOV_CHANGE_SECONDS);
    }

    public void SetCameraAnimator(BattleCameraAnimatorType type)
    {
        if (BattleSettings.Instance.CameraTransitionAnimators?.TransitionAnimators.Find(entry => entry.Type == type) is { } found)
            m_animator.Alive()?.controller = found.Animator;
    }

    public void PlayAnimation(string? state)
    {
        if (string.IsNullOrEmpty(state) || !m_animator)
            return;

        m_animator.enabled = true;
        m_animator.PlayAtOnce(state);
    }

    /// <summary>Fades the veil that lies over space, but not over the ships.</summary>
    public void SetBackgroundColorOverTime(Color color, float time, bool ignoreTimeScale) =>
        KzTween.ColorTo(m_cameraBlackout.Alive(), nameof(CameraBlackout.Color), color, time, 0, ignoreTimeScale);

    public void AddZMove(float delta) => m_targetMove += delta;

    public void ResetZMove() => m_targetMove = -m_currentMove;

    /// <summary>A request that comes during a shake is dropped.</summary>
    public void Shake(ShakeConfig config)
    {
        ShakeConfig.ShakeStrength strength = LocalSettings.Instance.ShakeStrength;
        var amount = new Vector2(config.ShakeX, config.ShakeY);
        if (strength != ShakeConfig.ShakeStrength.Disabled && !m_shake && live)
            m_shake = ShakeHandler.Begin(Vector2.Scale(ShakeConfig.GetMultiplier(strength), amount), config.ShakeTime);
    }

    protected override void OnEnable()
    {
        m_cameraBlackout = m_backgroundCamera.Alive()?.Get<CameraBlackout>();
        ShakeHandler.OnElementReturnedToPool += OnShakeOver;
        StaticPool.Instance.Prewarm(ShakeHandler.POOL_ID, ShakeHandler.GetPrefab(), ShakeHandler.POOL_PREWARM_SIZE);
        Screen.resized += UpdateFov;
    }

    protected override void OnDisable()
    {
        m_shake.Alive()?.DestroyOnComplete();
        Displace(Vector3.zero);
        ShakeHandler.OnElementReturnedToPool -= OnShakeOver;
        StaticPool.Instance.Clear(ShakeHandler.POOL_ID);
        Screen.resized -= UpdateFov;
    }

    protected override void OnFrame()
    {
        if (m_targetMove == 0)
            return;

        float goal = m_currentMove + m_targetMove;
        float step = m_targetMove * Mathf.Clamp01(Time.unscaledDelta * m_followCursorSpeed);
        m_targetMove -= step;

        // Only on the way home: at a high frame rate the first steps of any slow move are this small.
        if (MathF.Abs(m_currentMove + step) < SNAP_DISTANCE && MathF.Abs(goal) < SNAP_GOAL)
        {
            step = -m_currentMove;
            m_targetMove = goal;
        }

        m_currentMove += step;
        transform.Translate(Vector3.forward * step);
    }

    protected override void OnLateFrame()
    {
        Vector2 shake = m_shake ? m_shake.Offset : Vector2.zero;
        Displace(m_main.transform.rotation * new Vector3(-shake.x, shake.y, 0));
        m_backgroundCamera.Alive()?.fieldOfView = m_main.fieldOfView;
        m_uiCamera.Alive()?.fieldOfView = m_main.fieldOfView;
    }

    private void OnShakeOver()
    {
        if (m_shake is { live: false })
            m_shake = null;
    }

    private void Displace(Vector3 offset)
    {
        if (offset != m_shakeOffset)
            transform.position += offset - m_shakeOffset;

        m_shakeOffset = offset;
    }
}
