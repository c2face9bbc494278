/*
 * Tests how milestone codes reach the server through ReportQueue, which keeps each code in a file
 * named by its number. The first test takes the whole path, with a file left by an earlier run and
 * a server that can't be reached at first; a file goes away once its code is delivered. The other
 * two drive the queue alone and check its numbering and its limit.
 */
namespace Tests;

public sealed class MilestoneTests : ServerTest
{
    private static string PendingEvents => Path.Combine(GameCore.PersistentDataPath, "PendingEvents");

    [TearDown]
    public void ForgetServer() => Switches.Set();

    [Test]
    public void EachCodeArrivesOnceAlsoThoseOfAnEarlierRunAndOfAnOutage()
    {
        GatelineController.Sdk = new TestSdk();
        GatelineController.HasPlayerGivenInitialConsent = true;
        Directory.CreateDirectory(PendingEvents);
        File.WriteAllText(Path.Combine(PendingEvents, "3"), "left_by_a_crash");
        Switches.Set("--server", "127.0.0.1:9");
        GatelineController.Open(static () => { });
        Frames(3);

        GatelineReportingAnalyticsController.SendEvent("player_login_4", GatelineReportingDailyEventTypes.Login);
        GatelineReportingAnalyticsController.SendEvent("player_login_4", GatelineReportingDailyEventTypes.Login);
        // The failure must be in the log before the address changes, or the code might never have
        // met the outage.
        Await(() => Logged.Exists(entry => entry.Text.Contains("Failed to send analytics event player_login_4")));
        NetConfig.Instance.UseLocalServer(Address);
        GatelineReportingAnalyticsController.SendEvent("ship_1001", GatelineReportingDailyEventTypes.None);

        Until(() => DailyLinesOf("milestones").Length == 3);
        Until(() => Directory.GetFiles(PendingEvents).Length == 0);
        // The code is the last quoted value of a line, hence the second part from the end. Sorting
        // makes the order of arrival irrelevant.
        string[] codes = [.. DailyLinesOf("milestones").Select(line => line.Split('"')[^2]).Order()];
        Assert.That(codes, Is.EqualTo((string[])["left_by_a_crash", "player_login_4", "ship_1001"]));
    }

    [Test]
    public void AQueueGoesOnWhereTheLastRunLeftIt()
    {
        string folder = Path.Combine(App.savePath, "queue");
        Directory.CreateDirectory(folder);
        foreach (string name in Enumerable.Range(1, 12).Select(id => $"{id}").Concat(["x", "7.tmp", "007"]))
            File.WriteAllText(Path.Combine(folder, name), $"code {name}");

        var queue = new ReportQueue(folder);
        queue.InitEventsQueue();
        // Ids are sorted as numbers, since as text 10 would come before 2. The name 007 is no id,
        // although it could be read as 7.
        Assert.That(queue.Ids, Is.EqualTo(Enumerable.Range(1, 12)));
        Assert.That((queue.First.EventID, queue.QueueEvent("new"), File.ReadAllText(Path.Combine(folder, "13"))),
            Is.EqualTo(("code 1", 13, "new")));

        queue.Ids.ForEach(queue.RemoveEventFromQueue);
        Assert.That(Directory.GetFiles(folder).Select(Path.GetFileName), Is.EquivalentTo(new[] { "x", "7.tmp", "007" }));
        // Once the queue is empty, numbering starts at 1 again.
        Assert.That(queue.QueueEvent("first again"), Is.EqualTo(1));

        // The highest number there is, and the way back past one that is taken.
        File.WriteAllText(Path.Combine(folder, $"{int.MaxValue - 2}"), "");
        queue.InitEventsQueue();
        // After int.MaxValue - 1 the count starts over; 1 still holds "first again", so the next
        // code gets 2.
        Assert.That((queue.QueueEvent("last"), queue.QueueEvent("after")), Is.EqualTo((int.MaxValue - 1, 2)));
        queue.InitEventsQueue();
        // The highest number is still in use after reloading, so the search again starts from
        // below and finds 3 free.
        Assert.That((queue.QueueEvent("next run"), queue.First.EventID), Is.EqualTo((3, "first again")));
    }

    [Test]
    public void AQueueDropsItsOldestWhenItIsFull()
    {
        var queue = new ReportQueue(SafeFile.Folder(Path.Combine(App.savePath, "queue")));
        for (int i = 1; i <= 1024; i++)
            queue.QueueEvent($"{i}");
        // The 1024th code pushes out the oldest together with its file, which leaves 1023 that
        // begin with "2".
        Assert.That((queue.Count, queue.First.EventID, File.Exists(Path.Combine(App.savePath, "queue", "1"))),
            Is.EqualTo((1023, "2", false)));
    }
}
