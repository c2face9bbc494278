/*
 * Plays the ship's flight between portals by switching animators, engine particles and the opacity
 * of the tunnel's material together. Waking puts everything at rest through SetIdle. A caller then
 * runs FlightRoutine, which starts the motion, waits, stops it and calls back. MoveNodeAway is a
 * timed sequence of its own for the portal left behind. Both report their end only through the
 * callback they were given.
 */
namespace Game.Modes;

/// <summary>
/// The scene behind the crusade's window: the flagship waits before a portal, and flies to the next one after a won stage.
/// </summary>
public sealed class CrusadeSceneController : Component
{
    public const string CrusadeSceneName = "crusade_map_static";
    public const string EventCrusadeSceneName = "moon_map";

    /// <summary>
    /// Both names must match triggers in the animator controllers. The same start trigger sends the
    /// ship off in StartMoving and the node away in MoveNodeAway.
    /// </summary>
    private const string FlightStartTrigger = "flightStart";
    private const string FlightStopTrigger = "flightStop";
    /// <summary>
    /// In seconds. DEPARTURE_STEP is waited twice, so a node takes one second to leave before the
    /// callback comes.
    /// </summary>
    private const float FADE_IN = 0.3f, FADE_OUT = 0.5f, ARRIVAL = 1, DEPARTURE_STEP = 0.5f;

    [Serialize] private Camera m_camera = null!;
    [Serialize] private Animator m_cameraAnimator = null!;
    [Serialize] private Animator m_shipAnimator = null!;
    [Serialize] private Animator m_nodeAnimator = null!;
    /// <summary>
    /// Entries may be null; Trigger passes over them.
    /// </summary>
    [Serialize] private List<Animator?> m_objectAnimators = [];
    [Serialize] private ParticleSystem m_idleEffect = null!;
    [Serialize] private ParticleSystem m_activeEffect = null!;
    [Serialize] private List<ParticleSystem> m_idleEngineEffects = [];
    [Serialize] private List<ParticleSystem> m_activeEngineEffects = [];

    /// <summary>The streaked tunnel of the flight.</summary>
    [Serialize] private MeshRenderer m_cylinder = null!;

    [Serialize] private SceneObject m_nodeEffect = null!;
    [Serialize] private SceneObject m_classicShip = null!;
    [Serialize] private SceneObject m_eventShip = null!;

    /// <summary>Out of 255.</summary>
    [Serialize] private int m_cylinderAlpha = 202;

    /// <summary>
    /// Seconds from StartMoving to StopMoving. With ARRIVAL added, the default 3 makes
    /// FlightRoutine call back after about 4.
    /// </summary>
    [Serialize] private float m_flightDuration = 3;

    // Switches for trying the scene out.
    [Serialize] private bool m_debugStart;
    [Serialize] private bool m_debugStop;
    [Serialize] private bool m_debugFlight;

    /// <summary>The one in the loaded scene.</summary>
    public static CrusadeSceneController? Instance { get => field.Alive(); private set; }

    public Camera Camera => m_camera;

    /// <summary>From 0 to 1. Tweens reach it by its name.</summary>
    internal float TunnelAlpha
    {
        get => m_cylinder.material!.color.a;
        // Red, green and blue are carried over, so a fade changes only the opacity.
        set => m_cylinder.material!.color = m_cylinder.material.color with { a = value };
    }

    /// <summary>
    /// Plays the states by name instead of pulling triggers, and sets the tunnel's opacity without
    /// a fade, so the scene is at rest without a transition.
    /// </summary>
    public void SetIdle()
    {
        ShowEngines(isFlying: false);
        m_cameraAnimator.Play("anim_camera_idle");
        m_shipAnimator.Play("anim_ship_idle");
        m_nodeAnimator.Play("Stop");
        TunnelAlpha = 0;
    }

    public void StartMoving()
    {
        ShowEngines(isFlying: true);
        // The node's animator is left out here, because its start trigger means leaving the frame
        // and belongs to MoveNodeAway. StopMoving does include it.
        Trigger(FlightStartTrigger, [m_shipAnimator, m_cameraAnimator, .. m_objectAnimators]);
        // The serialized value is out of 255 and the property runs from 0 to 1: 202 becomes about
        // 0.79.
        KzTween.ValueTo(this, nameof(TunnelAlpha), m_cylinderAlpha / 255f, FADE_IN);
    }

    public void StopMoving()
    {
        ShowEngines(isFlying: false);
        Trigger(FlightStopTrigger, [m_shipAnimator, m_cameraAnimator, m_nodeAnimator, .. m_objectAnimators]);
        KzTween.ValueTo(this, nameof(TunnelAlpha), 0, FADE_OUT);
    }

    /// <summary>Run it on this controller, so that it ends with the scene.</summary>
    public IEnumerator FlightRoutine(Action? onComplete)
    {
        StartMoving();
        yield return Wait.Seconds(m_flightDuration);
        // The next portal's effect is switched on before the ship brakes, so it already shows on
        // arrival.
        SetCurrentNodeActive(true);
        StopMoving();
        yield return Wait.Seconds(ARRIVAL);
        onComplete?.Invoke();
    }

    /// <summary>Lets a completed node fall behind.</summary>
    public void MoveNodeAway(Action? onComplete)
    {
        // The effect goes out at once, the node starts to leave after half a second, and the
        // callback follows half a second later. The method itself returns before that.
        SetCurrentNodeActive(false);
        StartRoutine(Leave());

        IEnumerator Leave()
        {
            yield return Wait.Seconds(DEPARTURE_STEP);
            m_nodeAnimator.Trigger(FlightStartTrigger);
            yield return Wait.Seconds(DEPARTURE_STEP);
            onComplete?.Invoke();
        }
    }

    public void HideNode() => m_nodeAnimator.Play("anim_node_crusade_out_of_frame");

    public void SetCurrentNodeActive(bool isActive) => m_nodeEffect.SetActive(isActive);

    protected override void OnWake() => SetIdle();

    protected override void OnEnable()
    {
        // Set before the check below, so the scene can be found even without a game core. The two
        // ships then keep the visibility they have in the scene.
        Instance = this;
        if (!GameCore.Instance)
            return;

        bool isGhost = HalloweenEventHelper.IsBlackGhostSkinEffectActive();
        m_eventShip.SetActive(isGhost);
        m_classicShip.SetActive(!isGhost);
    }

    protected override void OnFrame()
    {
        if (Take(ref m_debugStart))
            StartMoving();
        if (Take(ref m_debugStop))
            StopMoving();
        if (Take(ref m_debugFlight))
            StartRoutine(FlightRoutine(null));
    }

    /// <summary>
    /// Reads a switch and clears it, so that one tick in the inspector acts for a single frame.
    /// </summary>
    private static bool Take(ref bool debugSwitch)
    {
        bool isSet = debugSwitch;
        debugSwitch = false;
        return isSet;
    }

    private static void Play(ParticleSystem effect, bool isPlaying)
    {
        if (isPlaying)
            effect.Play();
        else
            effect.Stop();
    }

    private static void Trigger(string name, IEnumerable<Animator?> animators)
    {
        // OfType drops null entries, which lets the callers pass the object list as it is.
        foreach (Animator animator in animators.OfType<Animator>())
            animator.Trigger(name);
    }

    /// <summary>
    /// The idle and active effects get opposite values in one place, so that a change of state
    /// switches both sets.
    /// </summary>
    private void ShowEngines(bool isFlying)
    {
        m_idleEngineEffects.ForEach(effect => Play(effect, !isFlying));
        m_activeEngineEffects.ForEach(effect => Play(effect, isFlying));
        Play(m_idleEffect, !isFlying);
        Play(m_activeEffect, isFlying);
    }
}
