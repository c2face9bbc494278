namespace Game.Scene;

// Outside battles one ship stands alone: in the hangar, or before the camera of a window. All do so in one size.
public partial class ShipView
{
    private const float LEAST_REACH = 0.01f;

    /// <summary>Moves the ship forward on its place.</summary>
    [Serialize] private float m_hangarOffsetZ;

    /// <summary>For a hull that looks too small or too large beside the others.</summary>
    [Serialize] private float m_hangarScale = 1;

    public float HangarOffsetZ => m_hangarOffsetZ;
    public float HangarScale => m_hangarScale;

    /// <summary>The box round the whole hull, in the view's own space.</summary>
    private Bounds Hull
    {
        get
        {
            Bounds hull = BoxOf(m_behaviour.ShipRenderer);
            foreach (MeshRenderer part in m_behaviour.ShipRenderers)
                hull.Encapsulate(BoxOf(part));
            return hull;

            Bounds BoxOf(MeshRenderer part) =>
                (part.sharedMesh?.bounds ?? new Bounds(Vector3.zero, Vector3.one)).Transformed(transform.toLocal * part.transform.toWorld);
        }
    }

    /// <summary>Puts the ship under a place and its hull's middle on it, so that it turns round that.</summary>
    /// <param name="unit">Null for a ship that is only looked at.</param>
    /// <param name="reach">How far the hull goes out from there when it is turned.</param>
    /// <returns>How far it goes down from there.</returns>
    public float StandOn(Transform place, IUnitInstance? unit, float reach)
    {
        Ship = unit is null ? null : new Ship(unit);
        Mode = ShipViewMode.Hangar;
        transform.SetParent(place, keepWorld: false);
        transform.Reset();

        Bounds hull = Hull;
        Transform model = m_behaviour.transform;
        model.localPosition -= hull.center;
        float scale = m_hangarScale * reach / MathF.Max(FarthestFromAxis(), LEAST_REACH);
        transform.localScale = Vector3.one * scale;
        transform.Translate(Vector3.forward * m_hangarOffsetZ);
        SetEngineScaleMode(followHierarchy: true);
        return hull.size.y / 2 * scale;
    }

    /// <summary>By its corners: the box of a hull with spread wings goes out much further than the hull.</summary>
    private float FarthestFromAxis()
    {
        float farthest = 0;
        foreach (MeshRenderer part in m_behaviour.ShipRenderers.Append(m_behaviour.ShipRenderer))
        {
            Matrix toView = transform.toLocal * part.transform.toWorld;
            foreach (Vector3 corner in part.sharedMesh?.vertices ?? [])
            {
                Vector3 place = toView.MultiplyPoint(corner);
                farthest = MathF.Max(farthest, place.x * place.x + place.z * place.z);
            }
        }

        return MathF.Sqrt(farthest);
    }
}
