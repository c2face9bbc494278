namespace Game.Net;

/// <summary>Keeps the list of friends up to date: asks once, and again whenever something may have changed it.</summary>
public sealed class FriendListObserverTask : ObserverTask<FriendListObserverTask, GetFriendListRequest, ClientFriendList>
{
    public static float s_failureDelay = 5;

    /// <summary>A list has arrived.</summary>
    public static Action<GetFriendListRequest>? OnRequestFinished { get; set; }

    protected override float FailureDelay => s_failureDelay;

    /// <summary>Begins to count gifts anew when the player's day is over. To be called before anything that depends on the limit.</summary>
    public static void UpdateGiftTs()
    {
        if (Data is not { } friends || TimeManager.CurrentTime < friends.GiftResetTs)
            return;

        friends.GiftResetTs = TimeConverter.ConvertDateTimeToUnixTime(TimeManager.CurrentDateTime.Date.AddDays(1));
        friends.GiftsSent.Clear();
    }

    protected override GetFriendListRequest CreateRequest(UpdateCause cause) => new();

    protected override bool IsGood(GetFriendListRequest request) => request is { IsSuccess: true, Data: not null };

    protected override ClientFriendList? AnswerOf(GetFriendListRequest request) => request.Data;

    protected override void Keep(GetFriendListRequest request)
    {
        base.Keep(request);
        if (!IsGood(request))
            return;

        RemoveAnsweredRequests(request.Data!);
        Listeners.Tell(OnRequestFinished, request);
    }

    /// <summary>Whoever has become a friend in another way waits for no answer to his letter any more.</summary>
    private static void RemoveAnsweredRequests(ClientFriendList friends)
    {
        PlayerData player = PlayerData.Current;
        List<FriendInviteMessage> answered =
            [.. player.Mail.OfType<FriendInviteMessage>().Where(letter => friends.IsFriend(letter.AskerId))];
        answered.ForEach(letter => player.RemoveMail(letter.GenerateId()));
    }
}
