/*
 * Holds what one difficulty of a mission asks and pays: armies, stamina, the recommended fleet,
 * the reward and the star conditions. All constructors end in the one that takes both a difficulty
 * and conditions, so the conditions are set whichever is used. MissionData builds one description
 * for each difficulty with the standard stars, and reads the conditions back through
 * GetStarsConditionData.
 */
namespace Game.Data;

/// <summary>One difficulty of a mission: its waves, price, reward and stars.</summary>
public sealed class MissionDescription
{
    [Member(1)] private MissionDifficulty m_difficulty;
    /// <summary>
    /// Starts with one default army, so a new description does not have an empty list.
    /// </summary>
    [Member(2)] private List<ArmyInfo> m_armies = [new()];
    [Member(3)] private MissionRewardData m_reward = new();
    [Member(4)] private int m_staminaCost = 1;
    [Member(5)] private float m_playerPower; // this and the next four: the fleet that is recommended
    [Member(6)] private int m_playerLevel = 1;
    [Member(7)] private float m_playerRank = 1;
    [Member(8)] private int m_playerMLevel = 1;
    [Member(9)] private float m_playerMRank = 1;
    [Member(10)] private int m_defeatStaminaCost = 1;
    [Member(11)] private int m_minPlayerLevel = 1;
    [Member(12)] private bool m_unknownEnemy;
    [Member(13)] private StarsConditionData m_starsConditions;

    /// <summary>
    /// Gives no star conditions at all, unlike the constructor that takes a difficulty; judging a
    /// battle against it yields 0 stars.
    /// </summary>
    public MissionDescription() : this(MissionDifficulty.Normal, new StarsConditionData())
    {
    }

    /// <summary>With the standard stars: win, lose at most two ships, lose none.</summary>
    public MissionDescription(MissionDifficulty difficulty) : this(difficulty, new StarsConditionData(
        [new WinConditionState(), new DefaultConditionState(2), new DefaultConditionState(0)],
        [ConditionTypes.Win, ConditionTypes.Default, ConditionTypes.Default]))
    {
    }

    /// <summary>
    /// Keeps the given conditions object itself, so two descriptions that are handed the same one
    /// also share its record of stars won.
    /// </summary>
    public MissionDescription(MissionDifficulty difficulty, StarsConditionData starsConditions)
    {
        m_difficulty = difficulty;
        m_starsConditions = starsConditions;
    }

    public MissionDifficulty Difficulty => m_difficulty;
    public IReadOnlyList<ArmyInfo> Armies => m_armies;
    public MissionRewardData Reward => m_reward;
    public int StaminaCost => m_staminaCost;
    public float PlayerPower => m_playerPower;
    public int PlayerLevel => m_playerLevel;
    public float PlayerRank => m_playerRank;
    public int PlayerMLevel => m_playerMLevel;
    public float PlayerMRank => m_playerMRank;
    public int DefeatStaminaCost => m_defeatStaminaCost;
    public int MinPlayerLevel { get => m_minPlayerLevel; set => m_minPlayerLevel = value; }
    public bool UnknownEnemy { get => m_unknownEnemy; set => m_unknownEnemy = value; }
    public StarsConditionData StarsCondition => m_starsConditions;
}
