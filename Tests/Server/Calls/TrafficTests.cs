using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Tests;

/// <summary>Somebody keeps the server waiting in every way that fills its memory. Another player must notice nothing.</summary>
public sealed class TrafficTests : ServerTest
{
    private const int MEGABYTE = 1 << 20;

    /// <summary>With its code and its players, the server takes half of that.</summary>
    private const long MOST_MEMORY = 300 * MEGABYTE;

    [TestCase("crash reports", 50)]
    [TestCase("registrations", 300)]
    [TestCase("large calls", 5)]
    [TestCase("answers", 200)]
    [Category("Programs")]
    public void WhatStandsStillFillsNoMemoryAndHoldsNobodyUp(string what, int count)
    {
        using var server = new ServerProcess(LocalServer.DataFolder);
        string address = server.Ready.Result!.Value.Address;
        using BareClient rude = new BareClient(address).LogIn(), other = new BareClient(address).LogIn("B");
        rude.Call("DataSyncService/CommitPlayerData", FillerRecord.Make(0, kilobytes: 900));
        using var flood = new Flood(IPEndPoint.Parse(address), rude);
        for (int i = 0; i < count; i++)
            flood.Begin(what);

        TimeSpan slowest = default;
        for (int revision = 0; revision < 20; revision++)
        {
            long start = Stopwatch.GetTimestamp();
            Assert.That(other.Call("DataSyncService/CommitPlayerData", FillerRecord.Make(revision, kilobytes: 300)).As<bool>());
            slowest = new[] { slowest, Stopwatch.GetElapsedTime(start) }.Max();
            Thread.Sleep(100);
        }

        long memory = Process.GetProcessById(server.Id).PeakWorkingSet64;
        TestContext.Out.WriteLine($"{what}: {slowest.TotalMilliseconds:0} ms, {memory / MEGABYTE} MB");
        Assert.That(slowest, Is.LessThan(TimeSpan.FromSeconds(PATIENCE / 10)));
        Assert.That(memory, Is.LessThan(MOST_MEMORY));
    }

    /// <summary>Together they would fill all the room, and each alone has less to send than the player.</summary>
    [Test]
    public void WhoeverCrawlsAndComesBackWhenSentAwayHoldsNobodyUp()
    {
        IPAddress outside = OtherAddress.Require();
        using BareClient player = Player();
        using var over = new CancellationTokenSource();
        Task[] crowd = [.. Enumerable.Range(0, 400).Select(_ => Crawl(outside, over.Token))];
        Await(() => Host.Traffic.Taken > 40 * MEGABYTE);

        for (int revision = 0; revision < 10; revision++)
            Assert.That(player.Call("DataSyncService/CommitPlayerData", FillerRecord.Make(revision, kilobytes: 300)).As<bool>());

        over.Cancel();
        Task.WaitAll(crowd);
    }

    [TestCase("registrations", ExpectedResult = true)]
    [TestCase("answers", ExpectedResult = true)]
    [TestCase("slow registrations", ExpectedResult = false)]
    public bool WhatStandsStillIsCutAlsoWithoutACrowd(string what)
    {
        Host.Traffic.Patience = TimeSpan.FromSeconds(2);
        using BareClient rude = Player();
        rude.Call("DataSyncService/CommitPlayerData", FillerRecord.Make(0, kilobytes: 1));

        // More than the system takes on its way.
        State.Database.Execute("UPDATE records SET bytes = zeroblob($1)", 30 * MEGABYTE);
        using var flood = new Flood(Host.Site.Http.Address, rude);
        flood.Begin(what.Split(' ')[^1]);
        Await(() => Host.Traffic.Taken > 0);
        for (long end = Environment.TickCount64 + 8000; Host.Traffic.Taken > 0 && Environment.TickCount64 < end; Thread.Sleep(50))
        {
            if (what.StartsWith("slow"))
                flood.GoOn();
        }

        return Host.Traffic.Taken == 0;
    }

    private async Task Crawl(IPAddress from, CancellationToken over)
    {
        while (!over.IsCancellationRequested)
        {
            using var client = new TcpClient(new IPEndPoint(from, 0));
            try
            {
                await client.ConnectAsync(Host.Site.Http.Address, over);
                await client.GetStream().WriteAsync(
                    "POST /AuthService/Reg HTTP/1.1\r\nHost: localhost\r\nContent-Length: 130000\r\n\r\nWell,"u8.ToArray(), over);
                _ = await client.GetStream().ReadAsync(new byte[1], over);
            }
            catch (Exception error) when (error is IOException or SocketException or OperationCanceledException)
            {
                // He was sent away, or the test is over.
            }
        }
    }
}
