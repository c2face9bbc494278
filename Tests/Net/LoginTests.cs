/*
 * Logs the game in to a test server and checks what the player sees when a step fails, a session
 * is lost or the server goes away. Faults are ordered with Control, and a forced code spoils a
 * single answer, so the next attempt gets through. WindowRecorder keeps the windows in a history
 * where a closed one stands in parentheses, which lets one string prove both what was told and
 * that it went away. Commit and Ping turn calls with callbacks into steps that a test can wait
 * for. Two tests drop the server switch and use the game's own local server instead.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Server;
using static Game.Net.ServerResponseCodes;

namespace Tests;

public sealed class LoginTests : ServerTest
{
    private WindowRecorder m_windows = null!;

    private static LogicSession Session => GameCore.Instance!.Session!;

    protected override bool IsForFriends => true;

    [SetUp]
    public void PointAtTheServer()
    {
        Switches.Set("--server", Entrance);
        m_windows = new WindowRecorder();
        GameCore.Create();
    }

    [Test]
    public void ALoginBringsClockConfigurationAndPerks()
    {
        // The server runs a day ahead. A game that kept its own clock would be off by 86400
        // seconds, far outside the 3600 allowed below.
        Control("clock +86400");
        State.Publisher.SetSection("ClientConfig", """{"LeaderboardPostCycle": 77, "PrivacyPolicyUrl": "somewhere"}""");
        State.Publisher.SetSection("Misc", """{"NoAdsVip": 3}""");

        LogIn();

        Assert.That((Connection.State, Session.ClientId, m_windows.History), Is.EqualTo((ConnectionState.LoggedIn, 1001, "")));
        Assert.That(TimeManager.CurrentTimeGMT0, Is.EqualTo(State.Now).Within(3600));
        // The configured cycle of 77 arrives in a static field, while the address "somewhere" must
        // come out empty.
        Assert.That((LeaderboardsManager.s_defaultCheckCycle, Session.ClientConfig!.PrivacyPolicyUrl), Is.EqualTo((77f, "")));
        Assert.That(GeneralData.Current.Misc.NoAdsVip, Is.EqualTo(3));

        // The perks reach the game with a login, so a second one follows the update. Asking for
        // two perks at once is denied when the account has just one of them.
        State.Database.Execute("UPDATE accounts SET perks = $1", (int)GameMasterPerks.Mute);
        LogIn();
        Assert.That(Session.HasGMPerk(GameMasterPerks.Mute) && !Session.HasGMPerk(GameMasterPerks.Mute | GameMasterPerks.FpsVisible));
    }

    [TestCase("Reg", InternalError, "error_internal_error_on_server")]
    [TestCase("Reg", BadIP, "error_wrong_key")]
    [TestCase("Reg", OK, "error_wrong_key", TestName = "a registration that is answered without a key")]
    [TestCase("AuthRequest", HostUnreachable, "error_host_unreachable")]
    [TestCase("AuthRequest", BadPrefix, "error_wrong_key")]
    [TestCase("AuthRequest", Maintenance, "error_maintainance")]
    [TestCase("AuthChallangeResponse", WrongChallangeResponse, "error_auth_wrong_key")]
    public void AFailedStepIsToldOnceAndItsButtonGoesOn(string operation, ServerResponseCodes code, string message)
    {
        // The code is used up by the first answer. After the click the step is repeated and
        // succeeds, so the history ends with one closed window.
        Control($"code {operation} {(int)code}");
        TaskBase login = BeginLogin();
        Await(() => m_windows.History != "");

        m_windows.Click();

        Await(() => login.HasFinished);
        Assert.That(m_windows.History, Is.EqualTo($"({message})"));
    }

    [Test]
    public void AWrongKeyIsTriedAgainEveryHalfMinuteBehindOneWindow()
    {
        int refusals = 0;
        // Counts the refusals as they arrive, since the window alone can't tell a second attempt
        // from the first.
        RemoteWebService.OnAnswered += (_, code) => refusals += code == WrongChallangeResponse ? 1 : 0;
        string refuse = $"code AuthChallangeResponse {(int)WrongChallangeResponse}";
        Control(refuse);
        TaskBase login = BeginLogin();
        Await(() => refusals == 1);

        // The first refusal has used up the first order, so the second attempt needs one of its
        // own.
        Control(refuse);
        Seconds(29);
        // An attempt made too early might still be under way. The answer to the ping comes after
        // it, so the count below is final for these 29 seconds.
        Ping();
        Assert.That(refusals, Is.EqualTo(1));
        // 29 + 2 = 31 seconds, just past the half minute. The second refusal must not open another
        // window.
        Seconds(2);
        Await(() => refusals == 2);
        Assert.That(m_windows.History, Is.EqualTo("error_auth_wrong_key"));

        // Nothing is ordered for the third attempt, so it succeeds and closes the window without a
        // click.
        Seconds(31);
        Await(() => login.HasFinished);
        Assert.That(m_windows.History, Is.EqualTo("(error_auth_wrong_key)"));
    }

    [Test]
    public void TheFrameRateFollowsThePerkOfEachLogin()
    {
        FPSCounter counter = new SceneObject("diagnostics").Add<FPSCounter>();
        LogIn();
        Assert.That(counter.enabled, Is.False);

        State.Database.Execute("UPDATE accounts SET perks = $1", (int)GameMasterPerks.FpsVisible);
        LogIn();
        // Gives the counter time to measure and write its first text.
        Seconds(1);
        Assert.That((counter.enabled, counter.Text.Length > 0), Is.EqualTo((true, true)));
    }

    [Test]
    public void ADebugReportBringsLogPictureAndRecordToTheServer()
    {
        TestData.Install();
        PlayerStart.Begin();
        LogIn();
        new SceneObject("diagnostics").Add<ErrorReporter>();
        KzLog.Warning("the mast creaks");

        ErrorReporter.PushLogToRemoteServer();

        // The folder is read only after the log tells of the report's arrival. Single then also
        // proves that one report made one folder.
        Await(() => Logged.Exists(entry => entry.Text.Contains("Debug report: OK")));
        string report = Directory.GetDirectories(Path.Combine(DataFolder, "crashes")).Single();
        Assert.That(File.ReadAllText(Path.Combine(report, "log.txt")), Does.Contain("the mast creaks"));
        Assert.That(File.ReadAllText(Path.Combine(report, "report.txt")), Does.Contain("Client: 1001").And.Contain("JustDebug: True"));
        Assert.That(Path.Combine(report, "screen.jpg"), Does.Exist);
        Assert.That(Rududa.Deserialize<PlayerSummary>(File.ReadAllBytes(Path.Combine(report, "player.bin")))!.Level,
            Is.EqualTo(PlayerData.Current.Level));
    }

    [Test]
    public void NoLogTraceOrReportHoldsASecret()
    {
        ErrorReporter reporter = new SceneObject("diagnostics").Add<ErrorReporter>();
        // The entrance is the address and the word with a slash between them, and this takes the
        // word.
        string word = Entrance.Split('/')[1];
        // The UID is hexadecimal behind its first character. The list holds raw bytes, so that
        // each secret can be sought in several spellings.
        List<byte[]> secrets = [Convert.FromHexString(GatelineController.UID[1..]), Encoding.ASCII.GetBytes(word)];
        RemoteWebService.WEB_REQUEST_LOGS = true;
        RemoteWebService.OnAnswered += (data, _) =>
        {
            // The challenge is picked from the answer itself, and so the one of the renewed
            // session is caught as well.
            if (data.request.url.EndsWith("/AuthRequest"))
                secrets.Add(Rududa.Deserialize<AuthResponse>(data.response.bytes!)!.Challange!);
        };
        LogIn();
        secrets.AddRange(Session.AuthManager.UserAuthData!.key, Session.SessionData!.Key, Session.SessionData.Id);

        // Each fault sends a commit down another path of error handling, and these paths write
        // logs too.
        foreach (string fault in new[] { "damage CommitPlayerData", "lose CommitPlayerData", "forget-sessions" })
        {
            Control(fault);
            Commit(0);
        }

        // Forgetting the sessions makes the game fetch a new one, whose key and id are secrets of
        // their own and have to be added before the search.
        Await(() => Session.IsValid);
        secrets.AddRange(Session.SessionData.Key, Session.SessionData.Id);
        // Both ways of reporting are used, the crash and the debug report, hence the two folders
        // expected below.
        reporter.WriteCrashToDisk();
        Task crash = CrashReporter.Send("on purpose", "", LogKind.Exception, reporter.DebugText);
        Routine debug = reporter.StartRoutine(reporter.SendDebugToServer(justDebug: true));
        Await(() => crash.IsCompleted && debug.done);
        // The switch is static and would otherwise go on logging in later tests.
        RemoteWebService.WEB_REQUEST_LOGS = false;
        Assert.That(Directory.GetDirectories(Path.Combine(DataFolder, "crashes")), Has.Length.EqualTo(2));

        // All files but those whose task it is to keep the keys.
        string[] keepers = ["server", "lock", "word", "accounts", LocalData.AuthDataFile];
        // Names are compared without their extension, so "server" leaves out server.db and its
        // like-named neighbours.
        string[] files = [.. Directory.GetFiles(App.savePath, "*", SearchOption.AllDirectories)
            .Where(file => !keepers.Contains(Path.GetFileNameWithoutExtension(file)))];
        // Without this check the search could pass simply because it had found no files to read.
        Assert.That(files.Select(Path.GetFileName), Is.SupersetOf(new[] { "host.log", "host.trace", "report.txt", "log.txt" }));
        // Latin-1 turns each byte into one character, so raw key bytes can be found inside binary
        // files too.
        string all =
            string.Concat(files.Select(file => OpenFile.ReadText(file, Encoding.Latin1)).Concat(Logged.Select(entry => entry.Text)));
        foreach (byte[] secret in secrets)
        {
            // A secret may have been written as Base64, as hexadecimal or raw. Ignoring case
            // covers hexadecimal digits in small letters.
            string[] forms = [Convert.ToBase64String(secret), Convert.ToHexString(secret), Encoding.Latin1.GetString(secret)];
            Assert.That(forms.Where(form => all.Contains(form, StringComparison.OrdinalIgnoreCase)), Is.Empty);
        }
    }

    [Test]
    public void ABannedPlayerGetsTheConfigurationButNoSession()
    {
        // The first login creates the account that the ban is then written to.
        LogIn();
        State.Database.Execute("UPDATE accounts SET banned_till = $1", int.MaxValue);

        BeginLogin();

        Await(() => m_windows.History == "banned_user_key");
        Assert.That((Session.IsValid, Session.ClientConfig?.FriendsEnabled), Is.EqualTo((false, true)));
    }

    [TestCase("")]
    [TestCase("/guess")]
    public void AMissingOrWrongWordIsExplained(string word)
    {
        // This replaces the switch from the setup. Address comes without the word, so one case
        // sends none and the other a wrong one, and both end in the same window.
        Switches.Set("--server", Address + word);

        BeginLogin();

        Await(() => m_windows.History == "error_uninvited");
    }

    [Test]
    public void ALoginThatWouldGoOutInClearIsExplained()
    {
        // Names under .invalid never resolve, so no server can have sent the message: the game
        // itself has to refuse.
        RemoteWebServerConfig.SetBaseUrl("elsewhere.invalid:1337", null, overrideOriginalUrl: false);
        new DelegateTask(Connection.LogIn(GameCore.Instance!)).Run();
        Await(() => m_windows.History != "");

        Assert.That(m_windows.History, Is.EqualTo("error_plain_login"));
    }

    [Test]
    public void AForgottenSessionComesBackUnseenEvenAfterAFailedTry()
    {
        LogIn();
        Control("forget-sessions");
        // Spoils the first attempt at a new session, so the restore has to try again without
        // telling the player.
        Control("code AuthRequest 2");

        // The caller hears of the expired session at once instead of being held until the restore
        // is done. Meanwhile the synchronisation is switched off.
        Assert.That(Commit(0).Code, Is.EqualTo(ExpiredSessionId));
        Assert.That((SessionSilentRestore.InProgress, DataSync.Enabled), Is.EqualTo((true, false)));
        Until(() => Session.IsValid);

        Assert.That((Commit(0), DataSync.Enabled, m_windows.History), Is.EqualTo(((true, OK), true, "")));
    }

    [Test]
    public void ARestoreThatKeepsFailingEndsInOneWindow()
    {
        LogIn();
        Control("forget-sessions");
        // With the account gone no attempt of the restore can succeed, so it has to give up.
        State.Database.Execute("DELETE FROM accounts");

        Commit(0);
        Until(() => !SessionSilentRestore.InProgress);
        Assert.That(m_windows.History, Is.EqualTo("restart_window_key"));

        // The click leads to a new login, which ends in a valid session although the old account
        // no longer exists.
        m_windows.Click();
        Await(() => Session.IsValid);
        Assert.That(Commit(0), Is.EqualTo((true, OK)));
    }

    [Test]
    public void WithoutAnyCopyOfTheRecordTheStartAsksAgain()
    {
        LogIn();
        // The server's copy can't be had, and there is no other to fall back on, so the task must
        // stay unfinished until the click repeats the call.
        Control($"code GetPlayerData {(int)InternalError}");
        TaskBase loading = new InitDataSyncTask().Run();
        Await(() => m_windows.History != "");
        Assert.That(loading.HasFinished, Is.False);

        m_windows.Click();
        Await(() => loading.HasFinished);
        Assert.That((m_windows.History, DataSync.IsInit), Is.EqualTo(("(error_host_unreachable)", true)));
    }

    [Test]
    public void ADamagedAnswerReachesItsCallerOnceAndOpensNothing()
    {
        LogIn();
        Control("damage CommitPlayerData");
        Assert.That(Commit(0), Is.EqualTo((false, DataCorruption)));

        Control("damage GetServerInfo");
        List<ServerResponseCodes> heard = [];
        InfoServiceProxy.RemoteInstance.GetServerInfo((_, code) =>
        {
            heard.Add(code);
            // The exception must not make the channel call the same callback again, for instance
            // with an error code.
            throw new InvalidOperationException("a careless caller");
        });
        Await(() => heard.Count > 0);

        // This commit shows that the channel still works after the exception. It also lets time
        // pass in which a second call of the callback would be noticed.
        Assert.That((Commit(1), m_windows.History), Is.EqualTo(((true, OK), "")));
        Assert.That(heard, Is.EqualTo(new[] { DataCorruption }));
    }

    [Test]
    public void TheMaintenanceWindowClosesByItself()
    {
        LogIn();
        Control("maintenance on");
        // The caller sees an unreachable server; the maintenance is told to the player by the
        // window alone.
        Assert.That(Commit(0).Code, Is.EqualTo(HostUnreachable));
        Assert.That((m_windows.History, Connection.State), Is.EqualTo(("error_maintainance", ConnectionState.Offline)));

        Control("maintenance off");
        // Nobody clicks here: the game has to find the server back by itself within this time.
        Seconds(21);

        Await(() => Connection.State == ConnectionState.LoggedIn);
        Assert.That(m_windows.History, Is.EqualTo("(error_maintainance)"));
    }

    [Test]
    public void TheLocalServerComesBackOnItsPortAndTheOfflineWindowCloses()
    {
        // Without the switch from the setup the game starts its own local server.
        Switches.Set();
        LogIn();
        LocalServer server = Connection.LocalServer!;
        string address = server.Address!;
        // Linux by default hands out ports from 32768 upwards, so a lower one is not given to
        // another program by chance.
        Assert.That(int.Parse(address.Split(':')[1]), Is.LessThan(32_768), "the system may lend it to others while the server is down");
        Commit(0);

        server.Kill();
        // The third failure in a row opens the window, and the fourth must not add another.
        Assert.That(new[] { Commit(1).Code, Commit(1).Code, Commit(1).Code, Commit(1).Code }, Is.All.EqualTo(HostUnreachable));
        Assert.That(m_windows.History, Is.EqualTo("error_host_unreachable"));
        server.Revive();
        Await(() => server.Running != null);
        Seconds(6);
        Await(() => Connection.State == ConnectionState.LoggedIn);

        ServerProcess second = server.Running!;
        // Killing the process differs from server.Kill above, which needed Revive: here the watch
        // launches a successor on its own.
        second.Kill();
        Seconds(3);
        // Running may still be the killed process for a moment, so the test waits for one that
        // differs from it.
        Await(() => server.Running is { } third && third != second);
        // The result is not looked at, since the new process may not know the session. The call
        // makes the game notice this and renew it, and the commit below has to succeed.
        Commit(1);
        Await(() => Session.IsValid);
        Assert.That((Commit(1), server.Address, m_windows.History), Is.EqualTo(((true, OK), address, "(error_host_unreachable)")));
        EngineObject.Destroy(server.obj);
    }

    [Test]
    public void TheGameFollowsItsServerWhenAnotherProgramHasTakenThePort()
    {
        Switches.Set();
        LogIn();
        LocalServer server = Connection.LocalServer!;
        string address = server.Address!;
        Commit(0);

        server.Kill();
        // The order matters: the killed server has to free the port before the stranger can take
        // it, and the stranger must hold it before the server is revived.
        using var stranger = new TcpListener(IPEndPoint.Parse(address));
        stranger.Start();
        server.Revive();
        Await(() => server.Running != null);
        Commit(1);
        Await(() => Session.IsValid);

        Assert.That((Commit(1), server.Address == address), Is.EqualTo(((true, OK), false)));
        EngineObject.Destroy(server.obj);
    }

    [Test]
    public void AdministrationIsRefusedWithoutConfiguredCredentials()
    {
        ZedivoRemoveWebService channel = new SceneObject("tool").Add<ZedivoRemoveWebService>();
        // Null means that no answer has come yet, which no response code could express.
        ServerResponseCodes? result = null;
        channel.OnAuthorizationResult = code => result = code;
        channel.SetGameServerAddress(Address);

        channel.Authorize("admin", "admin");

        Await(() => result != null);
        Assert.That((result, channel.IsAuthorized), Is.EqualTo((LogicError, false)));
    }

    /// <summary>Lets the answers to earlier calls come in.</summary>
    private static void Ping()
    {
        bool answered = false;
        InfoServiceProxy.RemoteInstance.Ping(_ => answered = true);
        Await(() => answered);
    }

    /// <summary>
    /// Sends a filler record and waits for the answer, so successive commits never overlap. The
    /// tuple is nullable because its default value would look like a real answer.
    /// </summary>
    private static (bool Accepted, ServerResponseCodes Code) Commit(int revision)
    {
        (bool, ServerResponseCodes)? heard = null;
        DataSyncServiceProxy.RemoteInstance.CommitPlayerData(FillerRecord.Make(revision, 1), (accepted, code) => heard = (accepted, code));
        Await(() => heard != null);
        return heard!.Value;
    }
}
