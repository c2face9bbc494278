/*
 * Keeps serialized lists of transforms on a ship's model and hands them out read-only, or one at a
 * time by an index that wraps round. The internal Add methods append to the same lists that the
 * properties expose, so an added place shows up there at once.
 */
namespace Game.Scene;

/// <summary>The places on a model where effects begin, and its colliders.</summary>
public sealed class ShipRoot : Component
{
    [Serialize] private List<Transform> m_activeUps = [];
    [Serialize] private List<Transform> m_boosts = [];
    [Serialize] private List<Transform> m_capacitors = [];
    [Serialize] private List<Transform> m_engines = [];
    [Serialize] private List<Transform> m_guns = [];
    [Serialize] private List<Transform> m_rockets = [];
    [Serialize] private List<ColliderEventListener> m_physics = [];

    public IReadOnlyList<Transform> ActiveUps => m_activeUps;
    public IReadOnlyList<Transform> Boosts => m_boosts;
    public IReadOnlyList<Transform> Capacitors => m_capacitors;
    public IReadOnlyList<Transform> Engines => m_engines;
    public IReadOnlyList<Transform> Guns => m_guns;
    public IReadOnlyList<Transform> Rockets => m_rockets;

    /// <summary>The first is the ship's own collider.</summary>
    public IReadOnlyList<ColliderEventListener> Physics => m_physics;

    public Transform CachedTransform => transform;

    /// <summary>Any index from 0 up lands on one of the guns.</summary>
    public Transform? GetGun(int index) => Pick(m_guns, index);

    public Transform? GetRocket(int index) => Pick(m_rockets, index);

    internal void AddGun(Transform place) => m_guns.Add(place);

    internal void AddRocket(Transform place) => m_rockets.Add(place);

    /// <summary>
    /// One place joins both lists, so engine and boost share the nozzle.
    /// </summary>
    internal void AddNozzle(Transform place)
    {
        m_engines.Add(place);
        m_boosts.Add(place);
    }

    /// <summary>
    /// With three places, index 4 gives 4 % 3 = 1, the second. An empty list must be caught first,
    /// or the remainder would divide by zero.
    /// </summary>
    private static Transform? Pick(List<Transform> places, int index) =>
        index < 0 || places.Count == 0 ? null : places[index % places.Count];
}
