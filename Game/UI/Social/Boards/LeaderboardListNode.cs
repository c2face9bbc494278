/*
 * Shows one entry of a board, as a row or as a card on the podium, with its rank, name, scores and
 * rewards. SetContent starts from a clean state and then shows either the entry or a loading text;
 * ShowEntry fills what all kinds have in common and leaves the rest to the method for a clan, a
 * clan boss fighter or a player. The rewards are kept in m_items and shown in pages, which the two
 * arrows turn without a new SetContent. Which board is meant comes from
 * LeaderboardsWindow.DisplayedLeaderboardType, so that has to be set before a node is filled.
 */
namespace Game.UI;

/// <summary>A place on a board: a player's, a clan's or that of a fighter against the clan's boss.</summary>
public sealed class LeaderboardListNode : ScrollableListNode<LeaderboardListItem>
{
    /// <summary>
    /// Sets the size of a page for the widgets and both arrows alike.
    /// </summary>
    private const int s_pageRewardsCount = 4;

    [Serialize] private UILabel m_rank = null!, m_scores = null!, m_name = null!, m_myRank = null!;
    [Serialize] private UILabel? m_level;
    [Serialize] private SceneObject? m_portrait;
    [Serialize] private Sprite m_avatar = null!, m_avatarFrame = null!;
    [Serialize] private SceneObject m_myRankFrame = null!, m_rewardsBackground = null!, m_nextPageButton = null!,
        m_previousPageButton = null!;
    [Serialize] private List<ItemWidget> m_rewards = [];

    /// <summary>Keeps the scores in one column. A board that pays nobody leaves its room to the names.</summary>
    [Serialize] private SceneObject m_rewardsPlace = null!;

    /// <summary>Stands beside the first places, each in a colour of its own.</summary>
    [Serialize] private Sprite? m_trophy;
    [Serialize] private List<Color> m_trophyColors = [];
    [Serialize] private Color m_rankColor = Color.white;

    /// <summary>
    /// Null for a loading row and for a place that is paid nothing; both count as zero goods.
    /// </summary>
    private List<SecureItemPack>? m_items;
    private int m_page;

    public override void SetContent(LeaderboardListItem data)
    {
        // Nodes are filled again with other entries. ShowSpinner doesn't touch the rewards, so
        // without this a loading row would keep the goods and the page of the entry before it.
        m_items = null;
        m_page = 0;
        if (data.ServerData is { } entry && data.itemType == StreamedScrollableListItemType.Normal)
            ShowEntry(entry);
        else
            ShowSpinner();
        // Asks about the board and not the entry, so a row without a reward still keeps the
        // column's place on a board that pays.
        m_rewardsPlace.SetActive(LeaderboardRewards.Pays(LeaderboardsWindow.DisplayedLeaderboardType));
        // After ShowEntry, which sets m_items. The tables come last, once it is settled which
        // parts are visible.
        SetRewards();
        ApplyTables();
    }

    /// <summary>A clan's name as boards show it.</summary>
    public static string GetClanName(ClanLeaderboardInfo entry) => Names.GetClanName(entry.ClanId, entry.Name);

    protected override void OnInit()
    {
        GetEventListener(m_nextPageButton).onClick = _ => TurnPage(1);
        GetEventListener(m_previousPageButton).onClick = _ => TurnPage(-1);
    }

    private void ShowSpinner()
    {
        m_rank.text = "";
        m_scores.text = "";
        m_name.SetTextById("LeaderboardWindow_Loading");
        ShowLevel(null);
        SetTouchable(false);
        ShowPortrait(false);
        ShowOwn(false, "");
        // No rank is below 0, so this hides the trophy and gives the rank its normal colour back.
        ShowTrophy(-1);
    }

    private void ShowEntry(ILeaderboardEntry entry)
    {
        LeaderboardType board = LeaderboardsWindow.DisplayedLeaderboardType;
        m_rank.text = Figures.Grouped(entry.Rank + 1);
        // A first value: the clan war and the clan boss put a text with two scores over it in the
        // switch below, so this must stay before it.
        m_scores.text = LeaderboardsWindow.GetScoreText(entry.Scores);
        // Clans aren't players, so the cast gives null and the level is hidden.
        ShowLevel((entry as PlayerInfo)?.Level);
        switch (entry)
        {
            case ClanLeaderboardInfo clan:
                SetClanInfo(clan);
                break;
            case ClanBossLeaderboardInfo fighter:
                SetClanBossInfo(fighter);
                break;
            case PlayerLeaderboardInfo player:
                SetPlayerInfo(player);
                break;
        }

        SetTouchable(entry is not ClanLeaderboardInfo);
        ShowTrophy(entry.Rank);
        m_items = LeaderboardRewards.Get(entry, board);
    }

    private void SetPlayerInfo(PlayerInfo entry)
    {
        m_name.text = entry.FormattedName;
        UIHelper.AddGMMenuTooltip(this, m_name, m_avatar, entry);
        ShowPortrait(true);
        Avatars.SetAvatar(m_avatar, m_avatarFrame, entry);
        ShowOwn(entry.ClientId == PlayerSession.ClientId, "Leaderboard_MyRank");
    }

    private void SetClanInfo(ClanLeaderboardInfo entry)
    {
        m_name.text = GetClanName(entry);
        ShowPortrait(false);
        ShowOwn(ClanDescriptionObserverTask.Clan?.ClanId == entry.ClanId, "Leaderboard_MyClanRank");
        if (LeaderboardsWindow.DisplayedLeaderboardType == LeaderboardType.ClanWar)
            m_scores.text = LeaderboardsWindow.GetClanWarText(entry.Scores, entry.AdditionalScore);
    }

    private void SetClanBossInfo(ClanBossLeaderboardInfo entry)
    {
        // First the player's part, then the scores, which show the total together with the day's.
        SetPlayerInfo(entry);
        m_scores.SetTextById("Leaderboard_ClanBossDailyScores", entry.Scores, entry.ScoresDaily);
    }

    /// <summary>Name and portrait lead to the menu about the player; a clan has none.</summary>
    private void SetTouchable(bool isOn)
    {
        m_name.Get<BoxCollider>()?.enabled = isOn;
        m_avatar.Get<BoxCollider>()?.enabled = isOn;
    }

    private void ShowLevel(int? level)
    {
        m_level?.obj.SetActive(level is not null);
        // The 0 just fills the text while the label is hidden.
        m_level?.SetTextById("FriendWindow_Level", level ?? 0);
    }

    private void ShowPortrait(bool isOn)
    {
        m_portrait?.SetActive(isOn);
        m_avatar.obj.SetActive(isOn);
        m_avatarFrame.obj.SetActive(isOn);
    }

    private void ShowOwn(bool isOwn, string key)
    {
        m_myRank.obj.SetActive(isOwn);
        m_myRankFrame.SetActive(isOwn);
        if (isOwn)
            m_myRank.SetTextById(key);
    }

    private void ShowTrophy(int rank)
    {
        // The number of colours decides how many places get a trophy: with three, ranks 0 to 2
        // have one and rank 3 has none.
        bool hasTrophy = rank >= 0 && rank < m_trophyColors.Count;
        UIHelper.SetActiveIfNotNull(m_trophy, hasTrophy);
        // Set in both cases, since a reused row may still have the colour of a first place.
        m_rank.color = hasTrophy ? m_trophyColors[rank] : m_rankColor;
        if (hasTrophy)
            m_trophy?.color = m_trophyColors[rank];
    }

    private void TurnPage(int step)
    {
        m_page = Math.Clamp(m_page + step, 0, (m_items?.Count ?? 0) / s_pageRewardsCount);
        SetRewards();
    }

    /// <summary>
    /// With six goods, page 0 shows goods 0 to 3 and the next arrow, as 4 is less than 6. Page 1
    /// begins at 4, shows the two that are left and hides that arrow, as 8 isn't less than 6.
    /// Without goods the background and both arrows are hidden.
    /// </summary>
    private void SetRewards()
    {
        int total = m_items?.Count ?? 0, first = m_page * s_pageRewardsCount;
        int shown = Math.Clamp(total - first, 0, s_pageRewardsCount);
        UIHelper.InitWidgets(m_rewards, shown, (i, widget) => widget.SetContent(m_items![first + i]));
        m_rewardsBackground.SetActive(total > 0);
        m_nextPageButton.SetActive(first + s_pageRewardsCount < total);
        m_previousPageButton.SetActive(m_page > 0);
    }
}
