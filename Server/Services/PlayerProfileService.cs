using System.Globalization;

namespace Server;

/// <summary>The profiles of other players.</summary>
[WithoutRecord]
public sealed class PlayerProfileService : Service
{
    private const int BYTES_OF_PURCHASE = 12;

    public Reply<PlayerProfileInfo> GetPlayerInfo(int playerId) => State.Population.Find(playerId) is { } player ? player.Profile : NO_DATA;

    public Reply<PlayerProfileStats> GetPlayerProfileStatistics(int playerId) =>
        State.Population.Find(playerId) is { } player ? player.Statistics : NO_DATA;

    /// <summary>An empty history would tell the game that something is wrong.</summary>
    public ServerResponseCodes RequestPurchaseHistory()
    {
        Dictionary<long, int> history = [];
        foreach (RemotePurchaseCompletedMessage purchase in State.Inbox.Filed<RemotePurchaseCompletedMessage>(Caller.ClientId))
        {
            if (int.TryParse(purchase.Price, CultureInfo.InvariantCulture, out int price))
                history[purchase.PostTime] = history.GetValueOrDefault(purchase.PostTime) + price;
        }

        // What was bought elsewhere is known as a sum only.
        if (history.Count == 0 && OwnRecord?.Summary is { TotalPayment: > 0 } player)
            history[player.LastPurchaseTs] = player.TotalPayment;
        if (history.Count == 0)
            return NO_DATA;

        // The inbox keeps each answer until the game has saved it.
        if (!State.Get<DailyBudget>().TryTake(Caller.ClientId, DailyBudget.ROW + history.Count * BYTES_OF_PURCHASE))
            return REFUSED;

        State.Inbox.Append(InboxStream.Of(Caller.ClientId), new PurchaseHistoryMessage { History = history });
        return OK;
    }
}
