/*
 * Feeds response codes straight into the channel and checks which windows open, whether the game
 * counts as online and what the caller hears. No server takes part: SilentChannel gives its own
 * calls an empty response, and the setup supplies a session with a made-up id. Further tests pin
 * down the redirection to a backup address, the choice of a test group and the exact bytes of a
 * request.
 */
using static Game.Net.ServerResponseCodes;

namespace Tests;

public sealed class ResponseCodeTests : EngineTest
{
    private const string CALL = "http://127.0.0.1/DataSyncService/GetPlayerData", LOGIN = "http://127.0.0.1/AuthService/Reg";

    private WindowRecorder m_windows = null!;
    private RemoteWebService m_channel = null!;

    [SetUp]
    public void Open()
    {
        m_windows = new WindowRecorder();
        var core = GameCore.Create();
        core.Session = new LogicSession { SessionData = new SessionData { Id = [1] } };
        m_channel = core.Add<SilentChannel>();
    }

    // A code may stand behind "auth:" for a call of the login, or "old:" for one that was sent under an earlier session.
    [TestCase("OK HostUnreachable HostUnreachable OK HostUnreachable HostUnreachable", "", true)]
    [TestCase("OK HostUnreachable HostUnreachable HostUnreachable HostUnreachable", "error_host_unreachable", false)]
    [TestCase("OK HostUnreachable HostUnreachable HostUnreachable NoData", "(error_host_unreachable)", true)]
    [TestCase("OK auth:HostUnreachable auth:HostUnreachable auth:HostUnreachable", "", true)]
    [TestCase("old:InvalidSessionId DataCorruption", "", true)]
    [TestCase("InvalidSessionId InvalidSessionId", "restart_window_key", true)]
    [TestCase("OK Maintenance Maintenance HostUnreachable HostUnreachable HostUnreachable", "error_maintainance", false)]
    [TestCase("OK auth:Maintenance", "", false)]
    [TestCase("Maintenance VersionMismatch DataBundleLowerVersion", "(error_maintainance) version_mismatch_key", true)]
    [TestCase("VersionMismatch Maintenance VersionMismatch", "version_mismatch_key (error_maintainance)", true)]
    [TestCase("LowerVersion", "version_mismatch_key", true, TestName = "a lower version without a backup ends the game")]
    public void Answers(string answers, string windows, bool isOnline)
    {
        // The answers of a case build on one another. Two failures, an OK and two more failures
        // open nothing, as the OK starts the count anew; the third failure in a row opens the
        // window. NoData is an answer from a reachable server and closes it again. Failures of
        // login calls are not counted.
        foreach (string answer in answers.Split(' '))
        {
            // "old:InvalidSessionId" becomes an ordinary call under session 2 while the game has
            // session 1, so it must not touch the current one. "auth:" changes only the address.
            var request = new WebRequestData(answer.StartsWith("auth:") ? LOGIN : CALL, null, false)
            {
                session = answer.StartsWith("old:") ? new SessionData { Id = [2] } : m_channel.Session!.SessionData,
            };
            m_channel.HandleServerResponseCode(request, Enum.Parse<ServerResponseCodes>(answer.Split(':')[^1]));
            // Windows get a frame to open or close before the next answer comes.
            Frames();
        }

        // Codes that repeat a message already shown add nothing: two mismatches around a
        // maintenance leave one mismatch window in the history.
        Assert.That((m_windows.History, RemoteWebService.IsOnline), Is.EqualTo((windows, isOnline)));
    }

    [Test]
    public void TwoLateAnswersOfALowerVersionMoveTheAddressOnce()
    {
        NetConfig.Instance.UseLocalServer("127.0.0.1:1");
        // This is the configuration's own list, so additions take effect at once, and it has to be
        // emptied again for later tests.
        List<NetConfig.ServerConfigAddress> backups = NetConfig.Instance.GetCurrentConfig(VersionNumber.AppSign).BackupAddresses;
        backups.AddRange(new() { m_address = "127.0.0.1:2" }, new NetConfig.ServerConfigAddress { m_address = "127.0.0.1:3" });
        WebRequestData[] sent = [new(CALL, null, false), new(CALL, null, false)];

        // Both requests went to the first address. The first answer moves on to port 2; if the
        // second moved it too, the game would skip a backup and end at port 3.
        ServerResponseCodes[] heard = Array.ConvertAll(sent, request => m_channel.HandleServerResponseCode(request, LowerVersion));
        backups.Clear();

        Assert.That(heard, Is.All.EqualTo(LowerVersion));
        Assert.That((RemoteWebServerConfig.BaseUrl, RemoteWebServerConfig.Redirects, m_windows.History),
            Is.EqualTo(("http://127.0.0.1:2/", 1, "")));
    }

    [Test]
    public void WindowsWaitOutBattlesAndTransitions()
    {
        SetState(GameState.Battle);
        // The code is translated for the caller at once, while the window has to wait.
        Assert.That(m_channel.HandleServerResponseCode(new WebRequestData(CALL, null, false), Maintenance), Is.EqualTo(HostUnreachable));
        Frames(2);
        // The battle is over, but the transition now holds the window back in its place.
        SetState(GameState.Lobby);
        m_windows.IsInTransition = true;
        Frames(2);
        Assert.That(m_windows.History, Is.Empty);

        m_windows.IsInTransition = false;
        Frames(2);
        Assert.That(m_windows.History, Is.EqualTo("error_maintainance"));

        // Reflection reaches the setter whatever its visibility, so no real battle has to be
        // started.
        static void SetState(GameState state) =>
            typeof(GameCore).GetProperty(nameof(GameCore.GameState))!.SetValue(GameCore.Instance, state);
    }

    [Test]
    public void OnlineWithoutASessionACallIsRefusedBeforeItReturns()
    {
        // The OK makes the channel count as online, the state in which a missing session alone is
        // reason for a refusal.
        m_channel.HandleServerResponseCode(new WebRequestData(CALL, null, false), OK);
        m_channel.Session!.Invalidate();
        (bool, ServerResponseCodes)? heard = null;

        DataSyncServiceProxy.RemoteInstance.CommitPlayerData([1], (accepted, code) => heard = (accepted, code));

        // No frame passes before this check, so the callback must have run inside the call.
        Assert.That(heard, Is.EqualTo((false, InvalidSessionId)));
    }

    [TestCase(ABTestGroup.B, 499, ExpectedResult = ABTestGroup.A)]
    [TestCase(ABTestGroup.B, 500, ExpectedResult = ABTestGroup.B)]
    [TestCase(ABTestGroup.B, null, ExpectedResult = ABTestGroup.B)]
    [TestCase(ABTestGroup.NONE, 500, ExpectedResult = ABTestGroup.A)]
    public ABTestGroup OlderAccountsStayOutsideATest(ABTestGroup assigned, int? registeredWith)
    {
        // Null stands for a game without a player's record, which keeps the group it was assigned.
        if (registeredWith is { } version)
        {
            TestData.Install();
            PlayerStart.Begin();
            PlayerData.Current.RegClientVersion = version;
        }

        // With a minimum of 500, version 499 falls back to NoneBehavior and 500 is already inside.
        // An assigned NONE falls back as well.
        m_channel.Session!.ApplyConfig(new AuthResponse { ABGroup = assigned, NoneBehavior = ABTestGroup.A, ABMinRegisterRevision = 500 });
        return m_channel.Session.ABGroup;
    }

    /// <summary>
    /// Each parameter is preceded by its length in four bytes, lowest first: 05000000 announces
    /// five bytes, of which the last two, E9 03, are 1001. Null has length 0, while an empty list
    /// sends no frame. At the end of each request stand the client id in four bytes and "1.5"
    /// behind its length of 3.
    /// </summary>
    [TestCase(new object?[] { 1001 }, "05000000 010102E903")]
    [TestCase(new object?[] { null }, "00000000")]
    [TestCase(new object?[] { }, "")]
    [TestCase(new object?[] { GameMasterReportReason.Spam, true }, "04000000 01010102 04000000 01010101")]
    [TestCase(new object?[] { new byte[] { 0, 255 } }, "0A000000 0101 0108 01 0102 00 01FF")]
    public void TheBytesOfACall(object?[] parameters, string frames) => Assert.That(
        Convert.ToHexString(RequestBody.Close(RequestBody.Frame(parameters), "", 1001, "1.5")),
        Is.EqualTo($"{frames} 00 E9030000 03312E35".Replace(" ", "")));

    /// <summary>The calls that the handling makes itself go nowhere.</summary>
    private sealed class SilentChannel : RemoteWebService
    {
        protected override TransferResponse CreateResponse(TransferRequest request) => new FleetwebResponse(new TransferRequest(""));

        protected override void OnFrame()
        {
        }
    }
}
