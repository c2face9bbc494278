using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.Extensions.Hosting;

namespace Server;

/// <summary>
/// A listening port that hands every request to one handler; requests wait until there is one.
/// It does without the framework's routing, whose tables would hold up the first answer by a fifth of a second.
/// </summary>
public sealed class HttpPort : IDisposable
{
    public const int MAX_BODY_BYTES = 16 << 20;

    /// <summary>What is taken of a request before somebody reads it.</summary>
    private const int MAX_BUFFERED_BYTES = 1 << 16;

    private const int LEAST_BYTES_A_SECOND = 240;

    /// <summary>Before a body must keep moving. Until then a bad connection may pause.</summary>
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(20);

    /// <summary>In which a header comes whole. Its beginning already takes memory.</summary>
    private static readonly TimeSpan s_timeForHeader = TimeSpan.FromSeconds(5);

    private static readonly TimeSpan s_finishCalls = TimeSpan.FromSeconds(1.5);

    private readonly TaskCompletionSource<RequestDelegate> m_handler = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private readonly TaskCompletionSource m_stopping = new();
    private readonly WebApplication m_host;

    /// <param name="address">Port 0 takes a free one.</param>
    public HttpPort(IPEndPoint address, Door door)
    {
        WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().UseSockets(sockets => sockets.MaxReadBufferSize = MAX_BUFFERED_BYTES).ConfigureKestrel(kestrel =>
        {
            // The downloader sends absolute addresses with a host header that has no port, which Kestrel would refuse.
            kestrel.AllowHostHeaderOverride = true;
            kestrel.Limits.MaxRequestBodySize = MAX_BODY_BYTES;
            kestrel.Limits.MinRequestBodyDataRate = new MinDataRate(LEAST_BYTES_A_SECOND, s_patience);
            kestrel.Limits.RequestHeadersTimeout = s_timeForHeader;
            kestrel.Listen(address, listening => listening.Use(next => async connection =>
            {
                using Visitor visitor = door.Enter(((IPEndPoint)connection.RemoteEndPoint!).Address, connection.Abort);
                connection.Features.Set(visitor);
                await next(connection);
            }));
        });

        m_host = builder.Build();
        m_host.UseWebSockets();
        m_host.Run(async http =>
        {
            if (!door.Admits(http))
            {
                http.Response.StatusCode = StatusCodes.Status401Unauthorized;
                http.Response.Headers.Connection = "close";

                // Otherwise the port would go on reading the body for some seconds, only to drop it.
                http.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = 0;
            }
            else if (IsForeign(http.Request, IPAddress.IsLoopback(address.Address)))
            {
                http.Response.StatusCode = StatusCodes.Status403Forbidden;
            }
            else
            {
                await (await m_handler.Task)(http);
            }
        });
        m_host.Lifetime.ApplicationStopping.Register(() => m_stopping.TrySetResult());
        m_host.Start();
        Address = new IPEndPoint(address.Address, new Uri(m_host.Urls.First()).Port);
    }

    public IPEndPoint Address { get; }

    /// <summary>Ends when the system asks the process to.</summary>
    public Task Stopping => m_stopping.Task;

    public void Serve(RequestDelegate handler) => m_handler.SetResult(handler);

    /// <summary>
    /// The request was sent by a web page, or under a name that one has made point to this machine. A browser lets any page do that
    /// once it has found the port, and names the page as the origin.
    /// </summary>
    private static bool IsForeign(HttpRequest request, bool isPrivate) => request.Headers.Origin.Count > 0
        || (isPrivate && request.Host.Host is not "localhost" and var host
            && !(IPAddress.TryParse(host, out IPAddress? address) && IPAddress.IsLoopback(address)));

    /// <summary>Lets the running requests finish first.</summary>
    public void Dispose()
    {
        m_host.StopAsync(s_finishCalls).GetAwaiter().GetResult();
        ((IDisposable)m_host).Dispose();
    }
}
