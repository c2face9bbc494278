/*
 * Picks an ability for a destroyer run, fires it in a battle, adds a modifier and fires again.
 * Fire returns the ability's text and the damage of one shot, so the two results can be compared
 * directly. The run is shared through PlayerData.Current, which is why the content and the player
 * have to be set up before anything is picked.
 */
using WaveUpgradeType = Game.Data.DestroyerStorage.Constants.WaveUpgradeType;

namespace Tests;

/// <summary>The Longwick's own abilities, as they are picked and improved during a run.</summary>
public sealed class DestroyerPicksTests : EngineTest
{
    private const int PILOT_LIGHT = 8002, MORE_OIL = 1011;

    [Test]
    public void AModifierChangesTheNumberInTheTextAndInBattle()
    {
        GameContent.Load();
        PlayerStart.Begin();
        DestroyerState run = PlayerData.Current.Destroyer;
        AbilityData ability = AbilityData.Get(PILOT_LIGHT)!;
        run.ResetAbilities();
        run.SelectAbility(new AbilityModifiersHandle
            { AbilityData = ability, Modifiers = new AbilityModifiers() }, WaveUpgradeType.ActiveAbility);
        var sides = BattleSetup.Parse($"{DestroyerStorage.Instance.Items[0].Id}", "Windlass@100");
        using BattleRunner runner = BattleRunner.Start(sides.Aggressors, sides.Defenders)!;
        // Switched off before the round reaches Run, so that its features do not disturb the
        // measured shots.
        runner.Battle.Round.SetEnabled(RoundFeatures.AllEnabled, false);
        while (runner.Battle.Round.State != RoundState.Run)
            runner.Step();

        (string text, long damage) = Fire(runner);
        // Picked while the battle goes on, so the second shot also shows that a modifier reaches a
        // ship already fighting.
        run.SelectModifier(new AbilityModifierHandle
            { AbilityData = ability, Modifier = new AbilityModifier(AbilityModifierData.Get(MORE_OIL)!) });
        (string improvedText, long improvedDamage) = Fire(runner);

        Assert.That(improvedText, Is.Not.EqualTo(text));
        Assert.That(damage, Is.Positive);
        // A shot of 1000 has to become about 1150.
        Assert.That(improvedDamage / (double)damage, Is.EqualTo(1.15).Within(0.01));
    }

    /// <summary>
    /// Measures one shot as the growth of the target's received damage, so earlier shots do not
    /// count and what the shield absorbs does. The random numbers are seeded anew each time, which
    /// leaves the modifier as the difference between two shots. The hundred steps give the shot
    /// time to land.
    /// </summary>
    private static (string Text, long Damage) Fire(BattleRunner runner)
    {
        Unit ship = runner.Battle.Battlefield.GetCell(BattleSide.Agressor, BattlePos.Front).Unit!;
        Unit target = runner.Battle.Battlefield.GetCell(BattleSide.Defender, BattlePos.Front).Unit!;
        long before = target.DamageReceived + target.ShieldDamageReceived;
        SeededRandom.SeedAll(1);
        ship.Player!.UseAbility(BattlePos.Front, withPrepare: true, 0);
        for (int step = 0; step < 100; step++)
            runner.Step();
        return (UIHelper.EvaluateAbilityDesc(ship, ship.ActiveAbilities[0]), target.DamageReceived + target.ShieldDamageReceived - before);
    }
}
