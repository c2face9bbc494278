/*
 * Tests RemoteFile against a server whose replies a script can alter one by one. A download first
 * asks for information and a checksum side file, then fetches ranges into Partial, and the result
 * appears at Final when it is complete. Most tests set a script, run the file through Finish,
 * which waits out automatic retries, and then check the bytes or the error. Others look at the
 * requests the server recorded, to see what was resumed, repeated or left out.
 */
using System.Net;
using System.Net.Sockets;
using static Game.Content.RemoteFileBase;
using static Tests.ScriptedServer;
using Script = System.Func<Tests.ScriptedServer.Request, Tests.ScriptedServer.Reply, Tests.ScriptedServer.Reply?>;

namespace Tests;

public sealed class RemoteFileTests : DownloadTest
{
    /// <summary>
    /// Carries a body of its own, so the tests also notice if the text of an error page ended up in
    /// the file.
    /// </summary>
    private static readonly Reply s_busy = new(503, "<h1>busy</h1>"u8.ToArray());

    private static TestCaseData Case(string name, Error outcome, Script script) =>
        new TestCaseData(script, outcome).SetArgDisplayNames(name);

    /// <summary>
    /// A script gets the request and the regular reply; returning null hangs up without an answer.
    /// RangeNumber counts range requests from 0, so "one short body" spoils the third, and First is
    /// not negative only for range requests. Passing troubles, such as four 503 in a row or a
    /// missing side file, must still end in a complete file. Lasting ones must end in the error
    /// that names them.
    /// </summary>
    private static IEnumerable<TestCaseData> Replies() =>
    [
        Case("header split over two reads", Error.None, (_, reply) => reply with { SplitAt = 20 }),
        Case("lower-case names", Error.None, (_, reply) => reply with { LowerCase = true }),
        Case("every reply closes", Error.None,
            (_, reply) => reply with { Fields = reply.Fields + "Connection: close\r\n", HangsUp = true }),
        Case("every reply hangs up unannounced", Error.None, (_, reply) => reply with { HangsUp = true }),
        Case("one short body", Error.None, (ask, reply) => ask.RangeNumber == 2
            ? reply with { Body = reply.Body[..99], HangsUp = true } : reply),
        Case("four 503 in a row", Error.None, (ask, reply) => ask.RangeNumber is >= 1 and <= 4 ? s_busy : reply),
        Case("redirect", Error.None, (ask, reply) => ask.Target.Contains("/moved/") ? reply
            : Redirect(ask.Target.Replace("/file", "/moved/file"))),
        Case("redirect to nowhere, once", Error.None, (ask, reply) => ask.RangeNumber == 1 ? Redirect("http://127.0.0.1:1/file") : reply),
        Case("no side file", Error.None, (ask, reply) => ask.Target.EndsWith(".crc32") ? new Reply(404, []) : reply),
        Case("side file of four bytes", Error.None, (ask, reply) => ask.Target.EndsWith(".crc32")
            ? new Reply(200, reply.Body[..4]) : reply),
        Case("always 503", Error.HttpServerError, (_, _) => s_busy),
        Case("always hangs up", Error.HttpServerError, (_, _) => null),
        Case("404", Error.HttpClientError, (_, _) => new Reply(404, [])),
        Case("304", Error.UnhandledStatusCode, (_, _) => new Reply(304, [])),
        Case("endless redirect", Error.UnhandledStatusCode, (ask, _) => Redirect(ask.Target)),
        Case("redirect to another scheme", Error.UnhandledStatusCode, (_, _) => Redirect("file:///etc/passwd")),
        Case("200 instead of 206", Error.UnhandledStatusCode, (_, reply) => reply with { Status = 200 }),
        Case("no Content-Range", Error.UnhandledStatusCode, (_, reply) => reply with { Fields = "" }),
        Case("another first byte", Error.UnhandledStatusCode,
            (_, reply) => reply with { Fields = reply.Fields.Replace("bytes 0-", "bytes 1-") }),
        Case("another total", Error.ContentChanged, (_, reply) => reply with { Fields = reply.Fields.Replace("/600000", "/1600000") }),
        Case("body beyond the buffer", Error.InvalidContentLength, (ask, reply) => ask.First >= 0
            ? reply with { Length = "9000000" } : reply),
        Case("no length", Error.ContentNotFound, (_, reply) => reply with { Length = null }),
        Case("length 512", Error.InvalidContentLength, (_, reply) => reply with { Length = "512" }),
        Case("unreadable length", Error.InvalidContentLength, (_, reply) => reply with { Length = "many" }),
        Case("short side file", Error.InvalidCrc32File, (ask, reply) => ask.Target.EndsWith(".crc32") ? new Reply(200, [1]) : reply),
    ];

    [TestCaseSource(nameof(Replies))]
    public void EndsAsTheRepliesDeserve(Script script, Error outcome)
    {
        Server.Script = script;
        using IRemoteFile file = Finish(NewFile());
        // For a failure both state and error are compared, since ending in the wrong error would
        // mislead whoever reports it.
        if (outcome == Error.None)
            AssertArrived(file);
        else
            Assert.That((file.CurrentState, file.LastError), Is.EqualTo((State.Fail, outcome)));
    }

    [Test]
    public void BeginsWithTheSmallestRangeAndAProbe()
    {
        using IRemoteFile file = Finish(NewFile());
        // Both ends of a range are inclusive: the first covers 102,401 bytes and the probe after
        // it 1,025.
        Assert.That(Server.Ranges.Take(2).Select(range => (range.First, range.Last)), Is.EqualTo(new[] { (0, 102400), (102401, 103425) }));
        // The last byte has index 599,999, so the final request reaches one past the end.
        Assert.That(Server.Ranges[^1].Last, Is.EqualTo(600_000));
        // The checksum is the first four bytes of the side file, written as eight hexadecimal
        // digits.
        Assert.That(file.GetCrc32(), Is.EqualTo(Convert.ToHexString(SideFile.Compute(Final), 0, 4)));
    }

    [Test]
    public void AnAnswerThatStopsJustBeforeTheEndIsCompletedUnharmed()
    {
        const int STOP = 599_996;
        // A range that would cross STOP is answered only up to byte 599,995, and its Content-Range
        // says so. One that starts at 500,000 gets 99,996 bytes, and the last four need another
        // request. Without a side file the download cannot detect damage and repair it unnoticed,
        // so AssertArrived sees any harm done.
        Server.Script = (ask, reply) => ask.Target.EndsWith(".crc32") ? new Reply(404, [])
            : ask.First is >= 0 and < STOP && ask.Last >= STOP
                ? new Reply(206, reply.Body[..(STOP - ask.First)], $"Content-Range: bytes {ask.First}-{STOP - 1}/600000\r\n") : reply;
        using IRemoteFile file = Finish(NewFile());
        AssertArrived(file);
    }

    [Test]
    public void ALastRangeLargerThanAChunkEnds()
    {
        // The first three terms are the ranges expected before the last one, which then starts at
        // 257,027 and ends at 1,327,027, a distance of 1,070,000.
        Server.Content = RandomBytes(102_401 + 1025 + 153_601 + 1_070_000);
        using IRemoteFile file = Finish(NewFile());
        AssertArrived(file);
        // Range sizes depend on the speed reached, so a slow machine makes the test inconclusive
        // instead of failed.
        Assume.That(Server.Ranges[^1].Last - Server.Ranges[^1].First, Is.EqualTo(1_070_000),
            "the machine was too slow for the largest range");
    }

    [Test]
    public void GoesOnWhereADisposedDownloadStopped()
    {
        var stuck = new TaskCompletionSource();
        // Holds back the fourth range until `stuck` is set, then hangs up. The first download is
        // thus disposed while it waits, with three ranges already written.
        Server.Script = (ask, reply) => ask.RangeNumber == 3 && stuck.Task.Wait(TimeSpan.FromSeconds(PATIENCE)) ? null : reply;
        using (RemoteFile first = NewFile())
        {
            first.Download(getInfoOnly: false);
            Until(() => Server.Ranges.Length == 4);
        }
        // Set only after the disposal, so no answer to the fourth range can reach the first
        // download.
        stuck.SetResult();

        using IRemoteFile second = Finish(NewFile(), getInfoOnly: true);
        // Asking for information alone already reports the bytes left in Partial, which end where
        // the unanswered range began.
        Assert.That((second.CurrentState, second.DownloadedSize), Is.EqualTo((State.InfoReceived, Server.Ranges[3].First)));
        AssertArrived(Finish(second));
        Assert.That(Server.Ranges[4].First, Is.EqualTo(Server.Ranges[3].First));
    }

    [TestCase(1, Error.None, TestName = "a byte changed in the middle is noticed and fetched again")]
    [TestCase(1000, Error.ContentChanged, TestName = "a file that is spoilt every time is given up and not kept")]
    public void Damage(int times, Error outcome)
    {
        Server.Content = RandomBytes(times == 1 ? 5_000_000 : 600_000);
        int middle = Server.Content.Length / 2;
        Server.Script = (ask, reply) =>
        {
            // `times` is counted down only when a range covers the middle, because it stands last
            // in the condition. With 600,000 bytes the middle is 300,000, so a range that starts
            // at 250,000 has its byte 50,000 changed.
            if (ask.First >= 0 && ask.First <= middle && middle <= ask.Last && times-- > 0)
                reply.Body[middle - ask.First] ^= 1;
            return reply;
        };

        using IRemoteFile file = Finish(NewFile());
        // A second range from byte 0 shows that the whole file was begun again, not just the
        // spoilt part.
        Assert.That(Server.Ranges.Count(range => range.First == 0), Is.GreaterThan(1));
        if (outcome == Error.None)
            AssertArrived(file);
        else
            Assert.That((file.LastError, File.Exists(Final)), Is.EqualTo((outcome, false)));
    }

    [Test, Platform(Exclude = "Win", Reason = "There nobody else can write to an open file")]
    public void AFileThatSomebodyElseHasLengthenedIsFetchedAgain()
    {
        Server.Script = (ask, reply) =>
        {
            // Adds seven bytes behind the download's back. With the side file refused below, no
            // checksum can give them away.
            if (ask.RangeNumber == 1)
                File.AppendAllText(Partial, "foreign");
            return ask.Target.EndsWith(".crc32") ? new Reply(404, []) : reply;
        };

        using IRemoteFile file = Finish(NewFile());
        AssertArrived(file);
    }

    [Test]
    public void APresentFileIsFetchedAgainOnlyWhenTheServersDiffers()
    {
        Finish(NewFile()).Dispose();
        Server.Requests.Clear();
        AssertArrived(Finish(NewFile()));
        // Information and checksum are enough to accept the present file; no range is fetched.
        Assert.That(Server.Requests.Select(request => request.Method + Path.GetExtension(request.Target)),
            Is.EqualTo(new[] { "HEAD", "GET.crc32" }));

        // The length stays the same, so only the checksum can reveal the difference.
        Server.Content[7] ^= 1;
        AssertArrived(Finish(NewFile()));
    }

    [Test]
    public void AServerThatFallsSilentInABodyIsGivenUp()
    {
        ContentConnection.ReceiveLimit = TimeSpan.FromSeconds(0.05);
        // The reply announces its full length but stops after 99 bytes with the connection left
        // open, so only the time limit can end the wait.
        Server.Script = (ask, reply) => ask.First >= 0 ? reply with { Body = reply.Body[..99] } : reply;
        using IRemoteFile file = Finish(NewFile());
        Assert.That((file.CurrentState, file.LastError), Is.EqualTo((State.Fail, Error.Timeout)));
    }

    [Test, Platform("Linux", Reason = "Other systems refuse a connection that finds the queue full")]
    public void AServerThatNeverAcceptsIsGivenUp()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start(backlog: 0);
        using var queued = new TcpClient();
        // This client fills the listener's queue and is never accepted, so the next connection
        // gets no answer until ConnectLimit runs out.
        queued.Connect((IPEndPoint)listener.LocalEndpoint);
        ContentConnection.ConnectLimit = TimeSpan.FromSeconds(0.05);

        using IRemoteFile file = Finish(new RemoteFile(Final, Partial, $"http://{listener.LocalEndpoint}/file"));

        Assert.That((file.LastError, file.LastErrorMessage), Is.EqualTo((Error.SocketException, nameof(SocketError.TimedOut))));
    }

    [Test, Platform("Linux", Reason = "Needs the device that is always full")]
    public void AFullDiskIsToldWithoutRestartAndTheDownloadGoesOnWhenThereIsRoom()
    {
        // Every write to /dev/full fails for lack of space. The single request shows that the
        // download gave up before it asked for a range.
        File.CreateSymbolicLink(Partial, "/dev/full");
        using IRemoteFile file = Finish(NewFile());
        Assert.That((file.LastError, Server.Requests.Count), Is.EqualTo((Error.NotEnoughSpace, 1)));

        // Covers a disk that fills up after the file was opened: here the write itself has to
        // report the error.
        using var filledMeanwhile = new PartialFile(File.OpenHandle(Partial, FileMode.Open, FileAccess.Write), file.Size);
        Assert.That(Assert.Throws<TransferException>(() => filledMeanwhile.Write([1], 0))!.Error, Is.EqualTo(Error.NotEnoughSpace));

        // Removes the link, not the device, after which the same file object can be started again.
        File.Delete(Partial);
        AssertArrived(Finish(file));
    }

    [Test]
    public void AnUnusablePartialPathFailsWithoutRestart()
    {
        // A directory in the place of Partial cannot be opened as a file, and trying again would
        // not help, so one request is all.
        Directory.CreateDirectory(Partial);
        using IRemoteFile file = Finish(NewFile());
        Assert.That((file.LastError, Server.Requests.Count), Is.EqualTo((Error.FileNotOpened, 1)));
    }

    [TestCase(9, 0, 9)]
    [TestCase(524_288, 0, 524_288)]
    [TestCase(600_000, 524_288, 75_712)]
    [TestCase(1_048_576, 0, 0)]
    public void TheChecksumCoversTheTail(int length, int start, int count)
    {
        // The cases turn on multiples of 524,288. A file of exactly that size is covered whole,
        // one of 600,000 bytes only from 524,288 on, which leaves 75,712, and one of 1,048,576 not
        // at all.
        byte[] bytes = RandomBytes(length);
        File.WriteAllBytes(Final, bytes);
        Assert.That(Crc32.GetForFile(Final), Is.EqualTo(Crc32.Get(0, bytes.AsSpan(start), count)));
        // Passing the first result into the second call continues the checksum; 0xCBF43926 is the
        // well-known CRC-32 of "123456789".
        Assert.That(Crc32.Get(Crc32.Get(0, "1234"u8, 4), "56789"u8, 5), Is.EqualTo(0xCBF43926));
    }

    private static Reply Redirect(string to) => new(302, [], $"Location: {to}\r\n");
}
