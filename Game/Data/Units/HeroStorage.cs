/*
 * Holds the table of collectable ships together with the constants that price and limit their
 * growth. Code reaches the constants through Const, which goes through Instance on each read.
 * Experience per level comes from the inverse of the experience-to-level table, blueprint prices
 * from a list of steps per rank, and silver prices from a table over fractional ranks. Ranks count
 * from 1 and steps from 0. The price methods answer UNREACHABLE where a step, a rank or the
 * inverse table does not exist, and the sums saturate so that this value survives addition.
 */
namespace Game.Data;

/// <summary>The collectable ships, and the growth rules that hold for every unit.</summary>
[StoragePath("data/hero_data")]
public sealed class HeroStorage : StorageBase<HeroData>
{
    [Member(1)] private Constants m_constants = new();

    public static HeroStorage Instance => (HeroStorage)GetInstance<HeroStorage>()!;
    public static Constants Const => Instance.m_constants;
    public override StorageType StorageType => StorageType.Heroes;
    /// <summary>
    /// Auto modules use the same offset, so an id only has a meaning together with the table it
    /// belongs to.
    /// </summary>
    public override int IdOffset => 10000;

    public override IStorageConstants GetConstants() => m_constants;

    /// <summary>Growth, prices, classification and animation sets.</summary>
    public sealed class Constants : IStorageConstants
    {
        /// <summary>The price of what must not be bought, and the experience of a level that can't be reached.</summary>
        public const int UNREACHABLE = int.MaxValue;

        [Member(5)] private int m_baseCritDamage = 150;
        [Member(7)] private int m_maxDodgeChance = 25;
        [Member(10)] private List<int> m_initialHeroes = [];
        /// <summary>
        /// Maps experience to level, so the experience of a level has to be read from its inverse.
        /// </summary>
        [Member(16)] private LinearTableFunction m_expToLevel = new("Experience", "Level");
        /// <summary>
        /// A whole percentage: 15 is handed out as 0.15 by ShieldRegenOnRoundChange.
        /// </summary>
        [Member(19)] private int m_shieldRegenOnRoundChange = 15;
        [Member(21)] private float m_chargeRegenPerDamage = 0.05f;
        [Member(22)] private float m_chargeRegenPerTakenDamage = 0.8f;
        [Member(23)] private float m_maxChargeRegenPerDamage = 0.25f;
        [Member(24)] private float m_maxChargeRegenPerTakenDamage = 0.25f;
        [Member(25)] private int m_chargeRegenPerKill = 2;
        [Member(26)] private HeroRoleContainer m_roles = new();
        [Member(27)] private ChargeAnimationSetContainer m_chargeAnims = new();
        [Member(28)] private int m_frgtChargeAnimId = -1;
        [Member(29)] private int m_fghtrChargeAnimId = -1;
        [Member(30)] private int m_intrsptrChargeAnimId = -1;
        [Member(31)] private float m_unitLevelK = 0.1f;
        [Member(32)] private float m_unitRankK = 0.5f;
        [Member(33)] private float m_moduleLevelK = 0.1f;
        [Member(34)] private float m_moduleRankK = 0.1f;
        [Member(35)] private float m_unitPowerK = 1;
        [Member(36)] private int m_passiveAvailableLevel = 8;
        [Member(37)] private HeroTierContainer m_tiers = new();
        [Member(38)] private HeroFactionContainer m_factions = new();
        [Member(40)] private LinearTableFunction m_rankToBlueprintForTicketCount = new("Rank", "Count");
        /// <summary>
        /// The entry for a rank sits at index rank - 1, and the length of this array sets the
        /// highest rank that has steps.
        /// </summary>
        [Member(41)] private RankUpgrades[] m_rankUpgrades = [new(), new(), new(), new(), new()];
        [Member(42)] private LinearTableFunction m_rankToSilverCost = new("Rank", "Silver");
        [Member(43)] private HeroTagContainer m_tags = new();
        [Member(44)] private int m_maxLevel = 100;
        [Member(45)] private IdleAnimationSetContainer m_idleAnims = new();
        [Member(46)] private int m_phantomId = 15155;
        [Member(48)] private int m_phantomMobId = 15155;
        [Member(49)] private int m_destroyerChargeAnimId = -1;

        /// <summary>
        /// Remembers that the table had no inverse. Once true it stays true for the life of this
        /// object, because GetExpForLevel then takes null without asking the table and sets the
        /// flag again.
        /// </summary>
        private bool m_expTableIsBroken;

        public int CritDamage => m_baseCritDamage;
        public int MaxDodgeChance => m_maxDodgeChance;
        public IReadOnlyList<int> InitialHeroes => m_initialHeroes;
        public LinearTableFunction ExpToLevel => m_expToLevel;
        public float ChargeRegenPerDamage => m_chargeRegenPerDamage;
        public float ChargeRegenPerTakenDamage => m_chargeRegenPerTakenDamage;
        public float MaxChargeRegenPerDamage => m_maxChargeRegenPerDamage;
        public float MaxChargeRegenPerTakenDamage => m_maxChargeRegenPerTakenDamage;
        public HeroRoleContainer Roles => m_roles;
        public ChargeAnimationSetContainer ChargeAnims => m_chargeAnims;
        public float UnitLevelK => m_unitLevelK;
        public float UnitRankK => m_unitRankK;
        public float ModuleLevelK => m_moduleLevelK;
        public float ModuleRankK => m_moduleRankK;
        public float UnitPowerK => m_unitPowerK;
        public int PassiveAvailableLevel => m_passiveAvailableLevel;
        public HeroTierContainer Tiers => m_tiers;
        public HeroFactionContainer Factions => m_factions;
        public LinearTableFunction RankToBlueprintForTicketCount => m_rankToBlueprintForTicketCount;
        public RankUpgrades[] AllRankUpgrades => m_rankUpgrades;
        public LinearTableFunction RankToSilverCost => m_rankToSilverCost;
        public HeroTagContainer Tags => m_tags;
        public int MaxLevel => m_maxLevel;
        public IdleAnimationSetContainer IdleAnims => m_idleAnims;
        public int PhantomId => m_phantomId;
        public int PhantomMobId => m_phantomMobId;
        public float ChargeRegenPerKill => m_chargeRegenPerKill;

        /// <summary>The share of the shield, 0 to 1, that returns between waves.</summary>
        public float ShieldRegenOnRoundChange => m_shieldRegenOnRoundChange / 100f;

        /// <summary>The experience of this one level.</summary>
        public int GetExpForLevel(int level)
        {
            ArgumentOutOfRangeException.ThrowIfLessThan(level, 1);

            // The table reports that it has no inverse each time it is asked, and ship cards ask every frame.
            LinearTableFunction? levelToExp = m_expTableIsBroken ? null : m_expToLevel.CachedInverse;
            m_expTableIsBroken = levelToExp == null;
            // Without an inverse, every level costs UNREACHABLE instead of raising an error.
            return levelToExp?.EvaluateAndRoundToInt(level) ?? UNREACHABLE;
        }

        public int GetTotalExpForLevel(int level)
        {
            ArgumentOutOfRangeException.ThrowIfLessThan(level, 1);
            // A long keeps the sum from wrapping round. With a broken table, level 2 adds
            // 2147483647 twice to 4294967294, which is then cut back to int.MaxValue, the same
            // value as UNREACHABLE.
            long total = 0;
            for (int i = 1; i <= level; i++)
                total += GetExpForLevel(i);
            return int.CreateSaturating(total);
        }

        /// <summary>How many steps lead to this rank; 0 for a rank that does not exist.</summary>
        public int GetUpgradeCountForRank(int rank) => rank >= 1 && rank <= m_rankUpgrades.Length ? m_rankUpgrades[rank - 1].Count : 0;

        /// <summary>
        /// The step check also covers ranks that do not exist: their count is 0, so no step passes
        /// and the array is not indexed.
        /// </summary>
        public int GetBlueprintsForRankUpgrade(int rank, int step) =>
            step >= 0 && step < GetUpgradeCountForRank(rank) ? m_rankUpgrades[rank - 1][step] : UNREACHABLE;

        /// <summary>All steps up to and including those of this rank.</summary>
        public int GetBlueprintsToMakeShip(int rank)
        {
            int steps = GetUpgradeCountForRank(rank);
            // A rank without steps can't be reached, and this check also ends the call for ranks
            // below 1 or beyond the array.
            if (steps == 0)
                return UNREACHABLE;

            // Recursion adds the ranks below, down to rank 1. With steps of 10 for rank 1 and 5
            // and 5 for rank 2, rank 2 gives 10 + 10 = 20. If a lower rank has no steps, its
            // UNREACHABLE enters the long sum and, with prices of zero or more, comes out as
            // int.MaxValue again.
            long total = rank > 1 ? GetBlueprintsToMakeShip(rank - 1) : 0;
            for (int step = 0; step < steps; step++)
                total += GetBlueprintsForRankUpgrade(rank, step);
            return int.CreateSaturating(total);
        }

        /// <summary>The silver of the next step. The table runs over fractional ranks.</summary>
        public int GetSilverForRankUpgrade(int currentRank, int currentUpgradeCount)
        {
            // The steps belong to the rank being worked towards, hence the + 1. From rank 2 with 1
            // of 4 steps done, the next step is read at 2 + 2 / 4 = 2.5, and the last step at
            // exactly 3. The 1f forces a division in floating point; whole numbers would drop the
            // fraction.
            int steps = GetUpgradeCountForRank(currentRank + 1);
            return steps == 0 ? UNREACHABLE : m_rankToSilverCost.EvaluateAndRoundToInt(currentRank + (currentUpgradeCount + 1f) / steps);
        }

        /// <summary>
        /// Reads the price of the last step towards the rank, which is the table's value at the
        /// rank itself: rank 3 with 4 steps gives 2 + 4 / 4 = 3. Rank 1 uses its first step
        /// instead, so 5 steps give 0.2. A higher rank without steps passes a count of -1, but
        /// UNREACHABLE is returned before that count is used.
        /// </summary>
        public int GetSilverToMakeShip(int rank) => GetSilverForRankUpgrade(rank - 1, rank >= 2 ? GetUpgradeCountForRank(rank) - 1 : 0);

        public int GetBlueprintsCountForTicketForRank(int rank) => m_rankToBlueprintForTicketCount.EvaluateAndRoundToInt(rank);

        /// <summary>
        /// A class without a case here is looked up under the invalid id, and the result may be
        /// null, so callers need to handle a missing set. A new class needs both an id field and a
        /// case.
        /// </summary>
        public ChargeAnimationSet? GetAnimationSetByClass(UnitClass unitClass) => m_chargeAnims.Get(unitClass switch
        {
            UnitClass.Interceptor => m_intrsptrChargeAnimId,
            UnitClass.Fighter => m_fghtrChargeAnimId,
            UnitClass.Frigate => m_frgtChargeAnimId,
            UnitClass.Destroyer => m_destroyerChargeAnimId,
            _ => Entity.s_invalidId,
        });

        /// <summary>The blueprints that each step towards one rank costs.</summary>
        public sealed class RankUpgrades
        {
            [Member(1)] private List<int> m_blueprints = [];

            public int Count => m_blueprints.Count;

            /// <summary>
            /// Does no check of its own and throws for a step outside the list;
            /// GetBlueprintsForRankUpgrade tests the range first.
            /// </summary>
            public int this[int step] { get => m_blueprints[step]; set => m_blueprints[step] = value; }

            public void Add(int blueprints) => m_blueprints.Add(blueprints);

            /// <summary>
            /// Later steps move down by one, so their indexes and the fractional ranks at which
            /// their silver is read change too.
            /// </summary>
            public void RemoveAt(int step) => m_blueprints.RemoveAt(step);
        }
    }
}
