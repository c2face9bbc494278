/*
 * Plays through a server whose database has gone back to an earlier revision than the game's own
 * save. The test commits, copies the stored row, earns and commits more, and then writes the old
 * row back. The game meets this either in the middle of play or at its next start, and must go on
 * with the server's record while the newer one stays in a file of its own. At the end that file is
 * handed to the server, and the lost silver is back.
 */
using Server;

namespace Tests;

/// <summary>After a crash somebody puts an older copy of the server's folder back.</summary>
public sealed class OlderServerTests : GameTest
{
    private const int SILVER = 777;

    private bool m_isBack;

    [Test]
    public void TheNewerSaveIsKeptWholeBesideTheServersAndThePlayerReadsWhere([Values] bool whileHePlays)
    {
        int before = Inventory.GetResource(CurrencyType.Silver);
        Commit();
        (int Revision, byte[] Bytes) copy =
            State.Database.Query("SELECT revision, bytes FROM records", row => (row.GetInt32(0), (byte[])row[1])).Single();
        // This is the progress that the copied row does not know.
        Inventory.AddResource(CurrencyType.Silver, SILVER);
        Commit();
        // The statement has no WHERE, which is enough because Single above has made sure that
        // there is one record only.
        State.Database.Execute("UPDATE records SET revision = $1, bytes = $2", copy.Revision, copy.Bytes);

        // Has to be set before the game starts again, or Arrive would run its usual steps at that
        // start too.
        m_isBack = true;
        if (whileHePlays)
        {
            // A second sum is earned before the conflict shows, so the kept save holds 2 * 777 =
            // 1554 more than the server's, against 777 after a plain restart.
            Inventory.AddResource(CurrencyType.Silver, SILVER);
            DataSync.CommitAll();
            Play("wait ImportantMessageWindow 60");
            Assert.That(UI.GetWindow<ImportantMessageWindow>().MessageKey, Is.EqualTo("resync_window_key"));
            Play("click ImportantMessageWindow.m_button");
            Until(() => DataSync.PlayerData!.NewerSave != null);
        }
        else
        {
            Restart();
        }

        string newer = DataSync.PlayerData!.NewerSave!;
        Assert.That(Inventory.GetResource(CurrencyType.Silver), Is.EqualTo(before));
        Assert.That(Rududa.Deserialize<PlayerData>(File.ReadAllBytes(newer))!.Inventory.GetResource(CurrencyType.Silver),
            Is.EqualTo(before + (whileHePlays ? 2 : 1) * SILVER));
        Assert.That(newer + "s", Does.Exist, "without its signature no game would open it");
        Play("wait ImportantMessageWindow 60");
        Assert.That(UI.GetWindow<ImportantMessageWindow>().MessageKey, Is.EqualTo("Save_ServerWasOlder"));

        // The next start no longer speaks of the newer save, but the file stays, and the path read
        // earlier still leads to it.
        Restart();
        Assert.That(DataSync.PlayerData!.NewerSave, Is.Null);

        Assert.That(State.Get<PlayerFiles>().Replace(PlayerSession.ClientId, File.ReadAllBytes(newer)), "the host gives it back");
        Restart();
        Assert.That(Inventory.GetResource(CurrencyType.Silver), Is.EqualTo(before + (whileHePlays ? 2 : 1) * SILVER));
    }

    /// <summary>The second time he is to meet what the start itself shows.</summary>
    protected override void Arrive()
    {
        if (!m_isBack)
            base.Arrive();
    }

    private static void Commit()
    {
        // A sync that is still running has to end first; the second wait makes sure that the row
        // is written before the test reads or changes it.
        Await(() => !DataSync.IsAnyLock);
        DataSync.CommitAll();
        Await(() => !DataSync.IsAnyLock);
    }
}
