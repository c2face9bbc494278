using System.Text;

namespace Game.Net;

/// <summary>A transfer that starts when it is made. A routine may yield it; it is completed on the main thread.</summary>
public abstract class TransferResponse : Wait
{
    protected TransferResponse(TransferRequest request, IEnumerable<(string Name, string Value)> sentHeaders)
    {
        HttpMethod method = request.Method is "GET" or "POST" or "HEAD"
            ? HttpMethod.Parse(request.Method)
            : throw new NotSupportedException($"No transfer has the method {request.Method}");
        (string, string)[] copied = [.. sentHeaders];
        Task.Run(() => Transfer(request, method, copied));
    }

    public bool isDone { get; private set; }

    /// <summary>-1 when no answer came.</summary>
    public int statusCode { get; private set; } = -1;

    public byte[]? bytes { get; private set; }
    public Exception? error { get; private set; }

    /// <summary>By name in any case; null when no answer came.</summary>
    public ILookup<string, string>? headers { get; private set; }

    public bool hasHeaders => headers != null;
    public string htmlText => Encoding.UTF8.GetString(bytes ?? []);

    public override bool waiting => !isDone;

    public string? GetHeader(string name) => headers?[name].FirstOrDefault();

    public string GetHeadersString() =>
        string.Join(", ", headers?.SelectMany(values => values.Select(value => $"{values.Key}: {value}")) ?? []);

    /// <summary>Whether an answer with this status counts as an error.</summary>
    protected virtual Exception? ErrorOf(HttpResponseMessage answer) => null;

    private async Task Transfer(TransferRequest request, HttpMethod method, (string, string)[] sentHeaders)
    {
        try
        {
            using HttpResponseMessage answer = await HttpTransport.Send(request, method, sentHeaders);
            byte[] body = await answer.Content.ReadAsByteArrayAsync();
            ILookup<string, string> received = answer.Headers.NonValidated.Concat(answer.Content.Headers.NonValidated)
                .SelectMany(header => header.Value.Select(value => (header.Key, value)))
                .ToLookup(header => header.Key, header => header.value, StringComparer.OrdinalIgnoreCase);
            int status = (int)answer.StatusCode;
            Exception? fault = ErrorOf(answer);
            App.Post(() =>
            {
                statusCode = status;
                bytes = body;
                headers = received;
                error = fault;
                isDone = true;
            });
        }
        catch (Exception fault)
        {
            App.Post(() =>
            {
                error = fault;
                isDone = true;
            });
        }
    }
}

/// <summary>The adapter of the desktop, which leaves the headers of the connection to the HTTP client.</summary>
public sealed class FleetwebResponse(TransferRequest request)
    : TransferResponse(request, request.Headers.Where(header => !RESTRICTED_HEADERS.Contains(header.Name)))
{
    private static readonly string[] RESTRICTED_HEADERS = ["User-Agent", "Connection", "Host", "Accept-Charset"];
}

/// <summary>The adapter of browser builds: it sends every header, and takes a status of failure for an error.</summary>
public sealed class ZedivoWebGLResponse(TransferRequest request) : TransferResponse(request, request.Headers)
{
    protected override Exception? ErrorOf(HttpResponseMessage answer) =>
        answer.IsSuccessStatusCode ? null : new HttpRequestException($"Wrong request result '{answer.StatusCode}'");
}
