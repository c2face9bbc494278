/*
 * Follows the player's record through restarts of the game, lost answers, a full disk, a kill and
 * progress made on another device. Most tests earn a little silver, commit it, disturb one side
 * and check the sum after the next start. Others check what a restart leaves behind: no listeners
 * heard twice, no old sections in memory, and restarts that run in turn. Commit waits for the sync
 * locks to open and Restarted for the state transition to end, so that assertions do not run into
 * work still under way.
 */
using System.Runtime.CompilerServices;
using Server;

namespace Tests;

/// <summary>The record between the game and its server, through restarts of the one and faults of the other.</summary>
public sealed class RestartTests : GameTest
{
    private const int DAY = DailyTimeLimit.SECONDS_IN_DAY;

    private static GameCore Core => GameCore.Instance!;

    [Test]
    public void AfterTwoRestartsEverythingIsHeardOnce()
    {
        // Two restarts come first, so that anything subscribed again at each start would by now
        // act more than once.
        Restarted(Core.Resync());
        Restarted(Core.Resync());
        int levelsHeard = 0, starts = 0, day = Me.DayOfGame;
        GameEventManager.Handler hear = happened => levelsHeard += happened is PlayerLevelReachedEvent ? 1 : 0;
        Action start = () => starts++;
        GameEventManager.AddHandler(hear);
        DailyLogicTimer.OnDayStart += start;
        try
        {
            Play("run level 2");
            // The clock jumps two days, but the day of the game rises by one and its start is
            // announced once.
            Server.Control($"clock {2 * DAY}");
            Dev.Play("run resync");
            Until(() => starts > 0);
            // Gives a second announcement time to arrive.
            Seconds(3);
        }
        finally
        {
            // Both events are static, so the handlers have to go even if the test fails, or they
            // would stay on for later tests.
            GameEventManager.RemoveHandler(hear);
            DailyLogicTimer.OnDayStart -= start;
        }

        Assert.That((levelsHeard, starts, Me.DayOfGame - day), Is.EqualTo((1, 1, 1)), "the day turns once, however many have passed");
    }

    /// <summary>A section that still listened would be kept, and go on acting for a record that nobody plays.</summary>
    [Test]
    public void ReplacedRecordsAreLetGo()
    {
        // Only weak references are held, as a strong one would itself keep the sections alive.
        // Sections of two records are gathered, each followed by a restart that replaces them.
        List<(string, WeakReference)> sections = WeakSections();
        Restarted(Core.Restart());
        sections.AddRange(WeakSections());
        Restarted(Core.RegisterAndStart());

        GC.Collect();
        Assert.That(sections.Where(section => section.Item2.IsAlive).Select(section => section.Item1), Is.Empty);
    }

    [Test]
    public void RequestsForARestartTakeTurnsAndEqualOnesShareOne()
    {
        List<int> finished = [];
        TaskBase first = Core.Resync(), second = Core.RestoreSession(), third = Core.RestoreSession();

        // An equal request that is still waiting gives back the same task; the different one
        // before it keeps its own.
        Assert.That(third, Is.SameAs(second));
        Until(() => first.HasFinished);
        // Shows that the second has not run alongside the first.
        Assert.That(second.HasFinished, Is.False);
        Restarted(second);
        Assert.That((Core.GameState, Core.Session!.IsValid), Is.EqualTo((GameState.Lobby, true)));
    }

    [Test]
    public void TheLanguageOfTheOptionsOutlivesARestart()
    {
        LocalSettings.Instance.CurrentLanguage = Language.German;
        Restarted(Core.Resync());
        Assert.That(TextStorage.Language, Is.EqualTo(Language.German));
    }

    [Test]
    public void ALostAnswerASecondDeviceAndADeletedSaveCostNothing()
    {
        Earn(1);
        // The server has stored the first silver, but the game never hears of it. At the restart
        // it has to know that revision as its own: 1 + 2 = 3, and no window about a conflict.
        Server.Control("lose CommitPlayerData");
        Commit();
        Earn(2);
        Restart();
        Assert.That((Silver, OpenWindows.Contains(nameof(ImportantMessageWindow))), Is.EqualTo((3, false)), "the commit was found again");

        Commit();
        // Both sides agree after the commit, so with the files deleted the server's copy is the
        // only source of the 3.
        Array.ForEach(Directory.GetFiles(App.savePath, "player_data_*"), File.Delete);
        Restart();
        Assert.That(Silver, Is.EqualTo(3), "the server's copy takes the place of the files");
    }

    [Test]
    public void WhatOnlyTheServerCouldSaveOutlivesAKilledGame()
    {
        Earn(1);
        Commit();

        // The record is too large for a full disk, and all that is small still fits.
        string obstacle = DataSync.PlayerData!.FullDataPath + "s.new";
        // A directory under the name of the temporary signature makes writing that file fail. The
        // local save stops there while the commit can still reach the server.
        Directory.CreateDirectory(obstacle);
        Earn(2);
        Commit();
        // Taken away before the game starts again, so that only the missed save is tested and not
        // a disk that still fails.
        Directory.Delete(obstacle);
        Kill();
        Assert.That(Silver, Is.EqualTo(3));
    }

    [Test]
    public void AnotherDevicesProgressIsToldOnceAndTakenOnAClick()
    {
        Commit();
        // Plays the other device: takes the server's own copy, renames the player and commits it,
        // twice, so that the server is ahead of this game.
        for (int i = 0; i < 2; i++)
        {
            PlayerData other = Rududa.Deserialize<PlayerData>(State.Records.BytesOf(PlayerSession.ClientId)!)!;
            other.Name = "Wren";
            Assert.That(State.Records.Commit(PlayerSession.ClientId, StoredRecord.Parse(Rududa.Serialize(other))!));
        }

        // Two commits run into the conflict, yet Single below allows one window only.
        Earn(1);
        Commit();
        Settle();
        Earn(1);
        Commit();
        Settle();
        Assert.That(UI.ActiveWindows.OfType<ImportantMessageWindow>().Single().MessageKey, Is.EqualTo("resync_window_key"));

        Play("click ImportantMessageWindow.m_button");
        Until(() => Me.Name == "Wren" && GameStateTransitionTask.Started == 0 && Core.GameState != GameState.None);
        Settle();
        // The silver earned here is gone, because the click took the other device's record as a
        // whole.
        Assert.That((Silver, OpenWindows.Contains(nameof(ImportantMessageWindow))), Is.EqualTo((0, false)));
        TakeLogged(LogKind.Error);
    }

    /// <summary>
    /// Counted from the starting sum, so the tests can expect small numbers.
    /// </summary>
    private static int Silver => Inventory.GetCount(CurrencyStorage.Const.SilverId) - GameParamsStorage.Player.StartSilverCount;

    /// <summary>In a method of its own, since a debug build keeps every value until its method returns.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static List<(string Name, WeakReference Section)> WeakSections() =>
        [.. Sections().Select(static section => (section.Name, new WeakReference(section.Value)))];

    /// <summary>
    /// The cap is ignored, as it could otherwise cut the sum that a test counts on.
    /// </summary>
    private static void Earn(int silver) => Inventory.AddResource(CurrencyType.Silver, silver, ignoreCap: true);

    private static void Commit()
    {
        DataSync.CommitAll();
        Await(() => !DataSync.IsAnyLock);
    }

    private static void Restarted(TaskBase restart)
    {
        // The task may finish while a change of game state is still running, so both have to be
        // over.
        Until(() => restart.HasFinished && GameStateTransitionTask.Started == 0);
        Settle();
    }
}
