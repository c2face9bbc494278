/*
 * Fetches the list of game servers over HTTP without blocking the main thread.
 * RequestZozevidServersList starts the Request routine, which gathers address and version, runs
 * Ask on the thread pool, waits for it across frames and then calls back. Ask downloads the body,
 * has Unpack decode it and turns expected failures into an ErrorTypes value. Pack writes the
 * format that Unpack reads, so the two must change together.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.Net;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Game.Content;

/// <summary>Asks the master server which game servers there are.</summary>
public sealed class MasterController : Component
{
    public const int RequestTimeoutSeconds = 20;
    /// <summary>
    /// 16 MiB, or 16,777,216 bytes. It limits both the downloaded body and the unpacked length that
    /// the body announces.
    /// </summary>
    private const int MAX_LIST_BYTES = 16 << 20;

    /// <summary>
    /// Shared by Pack and Unpack so that both treat public fields and enum names alike.
    /// </summary>
    private static readonly JsonSerializerOptions s_json = new() { IncludeFields = true, Converters = { new JsonStringEnumConverter() } };

    /// <summary>
    /// One client serves all requests and connects directly, ignoring any system proxy. Running out
    /// of time surfaces as TaskCanceledException, which Ask catches.
    /// </summary>
    private static readonly HttpClient s_http = new(new SocketsHttpHandler { UseProxy = false })
    {
        Timeout = TimeSpan.FromSeconds(RequestTimeoutSeconds),
        MaxResponseContentBufferSize = MAX_LIST_BYTES,
    };

    private static MasterController? s_instance;

    public enum ErrorTypes { None = 0, Default = 1, ObsoleteVersion = 2 }

    /// <summary>
    /// The field is not assigned here; OnWake of the new component does that.
    /// </summary>
    public static MasterController Instance =>
        s_instance != null ? s_instance : new SceneObject(nameof(MasterController)).Add<MasterController>();

    /// <summary>The last request failed because <see cref="Invitation"/> has no word, or a wrong one.</summary>
    public bool IsUninvited { get; private set; }

    /// <summary>Calls back on the main thread; the list is there only with <see cref="ErrorTypes.None"/>.</summary>
    public void RequestZozevidServersList(Action<ErrorTypes, List<GameServerInfo>?> callback) => StartRoutine(Request(callback));

    /// <summary>The body of a reply: the length of the JSON text in four bytes, then that text as a GZip stream.</summary>
    public static byte[] Pack(IEnumerable<GameServerInfo> servers)
    {
        // The length written is that of the plain JSON, not of the compressed stream.
        byte[] json = JsonSerializer.SerializeToUtf8Bytes(servers, s_json);
        var body = new MemoryStream();
        new BinaryWriter(body).Write(json.Length);
        // The packer must be disposed before ToArray, since only then are the last block and the
        // GZip trailer written. That also closes the MemoryStream, whose ToArray still works
        // afterwards.
        using (var packer = new GZipStream(body, CompressionLevel.Fastest))
            packer.Write(json);
        return body.ToArray();
    }

    protected override void OnWake()
    {
        s_instance = this;
        obj.keep = true;
    }

    private IEnumerator Request(Action<ErrorTypes, List<GameServerInfo>?> callback)
    {
        // Address and version are read before Task.Run, so the configuration asset is not loaded
        // from a worker thread.
        string master = NetConfig.Instance.GetCurrentConfig(VersionNumber.AppSign).MainAddress.m_masterAddress;
        string version = VersionNumber.ServerVersionString;
        Task<(ErrorTypes Error, List<GameServerInfo>? Servers)> request = Task.Run(
            () => Ask($"http://{master}/api/gs?version={version}", version));
        yield return Wait.While(() => !request.IsCompleted);
        // The task has completed, so Result does not block. It would rethrow an exception that Ask
        // let through, and the callback would then not run.
        callback(request.Result.Error, request.Result.Servers);
    }

    private async Task<(ErrorTypes Error, List<GameServerInfo>? Servers)> Ask(string uri, string version)
    {
        IsUninvited = false;
        try
        {
            // An empty list counts as invalid, just like a body that could not be unpacked. Both
            // end in ErrorTypes.Default.
            if (Unpack(await s_http.GetByteArrayAsync(Invitation.Present(new Uri(uri)))) is { Count: > 0 } servers)
            {
                Log.Write(LogKind.Log, $"Successfully received information about {servers.Count} game servers from master");
                return (ErrorTypes.None, servers);
            }
            Log.Write(LogKind.Error, "Received invalid game servers data from master, uri: " + uri);
        }
        catch (HttpRequestException error) when (error.StatusCode == HttpStatusCode.HttpVersionNotSupported)
        {
            // Status 505 is taken as a refusal of the client's version. This catch has to stay
            // ahead of the general one, which would also accept the exception.
            Log.Write(LogKind.Error, $"Client version {version} is obsolete");
            return (ErrorTypes.ObsoleteVersion, null);
        }
        catch (Exception error) when (error is HttpRequestException or TaskCanceledException or UriFormatException)
        {
            IsUninvited = error is HttpRequestException { StatusCode: HttpStatusCode.Unauthorized } || Invitation.Address is "";
            Log.Write(LogKind.Error,
                $"Failed to request game servers list from master, error code: {error.GetType().Name}, error: {error.Message}, uri: {uri}");
        }
        return (ErrorTypes.Default, null);
    }

    private static List<GameServerInfo>? Unpack(byte[] body)
    {
        try
        {
            // A body too short to hold the length gives -1, which the range check below rejects.
            int length = body.Length >= sizeof(int) ? BinaryPrimitives.ReadInt32LittleEndian(body) : -1;
            // The check precedes the allocation because the number comes from the reply itself.
            if (length is < 0 or > MAX_LIST_BYTES)
                throw new InvalidDataException($"a list of {length} bytes");

            byte[] json = new byte[length];
            using var stream = new GZipStream(new MemoryStream(body, sizeof(int), body.Length - sizeof(int)), CompressionMode.Decompress);
            // A single read may return less than asked for, so this repeats until the buffer is
            // full or the stream ends. If 100 bytes are announced and 80 arrive, only those 80 are
            // parsed; cut-off JSON then fails as JsonException and gives null.
            int read = stream.ReadAtLeast(json, length, throwOnEndOfStream: false);
            return JsonSerializer.Deserialize<List<GameServerInfo>>(json.AsSpan(0, read), s_json);
        }
        catch (Exception error) when (error is InvalidDataException or JsonException)
        {
            Log.Write(LogKind.Error, $"Failed to parse game servers JSON: {error.Message}");
            return null;
        }
    }
}
