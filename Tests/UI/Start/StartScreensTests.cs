namespace Tests;

public sealed class StartScreensTests : UITest
{
    private TestSdk m_sdk = null!;
    private int m_starts;

    [SetUp]
    public void OpenStartScreens()
    {
        // Nobody listens there, so no list of servers arrives.
        Switches.Set("--server", "127.0.0.1:9");
        ServerSelection.AllowServerSelection = false;
        GatelineController.Sdk = m_sdk = new TestSdk();
        m_starts = 0;
    }

    [TearDown]
    public void ForgetServer() => Switches.Set();

    [Test]
    public void ANewPlayerGetsInAfterEachFailureAndIsCountedFromHisConsentOn()
    {
        Open();
        Assert.That((m_sdk.TakeCalls(), TakeEvents()), Is.EqualTo(("", "")));

        Play("click ConsentScreen.consentButton");
        m_sdk.Listener.onInitFailed(null);
        m_sdk.Listener.onInitSuccess();
        Assert.That((m_sdk.TakeCalls(), TakeEvents()), Is.EqualTo(("init init login", "InitialConsent")));

        m_sdk.Listener.onLoginFailed(new ErrorMsg("code 7021, no name"));
        Play("""
            text GatelineLoginErrorScreen.textLabel "Your identity could not be confirmed. Please confirm it again."
            click GatelineLoginErrorScreen.okButton
            """);
        m_sdk.Listener.onLoginSuccess(new UserInfo("secret-id", "Ada"));
        Play("""
            click PrivateBetaNoticeScreen.okButton
            click EntryScreen.userAgreementButton
            text PolicyScreen.m_titleLabel "User agreement"
            click PolicyScreen.closeButton
            click EntryScreen.inactiveEnterGameButton
            click MessageBoxScreen.acceptButton
            click EntryScreen.activeEnterGameButton
            """);

        Assert.That((m_sdk.TakeCalls(), TakeEvents()), Is.EqualTo(("login createRole callFunction 105 enterGame", "FirstEntry")));
        Assert.That((m_starts, GatelineController.UID, GatelineController.PlayerName), Is.EqualTo((1, "24secret-id", "Ada")));
        Assert.That(Logged.Select(entry => entry.Text), Has.None.Contains("secret-id"));
        GatelineController.UpdateRole(5);
        Assert.That(m_sdk.TakeCalls(), Is.EqualTo("updateRole 5"));
    }

    [Test]
    public void AnAccountIsCalledAfterItsPlayer()
    {
        string uid = LocalAccounts.Load().Create().Uid;
        LocalAccounts.Load().Create();
        LocalAccounts.KeepName($"{LocalChannelSdk.CHANNEL_TYPE}{uid}", "Quartzpepper");
        Assert.That(LocalAccounts.Load().List.Find(account => account.Uid == uid)!.Name, Is.EqualTo("Quartzpepper"));
        Assert.That(LocalAccounts.Load().List.Count(account => account.Name == "Quartzpepper"), Is.EqualTo(1));
    }

    [Test]
    public void WhoeverRefusesLeavesNoTrace()
    {
        Open();
        Play("click ConsentScreen.rejectButton");
        Assert.That((App.exitCode, GatelineController.HasPlayerGivenInitialConsent, m_sdk.TakeCalls(), TakeEvents()),
            Is.EqualTo((0, false, "", "")));
    }

    [Test]
    public void TheBackKeyClosesWhatCanBeClosedTheFrontmostFirst()
    {
        Open();
        int answers = 0;
        GatelineController.ShowMessageBox(new MessageBoxScreen.Settings("?", "Yes", "No", () => answers++, () => answers++));
        GatelineController.SetRatingScreenState(true);
        string[] shown = [.. Enumerable.Range(0, 4).Select(_ =>
        {
            List<StartScreen> screens = [];
            SceneObject.FindAll(screens);
            string names = string.Join(' ', screens.Select(screen => screen.GetType().Name).Order());
            Play("key Escape");
            return names;
        })];
        Assert.That(shown, Is.EqualTo((string[])[
            "ConsentScreen MessageBoxScreen RatingScreen", "ConsentScreen MessageBoxScreen", "ConsentScreen", "ConsentScreen"]));
        Assert.That((answers, App.exitCode), Is.EqualTo((0, (int?)null)), "the consent wants a deliberate answer");
    }

    [Test]
    public void WithoutAListOfServersThePlayerCanOnlyAskAgain()
    {
        ServerSelection.AllowServerSelection = true;
        GatelineController.HasPlayerGivenInitialConsent = true;
        Open();
        Assert.That(m_sdk.TakeCalls(), Is.EqualTo("init"));
        m_sdk.Listener.onLoginSuccess(new UserInfo("A", "Ada"));
        Play("click PrivateBetaNoticeScreen.okButton");
        for (int attempt = 0; attempt < 2; attempt++)
        {
            MasterErrorOverlayScreen overlay = GatelineController.Instance!.MasterErrorOverlayScreen;
            Until(() => overlay.obj.active);
            Play("click MasterErrorOverlayScreen.okButton");
        }

        TakeLogged(LogKind.Error);
    }

    [Test, Category("Programs")]
    public void ALocalServerThatDidNotStartIsStartedAgain()
    {
        Switches.Set();
        FileStream held = SafeFile.Open(Path.Combine(SafeFile.Folder(LocalServer.DataFolder), "lock"), FileMode.Create, FileShare.None);
        ServerProcess.Patience = TimeSpan.FromSeconds(0.2);
        ServerSelection.AllowServerSelection = true;
        GatelineController.HasPlayerGivenInitialConsent = true;
        Open();
        m_sdk.Listener.onLoginSuccess(new UserInfo("A", "Ada"));
        Play("click PrivateBetaNoticeScreen.okButton");
        Await(() => GatelineController.Instance!.MasterErrorOverlayScreen.obj.active);

        held.Dispose();
        ServerProcess.Patience = TimeSpan.FromSeconds(PATIENCE);
        Play("click MasterErrorOverlayScreen.okButton");
        Await(() => ServerSelection.SelectedGameServerData != null);
        Assert.That(GatelineController.Instance!.MasterErrorOverlayScreen.obj.active, Is.False);
    }

    [Test]
    public void TheListOpensOnItsLastServersAndKeepsTheChoiceWhenClosed()
    {
        Open();
        ServerSelection.GameServers = [.. Enumerable.Range(1, 23).Select(id => new GameServerInfo { ID = $"{id}" })];
        List<string?> chosen = [];
        GameServersScreen screen = GatelineController.Instance!.GameServersScreen;
        GatelineController.Instance.ConsentScreen.SetState(false);

        screen.Init(chosen.Add);
        screen.SetState(true);
        Assert.That(ShownServers(), Is.EqualTo("21 22 23"));
        Play("click GameServersScreen.serverGroups[1]");
        Assert.That(ShownServers(), Is.EqualTo("11 12 13 14 15 16 17 18 19 20"));
        Play("click GameServersScreen.closeButton");

        screen.SetState(true);
        Play("click GameServersScreen.serverItems[9]");
        Assert.That(chosen, Is.EqualTo((string?[])[null, "20"]));
        Assert.That(screen.obj.active, Is.False);

        string ShownServers() => string.Join(' ', screen.All<GameServerInfoItem>().Select(item => item.ServerInfo!.ID));
    }

    [TestCase("127.0.0.1:1337", ExpectedResult = "This computer")]
    [TestCase("192.0.2.7:1337", ExpectedResult = "Server 192.0.2.7:1337")]
    public string AServerIsOnThisComputerOnlyForWhoRunsIt(string address)
    {
        Open();
        ServerLabel label = GatelineController.Instance!.InChildren<ServerLabel>(inactive: true)!;
        label.UpdateState(new GameServerInfo { ID = GameServerInfo.LOCAL_ID, Address = address });
        return label.InChildren<UILabel>(inactive: true)!.text;
    }

    private void Open()
    {
        GatelineController.Open(() => m_starts++);
        Settle();
    }

    /// <summary>The codes that the channel was told.</summary>
    private string TakeEvents() => string.Join(' ', TakeLogged(LogKind.Log).Where(line => line.Contains("[Analytics] EventID: "))
        .Select(line => line.Split("EventID: ")[1].Split(',')[0]));
}
