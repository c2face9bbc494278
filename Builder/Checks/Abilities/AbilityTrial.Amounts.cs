namespace Builder;

// How much an ability deals, mends or lends, and what a modifier adds to that.
internal sealed partial class AbilityTrial
{
    private const double ROUNDING = 1, LEAST_CHANGE = 0.4;

    private readonly List<double> m_amounts = [];
    private readonly Dictionary<string, double> m_totals = [];

    /// <summary>
    /// The numbers of a text, each with whether a battle showed it: as one hit, repair or boost, or as all that a burn, a drain or a repair
    /// came to on one ship.
    /// </summary>
    public static IEnumerable<(double Told, bool IsShown)> FindAmounts(UnitDataBase? ship, IAbilityData ability)
    {
        List<double> told = [], shown = [];

        // Some drains are stronger while a second enemy is ill.
        foreach (string foes in (string[])[SPARRING, FOES])
        {
            using var trial = new AbilityTrial(ship, foes, 0);
            told = [.. ability.Expressions.Select(number => (double)AbilityProcessor.GetResult(
                number.Expression, trial.Ship.Instance, trial.FindAbility(ability)))];
            trial.UseWithTheOthers(ability);
            shown.AddRange(trial.m_amounts);
        }

        return told.Select(number => (number, shown.Exists(amount => IsSame(amount, number))));
    }

    /// <summary>
    /// What a modifier adds to a single use: how much more there is of each thing, in points or seconds. Empty when it takes anything away.
    /// </summary>
    public static double[] FindGains(IAbilityData ability, AbilityModifier modifier, out double told)
    {
        var modifiers = new AbilityModifiers();
        modifiers.AddModifier(modifier);
        using var modified = new AbilityTrial(null, FOES, 0, modifiers);
        told = AbilityProcessor.GetResult(modifier.Data.AbilityAction.Expression, modified.Ship.Instance, modified.FindAbility(ability));
        Dictionary<string, double> after = modified.UseOnce(ability);

        using var plain = new AbilityTrial(null, FOES, 0);
        Dictionary<string, double> before = plain.UseOnce(ability);
        double[] changes =
            [.. after.Keys.Union(before.Keys).Select(what => after.GetValueOrDefault(what) - before.GetValueOrDefault(what))];
        return changes.Any(change => change < -LEAST_CHANGE) ? [] : [.. changes.Where(change => change > LEAST_CHANGE)];
    }

    /// <summary>Texts round up, and hits are counted in whole points.</summary>
    public static bool IsSame(double shown, double told) => Math.Abs(shown - told) <= ROUNDING + told * 0.002;

    private void OnDamaged(Unit unit, DamageOut hit)
    {
        if (hit.In.Damage < int.MaxValue)
            Count(unit, "damage", hit.In.Damage);
    }

    /// <summary>What a condition deals or mends step by step is summed up apart from the rest.</summary>
    private void Count(Unit unit, string what, double amount)
    {
        m_amounts.Add(amount);
        ConditionBase? source = m_runner.Battle.Battlefield.GetAllUnits().Select(ship => ship.Conditions.Ticking).FirstOrDefault(
            condition => condition != null);
        Total(unit, $"{what} {source?.Type}", amount);
    }

    private void Total(Unit unit, string what, double amount)
    {
        string entry = $"{unit.Cell} {what}";
        m_totals[entry] = m_totals.GetValueOrDefault(entry) + amount;
    }

    /// <summary>A passive also before and after what its ship aims: some need what that leaves, others strengthen the next one.</summary>
    private void UseWithTheOthers(IAbilityData ability)
    {
        // Only a hurt ship shows its repairs; but some guns grow with what their ship has lost.
        float health = Ship.AutoAbility?.Id == ability.Id ? 1 : 0.5f;
        foreach (Unit unit in m_runner.Battle.Agressor.Units)
            unit.SetHealth01(health);
        double[] attacks = ReadAttacks();
        Cast(ability);
        Pass(1);
        m_amounts.AddRange(ReadAttacks().Zip(attacks, (after, before) => after - before));
        Pass(LONGEST_CONDITION);
        m_amounts.AddRange(m_totals.Values);
        if (ability is PassiveAbilityData && Ship.ActiveAbility?.IData is { } active)
        {
            Cast(active);
            Pass(ARMING_TIME / 2);
            m_amounts.Add(Ship.Conditions.Get<GrizzlyBuff>(ConditionType.GrizzlyBuff)?.ExtraDamage ?? 0);
            Cast(ability);
            Pass(1);
        }

        DealDeadlyHit(Ship);
        Pass(LONGEST_ANSWER);
    }

    private double[] ReadAttacks() =>
        [.. m_runner.Battle.Agressor.Units.SelectMany(unit => (double[])[unit.AutoAttack, unit.GetUnitParam(UnitParam.ActiveAttack, 0)])];

    /// <summary>All that a use comes to, by ship and kind. Charges stand still meanwhile, but for what is added to them.</summary>
    private Dictionary<string, double> UseOnce(IAbilityData ability)
    {
        Cast(ability);
        Pass(LONGEST_CONDITION);
        foreach (Unit unit in m_runner.Battle.Battlefield.GetAllUnits())
            Total(unit, "charge", unit.GetCharge(AbilityType.Active, 0) is { } charge ? charge.Time - charge.TimeLeft : 0);
        return m_totals;
    }

    private static IEnumerable<double> AmountOf(ConditionBase? condition) => condition switch
    {
        DamageOverTime or Regeneration or Beam => [],
        ValueCondition<int> { Value: var whole } => [whole],
        ValueCondition<double> { Value: var capacity } => [capacity],
        ReflectionShield { Value: var capacity } => [capacity],
        PhoenixPerk { AbsorbValue: var capacity } => [capacity],
        ReturnDamageOnFreeze { OnFreezeDamage: var answer } => [answer],
        _ => [],
    };
}
