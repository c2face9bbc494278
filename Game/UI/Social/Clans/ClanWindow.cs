namespace Game.UI;

/// <summary>
/// The player's clan, or the search for one. Which it is follows from what the server says, also while the window is open.
/// </summary>
public class ClanWindow : Window
{
    [Serialize] private ClanList? m_clanList;
    [Serialize] private ClanMemberList? m_clanLobby;
    [Serialize] private NotificationWidget? m_clanWarNotif;

    /// <summary>Whether the page is that of a clan. It stays so while the clan is asked for again.</summary>
    private bool m_isMember;

    static ClanWindow() => AccountScope.OnEnd(static () => ClanDescription = null);

    /// <summary>As the window has taken it over. The list of members, its rows and the settings read it.</summary>
    public static PlayerClanDescription? ClanDescription { get; private set; }

    public void JoinClan(int clanId, ClanType clanType) => ModalWindowManager.Instance.AddModalTask(new JoinClanTask(clanId, clanType));

    private bool IsFilled => m_clanList is { obj.activeSelf: true } || m_clanLobby is { obj.activeSelf: true };

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        m_clanList?.OnCreateClanClick = () => WindowStack.Instance?.Push<CreateClanWindow>();
        m_clanLobby?.OnParametersClick = () => WindowStack.Instance?.Push<ClanSettingsWindow>(window => window.ClanInfo = ClanDescription);
        m_clanLobby?.OnLeaveClanClick = () =>
        {
            if (ClanDescription is { } clan)
                ModalWindowManager.Instance.AddModalTask(new LeaveClanTask(clan));
        };
    }

    protected override void OnShow()
    {
        Listen(() => ClanDescriptionObserverTask.OnRequestStart += OnRequestStart,
            () => ClanDescriptionObserverTask.OnRequestStart -= OnRequestStart);
        if (ClanDescriptionObserverTask.LastRequest is { HasFinished: false } running)
            Follow(running, isAwaited: true);
        else
            ClanDescriptionObserverTask.ForceUpdate();
        UpdateContent();

        // The pages of members have nothing to show to others.
        if (m_clanList == null)
            StartRoutine(ClanEnd.Follow(this));
    }

    protected override Action? GetChoice()
    {
        string? search = m_clanList is { obj.active: true } list ? list.SearchedName : null;
        return string.IsNullOrEmpty(search) ? null : () => m_clanList?.SearchFor(search);
    }

    protected override void OnHide()
    {
        // An answer that comes while the window fades away would bring the chat back.
        StopRoutines();
        ShowChat(m_isMember = false);
    }

    protected override void OnAfterHide()
    {
        m_clanList?.ForgetSearch();
        ClearLists();
    }

    protected void ShowSampleClan()
    {
        SampleClans.Clan();
        m_clanLobby?.serverRequest = SampleClans.GetMembers;
    }

    [Sample]
    private static void Lobby(ClanWindow window) => window.ShowSampleClan();

    [Sample]
    private static void Search(ClanWindow window)
    {
        SampleClans.NoClan();
        window.m_clanList?.serverRequest = SampleClans.GetClans;
    }

    private static void ShowChat(bool isShown)
    {
        if (isShown)
            UICore.Instance.GetWindow<ChatWindow>().Show();
        else
            UICore.Instance.HideWindow<ChatWindow>();
    }

    private void UpdateContent()
    {
        ClanDescription = ClanDescriptionObserverTask.Data;
        bool isKnown = ClanDescription != null && !ClanDescriptionObserverTask.IsRequestActive;
        if (isKnown)
            m_isMember = ClanDescription!.ClanId != SharedConsts.INVALID_CLAN_ID;
        m_clanList?.obj.SetActive(isKnown && !m_isMember);
        m_clanLobby?.obj.SetActive(isKnown && m_isMember);
        if (isKnown && m_isMember)
            m_clanLobby?.SetContent();
        else if (isKnown)
            m_clanList?.SetContent();

        // Every news of the clan brings a question. Hiding the chat for it would take the line that the player is writing.
        ShowChat(m_isMember);
        ShowWarBadge();
    }

    private void ShowWarBadge() =>
        m_clanWarNotif?.SetValue(UIHelper.IsClanWarDefDeckEmpty() || UIHelper.IsClanWarBattlesAvailable());

    private void OnRequestStart(GetClanDescriptionRequest request) => Follow(request, ClanDescriptionObserverTask.IsAwaited);

    private void Follow(GetClanDescriptionRequest request, bool isAwaited)
    {
        // What others have done leaves the lists to the player, who may be about to press a row.
        bool isCovered = isAwaited || !IsFilled;
        if (isCovered)
            UpdateContent();
        StartRoutine(PollCover.Behind(this, request, () => ShowAnswer(isCovered), isAwaited));
    }

    private void ShowAnswer(bool wasCovered)
    {
        ClanDescription = ClanDescriptionObserverTask.Data;
        bool isSamePage = ClanDescription is { } clan && m_isMember == (clan.ClanId != SharedConsts.INVALID_CLAN_ID);
        if (wasCovered || !IsFilled || !isSamePage)
        {
            ClearLists();
            UpdateContent();
            return;
        }

        if (m_isMember)
            m_clanLobby?.Refresh();
        ShowWarBadge();
    }

    private void ClearLists()
    {
        m_clanList?.Clear();
        m_clanLobby?.Clear();
    }
}

/// <summary>What each member has done in the clan war.</summary>
public sealed class ClanWarStatisticsWindow : ClanWindow
{
    [Sample]
    private static void Typical(ClanWarStatisticsWindow window) => window.ShowSampleClan();
}

/// <summary>The damage that each member has dealt to the clan's bosses.</summary>
public sealed class ClanBossStatisticsWindow : ClanWindow
{
    [Sample]
    private static void Typical(ClanBossStatisticsWindow window) => window.ShowSampleClan();
}

/// <summary>Where the members of a clan ask for blueprints and give them.</summary>
public sealed class ClanExchangeWindow : ClanWindow
{
    [Sample]
    private static void Typical(ClanExchangeWindow window) => window.ShowSampleClan();
}
