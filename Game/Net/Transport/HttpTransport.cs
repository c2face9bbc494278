/*
 * Carries the requests of TransferResponse over one shared HttpClient. Send makes a new message
 * for each hop, checks the login rule against that hop's address, and loops while the server
 * redirects. The final answer goes to the caller, who disposes of it; a refused login, a missing
 * address or a passed deadline ends in an exception instead.
 */
using System.Net;

namespace Game.Net;

/// <summary>The one HTTP client of the process.</summary>
internal static class HttpTransport
{
    /// <summary>
    /// Five redirects allow six requests; if the sixth answer redirects too, it is returned as it
    /// is.
    /// </summary>
    private const int MAX_REDIRECTS = 5;
    /// <summary>
    /// 64 &lt;&lt; 20 is 67,108,864 bytes, or 64 MiB. SendAsync buffers the whole body, so a larger
    /// answer makes it throw.
    /// </summary>
    private const int MAX_ANSWER_BYTES = 64 << 20;

    private static readonly TimeSpan s_wholeCall = TimeSpan.FromSeconds(20);

    /// <summary>
    /// The handler must not follow redirects itself, or a login would reach the next address before
    /// Send could check it.
    /// </summary>
    private static readonly HttpClient s_client = new(new SocketsHttpHandler
    {
        AllowAutoRedirect = false,
        UseCookies = false,
        UseProxy = false,
        ConnectTimeout = TimeSpan.FromSeconds(5),
        PooledConnectionIdleTimeout = TimeSpan.FromSeconds(4),
    }) { MaxResponseContentBufferSize = MAX_ANSWER_BYTES };

    /// <summary>A login goes to another machine only encrypted, unless the player allows more.</summary>
    public static bool MayCarryLogin(Uri address) =>
        address.Scheme == Uri.UriSchemeHttps || address.IsLoopback || Switches.Has("plain-login");

    /// <summary>Follows redirects by hand, to keep method and body and to check where a login is led.</summary>
    public static async Task<HttpResponseMessage> Send(TransferRequest request, HttpMethod method, (string Name, string Value)[] headers)
    {
        // One deadline spans all hops and the reading of the bodies; a redirect doesn't start the
        // 20 seconds again.
        using var deadline = new CancellationTokenSource(s_wholeCall);
        Uri address = request.Address ?? throw new HttpRequestException("The server has no valid address");
        for (int redirects = 0; ; redirects++)
        {
            // Inside the loop on purpose: a login sent over HTTPS and redirected to plain HTTP on
            // another machine stops here, before anything goes to that address.
            if (request.IsLogin && !MayCarryLogin(address))
                throw new HttpRequestException($"No login goes to {address.Host} in clear; --plain-login allows it");

            // HttpClient refuses to send the same message twice, so each hop needs its own message
            // and content.
            using var message = new HttpRequestMessage(method, Invitation.Present(address));
            message.Content = method == HttpMethod.Post ? new ReadOnlyMemoryContent(request.Body) : null;
            foreach ((string name, string value) in headers)
            {
                // What describes the body is kept with the body.
                if (!message.Headers.TryAddWithoutValidation(name, value))
                    message.Content?.Headers.TryAddWithoutValidation(name, value);
            }

            HttpResponseMessage answer = await s_client.SendAsync(message, deadline.Token);
            if (!IsRedirect(answer.StatusCode) || answer.Headers.Location is not { } location || redirects == MAX_REDIRECTS)
                return answer;

            answer.Dispose();
            address = new Uri(address, location);
            KzLog.Info($"OnBeforeRedirection: trying to redirect to {address}");
        }
    }

    private static bool IsRedirect(HttpStatusCode status) => (int)status is 301 or 302 or 303 or 307 or 308;
}
