namespace Game.Worlds;

/// <summary>Places of a map, handed out at random.</summary>
public sealed class RandomPositionContainer : Component
{
    [Serialize] private List<Transform> m_positions = [];

    /// <summary>Otherwise each place comes once before any comes again.</summary>
    [Serialize] private bool m_canRepeat;

    private List<Transform> m_positionsPool = [];

    public int PositionsCount => m_positions.Count;
    public int NextId => RandomStatic.Next(PositionsCount);

    public Vector3 Next
    {
        get
        {
            if (m_canRepeat || m_positionsPool.Count == 0)
                return GetPositionById(NextId);

            int index = RandomStatic.Next(m_positionsPool.Count);
            Transform place = m_positionsPool[index];
            m_positionsPool.RemoveAt(index);
            return place.position;
        }
    }

    /// <summary>An id beyond the list gives its nearest place: the record may be older than the map.</summary>
    public Vector3 GetPositionById(int id) => m_positions[Math.Clamp(id, 0, PositionsCount - 1)].position;

    protected override void OnWake() => m_positionsPool = [.. m_positions];
}
