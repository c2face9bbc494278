/*
 * Decides whether an action applies to a target cell. The first type says who is examined, the
 * second what is asked, and the parameters and expression supply the numbers. IsTrue sends
 * questions about the use of the ability, such as hit numbers, random draws or the caster's level,
 * to its own switch, and the rest to TestShips, which picks the ships and hands each to TestUnit.
 * Apart from a flag that limits logging, judging changes nothing here, so one condition can be
 * asked for many targets in turn.
 */
namespace Game.Data;

/// <summary>One test that decides, target by target, whether an action applies.</summary>
public sealed class AbilityActionCondition
{
    /// <summary>The bounds, both included, of the number that the battle draws for a step.</summary>
    public const int MinRandom = 2, MaxRandom = 10;

    [Member(1)] private ActionConditionType1 m_type1;
    [Member(2)] private ActionConditionType2 m_type2;
    /// <summary>
    /// The meaning depends on the second type: an id, tag or condition at index 0, or a comparison
    /// at 0 with its number at 1, or a divisor and the expected result for random tests.
    /// </summary>
    [Member(3)] private int[]? m_parameters;
    [Member(4)] private string m_expression = "";

    /// <summary>
    /// Keeps a faulty random test from logging on each target; a clone starts with its own unset
    /// flag.
    /// </summary>
    private bool m_zeroReported;

    public ActionConditionType1 Type1 => m_type1;
    public ActionConditionType2 Type2 => m_type2;
    public string Expression => m_expression;
    public IReadOnlyList<int> Parameters => m_parameters ?? [];

    /// <summary>False for the kinds that answer without looking at anything.</summary>
    public bool IsTest => m_type1 is not (ActionConditionType1.Always or ActionConditionType1.Chance or ActionConditionType1.Never);

    /// <summary>Whether the test is about the use of the ability, not about a ship.</summary>
    public bool TestsAbility =>
        m_type1 == ActionConditionType1.IfAbility || (m_type1 == ActionConditionType1.IfCaster && m_type2 == ActionConditionType2.Level);

    /// <summary>
    /// Valid only for types whose first parameter is a comparison; for others the same slot holds
    /// an id or a divisor.
    /// </summary>
    private ActionConditionCmp Comparison => (ActionConditionCmp)Parameter(0);

    /// <summary>
    /// Multiple asks whether a is a multiple of b: 6 and 3 pass, 7 and 3 don't. With b at 0 only a
    /// at 0 passes.
    /// </summary>
    public static bool Compare(ActionConditionCmp cmp, int a, int b) => cmp switch
    {
        ActionConditionCmp.Equal => a == b,
        ActionConditionCmp.NotEqual => a != b,
        ActionConditionCmp.Less => a < b,
        ActionConditionCmp.Greater => a > b,
        ActionConditionCmp.LessOrEqual => a <= b,
        ActionConditionCmp.GreaterOrEqual => a >= b,

        // The remainder throws for 0, and for -1 with the smallest integer.
        ActionConditionCmp.Multiple => b == 0 ? a == 0 : b == -1 || a % b == 0,
        _ => throw NotImplemented(cmp),
    };

    /// <summary>
    /// Judges one target cell. <paramref name="randomNumber"/> is drawn once for the whole step;
    /// <paramref name="trueCount"/> is the number of targets that the action has already taken.
    /// </summary>
    public bool IsTrue(
        Unit caster, Cell target, IReadOnlyList<Cell> allCells, AbilityBase ability,
        int randomNumber, int abilityHitNumber, int sequenceHitNumber, int trueCount, int repeatIndex)
    {
        // IfCaster with Level counts as an ability test and so skips TestUnit, which has no case
        // for it and would answer false.
        if (!TestsAbility)
            return TestShips(caster, target, allCells, ability);

        // Random tests compare a nullable result with true or false, so null fails both. Formula
        // results are cut to whole numbers, 2.9 to 2, before comparing. A second type that only
        // makes sense for ships falls to the last arm and is false without an error.
        return m_type2 switch
        {
            ActionConditionType2.RandomEqual => MatchesRandom(randomNumber, ability) == true,
            ActionConditionType2.RandomNotEqual => MatchesRandom(randomNumber, ability) == false,
            ActionConditionType2.SequenceHitNumber => CompareHitNumber(sequenceHitNumber, caster, ability),
            ActionConditionType2.AbilityHitNumber => CompareHitNumber(abilityHitNumber, caster, ability),
            ActionConditionType2.RepeatIndex => Compare(Comparison, repeatIndex, (int)Evaluate(caster, ability)),
            ActionConditionType2.UseNumber => Compare(Comparison, caster.GetAbilityUseNumber(ability.Type, 0), Parameter(1)),
            ActionConditionType2.TrueCount => Compare(Comparison, trueCount, Parameter(1)),
            ActionConditionType2.Level => Compare(Comparison, caster.Level, Parameter(1)),
            _ => false,
        };
    }

    /// <summary>
    /// The parameter array is copied, so a change to the clone's numbers doesn't reach this
    /// condition.
    /// </summary>
    public AbilityActionCondition Clone() =>
        new() { m_type1 = m_type1, m_type2 = m_type2, m_parameters = m_parameters?.ToArray(), m_expression = m_expression };

    /// <summary>
    /// The second argument of TestUnit is the other party: the target's ship for IfCaster, the
    /// caster for IfTarget. An empty cell fails IfTarget, but IfCaster still runs with null. The
    /// "all" kinds look for one ship that fails, so they hold when that side has no ship in the
    /// cells, while a wreck among them makes them false.
    /// </summary>
    private bool TestShips(Unit caster, Cell target, IReadOnlyList<Cell> allCells, AbilityBase ability) => m_type1 switch
    {
        // The battle rolls an action's chance itself.
        ActionConditionType1.Always or ActionConditionType1.Chance => true,
        ActionConditionType1.Never => false,
        ActionConditionType1.IfCaster => TestUnit(caster, target.Unit, ability),
        ActionConditionType1.IfTarget => target.Unit is { } unit && TestUnit(unit, caster, ability),
        ActionConditionType1.IfAlly => AnyShip(allCells, caster, ability, allied: true, passes: true),
        ActionConditionType1.IfEnemy => AnyShip(allCells, caster, ability, allied: false, passes: true),
        ActionConditionType1.IfAllAllies => !AnyShip(allCells, caster, ability, allied: true, passes: false),
        ActionConditionType1.IfAllEnemies => !AnyShip(allCells, caster, ability, allied: false, passes: false),
        _ => throw NotImplemented(m_type1),
    };

    /// <summary>
    /// Finds a ship of the wanted side whose test result equals passes. The caster counts as its
    /// own ally if its cell is in the list. No other party is given, so Ally, Enemy, Caster and
    /// NotCaster are false for each ship here.
    /// </summary>
    private bool AnyShip(IReadOnlyList<Cell> cells, Unit caster, AbilityBase ability, bool allied, bool passes)
    {
        for (int i = 0; i < cells.Count; i++)
        {
            // Cells without a ship are skipped and count neither for nor against.
            if (cells[i].Unit is { } unit && (unit.Side == caster.Side) == allied && TestUnit(unit, null, ability) == passes)
                return true;
        }

        return false;
    }

    // A wreck still stands on its cell, and fails every test.
    private bool TestUnit(Unit unit, Unit? other, AbilityBase ability) => !unit.IsDead && m_type2 switch
    {
        ActionConditionType2.HasCondition => unit.Conditions.Has((ConditionType)Parameter(0)),
        ActionConditionType2.HasNotCondition => !unit.Conditions.Has((ConditionType)Parameter(0)),
        ActionConditionType2.Ally => other != null && other.Side == unit.Side,
        ActionConditionType2.Enemy => other != null && other.Side != unit.Side,
        ActionConditionType2.Caster => other == unit,
        ActionConditionType2.NotCaster => other != null && other != unit,
        ActionConditionType2.HasMaxHealth => unit.Health == unit.MaxHealth,
        ActionConditionType2.HealthGreater => HealthPercent(unit) > HealthThreshold(unit, ability),
        ActionConditionType2.HealthLess => HealthPercent(unit) < HealthThreshold(unit, ability),
        ActionConditionType2.CanUseActive => unit.CanUseActiveAbility(0),
        ActionConditionType2.CanUsePassive => unit.CanUsePassiveAbility,
        ActionConditionType2.RoleEqual => unit.Data.Role?.Id == Parameter(0),
        ActionConditionType2.RoleNotEqual => unit.Data.Role?.Id != Parameter(0),
        ActionConditionType2.FactionEqual => unit.Data.Faction?.Id == Parameter(0),
        ActionConditionType2.FactionNotEqual => unit.Data.Faction?.Id != Parameter(0),
        ActionConditionType2.HasTag => Parameter(0) != 0 && unit.Data.TagsEnum.Has((UnitTags.Type)Parameter(0)),
        ActionConditionType2.HasNotTag => Parameter(0) != 0 && !unit.Data.TagsEnum.Has((UnitTags.Type)Parameter(0)),
        ActionConditionType2.IsPhantom => unit.Instance.IsPhantom,
        ActionConditionType2.ShipId => unit.Data.Id == Parameter(0),

        // The remaining tests are about the ability, and no ship passes them.
        _ => Enum.IsDefined(m_type2) ? false : throw NotImplemented(m_type2),
    };

    /// <summary>Null when the condition can't be judged, so that it fails both ways.</summary>
    private bool? MatchesRandom(int randomNumber, AbilityBase ability)
    {
        // The remainder plus 1 runs from 1 to the divisor. With parameters 3 and 2, a draw of 7
        // gives 7 % 3 + 1 = 2 and matches. Draws from 2 to 10 split evenly for a divisor of 3,
        // three draws to each result, but for 2 they split five to four.
        if (Parameter(0) != 0)
            return randomNumber % Parameter(0) + 1 == Parameter(1);

        // A divisor of 0 would throw in the remainder, so it is reported once and answered with
        // null instead.
        if (!m_zeroReported)
            KzLog.Error($"{ability.Type} ability {ability.Id}: the first parameter of {m_type2} is 0, so the condition never holds");
        m_zeroReported = true;
        return null;
    }

    // Hits count from 1, and "every third" begins with the first.
    private bool CompareHitNumber(int hitNumber, Unit caster, AbilityBase ability) =>
        Compare(Comparison, Comparison == ActionConditionCmp.Multiple ? hitNumber - 1 : hitNumber, (int)Evaluate(caster, ability));

    /// <summary>
    /// The formula is evaluated for the ship under test, which need not be the caster. Clamping
    /// keeps the threshold on the percent scale: a result of 130 is treated as 100.
    /// </summary>
    private float HealthThreshold(Unit unit, AbilityBase ability) => Math.Clamp(Evaluate(unit, ability), 0, 100);

    /// <summary>
    /// Passes no target, so the formula is worked out from the given unit and the ability alone.
    /// </summary>
    private float Evaluate(Unit unit, AbilityBase ability) => AbilityProcessor.GetResult(m_expression, unit, ability, false);

    /// <summary>
    /// A missing array is read as empty, so asking for a parameter the data lacks throws an index
    /// error instead of passing as 0.
    /// </summary>
    private int Parameter(int index) => (m_parameters ?? [])[index];

    /// <summary>
    /// Multiplying by 100.0 first avoids integer division. The cast drops the fraction, so 299 of
    /// 300 health is 99 and 1 of 300 is 0, though the ship lives.
    /// </summary>
    private static int HealthPercent(Unit unit) => (int)(100.0 * unit.Health / unit.MaxHealth);

    /// <summary>
    /// Returns the exception rather than throwing it, so that switch arms can use it in a throw
    /// expression.
    /// </summary>
    private static ArgumentException NotImplemented(Enum value) => new($"Case for {value} not implemented");
}
