namespace Tests;

/// <summary>On the game's own ships, since only they tell whether a hand on the abilities is worth its trouble.</summary>
public sealed class AimingHostTests : EngineTest
{
    private const int BATTLES = 300;

    [Test]
    public void AimedAbilitiesWinATenthMoreOfAllFairBattles()
    {
        GameContent.Load();
        int automatic = CountVictories(new BattleHost()), aimed = CountVictories(new AimingHost());
        Assert.That(automatic, Is.InRange(0.4 * BATTLES, 0.6 * BATTLES));
        Assert.That(aimed, Is.GreaterThanOrEqualTo(automatic + BATTLES / 10));
    }

    private static int CountVictories(BattleHost host)
    {
        BattleHost.Current = host;
        var sheet = new BalanceSheet();
        for (int seed = 1; seed <= BATTLES; seed++)
        {
            SeededRandom.SeedAll(seed);
            sheet.Play(BattleSetup.Parse());
        }

        return sheet.AggressorWins;
    }
}
