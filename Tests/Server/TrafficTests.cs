using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Server;

namespace Tests;

/// <summary>Somebody sends much and never ends, or asks for much and never reads it. Another player must notice nothing.</summary>
public sealed class TrafficTests : ServerTest
{
    private const int MEGABYTE = 1 << 20;

    private readonly List<TcpClient> m_open = [];

    [TearDown]
    public void HangUp()
    {
        m_open.ForEach(client => client.Dispose());
        m_open.Clear();
    }

    [TestCase("crash reports", 50)]
    [TestCase("registrations", 300)]
    [TestCase("large calls", 5)]
    [TestCase("answers", 200)]
    public void WhatStandsStillFillsNoMemoryAndHoldsNobodyUp(string what, int count)
    {
        using BareClient rude = Player(), other = Player("B");
        rude.Call("DataSyncService/CommitPlayerData", FillerRecord.Make(0, kilobytes: 900));
        for (int i = 0; i < count; i++)
            Begin(what, rude);

        TimeSpan slowest = default;
        long most = 0;
        for (int revision = 0; revision < 20; revision++)
        {
            long start = Stopwatch.GetTimestamp();
            Assert.That(other.Call("DataSyncService/CommitPlayerData", FillerRecord.Make(revision, kilobytes: 300)).As<bool>());
            slowest = new[] { slowest, Stopwatch.GetElapsedTime(start) }.Max();
            most = Math.Max(most, Host.Traffic.Taken);
            Thread.Sleep(50);
        }

        TestContext.Out.WriteLine($"{slowest.TotalMilliseconds:0} ms, {most / MEGABYTE} MB");
        Assert.That(slowest, Is.LessThan(TimeSpan.FromSeconds(PATIENCE / 10)));
        Assert.That(most, Is.LessThan(Traffic.ROOM + 40 * MEGABYTE));
    }

    [TestCase("registrations", ExpectedResult = true)]
    [TestCase("answers", ExpectedResult = true)]
    [TestCase("slow registrations", ExpectedResult = false)]
    public bool WhatStandsStillIsCutAlsoWithoutACrowd(string what)
    {
        Host.Traffic.Patience = TimeSpan.FromSeconds(1);
        using BareClient rude = Player();
        rude.Call("DataSyncService/CommitPlayerData", FillerRecord.Make(0, kilobytes: 900));
        Begin(what.Split(' ')[^1], rude);
        Await(() => Host.Traffic.Taken > 0);
        for (long end = Environment.TickCount64 + 4000; Host.Traffic.Taken > 0 && Environment.TickCount64 < end; Thread.Sleep(50))
        {
            if (what.StartsWith("slow"))
                m_open[0].GetStream().WriteByte(0);
        }

        return Host.Traffic.Taken == 0;
    }

    private void Begin(string what, BareClient rude)
    {
        (ArraySegment<byte> question, int parameterBytes) = rude.Pack();
        _ = what switch
        {
            "crash reports" => Send(CrashReporter.COLLECTOR_PATH, "Content-Type: multipart/form-data; boundary=x\r\n",
                [.. "--x\r\nContent-Disposition: form-data; name=\"a\"; filename=\"b\"\r\n\r\n"u8, .. new byte[7 * MEGABYTE]],
                length: 8 * MEGABYTE),
            "registrations" => Send("/AuthService/Reg", "x-dl: 1000000\r\n", new byte[MEGABYTE - 1000], length: MEGABYTE),
            "large calls" => Send("/DataSyncService/CommitPlayerData", "x-dl: 1000000\r\n", new byte[9 * MEGABYTE], length: 10 * MEGABYTE),
            _ => Send("/DataSyncService/GetPlayerData", $"x-dl: {parameterBytes}\r\nx-di: {rude.Sign(question)}\r\n", question.ToArray(),
                question.Count),
        };
    }

    /// <summary>Sends what there is, and then neither sends nor reads anything.</summary>
    private async Task Send(string path, string headers, byte[] body, int length)
    {
        var client = new TcpClient { ReceiveBufferSize = 4096 };
        m_open.Add(client);
        try
        {
            IPEndPoint server = Host.Site.Http.Address;
            await client.ConnectAsync(server);
            NetworkStream stream = client.GetStream();
            await stream.WriteAsync(Encoding.ASCII.GetBytes(
                $"POST {path} HTTP/1.1\r\nHost: {server}\r\nContent-Length: {length}\r\nx-os: 0\r\n{headers}\r\n"));
            await stream.WriteAsync(body);
        }
        catch (Exception error) when (error is IOException or ObjectDisposedException)
        {
            // The server has sent him away, or the test is over.
        }
    }
}
