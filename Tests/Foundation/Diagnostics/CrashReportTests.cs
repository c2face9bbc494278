/*
 * Runs the crash reporter against a collector on this machine and checks what it dumps, what it
 * sends and when it ends the game. StartReporter opens a listener and names its address in a
 * switch before the reporter is added. Crash then logs an exception, and ReceiveForm plays the
 * collector: it takes one request, answers it and returns the form's fields. Tests that don't call
 * ReceiveForm leave the collector silent.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using K4os.Compression.LZ4;
using Microsoft.AspNetCore.WebUtilities;

namespace Tests;

public sealed class CrashReportTests : EngineTest
{
    private TcpListener m_collector = null!;
    private ErrorReporter m_reporter = null!;

    private static string Dumps => Path.Combine(App.savePath, "exc");

    [SetUp]
    public void StartReporter()
    {
        // Port 0 lets the system pick a free one, so the address has to be read from LocalEndpoint
        // after Start.
        m_collector = new TcpListener(IPAddress.Loopback, 0);
        m_collector.Start();
        Switches.Set("--crash-collector", $"http://{m_collector.LocalEndpoint}{CrashReporter.COLLECTOR_PATH}");
        m_reporter = new SceneObject("reporter").Add<ErrorReporter>();
    }

    [TearDown]
    public void StopCollector() => m_collector.Dispose();

    [Test]
    public void TheFirstExceptionIsDumpedReportedAndEndsTheGameOnceTheReportHasLeft()
    {
        Log.Write(LogKind.Error, "ёж before");
        Frames(2);
        Assert.That((App.exitCode, Directory.Exists(Dumps)), Is.EqualTo(((int?)null, false)));

        Crash("first");
        Crash("second");
        Frames(10);
        Assert.That(App.exitCode, Is.Null);
        // No frame runs while this waits, so the upload has to proceed without App.Step. The exit
        // code is still null before it because the collector has not answered.
        Dictionary<string, byte[]> form = Task.Run(ReceiveForm).WaitAsync(TimeSpan.FromSeconds(20)).Result;
        Until(() => App.exitCode == 1);

        Assert.That(form.Keys, Is.EqualTo(new[] { "Id", "Comments", "ProductName", "Platform", "Additional", "Stacktrace",
            "upload_file_minidump" }));
        Assert.That(Encoding.UTF8.GetString(form["Comments"]), Is.EqualTo("Exception: InvalidOperationException: first"));
        Assert.That(Encoding.UTF8.GetString(form["Additional"]),
            Does.Match(";version-type=\\w+;device-id=.+;uid=0;serverversion=[\\d.]+;$"));
        // The upload is ASCII, where each of the two letters of "ёж" turns into a question mark;
        // the dump on disk keeps them.
        Assert.That(Encoding.ASCII.GetString(Unpack(form["upload_file_minidump"])), Does.Contain("?? before").And.EndWith("first\r\n"));
        Assert.That(File.ReadAllText(Directory.GetFiles(Dumps).Single()),
            Does.Contain("ёж before").And.Contain("first").And.Not.Contain("second"));
        Assert.That(m_collector.Pending(), Is.False);
    }

    [Test]
    public void NeitherAnUnwritableFolderNorASilentCollectorKeepsTheGameAlive()
    {
        // A file under this name prevents the folder from being created, so writing the dump
        // fails.
        File.WriteAllText(Dumps, "a file in the folder's place");
        Crash("fatal");
        // The reporter gives up on the silent collector after about 4 seconds of game time: not
        // yet at 3.9, but by 4.1.
        Seconds(3.9f);
        Assert.That(App.exitCode, Is.Null);
        Seconds(0.2f);
        Assert.That(App.exitCode, Is.EqualTo(1));
    }

    [Test]
    public void ADeveloperMayKeepGoing()
    {
        m_reporter.KeepsGoing = true;
        Crash("fatal");
        Seconds(5);
        Assert.That((App.exitCode, Directory.GetFiles(Dumps).Length), Is.EqualTo(((int?)null, 1)));
    }

    [Test]
    public void AnOverfullLogLosesItsBeginning()
    {
        // The text is one character over the limit, yet the next entry pushes out the whole run of
        // a's and leaves z in front.
        m_reporter.DebugText.Append('a', ErrorReporter.MAX_LOG_SIZE).Append('z');
        Log.Write(LogKind.Log, "next");
        Assert.That(m_reporter.DebugText.ToString(), Does.StartWith("z---").And.Contain("next"));
    }

    [Test]
    public void TheLogRestsWhileADebugReportIsMade()
    {
        Routine report = m_reporter.StartRoutine(m_reporter.SendDebugToServer(justDebug: true));
        Log.Write(LogKind.Log, "meanwhile");
        Until(() => report.done);
        Log.Write(LogKind.Log, "afterwards");
        Assert.That(m_reporter.DebugText.ToString(), Does.Contain("afterwards").And.Not.Contain("meanwhile"));
    }

    /// <summary>
    /// The fourth host merely begins like the loopback address, so the host must be compared as a
    /// whole.
    /// </summary>
    [TestCase("https://crashes.example:55443/submit_zedivo/", ExpectedResult = true)]
    [TestCase("http://localhost:8080/", ExpectedResult = true)]
    [TestCase("http://crashes.example/", ExpectedResult = false)]
    [TestCase("http://127.0.0.1.example/", ExpectedResult = false)]
    [TestCase("file:///reports", ExpectedResult = false)]
    public bool OnlyThisMachineIsReachedWithoutHttps(string address) => CrashReporter.IsAllowed(address);

    private static byte[] Unpack(byte[] block)
    {
        // The block doesn't tell its unpacked size, so the buffer is a generous 1 MiB. Decode
        // returns the length, or a negative number if the data doesn't fit, and the slice then
        // throws.
        byte[] buffer = new byte[1 << 20];
        return buffer[..LZ4Codec.Decode(block, buffer)];
    }

    private void Crash(string message)
    {
        Log.Write(new InvalidOperationException(message));
        // Left in Logged, the expected exception would fail the test at teardown.
        TakeLogged(LogKind.Exception);
    }

    private async Task<Dictionary<string, byte[]>> ReceiveForm()
    {
        using TcpClient client = await m_collector.AcceptTcpClientAsync();
        // Latin-1 maps each byte to one character, so Content-Length counts characters too and the
        // packed bytes survive the way back. The body must come from this same reader, which may
        // have buffered part of it along with the head.
        using var reader = new StreamReader(client.GetStream(), Encoding.Latin1);
        var head = new List<string>();
        while (await reader.ReadLineAsync() is { Length: > 0 } line)
            head.Add(line);
        char[] body = new char[int.Parse(head.Single(line => line.StartsWith("Content-Length")).Split(':')[1])];
        await reader.ReadBlockAsync(body);
        client.GetStream().Write("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n"u8);

        var parts = new MultipartReader(head.Single(line => line.Contains("boundary")).Split('"')[1],
            new MemoryStream(Encoding.Latin1.GetBytes(body)));
        var form = new Dictionary<string, byte[]>();
        while (await parts.ReadNextSectionAsync() is { } part)
        {
            var content = new MemoryStream();
            await part.Body.CopyToAsync(content);
            form[part.GetContentDispositionHeader()!.Name.ToString()] = content.ToArray();
        }

        return form;
    }
}
