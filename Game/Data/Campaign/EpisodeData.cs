/*
 * Turns the mission tree of an episode into flat lists and lookups for moving through the
 * campaign. AfterRead decodes the stored bytes into the root, and CacheMissions then walks the
 * tree: the first child at each step forms the main chain, and CacheBranches collects the rest as
 * side missions and records each mission's parent. The numbering and neighbour methods read only
 * these caches, so they depend on that walk. A tree that can't be decoded or lists a mission twice
 * leaves the episode empty.
 */
namespace Game.Data;

/// <summary>One star map of the campaign: a chain of main missions with side branches.</summary>
public sealed class EpisodeData : IStorageData, ICallbacks
{
    [Member(1)] private int m_id = -1;
    [Member(3)] private MissionTreeSimpleNode m_root = new(); // as the sources write it; the asset holds the bytes
    [Serialize] private byte[]? m_rududaedRoot;
    [Member(4)] private string m_mapScene = "";
    [Member(16)] private string m_smallIcon = "";
    [Member(17)] private int m_mineUnlockMissionId = -1;

    private readonly List<int> m_mainMissions = [];
    private readonly List<int> m_sideMissions = [];
    /// <summary>
    /// Has keys for main missions only, and none for the last of them.
    /// </summary>
    private readonly Dictionary<int, int> m_nextMainMission = [];
    /// <summary>
    /// Maps a mission, main or side, to its parent in the tree. The first main mission has no
    /// entry.
    /// </summary>
    private readonly Dictionary<int, int> m_prevMission = [];

    public int Id => m_id;
    public MissionTreeSimpleNode Root => m_root;
    public string MapScene => m_mapScene;
    public string SmallIcon => m_smallIcon;
    public int MineUnlockMissionId => m_mineUnlockMissionId;
    public string Name => TextStorage.Episodes.Item(m_id).Name;
    public string Title => TextStorage.Episodes.Item(m_id).Title;
    public IReadOnlyList<int> MainMissions => m_mainMissions;

    /// <summary>In breadth-first order.</summary>
    public IReadOnlyList<int> SideMissions => m_sideMissions;

    public int MainMissionCount => m_mainMissions.Count;

    /// <summary>How many branches of the root were dropped because it may have only one.</summary>
    public int DroppedBranches { get; private set; }

    public static EpisodeData? Get(int id) => EpisodeStorage.Instance.Get(id);

    public static bool Exist(int id) => EpisodeStorage.Instance.Contains(id);

    public int GetNumber() => EpisodeStorage.Instance.GetNumber(this);

    /// <summary>
    /// The last main mission and side missions have no entry, so they are looked up under -1, the
    /// id of an unset record.
    /// </summary>
    public MissionData? GetNextMainMission(MissionData mission) => MissionData.Get(m_nextMainMission.GetValueOrDefault(mission.Id, -1));

    public MissionData? GetPrevMission(MissionData mission) => MissionData.Get(m_prevMission.GetValueOrDefault(mission.Id, -1));

    public MissionData? GetMainMission(int index) => index >= 0 && index < MainMissionCount ? MissionData.Get(m_mainMissions[index]) : null;

    /// <summary>1-based; -1 for a side mission.</summary>
    public int GetMainMissionNumber(MissionData mission) => NumberIn(m_mainMissions, mission);

    /// <summary>1-based; -1 for a main mission.</summary>
    public int GetSideNumber(MissionData mission) => NumberIn(m_sideMissions, mission);

    public void BeforeWrite() => m_rududaedRoot = Rududa.Serialize(m_root);

    public void AfterRead()
    {
        try
        {
            if (m_rududaedRoot is { Length: > 0 })
                m_root = Rududa.Deserialize<MissionTreeSimpleNode>(m_rududaedRoot) ?? new();
        }
        catch (Exception error)
        {
            Abandon(error.Message);
        }

        // Runs after a failed read as well, when it works on the fresh root that Abandon has put
        // in place.
        CacheMissions();
    }

    void ICallbacks.AfterDeserialize() => CacheMissions();

    private void CacheMissions()
    {
        // Both read callbacks lead here, so the caches are emptied first; otherwise a second pass
        // would list the missions again.
        ClearLists();
        if (m_root.Next is not [var first, ..])
            return;

        // Adding keeps the count over repeated passes. Three branches add 2, and the next pass
        // finds one branch left and adds 0. The count has to be taken before RemoveRange shortens
        // the list.
        DroppedBranches += m_root.Next.Count - 1;
        m_root.Next.RemoveRange(1, m_root.Next.Count - 1);
        // If a node has children B and C, B continues the main chain and C is left to
        // CacheBranches.
        for (MissionTreeNode? node = first; node != null; node = node.Next.FirstOrDefault())
        {
            m_mainMissions.Add(node.MissionId);
            if (node.Next is [var next, ..])
                m_nextMainMission[node.MissionId] = next.MissionId;
        }

        CacheBranches(first);
    }

    private void CacheBranches(MissionTreeNode first)
    {
        var queue = new Queue<MissionTreeNode>([first]);
        while (queue.TryDequeue(out MissionTreeNode? node))
        {
            // Needs the finished main chain, since a mission counts as a side mission only by its
            // absence from it.
            if (!m_mainMissions.Contains(node.MissionId))
                m_sideMissions.Add(node.MissionId);

            foreach (MissionTreeNode child in node.Next)
            {
                // TryAdd fails when a mission already has a parent. The first mission never gets
                // one, so its repetition needs the separate comparison.
                if (child.MissionId == first.MissionId || !m_prevMission.TryAdd(child.MissionId, node.MissionId))
                {
                    Abandon($"mission {child.MissionId} is listed twice");
                    // Going on would refill the lists that Abandon has just cleared.
                    return;
                }

                queue.Enqueue(child);
            }
        }
    }

    private void Abandon(string reason)
    {
        KzLog.Error($"Episode {m_id} has no missions, because its tree can't be read: {reason}");
        m_root = new();
        ClearLists();
    }

    private void ClearLists()
    {
        m_mainMissions.Clear();
        m_sideMissions.Clear();
        m_nextMainMission.Clear();
        m_prevMission.Clear();
    }

    private int NumberIn(List<int> missions, MissionData mission)
    {
        // A foreign mission throws, so that -1 can only mean that a mission of this episode is not
        // in the given list.
        if (mission.EpisodeId != m_id)
            throw new ArgumentException($"Mission {mission.Id} is not of episode {m_id}", nameof(mission));

        int index = missions.IndexOf(mission.Id);
        return index < 0 ? -1 : index + 1;
    }
}
