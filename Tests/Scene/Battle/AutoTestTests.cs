/*
 * Checks how the description of an automatic test becomes the two sides of a battle, and when such
 * a description is valid. Make fills the description's fields by name, and the tests read the
 * teams or the validity from it.
 */
namespace Tests;

public sealed class AutoTestTests : RealContentTest
{
    private const int WINDLASS = 15658, SNAG = 1001, ARMY = 1002;

    [Test]
    public void AShipEntersItsTestAsItIsDescribed()
    {
        BattleSetup teams = Make(TestType.UnitVsArmy, ARMY, health: 2).CreateTeams();
        // The plain ship is made with a modifier of 1 and so gives the base that the other must
        // double.
        Unit ship = teams.Aggressors.Single().Units.Single(), plain = Make(TestType.UnitVsArmy, ARMY).CreateTeams().Aggressors[0].Units[0];
        Assert.That((ship.Level, ship.Instance.Rank, ship.MaxHealth), Is.EqualTo((20, 3, plain.MaxHealth * 2)));
        Assert.That(teams.Defenders, Has.Count.EqualTo(ArmyData.Get(ARMY)!.Armies.Count));
    }

    [TestCase(TestType.UnitVsArmy, -1, ExpectedResult = false)]
    [TestCase(TestType.UnitVsUnit, -1, ExpectedResult = true)]
    [TestCase(TestType.ArmyVsArmy, ARMY, ExpectedResult = false)]
    public bool ATestNeedsWhatItsTypeNames(TestType type, int defenderArmy) => Make(type, defenderArmy).IsValid;

    private static AutoTestInfo Make(TestType type, int defenderArmy, float health = 1) => Records.Fill(new AutoTestInfo(), new
    {
        m_type = type, m_defenderArmyId = defenderArmy, m_agressorHealthModifier = health,
        m_agressorUnit = UnitInfo.Create(WINDLASS, 20, rank: 3), m_defenderUnit = UnitInfo.Create(SNAG, 5),
    });
}
