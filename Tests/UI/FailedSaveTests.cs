/*
 * Makes saving fail by putting a folder in the way, and checks when the player hears of it: not
 * during a battle, once after it, and not again at the next failure. With the folder gone, a
 * commit has to clear the mark of failure.
 */
namespace Tests;

public sealed class FailedSaveTests : UITest
{
    [Test]
    public void ThePlayerIsToldOnceAndNotInBattle()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        Assert.That(Campaign.StartMission(Campaign.NextMission!, MissionDifficulty.Normal));
        Enter(GameState.Battle);

        // No file can take the place of a folder, whatever the user's rights.
        string obstacle = DataSync.PlayerData!.FullDataPath + "s";
        File.Delete(obstacle);
        Directory.CreateDirectory(obstacle);
        EarnAndSave();
        Assert.That(OpenWindows, Does.Not.Contain(nameof(ImportantMessageWindow)));

        Play("run battle quit\nwait ImportantMessageWindow 60");
        Assert.That(UI.GetWindow<ImportantMessageWindow>().MessageKey, Is.EqualTo("Save_Failed"));
        Play("click ImportantMessageWindow.m_button\ngone ImportantMessageWindow");
        EarnAndSave();
        Assert.That(OpenWindows, Does.Not.Contain(nameof(ImportantMessageWindow)));

        Directory.Delete(obstacle);
        DataSync.CommitAll();
        Assert.That(DataSync.PlayerData.HasSaveFailed, Is.False);
    }

    private static void EarnAndSave()
    {
        // Each call changes the inventory first, so that the commit has something new to write.
        PlayerData.Current.Inventory.AddResource(CurrencyType.Silver, 1);
        DataSync.CommitAll();
        Settle();
    }
}
