/*
 * Plays through whole exchanges between the game and its server: friends, gifts and letters, promo
 * codes, linked accounts and inbox records. Tests move the server's clock or tell it to spoil an
 * answer through control commands, then wait until the game shows the effect. Requests that must
 * succeed go through one helper that asserts it; those expected to fail are run by hand. Where a
 * restart follows, the player's data is committed first.
 */
using Server;

namespace Tests;

/// <summary>The whole game with its server: what a simulated friend does, and a promo code.</summary>
public sealed class SocialGameTests : GameTest
{
    private const int FRIEND = Population.FIRST_ID + 3;

    [Test]
    public void AFriendAcceptsReturnsAGiftAndAnswersALetter()
    {
        Do(new SendFriendRequestTask(FRIEND));
        Pass(60);
        // The list may not have loaded yet, hence the null check.
        Until(() => FriendListObserverTask.Data?.IsFriend(FRIEND) == true);

        Do(new SendGiftRequest(FRIEND));
        Assert.That(FriendListObserverTask.Data!.CanSendGift(FRIEND), Is.False);
        InboxManager.SendMessage(new PlayerMessage { ReceiverId = FRIEND, Message = "hello" });
        // An empty buffer means that the letter has left the client, so the clock may move on.
        Until(() => InboxManager.buffer.Count == 0);
        Pass(3600);
        // The thread holds two letters, the player's own and the reply.
        Until(() => MailHelper.GetThreadCount(FRIEND) == 2 && Me.Mail.OfType<GiftMessage>().Any());

        // The restart reads the player back from the server, so all changes must be stored and the
        // locks released before it.
        DataSync.CommitAll();
        Until(() => !DataSync.IsAnyLock);
        Restart();
        // Marks the end of the inbox. Once this message has arrived, those before it have been
        // read too, so the counts below would show a letter or gift that came twice.
        State.Inbox.Append(InboxStream.Of(PlayerSession.ClientId), new TextMessage { Id = "last" });
        Until(() => Me.Mail.Exists(mail => mail.Id == "last"));
        Assert.That((MailHelper.GetThreadCount(FRIEND), Me.Mail.OfType<GiftMessage>().Count()), Is.EqualTo((2, 1)));
    }

    [Test]
    public void ACodePaysOnceAndTheNextHasToWait()
    {
        // The forced code meets only the first attempt; the same promo code gets through on the
        // next one.
        Server.Control($"code RedeemCode {(int)ServerResponseCodes.HostUnreachable}");
        var unanswered = new RedeemPromoCodeRequestTask("EMBERWAKE");
        unanswered.Run();
        Until(() => unanswered.HasFinished);
        Assert.That((unanswered.ServerResponse, RedeemPromoCodeRequestTask.NextRequestAvailable),
            Is.EqualTo((ServerResponseCodes.NoData, true)), "without an answer there is nothing to wait for");

        var first = new RedeemPromoCodeRequestTask("EMBERWAKE");
        Do(first);
        Assert.That((first.ServerResponse, RedeemPromoCodeRequestTask.NextRequestAvailable), Is.EqualTo((ServerResponseCodes.OK, false)));
        // The reward comes by mail and not with the answer, so it needs a wait of its own.
        Until(() => Me.Mail.OfType<GenericMessage>().Any(mail => mail.Items!.Exists(pack => pack.Id == CurrencyStorage.Const.StaminaId)));

        Until(() => RedeemPromoCodeRequestTask.NextRequestAvailable);
        var second = new RedeemPromoCodeRequestTask("EMBERWAKE");
        // Run by hand, since Do asserts success and this request must be refused.
        second.Run();
        Until(() => second.HasFinished);
        Assert.That((second.IsSuccess, second.ServerResponse), Is.EqualTo((false, ServerResponseCodes.PromoCodeAlreadyRedeemed)));

        // Do proves only that the question was answered; Exists holds the answer.
        var taken = new PlayerWithNameExistsRequestTask("wren halloway");
        Do(taken);
        Assert.That(taken.Exists);
    }

    [Test]
    public void APersonalCodeIsDoneAlsoAfterALostAnswer()
    {
        const string CODE = "ABCD-EFGH";
        Me.CyberpunkEvent.PersonalCyberpunkCode = CODE;
        // The server has to know the personal code before it is redeemed, so the player's data
        // goes first.
        DataSync.CommitAll();
        Until(() => !DataSync.IsAnyLock);
        Server.Control("lose RedeemCode");
        WindowStack.Instance!.Push<PromoCodeWindow>();
        Settle();
        // The first round loses its answer, and the second sends a code that the server has
        // already handled. Both end in a message window.
        for (int call = 0; call < 2; call++)
        {
            UI.GetWindow<PromoCodeWindow>().InChildren<TextInput>()!.value = CODE;
            Play("""
                click PromoCodeWindow.m_redeemButton
                wait MessageWindow 30
                click MessageWindow.m_button
                gone MessageWindow 30
                """);
        }

        // Beside the one that greets every newcomer.
        Until(() => Me.Mail.OfType<GenericMessage>().Count(mail => mail.HasRewards) == 2);
        // Two rounds have paid one reward, and the event counts as done.
        Assert.That(Me.CyberpunkEvent.IsCodeRedeemed);
    }

    [Test]
    public void APlatformAccountBringsBackTheProfileThatOwnsIt()
    {
        Connect();
        string account = Ask<SocialAggregator>(SocialServiceProxy.RemoteInstance.GetSocialData).Result!.platformId!;
        using BareClient other = new BareClient(Server.Address).LogIn("B");
        other.Call("DataSyncService/CommitPlayerData", Rududa.Serialize(new PlayerData { Name = "Wren", Level = 7 }));
        // Moves the account away from the game's own profile, which is what makes the next Connect
        // end in a conflict.
        Assert.That(other.Call("SocialService/AttachSystemNetwork", account, "", true).Code, Is.EqualTo(ServerResponseCodes.OK));

        Connect();
        Play("click SystemNetworkConflictWindow.m_otherProfile.m_selectButton");
        Play("click DialogWindow.m_buttonAccept");
        Until(() => PlayerSession.ClientId == other.ClientId && DataSync.IsInit && GameStateTransitionTask.Started == 0);

        Assert.That((Me.Name, Me.Level), Is.EqualTo(("Wren", 7)));
    }

    [Test]
    public void LinkingAnAccountKeepsTheNameThatThePlayerHasChosen()
    {
        // After a change of accounts the platform suggests the name that the player has there.
        SocialNetworkUserData.SocialService_PlayerName = Me.Name;
        // The suggested name is still the former one, so taking it over while connecting would
        // undo this change.
        UI.GetWindow<ChangeNameWindow>().ChangeName("Wren");
        Assert.That((Connect().IsSuccess, Me.Name), Is.EqualTo((true, "Wren")));
    }

    [Test]
    public void EveryKindOfRecordTakesEffect()
    {
        foreach (string kind in SampleRecords.Kinds)
            Server.Control($"mail {kind}");
        // Read after all records were sent, so it is the number of the last one.
        int last = State.Inbox.HeadOf(InboxStream.Of(PlayerSession.ClientId));

        Until(() => Me.InboxCounter >= last);

        // A record that fails is logged and passed over: the counter has reached the end in spite
        // of it.
        Assert.That(TakeLogged(LogKind.Error).Where(text => text.Contains("has failed")), Has.One.Contains("ClanRewardMessage"));
    }

    private static ConnectSystemNetworkTask Connect()
    {
        var connect = new ConnectSystemNetworkTask();
        connect.Run();
        Until(() => connect.HasFinished);
        return connect;
    }

    private static void Do(RequestTask request)
    {
        request.Run();
        Until(() => request.HasFinished);
        Assert.That(request.IsSuccess);
    }

    /// <summary>
    /// The game would not notice the jump of the server's clock by itself at once, so the inbox is
    /// fetched right after it. Needs a running session.
    /// </summary>
    private void Pass(int seconds)
    {
        Server.Control($"clock +{seconds}");
        GameCore.Instance!.Session!.InboxManager.ForceSync();
    }
}
