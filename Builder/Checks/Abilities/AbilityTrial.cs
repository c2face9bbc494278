/*
 * Plays a short headless battle in steps and notes casts, condition spans and amounts, from which
 * the static methods answer the checks. Each trial makes itself the current battle host before the
 * battle starts, so that the battle's units come from CreateUnit as witnesses that report back to
 * it. A static method builds a trial, casts or waits, lets time pass and then reads the notes. The
 * current host is shared state: a trial must be disposed before another host is needed, and nested
 * trials in reverse order.
 */
namespace Builder;

/// <summary>
/// What a battle on the bare rules shows of an ability's times and amounts. Its ship uses it among sparring ships that do nothing; one that
/// no ship has, such as a pick of the Longwick, is lent to a sparring ship.
/// </summary>
internal sealed partial class AbilityTrial : BattleHost, IDisposable
{
    /// <summary>
    /// Written as id@level; a comma parts the ships of a wave and a slash parts the waves.
    /// </summary>
    private const string SPARRING = "5998@60", FOES = $"{SPARRING},{SPARRING}";
    private const int LEVEL = 30;
    private const float LONGEST_CONDITION = 12, LONGEST_ANSWER = 5, ARMING_TIME = 6;

    /// <summary>
    /// Field initializers run before the constructor's body, so this still holds the host that was
    /// current before the trial.
    /// </summary>
    private readonly BattleHost m_before = Current;
    private readonly BattleRunner m_runner;
    private readonly List<(AbilityBase Ability, double Time)> m_casts = [];
    /// <summary>
    /// Conditions that have begun but not ended. One that outlasts the trial stays here and yields
    /// no duration.
    /// </summary>
    private readonly List<(Unit Target, ConditionType Type, double Time)> m_begun = [];
    private readonly SortedSet<double> m_durations = [];
    private readonly AbilityModifiers? m_modifiers;

    /// <summary>
    /// The order matters: the host must be in place before the runner starts, or the units would
    /// not be witnesses, and the seed is set first so that each trial draws the same chances. All
    /// features are switched off before the wanted ones are switched on; 0 leaves them all off.
    /// </summary>
    private AbilityTrial(UnitDataBase? ship, string waves, RoundFeatures enabled, AbilityModifiers? modifiers = null)
    {
        m_modifiers = modifiers;
        Current = this;
        SeededRandom.SeedAll(1);
        var setup = BattleSetup.Parse($"{(ship is null ? SPARRING : $"{ship.Id}@{LEVEL}")},{SPARRING},{SPARRING}", waves);
        m_runner = BattleRunner.Start(setup.Aggressors, setup.Defenders)!;
        m_runner.Battle.Round.SetEnabled(RoundFeatures.AllEnabled, false);
        m_runner.Battle.Round.SetEnabled(enabled, true);
        WaitForWave();
    }

    private Unit Ship => m_runner.Battle.Agressor.Units[0];
    private Unit Foe => m_runner.Battle.Defender.Units[0];

    /// <summary>The seconds between two casts of a passive ability; null when it comes only once.</summary>
    public static double? FindInterval(UnitDataBase ship, IAbilityData passive)
    {
        using var trial = new AbilityTrial(ship, FOES, RoundFeatures.AgressorPassive);
        // With a first charge of 4 s and a charge of 12 s, 28 s pass. Casts near 4 s and 16 s
        // already give an interval, should the one near 28 s come too late.
        trial.Pass(passive.FirstChargeTime + 2 * passive.ChargeTime);
        double[] times = [.. trial.m_casts.Where(cast => cast.Ability.Id == passive.Id).Select(cast => cast.Time)];
        // The last two casts are compared, so that the first charge, which may differ, does not
        // count.
        return times.Length > 1 ? times[^1] - times[^2] : null;
    }

    /// <summary>How long each condition lasts that the ability brings, be it by a cast or when its ship is about to fall.</summary>
    public static IReadOnlyCollection<double> FindDurations(UnitDataBase? ship, IAbilityData ability)
    {
        using var trial = new AbilityTrial(ship, FOES, RoundFeatures.AgressorPassive);
        trial.Cast(ability);
        trial.Pass(LONGEST_CONDITION);
        // The hit comes only after the cast's conditions had time to run out, and brings those
        // that answer a deadly blow.
        trial.DealDeadlyHit(trial.Ship);
        trial.Pass(LONGEST_ANSWER);
        return trial.m_durations;
    }

    /// <summary>Whether a ship that outlives a deadly hit does so again in the next wave.</summary>
    public static bool SurvivesInEachWave(UnitDataBase ship)
    {
        using var trial = new AbilityTrial(ship, $"{FOES}/{FOES}", RoundFeatures.AgressorPassive);
        trial.Pass(ARMING_TIME);
        trial.DealDeadlyHit(trial.Ship);
        trial.Pass(LONGEST_ANSWER);
        // The first wave must fall for the second to come.
        foreach (Unit foe in trial.m_runner.Battle.Defender.Units)
            trial.DealDeadlyHit(foe);
        // WaitForWave returns at once while the round is still running, so the round first gets a
        // second to notice that the foes are gone.
        trial.Pass(1);
        trial.WaitForWave();
        trial.Pass(ARMING_TIME);
        trial.DealDeadlyHit(trial.Ship);
        // A ship that fell to the first hit is dead here too, and so gives false.
        return !trial.Ship.IsDead;
    }

    public override Unit CreateUnit(IUnitInstance instance)
    {
        var unit = new Witness(instance, this);
        unit.Damaged += OnDamaged;
        unit.Killed += OnDamaged;
        unit.Conditions.Added += OnConditionAdded;
        unit.Conditions.Removed += OnConditionRemoved;
        return unit;
    }

    public void Dispose()
    {
        m_runner.Dispose();
        Current = m_before;
    }

    private void OnConditionAdded(Unit target, Unit caster, ConditionType type, UnitActionCause cause)
    {
        m_begun.Add((target, type, m_runner.Elapsed));
        m_amounts.AddRange(AmountOf(target.Conditions.Get(type)));
    }

    private void OnConditionRemoved(Unit target, ConditionType type, UnitActionCause cause)
    {
        // The oldest open entry of that type on that ship is closed: begun at 2 s and again at 3
        // s, a removal at 8 s counts 6 s.
        int begin = m_begun.FindIndex(entry => entry.Target == target && entry.Type == type);
        if (begin < 0)
            return;

        double seconds = m_runner.Elapsed - m_begun[begin].Time;
        // Rounding lets the set merge spans that differ by a step or so: 5.97 and 6.02 both become
        // 6. The total below keeps the exact seconds.
        m_durations.Add(Math.Round(seconds, 1));
        Total(target, $"{type}", seconds);
        m_begun.RemoveAt(begin);
    }

    /// <summary>
    /// With modifiers the ship's own ability is passed over, since it would lack them, and a new
    /// one is built. Without them a new one is built only when the ship has none for this data.
    /// </summary>
    private AbilityBase FindAbility(IAbilityData data) => (m_modifiers == null ? Ship.GetAbility(data) : null)
        ?? (data is PassiveAbilityData
            ? new PassiveAbility(data.Id, Ship.Instance.PassiveModule, 0, m_modifiers)
            : new ActiveAbility(data.Id, Ship.Instance.ActiveModule, 0, m_modifiers));

    private void Cast(IAbilityData data)
    {
        // It answers by itself.
        if (data is PassiveAbilityData { EventType: not UnitEventType.None })
            return;

        AbilityBase ability = FindAbility(data);
        // Marked by hand, so that the use need not wait for the charge to fill.
        Ship.GetCharge(ability)!.State = AbilityChargeState.Activated;
        m_runner.Battle.PushAction(new UseAbility(m_runner.Battle.Round, Ship, ability, ability.Index));
    }

    private void DealDeadlyHit(Unit victim)
    {
        Unit giver = victim.Side == BattleSide.Agressor ? Foe : Ship;
        // OnDamaged leaves a hit of this size out of the amounts.
        victim.Damage(new DamageIn(giver, victim, UnitActionCause.ActiveAbility, AbilityType.Active, 0) { Damage = int.MaxValue });
    }

    private void WaitForWave()
    {
        while (m_runner.Battle.Round.State != RoundState.Run)
            m_runner.Step();
    }

    private void Pass(float seconds)
    {
        // The end is fixed once, and steps are whole, so slightly more time may pass than asked;
        // less passes when the battle finishes first.
        for (double end = m_runner.Elapsed + seconds; m_runner.Elapsed < end && !m_runner.IsFinished;)
            m_runner.Step();
    }

    private sealed class Witness(IUnitInstance instance, AbilityTrial trial) : HeadlessUnit(instance)
    {
        public override void OnUseAbility(AbilityBase usedAbility)
        {
            trial.m_casts.Add((usedAbility, trial.m_runner.Elapsed));
            base.OnUseAbility(usedAbility);
        }

        protected override void OnHeal(HealOut healOut)
        {
            trial.Count(this, "repair", healOut.In.Value);
            base.OnHeal(healOut);
        }

        protected override void OnRecoverShield(RecoverShieldOut recoverShieldOut)
        {
            trial.Count(this, "repair", recoverShieldOut.In.Value);
            base.OnRecoverShield(recoverShieldOut);
        }
    }
}
