/*
 * Defines the two kinds of row in an upgrade table: Config with the percentages a level adds, and
 * CostConfig with its time and price. Each can blend two rows into one for a requested level, with
 * Locate supplying the level to record and the share between them. UnitDataBase then applies the
 * parameter percentages to a unit's reference value and the power percentage to MaxPower.
 */
namespace Game.Data;

public sealed partial class UnitUpgradeData
{
    /// <summary>What an upgrade level adds, in percent of each parameter's reference value.</summary>
    public sealed class Config : ILevel
    {
        [Member(1)] private int m_level = 1;
        [Member(2)] private float m_autoAttack;
        [Member(3)] private float m_activeAttack;
        [Member(4)] private float m_passiveAttack;
        [Member(5)] private float m_health;
        [Member(6)] private float m_shield;
        [Member(7)] private float m_critChance;
        [Member(8)] private float m_critDamage;
        [Member(9)] private float m_dodge;
        [Member(10)] private float m_chargePerRound;
        [Member(11)] private float m_damageResist;
        [Member(14)] private float m_power;

        public Config()
        {
        }

        /// <summary>
        /// Levels below 1 are raised to 1, so a row built this way never carries level 0.
        /// </summary>
        public Config(int level) => m_level = Math.Max(level, 1);

        public int Level => m_level;
        /// <summary>
        /// A percentage of UnitDataBase.MaxPower, not of the unit's present power.
        /// </summary>
        public float Power => m_power;

        /// <summary>Set on the rows that <see cref="GetConfig"/> hands out.</summary>
        public CostConfig Cost { get; set; } = new();

        /// <summary>
        /// Blends each percentage by the same share: health of 10 and 20 at a share of 0.5 gives
        /// 15. Cost is not blended, so the new row starts with a default CostConfig.
        /// </summary>
        public static Config Lerp(Config lower, Config upper, int level)
        {
            (int held, float share) = Locate(lower, upper, level);
            // A percentage field added to the class must be listed here and in GetParam, or
            // blended rows will hold 0 for it and lookups will not find it.
            return new Config(held)
            {
                m_autoAttack = MathMisc.Lerp(lower.m_autoAttack, upper.m_autoAttack, share),
                m_activeAttack = MathMisc.Lerp(lower.m_activeAttack, upper.m_activeAttack, share),
                m_passiveAttack = MathMisc.Lerp(lower.m_passiveAttack, upper.m_passiveAttack, share),
                m_health = MathMisc.Lerp(lower.m_health, upper.m_health, share),
                m_shield = MathMisc.Lerp(lower.m_shield, upper.m_shield, share),
                m_critChance = MathMisc.Lerp(lower.m_critChance, upper.m_critChance, share),
                m_critDamage = MathMisc.Lerp(lower.m_critDamage, upper.m_critDamage, share),
                m_dodge = MathMisc.Lerp(lower.m_dodge, upper.m_dodge, share),
                m_chargePerRound = MathMisc.Lerp(lower.m_chargePerRound, upper.m_chargePerRound, share),
                m_damageResist = MathMisc.Lerp(lower.m_damageResist, upper.m_damageResist, share),
                m_power = MathMisc.Lerp(lower.m_power, upper.m_power, share),
            };
        }

        /// <summary>
        /// Health and MaxHealth share one percentage, as do Shield and MaxShield. Parameters
        /// without a column, such as CritDamageResist and ContextAttack, give 0 and so add nothing.
        /// </summary>
        public float GetParam(UnitParam param) => param switch
        {
            UnitParam.AutoAttack => m_autoAttack,
            UnitParam.ActiveAttack => m_activeAttack,
            UnitParam.PassiveAttack => m_passiveAttack,
            UnitParam.Health or UnitParam.MaxHealth => m_health,
            UnitParam.Shield or UnitParam.MaxShield => m_shield,
            UnitParam.CritChance => m_critChance,
            UnitParam.CritDamage => m_critDamage,
            UnitParam.DodgeChance => m_dodge,
            UnitParam.ChargePerRound => m_chargePerRound,
            UnitParam.DamageResist => m_damageResist,
            _ => 0,
        };
    }

    /// <summary>How long an upgrade level takes and what it costs.</summary>
    public sealed class CostConfig : ILevel
    {
        [Member(1)] private int m_level = 1;
        [Member(4)] private int m_timeMin = 1;
        [Member(5)] private int m_start;
        [Member(6)] private int m_speedBuff;
        [Member(7)] private int m_completeBuff;
        [Member(8)] private int m_start2;

        public CostConfig()
        {
        }

        /// <summary>
        /// Applies the same floor of 1 as Config, so rows of both kinds agree on the lowest level.
        /// </summary>
        public CostConfig(int level) => m_level = Math.Max(level, 1);

        public int Level => m_level;
        public int SpeedBuff => m_speedBuff;
        public int CompleteBuff => m_completeBuff;
        /// <summary>
        /// A negative stored time reads as 0, as do negative prices below; the two buff values are
        /// passed on as stored.
        /// </summary>
        public int TimeMin => Math.Max(m_timeMin, 0);

        /// <summary>Monocrystals on the level track, silver on the rank track.</summary>
        public int Start => Math.Max(m_start, 0);

        /// <summary>The hero's blueprints, on the rank track.</summary>
        public int Start2 => Math.Max(m_start2, 0);

        /// <summary>
        /// Locates the level in the same way as Config.Lerp, so percentages and costs blend by one
        /// rule.
        /// </summary>
        public static CostConfig Lerp(CostConfig lower, CostConfig upper, int level)
        {
            (int held, float share) = Locate(lower, upper, level);
            // Reads the properties rather than the fields, so negative times and prices become 0
            // before blending. Times of -10 and 20 at a share of 0.5 give 10, not 5.
            return new CostConfig(held)
            {
                m_timeMin = MathMisc.Lerp(lower.TimeMin, upper.TimeMin, share),
                m_start = MathMisc.Lerp(lower.Start, upper.Start, share),
                m_start2 = MathMisc.Lerp(lower.Start2, upper.Start2, share),
                m_speedBuff = MathMisc.Lerp(lower.SpeedBuff, upper.SpeedBuff, share),
                m_completeBuff = MathMisc.Lerp(lower.CompleteBuff, upper.CompleteBuff, share),
            };
        }
    }
}
