/*
 * Checks who stands where on the board: bosses that change form, rows that move up after a loss,
 * ships that enter as another, and the ring that holds a boss's forms. Most tests stage a battle,
 * change it through the ship, the player or the Battlefield itself, and then look the ship up
 * again by its place, because a change of form puts another Unit there. The last test uses
 * RingList alone, without a battle.
 */
using static Tests.Fleets;
using static Tests.Records;

namespace Tests;

public sealed class BattlefieldTests : BattleTest
{
    [TestCase("Hydra", "Dummy", BattleSide.Agressor, TestName = "forms survive the other side's entrance")]
    [TestCase("Dummy", "Hydra", BattleSide.Defender)]
    public void ABossGoesThroughItsFormsAndBackToTheFirst(string attackers, string defenders, BattleSide side)
    {
        // Active abilities and the AI are switched on for the boss's side only, so the boss itself
        // brings about its changes of form.
        Stage(attackers, defenders,
            RoundFeatures.ActiveAbilities | (side == BattleSide.Agressor ? RoundFeatures.AgressorAi : RoundFeatures.DefenderAi));
        Unit Boss() => Ship(side, BattlePos.Front);
        Unit first = Boss();
        Hit(first, 1000);

        List<int> forms = [];
        while (forms.Count < 3)
        {
            // The ship is looked up anew in each turn, so the wait ends at the next change and not
            // at one already seen.
            Unit before = Boss();
            StepUntil(() => Boss() != before);
            forms.Add(Fight.GetPlayer(side).GetUnit(BattlePos.Front)!.Data.Id);
        }

        Assert.That(forms, Is.EqualTo(new[] { HYDRA_SECOND, HYDRA_THIRD, HYDRA }));
        // The first form returns as the same Unit and still lacks the 1000 health it lost before
        // it left.
        Assert.That((Boss(), Lost(Boss())), Is.EqualTo((first, 1000L)));

        Kill(Boss());
        Assert.That(Fight.GetPlayer(side).UnitsKilledInLastRound, Is.EqualTo(1), "a form that came back is heard again, and once");
    }

    [Test]
    public void ReturningToTheFirstFormDisposesTheShipOnTheBoard()
    {
        Stage("Dummy", "Hydra");
        Foe.SetForm(UnitFormAction.Next, UnitActionCause.Default, false);
        Unit second = Foe;
        Give(second, ConditionType.Silence);

        Assert.That(second.SetForm(UnitFormAction.First, UnitActionCause.Default, false));

        // Foe is the first form again, while the variable still holds the second, which must have
        // lost its condition and its hold on the cell.
        Assert.That((Foe.Data.Id, second.Conditions.Has(ConditionType.Silence), second.Cell!.IsPrimary), Is.EqualTo((HYDRA, false, false)));
    }

    [TestCase(false, ExpectedResult = HYDRA_SECOND)]
    [TestCase(true, ExpectedResult = HYDRA)]
    public int ADeadFormIsSkippedUnlessItIsReset(bool reset)
    {
        // The Dummy beside the boss keeps the wave alive when the first form is killed.
        Stage("Dummy", "Hydra,Dummy");
        Kill(Foe);
        Foe.SetForm(UnitFormAction.Prev, UnitActionCause.Default, false);

        // Prev has stepped back from the dead first form, so Next meets it again: without a reset
        // it goes past to the second, with one the first returns alive.
        Foe.SetForm(UnitFormAction.Next, UnitActionCause.Default, reset);

        Assert.That(Foe.IsDead, Is.False);
        return Foe.Data.Id;
    }

    [Test]
    public void TheBoardAloneTurnsToAFormWhileTheRingHoldsOne()
    {
        Stage("Dummy", "Hydra,Dummy");
        Battlefield field = Fight.Battlefield;
        bool Turn(BattlePos position) => field.SetFromRingList(BattleSide.Defender, position, next: true, reset: false);

        // The tuple is evaluated from left to right, so the id is read after both turns. The Dummy
        // on the left has no form to turn to.
        Assert.That((Turn(BattlePos.Left), Turn(BattlePos.Front), Foe.Data.Id), Is.EqualTo((false, true, HYDRA_SECOND)));

        field.FillRingList();
        Assert.That((Turn(BattlePos.Front), Foe.Data.Id), Is.EqualTo((false, HYDRA_SECOND)));
    }

    /// <summary>
    /// Places are written in the order Front, Left, Right, Back. When the front dies, both middle
    /// ships move to the front row and the back ship to the middle. A front that was empty from the
    /// start is filled when the back ship dies, but not when the left one does.
    /// </summary>
    [TestCase("Dummy,Dummy,Dummy,Dummy", BattlePos.Front, ExpectedResult = "Left>Front Right>Front Back>Middle")]
    [TestCase("Dummy,,,Dummy", BattlePos.Front, ExpectedResult = "Back>Front")]
    [TestCase("Dummy,Dummy,Dummy,Dummy", BattlePos.Back, ExpectedResult = "")]
    [TestCase(",Dummy,Dummy,Dummy", BattlePos.Left, ExpectedResult = "")]
    [TestCase(",Dummy,Dummy,Dummy", BattlePos.Back, ExpectedResult = "Left>Front Right>Front")]
    [TestCase("Dummy,Spawner", BattlePos.Front, ExpectedResult = "")]
    public string RowsMoveUp(string formation, BattlePos killed)
    {
        AddShip("Spawner", new { m_tagsEnum = Tagged(UnitTags.Type.PhantomSpawner) });
        Stage("Dummy", formation);
        Kill(Enemy(killed));
        return string.Join(' ',
            ((HeadlessBattlefieldView)Fight.Battlefield.View).Shifts.Select(shift => $"{shift.Cell.Position}>{shift.Row}"));
    }

    [TestCase("Mirror,Tank", "Healer", ExpectedResult = "Healer")]
    [TestCase("Mirror,Tank", "Hydra", ExpectedResult = "Tank", TestName = "a hero cannot copy a mob and turns to its own side")]
    public string AnInverterEntersAs(string attackers, string defenders)
    {
        AddShip("Mirror", new { m_tagsEnum = Tagged(UnitTags.Type.Inverter) });
        Stage(attackers, defenders);
        return Own.Data.InternalName;
    }

    [Test]
    public void EveryPositionAnswersTheDestroyerWithAnotherAbility()
    {
        // The three damages 1, 20 and 300 tell by the health lost which ability was fired; they
        // belong to Front, Left and Right, and Back has none.
        int[] abilities = [.. new[] { "1", "20", "300" }.Select(damage => AddAbility(1, 60, OnEnemy(Damage(damage))).Id)];
        AddShip("Flagship", new { m_activeAbilities = abilities, m_tagsEnum = Tagged(UnitTags.Type.Destroyer) });
        Stage("Flagship", "Dummy", RoundFeatures.AgressorActive, BattleType.Destroyer);
        Pass(1.1);

        Assert.That(Player.Positions.Select(position => Fight.Agressor.CanUseAbility(position)),
            Is.EqualTo(new[] { true, true, true, false }));
        Fight.Agressor.UseAbility(BattlePos.Right, Player.AbilityUseMode.Click);
        StepUntil(() => Lost(Foe) == 300);

        Fight.Round.SetEnabled(RoundFeatures.AgressorAi, true);
        StepUntil(() => Lost(Foe) == 301);
        // After the click the AI adds 1 and then 20, so the loss goes 300, 301, 321, with a
        // quarter of a second between its two shots.
        Assert.That(StepUntil(() => Lost(Foe) == 321), Is.EqualTo(0.25).Within(0.03));
    }

    [Test]
    public void ARingWrapsAndKeepsItsPlaceWhenItemsGo()
    {
        var ring = new RingList<char>();
        ring.Add('a');
        ring.Insert('c');
        ring.Insert('b');
        ring.Prev();
        Assert.That(ring.Current, Is.EqualTo('c'));

        ring.Remove('a');
        Assert.That(ring.Current, Is.EqualTo('c'));
        ring.Next();
        // Next has moved from c to b, so this removes the current item and the ring must fall back
        // to c.
        ring.Remove('b');
        Assert.That((ring.Current, ring.Count), Is.EqualTo(('c', 1)));
    }
}
