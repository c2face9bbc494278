/*
 * Wires the tabs and buttons of the profile window once, in OnInit, and holds the methods they
 * run. Most buttons go through Bind, which reports the action before doing it. The windows opened
 * for a change get a callback that leads to NotifyOpener or OnPicked, so that the opener hears of
 * it. Fight and ShowGuestButtons depend on m_playerInfo and m_isEmptyDefenceFleet, which the
 * loading of the profile sets.
 */
namespace Game.UI;

// What the buttons do, and the samples.
public sealed partial class PlayerProfileWindow
{
    [Serialize] private UIButton2 m_closeButton = null!, m_optionsButton = null!, m_redeemCodeButton = null!, m_avatarButton = null!;
    [Serialize] private UIButton2 m_changeFrameButton = null!, m_copyIdToClipBoardButton = null!, m_changeNameButton = null!;
    [Serialize] private UIButton2 m_changeTitleButton = null!, m_changeProfileButton = null!, m_changeFleetButton = null!,
        m_clanButton = null!;
    [Serialize] private UIButton2 m_addFriendButton = null!, m_fightButton = null!;

    public static void SetClipboard(string text) => Device.clipboard = text;

    /// <summary>Opens a page of the game's group: in the network's own app, if it may and there is one that shows pages.</summary>
    public static void OpenFacebookGroup(string url, bool tryViaApp)
    {
        // The address becomes the value of href inside another link, so its own special characters
        // have to be escaped.
        if (tryViaApp && InstalledApps.HasNewerThan("com.facebook.katana", 3002849))
            InstalledApps.OpenLink?.Invoke($"fb://facewebmodal/f?href={Uri.EscapeDataString(url)}");
        else
            ApplicationEx.OpenURL(url);
    }

    /// <summary>The browser hands the address on to the app by itself.</summary>
    public static void OpenDiscordChannel(string url, bool tryViaApp) => ApplicationEx.OpenURL(url);

    protected override void OnInit()
    {
        foreach ((int index, UICheckbox tab) in m_profileTypeButtons.Index())
        {
            tab.onStateChange = (isOn, source) =>
            {
                // What code checks needs no new profile, or the two would call each other for ever.
                if (!isOn || source != UICheckbox.Source.Click)
                    return;

                // The tab changes at once with the data at hand, and the request then refreshes
                // it. If one is already running, the second call does nothing.
                SelectProfileVariant(index);
                RequestPlayerInfo();
            };
        }

        // The button itself is handed over, since its action is set only on the next line.
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
        Bind(m_closeButton, "profile_back", Close);
        Bind(m_optionsButton, "profile_options", () => WindowStack.Create().Push<OptionsWindow>());
        Bind(m_redeemCodeButton, "profile_redeem_code", () => WindowStack.Create().Push<PromoCodeWindow>());

        // Not through the queue of pop-ups, in which the question before a purchase would wait until the choice is closed.
        Bind(m_avatarButton, "profile_avatars", () => new WindowTask<AvatarsWindow>(window => window.AfterPickAction = OnPicked).Run());
        Bind(m_changeFrameButton, "changeFrameButton",
            () => new WindowTask<FramesWindow>(window => window.AfterPickAction = OnPicked).Run());
        Bind(m_changeNameButton, "profile_change_name",
            () => WindowStack.Create().Push<ChangeNameWindow>(window => window.OnChanged = NotifyOpener));
        Bind(m_changeTitleButton, "profile_change_title",
            () => WindowStack.Create().Push<ChangeTitleWindow>(window => window.OnChanged = NotifyOpener));
        m_copyIdToClipBoardButton.OnAction = () =>
        {
            // Copies the id as Figures.Id writes it, the same form the window shows.
            SetClipboard(Figures.Id(ClientId));
            Notice.Confirm("PlayerProfileWindow_idCopied");
        };
        m_changeProfileButton.OnAction = GatelineController.SwitchAccount;
        m_changeFleetButton.OnAction = ChangeFleet;
        m_clanButton.OnAction = () => LobbyWindow.SwitchToMode(LobbySlotType.Clans);
        // Nothing is sent until the question is accepted.
        m_addFriendButton.OnAction = () => ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
        {
            dialog.MessageKey = "PlayerProfileWindow_AddFriendConf";
            dialog.OnAcceptClick = () => DelegateTask.Run(FriendActions.Invite(ClientId));
        });
        m_fightButton.OnAction = Fight;
    }

    /// <summary>
    /// Replaces whatever action the button had. The report goes out first, so it is made even when
    /// the action closes the window.
    /// </summary>
    private static void Bind(UIButton2 button, string action, Action act) => button.OnAction = () =>
    {
        EventManager.SendNewPlayerAction(action);
        act();
    };

    private static void ChangeFleet()
    {
        WindowStack.Create().Push<DeckWindow>(window => window.InitPlayerProfileDefenseSet());
        // Marked as soon as the window is asked for, whether or not the fleet is then changed.
        Me.ProfileBattleState.MarkDefenseFleetAsDirty();
    }

    [Sample]
    private static void Own(PlayerProfileWindow window)
    {
        window.ClientId = PlayerSession.ClientId;
        // Without a sample, RequestPlayerInfo takes the path of the own profile.
        window.m_sampleInfo = null;
    }

    [Sample]
    private static void Stranger(PlayerProfileWindow window)
    {
        PlayerInfo player = SamplePeople.Get(3);
        window.ClientId = player.ClientId;
        // Built on the player's own data, so whatever is not set here, such as the fleet, is still
        // filled. The foreign ClientId makes the window show its guest layout, and the sample
        // spares it the server.
        window.m_sampleInfo = new PlayerProfileInfo(Me)
        {
            ClientId = player.ClientId, Name = player.Name, Level = player.Level, AvatarData = player.AvatarData,
                FrameData = player.FrameData,
            TitleId = PlayerTitleStorage.Instance.Items.First().Id, ClanInfo = new ClanDescriptionBase
                { ClanId = 7, Name = "Lamp Wardens", CachedMemberCount = 12 },
        };
    }

    private void NotifyOpener() => OnNameOrAvatarChanged?.Invoke();

    /// <summary>
    /// For the own profile the request is answered within the call, so the new look is already
    /// drawn when UpdateContent sets the tab again.
    /// </summary>
    private void OnPicked()
    {
        NotifyOpener();
        RequestPlayerInfo();
        UpdateContent();
    }

    /// <summary>Nobody can be asked or fought before it is known who he is.</summary>
    private void ShowGuestButtons()
    {
        // While the friend list is unknown the comparison gives false, and the player is treated
        // as no friend.
        bool isFriend = FriendListObserverTask.Data?.IsFriend(ClientId) == true;
        m_addFriendButton.isEnabled = m_playerInfo is not null && !isFriend && !Me.Blacklist.Contains(ClientId);
        m_addFriendButton.SetLabelTextById(isFriend ? "PlayerProfileWindow_Friend" : "PlayerProfileWindow_AddFriend");
        m_fightButton.isEnabled = m_playerInfo is not null;
    }

    private void Fight()
    {
        if (m_playerInfo is not { } opponent)
            return;

        // True from Clear until a fleet with at least one ship is shown, so a fight needs a known
        // fleet.
        if (m_isEmptyDefenceFleet)
        {
            Notice.Queue("PlayerProfileWindow_FightError");

            // He may have left a fleet here since.
            RequestPlayerInfo();
            return;
        }

        // The deck window is not told whom it is for, so the opponent has to be set before it
        // opens.
        Me.ProfileBattleState.SetupOpponent(opponent);
        WindowStack.Create().Push<DeckWindow>(window => window.InitPlayerProfilerDefenseBattle());
    }
}
