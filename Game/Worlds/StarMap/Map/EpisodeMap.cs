namespace Game.Worlds;

/// <summary>The star map of one episode. Teleports, parking and the ship's saved place have files of their own.</summary>
public sealed partial class EpisodeMap : NodeMapBase
{
    private const float SAMPLE_SECONDS = 0.5f;
    private const int SAMPLES_PER_REPORT = 50;

    private readonly Dictionary<int, DreadnoughtRoute> m_dreadnoughtRoutes = [];

    /// <summary>X and Z, one pair behind the other: flying must not make garbage.</summary>
    private readonly List<float> m_analyticsPositions = new(2 * (SAMPLES_PER_REPORT + 1));

    /// <summary>-1 on the map of an encounter, which belongs to no episode and keeps no place for the ship.</summary>
    [Serialize] private int m_episodeId = -1;
    [Serialize] private SceneObject? m_classicShip;
    [Serialize] private SceneObject? m_eventShip;

    private float m_analyticsTime;

    static EpisodeMap() => AccountScope.OnEnd(static () =>
    {
        EpisodeToLoad = null;
        EncounterToLoad = "";
        TransitionType = TransitionTypes.None;
        AutoRotateShip = false;
        ForgetTeleports();
    });

    /// <summary>What happens when the map has been entered.</summary>
    public enum TransitionTypes { None = 0, LastUnlockedMission = 1, LootTransition = 2, PiratesTransition = 3 }

    /// <summary>The episode whose map the state <see cref="GameState.Campaign_EpisodeMap"/> shows.</summary>
    public static EpisodeData? EpisodeToLoad { get; set; }

    /// <summary>The scene of the state <see cref="GameState.Encounter_Map"/>, to which a battle fought there returns.</summary>
    public static string EncounterToLoad { get; set; } = "";

    /// <summary>Holds until somebody sets it anew.</summary>
    public static TransitionTypes TransitionType { get; set; }

    /// <summary>Turns the ship towards the next main mission when the map opens.</summary>
    public static bool AutoRotateShip { get; set; }

    /// <summary>The map that was enabled last.</summary>
    public static EpisodeMap? Instance { get => field.Alive(); private set; }

    public int EpisodeId => m_episodeId;

    /// <summary>The first node of a mission.</summary>
    public MissionNode? GetFocusEffectObject(int missionId) =>
        Nodes.OfType<MissionNode>().FirstOrDefault(node => node.MissionData?.Id == missionId);

    /// <returns>The route's id, or -1 when it is refused: there is no such dreadnought, or another route has it.</returns>
    public static int RegisterDreadnoughtRouteAndGetId(DreadnoughtRoute route)
    {
        if (Instance is not { } map || !DreadnoughtData.Exist(route.Id) || !map.m_dreadnoughtRoutes.TryAdd(route.Id, route))
            return -1;

        if (GameCore.IsInGame)
            route.Init();
        return route.Id;
    }

    public void OnExit_Dreadnoughts()
    {
        foreach (DreadnoughtRoute route in m_dreadnoughtRoutes.Values)
            route.OnExitLocation();
    }

    /// <summary>The game may end while the map is open, and the player then finds all ships where they were.</summary>
    public void SavePlaces()
    {
        SaveShipPosition();
        OnExit_Dreadnoughts();
    }

    public override void OnExit()
    {
        base.OnExit();
        m_parkingTask?.Stop();
        OnExit_Dreadnoughts();
        SendTrack();
    }

    /// <summary>Notes now and then where the ship is, for the analysis of how newcomers find their way.</summary>
    public void UpdateMovementAnalytics()
    {
        m_analyticsTime += Time.delta;
        if (m_analyticsTime > SAMPLE_SECONDS)
        {
            m_analyticsTime = 0;
            m_analyticsPositions.Add(ShipHolder.position.x);
            m_analyticsPositions.Add(ShipHolder.position.z);
        }

        if (m_analyticsPositions.Count > 2 * SAMPLES_PER_REPORT)
            SendTrack();
    }

    protected override void OnWake() => UISettings.ApplyFonts(obj.transform.root.obj);

    protected override void OnEnable()
    {
        base.OnEnable();
        Instance = this;
        if (!GameCore.IsInGame)
            return;

        bool isEvent = HalloweenEventHelper.IsBlackGhostSkinEffectActive();
        m_classicShip.Alive()?.SetActive(!isEvent);
        m_eventShip.Alive()?.SetActive(isEvent);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        UpdateMovementAnalytics();
    }

    protected override void OnEnter()
    {
        base.OnEnter();
        if (m_episodeId != -1)
        {
            m_episodeState = PlayerData.Current.Episodes.GetState(m_episodeId);
            PlayerData.Current.Mines.OnEnterLocationWithMines(m_episodeId);
        }

        if (AutoRotateShip)
            TurnToActiveMission();
        AutoRotateShip = false;

        if (m_episodeId == -1 || !FollowTransition())
            TeleportShip();
    }

    private void TurnToActiveMission()
    {
        if (Nodes.OfType<MissionNode>().FirstOrDefault(static node =>
            node is { State: MissionNodeState.InOpenSector_Active, MissionData.IsMain: true }) is { } next)
        {
            ShipHolder.LookAt(GetPosInPlane(next.CachedTransform.position));
        }
    }

    private void SendTrack()
    {
        EventManager.SendNewPlayerMovement(m_episodeId, [.. m_analyticsPositions.Chunk(2)]);
        m_analyticsPositions.Clear();
    }
}
