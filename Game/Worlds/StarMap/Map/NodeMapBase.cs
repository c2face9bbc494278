namespace Game.Worlds;

/// <summary>
/// A space map that the player flies over: it knows the nodes and planets, makes the ship and keeps it inside the open areas.
/// Pointer and camera have files of their own.
/// </summary>
public abstract partial class NodeMapBase : Component
{
    /// <summary>The model of the player's ship unless a map has another.</summary>
    public const string s_playerShipPrefab = "ship_r1_l_t2";

    private const float ARRIVED_AT_NODE = 15;

    /// <summary>The icons of the counters to whose objects the ship's radar points.</summary>
    private static string[] s_radarElements = [];
    private static bool s_shouldLoadRadarElements = true;

    private readonly List<NodeBase> m_nodes = [];
    private readonly List<CSphereCollider> m_planets = [];

    [Serialize] private PathWayMark? m_markEndPathWay;
    [Serialize] private ExamplePathFx? m_pathFX;
    [Serialize] private Transform m_shipHolder = null!;
    [Serialize] private Transform m_cameraHolder = null!;
    [Serialize] private bool m_loadShipView = true;
    [Serialize] private List<Polygon> m_areas = [];

    private List<Polygon>? m_openAreasCached, m_closedAreasCached;

    /// <summary>The map that was enabled last.</summary>
    public static NodeMapBase? InstanceBase { get => field.Alive(); private set; }

    public static IReadOnlyList<string> RadarElements => s_radarElements;

    /// <summary>In the order in which they registered.</summary>
    public IReadOnlyList<NodeBase> Nodes => m_nodes;

    /// <summary>The player's ship; null until the map has started.</summary>
    public NodeMapShip? Ship { get; private set; }

    public IReadOnlyList<Polygon> Areas => m_areas;
    public IReadOnlyList<Polygon> OpenAreas => m_openAreasCached ??= m_areas.FindAll(static area => !area.IsClosed);
    public IReadOnlyList<Polygon> ClosedAreas => m_closedAreasCached ??= m_areas.FindAll(static area => area.IsClosed);

    /// <summary>The outline of all open areas; null when they don't form one.</summary>
    public Polygon? OpenArea { get; private set; }

    private static bool IsPlayerBusy => UICore.IsOverUI() || SpaceObjectTravelHandler.IsPlayerBusy();

    protected virtual string PlayerShipModelToLoad => s_playerShipPrefab;
    protected Transform ShipHolder => m_shipHolder;

    public void AddNode(NodeBase node) => m_nodes.Add(node);

    public void AddPlanet(CSphereCollider planet) => m_planets.Add(planet);

    /// <summary>The point below or above a place at which the ship flies.</summary>
    public Vector3 GetPosInPlane(Vector3 position) => position with { y = m_shipHolder.position.y };

    /// <summary>Tells every node how far the ship is.</summary>
    public void UpdateNodes()
    {
        Vector3 ship = m_shipHolder.position;
        foreach (NodeBase node in m_nodes)
            node.DistanceToPlayer = Vector3.Distance(GetPosInPlane(node.CachedTransform.position), ship);
    }

    /// <summary>Joins the open areas and has all nodes look up their state.</summary>
    public void UpdateNodesAndArea()
    {
        UpdateNodes();
        OpenArea = Polygon.Merge([.. OpenAreas]);
        if (OpenArea is not { } open || !DataSync.IsInit)
            return;

        // What nodes draw for their state stays the same all day.
        ulong random = Rng.state;
        Rng.state = (ulong)TimeManager.CurrentDayStart.Ticks;
        foreach (NodeBase node in m_nodes)
        {
            node.IsInOpenSector = open.IsWorldPointInside(node.CachedTransform.position);
            UpdateState(node);
        }

        Rng.state = random;
    }

    /// <summary>The game is leaving the map.</summary>
    public virtual void OnExit() => s_shouldLoadRadarElements = true;

    /// <summary>Puts the ship where the player left it.</summary>
    protected abstract void LoadShipPosition();

    /// <summary>The map stands, and so do its nodes.</summary>
    protected virtual void OnEnter()
    {
        if (m_nodes.Find(static node => node.Pointer) is { } next)
            Ship?.SetPointerTarget(next.obj);
    }

    protected virtual void LoadShipView()
    {
        if (m_shipHolder.InChildren<ShipView>() is { } placed)
        {
            KzLog.Warning("There's already a ship prefab in the campaign scene");
            Ship!.SetView(placed);
        }
        else if (m_loadShipView)
        {
            Ship!.LoadAndSetView(PlayerShipModelToLoad);
        }
    }

    protected override void OnEnable()
    {
        InstanceBase = this;
        Camera = m_cameraHolder.InChildren<Camera>();
        m_plane = new Plane(Vector3.up, m_shipHolder.position);
    }

    protected override void OnStart() => StartRoutine(Enter());

    protected override void OnFrame()
    {
        if (Ship.Alive() is not { } ship)
            return;

        FollowWithCamera(ship, Time.delta);
        ReadInput(ship);
    }

    protected override void OnLateFrame()
    {
        if (Ship.Alive() is { DistanceLastFrame: > 0 })
            UpdateNodes();
    }

    /// <summary>Makes the ship, and lets the map begin in the next frame.</summary>
    protected virtual IEnumerator Enter()
    {
        NodeMapShip ship = Ship = m_shipHolder.Add<NodeMapShip>();
        ship.Planets = m_planets;
        ship.MarkEndPathWay = m_markEndPathWay;
        ship.PathFx = m_pathFX;
        ship.OnArrive = OnShipArrived;
        ship.ValidatePos = ValidatePosition;
        LoadShipView();
        LoadRadarElements();
        ship.CreatePointer();
        if (s_radarElements.Length > 0 && DataSync.IsInit)
            ship.CreateHalloweenPointer();
        LoadShipPosition();

        // By the next frame all nodes and planets have registered.
        yield return null;
        UpdateNodesAndArea();
        m_cameraHolder.position = m_shipHolder.position;
        if (DataSync.IsInit)
            OnEnter();
    }

    private static void UpdateState(NodeBase node)
    {
        try
        {
            node.UpdateState();
        }
        catch (Exception error)
        {
            // One broken record must not close the rest of the map.
            KzLog.Error($"{node.name} has no state: {error}");
        }
    }

    private static void LoadRadarElements()
    {
        if (!s_shouldLoadRadarElements)
            return;

        s_shouldLoadRadarElements = false;
        s_radarElements = GeneralData.Current.RemoteConfig.EnableRadarInSpaceForIcons
            .Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
    }

    private void OnShipArrived()
    {
        if (m_clickedNode.Alive() is { } node &&
            Vector3.Distance(GetPosInPlane(node.CachedTransform.position), m_shipHolder.position) < ARRIVED_AT_NODE)
        {
            bool isEmulated = m_clickEmulated;
            m_clickEmulated = false;
            if (isEmulated && node is MissionNode mission)
            {
                m_clickedNode = null;
                mission.EmulateClick();
            }
            else
            {
                StartRoutine(ClickWhenFree(node));
            }
        }

        using var triggers = new Borrowed<NodeMapTrigger>();
        SceneObject.FindAll(triggers.list);
        foreach (NodeMapTrigger trigger in triggers.list)
        {
            if (Vector3.Distance(trigger.transform.position, m_shipHolder.position) <= trigger.Distance)
                trigger.OnTrigger?.Invoke(trigger);
        }
    }

    /// <summary>
    /// A node hears no click while the pointer is over a window, where the player may have put it during the flight, nor may it open over
    /// the page that he reads. The ship waits beside the node for a while, unless the map is clicked anew.
    /// </summary>
    private IEnumerator ClickWhenFree(NodeBase node)
    {
        if (IsPlayerBusy)
        {
            double until = Time.real + SpaceObjectTravelHandler.PATIENCE;
            yield return Wait.While(() => Time.real < until && m_clickedNode == node && IsPlayerBusy);
            if (Time.real >= until || m_clickedNode != node || Ship is { HasDestination: true })
                yield break;
        }

        m_clickedNode = null;
        node.OnClick();
    }

    /// <summary>
    /// Moves a point at which the ship would leave the open areas, or enter a closed one or a planet, back to the edge. The ship stops
    /// there, unless somebody leads it or it follows something: a pirate that swerves past the edge soon comes back.
    /// </summary>
    private Vector3 ValidatePosition(Vector3 position)
    {
        Polygon? left = FindClosedArea(position) ?? (OpenArea?.IsWorldPointInside(position) == false ? OpenArea : null);
        if (left != null)
        {
            position = left.GetClosestToWorldPoint(position) with { y = position.y };
            if (!IsLed && !Ship!.IsFollowing)
                Ship.ResetDestination();
        }

        foreach (CSphereCollider planet in m_planets)
        {
            if (planet.IsInsideCrossSection(position, out Vector3 nearestOnCircle))
                return nearestOnCircle;
        }

        return position;
    }

    private Polygon? FindClosedArea(Vector3 position)
    {
        foreach (Polygon area in ClosedAreas)
        {
            if (area.IsWorldPointInside(position))
                return area;
        }

        return null;
    }
}
