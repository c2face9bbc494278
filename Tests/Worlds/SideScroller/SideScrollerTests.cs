/*
 * Checks the side scroller's rules without playing it: how damage is split, how a wave's rows are
 * drawn, when an object counts as gone and how a weapon loses its levels.
 */
namespace Tests;

public sealed class SideScrollerTests : EngineTest
{
    /// <summary>
    /// The shield pays first and health the rest: 50 against a shield of 30 leaves 20 for health.
    /// Neither falls below zero.
    /// </summary>
    [TestCase(30, 100, 50, ExpectedResult = "0 80")]
    [TestCase(60, 100, 50, ExpectedResult = "10 100")]
    [TestCase(0, 20, 25, ExpectedResult = "0 0")]
    public string AShieldTakesWhatItCan(int shield, int health, int damage)
    {
        (int shieldLeft, int healthLeft) = SideScrollerPlayer.Absorb(shield, health, damage);
        return $"{shieldLeft} {healthLeft}";
    }

    [Test]
    public void AThousandWavesOfSixFindTheirRows()
    {
        for (int wave = 0; wave < 1000; wave++)
        {
            List<int> rows = [.. SideScrollerGame.DrawRows(6).Order()];
            // Rows at least 3 apart from -8 to 7 hold six only as -8, -5, -2, 1, 4, 7, so a draw
            // may return fewer than asked.
            Assert.That(rows, Has.Count.InRange(4, 6).And.All.InRange(-8, 7));
            Assert.That(rows.Zip(rows.Skip(1)).Select(pair => pair.Second - pair.First), Has.All.GreaterThanOrEqualTo(3));
        }
    }

    /// <summary>
    /// The margin widens the picture to 20.8 on either side. Being beyond it is not enough: at 25
    /// with speed -8 the object is still coming in.
    /// </summary>
    [TestCase(25, -8, ExpectedResult = false, TestName = "on its way in")]
    [TestCase(0, -8, ExpectedResult = false)]
    [TestCase(-19, -8, ExpectedResult = false, TestName = "still partly in sight")]
    [TestCase(-21, -8, ExpectedResult = true)]
    [TestCase(18.2f, 34, ExpectedResult = false)]
    [TestCase(21, 34, ExpectedResult = true, TestName = "a bolt beyond the picture")]
    public bool HasLeft(float x, float speed) =>
        SideScrollerBoundary.HasLeft(Rect.MinMax(-17.8f, -10, 17.8f, 10), new Vector2(x, 0), new Vector2(speed, 0), margin: 3);

    [Test]
    public void AWeaponLosesItsLevelsTheSoonerTheHigherTheyAre()
    {
        SideScrollerWeapon weapon = EngineObject.Clone(Templates.FromXml("""
            <object><SideScrollerWeapon m_shootPivot="#self" m_degradationTime="10">
              <m_configs><item/><item/><item/></m_configs></SideScrollerWeapon></object>
            """)).Get<SideScrollerWeapon>()!;
        // Three configurations make levels 0 to 2, and a larger upgrade stops at 2.
        weapon.Upgrade(5);
        Assert.That(weapon.CurrentLevel, Is.EqualTo(2));

        // The top level lasts 8 seconds although the degradation time is 10. At 7.9 it still
        // holds, and 0.2 more drops it to level 1.
        weapon.Decay(7.9f);
        Assert.That((weapon.CurrentLevel, weapon.Degradation01), Is.EqualTo((2, 7.9f / 8)));
        weapon.Decay(0.2f);
        Assert.That(weapon.CurrentLevel, Is.EqualTo(1));
        weapon.Decay(9);
        Assert.That((weapon.CurrentLevel, weapon.Degradation01), Is.EqualTo((0, 1)));
    }
}
