/*
 * Walks through the screens before the game: consent, login, notice, choice of server and entry.
 * OpenStartScreens puts a TestSdk in place of the channel, and the tests play the channel's part
 * by calling its Listener. Open must come after the switches, the SDK and the consent flag are
 * set, since it starts the screens with them. ComeToTheEntry takes the whole way for a player who
 * has consented before and returns what an error overlay tells him, or null. TakeCalls, TakeEvents
 * and TakeLogged empty what they return, so each check covers only what came since the last.
 */
namespace Tests;

public sealed class StartScreensTests : UITest
{
    private TestSdk m_sdk = null!;
    /// <summary>
    /// Counts how often the callback given to Open has run, which is how a test sees that the game
    /// was really entered.
    /// </summary>
    private int m_starts;

    [SetUp]
    public void OpenStartScreens()
    {
        // Nobody listens there, so no list of servers arrives.
        Switches.Set("--server", "127.0.0.1:9");
        // Tests that need the list of servers turn this on again before Open; for the rest the
        // entry doesn't depend on any server.
        ServerSelection.AllowServerSelection = false;
        GatelineController.Sdk = m_sdk = new TestSdk();
        m_starts = 0;
    }

    /// <summary>
    /// Called without values, Set clears the switches, so the dead address doesn't reach the next
    /// test.
    /// </summary>
    [TearDown]
    public void ForgetServer() => Switches.Set();

    [Test]
    public void ANewPlayerGetsInAfterEachFailureAndIsCountedFromHisConsentOn()
    {
        Open();
        // Before the consent nothing may be asked of the channel and nothing counted.
        Assert.That((m_sdk.TakeCalls(), TakeEvents()), Is.EqualTo(("", "")));

        Play("click ConsentScreen.consentButton");
        m_sdk.Listener.onInitFailed(null);
        m_sdk.Listener.onInitSuccess();
        // The consent causes the first init, the reported failure the second, and only the success
        // leads to login.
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

        // The first login in this list comes from the button on the error screen, and the rest
        // follow from the successful login and the entry. The inactive button opens the message
        // box, and accepting there makes the active one available.
        Assert.That((m_sdk.TakeCalls(), TakeEvents()), Is.EqualTo(("login createRole callFunction 105 enterGame", "FirstEntry")));
        Assert.That((m_starts, GatelineController.UID, GatelineController.PlayerName), Is.EqualTo((1, "24secret-id", "Ada")));
        // The channel's id becomes part of the UID but must not turn up in the text of the log.
        Assert.That(Logged.Select(entry => entry.Text), Has.None.Contains("secret-id"));
        GatelineController.UpdateRole(5);
        Assert.That(m_sdk.TakeCalls(), Is.EqualTo("updateRole 5"));
    }

    [Test]
    public void ATapOnTheWordsOfTheConsentTicksItAndAnotherTakesThatBack()
    {
        GatelineController.HasPlayerGivenInitialConsent = true;
        Open();
        m_sdk.Listener.onLoginSuccess(new UserInfo("A", "Ada"));
        Play("click PrivateBetaNoticeScreen.okButton");
        var box = (UICheckbox)Dev.Find("EntryScreen.consentToggle")!;
        CanvasText words = ((TextHyperlinksProcessor)Dev.Find("EntryScreen.consentTextProcessor")!).text!;
        // The point lies a twentieth of the way from corner 1 to corner 3, just inside the text. A
        // stroke there goes through the pointer, so it also shows that the words themselves take
        // the tap and not only the box.
        Vector2 firstWords = UiCamera.ToPixel(words.obj, Vector3.Lerp(words.worldCorners[1], words.worldCorners[3], 0.05f));

        Stroke(firstWords);
        Assert.That(box.isChecked);
        Stroke(firstWords);
        Assert.That(box.isChecked, Is.False);
    }

    [Test]
    public void AnAccountIsCalledAfterItsPlayer()
    {
        string uid = LocalAccounts.Load().Create().Uid;
        LocalAccounts.Load().Create();
        // The name is kept under the channel type followed by the uid, the form of the game's UID.
        // Of the two accounts only the matching one may be renamed; each Load reads afresh what
        // was stored.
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
        // Each of the four rounds notes the screens first and presses Escape afterwards. The names
        // are sorted, so they tell which screens are there and not which lies in front; that shows
        // in the one missing from the next round.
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
        // Closing the message box by key counts as neither yes nor no, and the consent stays
        // through the last press without ending the game.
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
        // The second round shows that asking again leads back to the same overlay and not to an
        // entry without a server.
        for (int attempt = 0; attempt < 2; attempt++)
        {
            MasterErrorOverlayScreen overlay = GatelineController.Instance!.MasterErrorOverlayScreen;
            Until(() => overlay.obj.active);
            Play("click MasterErrorOverlayScreen.okButton");
        }

        // The failed questions are logged as errors; taking them out marks them as expected.
        TakeLogged(LogKind.Error);
    }

    [Test]
    public void WhoClosesTheNoticeDoesNotPressTheButtonOfAnErrorUnread()
    {
        ServerSelection.AllowServerSelection = true;
        GatelineController.HasPlayerGivenInitialConsent = true;
        Open();
        m_sdk.Listener.onLoginSuccess(new UserInfo("A", "Ada"));
        MasterErrorOverlayScreen overlay = GatelineController.Instance!.MasterErrorOverlayScreen;
        // The logged error proves that the question has already failed while the notice is still
        // open. The overlay must hold back until the notice is closed.
        Until(() => TakeLogged(LogKind.Error).Count > 0);
        Settle();
        Assert.That(overlay.obj.active, Is.False);

        Play("click PrivateBetaNoticeScreen.okButton");
        Assert.That(overlay.obj.active);
    }

    [Test, Category("Programs")]
    public void ALocalServerThatDidNotStartIsStartedAgain()
    {
        Switches.Set();
        // The server's lock file is opened without sharing, which keeps the local server from
        // starting for as long as the stream is held.
        FileStream held = SafeFile.Open(Path.Combine(SafeFile.Folder(LocalServer.DataFolder), "lock"), FileMode.Create, FileShare.None);
        // Patience is cut short so that the failed start is reported soon. It is put back before
        // the second try, which needs time for a real start.
        ServerProcess.Patience = TimeSpan.FromSeconds(0.2);
        ServerSelection.AllowServerSelection = true;
        GatelineController.HasPlayerGivenInitialConsent = true;
        Open();
        m_sdk.Listener.onLoginSuccess(new UserInfo("A", "Ada"));
        Play("click PrivateBetaNoticeScreen.okButton");
        Await(() => GatelineController.Instance!.MasterErrorOverlayScreen.obj.active);

        // The lock is released before the button is pressed, so the same button that reported the
        // failure now leads to a server.
        held.Dispose();
        ServerProcess.Patience = TimeSpan.FromSeconds(PATIENCE);
        Play("click MasterErrorOverlayScreen.okButton");
        Await(() => ServerSelection.SelectedGameServerData != null);
        Assert.That(GatelineController.Instance!.MasterErrorOverlayScreen.obj.active, Is.False);
    }

    /// <summary>A blank makes two values of a line.</summary>
    [TestCase("HERE/WORD", ExpectedResult = null)]
    [TestCase("HERE/ Word", ExpectedResult = null, TestName = "a capital, and a blank before it")]
    [TestCase("HERE word", ExpectedResult = null, TestName = "a blank in place of the stroke")]
    [TestCase("http://HERE/WORD", ExpectedResult = null, TestName = "a link")]
    [TestCase("https://HERE/WORD", ExpectedResult = null, TestName = "a link as newer chats make it")]
    [TestCase("HERE/guess", ExpectedResult = "error_uninvited")]
    [TestCase("HERE", ExpectedResult = "error_uninvited")]
    [TestCase("", ExpectedResult = "error_uninvited", TestName = "the switch alone")]
    [Category("Programs")]
    public string? AGuestReadsWhatIsWrongWithHisInvitation(string line)
    {
        // The server lives until the method returns, so it is still running while the entry is
        // awaited. Reading Result blocks until its address is known.
        using var server = new ServerProcess(LocalServer.DataFolder, default, "--bind", "0.0.0.0");
        string address = server.Ready.Result!.Value.Address, word = File.ReadAllText(Path.Combine(LocalServer.DataFolder, "word.txt"));
        // Replace heeds capitals, so the three spellings are separate cases: the last gives the
        // word with its first letter raised, to test that a capital is forgiven.
        line = line.Replace("HERE", address).Replace("WORD", word).Replace("word", word).Replace("Word", char.ToUpper(word[0]) + word[1..]);
        // The line is split at blanks as a shell would do it: "HERE/ Word" gives two values after
        // the switch, and an empty line gives none.
        Switches.Set(["--server", .. line.Split(' ', StringSplitOptions.RemoveEmptyEntries)]);

        return ComeToTheEntry();
    }

    [Test, Category("Programs")]
    public void ASaveOfANewerVersionIsCalledThatAndHasNoSecondTry()
    {
        // The switch from the setup is cleared, so that the game starts its own server on the
        // local data folder.
        Switches.Set();
        // The version is written before any server runs, and the block closes the database again
        // so that the server can open it.
        using (var database = new Server.Database(SafeFile.Folder(LocalServer.DataFolder)))
            database.Execute("INSERT INTO versions VALUES ('accounts', 99)");

        Assert.That(ComeToTheEntry(), Is.EqualTo("error_server_newer_data"));
        Assert.That(OpenFile.ReadText(LocalServer.LogPath), Does.Contain("newer version"));
    }

    /// <summary>A file in the folder's place is as good as a full disk, whatever the user's rights.</summary>
    [Test]
    public void ALoginThatFindsNoRoomNamesTheDisk()
    {
        GatelineController.HasPlayerGivenInitialConsent = true;
        // The real local channel takes the place of the TestSdk, because the failure has to come
        // from its attempt to write an account.
        GatelineController.Sdk = new LocalChannelSdk();
        string folder = App.savePath;
        Directory.Delete(folder, recursive: true);
        File.WriteAllText(folder, "");
        Open();
        Assert.That(((UILabel)Dev.Find("GatelineLoginErrorScreen.textLabel")!).text,
            Is.EqualTo(string.Format(Early("error_server_cant_write"), folder)));

        // With the file gone the same button tries the login again, and reaching the notice shows
        // that it succeeded.
        File.Delete(folder);
        Play("click GatelineLoginErrorScreen.okButton\nclick PrivateBetaNoticeScreen.okButton");
        TakeLogged(LogKind.Error);
    }

    [TestCase("", false, TestName = "a server of another make")]
    [TestCase("00", true, TestName = "other ships and missions")]
    public void AGuestWithOtherTablesIsToldAndMayEnter(string theirs, bool isTold)
    {
        // The game must have a sum of its own, or a difference from the server's would prove
        // nothing.
        Assert.That(GameContent.TablesSum, Is.Not.Empty);
        using var server = new ScriptedServer([]);
        byte[] list = MasterController.Pack([new GameServerInfo { ID = "A", TablesSum = theirs }]);
        server.Script = (_, _) => new ScriptedServer.Reply(200, list);
        Switches.Set("--server", server.Authority);

        // An empty sum is let through without a word. The sum "00" differs from the game's own, so
        // the guest is told, yet he can still enter afterwards.
        Assert.That(ComeToTheEntry(), Is.EqualTo(isTold ? "Start_OtherTables" : null));
        Play($"""
            {(isTold ? "click MasterErrorOverlayScreen.okButton" : "")}
            click EntryScreen.inactiveEnterGameButton
            click MessageBoxScreen.acceptButton
            click EntryScreen.activeEnterGameButton
            """);
        Assert.That(m_starts, Is.EqualTo(1));
    }

    [Test]
    public void TheListOpensOnItsLastServersAndKeepsTheChoiceWhenClosed()
    {
        Open();
        ServerSelection.GameServers = [.. Enumerable.Range(1, 23).Select(id => new GameServerInfo { ID = $"{id}" })];
        List<string?> chosen = [];
        GameServersScreen screen = GatelineController.Instance!.GameServersScreen;
        // The consent screen is taken away, since it would lie in the way of the clicks on the
        // list.
        GatelineController.Instance.ConsentScreen.SetState(false);

        screen.Init(chosen.Add);
        screen.SetState(true);
        // The servers come in groups of ten, so 23 of them make three groups, and the last one
        // holds 21 to 23.
        Assert.That(ShownServers(), Is.EqualTo("21 22 23"));
        Play("click GameServersScreen.serverGroups[1]");
        Assert.That(ShownServers(), Is.EqualTo("11 12 13 14 15 16 17 18 19 20"));
        Play("click GameServersScreen.closeButton");

        screen.SetState(true);
        Play("click GameServersScreen.serverItems[9]");
        // Closing reports null, and the list then opens on the group chosen before: item 9 of 11
        // to 20 is 20, while the last group has no item 9.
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
        // Both cases carry the local ID and differ only in the address, so the ID alone must not
        // make a server "This computer".
        label.UpdateState(new GameServerInfo { ID = GameServerInfo.LOCAL_ID, Address = address });
        return label.InChildren<UILabel>(inactive: true)!.text;
    }

    /// <summary>
    /// A text that is missing yields its key, so a failed comparison shows which one it was.
    /// </summary>
    private static string Early(string key) => EarlyTexts.TryGet(Language.English, key, out string? text) ? text : key;

    /// <summary>Comes to the entry as whoever has played before.</summary>
    /// <returns>The key of what he is told there instead of the servers; null when he can enter.</returns>
    private string? ComeToTheEntry()
    {
        ServerSelection.AllowServerSelection = true;
        GatelineController.HasPlayerGivenInitialConsent = true;
        Open();
        m_sdk.Listener.onLoginSuccess(new UserInfo("A", "Ada"));
        Play("click PrivateBetaNoticeScreen.okButton");
        MasterErrorOverlayScreen overlay = GatelineController.Instance!.MasterErrorOverlayScreen;
        // Either outcome ends the wait. The overlay is looked at first afterwards, because it can
        // appear even when a server has been found, as with other tables.
        Await(() => overlay.obj.active || ServerSelection.SelectedGameServerData != null);
        Settle();
        if (!overlay.obj.active)
            return null;

        TakeLogged(LogKind.Error);
        string told = ((UILabel)Dev.Find("MasterErrorOverlayScreen.textLabel")!).text;
        // The shown text is turned back into its key by comparing it with the known ones. An
        // unknown text is returned as it stands, so a failing test shows what the player read.
        return ((string[])["error_uninvited", "error_server_newer_data", "Start_OtherTables", "Start_NoServers"])
            .FirstOrDefault(key => Early(key) == told) ?? told;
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
