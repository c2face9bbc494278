/*
 * Runs the server and the client as processes of their own, to test what can't be seen within the
 * test's process: a sudden kill, calls right after the start, damaged requests, and what the
 * client leaves on disk. Start launches a server and logs a player in; the tests then talk to it
 * over the network. The last test runs the client program twice with the same home folder and
 * reads its trace and the server's log.
 */
using System.Diagnostics;
using System.Text.Json;
using Server;

namespace Tests;

/// <summary>The real program.</summary>
[Category("Programs")]
public sealed class ProcessTests : EngineTest
{
    /// <summary>
    /// Reading Ready.Result blocks until the process has reported its address, so the player can
    /// log in at once. Process and player both belong to the caller, who has to dispose them.
    /// </summary>
    private static ServerProcess Start(out BareClient player)
    {
        var process = new ServerProcess(LocalServer.DataFolder);
        player = new BareClient(process.Ready.Result!.Value.Address).LogIn();
        return process;
    }

    [Test]
    public void AKillLosesNoCommitThatWasConfirmed()
    {
        int confirmed = 0;
        using (ServerProcess first = Start(out BareClient player))
        {
            // Commits in the background without a pause, so that the kill falls into the midst of
            // the work. The count goes up only after the server has confirmed a commit.
            var commits = Task.Run(() =>
            {
                while (player.Call("DataSyncService/CommitPlayerData", FillerRecord.Make(confirmed, 30)).As<bool>())
                    Interlocked.Increment(ref confirmed);
            });
            // Also goes on if the task has ended early, since the count would then never reach
            // 100.
            Await(() => Volatile.Read(ref confirmed) >= 100 || commits.IsCompleted);
            first.Kill();
            // The commit under way fails as its server is gone, which ends the task. From here on
            // the count is final.
            Assert.That(commits.Wait, Throws.Exception);
        }

        using ServerProcess second = Start(out BareClient again);
        Assert.That(confirmed, Is.GreaterThanOrEqualTo(100));
        // The last commit may have been stored without its answer getting through, so one more
        // than counted is right too. With 120 confirmed, 120 and 121 pass, and 119 would be a lost
        // commit.
        Assert.That(again.Call("DataSyncService/GetPlayerData").As<FillerRecord>().Revision, Is.InRange(confirmed, confirmed + 1));
        if (!OperatingSystem.IsWindows())
        {
            // On Unix only the owner may read and write the files of the data folder.
            foreach (string file in Directory.GetFiles(LocalServer.DataFolder))
                Assert.That(File.GetUnixFileMode(file), Is.EqualTo(UnixFileMode.UserRead | UnixFileMode.UserWrite), file);
        }
    }

    /// <summary>The first calls come before the tables are loaded and the configuration is made.</summary>
    [Test]
    public void NothingFailsInTheFirstMomentAfterAStart()
    {
        using ServerProcess process = Start(out BareClient player);
        using BareClient other = new BareClient(process.Ready.Result!.Value.Address).LogIn("B");
        (string Operation, object?[] Parameters)[] calls =
        [
            ("SocialService/SendGift", [other.ClientId, false]),
            ("InboxService/PostEvents",
                [new List<EventDataBase> { new ClanBossDamageMessage(), new TitanDamageMessage { Damage = 1 }, new ClanWarKillMessage() }]),
            ("ClanService/SendGift", [other.ClientId]),
            ("PromoService/RedeemCode", ["EMBERWAKE"]),
            ("GrandArenaService/GetGrandArenaInfo", [null, true]),
        ];
        // Sends all calls at once, each from a player of its own, so that none waits until another
        // has given the server time to load. The answers keep the order of the calls, which makes
        // the message readable.
        ServerResponseCodes[] answers = [.. calls.AsParallel().AsOrdered().WithDegreeOfParallelism(calls.Length).Select(call =>
        {
            using BareClient caller = new BareClient(process.Ready.Result!.Value.Address).LogIn(call.Operation);
            return caller.Call(call.Operation, call.Parameters).Code;
        })];
        // A refusal is fine at this moment; only an internal error is not.
        Assert.That(answers, Has.None.EqualTo(ServerResponseCodes.InternalError), string.Join(' ', answers));
        Assert.That(player.Call("InfoService/Ping").Code, Is.EqualTo(ServerResponseCodes.OK));
    }

    [TestCase(1_500)]
    [TestCase(100_000, Explicit = true)]
    public void DamagedRequestsLeaveItAnswering(int count)
    {
        using ServerProcess process = Start(out BareClient player);
        // The seed is the number of requests, so each case damages the same places in every run
        // and a failing request can be repeated.
        var random = new Random(count);
        (string Operation, object?[] Parameters)[] calls =
        [
            ("DataSyncService/CommitPlayerData", [Rududa.Serialize(new PlayerSummary { Name = "Wren", Blacklist = [1, 2] })]),
            ("InboxService/PostEvents",
                [new List<EventDataBase> { new PlayerMessage { Id = "1", Message = "hello" }, new GenericMessage() }]),
            ("LeaderboardsService/PostScores", [new List<LeaderboardScore> { new() { Score = 5 } }]),
            ("ZedivoService/ApplyPromoCampaignChanges", [new PromoCampaignChangesData { Message = new GenericMessage() }]),
            ("AuthService/AuthChallangeResponse", [player.ClientId, new byte[16]]),
        ];
        for (int i = 0; i < count; i++)
        {
            (string operation, object?[] parameters) = calls[i % calls.Length];
            (ArraySegment<byte> sound, int parameterBytes) = player.Pack(parameters);
            byte[] body = sound.ToArray();
            int at = random.Next(body.Length);
            // One request in four is cut off, one gets one to eight bytes of 0xFF put in, and the
            // other two have a single bit flipped, on average.
            body = random.Next(4) switch
            {
                0 => body[..at],
                1 => [.. body[..at], .. Enumerable.Repeat(byte.MaxValue, random.Next(1, 9)), .. body[at..]],
                _ => [.. body[..at], (byte)(body[at] ^ (1 << random.Next(8))), .. body[(at + 1)..]],
            };

            // Signed anew, so that the damage reaches the readers behind the check.
            int claimed = at < parameterBytes ? parameterBytes + body.Length - sound.Count : parameterBytes;
            // The stated length of the parameters follows the damage: three bytes put in at
            // position 10 of 40 make it 43, while damage behind the parameters leaves it at 40.
            Assert.That(player.Send(operation, body, claimed, player.Sign(body)).Code,
                Is.Not.AnyOf(ServerResponseCodes.HostUnreachable, ServerResponseCodes.InternalError), $"request {i}");
        }

        Assert.That(player.Call("InfoService/Ping").Code, Is.EqualTo(ServerResponseCodes.OK));
        // 512 << 20 is 512 MiB. The peak is measured, so a large block that a damaged length
        // caused counts even if it was freed at once.
        Assert.That(Process.GetProcessById(process.Id).PeakWorkingSet64, Is.LessThan(512 << 20));
    }

    [Test]
    public void TheGameLogsInOnceComesBackAsTheSamePlayerAndLogsNoSecret()
    {
        string home = Path.Combine(App.savePath, "home"), trace = Path.Combine(App.savePath, "trace");
        string[] switches = ["--home", home, "--trace", trace, "--developer", "--run"];

        // The first run finds an empty home folder and has to register; the second, below, must
        // get by with what this one saved.
        Programs.Run("Client", [.. switches, "version"]);
        // Splitting at spaces and slashes puts the service at index 1, the operation at 2 and the
        // note about the signature at 3.
        string[][] first = [.. OpenFile.ReadLines(trace).Select(line => line.Split(' ', '/'))];
        (int code, string[] lines) = Programs.Run("Client", [.. switches, "login"]);

        Assert.That(first[..4].Select(call => call[2]),
            Is.EqualTo(new[] { "GetServerTime", "Reg", "AuthRequest", "AuthChallangeResponse" }));
        // The first four calls set up the login. After them each call has to be signed, except
        // those to InfoService.
        Assert.That(first[4..].Where(call => call[1] != "InfoService").Select(call => call[3]), Is.All.EqualTo("signed"));
        Assert.That((code, lines[^1]), Is.EqualTo((0, "Logged in as client 1001")));
        // The second run appends to the same trace, so the lines of the first are skipped. It may
        // only ask whether its general data is still current, not load it again.
        Assert.That(OpenFile.ReadLines(trace).Skip(first.Length),
            Has.Some.Contains("ValidateGeneralDataRevision").And.None.Contains("GetGeneralData"));

        string profile = Path.Combine(home, "data", "default");
        byte[] key = AccountKey(home);
        string serverLog = Path.Combine(profile, "server", ServerProcess.LOG_FILE);
        // With the calendar of some cultures the year wouldn't begin with 20, so a date written by
        // the machine's settings would show here.
        Assert.That(OpenFile.ReadLines(serverLog), Has.All.Match(@"^20\d\d-"), "the machine's calendar");
        string logs = OpenFile.ReadText(trace) + OpenFile.ReadText(serverLog);
        LocalAccounts accounts =
            JsonSerializer.Deserialize<LocalAccounts>(File.ReadAllBytes(Path.Combine(profile, LocalAccounts.FILE_NAME)))!;
        // Single throws unless there is exactly one account, so this also shows that the second
        // run registered no other.
        Assert.That(logs, Does.Not.Contain(Convert.ToBase64String(key)).And.Not.Contain(accounts.List.Single().Uid));
    }

    /// <summary>
    /// Reads the key from the file in which the client keeps its login. The client must have
    /// registered with this home folder before, or there is no file to read.
    /// </summary>
    internal static byte[] AccountKey(string home) =>
        Rududa.Deserialize<UserAuthData>(File.ReadAllBytes(Path.Combine(home, "data", "default", LocalData.AuthDataFile)))!.key;
}
