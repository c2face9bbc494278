/*
 * Floods the server with different kinds of data and measures how much the data folder grows,
 * while a second player goes on saving normally. The test cases pick what Send posts in each of 50
 * rounds. A separate test fills in large records first and then checks that a newcomer can still
 * save.
 */
using Server;

namespace Tests;

public sealed class DailyBudgetTests : ServerTest
{
    /// <summary>A hundred megabytes are sent in each way.</summary>
    [TestCase("scores")]
    [TestCase("referrals")]
    [TestCase("first records")]
    [TestCase("new accounts")]
    [TestCase("wishes about personal data")]
    public void NobodyFillsTheDisk(string what)
    {
        using BareClient player = SavedPlayer(), other = Player("B");
        // Measured after both logins, so only the flood and the other player's commits count.
        long before = SizeOf(DataFolder);
        for (int round = 0; round < 50; round++)
        {
            Send(round);
            // Limits on the flood mustn't hit others, so this small record has to be stored in
            // each round.
            Assert.That(other.Call("DataSyncService/CommitPlayerData", FillerRecord.Make(round, 30)).As<bool>());
        }

        // 50 << 20 is 52,428,800 bytes.
        Assert.That(SizeOf(DataFolder) - before, Is.LessThan(50 << 20));

        void Send(int round)
        {
            if (what == "scores")
            {
                // Each round takes the next block of identifiers, so no score replaces an earlier
                // one.
                player.Call("LeaderboardsService/PostScores", Enumerable.Range(round * Operation.LONGEST_LIST, Operation.LONGEST_LIST)
                    .Select(board => new LeaderboardScore { Identifier = (uint)board }).ToList());
            }
            else if (what == "referrals")
            {
                string source = new('x', 3000);
                player.Call("InboxService/PostEvents", Enumerable.Range(0, 500)
                    .Select(number => (EventDataBase)new HandleReferralEvent { Id = $"{round} {number}", MediaSource = source }).ToList());
            }
            else if (what == "first records")
            {
                using BareClient newcomer = Player($"newcomer {round}");
                newcomer.Call("DataSyncService/CommitPlayerData", FillerRecord.Make(0, kilobytes: round % 2 == 0 ? 2000 : 5000));
            }
            else if (what == "new accounts")
            {
                using BareClient first = Player($"newcomer {round}"), second = Player($"another {round}");
                foreach (BareClient newcomer in (BareClient[])[first, second])
                {
                    // The small record at revision 0 comes first, so the large one follows as an
                    // update and not as a first record.
                    newcomer.Call("DataSyncService/CommitPlayerData", FillerRecord.Make(0, kilobytes: 1));
                    newcomer.Call("DataSyncService/CommitPlayerData", FillerRecord.Make(1, kilobytes: 900));
                }
            }
            else
            {
                string wish = $"{{\"event_name\":\"DeletePersonalDataPressed\",\"text\":\"{new string('x', 250_000)}\"}}";
                // Eight wishes of 250,000 characters make about 2 MB a round.
                for (int i = 0; i < 8; i++)
                {
                    using var request = new HttpRequestMessage(HttpMethod.Post, ReportCollector.EVENTS_PATH);
                    request.Content = new StringContent(wish);
                    // The signature is computed from the same text that is sent.
                    request.Headers.TryAddWithoutValidation("Authorization", new Event(wish).Sign);
                    other.Http.Send(request).Dispose();
                }
            }
        }
    }

    [Test]
    public void LargeRecordsShutNoNewcomersOut()
    {
        for (int number = 0; number < 15; number++)
        {
            using BareClient large = Player($"large {number}");
            // The outcome isn't checked: large records may be refused, but the newcomer's 60
            // kilobytes may not.
            large.Call("DataSyncService/CommitPlayerData", FillerRecord.Make(0, kilobytes: 1000));
        }

        using BareClient newcomer = Player("newcomer");
        Assert.That(newcomer.Call("DataSyncService/CommitPlayerData", FillerRecord.Make(0, kilobytes: 60)).As<bool>());
    }
}
