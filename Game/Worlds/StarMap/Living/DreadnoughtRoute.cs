namespace Game.Worlds;

/// <summary>
/// The round of a dreadnought. While it is there, its ship flies from point to point, and goes on from where it was when the map opens
/// again.
/// </summary>
public sealed class DreadnoughtRoute : Component, ISpaceObjectCounter
{
    private const float SCALE = 1.4f, TURNING = 11, FULL_TURN = 360;

    [Serialize] private int m_id = -1;
    [Serialize] private List<Vector3> m_wayPoints = [];

    private DreadnoughtState? m_state;
    private NodeMapShip? m_ship;

    /// <summary>-1 once the map has refused the route.</summary>
    public int Id => m_id;

    public CounterType CounterSource => CounterType.Dreadnought;
    public int CounterId => m_id;
    public bool HasWaypoints => m_wayPoints.Count > 0;
    public bool SingleWaypoint => m_wayPoints.Count == 1;

    /// <summary>Called by the map that has taken the route.</summary>
    public void Init()
    {
        if (!GameCore.IsInGame)
            return;

        m_state = PlayerData.Current.Dreadnoughts.GetState(m_id);
        if (m_state == null || !HasWaypoints)
            return;

        m_state.Init();
        if (!m_state.IsActive)
            return;

        CreateShip(m_state);
        StartMovement();
    }

    public void OnExitLocation() => SaveTransform();

    /// <summary>Sends the ship to its next point.</summary>
    public void StartMovement()
    {
        if (m_ship.Alive() is not { } ship || m_state is not { } state)
            return;

        if (SingleWaypoint)
        {
            state.WaypointIndex = -1;
            state.ShipTransform = null;
            return;
        }

        state.WaypointIndex = (state.WaypointIndex < 0 ? 1 : state.WaypointIndex) % m_wayPoints.Count;
        ship.OnArrive = OnShipArrived;
        ship.SetDestination(m_wayPoints[state.WaypointIndex], turnInPlace: false);
        ship.SetBoostsActive(true);
    }

    protected override void OnStart()
    {
        if (EpisodeMap.Instance && !ApplicationEx.isVersionBuilding)
            m_id = EpisodeMap.RegisterDreadnoughtRouteAndGetId(this);
    }

    private void CreateShip(DreadnoughtState state)
    {
        if (m_ship)
            return;

        NodeMapShip ship = m_ship = new SceneObject("Dreadnought").Add<NodeMapShip>();
        ship.Position = m_wayPoints[0];
        ship.transform.localScale = Vector3.one * SCALE;
        ship.MaxSpeed = DreadnoughtStorage.Const.Speed;
        ship.AngleLerpStrength = TURNING;
        ship.LoadDreadnoughtAndSetView(Vector3.zero);
        ship.OnClick = OnShipClick;
        if (SingleWaypoint)
            ship.RotationEA = new Vector3(0, Rng.Value() * FULL_TURN, 0);
        else
            state.ShipTransform?.Apply(ship.transform);
    }

    private void OnShipArrived()
    {
        m_state!.WaypointIndex += m_state.Data?.Reverse == true ? m_wayPoints.Count - 1 : 1;
        SaveTransform();
        StartMovement();
    }

    private void SaveTransform()
    {
        if (m_state is { } state)
            state.ShipTransform = state.IsActive && m_ship.Alive() is { } ship ? new ShipMapPosition(ship.transform) : null;
    }

    /// <summary>The player flies up to it, and it waits until he has made up his mind.</summary>
    private void OnShipClick()
    {
        var leaves = new TriggerTask();
        EpisodeMap.Instance?.ParkToShip(m_ship!, leaves, onUnparked: StartMovement, onParked: () =>
            WindowStack.Instance?.Push<DreadnoughtDialogWindow>(window =>
            {
                window.State = m_state;
                window.UnparkTrigger = leaves;
            }));
    }
}
