// Shell: the ship and its way.
namespace Game.Modes;

/// <summary>The round of a dreadnought.</summary>
public sealed class DreadnoughtRoute : Component, ISpaceObjectCounter
{
    [Serialize] private int m_id = -1;
    [Serialize] private List<Vector3> m_wayPoints = [];

    public int Id => m_id;
    public CounterType CounterSource => CounterType.Dreadnought;
    public int CounterId => m_id;
    public bool HasWaypoints => m_wayPoints.Count > 0;

    public void Init()
    {
    }

    public void OnExitLocation()
    {
    }
}
