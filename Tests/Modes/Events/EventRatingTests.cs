/*
 * Follows gold from the inventory into the global score of an event, through two fetches of the
 * player's record, and on to the server's board.
 */
namespace Tests;

/// <summary>The ratings of a live event in the running game, with a real server.</summary>
public sealed class EventRatingTests : GameTest
{
    private const int EVENT = 1_000_000;

    [Test]
    public void AGainCountsOnceAlsoAfterTheRecordWasFetchedAnew()
    {
        int gold = CurrencyStorage.Const.GoldId;
        GameplayEvent e = SampleEvents.Run(EventActivity.Cyberpunk);
        e.JsonData = $$"""
            {"activities":["Cyberpunk"],"globalRatingsList":
            [{"actionType":"CurrencyGain","currencyId":"{{gold}}","lbType":"Cyberpunk","activity":"Cyberpunk"}]}
            """;
        // The rules in the text take effect only through this call.
        e.SetupParameters();
        Seconds(3);
        int before = Inventory.GetCount(gold);
        Inventory.Add(new ItemPack(gold, 50));
        for (int fetch = 0; fetch < 2; fetch++)
        {
            // The commit has to be through before the resynchronisation, or the fetched record
            // could lack the 50.
            DataSync.CommitAll();
            Await(() => !DataSync.IsAnyLock);
            TaskBase resync = GameCore.Instance!.Resync();
            Until(() => resync.HasFinished);
            Seconds(3);
        }

        // A listener left over from before a fetch would count these 5 again and give 60 or more
        // instead of 55.
        Inventory.Add(new ItemPack(gold, 5));
        Assert.That((Me.EventRatingStorage.GetScoreValue(EVENT, e.GlobalRatingList[0]), Inventory.GetCount(gold)),
            Is.EqualTo((55, before + 55)));
        Until(() => State.Scores.Read(new Server.Board(LeaderboardType.Cyberpunk, EVENT)).Exists(line => line.Score == 55));
    }
}
