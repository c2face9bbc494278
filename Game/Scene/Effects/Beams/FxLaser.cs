/*
 * Action stores both ends and the handlers and places the beam's end at once. After that OnFrame
 * keeps the start on the origin, and OnFixedStep casts the ray again and moves the end. The
 * collider is moved along with the end, and its contacts come back through OnShipTouched and
 * OnWallTouched to Report.
 */
namespace Game.Scene;

/// <summary>A beam towards a ship that ends at the nearest enemy or blocking wall on its way. The trigger at its end reports.</summary>
public sealed class FxLaser : FxWeapon, IFxCursorAbility
{
    public const float REACH = 50;

    /// <summary>The beam; further lines below it, such as a halo, get the same ends.</summary>
    [Serialize] private LineRenderer m_lineRenderer = null!;
    [Serialize] private SceneObject? m_fxHitPrefab;
    [Serialize] private bool m_canHitShield = true;

    private List<LineRenderer> m_lines = [];
    private Transform? m_origin;
    private Transform? m_target;
    /// <summary>
    /// The last direction to the target. It is kept when the target is gone, so the beam goes on
    /// pointing the same way.
    /// </summary>
    private Vector3 m_direction;
    private Action<Unit>? m_onHit;

    protected override bool SeesWalls => m_canHitShield;

    public Vector2 GetWidthAndHeight() => GetCrossSection();

    public void Action(Unit instigator, Transform origin, Transform target, Action<Unit>? onHit, Action<Unit>? onPass)
    {
        Start(instigator, onPass);
        m_origin = origin;
        m_target = target;
        m_onHit = onHit;
        m_lines = m_lineRenderer.All<LineRenderer>();

        // Contacts are swept: an end that lay on the target for one step would have hit it through whatever stands between.
        UpdateEndPoint(FindEnd(origin) ?? target.position);
    }

    protected override void OnFrame()
    {
        if (!IsStarted)
            return;

        // The beam lives as long as its origin and its instigator; when either is gone, the whole
        // object goes.
        if (!m_origin || Instigator!.IsDead)
            Destroy(obj);
        else
            transform.position = m_origin.position;
    }

    protected override void OnFixedStep()
    {
        // If nothing stops the ray, the end stays where it was last put.
        if (m_origin && FindEnd(m_origin) is { } end)
            UpdateEndPoint(end);
    }

    protected override void OnShipTouched(Ship ship, ShipView view) => Report(ship);

    protected override void OnWallTouched(Unit unit, FxWall wall) => Report(unit);

    private Vector3? FindEnd(Transform origin)
    {
        if (m_target)
            m_direction = m_target.position - origin.position;

        using var hits = new Borrowed<RayHit>();
        // Takes every hit and not just the first, since the ray passes through friends and open
        // walls. The order of the hits does not matter: with a friend at 12, an enemy at 20 and a
        // wall at 30, the friend does not stop the beam, 20 is kept and 30 fails the distance
        // test.
        Physics.RaycastAll(new Ray(origin.position, m_direction), REACH, hits.list);
        RayHit? nearest = null;
        foreach (RayHit hit in hits.list)
        {
            if (hit.distance < (nearest?.distance ?? float.MaxValue) && Stops(hit.collider.Get<ColliderEventListener>()))
                nearest = hit;
        }

        return nearest?.point;
    }

    /// <summary>
    /// A wall stops the beam if it blocks projectiles, is hostile and m_canHitShield is set; a ship
    /// does if it is of another side. A null listener gives a null type and falls to the last case.
    /// </summary>
    private bool Stops(ColliderEventListener? listener) => listener?.Profile.Type switch
    {
        ColliderType.Wall =>
            m_canHitShield && listener.GetFirst<FxWall>() is { BlockProjectiles: true } wall && wall.IsHostileTo(Instigator),
        ColliderType.Ship => listener.GetFirst<ShipView>()?.Ship is { } ship && ship.Side != Instigator!.Side,
        _ => false,
    };

    private void UpdateEndPoint(Vector3 point)
    {
        Collider!.transform.position = point;
        foreach (LineRenderer line in m_lines)
        {
            line.SetPoint(0, Vector3.zero);
            // Each line is given its points in its own space, so lines with another offset or
            // scale still meet at the same world point.
            line.SetPoint(1, line.transform.PointToLocal(point));
        }
    }

    private void Report(Unit unit)
    {
        m_onHit?.Invoke(unit);
        // Shown at the end of the beam, where it touches, and not at the unit's centre.
        Fx.ShowImpact(m_fxHitPrefab, Collider!.transform.position, transform);
    }
}
