using static Game.Battle.SampleAim;
using static Game.Battle.TrialRole;
using Key = Game.Data.AbilityAction.Params.Type;
using Kind = Game.Data.ConditionType;

namespace Game.Battle;

/// <summary>
/// One working example of every kind: kind, aim, duration, formula and fixed tick time. The builder makes an ability of each row;
/// start from here when a ship needs a kind for the first time.
/// </summary>
public static class ConditionSamples
{
    /// <summary>The mob that fires all samples.</summary>
    public const int MOB_ID = 5999;

    /// <summary>The mob on which trials are fought.</summary>
    public const int SPARRING_MOB_ID = 5998;

    /// <summary>The sparring ship's auto attack. A sample's ability has this id plus the number of its kind.</summary>
    public const int PLAIN_HIT_ID = 5500;

    /// <summary>Seconds between two casts, so a shorter sample is seen to end and a longer one to be refreshed.</summary>
    public const float CHARGE_TIME = 6;

    private static readonly (Key, string)[] s_bear = [(Key.BearCritDebuff, "15"), (Key.BearCritDebuffDuration, "4")];
    private static readonly (Key, string)[] s_drain = [(Key.LifeDrainHpPercent, "50")];

    public static IReadOnlyList<ConditionSample> All { get; } =
    [
        // Control. The duration of a capture is the percentage of the captor's health and shield that breaks it.
        new(Kind.Stun, Enemy, 3),
        new(Kind.StunEnergy, Enemy, 4),
        new(Kind.StunActiveAbility, Enemy, 5),
        new(Kind.Silence, Enemy, 4),
        new(Kind.Provocation, OtherAllies, 4),
        new(Kind.Capture, Enemy, 20),
        new(Kind.ObjectNY18SlowCharge, Enemy, 8, "60"),
        new(Kind.PlagueSlowCharge, Enemy, 8, "60"),
        new(Kind.Stealing, Enemy, 3) { Before = [(Foe, Kind.Might)], After = [(Caster, Kind.StealingTrigger)] },
        new(Kind.StealingTrigger, Self, 0) { Before = [(Foe, Kind.Might), (Caster, Kind.Stealing)] },

        // Protection.
        new(Kind.Invulnerability, Self, 3),
        new(Kind.TeutonicShield, Self, 3),
        new(Kind.ValentineShield, Self, 3),
        new(Kind.EnergyField, Self, 3),
        new(Kind.Invisibility, Self, 3),
        new(Kind.MissileDefence, Self, 5) { InScene = "shoots down missiles, which only the scene has" },
        new(Kind.ObjectNY18NoDebuff, Self, 5) { After = [(Foe, Kind.Curse)] },
        new(Kind.ZealotNoEnergyDebuff, Self, 5, "20"),
        new(Kind.ZealotNoDebuff, Self, 1) { Before = [(Foe, Kind.Curse)] },
        new(Kind.IgnoreZealot, Enemy, 5) { After = [(Caster, Kind.Curse), (Foe, Kind.ZealotNoDebuff)] },
        new(Kind.BlockVirusRemove, Enemy, 5) { After = [(Caster, Kind.CutterVirus), (Foe, Kind.ZealotNoDebuff)] },
        new(Kind.BlockConditionRemove, Enemy, 5)
        {
            Parameters = [(Key.BlockedCondition, $"{(int)Kind.Curse}")],
            After = [(Caster, Kind.Curse), (Foe, Kind.ZealotNoDebuff)],
        },

        // Flat amounts.
        new(Kind.Might, Self, 5, "[atk]*0.5"),
        new(Kind.MightActive, Self, 5, "[atk]"),
        new(Kind.Rage, Self, 8, "[atk]*0.2"),
        new(Kind.Weakness, Enemy, 5, "[atk]*0.5"),
        new(Kind.WeaknessActive, Enemy, 5, "[atk]"),
        new(Kind.Curse, Enemy, 5, "[atk]*0.5"),
        new(Kind.HealBuff, Self, 5, "[atk]"),
        new(Kind.HealDebuff, Enemy, 5, "[atk]"),

        // Points and percentages.
        new(Kind.CritBuff, Self, 5, "30"),
        new(Kind.CritDebuff, Enemy, 5, "10"),
        new(Kind.BearCritDebuff, Self, 5, "30") { Given = Kind.BearShield, Parameters = s_bear },
        new(Kind.CritDamageBuff, Self, 8, "20"),
        new(Kind.CritDamageDebuff, Enemy, 5, "30"),
        new(Kind.CritDamageResistBuff, Self, 5, "70"),
        new(Kind.CritDamageResistDebuff, Enemy, 5, "130"),
        new(Kind.DodgeBuff, Self, 5, "30"),
        new(Kind.DodgeDebuff, Enemy, 5, "10"),
        new(Kind.DamageResistBuff, Self, 5, "25"),
        new(Kind.DamageResistDebuff, Enemy, 5, "25"),
        new(Kind.DamageBuff, Self, 8, "30"),
        new(Kind.DamageBuffActive, Self, 8, "30"),
        new(Kind.DamageBuffAuto, Self, 8, "30"),
        new(Kind.DamageDebuff, AllEnemies, 5, "30"),

        // Fractions and factors.
        new(Kind.AutoSpeedBuff, Self, 8, "0.5"),
        new(Kind.AutoSpeedDebuff, Enemy, 8, "0.5"),
        new(Kind.ActiveSpeedBuff, Self, 10, "0.5"),
        new(Kind.ActiveSpeedDebuff, Enemy, 8, "0.5"),
        new(Kind.PassiveSpeedBuff, Self, 8, "0.5"),
        new(Kind.PassiveSpeedDebuff, Enemy, 8, "0.5"),
        new(Kind.CritChanceMultiplierForTargetDebuff, Enemy, 5, "3"),
        new(Kind.IncreaseDamageWithoutChangeChargeEffect, Enemy, 1) { Parameters = [(Key.IncreaseDamageCoefficient, "2")] },

        // Burns: the formula is the damage of the whole duration.
        new(Kind.Ignite, Enemy, 5, "[atk]*3", 1),
        new(Kind.IgniteSupportMultiple, Enemy, 5, "[atk]*3", 1),
        new(Kind.IgniteAndBlockPassive, Enemy, 5, "[atk]*3", 1),
        new(Kind.TitanIgnite, Enemy, 5, "[atk]*3", 0.5f),
        new(Kind.GraniteIgnite, Enemy, 5, "[atk]*3", 0.5f),
        new(Kind.IgniteBuff, Self, 5, "50") { After = [(Caster, Kind.Ignite)] },
        new(Kind.IgniteIncreaseDurationBuff, Self, 5, "2.5") { After = [(Caster, Kind.IgniteAndBlockPassive)] },
        new(Kind.IgniteIncreaseDebuff, Enemy, 8, "50")
            { Parameters = [(Key.ConditionAbsoluteValue, "3")], After = [(Caster, Kind.Ignite)] },
        new(Kind.IgniteIncreaseDurationDebuff, Enemy, 5, "3") { After = [(Caster, Kind.Ignite)] },

        // Viruses. They spread only from a ship with a passive ability; the rest of their strength comes from virus ships in the fleet.
        new(Kind.LynxVirus, Enemy, 5, "[atk]*2", 1) { Parameters = [(Key.LynxIgniteChance, "50"), (Key.LynxInfectDamage, "[atk]*0.5")] },
        new(Kind.ZhenVirus, Enemy, 5, "[atk]*2", 1) { Parameters = [(Key.ZhenIgniteChance, "50")] },
        new(Kind.KrisVirus, Enemy, 5, "[atk]*2", 1) { Parameters = [(Key.KrisVirusChance, "50"), (Key.KrisDeathDamage, "[atk]")] },
        new(Kind.CutterVirus, Enemy, 5, "[atk]*2", 1),
        new(Kind.StilettoVirus, Enemy, 5, "[atk]*4", 1) { Parameters = [(Key.StilettoDamageDelay, "2")] },
        new(Kind.PlagueVirus, AllEnemies, 5, "0", 1) { After = [(Caster, Kind.PlagueLifeDrain)] },

        // Shields.
        new(Kind.AbsorbShield, Self, 5, "[atk]*5"),
        new(Kind.HellkernShield, Self, 5, "[atk]*8"),
        new(Kind.ObjectNY18Shield, Self, 5, "[atk]*5"),
        new(Kind.ReflectionShield, Self, 5, "[atk]*4"),
        new(Kind.BearShield, Self, 5, "30") { Parameters = s_bear },
        new(Kind.RaptorShield, Self, 10, "95"),
        new(Kind.ZealotShield, Self, 5, "20"),
        new(Kind.ShieldDebuff, Enemy, 5, "50") { After = [(Foe, Kind.AbsorbShield)] },
        new(Kind.ScimitarShield, Self, 5, "40")
        {
            Parameters = [(Key.ScimitarShieldDamage, "60"), (Key.ScimitarBossCoeff, "0.5")],
            InScene = "weakens shots that fly through, which only the scene has",
        },

        // Healing.
        new(Kind.HealthRegen, Self, 5, "[atk]*4", 1) { Parameters = [(Key.RemoveConditionOnDeath, "1")] },
        new(Kind.ShieldRegen, Self, 5, "[atk]*4", 1),
        new(Kind.HealthShieldRegen, Self, 5, "[atk]*4", 1),
        new(Kind.DamageToHeal, Self, 3, "50"),
        new(Kind.HonorDamageToHeal, Self, 30, "50") { Parameters = [(Key.HonorShieldTimeLeft, "3")] },

        // Perks. A phoenix perk hands its duration to each phoenix; the formula of a recharge is the id of its record.
        new(Kind.Phoenix, Self, 3, "[atk]*5"),
        new(Kind.PhoenixPerk, Self, 3, "[maxhp]") { NeedsDeadlyHit = true },
        new(Kind.TemplarPerk, Self, 600, "0.5") { Parameters = [(Key.TemplarAliveTime, "4")], NeedsDeadlyHit = true },
        new(Kind.GrizzlyBuff, Self, 0, "[atk]") { Parameters = [(Key.GrizzlyExtraRepeatCount, "1")] },
        new(Kind.EnergyRecharge, Self, 600, "1") { InScene = "sets the size of a grenade salvo, which only the scene has" },
        new(Kind.NyxDebuff, Enemy, 8)
        {
            Parameters = [(Key.NyxDebuffFreezeDuration, "3"), (Key.NyxDebuffStunChance, "0.5"), (Key.NyxDebuffStunDuration, "1")],
            After = [(Ally, Kind.DamageDebuff)],
        },

        // Rays. The formula of a void ray is its damage per tick before it grows.
        new(Kind.LifeDrain, Enemy, 5, "[atk]*3", 0.5f) { Parameters = s_drain },
        new(Kind.AxePassiveRay, Enemy, 5, "[atk]*3", 0.5f) { Parameters = s_drain },
        new(Kind.PlagueLifeDrain, Enemy, 4, "[atk]*2", 1) { Parameters = s_drain },
        new(Kind.VoidRay, Enemy, 5, "[atk]*0.2", 0.5f)
        {
            Parameters = [(Key.VoidRayDamagePerTick, "[atk]*0.1"), (Key.VoidRayMaxDamage, "[atk]*0.8")],
        },

        // Retaliation.
        new(Kind.Punishment, Enemy, 8, "[atk]*2"),
        new(Kind.DamageOnActiveCast, Enemy, 8, "[atk]*2"),
        new(Kind.ReturnDamageOnFreeze, Self, 5) { Parameters = [(Key.OnFreezeDamage, "[atk]*2")], After = [(Foe, Kind.DamageDebuff)] },
    ];

    public static ConditionSample Get(Kind kind) => All.First(sample => sample.Kind == kind);

    /// <summary>The type under which a manager holds a kind.</summary>
    public static Kind ReportedType(Kind kind) => kind == Kind.AxePassiveRay ? Kind.LifeDrain : kind;
}
