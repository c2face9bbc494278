/*
 * Calls a server that is open to friends and checks what becomes of callers with and without the
 * word of the invitation. The first tests speak to the server of the fixture over HTTP and over a
 * bare socket, and another opens a second site for both families of addresses. The last needs no
 * server: it sets the switch and asks Invitation which addresses get the word.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Server;

namespace Tests;

/// <summary>A server that others can reach, before it knows who asks.</summary>
public sealed class InvitationTests : ServerTest
{
    protected override bool IsForFriends => true;

    [TestCase("POST", "/InfoService/GetServerTime")]
    [TestCase("GET", "/api/gs")]
    [TestCase("GET", "/assetbundles")]
    [TestCase("POST", "/submit_zedivo/")]
    [TestCase("POST", "/events/post")]
    [TestCase("POST", "/msg/p")]
    [TestCase("GET", "/chat")]
    public void NoDoorOpensWithoutTheWord(string method, string path)
    {
        string word = Entrance.Split('/')[1];

        // In order: no word, a letter too many, a letter too few, the word itself, and the word
        // with an "&" after its third letter. Only the last two get in.
        string[] targets = [path, $"/{word}s{path}", $"/{word[..^1]}{path}", $"/{word}{path}", $"/{word[..3]}&{word[3..]}{path}"];
        Assert.That(targets.Select(IsSentAway), Is.EqualTo(new[] { true, true, true, false, false }));

        bool IsSentAway(string target)
        {
            using var client = new BareClient(Address);
            using HttpResponseMessage answer = client.Http.Send(new HttpRequestMessage(HttpMethod.Parse(method), target));
            // Any other status counts as let in, even an error from behind the door, but a 401
            // that keeps the connection open does not count as sent away.
            return answer is { StatusCode: HttpStatusCode.Unauthorized, Headers.ConnectionClose: true };
        }
    }

    [Test]
    public void NobodyWaitsForTheBodyOfAStranger()
    {
        using var client = new TcpClient("127.0.0.1", Host.Site.Http.Address.Port);
        client.ReceiveTimeout = (int)(PATIENCE * 1000);
        // Announces a million bytes and sends none, so a server that waited for the body would not
        // answer.
        client.GetStream().Write("POST /AuthService/Reg HTTP/1.1\r\nHost: here\r\nContent-Length: 1000000\r\n\r\n"u8);

        // ReadToEnd returns only when the server has closed the connection; otherwise the receive
        // timeout throws.
        Assert.That(new StreamReader(client.GetStream(), Encoding.ASCII).ReadToEnd(), Does.StartWith("HTTP/1.1 401"));
        Assert.That(Host.Traffic.Taken, Is.Zero);
    }

    [Test]
    public void WhoAsksForAllAddressesGetsTheOlderOnesOnBothPorts()
    {
        using var site = new ServerSite(DataFolder + "6", IPAddress.IPv6Any);

        foreach (int port in (int[])[site.Http.Address.Port, site.ChatAddress.Port])
        {
            foreach (IPAddress address in (IPAddress[])[IPAddress.Loopback, IPAddress.IPv6Loopback])
            {
                // A client made for one family connects only by that family, so each round tries
                // just one kind of address.
                using var client = new TcpClient(address.AddressFamily);
                Assert.That(() => client.Connect(address, port), Throws.Nothing, $"{address}");
            }
        }
    }

    /// <summary>
    /// The word is added only where host and port both match. Capitals in the host do not matter,
    /// 80 matches a ws address without a port, and the word loses its capitals and the marks that
    /// follow it in a sentence.
    /// </summary>
    [TestCase("there:1337", "http://there:1337/api/gs?version=1", ExpectedResult = "http://there:1337/api/gs?version=1")]
    [TestCase("there:1337/word", "http://there:1337/api/gs?version=1", ExpectedResult = "http://there:1337/word/api/gs?version=1")]
    [TestCase("there:1337/Tea-time).", "http://there:1337/", ExpectedResult = "http://there:1337/tea-time/", TestName = "from a sentence")]
    [TestCase("There:80/word", "ws://there/chat", ExpectedResult = "ws://there/word/chat")]
    [TestCase("[::1]:1337/word", "http://[::1]:1337/", ExpectedResult = "http://[::1]:1337/word/")]
    [TestCase("there:1337/word", "http://there:1338/", ExpectedResult = "http://there:1338/", TestName = "another port")]
    [TestCase("there:1337/word", "http://elsewhere:1337/", ExpectedResult = "http://elsewhere:1337/", TestName = "another host")]
    public string TheWordGoesToNobodyElse(string line, string address)
    {
        Switches.Set("--server", line);
        // Address keeps the capitals of the line: "There:80/word" gives "There:80".
        Assert.That(Invitation.Address, Is.EqualTo(line.Split('/')[0]));
        return Invitation.Present(new Uri(address)).AbsoluteUri;
    }
}
