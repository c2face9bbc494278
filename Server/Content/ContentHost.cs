using System.Net;

namespace Server;

/// <summary>The content files on a port of their own: <c>Server content [--port N] [--published DIR]</c>.</summary>
public static class ContentHost
{
    private const int USUAL_PORT = 8887;

    public static int Run(string[] arguments)
    {
        Switches.Set(arguments);
        using HttpPort host = Start(ContentFiles.OfThisBuild(Console.WriteLine), Switches.Number("port", USUAL_PORT));
        Console.WriteLine($"ready http={host.Address}");
        host.Stopping.Wait();
        return 0;
    }

    /// <summary>Listens on the loopback address; port 0 takes a free one.</summary>
    public static HttpPort Start(ContentFiles files, int port)
    {
        var host = new HttpPort(new IPEndPoint(IPAddress.Loopback, port), new Door());
        host.Serve(files.Serve);
        return host;
    }
}
