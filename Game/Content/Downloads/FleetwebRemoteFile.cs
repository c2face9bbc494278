/*
 * Runs each transfer as one asynchronous task that asks for the size, compares an existing local
 * file with the server's checksum, and fetches the whole file if that fails. Progress is published
 * through the inherited state and size properties, which the owner polls. Starting again cancels
 * the task before it, and a cancelled task reports no failure, so that it can't spoil the state of
 * its successor.
 */
using System.Net;

namespace Game.Content;

/// <summary>
/// The transfer of the web build, where there are no sockets: one request for the size and one for the whole file,
/// through the platform's HTTP client. It doesn't resume, and never starts again by itself.
/// </summary>
public sealed class FleetwebRemoteFile(string localPath, string localTempPath, string url) : RemoteFileBase(localPath, localTempPath, url)
{
    private static readonly HttpClient s_http = new(new SocketsHttpHandler { UseProxy = false });
    /// <summary>
    /// Covers a whole run, with the size request, the checksum and the body together, not each
    /// request by itself.
    /// </summary>
    private static readonly TimeSpan s_timeLimit = TimeSpan.FromMinutes(5);

    private CancellationTokenSource? m_run;

    public override State CurrentState
    {
        protected set
        {
            base.CurrentState = value;
            Log.Write(LogKind.Log, $"FleetwebRemoteFile.State: {Url} => {value}");
        }
    }

    public override bool CanAutoRetryOnFail() => false;
    public override int GetBytesPerSecond() => 0;

    public override void Download(bool getInfoOnly)
    {
        if (IsDisposed)
            return;

        m_run?.Cancel();
        m_run = new CancellationTokenSource();
        GetInfoOnly = getInfoOnly;
        CurrentState = State.GetFileSize;
        LastError = Error.None;
        LastErrorMessage = "";
        _ = Run(m_run.Token);
    }

    public override void Dispose()
    {
        base.Dispose();
        m_run?.Cancel();
    }

    protected override void ReportMismatch(uint localCrc) => KzLog.Error($"Invalid CRC-32: {LocalPath} 0x{localCrc:X}");

    private async Task Run(CancellationToken abandoned)
    {
        // Two reasons to stop share one token: the run was abandoned, or its time is up. The catch
        // below tells them apart by looking at the abandoned token alone, so running out of time
        // is reported as a failure.
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(abandoned);
        limit.CancelAfter(s_timeLimit);
        try
        {
            using (HttpResponseMessage head = await Send(HttpMethod.Head, Url, limit.Token))
                Size = LengthOf(head);

            // A local file that doesn't match counts as absent, so its progress starts from 0 and
            // it is fetched anew.
            bool present = File.Exists(LocalPath) && await IsCurrent(limit.Token);
            DownloadedSize = present ? Size : 0;
            if (!present && !GetInfoOnly)
                await Fetch(limit.Token);
            // A matching file ends as Downloaded even when only information was asked for;
            // InfoReceived means that there is something left to fetch.
            CurrentState = present || !GetInfoOnly ? State.Downloaded : State.InfoReceived;
        }
        catch (Exception error) when (!abandoned.IsCancellationRequested)
        {
            (LastError, LastErrorMessage) = error is TransferException refusal
                ? (refusal.Error, refusal.Detail)
                : (Error.Exception, Describe(Url, "Error", $"[Exception]\n{error}"));
            KzLog.Error($"Update: error={LastError}, errorMessage={LastErrorMessage}");
            CurrentState = State.Fail;
        }
    }

    private async Task<bool> IsCurrent(CancellationToken limit)
    {
        CurrentState = State.GetCrc32;
        using HttpResponseMessage reply = await Send(HttpMethod.Get, Url + SideFile.EXTENSION, limit);
        return Verify(await reply.Content.ReadAsByteArrayAsync(limit)) == Error.None;
    }

    private async Task Fetch(CancellationToken limit)
    {
        CurrentState = State.DownloadChunk;
        using HttpResponseMessage reply = await Send(HttpMethod.Get, Url, limit);
        // A reply without a usable length gives 0, and the larger value then keeps what the size
        // request told.
        Size = Math.Max(LengthOf(reply), Size);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(LocalTempPath))!);
        // Creating the file empties what an earlier run left. The block closes it before the move
        // into place below.
        await using (FileStream file = File.Create(LocalTempPath))
        {
            Stream body = await reply.Content.ReadAsStreamAsync(limit);
            byte[] block = new byte[MinChunkSize];
            for (int count; (count = await body.ReadAsync(block, limit)) > 0; DownloadedSize += count)
                file.Write(block, 0, count);
        }
        // The bytes that really arrived have the last word over the announced length.
        Size = DownloadedSize;
        MoveIntoPlace();
    }

    private static async Task<HttpResponseMessage> Send(HttpMethod method, string url, CancellationToken limit)
    {
        var request = new HttpRequestMessage(method, Invitation.Present(new Uri(url)));
        // Returns as soon as the headers are in, so that Fetch can stream the body to disk block
        // by block. The caller disposes the reply.
        HttpResponseMessage reply = await s_http.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, limit);
        if (reply.StatusCode is HttpStatusCode.OK or HttpStatusCode.NoContent)
            return reply;

        reply.Dispose();
        // The bare "404" is matched literally by the window's Describe, which has a text of its
        // own for it.
        throw new TransferException(Error.HttpClientError, reply.StatusCode == HttpStatusCode.NotFound
            ? "404"
            : Describe(url, "Finished", $"[Response]\nstatusCode={(int)reply.StatusCode}\nmessage={reply.ReasonPhrase}"));
    }

    /// <summary>
    /// 0 stands for unknown: a missing length fails the pattern just as one above int.MaxValue
    /// does.
    /// </summary>
    private static int LengthOf(HttpResponseMessage reply) =>
        reply.Content.Headers.ContentLength is <= int.MaxValue and long n ? (int)n : 0;
    private static string Describe(string url, string state, string outcome) => $"{url}, [Request]\nuri={url}\nstate={state}\n{outcome}";
}
