/*
 * Fills the current player's mailbox with invented mail, so that the mail screens have something
 * to show. Fill builds one mail after another from sample rewards, store slots and a made-up
 * sender, then gives each its read state, time and id by its position. FillThread builds a
 * conversation between the player and the same stranger instead. Both replace
 * PlayerData.Current.Mail as a whole, so whichever runs last decides what the mailbox holds.
 */
namespace Game.UI;

/// <summary>A mailbox with a mail of each kind, for the samples of the mail windows.</summary>
public static class SampleMail
{
    /// <summary>
    /// The client id of the other side in both mailboxes. FillThread also returns it, so that its
    /// caller can name the conversation.
    /// </summary>
    private const int STRANGER = 4711;
    /// <summary>
    /// 5400 seconds put 90 minutes between one mail and the next.
    /// </summary>
    private const int SECONDS_BETWEEN = 5400;

    /// <summary>
    /// The returned list lets a caller pick a mail by its type, as the samples of MailWindow do
    /// with Last.
    /// </summary>
    public static List<MailDataBase> Fill()
    {
        // At least two packs are needed here, because goods[1] is read below; with fewer, building
        // the mails throws.
        List<SecureItemPack> goods = [.. SampleBattles.Rewards().Select(pack => new SecureItemPack(pack))];
        // The name holds an unclosed [b], which puts markup inside a player's name wherever a mail
        // shows it.
        var sender = new PlayerInfo { ClientId = STRANGER, Name = "Marlow [b]Quill" };
        // First throws if the store has no slot of this type, and the next line does the same for
        // subscriptions.
        IAPStoreRegularSlot slot = GeneralData.Current.IAPStore.Slots.First(slot => slot.SlotType == IAPStoreSlotType.Normal);
        IAPStoreRegularSlot subscription = GeneralData.Current.IAPStore.Slots.First(slot => slot.SlotType == IAPStoreSlotType.Subscription);
        var heavyIce = new ItemPack(CurrencyStorage.GetResourceId(CurrencyType.Tritium), 120);
        List<MailDataBase> mails =
        [
            new RemotePurchaseRewardMessage(slot.SlotId),
            new PurchaseNotificationMessage { Context = slot.GetPurchaseContext() },
            new FriendInviteMessage(sender),
            new GiftMessage(sender, goods[0]),
            new ArenaRewardMessage(goods, 12),
            new PlayerMessage { SenderId = STRANGER, SenderName = sender.Name,
                Message = "Your escorts hold the line well. Shall we try the titan together tonight?" },
            new GenericMessage
            {
                From = new(TextStorage.GetText("MailWindow_FromTallow")),
                Subject = new("Thirty days of gold"),
                Content = new("The harbour office has miscounted again, %name%. This time it is to your advantage."),
                Items = [.. goods.Take(2)],
                SubscriptionItem = goods[1],
                SubscriptionDays = 30,
            },
            new TextMessage
            {
                From = new(TextStorage.GetText("MailWindow_FromTallow")),
                Subject = new("For captain %name%"),
                Content = new("Your number is %uid%. Keep it, %name%."),
            },
            new GotBlueprintsMessage([goods[^1]], sender.Name),
            new TitanRewardMessage(goods, 3) { HasClaimed = true },
            new EventRewardMessage(goods, 5, isClan: false),
            new ClanWarRewardMessage(goods, 2),
            new MineLostMessage(EpisodeStorage.Instance.Items[0].Id, heavyIce),
            new PurchaseNotificationMessage { Context = subscription.GetPurchaseContext() },
        ];
        foreach ((int index, MailDataBase mail) in mails.Index())
        {
            // Positions 0 to 4 stay unread and the rest count as read, so both states occur.
            mail.IsRead = index > 4;
            // The first mail is dated now and each later one 90 minutes earlier: the fourteenth,
            // at index 13, lies 70200 seconds or 19.5 hours back. As the unread ones also come
            // first, MailWindow's sorting keeps the order written above.
            mail.PostTime = TimeManager.CurrentTimeGMT0 - index * SECONDS_BETWEEN;
            mail.GenerateId();
        }

        return PlayerData.Current.Mail = mails;
    }

    /// <summary>Some letters to and from a stranger.</summary>
    /// <returns>His client id.</returns>
    public static int FillThread()
    {
        string[] letters =
        [
            "Your escorts hold the line well. Shall we try the titan together tonight?",
            "Gladly. I bring two guards and a repair ship.",
            "Then I need something that shoots. [b]Everything[/b] in my hangar heals, shields or sings. The last captain who flew with me "
                + "said that he had never lost so slowly.",
            "See you at the gate.",
        ];
        // Even positions come from the stranger and odd ones from the player, whose own letters
        // carry no sender name. Unlike in Fill, the oldest comes first: with four letters, the
        // first is 4 * 5400 seconds or six hours old and the last 90 minutes.
        PlayerData.Current.Mail =
        [
            .. letters.Index().Select(letter => new PlayerMessage
            {
                Id = $"letter-{letter.Index}",
                SenderId = letter.Index % 2 == 0 ? STRANGER : PlayerSession.ClientId,
                ReceiverId = letter.Index % 2 == 0 ? PlayerSession.ClientId : STRANGER,
                SenderName = letter.Index % 2 == 0 ? "Marlow Quill" : "",
                Message = letter.Item,
                PostTime = TimeManager.CurrentTimeGMT0 - (letters.Length - letter.Index) * SECONDS_BETWEEN,
            }),
        ];
        return STRANGER;
    }
}
