using System.Diagnostics;
using System.Net;
using System.Text;

namespace Tests;

/// <summary>What somebody may try who reaches the server, without a session or with one.</summary>
public sealed class StrangerTests : ServerTest
{
    private static string Crashes => Path.Combine(DataFolder, "crashes");

    [TestCase("", "", ExpectedResult = HttpStatusCode.OK)]
    [TestCase("Origin", "http://page.example", ExpectedResult = HttpStatusCode.Forbidden)]
    [TestCase("Origin", "null", ExpectedResult = HttpStatusCode.Forbidden, TestName = "a page from a file or a frame")]
    [TestCase("Host", "page.example", ExpectedResult = HttpStatusCode.Forbidden, TestName = "a name that was made to point here")]
    [TestCase("Host", "localhost", ExpectedResult = HttpStatusCode.OK)]
    [TestCase("Host", "[::1]:80", ExpectedResult = HttpStatusCode.OK)]
    public HttpStatusCode AWebPageGetsNoAnswer(string header, string value)
    {
        using var client = new BareClient(Address);
        using var form = new HttpRequestMessage(HttpMethod.Post, CrashReporter.COLLECTOR_PATH);
        form.Content = new MultipartFormDataContent { { new StringContent("a page"), "Comments" } };
        if (header.Length > 0)
            form.Headers.TryAddWithoutValidation(header, value);

        HttpStatusCode answer = client.Http.Send(form).StatusCode;
        Assert.That(Directory.Exists(Crashes), Is.EqualTo(answer == HttpStatusCode.OK));
        return answer;
    }

    [Test]
    public void CrashReportsTakeLittleRoom()
    {
        CrashReporter.CollectorAddress = $"http://{Address}{CrashReporter.COLLECTOR_PATH}";
        CrashReporter.Send(new string('x', 1 << 20), "at Here()", LogKind.Exception,
            new StringBuilder().Append('x', 15 << 20).Append("the end")).Wait();
        Assert.That(SizeOf(Crashes), Is.LessThan(2 << 20));
        Assert.That(File.ReadAllText(Directory.GetFiles(Crashes, "log.txt", SearchOption.AllDirectories).Single()),
            Does.EndWith("the end"));

        for (int i = 0; i < 15; i++)
            State.Crashes.Add([], ("screen.jpg", new byte[8 << 20]));
        Assert.That(SizeOf(Crashes), Is.InRange(80 << 20, 100 << 20));
    }

    [Test]
    public void NeitherAForeignQuestionNorAWrongAnswerSpoilsALogin()
    {
        using BareClient owner = Player(), stranger = new(Address);
        byte[] answer = owner.Solve();

        for (int i = 0; i < 20; i++)
            stranger.Call("AuthService/AuthRequest", owner.ClientId);
        Assert.That(Respond(stranger, new byte[16]), Is.EqualTo(ServerResponseCodes.WrongChallangeResponse));

        Assert.That((Respond(owner, answer), Respond(stranger, answer)),
            Is.EqualTo((ServerResponseCodes.OK, ServerResponseCodes.WrongChallangeResponse)));

        ServerResponseCodes Respond(BareClient client, byte[] hash) =>
            client.Call("AuthService/AuthChallangeResponse", owner.ClientId, hash).Code;
    }

    /// <summary>Each list is as long as a call may bring, or longer by one.</summary>
    [Test]
    public void ALongListIsRefusedAndTheLongestHoldsNobodyUp()
    {
        using BareClient sender = Player(), other = Player("B");
        Assert.That(Post(1), Is.EqualTo(ServerResponseCodes.DataCorruption));
        Assert.That(sender.Call("LeaderboardsService/PostScores", Scores(Server.Operation.LONGEST_LIST + 1)).Code,
            Is.EqualTo(ServerResponseCodes.DataCorruption));

        Task<ServerResponseCodes> longest = Task.Run(() => Post(0));
        TimeSpan slowest = default;
        for (int revision = 0; revision == 0 || !longest.IsCompleted; revision++)
        {
            long start = Stopwatch.GetTimestamp();
            Assert.That(other.Call("DataSyncService/CommitPlayerData", FillerRecord.Make(revision, 500)).Code,
                Is.EqualTo(ServerResponseCodes.OK));
            slowest = new[] { slowest, Stopwatch.GetElapsedTime(start) }.Max();
        }

        Assert.That((longest.Result, slowest < TimeSpan.FromSeconds(PATIENCE / 10)), Is.EqualTo((ServerResponseCodes.OK, true)),
            $"a commit took {slowest}");

        ServerResponseCodes Post(int more) => sender.Call("InboxService/PostEvents", Letters(Server.Operation.LONGEST_LIST + more)).Code;
    }

    private static List<EventDataBase> Letters(int count) =>
        [.. Enumerable.Range(0, count).Select(number => new PlayerMessage { Id = $"{number}", ReceiverId = 1002 })];

    private static List<LeaderboardScore> Scores(int count) =>
        [.. Enumerable.Range(0, count).Select(number => new LeaderboardScore { Identifier = (uint)number })];

    private static long SizeOf(string folder) =>
        new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories).Sum(file => file.Length);
}
