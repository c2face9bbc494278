/*
 * Feeds crash reports to the server over HTTP and straight through State.Crashes.Add, then reads
 * the folders they leave on disk. Both tests point the shared CrashReporter.CollectorAddress at
 * the running server before they send, and wait for the sending to end before they look.
 */
using System.Net;
using System.Text;
using Server;

namespace Tests;

public sealed class CrashStoreTests : ServerTest
{
    private static string Folder => Path.Combine(DataFolder, "crashes");

    [Test]
    public void CrashReportsAreUnpackedAndTheNewestHundredKept()
    {
        // Fills the store to its limit, so the two reports sent below must push out two of these:
        // 98 + 2 = 100.
        for (int i = 0; i < 100; i++)
            State.Crashes.Add([]);
        string log = string.Concat(Enumerable.Repeat("a line that repeats\n", 500)) + "the end";
        CrashReporter.CollectorAddress = $"http://{Address}{CrashReporter.COLLECTOR_PATH}";
        using BareClient player = Player();

        CrashReporter.Send("boom", "at Here()", LogKind.Exception, new StringBuilder(log)).Wait();
        CrashReporter.CollectorAddress = "";
        player.Call("CrashReportsService/ProcessCrashData", "../name", "", "", "debug log", "", "", new byte[]
            { 1, 0 }, true, "", "", null);

        // Sorted by name, the newest reports must stand last, in the order in which they came.
        string[] reports = [.. Directory.GetDirectories(Folder).Order()];
        Assert.That(reports, Has.Length.EqualTo(100));
        Assert.That(reports[^2..].Select(report => File.ReadAllText(Path.Combine(report, "log.txt"))),
            Is.EqualTo(new[] { log, "debug log" }));
        Assert.That(File.ReadAllText(Path.Combine(reports[^2], "report.txt")), Does.Contain("Exception: boom"));

        using var huge = new HttpRequestMessage(HttpMethod.Post, CrashReporter.COLLECTOR_PATH) { Headers = { ExpectContinue = true } };
        // 9 << 20 is 9 MiB, which the server must refuse by its size.
        huge.Content = new MultipartFormDataContent { { new ByteArrayContent(new byte[9 << 20]), "upload_file_minidump", "log" } };
        Assert.That(player.Http.Send(huge).StatusCode, Is.EqualTo(HttpStatusCode.RequestEntityTooLarge));
    }

    [Test]
    public void CrashReportsTakeLittleRoom()
    {
        CrashReporter.CollectorAddress = $"http://{Address}{CrashReporter.COLLECTOR_PATH}";
        CrashReporter.Send(new string('x', 1 << 20), "at Here()", LogKind.Exception,
            new StringBuilder().Append('x', 15 << 20).Append("the end")).Wait();
        // About 16 MiB of text went in, and less than 2 MiB may lie on disk.
        Assert.That(SizeOf(Folder), Is.LessThan(2 << 20));
        Assert.That(File.ReadAllText(Directory.GetFiles(Folder, "log.txt", SearchOption.AllDirectories).Single()),
            Does.EndWith("the end"));

        for (int i = 0; i < 15; i++)
            State.Crashes.Add([], ("screen.jpg", new byte[8 << 20]));
        // 15 pictures of 8 MiB make 120 MiB, so old ones must go until ten to twelve are left.
        Assert.That(SizeOf(Folder), Is.InRange(80 << 20, 100 << 20));
    }
}
