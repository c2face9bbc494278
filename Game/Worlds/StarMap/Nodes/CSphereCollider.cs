namespace Game.Worlds;

/// <summary>
/// A planet: ships fly round it. All questions but the ray's are asked of the circle at the asker's height, with some room around.
/// </summary>
public sealed class CSphereCollider : Component
{
    private const float MARGIN = 4.4f;

    [Serialize] private float m_radius = 15;

    private SphereCollider m_sphereCollider = null!;

    public float Radius => m_radius * transform.worldScale.x;
    public Transform CachedTransform => transform;

    public bool IsInCrossSection(float height) => MathF.Abs(height - transform.position.y) < Radius;

    public bool GetCrossSectionRadius(float height, out float radius)
    {
        float rise = transform.position.y - height;
        radius = IsInCrossSection(height) ? MathF.Sqrt(Radius * Radius - rise * rise) : 0;
        return IsInCrossSection(height);
    }

    /// <summary>Whether a point is too near, and where it would be just far enough.</summary>
    public bool IsInsideCrossSection(Vector3 point, out Vector3 nearestOnCircle)
    {
        Vector3 centre = transform.position with { y = point.y };
        bool isInside = GetCrossSectionRadius(point.y, out float radius) && Vector3.Distance(point, centre) < radius + MARGIN;
        nearestOnCircle = isInside ? centre + (point - centre).normalized * (radius + MARGIN) : default;
        return isInside;
    }

    /// <summary>Where a ship's two ways past the planet touch its circle.</summary>
    public bool GetTangentPoint(Vector3 shipPosition, out Vector3 first, out Vector3 second)
    {
        first = default;
        second = default;
        if (!GetCrossSectionRadius(shipPosition.y, out float radius))
            return false;

        radius += MARGIN;
        Vector3 centre = transform.position with { y = shipPosition.y };
        Vector3 toShip = shipPosition - centre;
        float angle = MathF.Acos(Mathf.Clamp01(radius / toShip.length)) * Mathf.RAD_TO_DEG;
        Vector3 radial = toShip.normalized * radius;
        first = centre + Quaternion.AngleAxis(-angle, Vector3.up) * radial;
        second = centre + Quaternion.AngleAxis(angle, Vector3.up) * radial;
        return true;
    }

    /// <summary>Where the way from one point to another enters the planet; one that begins too near doesn't count.</summary>
    public bool CheckIntersection(Vector3 from, Vector3 to, out Vector3 hitPoint)
    {
        hitPoint = default;
        if (from == to || IsInsideCrossSection(from, out _) ||
            !m_sphereCollider.Raycast(new Ray(from, to - from), out RayHit hit, Vector3.Distance(from, to)))
        {
            return false;
        }

        hitPoint = hit.point;
        return true;
    }

    protected override void OnWake()
    {
        m_sphereCollider = Add<SphereCollider>();
        m_sphereCollider.radius = m_radius;
    }

    protected override void OnStart() => NodeMapBase.InstanceBase?.AddPlanet(this);
}
