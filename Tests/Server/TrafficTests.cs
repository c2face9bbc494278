using System.Diagnostics;
using System.Net;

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
}
