namespace Game.UI;

/// <summary>
/// The one way to take what a mail brings, for its row and for the reader. A mail that was claimed before is deleted by it.
/// </summary>
public static class MailClaim
{
    /// <returns>Whether the goods are the player's since this call.</returns>
    public static bool Take(MailDataBase mail)
    {
        PlayerData player = PlayerData.Current;
        if (!player.Mail.Contains(mail))
            return false;

        bool wasClaimed = mail.HasClaimed;
        ShipCollectedWindow.ObserveShipCollection(() => Process(mail, player));

        // Goods and mark are saved together, so a crash can neither lose nor double them.
        DataSync.CommitAll();
        return !wasClaimed && (mail.HasClaimed || !player.Mail.Contains(mail));
    }

    private static void Process(MailDataBase mail, PlayerData player)
    {
        switch (mail)
        {
            case GiftMessage gift when player.RemoveMail(gift.GenerateId()):
                Receive(gift, player);
                break;
            case GiftMessage:
                break;
            case RewardMessageBase reward:
                reward.Accept();
                break;
            case PurchaseNotificationMessage purchase when purchase.Process():
                purchase.Context?.Complete();
                break;
            case PurchaseNotificationMessage:
                break;
            default:
                mail.Process();
                break;
        }
    }

    private static void Receive(GiftMessage gift, PlayerData player)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        player.Inventory.AddRange(gift.Items);
        GameEventManager.SendEvent(new GiftFromPlayerReceivedEvent(
            gift.Items ?? [], gift.FromClanMember ? ReceiveSourceEnum.FromClanMember : ReceiveSourceEnum.FromFriend));
        if (!gift.IsValentine || !GameplayEvents.HasEventsWithActivity(EventActivity.ValentinesDayLegacy))
            return;

        player.ValentineEvent.ValentinesGot++;
        PlayerSession.Leaderboards?.IncrementScore(LeaderboardType.ValentinesGot, 0, useShortCheckCycle: true, toAdd: 1);
    }
}
