/*
 * Runs a sample through two fights that differ in one cast, and compares the numbers. Run calls
 * Fight for the control and then for the sample; each Fight seeds the random numbers, starts a
 * battle and lets Play cast, wait and fill m_readings. Run then pairs the two lists by position,
 * so both fights must read the same gauges in the same order. The first ship to receive the
 * condition is kept in m_carrier, and its changes are listed first.
 */
namespace Game.Battle;

/// <summary>
/// Shows what a sample does: four sparring ships fight the same short battle twice, once with the sample and once with a plain hit
/// in its place, and whatever differs is the condition's doing.
/// </summary>
public sealed class ConditionTrial
{
    private const int SEED = 1;
    /// <summary>
    /// Seconds that pass after each cast, before the next cast or reading.
    /// </summary>
    private const float PAUSE = 0.5f;
    /// <summary>
    /// Long enough to outlast a sample of 5 seconds, so that its end also shows in the totals.
    /// </summary>
    private const float FIGHT_TIME = 10;
    private const int CHANGES_TOLD = 4;

    private readonly ConditionSample m_sample;
    private readonly BattleRunner m_runner;
    private readonly (string Name, Unit Unit)[] m_ships;
    private readonly List<(string What, long Value)> m_readings = [];
    /// <summary>
    /// Stays null until a ship is given the condition, which Run reports as never admitted.
    /// </summary>
    private string? m_carrier;

    private ConditionTrial(ConditionSample sample, BattleRunner runner)
    {
        m_sample = sample;
        m_runner = runner;
        Snapshot<Unit> own = runner.Battle.Agressor.Units;
        Snapshot<Unit> other = runner.Battle.Defender.Units;
        // The first three follow the order of TrialRole, because Cast uses the role as an index.
        // The second foe has no role and is only measured.
        m_ships = [("caster", own[0]), ("ally", own[1]), ("foe", other[0]), ("second foe", other[1])];
    }

    /// <summary>Fails when an ability throws, the condition is never admitted, or nothing differs.</summary>
    public static (bool Passed, string Text) Run(ConditionSample sample)
    {
        ConditionTrial control = Fight(sample, ConditionSamples.PLAIN_HIT_ID);
        ConditionTrial trial = Fight(sample, sample.AbilityId);
        if (trial.m_runner.Battle.FailureCount > 0)
            return (false, "THROWS");

        if (trial.m_carrier == null)
            return (false, "NEVER ADMITTED");

        // Shows the trial minus the control: a foe with 880 health instead of 1000 gives "foe
        // health -120". False sorts before true, so the negated test puts the carrier's changes in
        // front, and the sort keeps the reading order otherwise.
        string[] changes =
        [
            .. from pair in trial.m_readings.Zip(control.m_readings)
               where pair.First.Value != pair.Second.Value
               orderby !pair.First.What.StartsWith(trial.m_carrier, StringComparison.Ordinal)
               select $"{pair.First.What} {pair.First.Value - pair.Second.Value:+0;-0}",
        ];
        // Without a difference, the sample's InScene text counts as its effect and the trial
        // passes; without that text as well, it fails.
        string? effect = changes.Length > 0 ? string.Join(", ", changes.Take(CHANGES_TOLD)) : sample.InScene;
        return (effect != null, $"on {trial.m_carrier}: {effect ?? "DOES NOTHING, as if no code asked for it"}");
    }

    private static ConditionTrial Fight(ConditionSample sample, int abilityId)
    {
        const int SHIP = ConditionSamples.SPARRING_MOB_ID;

        // Both fights start from the same seed, before the battle is set up. Otherwise different
        // random rolls would look like effects of the condition.
        SeededRandom.SeedAll(SEED);
        var setup = BattleSetup.Parse($"{SHIP},{SHIP}", $"{SHIP},{SHIP}");
        using BattleRunner runner = BattleRunner.Start(setup.Aggressors, setup.Defenders)!;
        var trial = new ConditionTrial(sample, runner);
        trial.Play(abilityId);
        return trial;
    }

    private void Play(int abilityId)
    {
        while (m_runner.Battle.Round.State != RoundState.Run)
            m_runner.Step();

        // Attached once the round runs but before the first cast, so admissions during the casts
        // are noted and those from the start of the battle are not.
        foreach ((string name, Unit unit) in m_ships)
            unit.Conditions.Added += (_, _, type, _) => NoteAdmission(name, type);

        CastAll(m_sample.Before);
        Cast(TrialRole.Caster, abilityId);
        // Chances and resists are read half a second after the cast, while a short condition still
        // holds. At the end of the fight they could be back to normal and show no difference.
        ReadParameters();
        CastAll(m_sample.After);
        if (m_sample.NeedsDeadlyHit)
            DealDeadlyHit();

        Pass(FIGHT_TIME);
        ReadTotals();
    }

    private void NoteAdmission(string ship, ConditionType type)
    {
        // The first admission wins, so a condition that reaches several ships is credited to the
        // one that got it first.
        if (type == ConditionSamples.ReportedType(m_sample.Kind))
            m_carrier ??= ship;
    }

    private void CastAll(IEnumerable<(TrialRole By, ConditionType Kind)> casts)
    {
        foreach ((TrialRole by, ConditionType kind) in casts)
            Cast(by, ConditionSamples.Get(kind).AbilityId);
    }

    /// <summary>Fires the ability from the ship's gun, as soon as that is free.</summary>
    private void Cast(TrialRole by, int abilityId)
    {
        BattleInstance battle = m_runner.Battle;
        Unit ship = m_ships[(int)by].Unit;
        AbilityCharge charge = ship.GetCharges(AbilityType.Auto)[0];
        // Waits for the gun to leave the activated state, but gives up waiting once the battle is
        // over, when no more steps would free it.
        while (charge.State == AbilityChargeState.Activated && !m_runner.IsFinished)
            m_runner.Step();

        // Marks the gun as busy, so that the next Cast by the same ship waits for it in turn.
        charge.State = AbilityChargeState.Activated;
        battle.PushAction(new UseAbility(battle.Round, ship, new AutoAbility(abilityId, ship.Instance.AutoModule, 0, null), 0));
        Pass(PAUSE);
    }

    /// <summary>
    /// Strikes the caster directly in the foe's name, without a cast, for samples whose condition
    /// answers a deadly hit.
    /// </summary>
    private void DealDeadlyHit()
    {
        Unit victim = m_ships[(int)TrialRole.Caster].Unit;
        Unit foe = m_ships[(int)TrialRole.Foe].Unit;
        victim.Damage(new DamageIn(foe, victim, UnitActionCause.ActiveAbility, AbilityType.Active, 0) { Damage = int.MaxValue });
    }

    private void Pass(float seconds)
    {
        // Rounds to whole steps, because a float quotient slightly below a whole number would lose
        // a step if it were cut off. Stops early when the battle ends.
        for (int steps = (int)MathF.Round(seconds / BattleRunner.STEP); steps > 0 && !m_runner.IsFinished; steps--)
            m_runner.Step();
    }

    private void ReadParameters() => Read(
        ("crit chance", unit => unit.CritChance),
        ("crit damage", unit => unit.CritDamage),
        ("dodge chance", unit => unit.DodgeChance),
        ("damage resist", unit => unit.DamageResist),
        ("crit resist", unit => unit.CritDamageResist));

    private void ReadTotals() => Read(
        ("shots", unit => unit.Stats.AutoAbility.UseCount),
        ("casts", unit => unit.Stats.ActiveAbility.UseCount),
        ("passives", unit => unit.Stats.PassiveAbility.UseCount),
        ("health", unit => unit.Health),
        ("shield", unit => unit.Shield),
        ("damage dealt", unit => unit.Stats.TotalDamage));

    /// <summary>
    /// Goes through the gauges ship by ship, which gives labels such as "foe health" and the fixed
    /// order that pairing the two fights depends on.
    /// </summary>
    private void Read(params (string What, Func<Unit, long> Of)[] gauges) =>
        m_readings.AddRange(from ship in m_ships from gauge in gauges select ($"{ship.Name} {gauge.What}", gauge.Of(ship.Unit)));
}
