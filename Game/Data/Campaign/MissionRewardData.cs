/*
 * Collects what a won mission gives: experience, item bundles for different occasions, and the
 * radar reward. Each bundle is read through a getter that first sets its limit from its drop type,
 * so the limit follows the type even after the bundle has been replaced.
 */
namespace Game.Data;

/// <summary>What a victory pays. Reading a bundle sets its limit: one pick by weight, or every entry by its chance.</summary>
public sealed class MissionRewardData
{
    [Member(1)] private int m_experience = 10;
    [Member(2)] private int m_playerExperience = 10;
    [Member(3)] private ItemBundleData m_items = new();
    [Member(4)] private ItemBundleData m_raidItems = new();
    [Member(5)] private ItemBundleData m_trophyItems = new();
    [Member(6)] private ItemBundleData m_firstTimeTrophyItems = new();
    [Member(7)] private RadarRewardData m_radarRewardData = new();
    [Member(8)] private ItemBundleData m_firstTimeNotRadarTrophies = new();
    [Member(9)] private bool m_compensateBattlepassLag;

    public int Experience { get => m_experience; set => m_experience = value; }
    public int PlayerExperience { get => m_playerExperience; set => m_playerExperience = value; }
    public RadarRewardData RadarRewardData { get => m_radarRewardData; set => m_radarRewardData = value; }
    public bool CompensateBattlepass { get => m_compensateBattlepassLag; set => m_compensateBattlepassLag = value; }
    /// <summary>
    /// The setter stores the bundle untouched; its limit is set at the next read, here and in the
    /// bundle properties below.
    /// </summary>
    public ItemBundleData Items { get => Limited(m_items); set => m_items = value; }
    public ItemBundleData RaidItems { get => Limited(m_raidItems); set => m_raidItems = value; }
    public ItemBundleData TrophyItems { get => Limited(m_trophyItems); set => m_trophyItems = value; }
    public ItemBundleData FirstTimeTrophyItems { get => Limited(m_firstTimeTrophyItems); set => m_firstTimeTrophyItems = value; }
    public ItemBundleData FirstTimeNotRadarTrophies { get => Limited(
        m_firstTimeNotRadarTrophies); set => m_firstTimeNotRadarTrophies = value; }

    private static ItemBundleData Limited(ItemBundleData bundle)
    {
        // Writes to the stored bundle, not to a copy, so a limit that a caller sets is overwritten
        // by the next read. Weight gives 1, and the other drop types give -1.
        bundle.Limit = bundle.DropType == ItemDropType.Weight ? 1 : -1;
        return bundle;
    }
}
