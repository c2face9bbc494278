using System.Collections.Concurrent;
using System.Diagnostics;
using Tests;

namespace Bench;

/// <summary>One server under 200 players at once, each of whom asks what a real game asks, as often as it does.</summary>
public class ManyPlayersBench : IBenchmark
{
    private const int PLAYERS = 200, POLLS_PER_COMMIT = 2;
    private const double MEGABYTE = 1 << 20;
    private const int FIRST_ACCOUNT = 1001;
    private const float STEP = 1 / 60f;

    private static readonly TimeSpan s_arrivals = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan s_duration = TimeSpan.FromSeconds(60);
    private static readonly TimeSpan s_pollInterval = TimeSpan.FromSeconds(10);

    /// <summary>The server is still getting ready for some of the first calls.</summary>
    private static readonly TimeSpan s_firstMoments = TimeSpan.FromSeconds(5);

    private readonly ConcurrentBag<(string Operation, TimeSpan Asked, double Milliseconds)> m_answers = [];
    private readonly ConcurrentBag<string> m_errors = [];
    private readonly Stopwatch m_sinceReady = new();

    public virtual string Name => "Server: many players";

    /// <summary>How many of them attack the server and the others all the time.</summary>
    protected virtual int Attackers => 0;

    public void Run(Report report)
    {
        byte[][] records = [.. MakeRecords()];
        DirectoryInfo folder = Directory.CreateTempSubdirectory("emberwake-bench-");
        using (var server = new ServerProcess(folder.FullName))
        {
            ServerProcess.Ports ports = server.Ready.Result!.Value;
            m_sinceReady.Start();
            Attacker[] attackers = [.. Enumerable.Range(0, Attackers).Select(number => new Attacker(ports, number))];
            int[] victims = [.. Enumerable.Range(FIRST_ACCOUNT, PLAYERS)];
            Thread[] threads =
            [
                .. attackers.Select(attacker => new Thread(() => attacker.Run(victims, () => m_sinceReady.Elapsed > s_duration))),
                .. Enumerable.Range(Attackers, PLAYERS - Attackers)
                    .Select(number => new Thread(() => Play(ports.Address, number, records))),
            ];
            foreach (Thread thread in threads)
                thread.Start();
            foreach (Thread thread in threads)
                thread.Join();
            if (Attackers > 0)
            {
                long memory = Process.GetProcessById(server.Id).PeakWorkingSet64;
                long disk = folder.EnumerateFiles("*", SearchOption.AllDirectories).Sum(file => file.Length);
                report.Row("attacks", $"{attackers.Sum(attacker => attacker.Answered):N0}");
                report.Row("the server's memory at its peak", $"{memory / MEGABYTE:0} MB", "300 MB");
                report.Row("its folder", $"{disk / MEGABYTE:0} MB", "50 MB");
            }
        }

        folder.Delete(recursive: true);
        Tell(report, $"of {PLAYERS - Attackers} players in a minute", _ => true);
        Tell(report, $"in the first {s_firstMoments.TotalSeconds:0} seconds", asked => asked < s_firstMoments);
        Tell(report, "in the rest of it", asked => asked >= s_firstMoments);
        report.Row("errors", m_errors.IsEmpty ? "0" : $"{m_errors.Count}, such as {m_errors.First()}", "0");
    }

    private void Tell(Report report, string when, Predicate<TimeSpan> counts)
    {
        (string Operation, TimeSpan Asked, double Milliseconds)[] calls =
            [.. m_answers.Where(answer => counts(answer.Asked)).OrderBy(answer => answer.Milliseconds)];
        double middle = calls[calls.Length / 2].Milliseconds, most = calls[calls.Length * 99 / 100].Milliseconds;
        report.Row($"{calls.Length:N0} calls {when}", $"{middle:0.0} ms, {most:0.0} ms at 99 %", "100 ms at 99 %");
        (string slowest, TimeSpan time, double longest) = calls[^1];
        report.Row("the longest of them", $"{longest:0} ms, {slowest} after {time.TotalSeconds:0.0} s");
    }

    /// <summary>A veteran's record, as it is after each of his commits.</summary>
    private static List<byte[]> MakeRecords()
    {
        GameContent.Load();
        GameCore.Create();
        for (TaskBase loading = new LoadUITask().Run(); !loading.HasFinished;)
            App.Step(STEP);
        PlayerStart.Begin();
        Dev.Play("run start-as veteran");

        PlayerData player = PlayerData.Current;
        List<byte[]> records = [];
        for (int commit = 0; commit <= s_duration / s_pollInterval / POLLS_PER_COMMIT; commit++)
        {
            player.Revision = commit;
            records.Add(Rududa.Serialize(player));
        }

        return records;
    }

    private void Play(string address, int number, byte[][] records)
    {
        var watch = Stopwatch.StartNew();
        Thread.Sleep(s_arrivals * number / PLAYERS);
        using var game = new BareClient(address);
        try
        {
            Time("logging in", () => game.LogIn($"player {number}"));
            Ask("RemoteDataService/GetGeneralData");
            Ask("DataSyncService/GetPlayerData");
            Commit(0);
            Ask("SocialService/GetFriendList");
            Ask("SocialService/GetSocialData");
            Ask("TitanService/GetTitanInfo");
            Ask("ArenaService/GetArenaInfo", null, true, false);
            Ask("GrandArenaService/GetGrandArenaInfo", null, true);
            Ask("ClanService/GetMyClan");
            Ask("ClanWarService/GetClanWarInfo", 0, 0, false);
            for (int poll = 1; watch.Elapsed + s_pollInterval < s_duration; poll++)
            {
                Thread.Sleep(s_pollInterval);
                Ask("InboxService/GetEvents", 0, 0, 0);
                if (poll % POLLS_PER_COMMIT == 0)
                    Commit(poll / POLLS_PER_COMMIT);
            }
        }
        catch (Exception exception)
        {
            m_errors.Add(exception.Message);
        }

        void Commit(int revision) => Ask("DataSyncService/CommitPlayerData", records[revision]);

        void Ask(string operation, params object?[] parameters) => Time(operation, () =>
        {
            BareClient.Answer answer = game.Call(operation, parameters);
            if (answer.Code is not (ServerResponseCodes.OK or ServerResponseCodes.NoData))
                m_errors.Add($"{operation}: {answer.Code}");
        });
    }

    private void Time(string operation, Action call)
    {
        TimeSpan asked = m_sinceReady.Elapsed;
        call();
        m_answers.Add((operation, asked, (m_sinceReady.Elapsed - asked).TotalMilliseconds));
    }
}

/// <summary>The same crowd with ten who would stop the server. The others must notice nothing.</summary>
public sealed class AttackedBench : ManyPlayersBench
{
    public override string Name => "Server: ten attackers among many players";

    protected override int Attackers => 10;
}
