/*
 * Keeps members and, where allowed, applicants as rows of one list, applicants on top when it is
 * filled. SetContent fills it, while Refresh asks the server again and renews the rows. Remove and
 * OnRequestCompleted change the list at once, and Recount then mends the count and the places. The
 * shared clan description supplies name, size, role and open requests, and Recount writes the new
 * member count back into it.
 */
namespace Game.UI;

/// <summary>A member, or somebody who asks to become one.</summary>
public sealed class ClanMemberListItem : StreamedScrollableListItemData<ClanMemberLeaderboardInfo>
{
    public bool IsClanRequest { get; set; }

    /// <summary>
    /// Rows are created anew for each answer, so they are told apart by the client's id and not by
    /// the object. An applicant and the member he becomes thus have the same key.
    /// </summary>
    public override object Key => ServerData?.ClientId ?? base.Key;
}

/// <summary>
/// The clan from inside: its members, and the ways to all that they do together. Each window's template has the parts that it needs.
/// </summary>
public sealed class ClanMemberList : StreamedScrollableList<ClanMemberListItem, ClanMemberLeaderboardInfo, ClanMemberListNode>
{
    [Serialize] private UILabel m_name = null!, m_memberCount = null!;
    [Serialize] private UIButton2? m_leaveButton, m_parametersButton, m_storeButton, m_leaderboardsButton;
    [Serialize] private UIButton2? m_bossButton, m_statisticsButton, m_clanWarButton, m_exchange;

    /// <summary>Whether those who ask to join are left out.</summary>
    [Serialize] private bool m_skipRequests = true;

    public Action? OnLeaveClanClick { get; set; }
    public Action? OnParametersClick { get; set; }

    /// <summary>The leader first, then by level and name.</summary>
    public static void Sort(List<ClanMemberLeaderboardInfo> members)
    {
        // False sorts before true, so the leader's "is not leader" puts him first. The result must
        // be a finished copy, since the query reads the very list that is cleared next.
        List<ClanMemberLeaderboardInfo> sorted =
        [
            .. members.OrderBy(member => member.Role != ClanMemberRole.Leader).ThenByDescending(member => member.Level)
                .ThenBy(member => member.Name, StringComparer.CurrentCulture),
        ];
        members.Clear();
        members.AddRange(sorted);
        // Places count from zero: the leader gets 0, the next member 1.
        foreach ((int place, ClanMemberLeaderboardInfo member) in members.Index())
            member.Rank = place;
    }

    public void SetContent()
    {
        if (ClanDescriptionObserverTask.Data is not { } clan)
            return;

        ShowClan(clan);
        serverRequest ??= static (_, _, callback) => ClanServiceProxy.RemoteInstance.GetClanMembers(callback);
        // Noted before the request, which may change it. Applicants are added by hand only to a
        // list that was empty; otherwise those already there would appear twice.
        bool wasEmpty = !HasData;
        RequestFirstRecordsFromServer();
        if (!wasEmpty)
            return;

        // With requests A, B, C, GetApplicants gives C, B, A. Turned round and each put in front,
        // they stand as C, B, A again, the same order that AskAgain produces.
        foreach (ClanMemberListItem applicant in GetApplicants().Reverse())
            dataList.addFirst(applicant);
        UpdateList(checkRemoved: true);
        scrollView.SetVertical(0);
    }

    /// <summary>Others have changed something in the clan. Whoever is still listed keeps his row.</summary>
    public void Refresh()
    {
        if (ClanDescriptionObserverTask.Data is not { } clan)
            return;

        ShowClan(clan);
        AskAgain();
    }

    public void Clear()
    {
        ClearData();
        ClearContexts();
    }

    public void Remove(ClanMemberListNode row)
    {
        if (row.linkToData is not { } entry)
            return;

        dataList.remove(entry);
        Recount();
    }

    /// <summary>An applicant has been answered. Whoever is admitted keeps his row.</summary>
    public void OnRequestCompleted(int clientId, bool isAccepted)
    {
        LinkedListNode<ClanMemberListItem>? entry = dataList.first;
        while (entry != null && entry.Value.ServerData?.ClientId != clientId)
            entry = entry.Next;
        // Done even if no row is found, because GetApplicants reads these requests and would bring
        // the refused one back at the next refresh.
        if (!isAccepted)
            ClanDescriptionObserverTask.Data?.Requests.RemoveAll(request => request.Player?.ClientId == clientId);
        if (entry == null)
            return;

        if (isAccepted)
        {
            // Must come before Recount, which skips applicants: a clan of 12 then shows 13 at
            // once, without waiting for the server.
            entry.Value.IsClanRequest = false;
            Recount();
            AskAgain();
        }
        else
        {
            // Applicants were never part of the count, so nothing has to be recounted.
            dataList.remove(entry);
        }
    }

    public void SendGift(ClanMemberListNode row)
    {
        if (row.Member is { } member)
            DelegateTask.Run(FriendActions.SendGift(new SendClanGiftRequest(member.ClientId), RedrawRows));
    }

    protected override void preprocessData(RequestContext context) => Sort(context.data);

    /// <summary>All members come at once, so there is no second page to ask for.</summary>
    protected override void onActiveNodesChanged() { }

    protected override void OnAwake()
    {
        base.OnAwake();
        // Buttons that a window's template lacks are null, and the assignment is then skipped.
        m_leaveButton?.OnAction = () => OnLeaveClanClick?.Invoke();
        m_parametersButton?.OnAction = () => OnParametersClick?.Invoke();
        m_leaderboardsButton?.OnAction = () => LeaderboardsWindow.Open(LeaderboardType.Clans);
        m_statisticsButton?.OnAction = () => WindowStack.Instance?.Push<ClanBossStatisticsWindow>();
        m_exchange?.OnAction = () => WindowStack.Instance?.Push<ClanExchangeWindow>();
        m_storeButton?.OnAction = () =>
            WindowStack.Instance?.Push<GeneralStoreWindow>(store => store.StoreState = PlayerData.Current.ClanStoreState);
        m_bossButton?.OnAction = () =>
        {
            Report("page_clans_flag_3", GatelineReportingDailyEventTypes.ClansBossBattleUI);
            WindowStack.Instance?.Push<ClanBossWindow>();
        };
        m_clanWarButton?.OnAction = OpenWar;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        // Leaves the list empty, so the next SetContent puts the applicants in again.
        Clear();
    }

    private static void OpenWar()
    {
        // Stands before the report, so a refused tap isn't counted as an opening.
        if (LobbyWindow.RefuseDebugTime("ClanWarWindow_DebugTime"))
            return;

        Report("page_clans_flag_2", GatelineReportingDailyEventTypes.ClansBattleUI);
        WindowStack.Instance?.Push<ClanWarWindow>();
    }

    private static void Report(string page, GatelineReportingDailyEventTypes daily)
    {
        PlayerSession.ReportToChannel(page);
        PlayerSession.ReportToChannel(page + "_player", daily);
    }

    private void ShowClan(PlayerClanDescription clan)
    {
        m_name.text = clan.FormattedName;
        ShowCount(clan);
    }

    private void ShowCount(PlayerClanDescription clan) =>
        m_memberCount.SetTextById("ClanWindow_Members", clan.MemberCount, clan.Size);

    /// <summary>Somebody has come or gone. The clan isn't asked for again, so its number and the places follow here.</summary>
    private void Recount()
    {
        if (ClanDescriptionObserverTask.Data is not { } clan)
            return;

        List<ClanMemberLeaderboardInfo> members = [];
        for (LinkedListNode<ClanMemberListItem>? entry = dataList.first; entry != null; entry = entry.Next)
        {
            // Leaves out applicants and rows that have no server data yet.
            if (entry.Value is { IsClanRequest: false, ServerData: { } member })
                members.Add(member);
        }

        // Writes the new places into the same objects that the rows hold. The rows themselves
        // don't move; they only need the redraw below.
        Sort(members);
        clan.MemberCount = members.Count;
        ShowCount(clan);
        RedrawRows();
    }

    /// <summary>Those whom the player may admit, the last one first.</summary>
    private IEnumerable<ClanMemberListItem> GetApplicants()
    {
        // Plain members get no applicants, nor does a list set to skip them or a player without a
        // known clan.
        if (m_skipRequests || ClanDescriptionObserverTask.Data is not { Role: not ClanMemberRole.Member } clan)
            return [];

        return clan.Requests.Select(request => request.Player).OfType<PlayerInfo>().Reverse().Select(player => new ClanMemberListItem
        {
            IsClanRequest = true, ServerData = new ClanMemberLeaderboardInfo(player, ClanMemberRole.Member, rank: 0, scores: 0),
        });
    }

    /// <summary>Whoever has just been admitted so gets his place among the members, and his power.</summary>
    private void AskAgain()
    {
        // Taken before the request, so that the callback can tell whether its answer is still
        // wanted. An answer that is null, outdated or meets a hidden list changes nothing.
        Func<bool> isAwaited = Ask();
        // Before the first SetContent there is no delegate, and nothing is asked.
        serverRequest?.Invoke(0, dataList.count, (members, _) =>
        {
            if (members is null || !obj.active || !isAwaited())
                return;

            ClearContexts();
            // This answer goes straight to the callback and not through a request context, so it
            // is sorted here and not by preprocessData.
            Sort(members);
            // An admitted player's request may still be in the clan description, so applicants who
            // are already members are dropped. With requests from 7 and 9 and 7 among the members,
            // only 9 stays on top, and no key appears twice on that account.
            Renew(() => GetApplicants().Where(row => !members.Exists(member => member.ClientId == row.ServerData!.ClientId))
                .Concat(members.Select(member => new ClanMemberListItem { ServerData = member })));
        });
    }

    private void RedrawRows()
    {
        foreach (ClanMemberListNode row in currentActiveNodes)
            row.Redraw();
    }
}
