namespace Engine;

/// <summary>Questions to all live colliders. Lists are replaced, not added to; <c>layers</c> has one bit for each layer.</summary>
public static class Physics
{
    private static readonly List<Collider> s_all = [];

    /// <summary>Inside <c>OnContactBegin</c>: where the two first touched.</summary>
    public static Vector3 contactPoint { get; internal set; }

    public static IReadOnlyList<Collider> all => s_all;

    /// <summary>The nearest hit.</summary>
    public static bool Raycast(Ray ray, out RayHit hit, float distance = float.PositiveInfinity, int layers = -1)
    {
        using var hits = new Borrowed<RayHit>();
        RaycastAll(ray, distance, hits.list, layers);
        hit = hits.list.Count > 0 ? hits.list[0] : default;
        return hits.list.Count > 0;
    }

    /// <summary>Nearest first.</summary>
    public static void RaycastAll(Ray ray, float distance, List<RayHit> into, int layers = -1)
    {
        into.Clear();
        foreach (Collider collider in s_all)
        {
            if (IsOn(collider, layers) && collider.Raycast(ray, out RayHit hit, distance))
                into.Add(hit);
        }

        into.Sort(static (a, b) => (a.distance, a.collider.id).CompareTo((b.distance, b.collider.id)));
    }

    public static void InSphere(Vector3 centre, float radius, List<Collider> into, int layers = -1) =>
        Inside(Solid.Round(centre, radius), into, layers);

    public static void InBox(Bounds box, List<Collider> into, int layers = -1) =>
        Inside(Solid.Box(box.center, Quaternion.identity, box.size), into, layers);

    /// <summary>
    /// Finds the contacts of one collider now, for an answer that can't wait for the next fixed step. Not for what decides a battle.
    /// </summary>
    public static void UpdateContacts(Collider collider) => ContactWorld.Update(collider);

    internal static void Add(Collider collider) => s_all.Add(collider);

    internal static void Remove(Collider collider) => s_all.Remove(collider);

    private static bool IsOn(Collider collider, int layers) => (layers >> collider.obj.layer & 1) != 0;

    private static void Inside(in Solid volume, List<Collider> into, int layers)
    {
        into.Clear();
        foreach (Collider collider in s_all)
        {
            if (IsOn(collider, layers) && Sweep.Overlap(volume, collider.solid))
                into.Add(collider);
        }
    }
}
