/*
 * Checks how the local options and preferences get to disk and back. A restart is played by
 * starting the headless app again with the profile kept, after which the settings instance is a
 * new object read from the file. Other tests put a cut, locked or blocked file in the way first
 * and then look at both the options in memory and what is left on disk.
 */
namespace Tests;

public sealed class LocalSettingsTests : EngineTest
{
    private static string SettingsFile => Path.Combine(App.savePath, LocalData.SettingsDataFile);

    [Test]
    public void OptionsSurviveARestart()
    {
        LocalSettings before = LocalSettings.Instance;
        // Both levels lie outside 0 to 1 on purpose: 1.3 has to come back as 1 and -0.2 as 0.
        before.SoundLevel = 1.3f;
        before.MusicLevel = -0.2f;
        before.CurrentLanguage = Language.German;
        before.GetSettings(BattleType.Campaign_Mission).FastBattle = true;
        before.SetNotificationEnabled(NotificationTrigger.FreeChest, false);
        before.AddToMail(7, new PlayerMessage { Id = "a" });
        LocalSettings.SaveIfAvailable();

        App.StartHeadless(typeof(GameStart).Assembly, keepProfile: true);

        LocalSettings after = LocalSettings.Instance;
        // A surviving object would pass the checks below without any file having been read.
        Assert.That(after, Is.Not.SameAs(before));
        Assert.That((after.SoundLevel, after.MusicLevel, after.CurrentLanguage), Is.EqualTo((1f, 0f, Language.German)));
        Assert.That(after.GetSettings(BattleType.Campaign_Mission).FastBattle);
        Assert.That(!after.IsNotificationEnabled(NotificationTrigger.FreeChest)
            && after.IsNotificationEnabled(NotificationTrigger.PickStart));
        // Mail 7 already got message "a" before the restart, so adding it again is refused. Mail 8
        // accepts the same id, as ids are compared within one mail.
        Assert.That((after.AddToMail(7, new PlayerMessage { Id = "a" }), after.AddToMail(8, new PlayerMessage { Id = "a" })),
            Is.EqualTo((false, true)));
    }

    [Test]
    public void AFirstStartThatEndsEarlyLeavesTheFrameRateToTheNext()
    {
        // Saves before the frame rate was ever initialised. The next start therefore finds a file,
        // and Init must still pick sixty and not take the file as proof of an earlier choice.
        LocalSettings.Instance.Save();
        App.StartHeadless(typeof(GameStart).Assembly, keepProfile: true);
        FrameRateSettings.Init();
        Assert.That(LocalSettings.Instance.Fps, Is.EqualTo(FpsValue.Sixty));
    }

    [TestCase(BattleType.Campaign_Mission, ExpectedResult = false)]
    [TestCase(BattleType.GrandArena, ExpectedResult = false)]
    [TestCase(BattleType.Challenge, ExpectedResult = true)]
    public bool StartsOnAutomatic(BattleType type) => LocalSettings.Instance.GetSettings(type).AutoBattle;

    [Test]
    public void ADamagedFileGivesWayToTheDefaults()
    {
        // The record says the sound is off and lacks its last three bytes. Sound on therefore
        // means defaults, not a half-read record, and reading the instance also removes the file.
        File.WriteAllBytes(SettingsFile, Rududa.Serialize(new LocalSettings { SoundIsOn = false })[..^3]);

        Assert.That(LocalSettings.Instance.SoundIsOn);
        Assert.That(File.Exists(SettingsFile), Is.False);
    }

    [Test]
    public void AFileThatWouldNotOpenIsKeptAside()
    {
        byte[] old = Rududa.Serialize(new LocalSettings { SoundIsOn = false });
        File.WriteAllBytes(SettingsFile, old);
        // The exclusive handle makes the read fail although the bytes are good. It is closed
        // before the save below, which has to move the old file aside instead of overwriting it.
        using (File.Open(SettingsFile, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.That(LocalSettings.Instance.SoundIsOn);

        LocalSettings.Instance.Save();

        Assert.That(File.ReadAllBytes(SettingsFile + ".old"), Is.EqualTo(old));
    }

    [TestCase(false, TestName = "an option that was changed there and back is in the file")]
    [TestCase(true, TestName = "what a full disk refused is saved once there is room")]
    public void SavingIfChangedLooksAtWhatTheFileHolds(bool isRefused)
    {
        LocalSettings settings = LocalSettings.Instance;
        // Sound is on at this point. The plain save then writes off, and the option goes back to
        // on. A check against the state seen by this call would find no change and leave off in
        // the file.
        LocalSettings.SaveIfChanged();
        settings.SoundIsOn = false;
        settings.Save();
        if (isRefused)
        {
            File.Delete(SettingsFile);
            // A directory under the file's name makes the write fail. The failed attempt must not
            // count as saved, or the second call would skip the write.
            Directory.CreateDirectory(SettingsFile);
        }

        settings.SoundIsOn = true;
        LocalSettings.SaveIfChanged();
        if (isRefused)
        {
            Directory.Delete(SettingsFile);
            LocalSettings.SaveIfChanged();
        }

        Assert.That(LocalData.Load<LocalSettings>(LocalData.SettingsDataFile)?.SoundIsOn, Is.True);
    }

    [Test]
    public void PreferencesCarryEveryByteAndForgetOnNull()
    {
        byte[] bytes = [0x00, 0x7F, 0xFF];
        LocalData.SaveToPrefs(bytes, "", "probe");
        App.StartHeadless(typeof(GameStart).Assembly, keepProfile: true);

        Assert.That(LocalData.LoadFromPrefs<byte[]>(null, "probe"), Is.EqualTo(bytes));
        // A value stored under another second argument is not handed out, though the key matches.
        Assert.That(LocalData.LoadFromPrefs<byte[]>("other", "probe"), Is.Null);
        LocalData.SaveToPrefs<byte[]>(null, null, "probe");
        Assert.That(Prefs.Has("LocalData-probe"), Is.False);
    }
}
