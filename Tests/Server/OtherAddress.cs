using System.Net;
using System.Net.Sockets;

namespace Tests;

/// <summary>Further addresses of this machine: a server takes whoever calls from there for somebody else.</summary>
public static class OtherAddress
{
    /// <summary>Skips the test where there is no such address. macOS has one only after somebody has added it.</summary>
    public static IPAddress Require(int number = 2)
    {
        var address = IPAddress.Parse($"127.0.0.{number}");
        try
        {
            using var probe = new TcpListener(address, 0);
            probe.Start();
        }
        catch (SocketException error)
        {
            Assert.Ignore($"Nobody can call from {address}: {error.Message}. On macOS \"sudo ifconfig lo0 alias {address}\" adds it.");
        }

        return address;
    }
}
