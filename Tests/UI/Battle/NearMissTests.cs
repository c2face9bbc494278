/*
 * Checks that an aimed shot released a ship's length beside an enemy still strikes that enemy and
 * no other. The test first works out release points around the four enemies, then for each one
 * charges the ability, presses its button, leads the pointer to the point and lets go. Totals of
 * damage taken before and after the shot tell who was hit.
 */
namespace Tests;

/// <summary>The point cursor over the real scene, led by a hand that lets go beside its target.</summary>
public sealed class NearMissTests : BattleWindowTest
{
    private const string BUTTON = "BattleHud.AbilityPanel.m_abilities[0]";
    private const float SHIP_LENGTH = 4.2f;

    /// <summary>By so much another enemy must be farther away. Ships sway.</summary>
    private const float MARGIN = 0.8f;

    [Test]
    public void AReleaseAShipsLengthBesideAnEnemyHitsThatEnemy()
    {
        Stage("Fermata@1", "Windlass@70,Tollgate@70,Capstan@70,Hailboar@70");
        // A dodged shot would leave the totals unchanged and the wait for damage without an end.
        Dev.Play("run battle set dodges off");
        Unit caster = Fight.Agressor.GetUnit(BattlePos.Front)!;
        // Lays six points around each enemy, 60 degrees apart and at height 0, and keeps those
        // clearly nearest to it. If the enemy is 4.2 away from a point, each other one must be
        // more than 5.0 away.
        List<(Unit Enemy, Vector3 Point)> releases =
        [
            .. from enemy in Fight.Defender.Units
               from turn in Enumerable.Range(0, 6)
               let point = (enemy.GetWorldPosition() with { y = 0 }) + Quaternion.Euler(0, 60 * turn, 0) * Vector3.forward * SHIP_LENGTH
               where Fight.Defender.Units.All(other => other == enemy || Distance(other, point) > Distance(enemy, point) + MARGIN)
               select (enemy, point),
        ];
        // Guards against a loop over few or no points; four enemies give 24 candidates.
        Assert.That(releases, Has.Count.AtLeast(10));

        foreach ((Unit enemy, Vector3 point) in releases)
        {
            Until(() =>
            {
                // Refilled at each poll, so a shot does not have to wait for the normal charging
                // time.
                caster.AddChargeTime01(AbilityType.Active, 1);
                return Part<AbilityWidget>(BUTTON).IsActive && caster.CanUseActiveAbility(0);
            });
            List<long> before = DamageTaken();
            Dev.Play($"press {BUTTON}");

            // The camera leans towards the aim, and a hand follows what it sees.
            for (int i = 0; i < 4; i++)
            {
                Pointer.MoveTo(Camera.main!.WorldToScreen(point).XY());
                Seconds(0.1f);
            }

            Pointer.Release();
            Until(() => !DamageTaken().SequenceEqual(before));
            Assert.That(Fight.Defender.Units.Where((_, i) => DamageTaken()[i] > before[i]), Is.EqualTo(new[] { enemy }),
                $"released at {point}");
        }
    }

    private static float Distance(Unit unit, Vector3 point) => Vector3.Distance(unit.GetWorldPosition(), point);

    /// <summary>
    /// Adds hull and shield damage, because a hit that the shield absorbs has to count too.
    /// </summary>
    private static List<long> DamageTaken() =>
        [.. Fight.Defender.Units.Select(unit => (long)(unit.DamageReceived + unit.ShieldDamageReceived))];
}
