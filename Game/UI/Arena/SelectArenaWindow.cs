/*
 * Shows the normal and the grand arena side by side and opens the one that is chosen. Each half
 * has its own observer task, its own fill method and its own request handler, so an answer for one
 * redraws that one alone. OnShow subscribes, draws what the observers already hold, and then
 * forces both to update; PollCover waits for each answer and calls the matching fill method. The
 * texts that depend on the clock are kept apart from this, in a routine that rewrites them every
 * second until OnHide stops it.
 */
using System.Globalization;

namespace Game.UI;

/// <summary>Offers the two arenas, each with the player's standing and what is left of its time.</summary>
public sealed class SelectArenaWindow
    : Window, IStatusPanelButtonsHideBehaviour, IStatusPanelBaseButtonVisibilityBehaviour, IStatusPanelHideBehaviour
{
    /// <summary>Colours the figures of a mode that has no season.</summary>
    private const string DISABLED_PANEL_COLOR = "808080";

    /// <summary>
    /// Put before the league's icon name by GetIcon, for both arenas.
    /// </summary>
    private const string RANK_ICON_PREFIX = "arena_";

    [Serialize] private UIButton2 m_buttonClose = null!;

    [Serialize, GameTag(Tag_UIForm.SelectArena_ArenaButton)] private UIButton2 m_normalArena = null!;
    [Serialize] private UIButton2 m_normalArenaInactive = null!;
    /// <summary>
    /// One of the two is active at a time, depending on whether there is arena data to show.
    /// </summary>
    [Serialize] private SceneObject m_normalArenaOpened = null!, m_normalArenaClosed = null!;
    [Serialize] private UILabel m_normalArenaLeagueName = null!, m_normalArenaRank = null!, m_normalArenaWins = null!;
    [Serialize] private UILabel m_normalArenaStreakStatus = null!, m_normalArenaNoSeasonMessage = null!, m_normalArenaInactiveLabel = null!;
    [Serialize] private UILabel m_arenaTimerLabel = null!;
    [Serialize] private Sprite m_normalArenaRankIcon = null!;

    [Serialize, GameTag(Tag_UIForm.SelectArena_GrandArenaButton)] private UIButton2 m_grandArena = null!;
    [Serialize] private UIButton2 m_grandArenaInactive = null!;
    [Serialize] private SceneObject m_grandArenaOpened = null!, m_grandArenaClosedByLevel = null!;
    [Serialize] private UILabel m_grandArenaLeagueName = null!, m_grandArenaRank = null!, m_grandArenaWins = null!;
    [Serialize] private UILabel m_grandArenaFightsLeft = null!, m_grandArenaNoSeasonMessage = null!, m_grandArenaTimerLabel = null!;
    [Serialize] private UILabel m_grandArenaLevelRequired = null!;
    [Serialize] private Sprite m_grandArenaRankIcon = null!;

    /// <summary>
    /// A snapshot of the player's counters, shared by both halves. Each fill method builds a new
    /// one first, so that wins and league names match the data it is about to show.
    /// </summary>
    private PlayerProfileStats m_profileStats = new();

    public override UILocation AttachedLocation => UILocation.SelectArena;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;
    public bool IsBaseButtonVisible => true;
    public bool HideStatusPanel => true;

    /// <summary>The whole percent of the counted battles that were won.</summary>
    public static int GetWinsPercent(int wins, int battles) => battles < 1 ? 0 : (int)((float)wins / battles * 100);

    protected override void OnInit()
    {
        m_buttonClose.OnAction = Close;
        // Bound to the button and not to Close, so the back key goes the way of a click on it.
        BindInputEvent(InputEvent.ButtonBack, m_buttonClose);
        m_normalArena.OnAction = () =>
        {
            // A true answer means that the visit has been refused, so the arena opens just on
            // false.
            if (!LobbyWindow.RefuseDebugTime("Arena_DebugTime"))
                WindowStack.Instance?.Push<ArenaWindow>();
        };
        m_grandArena.OnAction = () =>
        {
            if (LobbyWindow.RefuseDebugTime("GrandArena_DebugTime"))
                return;

            // Made outside the lambda, so that the same object is handed over whenever the window
            // is set up again. GrandArenaWindow notes in it that new opponents were asked for; a
            // fresh one per set-up would make it ask again. A new click here starts a new visit.
            var context = new GrandArenaWindow.Context();
            WindowStack.Instance?.Push<GrandArenaWindow>(window => window.CurrentContext = context);
        };
    }

    /// <summary>
    /// The listeners come before the forced updates, so that the start of those requests isn't
    /// missed. The fill methods run in between, which shows the last known data or the closed
    /// panels while the server is asked.
    /// </summary>
    protected override void OnShow()
    {
        Listen(
            () => ArenaStateObserverTask.OnRequestStart += OnArenaRequest, () => ArenaStateObserverTask.OnRequestStart -= OnArenaRequest);
        Listen(
            () => GrandArenaStateObserverTask.OnRequestStart += OnGrandArenaRequest,
            () => GrandArenaStateObserverTask.OnRequestStart -= OnGrandArenaRequest);
        SetNormalArenaContent();
        SetGrandArenaContent();
        ArenaStateObserverTask.ForceUpdate();
        GrandArenaStateObserverTask.ForceUpdate();
        StartRoutine(CountDown());
    }

    /// <summary>
    /// Ends the endless countdown, and with it the redraws still waiting for an answer.
    /// </summary>
    protected override void OnHide() => StopRoutines();

    [Sample]
    private static void Typical(SelectArenaWindow window)
    {
        PlayerData.Current.Level = 42;
        PlayerProfileStorage counters = PlayerData.Current.PlayerProfileStorage;
        // With no uncounted victories, 61 of 84 gives 72 percent and, below, 12 of 31 gives 38;
        // GetWinsPercent cuts the fraction off and doesn't round.
        counters.ArenaWinsCount = 61;
        counters.ArenaBattlesCount = 84;
        counters.GrandArenaWinsCount = 12;
        counters.GrandArenaBattlesCount = 31;
        SampleModes.Arena();
        SampleModes.GrandArena();
        GrandArenaStateObserverTask.ArenaInfo!.NextReward = TimeManager.CurrentTimeGMT0 + 20_000;
    }

    [Sample]
    private static void Closed(SelectArenaWindow window)
    {
        // The server is still being asked.
        PlayerData.Current.Level = 12;
        ArenaStateObserverTask.Announce(new ArenaInfoUpdateRequest(requestEnemy: true));
    }

    /// <param name="uncounted">The victories from before battles were counted; negative for a new player.</param>
    private static string GetWins(int wins, int uncounted, int battles, string? color)
    {
        // Wins without a counted battle would push the share too high: of 100 wins with 30
        // uncounted, 70 remain, and over 100 battles that is 70 percent. A negative number is
        // taken as 0, since subtracting it would add wins.
        wins -= Math.Max(uncounted, 0);
        int percent = GetWinsPercent(wins, battles);
        // The colour follows the percentage unless the caller sets one, as both halves do for a
        // mode without a season.
        return TextStorage.GetText("SelectArenaWindow_Wins", wins, percent, color ?? ArenaWinsPercentColor.GetColorForPercent(percent));
    }

    private static string GetIcon(ArenaLeagueIcon icon) => $"{RANK_ICON_PREFIX}{icon}".ToLowerInvariant();

    /// <summary>
    /// For text the player reads, so here his own language's rules apply, unlike in GetIcon.
    /// </summary>
    private static string Lower(string text) => text.ToLower(CultureInfo.CurrentCulture);

    /// <summary>
    /// A time that has passed gives zero and not a negative timer.
    /// </summary>
    private static string LeftUntil(int time) => TimeFormatter.GetTimerString(Math.Max(time - TimeManager.CurrentTimeGMT0, 0));

    /// <summary>
    /// Redraws the normal half when the request has finished; the grand arena has its own handler
    /// and waits on its own.
    /// </summary>
    private void OnArenaRequest(ArenaInfoUpdateRequest request) =>
        StartRoutine(PollCover.Behind(this, request, SetNormalArenaContent, ArenaStateObserverTask.IsAwaited));

    private void OnGrandArenaRequest(GrandArenaInfoUpdateRequest request) =>
        StartRoutine(PollCover.Behind(this, request, SetGrandArenaContent, GrandArenaStateObserverTask.IsAwaited));

    /// <summary>
    /// Draws the normal arena in one of three ways: closed without data, open with a season, or
    /// open with greyed figures and a disabled button when the season isn't valid. The remaining
    /// times are left to ShowArenaTimes.
    /// </summary>
    private void SetNormalArenaContent()
    {
        m_profileStats = new PlayerProfileStats(PlayerData.Current);
        ArenaInfoFull? info = ArenaStateObserverTask.ArenaInfo;

        // While the server is asked there is nothing to report.
        if (info == null && !ArenaStateObserverTask.IsRequestActive)
            KzLog.Error("Arena data is not recieved. Exception: there is no answer");
        m_normalArenaOpened.SetActive(info != null);
        m_normalArenaClosed.SetActive(info == null);
        if (info == null)
        {
            // The closed half keeps a visible button, but it can't be pressed and carries the text
            // for an unavailable mode.
            m_normalArenaInactive.isEnabled = false;
            m_normalArenaInactiveLabel.SetTextById("ShipWindow_Unavailable");
            return;
        }

        bool hasSeason = ArenaStateObserverTask.IsValidData;
        m_normalArena.isEnabled = hasSeason;
        m_normalArenaLeagueName.text = m_profileStats.CurrentArenaLeagueName;
        m_normalArenaRank.text = Figures.Grouped(info.Rank + 1);
        m_normalArenaStreakStatus.obj.SetActive(hasSeason);
        m_arenaTimerLabel.obj.SetActive(hasSeason);
        // Asks IsNoSeason and not the opposite of hasSeason. The two are separate answers of the
        // observer, so the message appears just when the lack of a season is known.
        m_normalArenaNoSeasonMessage.obj.SetActive(ArenaStateObserverTask.IsNoSeason);
        if (hasSeason)
        {
            int maxStreak = PlayerData.Current.ArenaState.GetMaxStreak();
            m_normalArenaStreakStatus.SetTextById("ArenaWindow_Streak", info.StreakLength, maxStreak);
        }

        // Without a league configuration the icon keeps the sprite it had.
        if (ArenaStateObserverTask.LeagueConfig is { } league)
            m_normalArenaRankIcon.spriteName = GetIcon(league.Icon);
        m_normalArenaWins.text = GetWins(
            m_profileStats.TotalArenaWins, m_profileStats.ArenaWinsCountForWinsFraction, m_profileStats.TotalArenaBattles,
            hasSeason ? null : DISABLED_PANEL_COLOR);
    }

    private void SetGrandArenaContent()
    {
        m_profileStats = new PlayerProfileStats(PlayerData.Current);
        int level = GameParamsStorage.Player.GrandArenaPlayerLevel;
        bool hasLevel = PlayerData.Current.Level >= level;
        // Data is ignored while the player's level is too low, so the single null check below
        // covers both reasons for a closed arena. The text then tells them apart through hasLevel.
        GrandArenaInfo? info = hasLevel ? GrandArenaStateObserverTask.ArenaInfo : null;
        m_grandArenaOpened.SetActive(info != null);
        m_grandArenaClosedByLevel.SetActive(info == null);
        if (info == null)
        {
            m_grandArenaInactive.isEnabled = false;
            // With the level reached, what is missing is the answer, so the text asks the player
            // to connect. Otherwise it names the level he needs. The second phrase is lowered
            // because it follows a comma.
            m_grandArenaLevelRequired.text = hasLevel
                ? $"{TextStorage.GetText("ShipWindow_Unavailable")}, {Lower(TextStorage.GetText("try_to_connect"))}"
                : TextStorage.GetText("LobbyWindow_Level_Req", level);
            return;
        }

        // Looked up after the null check, because the league is found by the rank, counted from 0,
        // in the arena's data.
        GrandLeagueData league = GrandArenaState.ArenaConfig.GetData(info.Rank);
        // Unlike in the normal half, this one flag decides everything: the button, the lives and
        // the timer go with a season, the message with its absence.
        bool hasSeason = info.State == ServiceState.Active;
        m_grandArena.isEnabled = hasSeason;
        m_grandArenaRank.text = Figures.Grouped(info.Rank + 1);
        m_grandArenaLeagueName.text = m_profileStats.CurrentGrandArenaLeagueName;
        m_grandArenaRankIcon.spriteName = GetIcon(league.Icon);
        m_grandArenaNoSeasonMessage.obj.SetActive(!hasSeason);
        m_grandArenaFightsLeft.obj.SetActive(hasSeason);
        m_grandArenaTimerLabel.obj.SetActive(hasSeason);
        m_grandArenaFightsLeft.SetTextById("SelectArenaWindow_GrandArenaTimer", PlayerData.Current.GrandArenaState.Lives);
        m_grandArenaWins.text = GetWins(
            m_profileStats.TotalGrandArenaWins, m_profileStats.GrandArenaWinsCountForWinsFraction,
            m_profileStats.TotalGrandArenaBattles, hasSeason ? null : DISABLED_PANEL_COLOR);
    }

    /// <summary>
    /// Writes the times before its first wait, so the labels needn't stand for a second with old
    /// text.
    /// </summary>
    private IEnumerator CountDown()
    {
        var second = Wait.RealSeconds(1);
        while (true)
        {
            ShowArenaTimes();
            ShowGrandArenaTimes();
            yield return second;
        }
    }

    private void ShowArenaTimes()
    {
        // Written even while SetNormalArenaContent keeps the label hidden, so it is current when
        // the label appears.
        if (ArenaStateObserverTask.ArenaInfo is { } info)
            m_arenaTimerLabel.SetTextById("ArenaWindow_Timer", LeftUntil(info.EndTime));
        if (!ArenaStateObserverTask.IsNoSeason)
            return;

        // The date comes from the last request and not from ArenaInfo. The line relies on a
        // request having been made whenever IsNoSeason is true.
        int start = ArenaStateObserverTask.LastRequest!.NextStartTime;
        // A start that already lies in the past can't be counted down to, so a text without a time
        // is shown. A start at this very second still counts, and shows zero.
        m_normalArenaNoSeasonMessage.text = start < TimeManager.CurrentTimeGMT0
            ? TextStorage.GetText("SelectArenaWindow_NextGrandTour")
            : TextStorage.GetText("SelectArenaWindow_NextSeason", LeftUntil(start));
    }

    /// <summary>
    /// Needs no check of the player's level: below it the whole open panel is hidden, and what is
    /// written here isn't seen.
    /// </summary>
    private void ShowGrandArenaTimes()
    {
        if (GrandArenaStateObserverTask.ArenaInfo is not { } info)
            return;

        m_grandArenaTimerLabel.SetTextById("GrandArenaWindow_Timer", LeftUntil(info.NextReward));
        // This message has no countdown, so it is simply the same text each second for as long as
        // the service is inactive.
        if (info.State == ServiceState.Inactive)
            m_grandArenaNoSeasonMessage.SetTextById("SelectArenaWindow_NextGrandTour");
    }
}
