/*
 * Draws one friend in a row of the list and turns its buttons into actions on him. SetContent
 * remembers the friend and fills the row; the handlers are bound once in OnInit and look up that
 * friend when pressed. Removals and gifts go to the FriendList above the row, which sends the
 * requests.
 */
namespace Game.UI;

/// <summary>A friend, and what can be done for him.</summary>
public sealed class FriendListNode : ScrollableListNode<FriendListItem>
{
    [Serialize] private UILabel m_name = null!, m_level = null!, m_onlineStatus = null!, m_giftCount = null!;
    [Serialize] private Sprite m_avatar = null!, m_avatarFrame = null!;
    [Serialize] private SceneObject m_online = null!;
    [Serialize] private UIButton2 m_removeButton = null!, m_giftButton = null!, m_valentineGiftButton = null!, m_messageButton = null!;

    /// <summary>
    /// The friend that the row shows now. It changes when the row is given other data, and while it
    /// is null the buttons do nothing.
    /// </summary>
    private FriendInfo? m_friend;

    /// <summary>An error says what was missing, since the list may change under its rows.</summary>
    public override void SetContent(FriendListItem data)
    {
        try
        {
            // The friend is stored before anything is drawn, so the buttons already mean him even
            // if drawing fails.
            Show(m_friend = data.Data);
        }
        catch (Exception exception)
        {
            throw new InvalidOperationException(
                $"friendsData is null: {FriendListObserverTask.Data is null}, dataIsNull: {data is null}, {exception.Message}", exception);
        }
    }

    protected override void OnInit()
    {
        Bind(m_removeButton, "friends_remove", friend => FriendActions.Confirm(
            "FriendWindow_RemoveConf", friend.FormattedName, () => this.InParents<FriendList>()?.RemoveFriend(friend.ClientId)));
        Bind(m_giftButton, "friends_gift", SendGift);
        Bind(m_valentineGiftButton, "friends_valentines_gift", SendGift);
        Bind(m_messageButton, "friends_message", friend =>
            WindowStack.Instance?.Push<MailThreadWindow>(window => window.ClientId = friend.ClientId));
    }

    private void Show(FriendInfo friend)
    {
        m_name.text = friend.FormattedName;
        UIHelper.AddGMMenuTooltip(this, m_name, m_avatar, friend);
        Avatars.SetAvatar(m_avatar, m_avatarFrame, friend);
        m_level.SetTextById("FriendWindow_Level", friend.Level);

        bool isOnline = PlayerHelper.IsOnline(friend);
        m_online.SetActive(isOnline);
        m_onlineStatus.text = isOnline
            ? TextStorage.GetText("ClanMemberList_Online")
            : TextStorage.GetText("ClanMemberList_LastOnline", PlayerHelper.GetLastOnlineLabel(friend));

        m_messageButton.obj.SetActive(PlayerSession.Config.FriendMailEnabled);
        bool isValentinesDay = GameplayEvents.HasEventsWithActivity(EventActivity.ValentinesDayLegacy);
        // One of the two gift buttons is shown, depending on the event. Both send the same gift,
        // so both are enabled by the same test.
        m_giftButton.obj.SetActive(!isValentinesDay);
        m_valentineGiftButton.obj.SetActive(isValentinesDay);
        // The comparison with true turns missing data into a disabled button.
        m_giftButton.isEnabled = m_valentineGiftButton.isEnabled = FriendListObserverTask.Data?.CanSendGift(friend.ClientId) == true;
        m_giftCount.text = Figures.Grouped(GeneralData.Current.InviteRewards.StaminaGiftValue);
    }

    /// <summary>
    /// Reads the friend at the press, not at binding, since the row can be given another. The act
    /// then keeps that friend: a removal confirmed later still concerns the one whose button was
    /// pressed.
    /// </summary>
    private void Bind(UIButton2 button, string action, Action<FriendInfo> act) => button.OnAction = () =>
    {
        if (m_friend is not { } friend)
            return;

        // Reported before the act, so a removal counts even when the player then declines it.
        EventManager.SendNewPlayerAction(action);
        act(friend);
    };

    private void SendGift(FriendInfo friend) => this.InParents<FriendList>()?.SendGift(friend.ClientId);
}
