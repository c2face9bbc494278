/*
 * Stores the crew table together with the constants for levelling crew members. Const reads the
 * constants of the current storage instance, and from there GetRankConfig leads to the list of
 * level-up costs for a rank. Experience packs are recognised by item id, and their size is scaled
 * by a multiplier that grows with the VIP level. The CostConfig constructor that takes values
 * reads Const itself, so it needs a storage instance to be present.
 */
namespace Game.Data;

/// <summary>The crew members.</summary>
[StoragePath("data/crew_data")]
public sealed class CrewStorage : StorageBase<CrewMemberData>
{
    [Member(1)] private Constants m_constants = new();

    public static CrewStorage Instance => (CrewStorage)GetInstance<CrewStorage>()!;
    public static Constants Const => Instance.m_constants;
    public override StorageType StorageType => StorageType.Crew;

    public override IStorageConstants GetConstants() => m_constants;

    /// <summary>How the crew gains levels.</summary>
    public sealed class Constants : IStorageConstants
    {
        [Member(1)] private int m_maxLevel = 25;
        [Member(2)] private float m_powerCoeff = 0.2f;
        [Member(3)] private RankConfig m_rank1 = new();
        [Member(4)] private RankConfig m_rank2 = new();
        [Member(5)] private RankConfig m_rank3 = new();
        [Member(6)] private int m_smallExpPackId = -1;
        /// <summary>
        /// Serves as a pack id in spite of its name: it is exposed as MediumExpPackId and compared
        /// with item ids like the small and big ones.
        /// </summary>
        [Member(7)] private int m_mediumExpCurrencyId = -1;
        [Member(8)] private int m_bigExpPackId = -1;
        [Member(9)] private int m_expCurrencyId = -1;
        [Member(10)] private int m_smallExpPackSize;
        [Member(11)] private int m_mediumExpPackSize;
        [Member(12)] private int m_bigExpPackSize;
        /// <summary>
        /// A percentage, like the bonus per VIP level below; GetVIPMultiplier turns their sum into
        /// a factor.
        /// </summary>
        [Member(13)] private int m_baseExpMultiplier = 80;
        [Member(14)] private int m_vipMultiplierBonusPerLevel = 4;
        [Member(15)] private int m_twoUpgradesVipLevel = 5;
        [Member(16)] private int m_threeUpgradesVipLevel = 10;
        [Member(17)] private int m_levelsPerCycle = 25;

        public int MaxLevel => m_maxLevel;
        public float PowerCoeff => m_powerCoeff;
        public int SmallExpPackId => m_smallExpPackId;
        public int MediumExpPackId => m_mediumExpCurrencyId;
        public int BigExpPackId => m_bigExpPackId;
        public int ExpCurrencyId => m_expCurrencyId;
        public int SmallExpPackSize => m_smallExpPackSize;
        public int MediumExpPackSize => m_mediumExpPackSize;
        public int BigExpPackSize => m_bigExpPackSize;
        public int BaseExpVIPMultiplier => m_baseExpMultiplier;
        public int VipMultiplierBonusPerLevel => m_vipMultiplierBonusPerLevel;
        public int TwoUpgradesVipLevel => m_twoUpgradesVipLevel;
        public int ThreeUpgradesVipLevel => m_threeUpgradesVipLevel;
        public int LevelsPerCycle => m_levelsPerCycle;

        /// <summary>
        /// Ranks count from 1 and are not clamped: 0 or 4 gives null, which the caller has to
        /// handle.
        /// </summary>
        public RankConfig? GetRankConfig(int rank) => rank switch
        {
            1 => m_rank1,
            2 => m_rank2,
            3 => m_rank3,
            _ => null,
        };

        /// <summary>
        /// With the defaults, VIP level 0 gives 80 / 100 = 0.8 and level 5 gives (80 + 5 * 4) / 100
        /// = 1. Dividing by 100f keeps the fraction that an integer division would drop.
        /// </summary>
        public float GetVIPMultiplier(int vipLevel) => (m_baseExpMultiplier + vipLevel * m_vipMultiplierBonusPerLevel) / 100f;

        public bool IsExpPack(int itemId) => itemId == SmallExpPackId || itemId == MediumExpPackId || itemId == BigExpPackId;

        /// <summary>The experience in a pack, halves rounded to even; 0 for an item that is no pack.</summary>
        public int GetExpPackSize(int itemId, int vipLevel)
        {
            // The ids are tested from small to big, and the first match decides the size.
            int size = itemId == SmallExpPackId ? SmallExpPackSize
                : itemId == MediumExpPackId ? MediumExpPackSize
                : itemId == BigExpPackId ? BigExpPackSize
                : 0;
            // With the defaults at VIP level 3 the factor is 0.92, so a pack of 55 gives 50.6,
            // rounded to 51.
            return (int)MathF.Round(GetVIPMultiplier(vipLevel) * size);
        }

        /// <summary>The level-ups of the members of one rank.</summary>
        public sealed class RankConfig
        {
            /// <summary>
            /// GetCostConfig uses the level as a plain index, so the list needs an entry for each
            /// level that can be left; a level past its end throws.
            /// </summary>
            [Member(1)] private List<CostConfig> m_costConfigs = [new()];
            [Member(2)] private float m_boostCoeff = 0.1f; // share of the completion price that halves the time left

            public IReadOnlyList<CostConfig> CostConfigs => m_costConfigs;
            public float BoostCoeff => m_boostCoeff;

            /// <summary>The cost of leaving this level, counted from 0.</summary>
            public CostConfig GetCostConfig(int level) => m_costConfigs[level];
        }

        /// <summary>One level-up: its minutes, the experience to start it and the price of ending it at once.</summary>
        public sealed class CostConfig
        {
            [Member(1)] private int m_level = 1;
            [Member(2)] private int m_time = 1;
            [Member(3)] private int m_startCost;
            [Member(4)] private int m_completeCost;

            /// <summary>
            /// The initial list in RankConfig is built with this constructor, which does not read
            /// Const, so creating the constants does not depend on a storage instance.
            /// </summary>
            public CostConfig()
            {
            }

            public CostConfig(int level, int time, int startCost, int completeCost)
            {
                // Clamps to 1..MaxLevel: with a maximum of 25, level 0 becomes 1 and level 30
                // becomes 25. The upper limit is applied last, so it wins if the two conflict.
                m_level = Math.Min(Math.Max(level, 1), Const.MaxLevel);
                m_time = time;
                m_startCost = startCost;
                m_completeCost = completeCost;
            }

            public int Level => m_level;
            public int Time => m_time;
            public int StartCost => m_startCost;
            public int CompleteCost => m_completeCost;
        }
    }
}
