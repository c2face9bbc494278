using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Server;

/// <summary>The content files on a port of their own: <c>Server content [--port N] [--published DIR]</c>.</summary>
public static class ContentHost
{
    private const int USUAL_PORT = 8887;

    public static int Run(string[] arguments)
    {
        Switches.Set(arguments);
        using WebApplication host = Start(ContentFiles.OfThisBuild(Console.WriteLine), Switches.Number("port", USUAL_PORT));
        Console.WriteLine($"ready http={new Uri(host.Urls.First()).Authority}");
        host.WaitForShutdown();
        return 0;
    }

    /// <summary>Listens on the loopback address; port 0 takes a free one.</summary>
    public static WebApplication Start(ContentFiles files, int port)
    {
        WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.Services.AddRoutingCore();
        builder.WebHost.UseKestrelCore().ConfigureKestrel(options =>
        {
            ContentFiles.Configure(options);
            options.Listen(IPAddress.Loopback, port);
        });

        WebApplication host = builder.Build();
        files.Map(host);
        host.Start();
        return host;
    }
}
