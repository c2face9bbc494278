namespace Game.Scene;

/// <summary>
/// Derives from the hull's mesh what a template would otherwise list by hand: nozzles, guns, launchers, the collider,
/// the shield's size and the places of bar and charge. Places and colliders that it does list stay.
/// </summary>
public sealed class HullFittings : Component
{
    private const float SHIELD_MARGIN = 1.18f;

    /// <summary>Wing tips and masts don't count as a hit.</summary>
    private const float COLLIDER_SHARE = 0.85f;

    /// <summary>Shots fly level with the middle of the field, and a flat ship that bobs must not slip under them.</summary>
    private const float MIN_COLLIDER_HEIGHT = 1.4f;

    /// <summary>From the middle of the bar to the hull below it, and half the bar's width.</summary>
    private const float BAR_GAP = 0.5f, BAR_REACH = 1.4f;

    /// <summary>As the battle's camera rests.</summary>
    private static readonly Quaternion s_view = Quaternion.Euler(36, -77, 0);

    public void Apply(ShipView view)
    {
        ShipBehaviour behaviour = view.Behaviour;
        ShipRoot root = view.Behaviour.Root;
        if (behaviour.ShipRenderer.sharedMesh is not { } hull)
            return;

        Bounds bounds = GetSolid(hull);
        var nose = new Vector3(0, 0, bounds.max.z);
        if (behaviour.Engines.Count == 0)
            Anchors(hull, "nozzle").ForEach(nozzle => AddNozzle(behaviour, nozzle));

        if (root.Guns.Count == 0)
            Places(hull, "muzzle", [nose]).ForEach(place => root.AddGun(AddPlace(root, "gun", place)));

        if (root.Rockets.Count == 0)
        {
            var flank = new Vector3(bounds.max.x / 2, bounds.max.y / 3, 0);
            Places(hull, "launcher", [flank, flank.WithX(-flank.x)]).ForEach(place => root.AddRocket(AddPlace(root, "rocket", place)));
        }

        if (root.Physics is [{ Collider: BoxCollider box }, ..] && box.size == Vector3.one)
        {
            Vector3 size = bounds.size * COLLIDER_SHARE;
            box.center = bounds.center.WithY(0);
            box.size = size.WithY(MathF.Max(size.y, MIN_COLLIDER_HEIGHT));
        }

        float diameter = SHIELD_MARGIN * MathF.Max(bounds.size.x, bounds.size.z);
        view.Fit(diameter, Places(hull, "charge", [nose])[0], GetBarPlace(hull, 1), GetBarPlace(hull, -1));
    }

    /// <summary>Above all that one sees of the hull at the bar, its far wing too.</summary>
    /// <param name="hull">The ship's mesh.</param>
    /// <param name="heading">1 for a ship that looks along the field, -1 for its enemy.</param>
    private static Vector3 GetBarPlace(Mesh hull, float heading) => s_view * Vector3.up * (GetTop(hull, heading, BAR_REACH) + BAR_GAP);

    /// <summary>
    /// How far the hull reaches over its bar, as the battle's camera sees it; below 0 where the bar is higher than all masts.
    /// </summary>
    internal static float GetRise(Mesh hull, float heading, Vector3 bar) =>
        GetTop(hull, heading, float.MaxValue) - Vector3.Dot(bar, s_view * Vector3.up);

    /// <summary>How much higher the hull reaches at its bar than at rest, when it has rolled by so many degrees.</summary>
    internal static float GetRollRise(Mesh hull, float heading, float roll) =>
        MathF.Max(0, GetTop(hull, heading, BAR_REACH, roll) - GetTop(hull, heading, BAR_REACH));

    private static float GetTop(Mesh hull, float heading, float reach, float roll = 0)
    {
        var turn = Quaternion.Euler(0, 0, roll);
        Vector3 right = s_view * Vector3.right;
        Vector3 up = s_view * Vector3.up;
        float top = 0;
        foreach (Vector3 corner in hull.vertices)
        {
            Vector3 turned = turn * corner;
            var place = new Vector3(turned.x * heading, turned.y, turned.z * heading);
            if (MathF.Abs(Vector3.Dot(place, right)) < reach)
                top = MathF.Max(top, Vector3.Dot(place, up));
        }

        return top;
    }

    /// <summary>The hull without its trim, such as cables and hooks: looks don't change what hits.</summary>
    private static Bounds GetSolid(Mesh hull) =>
        Anchors(hull, "solid") is [var least, var most] ? Bounds.MinMax(least.position, most.position) : hull.bounds;

    private static List<MeshAnchor> Anchors(Mesh hull, string kind) => [.. hull.anchors.Where(anchor => anchor.kind == kind)];

    /// <summary>The foremost first, so that a single gun fires from the nose.</summary>
    private static List<Vector3> Places(Mesh hull, string kind, List<Vector3> otherwise) =>
        Anchors(hull, kind) is { Count: > 0 } anchors
            ? [.. anchors.Select(anchor => anchor.position).OrderByDescending(place => place.z)]
            : otherwise;

    private static Transform AddPlace(ShipRoot root, string name, Vector3 position)
    {
        Transform place = new SceneObject(name, root.transform) { layer = root.obj.layer }.transform;
        place.localPosition = position;
        return place;
    }

    private static void AddNozzle(ShipBehaviour behaviour, MeshAnchor nozzle)
    {
        Transform place = AddPlace(behaviour.Root, "nozzle", nozzle.position);
        place.localScale = Vector3.one * nozzle.radius;
        behaviour.Root.AddNozzle(place);
        behaviour.AddNozzle(place.Add<ShipEngine>(), place.Add<ShipBoost>());
    }
}
