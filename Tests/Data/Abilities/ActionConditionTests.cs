/*
 * Checks which ships an AbilityActionCondition accepts, along with sequence chances, rounded
 * parameters and the role and tier filters. LineUp builds m_cells before each test, and Caster,
 * Foe and Ability are read from that array at every use, so a test that swaps the array or damages
 * a ship changes what they yield. Most tests build a record with Condition and judge it with
 * Holds, which supplies fixed numbers for the random, hit and repeat arguments. Expected values in
 * the cases therefore depend on the line-up and on those numbers together.
 */
using static Tests.Records;
using static Tests.TestData;
using Test = Game.Data.ActionConditionType2;
using Whom = Game.Data.ActionConditionType1;

namespace Tests;

public sealed class ActionConditionTests : DataTest
{
    private Cell[] m_cells = null!;

    /// <summary>
    /// Needs a ship in the first cell. A test that empties that cell can't use Caster, Ability or
    /// Holds.
    /// </summary>
    private Unit Caster => m_cells[0].Unit!;
    private Cell Foe => m_cells[^1];
    private AbilityBase Ability => Caster.ActiveAbility!;

    // A whole tank and a gunship at half health against a boss at 30 %.
    [SetUp]
    public void LineUp()
    {
        // Indexes: 0 is the tank, 1 the gunship, 2 a defender cell without a ship, 3 the boss. The
        // filter tests and m_cells[^2] rely on this order.
        m_cells = [.. Fleet(BattleSide.Agressor, WINDLASS, PLUMBLINE), .. Fleet(BattleSide.Defender, -1, BOSS)];
        m_cells[1].Unit!.SetHealth01(0.5f);
        // Just above 30 % on purpose: cut to 30 it is not greater than 30 but is less than 31,
        // which two of the cases below check.
        Foe.Unit!.SetHealth01(0.305f);
    }

    /// <summary>
    /// Health is compared in percent, so even the whole caster, at 100, fails "greater than 150".
    /// The allies stand at 100 and 50 and all pass 40, while the boss at 30 fails it. The hit
    /// number formula "5.9" equals hit number 5 because its fraction is dropped.
    /// </summary>
    [TestCase(Whom.Never, Test.Ally, "", ExpectedResult = false)]
    [TestCase(Whom.Chance, Test.Ally, "", ExpectedResult = true)]
    [TestCase(Whom.IfCaster, Test.HasMaxHealth, "", ExpectedResult = true)]
    [TestCase(Whom.IfCaster, Test.Enemy, "", ExpectedResult = true)]
    [TestCase(Whom.IfCaster, Test.RoleEqual, "", TANK, ExpectedResult = true)]
    [TestCase(Whom.IfCaster, Test.Level, "", ActionConditionCmp.GreaterOrEqual, 10, ExpectedResult = true)]
    [TestCase(Whom.IfCaster, Test.HealthGreater, "150", ExpectedResult = false)]
    [TestCase(Whom.IfCaster, Test.TrueCount, "", ActionConditionCmp.Equal, 1, ExpectedResult = false)] // no ship passes an ability test
    [TestCase(Whom.IfTarget, Test.Ally, "", ExpectedResult = false)]
    [TestCase(Whom.IfTarget, Test.NotCaster, "", ExpectedResult = true)]
    [TestCase(Whom.IfTarget, Test.HealthGreater, "30", ExpectedResult = false, TestName = "the health percent is truncated")]
    [TestCase(Whom.IfTarget, Test.HealthLess, "31", ExpectedResult = true)]
    [TestCase(Whom.IfTarget, Test.HasTag, "", UnitTags.Type.Boss, ExpectedResult = true)]
    [TestCase(Whom.IfTarget, Test.HasNotTag, "", UnitTags.Type.None, ExpectedResult = false)]
    [TestCase(Whom.IfTarget, Test.HasNotCondition, "", ConditionType.Stun, ExpectedResult = true)]
    [TestCase(Whom.IfTarget, Test.FactionNotEqual, "", 1, ExpectedResult = false)]
    [TestCase(Whom.IfAlly, Test.ShipId, "", PLUMBLINE, ExpectedResult = true)]
    [TestCase(Whom.IfAlly, Test.NotCaster, "", ExpectedResult = false, TestName = "a walk over a side has no other ship")]
    [TestCase(Whom.IfEnemy, Test.ShipId, "", PLUMBLINE, ExpectedResult = false)]
    [TestCase(Whom.IfAllAllies, Test.HealthGreater, "40", ExpectedResult = true)]
    [TestCase(Whom.IfAllEnemies, Test.HealthGreater, "40", ExpectedResult = false)]
    [TestCase(Whom.IfAbility, Test.RandomEqual, "", 3, 2, ExpectedResult = true)]
    [TestCase(Whom.IfAbility, Test.RandomNotEqual, "", 3, 2, ExpectedResult = false)]
    [TestCase(Whom.IfAbility, Test.AbilityHitNumber, "5.9", ActionConditionCmp.Equal, ExpectedResult = true)]
    [TestCase(Whom.IfAbility, Test.SequenceHitNumber, "3", ActionConditionCmp.Multiple, ExpectedResult = true)] // 1, 4, 7 …
    [TestCase(Whom.IfAbility, Test.RepeatIndex, "2", ActionConditionCmp.Multiple, ExpectedResult = true)]
    [TestCase(Whom.IfAbility, Test.TrueCount, "", ActionConditionCmp.Less, 1, ExpectedResult = false)]
    [TestCase(Whom.IfAbility, Test.UseNumber, "", ActionConditionCmp.Equal, 0, ExpectedResult = true)]
    public bool Judges(Whom whom, Test test, string formula, params object[] parameters) =>
        Holds(Condition(whom, test, formula, parameters), Foe);

    /// <summary>
    /// The cell before the last has no ship. A negated test is chosen because a missing ship has no
    /// tag either and could otherwise slip through as a match.
    /// </summary>
    [Test]
    public void AnEmptyTargetFails() => Assert.That(Holds(Condition(Whom.IfTarget, Test.HasNotTag, "", 10), m_cells[^2]), Is.False);

    /// <summary>
    /// Range includes both ends, so the test runs four times, each with three ships and a gap in
    /// another place.
    /// </summary>
    [Test]
    public void AllAlliesAnswerTheSameWhicheverPlaceIsEmpty([Range(0, 3)] int empty)
    {
        AbilityActionCondition whole = Condition(Whom.IfAllAllies, Test.HasMaxHealth, "");
        m_cells = Fleet(BattleSide.Agressor, [.. Enumerable.Range(0, 4).Select(place => place == empty ? -1 : WINDLASS)]);
        // The gap is left out here, so ships[0] exists even when cell 0 is empty; it then stands
        // in cell 1.
        Unit[] ships = [.. m_cells.Select(cell => cell.Unit).OfType<Unit>()];
        // Calls IsTrue directly because Holds would take its caster from cell 0, which has no ship
        // when empty is 0. As a local function it judges anew on each call, before and after the
        // damage.
        bool Judge() => whole.IsTrue(ships[0], m_cells[0], m_cells, ships[0].ActiveAbility!, 2, 1, 1, 0, 0);

        Assert.That(Judge(), Is.True);
        // Damages the ship furthest from the caster: cell 3, or cell 2 when the gap is at 3. One
        // ship below full health must turn the answer for the whole side.
        ships[^1].SetHealth01(0.5f);
        Assert.That(Judge(), Is.False);
    }

    [Test]
    public void AWreckFailsEveryTest()
    {
        // The caster stays whole, so the wreck next to it has to be what fails the test over all
        // allies, although a wreck without the tag would satisfy HasNotTag.
        m_cells[1].Unit!.SetHealth(0);
        Assert.That(Holds(Condition(Whom.IfAllAllies, Test.HasNotTag, "", 10), Foe), Is.False);
    }

    [Test]
    public void ARandomTestOverZeroNeverHoldsAndIsReportedOnce([Values(Test.RandomEqual, Test.RandomNotEqual)] Test test)
    {
        // The first parameter, 0, is the one the random number is tested over. Both the equal and
        // the not-equal test must then fail, so neither is simply the opposite of the other here.
        AbilityActionCondition broken = Condition(Whom.IfAbility, test, "", 0, 1);
        // The second call runs only because the first returns false, so a pass means that the
        // condition was judged twice. The next line then finds a single error for the two calls.
        Assert.That(Holds(broken, Foe) || Holds(broken, Foe), Is.False);
        Assert.That(TakeLogged(LogKind.Error), Has.One.Contains($"ability {LASER}"));
    }

    /// <summary>
    /// The chance is a formula in percent: "0-5" gives a negative value and never fires, and 250
    /// acts like 100. At 50 about 5000 of 10000 draws fire with a standard deviation of 50, so the
    /// lower bound is five deviations away and a chance failure is very unlikely.
    /// </summary>
    [TestCase("0", 0, 0)]
    [TestCase("0-5", 0, 0)]
    [TestCase("50", 4750, 5350)]
    [TestCase("100", 10000, 10000)]
    [TestCase("250", 10000, 10000)]
    public void ChancesFire(string chance, int least, int most)
    {
        AbilityActionSequence sequence = Make<AbilityActionSequence>(new { m_chance = chance });
        int fired = Enumerable.Range(0, 10000).Count(_ => AbilityActionSequence.IsActionSequenceChance(sequence, Caster, Ability));
        Assert.That(fired, Is.InRange(least, most));
    }

    /// <summary>
    /// A half is added and the fraction dropped: 2.5 becomes 3, and -2.5 becomes -2 rather than -3.
    /// The caster is level 10, so [level]/4 is 2.5 and gives 3 as well. An empty formula counts as
    /// 0.
    /// </summary>
    [TestCase("2.5", ExpectedResult = 3)]
    [TestCase("0-2.5", ExpectedResult = -2)]
    [TestCase("[level]/4", ExpectedResult = 3)]
    [TestCase("", ExpectedResult = 0)]
    public int ParametersAreRoundedByAddingAHalf(string formula)
    {
        const AbilityAction.Params.Type KEY = AbilityAction.Params.Type.ConditionDuration;
        AbilityAction action = Make<AbilityAction>(new { m_params = new { m_keys = new[] { KEY }, m_values = new[] { formula } } });
        return action.TryGetInt(KEY, Caster, Foe.Unit, Ability);
    }

    /// <summary>
    /// The results are indexes into m_cells. Mask -1 has every bit set and keeps all four cells;
    /// bit 1 keeps the tank at 0; bit 9 matches no ship here. Cell 2 has no ship and stays in each
    /// result.
    /// </summary>
    [TestCase(-1, ExpectedResult = new[] { 0, 1, 2, 3 })]
    [TestCase(0b00010, ExpectedResult = new[] { 0, 2 }, TestName = "only tanks, and the empty cell stays")]
    [TestCase(1 << 9, ExpectedResult = new[] { 2 })]
    public int[] RoleFiltersKeepEmptyCells(int mask) =>
        [.. HeroRoleFilter.Create(mask).Apply(m_cells).Select(cell => Array.IndexOf(m_cells, cell))];

    [Test]
    public void MasksCountByPosition()
    {
        // 5 is binary 101, so it picks the roles at positions 0 and 2 of the list, not a role with
        // the id 5.
        Assert.That(HeroRoleFilter.Create(5).GetRoles().Select(role => role.Name), Is.EqualTo(new[] { "Gunship", "ECM" }));
        UnitDataBase?[] units = [Hero(new { m_tierId = 2 }), Hero(new { m_tierId = 1 }), Hero(new { m_tierId = -1 }), null];
        // Mask 2 has only bit 1 set, which stands for the tier with id 2. A hero with tier -1
        // passes as well, while a missing unit does not.
        Assert.That(units.Select(HeroTierFilter.Create(2).MatchTier), Is.EqualTo(new[] { true, false, true, false }));
    }

    /// <summary>
    /// An id of -1 leaves the cell empty but still uses up its place, so later ships keep their
    /// positions. Ships are created at level 10, on which the level cases depend.
    /// </summary>
    private static Cell[] Fleet(BattleSide side, params int[] ids)
    {
        var player = new Player("test", side);
        return [.. ids.Select((id, place) =>
        {
            var cell = new Cell(null, side, (BattlePos)place);
            if (id != -1)
                cell.SetUnit(player.AddUnit(UnitInstanceBase.Create(id, 10), (BattlePos)place));
            return cell;
        })];
    }

    private static AbilityActionCondition Condition(Whom whom, Test test, string formula, params object[] parameters) =>
        Make<AbilityActionCondition>(new { m_type1 = whom, m_type2 = test, m_expression = formula, m_parameters = parameters });

    /// <summary>
    /// The cases are worked out from these numbers: hit 5 matches "5.9", sequence hit 4 is in the
    /// series 1, 4, 7, and a true count of 1 is not less than 1. Changing one of them changes
    /// expected results above.
    /// </summary>
    private bool Holds(AbilityActionCondition condition, Cell target) => condition.IsTrue(
        Caster, target, m_cells, Ability, randomNumber: 7, abilityHitNumber: 5, sequenceHitNumber: 4, trueCount: 1, repeatIndex: 2);
}
