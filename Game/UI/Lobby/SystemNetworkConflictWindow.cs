/*
 * Shows the present profile beside the one a platform account belongs to, and lets the player
 * choose between them. The caller sets OtherProfile, NetworkId and NetworkName, and OnFill hands
 * each profile to its widget. A widget only reports the click; the window then asks for
 * confirmation in a dialog, and RunAndLeave starts the matching task and closes. Keeping the
 * present profile attaches the account to it by force, while taking the other one restores that
 * profile by its network id.
 */
namespace Game.UI;

/// <summary>
/// Asks which of two profiles to go on with, when the player links a platform account that belongs to another one.
/// Going back signs out of that account.
/// </summary>
public sealed class SystemNetworkConflictWindow : Window
{
    [Serialize] private SystemNetworkConflictPlayerWidget m_currentProfile = null!, m_otherProfile = null!;

    /// <summary>The profile that the platform account belongs to.</summary>
    public PlayerInfo? OtherProfile { get; set; }

    /// <summary>
    /// Needed for restoring the other profile, whereas the name below only appears in the question
    /// about keeping the present one.
    /// </summary>
    public string? NetworkId { get; set; }
    public string? NetworkName { get; set; }

    protected override void OnInit()
    {
        m_currentProfile.OnSelectClick = KeepCurrentProfile;
        m_otherProfile.OnSelectClick = TakeOtherProfile;
        BindInputEvent(InputEvent.ButtonBack, () =>
        {
            // Signing out comes before closing. Where the platform has no plugin, the window just
            // closes.
            SocialPluginBase.GetPluginBySocialType(SocialPluginBase.GetSocialTypeByCurrentPlatform(), isAutoLogin: true)?.Logout();
            Close();
        });
    }

    protected override void OnFill()
    {
        PlayerData player = PlayerData.Current;
        // The present player has no ready PlayerInfo here, so one is put together from his data.
        // The id comes from the session and is 0 without one.
        m_currentProfile.SetContent(new PlayerInfo
        {
            ClientId = GameCore.Instance?.Session?.ClientId ?? 0,
            Name = player.Name,
            AvatarData = player.AvatarData,
            FrameData = player.FrameData,
            Level = player.Level,
            VipLevel = player.VIPLevel,
        });
        // Without another profile its widget is hidden and keeps its old content, so only the
        // present one can be chosen.
        m_otherProfile.obj.SetActive(OtherProfile is not null);
        if (OtherProfile is not null)
            m_otherProfile.SetContent(OtherProfile);
    }

    /// <summary>
    /// Doesn't look at how the task ends: the window closes once the task has been started, and the
    /// choice can't be made a second time from here.
    /// </summary>
    private void RunAndLeave(ITask task)
    {
        new SpinnerTask(task).Run();
        Close();
    }

    private void KeepCurrentProfile() => ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
    {
        dialog.MessageKey = "SystemNetworkConflictWindow_PreferLocalProfileMsg";
        dialog.SetParams(Names.GetMessageFormatted(NetworkName));
        // Nothing is attached until the player accepts. ForceAttach is what sets this apart from
        // the ordinary linking of an account.
        dialog.OnAcceptClick = () => RunAndLeave(new ConnectSystemNetworkTask { ForceAttach = true });
    });

    private void TakeOtherProfile() => ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
    {
        dialog.MessageKey = "SystemNetworkConflictWindow_PreferOtherProfileMsg";
        // Both values are read on acceptance, not when the dialog is opened. A missing id is
        // passed on as an empty string or 0.
        dialog.OnAcceptClick = () => RunAndLeave(new RegisterProfileRestoreByNetworkId(NetworkId ?? "", OtherProfile?.ClientId ?? 0));
    });

    /// <summary>
    /// Fills the window with invented values for a sample, without any real account.
    /// </summary>
    [Sample]
    private static void Typical(SystemNetworkConflictWindow window)
    {
        window.OtherProfile = new PlayerInfo { ClientId = 471, Name = "Ossel", Level = 34, VipLevel = 3 };
        window.NetworkId = "sample";
        window.NetworkName = "Ossel of the Long Wick";
    }
}

/// <summary>One of the two profiles, with the button that chooses it.</summary>
public sealed class SystemNetworkConflictPlayerWidget : Form
{
    [Serialize] private Sprite m_avatar = null!, m_avatarFrame = null!;
    [Serialize] private UILabel m_name = null!, m_id = null!, m_level = null!, m_vipLevel = null!;
    [Serialize] private UIButton2 m_selectButton = null!;

    public PlayerInfo? PlayerInfo { get; private set; }
    public Action? OnSelectClick { get; set; }

    /// <summary>
    /// May be called again with another profile, as it overwrites everything shown. The profile is
    /// kept in PlayerInfo as well, for whoever holds the widget.
    /// </summary>
    public void SetContent(PlayerInfo playerInfo)
    {
        PlayerInfo = playerInfo;
        Avatars.SetAvatar(m_avatar, m_avatarFrame, playerInfo);
        m_name.text = playerInfo.FormattedName;
        m_id.SetTextById("SystemNetworkConflictWindow_Id", Figures.Id(playerInfo.ClientId));
        m_level.SetTextById("SystemNetworkConflictWindow_Level", playerInfo.Level);
        m_vipLevel.SetTextById("SystemNetworkConflictWindow_Vip", playerInfo.VipLevel);
    }

    /// <summary>
    /// The handler is looked up at the click, so it may be set before or after this runs. Without
    /// one, a click does nothing.
    /// </summary>
    protected override void OnInit() => m_selectButton.OnAction = () => OnSelectClick?.Invoke();
}
