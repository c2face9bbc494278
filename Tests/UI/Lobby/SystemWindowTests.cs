/*
 * Opens the promo code, profile conflict, options, offline, licence and choice windows on the
 * stack, as modal tasks or through their helpers, lets them settle and works them by scripted
 * clicks or by calling a button's action. The results are read from the settings, from the buttons
 * and from the list of open windows. Several tests change static state, such as the settings, the
 * server address, the time scale or the list of waves, so a new test should set the values it
 * starts from.
 */
namespace Tests;

/// <summary>The windows in which the player sets the game up, and those in which it speaks about itself.</summary>
public sealed class SystemWindowTests : UITest
{
    private static LocalSettings Settings => LocalSettings.Instance;

    /// <summary>
    /// White space is dropped wherever it stands, while letter case and hyphens stay. At most 20
    /// characters are kept, so the 25 digits below lose their last five.
    /// </summary>
    [TestCase("ABCD-EFGH", ExpectedResult = "ABCD-EFGH")]
    [TestCase(" ab cd ef ", ExpectedResult = "abcdef")]
    [TestCase("1234567890123456789012345", ExpectedResult = "12345678901234567890", TestName = "a longer code loses its end")]
    [TestCase("abc\tdef\n", ExpectedResult = "abcdef")]
    public string ACodeIsCleaned(string typed) => PromoCodeWindow.Clean(typed);

    [Test]
    public void ACodeTakesSixSignsAndWaitsForItsTurn()
    {
        WindowStack.Create().Push<PromoCodeWindow>();
        Settle();
        TextInput input = UI.GetWindow<PromoCodeWindow>().InChildren<TextInput>()!;
        // The hyphen counts: these are five characters and the button stays off, while "ab-123"
        // has six and turns it on.
        input.value = "ab-12";
        Assert.That(The<UIButton2>("m_redeemButton").isEnabled, Is.False);
        input.value = "ab-123";
        Assert.That(The<UIButton2>("m_redeemButton").isEnabled, Is.True);

        // The wait is static and not part of the window, so it can be set here without a request
        // being sent, and it is put back to 0 at the end for the tests that follow.
        RedeemPromoCodeRequestTask.NextRequestAvailableIn = int.MaxValue;
        Play("click PromoCodeWindow.m_redeemButton");
        Assert.That(UI.GetWindow<MessageWindow>().MessageKey, Is.EqualTo("PromoCodeWindow_RedeemCooldown"));
        RedeemPromoCodeRequestTask.NextRequestAvailableIn = 0;
    }

    [TestCase("Come back with ten ships.", ExpectedResult = "Come back with ten ships.")]
    [TestCase("", ExpectedResult = null, TestName = "a condition that nobody has described is not told")]
    public string? WhyACodeDoesNotFit(string description)
    {
        // The server's answer is handed straight to the window, which is neither pushed nor asked
        // to send anything.
        UI.GetWindow<PromoCodeWindow>().ShowResult(ServerResponseCodes.PromoConditionNotMatched, LocalizedString.Parse(description));
        Settle();
        return UI.WindowIsActive<MessageWindow>() ? UI.GetWindow<MessageWindow>().Text : null;
    }

    [TestCase(true)]
    [TestCase(false, TestName = "nobody stands where the other profile is unknown")]
    public void TheOtherProfileOfAnAccount(bool isKnown)
    {
        PlayerStart.Begin();
        // A null profile leaves one widget on the page, a known one makes it two.
        WindowStack.Create().Push<SystemNetworkConflictWindow>(window => window.OtherProfile = isKnown ? new PlayerInfo() : null);
        Settle();
        Assert.That(UI.GetWindow<SystemNetworkConflictWindow>().All<SystemNetworkConflictPlayerWidget>(),
            Has.Count.EqualTo(isKnown ? 2 : 1));
    }

    [Test]
    public void SilenceRemembersTheLastLevelOfTheMusic()
    {
        Settings.MusicLevel = 0.1f;
        Settings.MusicIsOn = true;
        WindowStack.Create().Push<OptionsWindow>();
        Settle();
        // One step down from 0.1 reaches 0, which also switches the music off and stores 0.1 as
        // the last level. One step up then gives 0.1 again, switches the music on and sets the
        // stored level back to 0.
        The<UIButton2>("m_musicMinusButton").OnAction!();
        Assert.That((Settings.MusicLevel, Settings.MusicIsOn, Settings.LastMusicLevel), Is.EqualTo((0f, false, 0.1f)));
        The<UIButton2>("m_musicPlusButton").OnAction!();
        Assert.That((Settings.MusicLevel, Settings.MusicIsOn, Settings.LastMusicLevel), Is.EqualTo((0.1f, true, 0f)));
    }

    [Test]
    public void TheOptionsGoRoundAndHoldAtOnce()
    {
        // The starting values are picked so that one click shows the step past them: 144 goes to
        // Unlimited, High to Low and Disabled to Default. A second click takes Unlimited round to
        // Thirty and Low back to High.
        Settings.Fps = FpsValue.OneHundredFortyFour;
        Settings.GraphicsQuality = GraphicSettings.Mode.High;
        Settings.ShakeStrength = ShakeConfig.ShakeStrength.Disabled;
        // The mode in force is kept apart from the saved quality, and the checks below read the
        // mode, so both have to start at High.
        GraphicSettings.CurrentMode = GraphicSettings.Mode.High;
        WindowStack.Create().Push<OptionsWindow>();
        Settle();
        Play("click OptionsWindow.m_fpsToggle\nclick OptionsWindow.m_qualityToggle\nclick OptionsWindow.m_battleShake");
        Assert.That((Settings.Fps, GraphicSettings.CurrentMode, Settings.ShakeStrength),
            Is.EqualTo((FpsValue.Unlimited, GraphicSettings.Mode.Low, ShakeConfig.ShakeStrength.Default)));
        Play("click OptionsWindow.m_fpsToggle\nclick OptionsWindow.m_qualityToggle");
        Assert.That((Settings.Fps, GraphicSettings.CurrentMode), Is.EqualTo((FpsValue.Thirty, GraphicSettings.Mode.High)),
            "the best quality comes back");
    }

    [Test]
    public void ANewLanguageReachesThePageBelow()
    {
        WindowStack.Create().Push<OptionsWindow>();
        Settle();
        Play("click OptionsWindow.m_languageButton\nclick ChangeLanguageWindow.m_german\nkey Escape");
        // The options page lay under the language window during the change, so the German word on
        // its button shows that its texts were renewed without reopening it.
        Play("text OptionsWindow.m_languageButton \"Sprache\"");
        Assert.That((Settings.CurrentLanguage, OpenWindows), Is.EqualTo((Language.German, "OptionsWindow")));
    }

    [Test]
    public void TheOfflineWindowFollowsTheQuestionThatItsButtonAsks()
    {
        int asked = 0;
        // Declared before it is built because the click handler refers to the variable itself; by
        // the time of a click it holds the real message.
        NetMessage message = null!;
        message = new NetMessage(NetMessageKind.Offline, "error_host_unreachable")
            { OnClick = () => (message.IsWaiting, asked) = (true, asked + 1) };
        TaskBase window = new NetMessageWindows().Open(message);
        Settle();
        Play("click OfflineWindow.m_okButtonObj");
        // One click asks once and hides the button for as long as the message is waiting.
        Assert.That((asked, The<UIButton2>("m_okButtonObj").obj.active), Is.EqualTo((1, false)));

        // Nothing is clicked or reopened here: the window itself notices within two frames that
        // the message no longer waits.
        message.IsWaiting = false;
        Frames(2);
        Assert.That(The<UIButton2>("m_okButtonObj").obj.active, Is.True, "the answer did not come, so the player may ask again");
        // The window belongs to the task that Open returned, so stopping that task closes it.
        window.Stop();
        Settle();
        Assert.That(OpenWindows, Is.Empty);
    }

    [Test]
    public void TheTermsAreAcceptedByATickAndAButton()
    {
        Modals.AddModalTask<LicenseWindow>();
        Settle();
        // The same button object is kept and read twice, since the tick has to enable it in place.
        UIButton2 play = The<UIButton2>("m_playButton");
        Assert.That(play.isEnabled, Is.False);
        Play("click LicenseWindow.m_firstCheckbox");
        Assert.That(play.isEnabled, Is.True);
        Play("click LicenseWindow.m_playButton");
        Assert.That(OpenWindows, Is.Empty);
    }

    /// <summary>
    /// Just a host with a port is taken, and it gains the scheme and a closing slash. A missing
    /// port, a path, a user name or an empty text leaves the address that was set before.
    /// </summary>
    [TestCase("127.0.0.1:8082", ExpectedResult = "http://127.0.0.1:8082/")]
    [TestCase("game.example:80", ExpectedResult = "http://game.example:80/")]
    [TestCase("game.example", ExpectedResult = "http://old:1/", TestName = "an address without a port is refused")]
    [TestCase("game.example:80/elsewhere", ExpectedResult = "http://old:1/")]
    [TestCase("somebody@game.example:80", ExpectedResult = "http://old:1/")]
    [TestCase("", ExpectedResult = "http://old:1/")]
    public string AServerMayTellItsNewAddress(string told)
    {
        // A recognisable old address goes in first, so that a refusal can be told from a change.
        RemoteWebServerConfig.SetBaseUrl("old:1", "", overrideOriginalUrl: false);
        RemoteWebServerConfig.TrySetBaseUrl(new ServerAddressData { webAddress = told, secureAddress = "" });
        // Read before the reset, which would otherwise replace the value under test.
        string address = RemoteWebServerConfig.BaseUrl;
        RemoteWebServerConfig.ResetBaseUrl();
        // The logged errors are taken without being examined, because a case is judged by its
        // address alone.
        TakeLogged(LogKind.Error);
        return address;
    }

    [Test]
    public void ASpotlightWindowWithoutALightClosesAtOnce()
    {
        FocusWindow.Open();
        Frames(2);
        Assert.That(UI.GetWindow<FocusWindow>().IsIdle());
    }

    [Test]
    public void ATooltipEndsNoPauseButItsOwn()
    {
        // This pause starts before the tooltip's and is still held when the tooltip closes, so the
        // scale has to remain zero at the end.
        TimeScaleManager.StopTime(0);
        TaskBase tooltip = DelegateTask.Run(UIHelper.WhileTimeStands(new WindowTask<MessageWindow>()));
        Settle();
        UI.HideWindow<MessageWindow>();
        Until(() => tooltip.HasFinished);
        Settle();
        Assert.That(Time.scale, Is.Zero);
    }

    [Test]
    public void TheUpgradesOfAWaveAreChosenOneAfterTheOtherWhileTimeStands()
    {
        PlayerStart.Begin();
        var waves = (List<DestroyerStorage.Constants.WaveConfig>)DestroyerStorage.Const.Waves;
        // The list is shared storage, so the added wave is taken out again in the finally block
        // even when a check fails. At index 0 it becomes the wave asked for below.
        waves.Insert(0, new()
        {
            upgrades = [DestroyerStorage.Constants.WaveUpgradeType.ActiveAbility, DestroyerStorage.Constants.WaveUpgradeType.Modifier],
        });
        try
        {
            // The same wave is asked for twice, yet its two upgrades bring two windows in all.
            // Time stands through both and runs again after the second choice.
            UIHelper.SelectDestroyerWaveUpgrades(null!, 0);
            UIHelper.SelectDestroyerWaveUpgrades(null!, 0);
            Settle();
            Assert.That((OpenWindows, Time.scale), Is.EqualTo(("DestroyerAbilitySelectWindow", 0f)));
            Play("click DestroyerAbilitySelectWindow.m_selectButton");
            Assert.That((OpenWindows, Time.scale), Is.EqualTo(("DestroyerAbilityModifierSelectWindow", 0f)));
            Play("click DestroyerAbilityModifierSelectWindow.m_selectButton");
            Assert.That((OpenWindows, Time.scale), Is.EqualTo(("", 1f)));
        }
        finally
        {
            waves.RemoveAt(0);
        }

        // Indexes begin at 0, so the count itself is the first one out of range and must be logged
        // as an error.
        UIHelper.SelectDestroyerWaveUpgrades(null!, DestroyerStorage.Const.WaveCount);
        Assert.That(TakeLogged(LogKind.Error), Does.Contain("Invalid wave index!"));
    }
}
