/*
 * Shows the leaderboards and keeps their list, group buttons, footer and season timer in step with
 * one static value, the displayed board. OnInit hands the list its callbacks; OnShow calls Show,
 * which settles the board, rebuilds the groups, clears the footer and starts the list. The list
 * then asks for pages through AskForPage and reports back through OnPage and UpdateMyInfo. A click
 * on a board takes a shorter path that leaves the groups as they are. The static values survive
 * the window and are reset when the account's scope ends.
 */
namespace Game.UI;

/// <summary>
/// Every board of the game: groups of them at the left, the chosen one's places beside them, the player's own place in the foot.
/// Which board it shows outlives the window, so each opener sets it.
/// </summary>
public sealed partial class LeaderboardsWindow : Window, IShowBackground
{
    private const string UNRANKED = "—";
    /// <summary>
    /// The highest immortal boss damage that is still written out in full.
    /// </summary>
    private const int LONGEST_DAMAGE = 999999;

    /// <summary>The first is the template of the others.</summary>
    [Serialize] private List<LeaderboardCategory> categories = [];

    [Serialize] private LeaderboardList m_list = null!;
    [Serialize] private ScrollView m_optionsScroll = null!;
    [Serialize] private UILabel m_playerRank = null!, m_playerScore = null!, m_playerName = null!, m_playerRankText = null!;
    [Serialize] private UILabel m_clanSeasonTimer = null!, m_emptyText = null!;
    [Serialize] private SceneObject m_emptyNote = null!, m_playerPortrait = null!;
    [Serialize] private Sprite m_playerAvatar = null!, m_playerAvatarFrame = null!;
    [Serialize] private UIButton2 m_findMe = null!;

    /// <summary>
    /// The row of each listed board, filled by InitDynamicElements and emptied on hiding. A board
    /// that is shown without being listed has no entry here.
    /// </summary>
    private readonly Dictionary<LeaderboardType, LeaderboardSubCategory> categoryInstances = [];
    /// <summary>
    /// Takes the server's place in AskForPage when a sample has set it; null otherwise.
    /// </summary>
    private StreamedScrollableList<LeaderboardListItem, ILeaderboardEntry, LeaderboardListNode>.requestServerDataType? m_sampleEntries;

    /// <summary>Counted from 0; negative without a place.</summary>
    private int m_ownRank;

    /// <summary>
    /// Registered once, before the class is first used. Without it the next account would begin
    /// with the board, place and league that the last one left.
    /// </summary>
    static LeaderboardsWindow() => AccountScope.OnEnd(static () =>
    {
        DisplayedLeaderboardType = LeaderboardType.Power;
        LeaderboardSkip = 0;
        LeagueData = null;
    });

    /// <summary>The board that is shown.</summary>
    public static LeaderboardType DisplayedLeaderboardType { get; set; } = LeaderboardType.Power;

    /// <summary>The place from which the board is shown at first; 0 is the top.</summary>
    public static int LeaderboardSkip { get; set; }

    /// <summary>The league whose rewards the arena's board shows.</summary>
    public static ArenaLeagueConfig? LeagueData { get; set; }

    /// <summary>Whether scores are counted in stars.</summary>
    public static bool NeedAStar =>
        DisplayedLeaderboardType is LeaderboardType.CurrentArena or LeaderboardType.GlobalArena or LeaderboardType.FullStars;

    public IReadOnlyList<GameState> StatesToSetBackground => AllowedBackgroundGameStates.defaultAllowedStates;

    /// <summary>The score as the shown board writes it.</summary>
    public static string GetScoreText(int score)
    {
        // 999999 is still written in full, 1000000 goes through Figures.Short. The format follows
        // the displayed board, so the text has to be made while the score's own board is the
        // displayed one.
        string number = DisplayedLeaderboardType == LeaderboardType.ImmortalBossDamage && score > LONGEST_DAMAGE
            ? Figures.Short(score)
            : Figures.Grouped(score);
        return NeedAStar ? $"{number} [Symbol_ArenaPoints]" : number;
    }

    /// <summary>
    /// A score of 120 with 30 supplies becomes "120 (30 [Symbol_ClanWarSupply])" before
    /// Figures.Text handles it.
    /// </summary>
    public static string GetClanWarText(int score, int supplies) => Figures.Text($"{score} ({supplies} [Symbol_ClanWarSupply])");

    /// <summary>Shows the player's place, or that of his clan, in the foot.</summary>
    public void UpdateMyInfo(int rank, int score, int additionalScore)
    {
        LeaderboardType board = DisplayedLeaderboardType;
        // Kept for the find-me button, which is pressed long after this call.
        m_ownRank = rank;
        bool isClan = IsHeldByClans(board);
        m_playerRankText.SetTextById(isClan ? "Leaderboard_MyClanRank" : "Leaderboard_MyRank");
        ShowAvatar(!isClan);
        // A clan's board has nothing to say to a player without a clan, so dashes stand in all
        // three fields and the button goes. This must return before the name below, which reads
        // the clan without a null check.
        if (isClan && ClanDescriptionObserverTask.Clan is null)
        {
            m_playerName.text = UNRANKED;
            m_playerRank.text = UNRANKED;
            m_playerScore.text = UNRANKED;
            m_findMe.obj.SetActive(false);
            ApplyTables();
            return;
        }

        m_playerName.text = isClan ? ClanDescriptionObserverTask.Clan!.FormattedName : OwnName;
        // Ranks come counted from 0 and are shown from 1: 0 is written as 1, while -1 gives the
        // dash here and for the score.
        m_playerRank.text = rank < 0 ? UNRANKED : Figures.Grouped(rank + 1);
        m_playerScore.text = rank < 0 ? UNRANKED : board switch
        {
            LeaderboardType.ClanCurrentBoss => TextStorage.GetText("Leaderboard_ClanBossDailyScores", score, additionalScore),
            LeaderboardType.ClanWar => GetClanWarText(score, additionalScore),
            _ => GetScoreText(score),
        };
        m_findMe.obj.SetActive(true);
        // Without a place the button stays visible but can't be pressed; it is hidden only where
        // there is no clan, or no answer yet.
        m_findMe.isEnabled = rank >= 0;
        m_findMe.SetLabelTextById(isClan ? "LeaderboardWindow_findMyClan" : "LeaderboardWindow_findMe");
        ApplyTables();
    }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, GoBack);
        m_list.updateClientInfo = UpdateMyInfo;
        m_list.serverRequest = AskForPage;
        m_list.onPage = OnPage;
        // Rank 57 restarts the list at 56; rank 0 stays at 0 through the Max.
        m_findMe.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("leaderboards_find_me");

            // With the one above: the list's edge fades its first row.
            if (m_ownRank >= 0)
                m_list.Restart(Math.Max(m_ownRank - 1, 0));
        };
    }

    protected override void OnShow()
    {
        Avatars.SetPlayerAvatar(m_playerAvatar, m_playerAvatarFrame);
        m_optionsScroll.ResetPosition();
        Show(DisplayedLeaderboardType, LeaderboardSkip);
        StartRoutine(FollowClanSeason());
    }

    /// <summary>
    /// Board and place are read now, and the returned action brings them back later. It does
    /// nothing when the static values already name the same pair, since OnShow starts from those: a
    /// kept (Clans, 40) against (Clans, 0) shows the board again at 40.
    /// </summary>
    protected override Action GetChoice()
    {
        LeaderboardType board = DisplayedLeaderboardType;
        int place = m_list.TopPlace;
        return () =>
        {
            if ((board, place) != (DisplayedLeaderboardType, LeaderboardSkip))
                Show(board, place);
        };
    }

    /// <summary>The places begin anew, with the one that stood at the top.</summary>
    protected override bool KeepsPlaceOf(ScrollView view) => view != m_list.scrollView;

    /// <summary>
    /// Scrolls the groups until the lit board is in view; a board outside the groups moves nothing.
    /// </summary>
    protected override void OnContentReady()
    {
        if (categoryInstances.TryGetValue(DisplayedLeaderboardType, out LeaderboardSubCategory? chosen))
            SetWidgetOnScreen(chosen.Checkbox);
    }

    /// <summary>
    /// Rows and pages go, and the list's first skip returns to 0. The displayed board stays, since
    /// the menu's opener goes back to it.
    /// </summary>
    protected override void OnAfterHide()
    {
        ClearDynamicElements();
        m_list.ClearData();
        m_list.ClearContexts();
        m_list.firstRequestSkip = 0;
    }

    private static string OwnName =>
        Names.GetNameFormatted(PlayerData.Current.Name ?? "", PlayerData.Current.EquippedTitleId, PlayerSession.NameTag);

    /// <summary>
    /// Decides whether the footer shows the clan's name or the player's. ClanCurrentBoss and
    /// EventCrusadeCurrentClans are left out although their identifiers come from the clan, so they
    /// show the player himself.
    /// </summary>
    private static bool IsHeldByClans(LeaderboardType board) => board is LeaderboardType.Clans or LeaderboardType.EventCrusadeClans
        or LeaderboardType.GrandArenaClans or LeaderboardType.ClansPrevious or LeaderboardType.ClanWar;

    private void GoBack()
    {
        EventManager.SendNewPlayerAction("leaderboards_back");
        Close();
    }

    private void Show(LeaderboardType board, int place)
    {
        // First, since the list marks the board that is shown.
        DisplayedLeaderboardType = LeaderboardRules.GetReadable(board);
        InitDynamicElements();
        // Before the list starts, so that the last board's rank and score don't stand there while
        // the new ones are awaited.
        ResetFooter();

        // Before the list, since the timer takes room from it.
        UpdateClanSeasonTimer();
        m_list.Begin(place);
    }

    private void InitDynamicElements()
    {
        ClearDynamicElements();
        List<(LeaderboardsCategory Category, List<LeaderboardsCategory.Subcategory> Boards)> shown = GetListed();
        UIHelper.InitWidgets(categories, shown.Count, (i, widget) => widget.SetContent(shown[i].Category, shown[i].Boards));
        // Widgets and listed groups are paired by position. Both Takes stop at what was filled
        // just now, since the widget lists may be longer than this content.
        foreach (LeaderboardSubCategory element in categories.Take(shown.Count).Zip(shown)
            .SelectMany(pair => pair.First.elements.Take(pair.Second.Boards.Count)))
        {
            categoryInstances[element.Type] = element;
            // A board can be listed and yet not readable now; its row is then shown disabled.
            element.SetEnabled(LeaderboardRules.IsEnabled(element.Type));

            // Its place may have held the board that was lit before, and the one that is shown now may have no place.
            element.Checkbox.optionCanBeNone = true;
            element.Checkbox.setChecked(element.Type == DisplayedLeaderboardType, UICheckbox.Source.Code, tween: false);
            // Put back once the state is set, so that a click can't leave the boards without a lit
            // one.
            element.Checkbox.optionCanBeNone = false;
            element.Checkbox.onStateChange = (isOn, source) =>
            {
                // Changes made by code, such as setChecked above, must not start the list again.
                if (source == UICheckbox.Source.Click)
                    OnBoardClick(element.Type, isOn);
            };
        }
    }

    /// <summary>The groups and boards whose conditions hold. Each board stands in one group only.</summary>
    private static List<(LeaderboardsCategory Category, List<LeaderboardsCategory.Subcategory> Boards)> GetListed()
    {
        // The boards that an earlier group has taken. It lives for one call, and the query below
        // must run through just once: on a second run every board would count as taken.
        var met = new HashSet<LeaderboardType>();
        List<LeaderboardsCategory> all = GeneralData.Current.LeaderboardsCategories;
        // The built-in groups step in when the configuration has none. A group whose condition
        // fails is dropped before its boards are looked at, so it takes none from later groups.
        // Groups left without boards vanish too.
        return [.. (all.Count > 0 ? all : LeaderboardsCategory.DefaultValues)
            .Where(category => Holds(category.EnableCondition))
            .Select(category => (Category: category, Boards: category.Subcategories.FindAll(IsNew)))
            .Where(group => group.Boards.Count > 0)];

        // The condition is tested first, so a board that fails it in one group can still appear in
        // a later one. If two groups both list Clans and both conditions hold, the first keeps it.
        bool IsNew(LeaderboardsCategory.Subcategory board) => Holds(board.EnableCondition) && met.Add(board.LbType);
    }

    private void ClearDynamicElements() => categoryInstances.Clear();

    /// <summary>
    /// An empty or missing condition counts as met.
    /// </summary>
    private static bool Holds(string condition) => string.IsNullOrEmpty(condition) || ClientExpressionContext.EvaluateToBool(condition);

    private void OnBoardClick(LeaderboardType board, bool isOn)
    {
        EventManager.SendNewPlayerAction($"leaderboards_select_{board}");
        if (!isOn)
            return;

        // Taken without GetReadable, since InitDynamicElements has enabled just the boards that
        // could be read.
        DisplayedLeaderboardType = board;
        ResetFooter();
        UpdateClanSeasonTimer();
        m_list.Begin(0);
    }

    private void AskForPage(int skip, int count, Action<List<ILeaderboardEntry>?, ServerResponseCodes> onComplete)
    {
        // Board and identifier are worked out anew for each page, so a request belongs to the
        // board displayed at that moment.
        LeaderboardType board = DisplayedLeaderboardType;
        if (m_sampleEntries is { } sample)
            sample(skip, count, onComplete);
        else
            LeaderboardsServiceProxy.RemoteInstance.GetLeaderboards(board, LeaderboardRules.GetIdentifier(board), skip, count, onComplete);
    }

    private void OnPage(ServerResponseCodes code)
    {
        // The note depends on whether the list holds data, the text on the code: an answer without
        // places reads as empty, any other code as failed. A failed page further down leaves the
        // note hidden while earlier rows remain.
        m_emptyNote.SetActive(!m_list.HasData);
        m_emptyText.SetTextById(
            code is ServerResponseCodes.OK or ServerResponseCodes.NoData ? "LeaderboardWindow_Empty" : "LeaderboardWindow_Failed");
    }

    private void ResetFooter()
    {
        // Until UpdateMyInfo brings the new rank there is no place to jump to.
        m_ownRank = -1;
        m_playerName.text = OwnName;
        m_playerRank.text = "";
        m_playerScore.text = "";
        m_playerRankText.text = "";
        ShowAvatar(!IsHeldByClans(DisplayedLeaderboardType));
        m_findMe.obj.SetActive(false);
        m_emptyNote.SetActive(false);
    }

    private void ShowAvatar(bool isOn) => m_playerPortrait.SetActive(isOn);

    private IEnumerator FollowClanSeason()
    {
        // Runs for all boards, since the player can switch to the clans' board while the window is
        // open.
        while (!IsIdle())
        {
            UpdateClanSeasonTimer();
            yield return Wait.RealSeconds(1);
        }
    }

    private void UpdateClanSeasonTimer()
    {
        // Text appears for the clans' board alone, and only while the season's end lies ahead. An
        // empty text also hides the label's object, which gives its room back to the list.
        int now = TimeManager.CurrentTimeGMT0, end = GeneralData.Current.Clans.GetNextSeasonEndTime(now);
        m_clanSeasonTimer.text = DisplayedLeaderboardType == LeaderboardType.Clans && end > now
            ? TextStorage.GetText("LeaderboardWindow_ClanSeasonTimer", TimeFormatter.GetTimerString(end - now))
            : "";
        m_clanSeasonTimer.obj.SetActive(m_clanSeasonTimer.text.Length > 0);
    }

    private void SetWidgetOnScreen(UICheckbox checkBox)
    {
        // A disabled or inactive row isn't scrolled to, and a missing one is passed over by the
        // pattern.
        if (checkBox is { obj.active: true, isEnabled: true })
            m_optionsScroll.Reveal(checkBox.transform);
    }
}
