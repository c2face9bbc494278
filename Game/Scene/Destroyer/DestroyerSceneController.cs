/*
 * OnStart puts a copy of the default destroyer's model on the mooring, with engines on and boosts
 * off. FlyToBattle keeps a callback and starts the Fly routine, which shows the portal, plays both
 * animators, waits and then ends through SkipFlight. A caller that skips uses that same method, so
 * both ways clear IsFlying and hand back control alike.
 */
namespace Game.Scene;

/// <summary>Shows the player's destroyer at its mooring, and flies it through the portal when a run begins.</summary>
public sealed class DestroyerSceneController : Component
{
    public static string s_destroyerSceneName = "destroyer_map";
    public static string s_startTrigger = "start";

    [Serialize] private SceneObject m_portalEffect = null!;
    [Serialize] private Animator m_cameraAnimator = null!, m_destroyerAnimator = null!;
    [Serialize] private Camera m_camera = null!;

    /// <summary>What the destroyer hangs on.</summary>
    [Serialize] private Transform m_mooring = null!;

    [Serialize] private float m_flightDuration = 3;

    private ShipView? m_ship;
    private Action? m_onComplete;

    /// <summary>The one in the loaded scene.</summary>
    public static DestroyerSceneController? Instance { get => field.Alive(); private set; }

    public Camera Camera => m_camera;
    public bool IsFlying { get; private set; }

    /// <param name="onComplete">Called once, at the end of the flight or when it is skipped.</param>
    public void FlyToBattle(Action? onComplete)
    {
        m_onComplete = onComplete;
        StartRoutine(Fly());
    }

    public void SkipFlight()
    {
        IsFlying = false;
        // The callback is taken out before it is called. Skipping does not stop the routine, so
        // Fly calls this again when its wait is over and then finds null.
        Action? onComplete = m_onComplete;
        m_onComplete = null;
        onComplete?.Invoke();
    }

    protected override void OnWake() => m_portalEffect.SetActive(false);

    protected override void OnEnable() => Instance = this;

    protected override void OnStart()
    {
        // If there is no player data, default destroyer, prefab or view, the mooring stays empty
        // and m_ship null. The flight still runs then, without the boosts.
        if (PlayerData.WorkingCopy?.DestroyerCollection.Default is not { } destroyer
            || DataLoader.LoadUnit(destroyer.GetCurrentPrefab()) is not { } template || template.Get<ShipView>() is not { } model)
        {
            return;
        }

        m_ship = Clone(model, m_mooring);
        m_ship.StandOn(m_mooring, destroyer, 1);
        m_ship.SetEnginesActive(true);
        m_ship.SetBoostsActive(false);
    }

    private IEnumerator Fly()
    {
        IsFlying = true;
        m_portalEffect.SetActive(true);
        m_cameraAnimator.Play(s_startTrigger);
        m_destroyerAnimator.Play(s_startTrigger);
        m_ship.Alive()?.SetBoostsActive(true);
        SoundManager.Instance.PlaySoundOneShot(SoundType.Destroyer_Lobby_Start);
        // The end of the flight is set by this time alone, not by the animators, so the value has
        // to match the length of their clips.
        yield return Wait.Seconds(m_flightDuration);
        SkipFlight();
    }
}
