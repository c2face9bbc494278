using System.Diagnostics;
using System.Net;
using Server;
using Tests;

namespace Bench;

/// <summary>Round trips to the real server process, with framing, signatures and the flush to disk.</summary>
public sealed class ServerBench : IBenchmark
{
    private const int RECORD_KB = 300, WARM_UP = 200, CALLS = 500;

    public string Name => "Server";

    public void Run(Report report)
    {
        // The echo comes first, so that this side's own first calls don't count as the server's start.
        string echo = MeasureEcho();
        DirectoryInfo folder = Directory.CreateTempSubdirectory("emberwake-bench-");
        var watch = Stopwatch.StartNew();
        using (var server = new ServerProcess(folder.FullName))
        {
            using var player = new BareClient(server.Ready.Result!.Value.Address);
            player.Call("InfoService/Ping");
            report.Row("first answer after the start", $"{watch.Elapsed.TotalSeconds:0.00} s", "0.7 s");

            player.LogIn();
            report.Row("commit a 300 KB record", Time(revision => FillerRecord.Make(revision, RECORD_KB), record =>
                _ = player.Call("DataSyncService/CommitPlayerData", record).As<bool>() ? 0
                    : throw new InvalidOperationException("Refused")),
                "10 ms at 99 %");
            report.Row("fetch it", Time(_ => [], _ => player.Call("DataSyncService/GetPlayerData")));
        }

        report.Row("the bytes of that commit to a bare Kestrel echo", echo);
        folder.Delete(recursive: true);
    }

    private static string MeasureEcho()
    {
        using var echo = new HttpPort(new IPEndPoint(IPAddress.Loopback, 0), new Door());
        echo.Serve(async http =>
        {
            byte[] received = new byte[http.Request.ContentLength!.Value];
            await http.Request.Body.ReadExactlyAsync(received);
            await http.Response.Body.WriteAsync(received);
        });
        using var client = new BareClient($"{echo.Address}");
        byte[] body = client.Pack(FillerRecord.Make(0, RECORD_KB)).Body.ToArray();
        return Time(_ => body, bytes => client.Send("", bytes, 0, ""));
    }

    private static string Time(Func<int, byte[]> prepare, Action<byte[]> call)
    {
        List<double> times = [];
        for (int i = 0; i < WARM_UP + CALLS; i++)
        {
            byte[] bytes = prepare(i);
            long started = Stopwatch.GetTimestamp();
            call(bytes);
            if (i >= WARM_UP)
                times.Add(Stopwatch.GetElapsedTime(started).TotalMilliseconds);
        }

        times.Sort();
        return $"{times[CALLS / 2]:0.0} ms, {times[CALLS * 99 / 100]:0.0} ms at 99 %";
    }
}
