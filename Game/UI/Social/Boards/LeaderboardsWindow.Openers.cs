/*
 * Each way into the leaderboards window leaves its choice in static properties, the board and the
 * starting place, and then has the window pushed; the window reads them when it shows. The menu
 * first checks that the last board can still be read and is still listed. A game event is
 * translated to its board, and refused when that board isn't open. The samples set the same
 * properties but put a local source of entries in the window, so that no server is asked.
 */
namespace Game.UI;

// The ways to a board, and its samples.
public sealed partial class LeaderboardsWindow
{
    /// <summary>Opens at one board, and there at a place.</summary>
    public static void Open(LeaderboardType board, int skip = 0)
    {
        // Set before the push, since the window's OnShow takes its board and place from these two.
        DisplayedLeaderboardType = board;
        LeaderboardSkip = skip;
        WindowStack.Create().Push<LeaderboardsWindow>();
    }

    /// <summary>A menu opens the board that was shown last, or the fleets' power when that one has left the list with its event.</summary>
    public static WindowTask<LeaderboardsWindow> TaskForMenu() => new(static _ =>
    {
        // GetReadable may already change the board: a current arena that has no data becomes the
        // global arena. The result must still be enabled and stand in a listed group, or Power
        // takes its place. IsEnabled comes first, so the groups' conditions aren't evaluated for a
        // board that is out anyway.
        LeaderboardType last = LeaderboardRules.GetReadable(DisplayedLeaderboardType);
        bool isListed = LeaderboardRules.IsEnabled(last)
            && GetListed().Exists(group => group.Boards.Exists(board => board.LbType == last));
        DisplayedLeaderboardType = isListed ? last : LeaderboardType.Power;
        LeaderboardSkip = 0;
        // The league is taken anew at each opening from the menu, and is null while there is no
        // arena configuration.
        LeagueData = ArenaStateObserverTask.LeagueConfig;
    });

    /// <summary>Opens the board of a live event. False when it has none, or no page can be opened now.</summary>
    public static bool TryShowForEvent(GameplayEvent? e)
    {
        // GetBoard comes last, so it gets an event that is not null and has a leaderboard. On
        // false the board and place of the last visit stay as they were.
        if (e is not { HasLeaderboard: true } || WindowStack.Instance is null || GetBoard(e) is not { } board)
            return false;

        DisplayedLeaderboardType = board;
        LeaderboardSkip = 0;
        StatusPanel.PushPopupWindowTask(new WindowTask<LeaderboardsWindow>());
        return true;
    }

    /// <summary>
    /// The first arm that fits decides, and a null from its IfOpen ends the search: later arms
    /// aren't tried. An event whose type fits but whose activity doesn't falls through to the arms
    /// that ask for the activity alone. For Xmas2021 the caller must have set
    /// DisplayedLeaderboardType beforehand, since that value is handed back.
    /// </summary>
    private static LeaderboardType? GetBoard(GameplayEvent e) => e switch
    {
        { Type: EventType.ContainerItemDrop } when e.HasActivityType(EventActivity.Container3) =>
            IfOpen(EventType.ContainerItemDrop, EventActivity.Container3, LeaderboardType.EventContainer),
        { Type: EventType.Crusade } when e.HasActivityType(EventActivity.Crusade) =>
            IfOpen(EventType.Crusade, EventActivity.Crusade, LeaderboardType.EventCrusadeGlobal),
        { Type: EventType.FlappyCrusade } when e.HasActivityType(EventActivity.FlappyCrusade) =>
            IfOpen(EventType.FlappyCrusade, EventActivity.FlappyCrusade, LeaderboardType.Flappy),
        _ when e.HasActivityType(EventActivity.Cyberpunk) =>
            IfOpen(EventType.ItemsDrop, EventActivity.Cyberpunk, LeaderboardType.Cyberpunk),
        _ when e.HasActivityType(EventActivity.GenericImmortalBoss) =>
            IfOpen(EventType.Custom, EventActivity.GenericImmortalBoss, LeaderboardType.ImmortalBossDamage),
        _ when e.HasActivityType(EventActivity.AncientEye) =>
            IfOpen(EventType.Custom, EventActivity.AncientEye, LeaderboardType.AncientEyeEventCurrency),
        _ when e.HasActivityType(EventActivity.SpringEvent032022) =>
            IfOpen(EventType.Custom, EventActivity.SpringEvent032022, LeaderboardType.SpringEventCurrency032022),
        _ when e.HasActivityType(EventActivity.SpaceAdventure) =>
            IfOpen(EventType.Custom, EventActivity.SpaceAdventure, LeaderboardType.AdventurePoints),

        // Its two buttons have chosen one of its boards.
        _ when e.HasActivityType(EventActivity.Xmas2021) => DisplayedLeaderboardType,
        _ when e.HasActivityType(EventActivity.GenericRoulette1) =>
            IfOpen(EventType.Custom, EventActivity.GenericRoulette1, LeaderboardType.GenericRoulette1Spins),
        _ when e.HasActivityType(EventActivity.GenericRoulette2) =>
            IfOpen(EventType.Custom, EventActivity.GenericRoulette2, LeaderboardType.GenericRoulette2Spins),
        _ when e.HasActivityType(EventActivity.GenericRoulette3) =>
            IfOpen(EventType.Custom, EventActivity.GenericRoulette3, LeaderboardType.GenericRoulette3Spins),
        _ when e.HasActivityType(EventActivity.GenericRoulette4) =>
            IfOpen(EventType.Custom, EventActivity.GenericRoulette4, LeaderboardType.GenericRoulette4Spins),
        _ when e.HasActivityType(EventActivity.GenericValentineDay) => LeaderboardType.GenericValentineDay,
        _ => null,
    };

    /// <summary>
    /// Null while the event's board is neither active nor past, which makes TryShowForEvent answer
    /// false.
    /// </summary>
    private static LeaderboardType? IfOpen(EventType type, EventActivity activity, LeaderboardType board) =>
        GameplayEvents.IsLeaderboardActiveOrPast(type, activity, out _) ? board : null;

    [Sample]
    private static void Power(LeaderboardsWindow window) => Fill(window, LeaderboardType.Power);

    /// <summary>The places are paid, and the player stands among them.</summary>
    [Sample]
    private static void GrandArena(LeaderboardsWindow window) => Fill(window, LeaderboardType.GrandArena);

    /// <summary>
    /// This board brings up the season timer as well, provided that a season end lies ahead.
    /// </summary>
    [Sample]
    private static void Clans(LeaderboardsWindow window) => Fill(window, LeaderboardType.Clans);

    /// <summary>
    /// Every request gets no list and an error code, for which OnPage chooses the failure text
    /// instead of the one for an empty board.
    /// </summary>
    [Sample]
    private static void Unreachable(LeaderboardsWindow window)
    {
        DisplayedLeaderboardType = LeaderboardType.FullStars;
        window.m_sampleEntries = (_, _, onComplete) => onComplete(null, ServerResponseCodes.LogicError);
    }

    /// <summary>
    /// AskForPage prefers m_sampleEntries to the server, so it has to be set before the list asks
    /// for its first page.
    /// </summary>
    private static void Fill(LeaderboardsWindow window, LeaderboardType board)
    {
        const int TOTAL = 300, TOP_SCORE = 47000;
        DisplayedLeaderboardType = board;
        LeaderboardSkip = 0;
        // The count is cut at the end of the 300 places: skip 280 with count 50 gives 20 entries,
        // and skip 400 gives none. One more entry, the player's own with rank 4, follows each
        // page, even an empty one.
        window.m_sampleEntries = (skip, count, onComplete) => onComplete(
            [.. Enumerable.Range(skip, Math.Clamp(TOTAL - skip, 0, count)).Select(GetEntry), GetEntry(4)], ServerResponseCodes.OK);

        // Ranks count from 0, so the best player has 47000 and rank 4 has 47000 - 4 * 131 = 46476.
        // The last, rank 299, still has 7831. Clans divide instead: rank 4 gets 47000 / 5 = 9400.
        ILeaderboardEntry GetEntry(int rank) => board == LeaderboardType.Clans
            ? new ClanLeaderboardInfo
            {
                Rank = rank, Scores = TOP_SCORE / (rank + 1), ClanId = rank + 1, Name = $"Lamp [b]Wardens {Figures.Id(rank)}",
            }
            : new PlayerLeaderboardInfo(SamplePeople.Get(rank == 4 ? PlayerSession.ClientId : 1000 + rank), rank, TOP_SCORE - rank * 131);
    }
}
