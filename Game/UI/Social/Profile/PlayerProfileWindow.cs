/*
 * Loads a player's profile and then his statistics, and lays them out for the owner or for a
 * guest, depending on whether ClientId is that of the session. OnShow clears the last player,
 * subscribes and calls RequestPlayerInfo; the answer passes through OnPlayerInfo to Show, and the
 * figures follow by way of RequestStatistics and OnStatistics. m_playerInfo and m_stats stay null
 * until their answers arrive. ClientId must be set before the window is shown, since both the
 * layout and the check of late answers rest on it.
 */
namespace Game.UI;

/// <summary>
/// A player's profile: who he is, the fleet that defends it, his figures and collections. The own one can be changed here;
/// another player can be asked for friendship, or fought.
/// </summary>
public sealed partial class PlayerProfileWindow : Window, IStatusPanelHideBehaviour, IStatusPanelButtonsHideBehaviour, IShowBackground
{
    /// <summary>
    /// Positions in the list of tabs and in the containers of SelectProfileVariant; 1, between
    /// them, is the collections tab. The three orders must agree.
    /// </summary>
    private const int BASE_VIEW = 0, STATISTICS = 2;

    // Half as opaque as the rest, in the same colours.
    private static readonly Color DISABLED_PANEL_COLOR = new(1, 1, 1, 0.5f);

    [Serialize] private List<UICheckbox> m_profileTypeButtons = [];
    [Serialize] private SceneObject m_baseViewLayoutContainer = null!, m_avatarsLayoutContainer = null!,
        m_playerStatisticLayoutContainer = null!;
    [Serialize] private SceneObject m_masterViewPanel = null!, m_statsViewPanel = null!, m_masterButtonsRoot = null!,
        m_guestButtonsRoot = null!;
    [Serialize] private UILabel m_name = null!, m_id = null!, m_levelStats = null!, m_level = null!, m_vipLevel = null!,
        m_playerTitle = null!;
    [Serialize] private UILabel m_clanName = null!, m_clanMembers = null!, m_defeatFleetPower = null!, m_emptyFleetLabel = null!;
    [Serialize] private Sprite m_avatar = null!, m_avatarFrame = null!;

    /// <summary>The own fleet flies in formation; another player's stands in a row, above his figures.</summary>
    [Serialize] private List<ShipWidgetPlayer> m_playerShips = [], m_guestShips = [];
    [Serialize] private GooglePlayWidget m_googlePlayWidget = null!;

    /// <summary>The figures of the player shown; those of the own profile have a tab of their own.</summary>
    [Serialize] private PlayerProfileStatsPanel m_statsPanel = null!, m_localPlayerStatsPanel = null!;
    [Serialize] private PlayerProfileAvatarsAndFramesPanel m_avatarsAndFramesPanel = null!;

    private PlayerProfileInfo? m_playerInfo;
    private PlayerProfileStats? m_stats;
    /// <summary>
    /// When set, it is shown in place of any real profile, and no server is asked.
    /// </summary>
    private PlayerProfileInfo? m_sampleInfo;
    private int m_displayedVariantIndex;
    /// <summary>
    /// The first is true for an unknown fleet as well as for an empty one. The second is released
    /// by a matching answer, and by showing or hiding the window.
    /// </summary>
    private bool m_isEmptyDefenceFleet, m_infoRequesting;

    /// <summary>Whose profile. Set by the opener.</summary>
    public int ClientId { get; set; } = SharedConsts.INVALID_CLIENT_ID;

    /// <summary>Set by an opener who shows the player too.</summary>
    public Action? OnNameOrAvatarChanged { get; set; }

    public bool HideStatusPanel => true;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;
    public IReadOnlyList<GameState> StatesToSetBackground => AllowedBackgroundGameStates.defaultAllowedStates;

    private static PlayerData Me => PlayerData.Current;
    private bool IsLocalPlayer => ClientId == PlayerSession.ClientId;

    /// <summary>Asks for the profile, which for the own one answers at once. One request runs at a time.</summary>
    public void RequestPlayerInfo()
    {
        if (m_infoRequesting)
            return;

        // Has to be set before the branches below: the sample and the own profile are answered
        // within this call, and OnPlayerInfo releases the flag. Set afterwards, it would stay true
        // and block later requests.
        m_infoRequesting = true;
        // The id asked for is kept apart, because ClientId may have changed by the time the server
        // answers.
        int clientId = ClientId;
        if (m_sampleInfo is { } sample)
            OnPlayerInfo(clientId, sample, ServerResponseCodes.OK);
        else if (IsLocalPlayer)
            OnPlayerInfo(clientId, new PlayerProfileInfo(Me) { ClientId = clientId }, ServerResponseCodes.OK);
        else
            PlayerProfileServiceProxy.RemoteInstance.GetPlayerInfo(clientId, (info, code) => OnPlayerInfo(clientId, info, code));
    }

    public void UpdateContent()
    {
        m_profileTypeButtons[STATISTICS].obj.SetActive(IsLocalPlayer);
        // The tab's handler ignores checks made by code, so the variant has to be selected by hand
        // on the next line.
        m_profileTypeButtons[m_displayedVariantIndex].setChecked(true, UICheckbox.Source.Code, tween: false);
        SelectProfileVariant(m_displayedVariantIndex);
    }

    public void SelectProfileVariant(int index)
    {
        m_displayedVariantIndex = index;
        SceneObject[] containers = [m_baseViewLayoutContainer, m_avatarsLayoutContainer, m_playerStatisticLayoutContainer];
        for (int i = 0; i < containers.Length; i++)
            containers[i].SetActive(i == index);
        // Hidden on the collections tab, and on every tab of another player.
        m_masterButtonsRoot.SetActive(IsLocalPlayer && index is (BASE_VIEW or STATISTICS));
        UpdateLayout();
    }

    /// <summary>Shows an item that is being looked at, before it is put on.</summary>
    public void UpdateProfileInfo(ItemData? item)
    {
        // An avatar or a frame is set with nulls for the other, so previewing one leaves the other
        // as it is. Null means no title, and items of other kinds change nothing.
        switch (item)
        {
            case AvatarData avatar:
                Avatars.SetAvatar(m_avatar, avatar, null, null);
                break;
            case FrameData frame:
                Avatars.SetAvatar(null, null, m_avatarFrame, frame);
                break;
            case PlayerTitleData or null:
                ShowTitle(item as PlayerTitleData);
                break;
        }
    }

    public void UpdateSocialInfo()
    {
        m_googlePlayWidget.obj.SetActive(SocialDataObserverTask.IsValidData);
        if (SocialDataObserverTask.IsValidData)
            m_googlePlayWidget.UpdateContent();
    }

    public void UpdateLayout()
    {
        ApplyAligners();
        ApplyTables();
    }

    protected override void OnShow()
    {
        m_displayedVariantIndex = BASE_VIEW;
        // A flag left over from an earlier showing would make the request below return at once.
        m_infoRequesting = false;
        Clear();
        // The second list undoes the first, so a handler added to one belongs in the other too;
        // left subscribed, it would run again for each showing.
        Listen(
            () =>
            {
                m_avatarsAndFramesPanel.OnChanged += OnCollectionChanged;
                m_avatarsAndFramesPanel.OnSelected += UpdateProfileInfo;
                FriendListObserverTask.OnRequestFinished += OnFriendList;
            },
            () =>
            {
                m_avatarsAndFramesPanel.OnChanged -= OnCollectionChanged;
                m_avatarsAndFramesPanel.OnSelected -= UpdateProfileInfo;
                FriendListObserverTask.OnRequestFinished -= OnFriendList;
            });
        // The widget is drawn with what is known now, and once more when the running request ends.
        if (SocialDataObserverTask.IsRequestActive)
            DelegateTask.Run(WaitForSocialData());
        // The own profile is complete when this returns; another player's page stays cleared until
        // the server answers.
        RequestPlayerInfo();
        UpdateContent();
    }

    protected override Action GetChoice()
    {
        // Copied now, because OnShow sets these fields back. Left on tab 1, the window returns to
        // tab 1 with the old profile and figures, unless newer ones are already there.
        int tab = m_displayedVariantIndex;
        PlayerProfileInfo? info = m_playerInfo;
        PlayerProfileStats? stats = m_stats;
        return () =>
        {
            // Until the server has told what is new.
            if (m_playerInfo is null && info is not null)
                Show(info);
            if (m_stats is null && stats is not null)
                Show(stats);
            m_displayedVariantIndex = tab;
            UpdateContent();
        };
    }

    protected override void OnAfterShow() => UpdateLayout();

    /// <summary>
    /// The call to the server is not cancelled. A late answer is judged by exists and ClientId
    /// alone.
    /// </summary>
    protected override void OnHide() => m_infoRequesting = false;

    /// <summary>
    /// Friendship decides the label and the state of the invitation button.
    /// </summary>
    private void OnFriendList(GetFriendListRequest request) => ShowGuestButtons();

    private IEnumerator WaitForSocialData()
    {
        var spinner = new SpinnerTask(SocialDataObserverTask.LastRequest);
        ModalWindowManager.Instance.AddModalTask(spinner);
        yield return new WaitForTask(spinner);
        if (exists)
            UpdateSocialInfo();
    }

    private void OnCollectionChanged()
    {
        OnNameOrAvatarChanged?.Invoke();
        // The own profile is answered at once, so the panel gets its new content before this
        // returns, and a preview gives way to what is worn.
        RequestPlayerInfo();
    }

    /// <summary>Nothing of the player that was shown before may stay, least of all his fleet.</summary>
    private void Clear()
    {
        m_playerInfo = null;
        m_stats = null;
        // Unknown counts as empty, so no fight can begin before the fleet has arrived.
        m_isEmptyDefenceFleet = true;
        m_statsPanel.SetContent(null);
        m_name.text = "";
        m_level.text = "";
        m_vipLevel.text = "";
        m_id.text = "";
        m_avatar.enabled = m_avatarFrame.enabled = false;
        ShowTitle(null);
        ShowClan(null, "");
        ShowShips([]);
        // ShowShips has just switched this label on for another player, but a fleet not yet loaded
        // must not be called empty.
        m_emptyFleetLabel.obj.SetActive(false);
        ShowBaseView();
        ShowGuestButtons();
    }

    private void OnPlayerInfo(int clientId, PlayerProfileInfo? info, ServerResponseCodes code)
    {
        // An answer about somebody who is no longer shown.
        if (!exists || clientId != ClientId)
            return;

        // Released only after the check above, so an answer about an earlier player cannot release
        // the flag of a newer request.
        m_infoRequesting = false;
        // On failure the page stays as it was. As the flag is free again, a click on a tab asks
        // once more.
        if (code != ServerResponseCodes.OK || info is null)
        {
            KzLog.Error($"Player data is not recieved. Response Code: {code}");
            return;
        }

        RequestStatistics(clientId);
        Show(info);
    }

    private void Show(PlayerProfileInfo info)
    {
        // Comes first, because ShowGuestButtons reads the field to decide whether the player is
        // known.
        m_playerInfo = info;
        ShowShips(info.ProfileDefenseDeck.HeroesAsList);
        ShowProfile(info);
        ShowTitle(PlayerTitleData.Get(info.TitleId));
        ShowClan(info);
        ShowBaseView();
        ShowGuestButtons();
        m_avatarsAndFramesPanel.SetContent(info, IsLocalPlayer);
        UpdateLayout();
    }

    private void RequestStatistics(int clientId)
    {
        // A sample of another player is given the own figures, as there is nobody to ask about
        // him.
        if (IsLocalPlayer || m_sampleInfo is not null)
            OnStatistics(clientId, new PlayerProfileStats(Me), ServerResponseCodes.OK);
        else
            PlayerProfileServiceProxy.RemoteInstance.GetPlayerProfileStatistics(clientId,
                (stats, code) => OnStatistics(clientId, stats, code));
    }

    private void OnStatistics(int clientId, PlayerProfileStats? stats, ServerResponseCodes code)
    {
        if (!exists || clientId != ClientId)
            return;

        bool isThere = code == ServerResponseCodes.OK && stats is not null;
        // White again after a success, so a panel dimmed by an earlier failure recovers.
        m_statsPanel.Color = isThere ? Color.white : DISABLED_PANEL_COLOR;
        if (!isThere)
        {
            KzLog.Error($"Player statistic data is not recieved. Response Code: {code}");
            return;
        }

        Show(stats!);
    }

    private void Show(PlayerProfileStats stats)
    {
        // Both panels are filled whoever is shown; the layout decides which of them is seen.
        m_stats = stats;
        m_statsPanel.SetContent(stats);
        m_localPlayerStatsPanel.SetContent(stats);
        UpdateLayout();
    }

    private void ShowShips(IReadOnlyList<HeroInstance> ships)
    {
        m_isEmptyDefenceFleet = ships.Count == 0;
        m_emptyFleetLabel.obj.SetActive(m_isEmptyDefenceFleet && !IsLocalPlayer);
        // Both lists are set each time, one of them to zero, so that no card of the player shown
        // before remains. Five ships of another player give 0 cards in formation and 5 in the row.
        UIHelper.InitWidgets(m_playerShips, IsLocalPlayer ? ships.Count : 0, Show);
        UIHelper.InitWidgets(m_guestShips, IsLocalPlayer ? 0 : ships.Count, Show);
        // The parent is switched, so whatever stands around the number goes with it.
        m_defeatFleetPower.transform.parent?.obj.SetActive(!m_isEmptyDefenceFleet);
        m_defeatFleetPower.text = Figures.Grouped(HeroPower.GetShown(ships));

        void Show(int index, ShipWidgetPlayer card)
        {
            card.ShowUpgradeNotification = false;
            card.SetContent(ships[index]);
        }
    }

    private void ShowProfile(PlayerProfileInfo info)
    {
        m_name.text = UIHelper.GetSignature(info.Name, ClientId);
        m_level.SetTextById("PlayerProfileWindow_CurrentLevel", info.Level);
        m_vipLevel.SetTextById("PlayerProfileWindow_VipLevel", info.VipLevel);
        m_id.SetTextById("PlayerProfileWindow_Id", Figures.Id(ClientId));
        // If the core or the session is missing, the comparison gives false and another player's
        // id stays hidden.
        m_id.obj.SetActive(IsLocalPlayer || GameCore.Instance?.Session?.HasGMPerk(GameMasterPerks.VisibleIds) == true);
        m_copyIdToClipBoardButton.obj.SetActive(IsLocalPlayer);
        Avatars.SetAvatar(m_avatar, info.AvatarData, m_avatarFrame, info.FrameData);
    }

    private void ShowTitle(PlayerTitleData? title)
    {
        m_playerTitle.obj.SetActive(title is not null);
        m_playerTitle.text = title?.Value ?? "";
    }

    private void ShowClan(PlayerProfileInfo info)
    {
        // Another player's clan comes with his profile, the own one from the clan observer, which
        // also knows the clan's actual size.
        if (!IsLocalPlayer)
        {
            ShowClan(info.ClanInfo, GetMembers(info.ClanInfo?.CachedMemberCount ?? 0, PlayerProfileInfo.ClansMemberCapacity));
            return;
        }

        PlayerClanDescription? own = ClanDescriptionObserverTask.Clan;
        ShowClan(own, GetMembers(own?.MemberCount ?? 0, own?.Size ?? 0));
        // Must follow ShowClan, which switches the button off. It comes back only when the clan
        // data has arrived and holds no clan; without data it is not known whether there is one.
        m_clanButton.obj.SetActive(ClanDescriptionObserverTask.Data is not null && own is null);
    }

    private static string GetMembers(int count, int size) => TextStorage.GetText("PlayerProfileWindow_Clan", count, size);

    private void ShowClan(ClanDescriptionBase? clan, string members)
    {
        // Off by default, for another player as well as for a member of a clan.
        m_clanButton.obj.SetActive(false);
        m_clanName.obj.SetActive(clan is not null);
        m_clanMembers.obj.SetActive(clan is not null);
        (m_clanName.text, m_clanMembers.text) = clan is null ? ("", "") : (Names.GetClanName(clan.ClanId, clan.Name), members);
    }

    /// <summary>The line about the level always holds the player's own values, so only his own page shows it.</summary>
    private void ShowBaseView()
    {
        m_masterViewPanel.SetActive(IsLocalPlayer);
        m_statsViewPanel.SetActive(!IsLocalPlayer);
        m_guestButtonsRoot.SetActive(!IsLocalPlayer);
        int needed = GameParamsStorage.Player.GetExpForLevel(Me.Level + 1);
        // Experience is capped at what the next level needs: 1200 points with 1000 needed are
        // shown as 1000 of 1000.
        m_levelStats.SetTextById("PlayerProfileWindow_Level", Me.Level, Math.Min(Me.Experience, needed), needed);
        UpdateSocialInfo();
    }
}
