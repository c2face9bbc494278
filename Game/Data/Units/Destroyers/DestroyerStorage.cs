/*
 * Stores the destroyer table with the constants of its game mode, and computes rewards and enemy
 * power from them. CalculateRewardsCount splits the number of earlier runs into full cycles and a
 * remainder, then adds up reward formulas wave by wave through GetCycleRewardsSum and
 * GetWalkthroughRewardsSum. EvaluateReward parses each formula text once, keeps the result in a
 * static cache and evaluates it with an empty variable context. GetWavePowerRange is separate from
 * this path and combines the power curves into a minimum and a maximum for one wave.
 */
using System.Collections.Concurrent;
using System.Globalization;

namespace Game.Data;

/// <summary>The destroyers, and the tuning of their mode.</summary>
[StoragePath("data/destroyer_data")]
public sealed partial class DestroyerStorage : StorageBase<DestroyerData>
{
    [Member(1)] private Constants m_constants = new();

    public static DestroyerStorage Instance => (DestroyerStorage)GetInstance<DestroyerStorage>()!;
    public static Constants Const => Instance.m_constants;
    public override StorageType StorageType => StorageType.Destroyers;
    public override int IdOffset => 10000;

    public override IStorageConstants GetConstants() => m_constants;

    /// <summary>Waves, offers and rewards of a destroyer run.</summary>
    public sealed partial class Constants : IStorageConstants
    {
        /// <summary>
        /// Replaced as text before parsing, so the parser sees a number and not a variable.
        /// </summary>
        private const string CYCLE_PLACEHOLDER = "{global_wave}";

        private static readonly MathParser s_tokenizer = new();
        /// <summary>
        /// Keyed by the text after the cycle number has been filled in, so one formula takes an
        /// entry per cycle number. Entries stay valid when the tables are loaded again, because a
        /// changed formula is a different key; none is removed.
        /// </summary>
        private static readonly ConcurrentDictionary<string, List<RpnElement>> s_parsedRewards = new();

        [Member(1)] private int m_initialDestroyer = -1;
        [Member(2)] private int m_activePassiveCount = 2;
        [Member(3)] private int m_activeDropCount = 2;
        [Member(4)] private int m_activePassiveDropCount = 2;
        [Member(5)] private int m_passiveDropCount = 2;
        [Member(6)] private float m_activeSingleTargetWeight01 = 0.5f;
        [Member(7)] private float m_activeAOEWeight01 = 0.5f;
        [Member(8)] private float m_activePassiveSingleTargetWeight01 = 0.5f;
        [Member(9)] private float m_activePassiveAOEWeight01 = 0.5f;
        [Member(10)] private int m_maxAOECount = 2;
        [Member(11)] private float m_activePassiveSingleTargetModifier = 1.05f;
        [Member(12)] private int m_modifierDropCount = 4;
        [Member(13)] private bool m_resetChargeOnRoundEnd = true;
        [Member(14)] private int m_autoModuleId = -1;
        [Member(15)] private int m_activeModuleId = -1;
        [Member(16)] private int m_passiveModuleId = -1;
        [Member(17)] private int m_protectionModuleId = -1;
        [Member(18)] private int m_destroyerExpCurrencyId = -1;
        [Member(19)] private int m_shipsExpCurrencyId = -1;
        [Member(20)] private float m_powerCoeff = 4;
        /// <summary>
        /// Set apart from the list of waves below; no code in this class keeps the two in step.
        /// </summary>
        [Serialize] private int m_waveCount = 10;
        [Member(21)] private List<WaveConfig> m_waves = [];
        /// <summary>
        /// This curve and the next are read at the wave's index plus 1, so their first wave is 1.
        /// They give the lower and upper factor on the power.
        /// </summary>
        [Member(22)] private LinearTableFunction m_minWaveToPowerFunc = new("Wave", "Power Coeff");
        [Member(23)] private LinearTableFunction m_maxWaveToPowerFunc = new("Wave", "Power Coeff");
        [Member(24)] private List<int> m_mobsPool = [];
        [Member(25)] private List<int> m_advancedMobsPool = [];
        [Member(26)] private List<int> m_bossesPool = [];
        [Member(27)] private int m_advancedMobsCount = 1;
        [Member(28)] private int m_bossDeck4ShipsWeight = 20;
        [Member(29)] private int m_bossDeck2BossesWeight = 30;
        [Member(30)] private int m_bossDeck1Boss2ShipsWeight = 50;
        /// <summary>
        /// Holds the step that each global level adds, not the total; GetWavePowerRange sums the
        /// steps from level 1 upwards.
        /// </summary>
        [Member(31)] private LinearTableFunction m_globalWavePowerShiftFunc = new("Wave", "Power Shift %");
        [Member(32)] private LinearTableFunction m_globalBossWavePowerShiftFunc = new("Wave", "Power Shift %");
        [Member(33)] private WalkthroughRewards m_baseRewards = new();
        /// <summary>
        /// One entry per run within a cycle: entry 0 holds the formulas of the first run. The same
        /// table serves every cycle, and only the number put into the formulas differs.
        /// </summary>
        [Member(34)] private List<WalkthroughRewards> m_cycleRewardsTable = [];
        /// <summary>
        /// Divides the number of runs in CalculateRewardsCount, so it must not be 0. A full cycle
        /// takes this many entries of the rewards table; Take simply stops early if there are
        /// fewer.
        /// </summary>
        [Member(35)] private int m_cycleSize = 10;
        [Member(36)] private int m_destroyerExpCoeff = 10;
        [Member(37)] private int m_shipsExpCoeff = 10;
        [Member(38)] private int m_dailyTriesCount = 2;
        [Member(39)] private float m_autoAttackChargeCoeff = 0.5f;
        [Member(40)] private List<int> m_armiesPool = [];
        [Member(41)] private float m_chanceOfAdditionalAdvancedMob;
        [Member(42)] private List<int> m_sameMobsPool = [];
        [Member(43)] private List<int> m_advancedMobsPoolForSameMobsDeck = [];
        [Member(44)] private float m_chanceOfAdditionalAdvancedMobForSameMobsDeck;
        [Member(45)] private int m_commonGenerateAlgorithmWeight;
        [Member(46)] private int m_sameMobsGenerateAlgorithmWeight;
        [Member(47)] private int m_predefinedArmyGenerateAlgorithmWeight;
        [Member(48)] private LinearTableFunction m_globalWaveToBasePowerFunc = new("Global Wave", "Base Power");

        public int InitialDestroyerId => m_initialDestroyer;
        public int ActivePassiveCount => m_activePassiveCount;
        public int ActiveDropCount => m_activeDropCount;
        public int ActivePassiveDropCount => m_activePassiveDropCount;
        public int PassiveDropCount => m_passiveDropCount;
        public float ActiveSingleTargetWeight01 => m_activeSingleTargetWeight01;
        public float ActiveAOEWeight01 => m_activeAOEWeight01;
        public float ActivePassiveSingleTargetWeight01 => m_activePassiveSingleTargetWeight01;
        public float ActivePassiveAOEWeight01 => m_activePassiveAOEWeight01;
        public int MaxAOECount => m_maxAOECount;
        public float ActivePassiveSingleTargetModifier => m_activePassiveSingleTargetModifier;
        public int ModifierDropCount => m_modifierDropCount;
        public bool ResetChargeOnRoundEnd => m_resetChargeOnRoundEnd;
        public int AutoModuleId => m_autoModuleId;
        public int ActiveModuleId => m_activeModuleId;
        public int PassiveModuleId => m_passiveModuleId;
        public int ProtectionModuleId => m_protectionModuleId;
        public int DestroyerExpCurrencyId => m_destroyerExpCurrencyId;
        public int ShipsExpCurrencyId => m_shipsExpCurrencyId;
        public float PowerCoeff => m_powerCoeff;
        public int WaveCount => m_waveCount;
        public IReadOnlyList<WaveConfig> Waves => m_waves;
        public LinearTableFunction MinWaveToPowerFunc => m_minWaveToPowerFunc;
        public LinearTableFunction MaxWaveToPowerFunc => m_maxWaveToPowerFunc;
        public IReadOnlyList<int> MobsPool => m_mobsPool;
        public IReadOnlyList<int> AdvancedMobsPool => m_advancedMobsPool;
        public IReadOnlyList<int> BossesPool => m_bossesPool;
        public int AdvancedMobsCount => m_advancedMobsCount;
        public int BossDeck4ShipsWeight => m_bossDeck4ShipsWeight;
        public int BossDeck2BossesWeight => m_bossDeck2BossesWeight;
        public int BossDeck1Boss2ShipsWeight => m_bossDeck1Boss2ShipsWeight;
        public LinearTableFunction GlobalWavePowerShiftFunc => m_globalWavePowerShiftFunc;
        public LinearTableFunction GlobalBossWavePowerShiftFunc => m_globalBossWavePowerShiftFunc;
        public WalkthroughRewards BaseRewards => m_baseRewards;
        public IReadOnlyList<WalkthroughRewards> CycleRewardsTable => m_cycleRewardsTable;
        public int CycleSize => m_cycleSize;
        public int DestroyerExpCoeff => m_destroyerExpCoeff;
        public int ShipsExpCoeff => m_shipsExpCoeff;
        public int DailyTriesCount => m_dailyTriesCount;
        /// <summary>
        /// Returns the auto-attack charge coefficient, although the property says Change.
        /// </summary>
        public float AutoAttackChangeCoeff => m_autoAttackChargeCoeff;
        public IReadOnlyList<int> ArmiesPool => m_armiesPool;
        public float ChanceOfAdditionalAdvancedMob => m_chanceOfAdditionalAdvancedMob;
        public IReadOnlyList<int> SameMobsPool => m_sameMobsPool;
        public IReadOnlyList<int> AdvancedMobsPoolForSameMobsDeck => m_advancedMobsPoolForSameMobsDeck;
        public float ChanceOfAdditionalAdvancedMobForSameMobsDeck => m_chanceOfAdditionalAdvancedMobForSameMobsDeck;
        public int CommonGenerateAlgorithmWeight => m_commonGenerateAlgorithmWeight;
        public int SameMobsGenerateAlgorithmWeight => m_sameMobsGenerateAlgorithmWeight;
        public int PredefinedArmyGenerateAlgorithmWeight => m_predefinedArmyGenerateAlgorithmWeight;
        public LinearTableFunction GlobalWaveToBasePowerFunc => m_globalWaveToBasePowerFunc;

        /// <summary>
        /// The base formulas are evaluated as cycle 0, whatever cycle the player has reached.
        /// </summary>
        public int GetBaseRewardsSum(int wavesCompleted) => GetWalkthroughRewardsSum(m_baseRewards, 0, wavesCompleted);

        /// <summary>
        /// Adds the formulas of waves 0 to wavesCompleted - 1, so the rewards need at least that
        /// many expressions, or the index throws. Zero completed waves give 0.
        /// </summary>
        public int GetWalkthroughRewardsSum(WalkthroughRewards rewards, int cycle, int wavesCompleted)
        {
            // The text becomes part of a formula and of a cache key, so it must not vary with the
            // machine's culture.
            string cycleText = cycle.ToString(CultureInfo.InvariantCulture);
            int sum = 0;
            // For cycle 2, "100+{global_wave}*10" becomes "100+2*10". Each wave is cut to a whole
            // number before it is added, so two waves worth 10.6 give 20, not 21.
            for (int wave = 0; wave < wavesCompleted; wave++)
                sum += EvaluateReward(rewards.waveExpressions[wave].Replace(CYCLE_PLACEHOLDER, cycleText));
            return sum;
        }

        /// <summary>What the first runs of a cycle add. No runs count like one.</summary>
        public int GetCycleRewardsSum(int cycle, int runs, int wavesCompleted) => runs == 0
            ? GetWalkthroughRewardsSum(m_cycleRewardsTable[0], cycle, wavesCompleted)
            : m_cycleRewardsTable.Take(runs).Sum(rewards => GetWalkthroughRewardsSum(rewards, cycle, wavesCompleted));

        /// <summary>The reward count of a run, for a player who completed <paramref name="globalWave"/> runs before.</summary>
        public int CalculateRewardsCount(int globalWave, int wavesCompleted)
        {
            // A negative count pays nothing, not even the base rewards; a count of 0 goes on and
            // gets the base rewards alone.
            if (globalWave < 0)
                return 0;

            (int cycles, int runs) = Math.DivRem(globalWave, m_cycleSize);
            // With a cycle size of 10, globalWave 45 splits into 4 cycles and 5 runs. The sum is
            // then the base, full cycles 0 and 1, twice the full cycle 2, and the first 5 runs of
            // cycle 4.
            int sum = GetBaseRewardsSum(wavesCompleted);
            for (int cycle = 0; cycle < Math.Min(cycles, 2); cycle++)
                sum += GetCycleRewardsSum(cycle, m_cycleSize, wavesCompleted);

            // Every completed cycle after the second pays like the third.
            if (cycles > 2)
                sum += (cycles - 2) * GetCycleRewardsSum(2, m_cycleSize, wavesCompleted);
            // The test for 0 is needed because GetCycleRewardsSum treats no runs as one: without
            // it, globalWave 20 would be paid for a run of cycle 2 that has not taken place. The
            // unfinished cycle uses its real number, not the cap of the third cycle.
            return runs == 0 ? sum : sum + GetCycleRewardsSum(cycles, runs, wavesCompleted);
        }

        /// <summary>
        /// The index counts from 0 and must lie within m_waves, as the wave's type selects the boss
        /// or the common shift curve.
        /// </summary>
        public (float Min, float Max) GetWavePowerRange(int globalWaveLevel, int waveIndex)
        {
            // Despite their label the shifts are factors: 0.1 means 10 %.
            LinearTableFunction shifts = m_waves[waveIndex].type == WaveType.Boss ? m_globalBossWavePowerShiftFunc
                : m_globalWavePowerShiftFunc;
            // Starts at 1 so that level 0 leaves the base power unchanged. Steps are added, not
            // compounded: 0.1 at level 1 and 0.1 at level 2 give 1.2, not 1.21.
            float shift = 1;
            for (int level = 1; level <= globalWaveLevel; level++)
                shift += shifts.Evaluate(level);

            // A shift of 1.2 on a base power of 1000 gives 1200; wave factors of 0.9 and 1.1 then
            // make the range 1080 to 1320.
            float power = shift * m_globalWaveToBasePowerFunc.Evaluate(globalWaveLevel);
            return (power * m_minWaveToPowerFunc.Evaluate(waveIndex + 1), power * m_maxWaveToPowerFunc.Evaluate(waveIndex + 1));
        }

        private static int EvaluateReward(string expression)
        {
            // Under a race GetOrAdd may parse the same text twice, but it stores one list and
            // returns that one to both callers.
            List<RpnElement> parsed = s_parsedRewards.GetOrAdd(expression, static text => Parser.ParseExpression(s_tokenizer, text));

            // Rewards have no variables; the context of the last offer must not answer for them.
            Evaluator.ClearContext();
            // The cast cuts off any fraction instead of rounding, so 12.9 counts as 12.
            return (int)Evaluator.RpnEval(parsed).NumValue;
        }
    }
}
