/*
 * Runs two HTTP adapters against a small web server on this machine and checks how they treat
 * redirects, bodies and headers. The server starts once before the tests and stops after them. A
 * test builds a request to it, hands that to an adapter and waits until the response is done.
 */
using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.Hosting;

namespace Tests;

public sealed class TransportTests : EngineTest
{
    private WebApplication m_echo = null!;

    /// <summary>Redirects to what the query names; else returns the body and the user agent.</summary>
    [OneTimeSetUp]
    public void StartEcho()
    {
        WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        // Port 0 lets the system pick a free one; the address is known only after the start, and
        // To reads it from there.
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel => kestrel.Listen(IPAddress.Loopback, 0));
        m_echo = builder.Build();
        m_echo.Run(async http =>
        {
            // The brackets make a missing user agent visible as "[]". Headers must be set before
            // the body begins.
            http.Response.Headers["X-Agent"] = $"[{http.Request.Headers.UserAgent}]";
            if (http.Request.Path == "/circle")
                http.Response.Redirect("/circle");
            else if ((string?)http.Request.Query["to"] is { } target)
                http.Response.Redirect(target);
            else
                await http.Request.Body.CopyToAsync(http.Response.Body);
        });
        m_echo.Start();
    }

    /// <summary>
    /// The cast is needed because WebApplication implements Dispose explicitly.
    /// </summary>
    [OneTimeTearDown]
    public void StopEcho() => ((IDisposable)m_echo).Dispose();

    [Test]
    public void ARedirectKeepsTheBodyAndACircleEnds()
    {
        // The circle ends without an exception: the last redirect itself, with its 302, becomes
        // the response.
        TransferResponse echoed = Done(new FleetwebResponse(To("/?to=/echo"))), circled = Done(new FleetwebResponse(To("/circle")));

        Assert.That((echoed.statusCode, echoed.htmlText, circled.statusCode), Is.EqualTo((200, "ab", 302)));
    }

    [Test]
    public void OnlyTheBrowsersAdapterSendsTheDefaultHeaders()
    {
        Assert.That(Done(new FleetwebResponse(To("/"))).GetHeader("x-agent"), Is.EqualTo("[]"));
        Assert.That(Done(new ZedivoWebGLResponse(To("/"))).GetHeader("x-agent"), Does.StartWith("[Mozilla"));
    }

    [Test]
    public void NoRedirectLeadsALoginOffThisMachineInClear()
    {
        TransferResponse response = Done(new FleetwebResponse(To("/?to=http://elsewhere.invalid/", isLogin: true)));

        Assert.That(response.statusCode, Is.EqualTo(-1));
        // The host can't be resolved, so a failure alone would prove little. The option's name in
        // the message shows that the redirect was refused.
        Assert.That(response.error!.Message, Does.Contain("--plain-login"));
    }

    private static TransferResponse Done(TransferResponse response)
    {
        Until(() => response.isDone);
        return response;
    }

    /// <summary>
    /// The body is two bytes of an array of three, so an adapter that sent the whole array would
    /// echo "abc".
    /// </summary>
    private TransferRequest To(string path, bool isLogin = false) =>
        new(m_echo.Urls.First() + path) { Body = "abc"u8.ToArray().AsMemory(0, 2), IsLogin = isLogin };
}
