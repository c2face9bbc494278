/*
 * Times the tick of ships that carry many conditions at once, and two kinds of query on the first
 * ship. Run starts a battle between two equal fleets and steps it until the round is running.
 * Measure then has Load fill the ships before anything is timed. From there on the battle itself
 * stands still, and the benchmark ticks the condition managers directly.
 */
using Tests;
using Kind = Game.Data.ConditionType;

namespace Bench;

public sealed class ConditionTickBench : IBenchmark
{
    private const string FLEET = "Dummy,Dummy,Dummy,Dummy";

    /// <summary>Longer than any run of the benchmark; so is the period of the burns, whose hits are the calculator's work.</summary>
    private const float FOREVER = 1e9f;

    /// <summary>
    /// Measure relies on this list: ZhenVirus must be in it and Stun must not, so that one query
    /// finds its kind and the other searches in vain.
    /// </summary>
    private static readonly Kind[] s_kinds =
    [
        Kind.Might, Kind.Weakness, Kind.Curse, Kind.CritBuff, Kind.DodgeDebuff, Kind.DamageResistBuff, Kind.DamageBuff, Kind.DamageDebuff,
        Kind.AutoSpeedBuff, Kind.ActiveSpeedDebuff, Kind.Silence, Kind.Provocation, Kind.AbsorbShield, Kind.HellkernShield,
        Kind.BearShield, Kind.TemplarPerk, Kind.EnergyRecharge, Kind.Ignite, Kind.ZhenVirus,
    ];

    private double m_sum;

    public string Name => "Battle: conditions";

    public void Run(Report report)
    {
        InitKzLog.UserLogsEnabled = false;
        Fleets.Install();
        var setup = BattleSetup.Parse(FLEET, FLEET);
        BattleRunner runner = BattleRunner.Start(setup.Aggressors, setup.Defenders)!;
        while (runner.Battle.Round.State != RoundState.Run)
            runner.Step();

        Measure(report, [.. runner.Battle.Battlefield.GetAllUnits()]);
        // The battle is disposed of before the tables on which it was started are dropped.
        runner.Dispose();
        BattleBench.RestoreTables();
    }

    private static void Load(Unit ship)
    {
        foreach (Kind kind in s_kinds)
        {
            // Keys and values pair up by position, so three keys need three values. The format "0"
            // writes the number out as 1000000000, where the default would give 1E+09.
            AbilityAction action = Records.Fill(Fleets.Condition(kind, 0, "10"), new
            {
                m_params = new
                {
                    m_keys = new[]
                    {
                        AbilityAction.Params.Type.ConditionDuration, AbilityAction.Params.Type.ConditionFixedTickTime,
                        AbilityAction.Params.Type.BearCritDebuffDuration,
                    },
                    m_values = Enumerable.Repeat($"{FOREVER:0}", 3),
                },
            });
            // The ship is passed as both units, so it puts the conditions on itself and no
            // opponent has to be chosen.
            ship.Conditions.Add(ConditionFactory.Create(action, ship, ship, ship.ActiveAbility!)!, ship, UnitActionCause.Buff);
        }
    }

    private void Measure(Report report, Unit[] ships)
    {
        // The twentieth condition of each ship is the debuff of the enemy's bear shields.
        Array.ForEach(ships, Load);
        ConditionManager first = ships[0].Conditions;

        report.Measure($"a tick of {ships.Length} ships with {first.Entries.Length} conditions each", () =>
        {
            foreach (Unit ship in ships)
                ship.Conditions.Tick(ConditionTickType.EveryFrame, BattleRunner.STEP);
        }, "8 µs, 0 B");
        // The comparison makes both queries run, where a logical "and" or "or" could stop after
        // the first.
        report.Measure("asking for two kinds", () => m_sum += first.Has(Kind.ZhenVirus) != first.Has(Kind.Stun) ? 1 : 0, "0 B");
        report.Measure("the damage resist", () => m_sum += first.GetParameter(UnitParam.DamageResist), "0 B");
    }
}
