namespace Game.Data;

/// <summary>The root of a mission tree, and what every node has: its children in order.</summary>
public class MissionTreeSimpleNode
{
    [Member(1)] private List<MissionTreeNode> m_next = [];

    public List<MissionTreeNode> Next => m_next;
}

/// <summary>A mission in its episode's tree. Along the main chain the first child continues it.</summary>
public sealed class MissionTreeNode : MissionTreeSimpleNode
{
    [Member(1)] private int m_missionId = -1;

    public int MissionId => m_missionId;
    public MissionData? MissionData => MissionData.Get(m_missionId);
}
