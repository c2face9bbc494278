/*
 * Shows the friends held by FriendListObserverTask as rows, and runs the removals and gifts that
 * the rows ask for. A removal is taken out of the shared data and redraws the whole window, while
 * a gift only refills the active rows.
 */
namespace Game.UI;

public sealed class FriendListItem(FriendInfo friend) : ScrollableItemData<FriendInfo>(friend)
{
    public override object Key => Data.ClientId;
}

/// <summary>The rows of the friends window.</summary>
public sealed class FriendList : ScrollableList<FriendListItem, FriendListNode>
{
    public void UpdateContent()
    {
        FriendListObserverTask.UpdateGiftTs();
        // Data that hasn't arrived gives an empty list, not an error.
        Renew(static () => FriendListObserverTask.Data?.Friends.Select(friend => new FriendListItem(friend)) ?? []);
    }

    public void RemoveFriend(int clientId) => DelegateTask.Run(RemoveRoutine(clientId));

    public void SendGift(int clientId) => DelegateTask.Run(FriendActions.SendGift(new SendGiftRequest(clientId), RedrawRows));

    private IEnumerator RemoveRoutine(int clientId)
    {
        var request = new RemoveFriendTask(clientId);
        yield return new SpinnerTask(request);
        if (!request.IsSuccess)
        {
            Notice.Queue("remove_friend_error");
            yield break;
        }

        // By his id: the row may show somebody else by now.
        FriendListObserverTask.Data?.Friends.RemoveAll(friend => friend.ClientId == clientId);
        // The list may be gone after the wait. The shared data is corrected either way, but only a
        // list that still exists redraws its window.
        if (exists)
            this.InParents<FriendWindow>()?.UpdateContent();
    }

    private void RedrawRows()
    {
        // Comes before the rows are filled, because they ask the same data whether a gift can be
        // sent.
        FriendListObserverTask.UpdateGiftTs();
        foreach (FriendListNode row in activeNodes)
        {
            if (row.linkToData is { } entry)
                row.SetContent(entry.Value);
        }
    }
}
