/*
 * Plays the first two missions with their lesson running and the fleet's active abilities kept
 * from charging, and expects a victory with each of the seeds 1 to 4.
 */
namespace Tests;

public sealed class BorrowedFleetTests : UITest
{
    private const int SEEDS = 4;

    [TestCase(1001, TutorialType.FirstMission)]
    [TestCase(1002, TutorialType.SecondMission)]
    public void WhoeverOnlyWatchesWins(int id, TutorialType lesson)
    {
        PlayerStart.Begin();
        MissionData mission = MissionData.Get(id)!;
        MissionCommands.Reach(mission, MissionDifficulty.Normal);
        TutorialLogic.Current.ProgressList.Clear();
        TutorialLogic.Current.Start(lesson);

        Assert.That(Enumerable.Range(1, SEEDS).Select(seed => Watch(mission, seed)), Is.All.EqualTo(BattleEndType.Victory));
    }

    private static BattleEndType Watch(MissionData mission, int seed)
    {
        SeededRandom.SeedAll(seed);
        Assert.That(Campaign.StartMission(mission, MissionDifficulty.Normal));
        BattleEndType end = HeadlessBattleDriver.Start()!.Finish(KeepUncharged).EndType;
        // The next seed starts in the same game, so windows and battle have to be gone.
        WindowStack.DestroyWindowStack();
        BattleCore.Shutdown();
        return end;
    }

    private static void KeepUncharged(BattleInstance battle)
    {
        // Taking off a whole charge at each call keeps the ability from getting ready; ships
        // without one are passed over.
        foreach (Unit ship in battle.Agressor.Units)
            ship.GetCharge(AbilityType.Active, 0)?.AddTime01(-1);
    }
}
