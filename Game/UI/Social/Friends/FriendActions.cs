namespace Game.UI;

/// <summary>What the player can ask of the server about another, with the answers told in message windows.</summary>
public static class FriendActions
{
    /// <summary>Asks somebody to be friends.</summary>
    public static IEnumerator Invite(int clientId) => Send(new SendFriendRequestTask(clientId), "ClanWindowRequestSent");

    /// <summary>
    /// Waits for the answer behind a spinner. Then the friend list is asked for again: it has changed, or had before.
    /// </summary>
    /// <param name="request">What to send.</param>
    /// <param name="successKey">Null says nothing.</param>
    public static IEnumerator Send(RemoteCallRequestTask request, string? successKey = null)
    {
        yield return new SpinnerTask(request);
        FriendListObserverTask.ForceUpdate();
        if ((request.IsSuccess ? successKey : "Common_RequestFailed") is { } key)
            Notice.Queue(key);
    }

    /// <summary>Sends a gift, and has the window show who can still get one.</summary>
    public static IEnumerator SendGift(RemoteCallRequestTask gift, Action redraw)
    {
        yield return new SpinnerTask(gift);
        if (gift.IsSuccess)
            GameCore.Instance?.Session?.InboxManager.ForceSync();
        else
            Notice.Queue("send_gift_error");
        redraw();
    }

    /// <summary>Asks the player first. The name comes ready for a label.</summary>
    public static void Confirm(string key, string? name, Action onAccept) =>
        ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
        {
            dialog.MessageKey = key;
            dialog.OnAcceptClick = onAccept;
            dialog.SetParams(name ?? "");
        });
}
