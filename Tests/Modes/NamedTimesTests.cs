/*
 * Checks that a countdown on a page runs out exactly when the value it speaks of changes. A
 * Countdown ties a page's label to a rule that reads that value, and optionally to a way to use
 * the value up and to the request that the page waits for. For each boundary Compare moves the
 * clocks to five minutes before it, reads the pages, moves to five minutes after it and reads them
 * again. A change without a matching countdown, or a countdown without a change, becomes a line of
 * text, and the test wants none. The clocks, the player and the joined clan carry over from one
 * boundary to the next.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Server;

namespace Tests;

/// <summary>
/// The times that pages count down to, against the moments at which the rules act: on both sides of the server's midnight, of the player's
/// own, of eight o'clock and of a season's end, in Greenwich and far from it.
/// </summary>
public sealed partial class NamedTimesTests : GameTest
{
    private const int HOUR = 3600, DAY = 24 * HOUR, WEEK = 7 * DAY;

    /// <summary>How long before and after a boundary the pages are read.</summary>
    private const int ASIDE = 5 * 60;

    /// <summary>The server's clock goes on in real time, and the game's with its frames.</summary>
    private const int TOLERANCE = 60;

    /// <summary>
    /// These are read around each common boundary. Where a value would look the same before and
    /// after a reset, a spending action first moves it off its fresh state, such as the crusade to
    /// stage 3 or the retries to 0. Those without such an action rely on a value that changes by
    /// itself, such as a season's number.
    /// </summary>
    private static readonly Countdown[] s_countdowns =
    [
        Of<SelectCrusadeWindow>("the crusade", "m_timeLeft", static () => Crusade.CurrentStage, static () => Crusade.CurrentStage = 3),
        Of<SelectTrialsWindow>("a challenge", "m_challengesTimer", static () => Gunnery.Retries, static () => Gunnery.Retries = 0),
        Of<SelectTrialsWindow>("the day's wreck", "m_shipGraveyardTimer", FindWreck),
        Of<ArenaWindow>("the arena's streak", "m_pickTimer", static () => ArenaStateObserverTask.ArenaInfo?.PickNumber) with
            { Poll = static () => ArenaStateObserverTask.LastRequest },
        Of<ArenaWindow>("the arena's season", "m_seasonTimer", static () => ArenaStateObserverTask.ArenaInfo?.SeasonNumber) with
            { Poll = static () => ArenaStateObserverTask.LastRequest },
        Of<GrandArenaWindow>("the grand arena's pay", "m_timer", static () => GrandArenaStateObserverTask.ArenaInfo?.NextReward) with
            { Poll = static () => GrandArenaStateObserverTask.LastRequest },
        Tries<TitanWindow>("the titan's tries", "m_nextTryChangeTimer", CurrencyType.TitanLife) with
            { Poll = static () => TitanStateObserverTask.LastRequest },
        Of<TitanWindow>("the titan's season", "m_stateTimer", static () => TitanStateObserverTask.TitanInfo?.Season) with
            { Poll = static () => TitanStateObserverTask.LastRequest },
        Tries<DestroyerWindow>("the Longwick's tries", "m_timeLeft", CurrencyType.DestroyerTry),
        Tries<ClanBossWindow>("the tries at the clan's boss", "m_tryCountResetTimer", CurrencyType.ClanBossLife) with
            { Poll = static () => ClanBossStateObserverTask.LastRequest },
        Of<GeneralStoreWindow>("a shop's goods", "m_timer", static () => Shop.RefreshCount, static () => Shop.RefreshCount = 1,
            static window => window.StoreState = Shop),
    ];

    /// <summary>What only runs, or only ends, on some days. Each is read around such a moment alone.</summary>
    private static readonly (Countdown Countdown, Func<ServerState, int> Boundary)[] s_rare =
    [
        (OfWar("m_phaseLabels.Countdown"), static state => WarPhase.Next(state, EClanWarState.Battle).Start),
        (OfWar("m_phaseLabels.Phase2"), static state => WarPhase.Next(state, EClanWarState.Preparing).Start),
        (Of<BattlepassWindow>("the Journey's season", "m_seasonTimeLeft", static () => GeneralData.Current.Battlepass.CurrentSeason?.Id),
            static state => FindNext(state, "Journey")),
        (Of<PirateBossWindow>("the tries at the Guttering King", "m_nextTryAvailableTimer", static () => King.TriesLeft, SpendKing,
            static window => window.CurrentContext = new() { EventId = Live(EventActivity.GenericImmortalBoss).ServerId }),
            static state => FindNext(state, "GutteringKing") + DAY),
        (Of<AdventureSelectShipWindow>("the flights through the Lantern Drift", "m_triesTimer", static () => Drift.TriesLeft,
            static () => Drift.TryHandler.TriesSpent++, static window => window.CurrentContext = new()
            {
                EventId = Live(EventActivity.SpaceAdventure).ServerId,
                ConfigId = Live(EventActivity.SpaceAdventure).SpaceAdventureId,
            }), static state => FindNext(state, "LanternDrift") + DAY),
    ];

    /// <summary>
    /// These look their object up anew at each use, so the static lists above can be built before
    /// there is a player and still reach the current one after a restart.
    /// </summary>
    private static StoreState Shop => Me.ArenaStoreState;
    private static ImmortalEventBossState King => (ImmortalEventBossState)TriesOf(EventActivity.GenericImmortalBoss);
    private static SpaceAdventureState Drift => (SpaceAdventureState)TriesOf(EventActivity.SpaceAdventure);
    private static CrusadeBase Crusade => Me.CrusadeService.GetInstance<RegularCrusade>();
    private static ChallengeProgress Gunnery => Me.Challenge.GetProgress(1)!;

    [TestCase(-10)]
    [TestCase(0)]
    [TestCase(13)]
    public void WhatAPageCountsDownToHappensThen(int zone)
    {
        Play("run start-as veteran");
        Me.TimeZone = zone * HOUR;
        Restart();
        // Clan pages are among those read later, so the player joins the first clan on offer and
        // waits until its lobby is ready and the spinner is gone.
        Play("""
            click ClansSlot
            wait ClanWindow.m_clanList.currentActiveNodes[0].m_joinButton 60
            click ClanWindow.m_clanList.currentActiveNodes[0].m_joinButton
            wait ClanWindow.m_clanLobby.m_bossButton 60
            gone SpinnerWindow 60
            run state Lobby
            """);

        // The remainder takes START_TIME back to midnight GMT of its day.
        int today = START_TIME - START_TIME % DAY, monday = today + WEEK;
        // Sorted, so that the clock only goes forward from one to the next, and without doubles:
        // in zone 0 the player's midnight is the server's, which leaves three boundaries instead
        // of four.
        int[] boundaries = [.. new[] { today + DAY, Find(hour: 0), Find(hour: 8), monday }.Distinct().Order()];
        List<string> faults = [];
        foreach (int boundary in boundaries)
            faults.AddRange(Compare(boundary, s_countdowns));
        // The boundary is worked out from the server's state only when its turn comes, because the
        // clock has moved on by then. One countdown is compared at a time, and it has to change.
        foreach ((Countdown countdown, Func<ServerState, int> findBoundary) in s_rare)
            faults.AddRange(Compare(findBoundary(State), [countdown], isCertain: true));
        Assert.That(faults, Is.Empty);

        // The moment on the next GMT day when the player's clock shows that hour. The second
        // remainder lifts negative values: for hour 8 in zone 13, minus 5 hours becomes 19, so the
        // boundary is 19:00 GMT; for hour 0 in zone -10 it is 10:00.
        int Find(int hour) => today + DAY + (((hour - zone) * HOUR) % DAY + DAY) % DAY;
    }

    /// <summary>Reads all pages shortly before and shortly after a moment at which something ends.</summary>
    /// <param name="isCertain">Whether everything that is read ends then.</param>
    /// <returns>What has happened without having been named, and what was named and hasn't happened.</returns>
    private IEnumerable<string> Compare(int boundary, Countdown[] countdowns, bool isCertain = false)
    {
        // As an iterator this does nothing until it is enumerated, which AddRange does at once.
        MoveTo(boundary - ASIDE);
        foreach (Countdown countdown in countdowns.Where(countdown => countdown.Spend != null))
        {
            // Some tries come with the first visit of a day.
            Read(countdown);
            countdown.Spend!();
        }

        (int? Named, object? Shown)[] before = Array.ConvertAll(countdowns, Read);
        // The pages have all been read before the clock moves, as the move can't be taken back for
        // a single one.
        MoveTo(boundary + ASIDE);
        foreach ((int i, Countdown countdown) in countdowns.Index())
        {
            // A label that reads 00:05:00 at five minutes before the boundary names the boundary
            // itself. The tolerance takes up the seconds that pass while the pages are opened; a
            // null moment never counts as named.
            bool isNamed = before[i].Named is { } moment && Math.Abs(moment - boundary) <= TOLERANCE;
            bool hasHappened = !Equals(before[i].Shown, Read(countdown).Shown);
            string what = hasHappened ? "changed" : "stayed";
            // Both mismatches are faults: a change that wasn't named, and a named one that didn't
            // come. With isCertain a value that stayed is a fault even if the page named nothing,
            // so a rule that never moves can't pass.
            if (hasHappened != isNamed || (isCertain && !hasHappened))
                yield return $"{Tell(boundary)}: {countdown.Name} {what}, and its page said {Tell(before[i].Named)}";
        }
    }

    /// <summary>The moment in UTC that the page names, null for one that is days away, and what the page shows meanwhile.</summary>
    private static (int? Named, object? Shown) Read(Countdown countdown)
    {
        // The last request is noted before the page opens, to tell a new answer from an old one.
        // If it was still running, its own answer will do; if it had finished, the wait below goes
        // on until a different request has succeeded.
        RequestTask? former = countdown.Poll?.Invoke();
        bool isRunning = former is { HasFinished: false };
        countdown.Open();
        Settle();

        // Such a page asks the server as soon as it is shown, unless somebody is asking already.
        if (countdown.Poll is { } poll)
            Until(() => poll() is { HasFinished: true, IsSuccess: true } answered && (isRunning || answered != former));
        Settle();
        var label = (UILabel)ScriptPath.Find(countdown.Label)!;
        Match left = Clock().Match(label.text);
        // Text without hh:mm:ss, or a hidden label, gives null. Otherwise the time left is added
        // to the game's clock, since that is what the page counts with.
        int? moment = left.Success && label.obj.active ? TimeManager.CurrentTimeGMT0 + ReadSeconds(left) : null;
        // The rule is read while the page is still open, so that value and label belong to the
        // same moment.
        object? shown = countdown.Rule();
        WindowStack.Instance!.Pop();
        Settle();
        return (moment, shown);
    }

    private void MoveTo(int time)
    {
        // The server takes a difference, not a moment, so the step is reckoned from its present
        // time. The game's clock is then set from the server's, and the general data is fetched
        // again under the new time before any page is read.
        Server.Control($"clock {time - State.Now}");
        TimeManager.SetTime(State.Now);
        RemoteDataUpdateTask<GeneralData>.RequestUpdate();
        Until(() => !RemoteDataUpdateTask<GeneralData>.IsUpdating);
        Seconds(2);
        PopupLogic.MarkNewsAsSeen(Me);
    }

    private static object? FindWreck()
    {
        Challenge.GetChallenges(ChallengeData.EMode.ShipGraveyard, out List<ChallengeData> active, out _);
        // Null when no wreck is active; more than one makes SingleOrDefault throw.
        return active.SingleOrDefault()?.Id;
    }

    private static string Tell(int? time) => time is { } seconds ? $"{DateTime.UnixEpoch.AddSeconds(seconds):ddd HH:mm:ss}" : "another day";

    private static int FindNext(ServerState state, string name)
    {
        // Takes the entry's latest run at the server's present time and returns the start of the
        // run after it. The callers that add a DAY want the first daily reset within an event,
        // when its page can be opened.
        CalendarEntry entry = state.Content.Calendar.Find(name)!;
        return entry.Get(entry.GetLatest(state.Now).Number + 1).Start;
    }

    /// <summary>
    /// Needs a running event of that activity, and fails on the index if there is none.
    /// </summary>
    private static GameplayEvent Live(EventActivity activity) => GameplayEvents.GetActiveEvents(activity)[0];

    private static IStateTryAccess TriesOf(EventActivity activity) =>
        EventActivityToStateStorageAccess.GetState(Live(activity), activity)!;

    private static void SpendKing()
    {
        // The additional tries are booked as bought first. TriesLeft is read after that, so
        // whatever the purchase adds to it is spent as well.
        King.TryHandler.AdditionalTriesPurchased += King.AdditionalTriesLeft;
        King.TryHandler.TriesSpent += King.TriesLeft;
    }

    private static Countdown OfWar(string label) =>
        Of<ClanWarWindow>("the clan war's phase", label, static () => ClanWarState.Instance!.Current) with
            { Poll = static () => ClanWarStateObserverTask.LastRequest };

    /// <summary>
    /// Setting the currency to 0 makes any refill at the boundary visible as a changed amount.
    /// </summary>
    private static Countdown Tries<T>(string name, string label, CurrencyType tries) where T : Window =>
        Of<T>(name, label, () => Inventory.GetResource(tries), () => Inventory.SetResource(tries, 0));

    /// <summary>
    /// The label's path starts with the window's type name, and the page is pushed only when Open
    /// is called. The rule's values are compared with Equals, so a rule should return a number or
    /// an id, not an object that is altered in place.
    /// </summary>
    private static Countdown Of<T>(
        string name, string label, Func<object?> rule, Action? spend = null, Action<T>? prepare = null) where T : Window =>
        new(name, $"{typeof(T).Name}.{label}", () => WindowStack.Create().Push(prepare), rule, spend);

    /// <summary>
    /// Skips group 0, the whole match, and folds the rest: 01:02:03 gives (1 * 60 + 2) * 60 + 3 =
    /// 3723.
    /// </summary>
    private static int ReadSeconds(Match time) =>
        time.Groups.Values.Skip(1).Aggregate(0, static (sum, part) => sum * 60 + int.Parse(part.Value, CultureInfo.InvariantCulture));

    [GeneratedRegex(@"(\d\d):(\d\d):(\d\d)")]
    private static partial Regex Clock();

    private sealed record Countdown(string Name, string Label, Action Open, Func<object?> Rule, Action? Spend)
    {
        /// <summary>The last question to the server, for a page that shows its answer.</summary>
        public Func<RequestTask?>? Poll { get; init; }
    }
}
