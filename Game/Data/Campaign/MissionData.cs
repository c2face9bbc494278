/*
 * Describes a campaign mission and finds its place among the episodes. The record stores only ids
 * for its episode, dialogs and hint; the episode, the texts and the mission numbers are looked up
 * in other tables on each read. Main and side numbers come from the episode, and the global number
 * adds the main missions of the episodes before it. Descriptions are found by position, so the
 * array must follow the values of the difficulty enum, and Validate lengthens one that is too
 * short.
 */
namespace Game.Data;

/// <summary>The three ways to fight a mission.</summary>
public enum MissionDifficulty { Normal = 0, Hard = 1, Veteran = 2 }

/// <summary>A mission of the campaign, with one description for each difficulty.</summary>
public sealed class MissionData : IStorageData
{
    /// <summary>
    /// Must stay above the count: static initialisers run in textual order, so the count would
    /// otherwise read a null list.
    /// </summary>
    public static readonly IReadOnlyList<MissionDifficulty> Difficulties = Enum.GetValues<MissionDifficulty>();
    public static readonly int s_missionDifficultyNum = Difficulties.Count;

    [Member(1)] private int m_id = -1;
    [Member(2)] private int m_episodeId = -1;
    /// <summary>
    /// Enum.GetValues sorts by value, so the entry at index 0 is Normal, at 1 Hard and at 2
    /// Veteran, which is what GetDescription relies on.
    /// </summary>
    [Member(3)] private MissionDescription[] m_descriptions = [.. Difficulties.Select(difficulty => new MissionDescription(difficulty))];
    [Member(4)] private int m_dialogOnVictory = -1;
    [Member(5)] private int m_dialogOnBriefing = -1;
    [Member(10)] private int m_battleSceneId = -1;
    [Member(12)] private bool m_bossMission;
    [Member(13)] private int m_hintId = -1;
    [Member(14)] private AnimatorType m_battleCameraAnimatorType;

    /// <summary>How the camera moves between waves.</summary>
    public enum AnimatorType { Base = 0, Foreground = 1 }

    public int Id => m_id;
    public int EpisodeId => m_episodeId;
    public int DialogOnVictory => m_dialogOnVictory;
    public int DialogOnBriefing => m_dialogOnBriefing;
    public int BattleSceneId => m_battleSceneId;
    public bool IsBossMission => m_bossMission;
    public int HintId => m_hintId;
    public AnimatorType BattleCameraAnimatorType => m_battleCameraAnimatorType;
    public IReadOnlyList<MissionDescription> Descriptions => m_descriptions;
    public string Name => TextStorage.Missions.Item(m_id).Name;
    public string Rules => TextStorage.Missions.Item(m_id).Rules;
    public bool IsRulesDefined => HintData.Exist(m_hintId);
    /// <summary>
    /// An id of -1 means no episode. Both numbers are then -1 too, so such a mission is neither
    /// main nor side.
    /// </summary>
    public EpisodeData? Episode => m_episodeId == -1 ? null : EpisodeData.Get(m_episodeId);
    public bool IsMain => GetMainNumber() != -1;
    public bool IsSide => GetSideNumber() != -1;

    public static MissionData? Get(int id) => MissionStorage.Instance.Get(id);

    public static bool Exist(int id) => MissionStorage.Instance.Contains(id);

    public int GetMainNumber() => Episode?.GetMainMissionNumber(this) ?? -1;

    public int GetSideNumber() => Episode?.GetSideNumber(this) ?? -1;

    /// <summary>The number counted through all episodes; -1 for a side mission or one that is not playable.</summary>
    public int GetGlobalMainNumber()
    {
        int number = GetMainNumber();
        if (number == -1)
            return -1;

        // The order of the episodes decides the result. With 10 and 12 main missions in the two
        // episodes before, a mission numbered 3 in its own gets 3 + 10 + 12 = 25.
        foreach (EpisodeData? episode in EpisodeStorage.Instance.OrderedItems)
        {
            if (episode?.Id == m_episodeId)
                return number;
            number += episode?.MainMissionCount ?? 0;
        }

        return -1;
    }

    /// <summary>
    /// The enum value is the array index, so an array shorter than the difficulties throws for the
    /// missing ones.
    /// </summary>
    public MissionDescription GetDescription(MissionDifficulty difficulty) => m_descriptions[(int)difficulty];

    public StarsConditionData GetStarsConditionData(MissionDifficulty difficulty) => GetDescription(difficulty).StarsCondition;

    /// <summary>Pads the descriptions to one for each difficulty.</summary>
    public void Validate()
    {
        while (m_descriptions.Length < s_missionDifficultyNum)
            m_descriptions = [.. m_descriptions, new()];
    }
}
