/*
 * Packs a fatal error and the collected log into a multipart form and posts it in the background.
 * ErrorReporter.HandleFatal calls Send, which picks and checks the address, builds the form
 * through MakeForm and hands both to Post. The task that comes back is what the error reporter
 * waits on before it quits the game. Delivery problems end as warnings in the log, so they don't
 * count as another fatal error.
 */
using System.Net.Http.Headers;
using System.Text;
using K4os.Compression.LZ4;

namespace Game.Foundation;

/// <summary>Posts the report of a fatal error to the crash collector, once.</summary>
public static class CrashReporter
{
    public const string COLLECTOR_PATH = "/submit_zedivo/";

    /// <summary>
    /// Longer than the 4 seconds that ErrorReporter waits before it quits, so this limit matters
    /// mainly when KeepsGoing is set.
    /// </summary>
    private static readonly TimeSpan s_timeout = TimeSpan.FromSeconds(5);

    /// <summary>
    /// The whole address, https unless it is this machine's; empty sends nothing. <c>--crash-collector URL</c> overrides it.
    /// </summary>
    public static string CollectorAddress { get; set; } = "";

    /// <summary>The task ends when the report has left or has been given up, and never fails.</summary>
    public static Task Send(string condition, string stacktrace, LogKind type, StringBuilder debugText)
    {
        // The switch wins whenever it has a value; CollectorAddress is used only when the switch
        // gives null.
        string address = Switches.Value("crash-collector") ?? CollectorAddress;
        if (address.Length == 0)
            return Task.CompletedTask;

        // Checked before the form is made, so a refused address costs no packing of the log.
        if (!IsAllowed(address))
        {
            Log.Write(LogKind.Warning, $"No crash report goes to \"{address}\": only this machine may be reached without https");
            return Task.CompletedTask;
        }

        // Built before Task.Run, so debugText is read on the caller's thread and the background
        // task holds only finished bytes. StringBuilder doesn't support being read while another
        // thread appends.
        MultipartFormDataContent form = MakeForm(condition, stacktrace, type, debugText);
        return Task.Run(() => Post(new Uri(address), form));
    }

    /// <summary>
    /// The "or" joins the two patterns, not the two conditions, so both need an address that
    /// parsed. Plain http to localhost passes; http to another host, or any other scheme, doesn't.
    /// </summary>
    public static bool IsAllowed(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) && uri is { Scheme: "https" } or { Scheme: "http", IsLoopback: true };

    /// <summary>Differs from report to report: the digest's key is random.</summary>
    public static string CalcGuid(string stacktrace, string condition) => Convert.ToHexString(
        new Hash().CalculateHash(Encoding.ASCII.GetBytes($"{stacktrace}{condition}{DateTimeOffset.UtcNow.ToUnixTimeSeconds()}")));

    public static string GetVersion() => VersionNumber.ClientVersionString;

    public static string GetServerVersion() => VersionNumber.ServerVersionString;

    public static string GetVersionType() => VersionNumber.AppSign.ToString();

    public static string GetProductName() => "Zar Client";

    /// <summary>
    /// The last line is the fallback for whatever no check above it names. It asks about the system
    /// and not the process, so a 32-bit game on 64-bit Windows reports "Win64".
    /// </summary>
    public static string GetPlatform() =>
        OperatingSystem.IsIOS() ? "iOS"
        : OperatingSystem.IsAndroid() ? "Android"
        : OperatingSystem.IsLinux() ? "Linux"
        : OperatingSystem.IsMacOS() ? "macOS"
        : OperatingSystem.IsBrowser() ? "WebGL"
        : Environment.Is64BitOperatingSystem ? "Win64" : "Win32";

    /// <summary>One LZ4 block without a header.</summary>
    public static byte[] PackData(byte[] data)
    {
        // Sized for the worst case, since data that doesn't compress grows a little and Encode
        // returns a negative length when the target is too small. The block doesn't carry its
        // unpacked size, so a reader has to provide a large enough buffer.
        byte[] packed = new byte[LZ4Codec.MaximumOutputSize(data.Length)];
        return packed[..LZ4Codec.Encode(data, packed)];
    }

    /// <summary>The log as packed ASCII; null when it is empty.</summary>
    public static byte[]? ReadLogFile(StringBuilder debugText) =>
        debugText.Length == 0 ? null : PackData(Encoding.ASCII.GetBytes(debugText.ToString()));

    private static MultipartFormDataContent MakeForm(string condition, string stacktrace, LogKind type, StringBuilder debugText)
    {
        // The invariant format keeps a decimal point in the time whatever the player's culture.
        // Without a session, uid is 0.
        string additional = FormattableString.Invariant($"stacktrace={stacktrace};time_since_startup={(float)Time.real};") +
            $"version={GetVersion()};version-type={GetVersionType()};device-id={Device.id};" +
            $"uid={GameCore.Instance?.Session?.ClientId ?? 0};serverversion={GetServerVersion()};";
        var form = new MultipartFormDataContent
        {
            { new StringContent(CalcGuid(stacktrace, condition)), "Id" },
            { new StringContent($"{type}: {condition}"), "Comments" },
            { new StringContent(GetProductName()), "ProductName" },
            { new StringContent(GetPlatform()), "Platform" },
            { new StringContent(additional), "Additional" },
            { new StringContent(stacktrace), "Stacktrace" },
        };
        // With an empty log the form has no file part at all.
        if (ReadLogFile(debugText) is { } log)
        {
            // The bytes are the LZ4 block from PackData, not readable text, in spite of the ".log"
            // name they are sent under.
            var file = new ByteArrayContent(log) { Headers = { ContentType = new MediaTypeHeaderValue("application/octet-stream") } };
            form.Add(file, "upload_file_minidump", "logfile.log");
        }

        return form;
    }

    private static async Task Post(Uri address, HttpContent form)
    {
        // No redirects: they could lead the log to where the check of the address never looked.
        var handler = new SocketsHttpHandler { AllowAutoRedirect = false, UseProxy = !address.IsLoopback };
        // Disposing the client disposes the handler as well. A timeout surfaces as a
        // TaskCanceledException, which the filter below catches as an OperationCanceledException.
        using var client = new HttpClient(handler) { Timeout = s_timeout };
        try
        {
            using HttpResponseMessage response = await client.PostAsync(Invitation.Present(address), form);
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException)
        {
            // Reached when no answer came. An answer with an error status throws nothing here and
            // leaves no warning.
            Log.Write(LogKind.Warning, $"The crash report was not delivered: {error.Message}");
        }
    }
}
