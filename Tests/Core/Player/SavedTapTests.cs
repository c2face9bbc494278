/*
 * Checks that input, or a window that opens, brings both the record and the device's settings to
 * disk within a second. One flag in each is changed, and the files are read back rather than the
 * objects in memory. The three cases share the same steps and differ only in what happens after
 * the change.
 */
namespace Tests;

/// <summary>Nobody who ends the game right after a tap has to do it again.</summary>
public sealed class SavedTapTests : UITest
{
    [TestCase(Key.Mouse0, TestName = "What a tap has changed is saved within a second")]
    [TestCase(Key.Escape, TestName = "So is what a step back has changed")]
    [TestCase(Key.None, TestName = "And what a window notes that opens by itself")]
    public void Change(Key key)
    {
        PlayerStart.Begin();
        Set(false);
        DataSync.LocalSaveAll();
        LocalSettings.Instance.Save();
        // Lets saves that are still due pass, so that none of them can write the change made next.
        Seconds(1);

        Set(true);
        Frames();
        // A frame has passed with the new values, but the files still hold the old ones; without
        // this check the later one would prove little.
        Assert.That(Saved(), Is.EqualTo((false, false)), "nobody has asked for it");
        if (key == Key.None)
        {
            UI.ShowWindow<RulesWindow>();
        }
        else
        {
            // Press and release each get a frame of their own, since a tap needs both to be seen.
            foreach (bool isHeld in (bool[])[true, false])
            {
                App.Post(() => Backend.input.Set(key, isHeld));
                Frames();
            }
        }

        Seconds(1);
        Assert.That(Saved(), Is.EqualTo((true, true)));

        static void Set(bool value) => PlayerData.Current.ComixWatched = LocalSettings.Instance.AutoRecord = value;

        static (bool Record, bool Settings) Saved() => (
            Rududa.Deserialize<PlayerData>(File.ReadAllBytes(DataSync.PlayerData!.FullDataPath))!.ComixWatched,
            Rududa.Deserialize<LocalSettings>(File.ReadAllBytes(Path.Combine(App.savePath, LocalData.SettingsDataFile)))!.AutoRecord);
    }
}
