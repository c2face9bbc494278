/*
 * Holds the enemy power, rewards, entry level and starting charges of one difficulty, and resolves
 * the two reward bundle ids whenever the bundles are read.
 */
namespace Game.Data;

/// <summary>One difficulty of a challenge.</summary>
public sealed class ChallengeDescription
{
    /// <summary>
    /// ChallengeData.Validate sets this from the position in its list, whatever was stored.
    /// </summary>
    [Member(1), Key("id")] public ChallengeDifficulty Difficulty { get; set; }
    [Member(2), Key("enemyPower")] public float EnemyPower { get; set; } = 10;
    [Member(4), Key("trophyRewardBundleId")] public int TrophyRewardBundleId { get; set; } = -1;
    [Member(5), Key("raidRewardBundleId")] public int RaidRewardBundleId { get; set; } = -1;
    [Member(6), Key("expReward")] public int ExpReward { get; set; } = 10;
    [Member(7), Key("playerExpReward")] public int PlayerExpReward { get; set; } = 10;
    [Member(8), Key("requiredLevel")] public int RequiredLevel { get; set; } = 1;
    [Member(9), Key("isActive")] public bool IsActive { get; set; } = true;
    [Member(10), Key("frClr")] public string FrameColor { get; set; } = "ffffff";

    /// <summary>The percent to which active abilities are charged when the battle begins.</summary>
    [Member(11), Key("playerCharge")] public int StartPlayerCharge { get; set; }

    [Member(12), Key("enemyCharge")] public int StartEnemyCharge { get; set; }

    /// <summary>
    /// When the lookup finds nothing, a new default bundle takes its place. Callers get no null,
    /// but two such reads return different objects, so changes to one are lost.
    /// </summary>
    public ItemBundleData TrophyRewardBundle => ItemBundleData.Get(TrophyRewardBundleId) ?? new ItemBundleData();
    public ItemBundleData RaidRewardBundle => ItemBundleData.Get(RaidRewardBundleId) ?? new ItemBundleData();
}
