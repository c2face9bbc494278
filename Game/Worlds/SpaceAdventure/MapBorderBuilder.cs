namespace Game.Worlds;

/// <summary>Tells the tools of a map from which objects its outlines are made. It does nothing in the game.</summary>
public sealed class MapBorderBuilder : Component
{
    [Serialize] private NodeMapBase? m_episodeMap;
    [Serialize] private List<Transform> m_roots = [];
    [Serialize] private List<Transform> m_closedAreas = [];

    public NodeMapBase? EpisodeMap => m_episodeMap;
    public IReadOnlyList<Transform> Roots => m_roots;
    public IReadOnlyList<Transform> ClosedAreas => m_closedAreas;
}
