/*
 * Prepares the war data for previews of the window, one method for each state it can show. Each
 * starts with SampleClans.War, and some then change the static ClanWarInfo, which has to come
 * second because they count on it being set. The window argument goes unused, since the window
 * reads its state from the shared data.
 */
namespace Game.UI;

// A sample for each phase.
public sealed partial class ClanWarWindow
{
    [Sample]
    private static void Phase2(ClanWarWindow window) => SampleClans.War();

    [Sample]
    private static void Phase1(ClanWarWindow window) => SampleClans.War(EClanWarState.Preparing);

    [Sample]
    private static void PostPhase1(ClanWarWindow window) => SampleClans.War(EClanWarState.Preparing, isOver: true);

    [Sample]
    private static void PostPhase2(ClanWarWindow window) => SampleClans.War(isOver: true);

    [Sample]
    private static void PlayerSkip(ClanWarWindow window)
    {
        SampleClans.War();
        ClanWarStateObserverTask.ClanWarInfo!.IsSkipping = true;
    }

    [Sample]
    private static void ClanSkip(ClanWarWindow window)
    {
        SampleClans.War();
        ClanWarStateObserverTask.ClanWarInfo!.IsClanAtWar = false;
    }

    [Sample]
    private static void SeasonChange(ClanWarWindow window) => SampleClans.War(EClanWarState.Idle);

    [Sample]
    private static void NotStarted(ClanWarWindow window)
    {
        SampleClans.War(EClanWarState.Idle);
        // The idle state alone would give the sample of the season change; the negative time makes
        // the difference.
        ClanWarStateObserverTask.ClanWarInfo!.ChangeTime = -1;
    }

    [Sample]
    private static void WaitingForUpdate(ClanWarWindow window) => SampleClans.War(EClanWarState.Idle, isOver: true);

    [Sample]
    private static void Invalid(ClanWarWindow window)
    {
        SampleClans.War();
        // Cleared after the setup, which leaves the window to be drawn without any war info.
        ClanWarStateObserverTask.ClanWarInfo = null;
    }
}
