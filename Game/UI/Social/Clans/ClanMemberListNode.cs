/*
 * Draws one clan member as a row and carries out what the player does with him, from gifts and
 * messages to changes of role and answers to requests to join. SetContent is the way in: it stops
 * the old countdown, deals with an empty placeholder, fills what both kinds of row share, then
 * returns early for a request or goes on to statistics, role buttons and exchange. Roles, removals
 * and answers run as modal tasks that end later, when the row may show somebody else, so their
 * callbacks compare Member with the person they began with before they redraw or remove the row.
 */
namespace Game.UI;

/// <summary>
/// A member in the list of his clan, with all that one can do for him or with him. The same class serves every window of the clan: a
/// template leaves out what it doesn't show.
/// </summary>
public sealed partial class ClanMemberListNode : ScrollableListNode<ClanMemberListItem>
{
    [Serialize] private SceneObject m_contentPanel = null!;

    /// <summary>The row's grounds: of the player himself, of the leader and of those who ask to join.</summary>
    [Serialize] private SceneObject? m_ownFrame, m_leaderFrame, m_requestFrame;

    [Serialize] private UILabel? m_rank, m_scores, m_name, m_title, m_leader, m_level, m_lastOnline, m_onlineStatusLabel,
        m_clanName, m_clanBossLifes;
    [Serialize] private Sprite? m_avatar, m_avatarFrame;
    [Serialize] private SceneObject? m_online;
    [Serialize] private UILabel? m_supply, m_spentSupply, m_kills, m_bossDamage, m_previousBossDamage, m_totalBossDamage;
    [Serialize] private SceneObject? m_memberPanel, m_requestPanel;
    [Serialize] private UIButton2? m_promoteButton, m_demoteButton, m_messageButton, m_sendGiftButton, m_acceptButton, m_denyButton;
    [Serialize] private PriceWidget? m_gift;

    /// <summary>Null for the placeholder of a page that is still to come.</summary>
    public ClanMemberLeaderboardInfo? Member => linkToData?.Value.ServerData;

    /// <summary>
    /// Searched for among the parents at each use, inactive ones included; a row outside such a
    /// list gets null, and its callers then do nothing.
    /// </summary>
    private ClanMemberList? List => InParents<ClanMemberList>(inactive: true);

    /// <summary>
    /// Repeats SetContent with the entry still linked, for when the member's data has changed in
    /// place; a row without an entry is left alone.
    /// </summary>
    public void Redraw()
    {
        if (linkToData is { } entry)
            SetContent(entry.Value);
    }

    public override void SetContent(ClanMemberListItem data)
    {
        // Has to come before both early returns, or a row that turns into a placeholder or a
        // request would go on counting.
        StopCountdown();
        m_contentPanel.SetActive(data.ServerData != null);
        if (data.ServerData is not { } member)
        {
            // With these arguments none of the three conditions in SetFrame holds, so a reused row
            // loses whatever frame it had.
            SetFrame(isRequest: false, isOwn: false, ClanMemberRole.Member);
            return;
        }

        bool isOwn = member.ClientId == PlayerSession.ClientId;
        ShowPerson(member, isOwn);
        SetFrame(data.IsClanRequest, isOwn, member.Role);
        m_messageButton?.obj.SetActive(!isOwn);
        // This handler and those below capture the member of this fill, so each fill has to set
        // them anew; a handler left over would act on the person shown before.
        m_messageButton?.OnAction = () => WindowStack.Instance?.Push<MailThreadWindow>(window =>
        {
            window.ClientId = member.ClientId;
            window.Name = member.FormattedName;
        });
        ShowGift(member, isOwn);
        m_requestPanel?.SetActive(data.IsClanRequest);
        m_memberPanel?.SetActive(!data.IsClanRequest);

        // The power of somebody who has just been admitted comes with the next list.
        m_scores?.obj.SetActive(!data.IsClanRequest && member.Scores > 0);
        // A template may lack some of these labels; OfType drops the nulls, so the loop needs no
        // check of its own.
        foreach (UILabel column in new[] { m_supply, m_spentSupply, m_kills, m_bossDamage, m_previousBossDamage,
            m_totalBossDamage }.OfType<UILabel>())
            column.obj.SetActive(!data.IsClanRequest);
        // Somebody who asks to join has no place in the clan yet: his rank is blanked, as a reused
        // row may still show one, and the statistics, role buttons and exchange are skipped.
        if (data.IsClanRequest)
        {
            m_rank?.text = "";
            m_acceptButton?.OnAction = () => CompleteRequest(member.ClientId, isAccepted: true);
            m_denyButton?.OnAction = () => CompleteRequest(member.ClientId, isAccepted: false);
            // A reused row may still have its answers disabled by CompleteRequest for the person
            // it showed before.
            EnableAnswers(true);
            return;
        }

        // Ranks count from zero in the data, so rank 0 is shown as 1.
        m_rank?.text = Figures.Grouped(member.Rank + 1);
        m_scores?.text = Figures.Grouped(member.Scores);
        m_clanName?.text = ClanDescriptionObserverTask.Data?.FormattedName ?? "";
        ShowStatistics(member);
        ShowRoleButtons(member, isOwn);
        ShowExchange(member, isOwn);
    }

    /// <summary>
    /// Nothing restarts the countdown when the row is enabled again; that takes another SetContent.
    /// </summary>
    protected override void OnDisabled() => StopCountdown();

    private void ShowPerson(ClanMemberLeaderboardInfo member, bool isOwn)
    {
        bool isOnline = PlayerHelper.IsOnline(member);
        m_name?.text = Names.GetNameFormatted(member.ClientId, member.Name, titleId: -1, tag: null);
        m_title?.text = PlayerTitleData.Get(member.TitleId)?.Value ?? "";
        m_leader?.text = member.Role switch
        {
            ClanMemberRole.Leader => TextStorage.GetText("ClanWindow_Leader"),
            ClanMemberRole.Officer => TextStorage.GetText("ClanWindow_Officer"),
            _ => "",
        };
        m_leader?.obj.SetActive(member.Role != ClanMemberRole.Member);
        m_level?.text = Figures.Grouped(member.Level);
        m_online?.SetActive(isOnline);
        // The player's own row reads as online whatever IsOnline says, and its status label stays
        // hidden like that of anyone online.
        m_lastOnline?.text = isOwn || isOnline ? TextStorage.GetText("ClanMemberList_Online") : PlayerHelper.GetLastOnlineLabel(member);
        m_onlineStatusLabel?.obj.SetActive(!isOwn && !isOnline);
        m_clanBossLifes?.text = Figures.Text($"{member.ClanBossLifes}/{GeneralData.Current.Clans.MaxBossTryCount}");
        Avatars.SetAvatar(m_avatar, m_avatarFrame, member);
        UIHelper.AddGMMenuTooltip(this, m_name, m_avatar, member);
    }

    private void ShowGift(ClanMemberLeaderboardInfo member, bool isOwn)
    {
        ClansData rules = GeneralData.Current.Clans;
        m_sendGiftButton?.obj.SetActive(!isOwn);
        // Decided at the time of drawing, so the button follows a change only when the row is
        // drawn again.
        m_sendGiftButton?.isEnabled = ClanDescriptionObserverTask.CanSendGift(member.ClientId);
        m_sendGiftButton?.OnAction = () => List?.SendGift(this);
        // A price can be shown only if the gift's id stands for a currency; for any other id the
        // widget is left as it was.
        if (CurrencyStorage.GetResourceType(rules.Gift.Id, out CurrencyType currency))
            m_gift?.SetContent(new ResourcePrice(currency, rules.Gift.Count));
    }

    private void ShowStatistics(ClanMemberLeaderboardInfo member)
    {
        // The stage's figure comes first and the total follows in brackets, as in "120 (900)"; the
        // next two labels do the same.
        m_supply?.text = Figures.Text($"{member.StageSupply} ({member.TotalSupply})");
        m_spentSupply?.text = Figures.Text($"{member.StageSpentSupply} ({member.TotalSpentSupply})");
        m_kills?.text = Figures.Text($"{member.StageKills} ({member.TotalKills})");
        m_bossDamage?.text = Figures.Grouped(member.BossDamage);
        m_previousBossDamage?.text = Figures.Grouped(member.PreviousBossDamage);
        m_totalBossDamage?.text = Figures.Grouped(member.TotalBossDamage);
    }

    /// <summary>The states of the row that stand for its frames.</summary>
    private void SetFrame(bool isRequest, bool isOwn, ClanMemberRole role)
    {
        // At most one frame is on: the player's own wins over a request, and a request over the
        // leader's. A leader who looks at his own row sees only his own frame.
        m_ownFrame?.SetActive(isOwn);
        m_requestFrame?.SetActive(isRequest && !isOwn);
        m_leaderFrame?.SetActive(role == ClanMemberRole.Leader && !isRequest && !isOwn);
    }

    /// <summary>
    /// The two buttons are handled as a pair; a template that lacks either gets neither shown,
    /// labelled nor bound here.
    /// </summary>
    private void ShowRoleButtons(ClanMemberLeaderboardInfo member, bool isOwn)
    {
        if (m_promoteButton is not { } promote || m_demoteButton is not { } demote)
            return;

        // While there is no clan description the viewer counts as a plain member, so he is not
        // offered a leader's promotions.
        ClanMemberRole viewer = ClanWindow.ClanDescription?.Role ?? ClanMemberRole.Member;
        // Relies on higher roles having lower values. With Leader, Officer and Member in that
        // order, an officer gets this button on members but not on officers or the leader.
        demote.obj.SetActive(!isOwn && viewer < member.Role);
        promote.obj.SetActive(!isOwn && viewer == ClanMemberRole.Leader);
        // The same two buttons change their meaning with the role: an officer can be made a member
        // or the leader, a member can be removed or made an officer.
        if (member.Role == ClanMemberRole.Officer)
        {
            Set(demote, "ClanWindow_RemoveOfficer", () => AssignOfficer(member, isOfficer: false));
            Set(promote, "ClanWindow_AssignLeader", () =>
                ModalWindowManager.Instance.AddModalTask(new ChangeLeaderTask(member.ClientId, member.FormattedName)));
        }
        else if (member.Role == ClanMemberRole.Member)
        {
            Set(demote, "ClanWindow_RemoveFromClan", () => RemoveFromClan(member));
            Set(promote, "ClanWindow_AssignOfficer", () => AssignOfficer(member, isOfficer: true));
        }

        static void Set(UIButton2 button, string key, Action act)
        {
            button.SetLabelTextById(key);
            button.OnAction = act;
        }
    }

    private void AssignOfficer(ClanMemberLeaderboardInfo member, bool isOfficer)
    {
        var task = new SetOfficerTask(member.ClientId, isOfficer);
        task.OnCompletedCallback = _ =>
        {
            // The callback runs after a failure too, and the role must then stay as it was.
            if (!task.Request.IsSuccess)
                return;

            // Written into the member's data even if the row has moved on, so that a later draw of
            // the same entry shows the new role.
            member.Role = isOfficer ? ClanMemberRole.Officer : ClanMemberRole.Member;
            if (Member == member)
                Redraw();
        };
        ModalWindowManager.Instance.AddModalTask(task);
    }

    private void RemoveFromClan(ClanMemberLeaderboardInfo member)
    {
        var task = new RemoveFromClanTask(member.ClientId, member.FormattedName);
        task.OnCompletedCallback = _ =>
        {
            // The callback also runs when the player has backed out, so success alone isn't
            // enough. Ids are compared, so newly loaded data for the same person still counts as
            // him.
            if (task is { Confirmed: true, Request.IsSuccess: true } && Member?.ClientId == member.ClientId)
                List?.Remove(this);
        };
        ModalWindowManager.Instance.AddModalTask(task);
    }

    /// <summary>
    /// Both answers are disabled until the server replies, so one request can't be answered twice
    /// from this row. OnAnswered enables them again after a failure; after a success that is left
    /// to SetContent, if the row still shows a request.
    /// </summary>
    private void CompleteRequest(int clientId, bool isAccepted)
    {
        EnableAnswers(false);
        var request = new CompleteClanRequest(clientId, isAccepted);
        ModalWindowManager.Instance.AddModalTask(new SpinnerTask(request)
            { OnCompletedCallback = _ => OnAnswered(request, clientId, isAccepted) });
    }

    private void OnAnswered(CompleteClanRequest request, int clientId, bool isAccepted)
    {
        if (request.IsSuccess)
        {
            // The list hears of it first, as it may relink this row; Member is read only
            // afterwards.
            List?.OnRequestCompleted(clientId, isAccepted);
            if (Member?.ClientId == clientId)
                Redraw();
            return;
        }

        // After a failure the player may try again. Only the refusal because of a war gets a
        // notice from here.
        EnableAnswers(true);
        if (request.ResponseCode == ServerResponseCodes.CantEnterClanAtWar)
            Notice.Queue("Error_CantEnterClanAtWar");
    }

    private void EnableAnswers(bool isEnabled)
    {
        m_acceptButton?.isEnabled = isEnabled;
        m_denyButton?.isEnabled = isEnabled;
    }
}
