/*
 * Lets the server refuse one commit after another until the player is warned, then accepts one and
 * expects the warning to be lifted.
 */
namespace Tests;

public sealed class RefusedSaveTests : GameTest
{
    [Test]
    public void ThePlayerIsToldWhenTheServerKeepsRefusingHisProgress()
    {
        // The flag is checked before each commit, so four refusals must not raise it yet; the
        // window is expected after the fifth.
        for (int commit = 1; commit <= 5; commit++)
        {
            Assert.That(DataSync.PlayerData!.IsRefused, Is.False);
            Commit(ServerResponseCodes.LogicError);
        }

        Play("wait ImportantMessageWindow 60");
        Assert.That(UI.GetWindow<ImportantMessageWindow>().MessageKey, Is.EqualTo("Save_Refused"));
        Play("click ImportantMessageWindow.m_button\ngone ImportantMessageWindow");

        Commit(ServerResponseCodes.OK);
        Assert.That(DataSync.PlayerData!.IsRefused, Is.False);
    }

    private void Commit(ServerResponseCodes answer)
    {
        Await(() => !DataSync.IsAnyLock);
        if (answer != ServerResponseCodes.OK)
            Server.Control($"code CommitPlayerData {(int)answer}");
        // Gives each commit something new to send.
        Inventory.AddResource(CurrencyType.Silver, 1);
        DataSync.CommitAll();
        Await(() => !DataSync.IsAnyLock);
    }
}
