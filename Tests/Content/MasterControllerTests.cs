/*
 * Requests the list of game servers from a ScriptedServer and checks what the callback hears for
 * good, damaged and refused replies. Each case sets one status and body, and CallsBack turns the
 * callback's error and the last server's ID into one string.
 */
namespace Tests;

public sealed class MasterControllerTests : DownloadTest
{
    private static readonly byte[] s_list =
        MasterController.Pack(Enumerable.Range(0, 3000).Select(n => new GameServerInfo { ID = $"s{n}", IsNew = true }));

    /// <summary>
    /// A result that ends in a blank means that no list was passed, which also holds for a valid
    /// but empty one. The body begins with four bytes that announce a length, so a huge
    /// announcement must end as an error. With 505 and 500 the intact list is ignored.
    /// </summary>
    private static IEnumerable<TestCaseData> Replies() =>
    [
        new TestCaseData(200, s_list).Returns("None s2999").SetArgDisplayNames("a long list"),
        new TestCaseData(200, MasterController.Pack([])).Returns("Default ").SetArgDisplayNames("an empty list"),
        new TestCaseData(200, s_list[..3]).Returns("Default ").SetArgDisplayNames("three bytes"),
        new TestCaseData(200, "\u0004\0\0\0plain text"u8.ToArray()).Returns("Default ").SetArgDisplayNames("no GZip"),
        new TestCaseData(200, (byte[])[0, 0, 0, 0x7F, .. s_list[4..]]).Returns("Default ").SetArgDisplayNames("two gigabytes announced"),
        new TestCaseData(505, s_list).Returns("ObsoleteVersion ").SetArgDisplayNames("505"),
        new TestCaseData(500, s_list).Returns("Default ").SetArgDisplayNames("500"),
    ];

    [TearDown]
    public void ForgetTheServer() => EngineObject.DestroyNow(NetConfig.Instance);

    [TestCaseSource(nameof(Replies))]
    public string? CallsBack(int status, byte[] body)
    {
        Server.Script = (_, _) => new ScriptedServer.Reply(status, body);
        NetConfig.Instance.UseLocalServer(Server.Authority);
        string? heard = null;
        MasterController.Instance.RequestZozevidServersList((error, servers) => heard = $"{error} {servers?[^1].ID}");
        Until(() => heard is not null);
        // Single also checks that a failed request is not repeated.
        Assert.That(Server.Requests.Single().Target, Is.EqualTo($"/api/gs?version={VersionNumber.ServerVersionString}"));
        return heard;
    }
}
