/*
 * Adds to the reader what friend requests and gifts need. A request gets accept and decline
 * buttons, and Answer sends the choice to the server before the mail is claimed. A gift shows its
 * goods and two further buttons, one to return a gift and one to open the friends or the clan.
 * Whether a gift can be returned depends on lists that load separately, so the button is judged
 * again whenever one of those requests completes.
 */
namespace Game.UI;

// What other players send: requests and gifts.
public sealed partial class MailWidgetFull
{
    protected override void SetInviteMessage(FriendInviteMessage mail)
    {
        base.SetInviteMessage(mail);
        m_text.text = "";
        DisableItems();
        SetAction(ACCEPT_BUTTON_KEY, () => DelegateTask.Run(Answer(mail, new AcceptFriendRequestTask(mail.AskerId))));
        // SetContent hides this button for each mail before the kind is known, so it has to be
        // switched on here.
        m_declineButton.obj.SetActive(true);
        m_declineButton.OnAction = () => DelegateTask.Run(Answer(mail, new DeclineFriendRequestTask(mail.AskerId)));
    }

    protected override void SetGiftMessage(GiftMessage mail)
    {
        base.SetGiftMessage(mail);
        m_text.text = "";
        // Comes before SetRewards, since it empties the goods that SetRewards then fills.
        DisableItems();
        SetRewards(mail.Items);
        SetAction(RECEIVE_BUTTON_KEY, () => Claim(mail));
        m_sendGiftButton.obj.SetActive(true);
        UpdateSendGift();
        // The second action undoes the first, so a handler added to one must be added to the
        // other.
        Listen(
            () =>
            {
                FriendListObserverTask.OnRequestComplete += OnFriendList;
                ClanDescriptionObserverTask.OnRequestComplete += OnClan;
            },
            () =>
            {
                FriendListObserverTask.OnRequestComplete -= OnFriendList;
                ClanDescriptionObserverTask.OnRequestComplete -= OnClan;
            });
        m_friendListButton.obj.SetActive(true);
        // OpenFriends chooses its window by the same flag, so label and target must change
        // together.
        m_friendListButton.SetLabelTextById(mail.FromClanMember ? "MailWindow_Clan" : "MailWindow_FriendList");
    }

    /// <summary>
    /// The id in the player data wins over the mail's sender id, which serves only when that data
    /// is missing.
    /// </summary>
    private static int GiverOf(GiftMessage mail) => mail.PlayerInfo?.ClientId ?? mail.SenderId;

    /// <summary>Whoever has left the friends or the clan since gets no gift in return.</summary>
    private static bool CanSendGift(GiftMessage mail)
    {
        // Lists that haven't arrived count as a no: without a clan or friend data the result is
        // false, until OnClan or OnFriendList asks again.
        int giver = GiverOf(mail);
        if (mail.FromClanMember)
            return ClanDescriptionObserverTask.Clan?.MembersIds.Contains(giver) == true && ClanDescriptionObserverTask.CanSendGift(giver);

        FriendListObserverTask.UpdateGiftTs();
        return FriendListObserverTask.Data is { } friends && friends.IsFriend(giver) && friends.CanSendGift(giver);
    }

    private void OnFriendList(GetFriendListRequest request) => UpdateSendGift();

    private void OnClan(GetClanDescriptionRequest request) => UpdateSendGift();

    private void UpdateSendGift()
    {
        if (Mail is GiftMessage gift)
            m_sendGiftButton.isEnabled = CanSendGift(gift);
    }

    /// <summary>The request stays while the server can't be reached; what it refuses is out of date and goes.</summary>
    private IEnumerator Answer(FriendInviteMessage mail, RemoteCallRequestTask answer)
    {
        yield return new SpinnerTask(answer);
        if (!answer.IsSuccess)
            Notice.Queue("Common_RequestFailed");
        // Success and a LogicError both end the matter, so the mail is claimed. After any other
        // failure it stays, with its buttons, for another try.
        if (answer.IsSuccess || answer.ResponseCode == ServerResponseCodes.LogicError)
            Claim(mail);
    }

    private void SendGift()
    {
        EventManager.SendNewPlayerAction("mail_send_gift");
        if (Mail is not GiftMessage gift)
            return;

        int clientId = GiverOf(gift);
        // Once the gift has gone, the view is drawn again so that the button follows the new
        // state, but only if this mail is still the one shown.
        DelegateTask.Run(FriendActions.SendGift(
            gift.FromClanMember ? new SendClanGiftRequest(clientId) : new SendGiftRequest(clientId), () => UpdateMessageView(gift)));
    }

    private void OpenFriends()
    {
        EventManager.SendNewPlayerAction("mail_friends");
        if (Mail is GiftMessage { FromClanMember: true })
            LobbyWindow.CheckLevelAndStart(GameParamsStorage.Player.ClanPlayerLevel, () => WindowStack.Instance?.Push<ClanWindow>());
        else
            StatusPanel.PushPopupWindowTask(new WindowTask<FriendWindow>());
    }
}
