/*
 * Checks which cells an ability aims at, given a formation of enemies, the caster's place and a
 * targeting rule. StageAgainst turns a formation string into a battle and returns the caster; Aim
 * or Resolve then runs the target search, and Letters shortens the cells found to a string that
 * can be compared. Two further tests cover the clockwise walk of chain hitters, once as a plain
 * function and once in a running fight. A battle has to be staged before any ship or cell is
 * looked up.
 */
using static Tests.Fleets;
using static Tests.Records;

namespace Tests;

public sealed class TargetingTests : BattleTest
{
    // A formation is front, left, right, back: o a ship, - empty, x a wreck, p provoking, i invisible, h hurt, e an engineer.
    // The answer names the cells by their first letters. Every row is tried from both sides.
    [TestCase("oooo", 'F', ActionTarget.Default, "F")]
    [TestCase("oooo", 'L', ActionTarget.Default, "L")]
    [TestCase("oooo", 'R', ActionTarget.Default, "R")]
    [TestCase("xooo", 'B', ActionTarget.Default, "B", TestName = "the middle lane comes before the flanks")]
    [TestCase("--o-", 'L', ActionTarget.Default, "R")]
    [TestCase("ooop", 'L', ActionTarget.Default, "B", TestName = "a provoker beats the lane")]
    [TestCase("iooo", 'F', ActionTarget.Default, "B", TestName = "an auto attack does not see the invisible")]
    [TestCase("i---", 'F', ActionTarget.Default, "")]
    [TestCase("iooo", 'F', ActionTarget.Default, "F", AbilityType.Active, TestName = "an active ability does")]
    [TestCase("oopo", 'F', ActionTarget.Random, "R")]
    [TestCase("x-ox", 'F', ActionTarget.Random, "R")]
    [TestCase("pxoo", 'F', ActionTarget.All, "FRB", TestName = "an area attack ignores a provoker")]
    [TestCase("ox--", 'F', ActionTarget.AllCells, "FLRB")]
    [TestCase("oooo", 'F', ActionTarget.Far, "B")]
    [TestCase("ooo-", 'L', ActionTarget.Far, "R")]
    [TestCase("ooo-", 'R', ActionTarget.Far, "L")]
    [TestCase("xooo", 'B', ActionTarget.First, "L")]
    [TestCase("oooo", 'F', ActionTarget.Back, "B")]
    [TestCase("ooox", 'R', ActionTarget.Back, "R", TestName = "a wreck at the position gives the default")]
    [TestCase("opoo", 'F', ActionTarget.Right, "L")]
    [TestCase("p---", 'F', ActionTarget.CellLeft, "L")]
    [TestCase("oooo", 'F', ActionTarget.LeftFromCaster, "L")]
    [TestCase("oooo", 'L', ActionTarget.LeftFromCaster, "")]
    [TestCase("xooo", 'R', ActionTarget.LeftFromCaster, "B")]
    [TestCase("-oo-", 'L', ActionTarget.RightFromCaster, "R")]
    [TestCase("ooho", 'L', ActionTarget.MinHealth, "R")]
    [TestCase("ohho", 'R', ActionTarget.MinHealth, "R", TestName = "the lane breaks a tie")]
    [TestCase("hoph", 'L', ActionTarget.MinHealth, "R")]
    [TestCase("hhho", 'F', ActionTarget.MaxHealth, "B")]
    [TestCase("oooo", 'F', ActionTarget.Predefined, "")]
    public void ARulePicks(string formation, char from, ActionTarget rule, string expected, AbilityType type = AbilityType.Auto)
    {
        // Every row is staged twice, with the caster as attacker and as defender, and has to give
        // the same letters. A rule that mixes up the sides therefore fails in one of the two
        // rounds, which the message names.
        foreach (BattleSide side in Enum.GetValues<BattleSide>())
        {
            Unit caster = StageAgainst(formation, from, side);
            Assert.That(Aim(caster, Sequence(ActionSide.Enemy, rule), type), Is.EqualTo(expected), $"from the side {side}");
        }
    }

    [TestCase(BattleSide.Agressor, ActionSpace.Side, "L")]
    [TestCase(BattleSide.Defender, ActionSpace.Screen, "L")]
    [TestCase(BattleSide.Defender, ActionSpace.Side, "R")]
    public void OnlyADefenderInItsOwnSpaceIsMirrored(BattleSide side, ActionSpace space, string expected)
    {
        Unit caster = StageAgainst("oooo", 'F', side);
        // The side, rule and space are written into the action itself, because Resolve wraps it in
        // a sequence that has settings of its own. Only for a defender with the space Side does
        // Left turn into the cell R.
        AbilityAction action = Fill(Damage("1"), new { m_side = ActionSide.Enemy, m_target = ActionTarget.Left, m_space = space });
        Assert.That(Letters(Resolve(caster, action)[0].Cells), Is.EqualTo(expected));
    }

    [TestCase(ActionTarget.Left, "B")]
    [TestCase(ActionTarget.CellLeft, "")]
    public void ACellThatTheRoleFilterRemovedIsNoError(ActionTarget rule, string expected)
    {
        Unit caster = StageAgainst("oooe", 'F', BattleSide.Agressor);
        // The filter is a bit mask over role indexes, here with the one bit of the engineer's
        // role, so only the back ship passes. Left then falls back to that ship, while CellLeft
        // insists on its cell and finds nothing.
        var engineers = HeroRoleFilter.Create(1 << HeroStorage.Const.Roles.GetIndexById(Enemy(BattlePos.Back).Data.Role!.Id));
        Assert.That(Aim(caster, Fill(Sequence(ActionSide.Enemy, rule), new { m_autoTargetFilter = engineers })), Is.EqualTo(expected));
    }

    [TestCase("oooe", "B")]
    [TestCase("opoe", "L")]
    public void APreferredRoleBeatsTheLaneButNotAProvoker(string formation, string expected)
    {
        Unit caster = StageAgainst(formation, 'F', BattleSide.Agressor);
        // From the front the lane alone would give F. The preferred role moves the aim to the
        // engineer at B, unless a provoker stands at L.
        AbilityActionSequence sequence = Fill(OnEnemy(), new { m_autoTargetRolePriority = Enemy(BattlePos.Back).Data.Role!.Id });
        Assert.That(Aim(caster, sequence), Is.EqualTo(expected));
    }

    [Test]
    public void ActionsWithTheSameRuleShareTheirRandomPick()
    {
        Unit caster = StageAgainst("oooo", 'F', BattleSide.Agressor);
        // Each call makes a new action, so the two share a pick because their rules are equal and
        // not because they are the same object.
        static AbilityAction AtRandom() => Fill(Damage("1"), new { m_side = ActionSide.Enemy, m_target = ActionTarget.Random });

        // Forty rolls make it very unlikely that one of the four ships is never picked.
        // Independent picks would soon show a mixed pair such as "FL". The query is lazy, so the
        // rolls happen inside the assertion.
        IEnumerable<string> hits = Enumerable.Range(0, 40).Select(_ => Resolve(caster, AtRandom(), AtRandom()))
            .Select(hit => Letters([.. hit[0].Cells, .. hit[1].Cells]));

        Assert.That(hits.Distinct(), Is.EquivalentTo(new[] { "FF", "LL", "RR", "BB" }));
    }

    [TestCase("oooo", 'F', "L")]
    [TestCase("-o-o", 'B', "L")]
    [TestCase("--o-", 'R', "R")]
    [TestCase("x---", 'F', "")]
    public void TheClockWiseWalkGoesOnTo(string formation, char previous, string expected)
    {
        StageAgainst(formation, 'F', BattleSide.Agressor);
        Battlefield field = Fight.Battlefield;
        // The walk goes front, left, back, right, which differs from the order of a formation
        // string. From B in "-o-o" it passes the empty right and front cells and reaches L; a lone
        // ship is followed by itself, and without a living ship the answer is null.
        Cell? next = ClockWiseTargetFinder.GetNextClockWiseTarget(field.GetAllCells(), field.GetCell(BattleSide.Defender, Place(previous)));
        Assert.That(Letters(next == null ? [] : [next]), Is.EqualTo(expected));
    }

    [Test]
    public void TwoChainHittersThatFireTogetherEachWalkTheirOwnEnemies()
    {
        Stage("Chainer,Dummy,Dummy,Dummy", "Chainer,Dummy,Dummy,Dummy");
        List<string> hits = [];
        // All ships write into one list, so it holds the order of the hits across both sides.
        foreach (Unit unit in Fight.Battlefield.GetAllUnits())
            unit.Damaged += (target, hit) => hits.Add($"{hit.In.Caster!.Side}>{target.Cell}");

        // Both abilities are started before any step is run, so the two chains overlap. If they
        // shared the memory of their last target, one would skip ships that the other had hit.
        Fight.Agressor.UseAbility(BattlePos.Front, false, 0);
        Fight.Defender.UseAbility(BattlePos.Front, false, 0);
        Pass(2);

        Assert.That(hits, Is.EqualTo(new[]
        {
            "Agressor>Defender.Front", "Defender>Agressor.Front", "Agressor>Defender.Left", "Defender>Agressor.Left",
            "Agressor>Defender.Back", "Defender>Agressor.Back",
        }));
    }

    /// <summary>
    /// Relies on the enum values running from 0 to 3 in the order of the string: 'R' has index 2
    /// and becomes Right. A letter outside it would give -1, which is no position.
    /// </summary>
    private static BattlePos Place(char letter) => (BattlePos)"FLRB".IndexOf(letter);

    /// <summary>
    /// Keeps the order of the cells, so "FRB" also states in which order they were found. The side
    /// is dropped.
    /// </summary>
    private static string Letters(IEnumerable<Cell> cells) => string.Concat(cells.Select(cell => cell.Position.ToString()[0]));

    /// <summary>
    /// Puts the formation on the side opposite the caster and returns the ship at the given place.
    /// The caster's own fleet is full, so that any letter finds a ship there.
    /// </summary>
    private Unit StageAgainst(string formation, char from, BattleSide side)
    {
        const string FULL = "Dummy,Dummy,Dummy,Dummy";
        // An empty name leaves its slot free: "x-ox" becomes "Dummy,,Dummy,Dummy". Wrecks and hurt
        // ships start out as whole ones and are changed below.
        string enemies = string.Join(',', formation.Select(mark => mark switch { '-' => "", 'e' => "Healer", _ => "Dummy" }));
        Stage(side == BattleSide.Agressor ? FULL : enemies, side == BattleSide.Agressor ? enemies : FULL);

        foreach ((char mark, BattlePos position) in formation.Zip(Player.Positions))
        {
            // Ships are looked up on the opposite side, since the marks describe the caster's
            // enemies. Conditions come from a real cast, which runs the battle a little; health is
            // set directly.
            Unit unit = Ship(side.Opposite(), position);
            if (mark is 'p' or 'i')
                Give(unit, mark == 'p' ? ConditionType.Provocation : ConditionType.Invisibility);
            else if (mark is 'x' or 'h')
                unit.SetHealth01(mark == 'x' ? 0 : 0.3f);
        }

        return Ship(side, Place(from));
    }

    private string Aim(Unit caster, AbilityActionSequence sequence, AbilityType type = AbilityType.Auto)
    {
        List<Cell> cells = AbilityTargets.GetForAutoCursor(
            caster, sequence, Fight.Battlefield.GetAllCells(), caster.GetAbility(type, 0)!, null);
        // Letters does not show sides, so without this check a cell of the caster's own fleet
        // could pass for the right answer.
        Assert.That(cells.Select(cell => cell.Side), Has.None.EqualTo(caster.Side));
        return Letters(cells);
    }

    /// <summary>
    /// Resolves all the actions as one sequence. The result is indexed in the order of the actions,
    /// so hit[1] belongs to the second one.
    /// </summary>
    private HitTargets Resolve(Unit caster, params AbilityAction[] actions) =>
        AbilityTargets.Get(caster, OnEnemy(actions), Fight.Battlefield.GetAllCells(), null, caster.ActiveAbility!, new HitNumbers(1, 1, 0));
}
