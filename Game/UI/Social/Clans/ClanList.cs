/*
 * Lists clans page by page and searches them by name. SetContent installs the request once and
 * asks for the first page; typing only changes m_searchName, and a search clears the rows before
 * it asks again. A row passes a tap on its button to the ClanWindow above it. Disabling the list
 * empties it, so its owner has to call SetContent when it shows again.
 */
namespace Game.UI;

public sealed class ClanListItem : StreamedScrollableListItemData<ClanClientDescription>;

/// <summary>The clans that the player may join, with a search by name.</summary>
public sealed class ClanList : StreamedScrollableList<ClanListItem, ClanClientDescription, ClanListNode>
{
    [Serialize] private UIButton2 m_createButton = null!, m_leaderboardsButton = null!, m_searchButton = null!;
    [Serialize] private ClanBonusesWidget m_bonus = null!;
    [Serialize] private TextInput m_search = null!;
    [Serialize] private SceneObject m_emptyNote = null!;

    /// <summary>What stands in the input.</summary>
    private string m_searchName = "";

    /// <summary>What the clans shown were searched by.</summary>
    public string SearchedName { get; private set; } = "";

    public Action? OnCreateClanClick { get; set; }

    public void SetContent()
    {
        m_search.value = m_searchName;
        m_bonus.UpdateContent();
        // Installed once is enough, because the delegate reads the names from the fields when it
        // is called.
        serverRequest ??= (skip, count, callback) =>
        {
            // Further pages belong to the first, whatever has been typed since.
            if (skip == 0)
                SearchedName = m_searchName;
            ClanServiceProxy.RemoteInstance.GetRecommendedClans(skip, count, SearchedName, callback);
        };
        RequestFirstRecordsFromServer();
    }

    public void SearchFor(string name)
    {
        m_search.value = name;
        // No request goes out from here while the list is hidden; the next SetContent sends one.
        if (obj.active)
            Search();
    }

    public void Clear()
    {
        // Whether nothing was found is open again until the next answer, so the note goes with the
        // rows.
        m_emptyNote.SetActive(false);
        ClearData();
        ClearContexts();
    }

    /// <summary>The list is hidden whenever the server is asked, and the search must survive that. So its window ends it.</summary>
    public void ForgetSearch() => m_searchName = "";

    protected override void OnAwake()
    {
        base.OnAwake();
        m_createButton.OnAction = () => OnCreateClanClick?.Invoke();
        m_leaderboardsButton.OnAction = () => LeaderboardsWindow.Open(LeaderboardType.Clans);
        m_searchButton.OnAction = Search;
        // A failed request says nothing about whether clans exist, so only these two codes may
        // bring up the note. NoData on a later page doesn't show it, as rows are there by then.
        onPage = code => m_emptyNote.SetActive(!HasData && code is (ServerResponseCodes.OK or ServerResponseCodes.NoData));
        m_search.submitted += Search;
        m_search.changed += () => m_searchName = m_search.value;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Clear();
    }

    private void Search()
    {
        Clear();
        RequestFirstRecordsFromServer();
    }
}

/// <summary>A clan in the search.</summary>
public sealed class ClanListNode : ScrollableListNode<ClanListItem>
{
    [Serialize] private UILabel m_clanNameLabel = null!, m_clanSize = null!, m_clanMessage = null!, m_clanType = null!, m_joinLabel = null!;
    [Serialize] private UIButton2 m_joinButton = null!;
    [Serialize] private SceneObject m_contentPanel = null!;

    public override void SetContent(ClanListItem data)
    {
        // Without server data the panel is hidden, so whatever its labels held before isn't seen.
        m_contentPanel.SetActive(data.ServerData != null);
        if (data.ServerData is not { } clan)
            return;

        bool isClosed = clan.ClanType == ClanType.Closed;
        m_clanNameLabel.text = clan.FormattedName;
        m_clanMessage.text = clan.FormattedMessage;
        m_clanSize.text = Figures.Text($"{clan.MemberCount} / {clan.Size}");
        m_clanType.SetTextById(isClosed ? "ClanWindow_Private" : "ClanWindow_Open");
        m_joinLabel.SetTextById(isClosed ? "ClanWindow_Request" : "ClanWindow_Join");
        // At 29 / 30 the button shows, at 30 / 30 it is gone.
        m_joinButton.obj.SetActive(clan.MemberCount < clan.Size);
        // Holds this row's clan, so it must be set again with each content. The window is looked
        // up at the tap; under any other window nothing happens.
        m_joinButton.OnAction = () => (InParents<Window>(inactive: true) as ClanWindow)?.JoinClan(clan.ClanId, clan.ClanType);
    }
}

/// <summary>What a clan brings to its members.</summary>
public sealed class ClanBonusesWidget : Form
{
    [Serialize] private UILabel m_staminaTimerBonus = null!, m_factoryTimerBonus = null!, m_campaignSilverBonus = null!;

    public void UpdateContent()
    {
        ClansData rules = GeneralData.Current.Clans;
        Show(m_staminaTimerBonus, "ClanBonusesWidget_StaminaTimerBonus", rules.StaminaTimerBoost);
        Show(m_factoryTimerBonus, "ClanBonusesWidget_FactoryTimerBonus", rules.FactoryTimerBoost);
        Show(m_campaignSilverBonus, "ClanBonusesWidget_CampaignSilverBonus", rules.CampaignSilverBonus);
    }

    private static void Show(UILabel label, string key, float value) => label.SetTextById(key, value);
}
