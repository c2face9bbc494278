// Shell: the server's history, and the sums over past days.
namespace Game.Economy;

/// <summary>Every payment of the player for which the store took real money.</summary>
public sealed class IAPTransactionHistory
{
    /// <summary>The amount of each payment, negative for refunds, by its second in UTC. A second holds one payment.</summary>
    [Member(1), Key("transaction_history")] public Dictionary<long, int> TransactionDateByPrice { get; set; } = [];

    /// <summary>The server's own history has been taken over, or there was none.</summary>
    [Member(2), Key("transaction_history_received")] public bool TransactionHistoryReceived { get; set; }

    /// <summary>When each product was bought or refunded.</summary>
    [Member(3), Key("transaction_dates_by_srv_product_id")]
    public Dictionary<int, List<int>> TransactionDatesByServerProductID { get; set; } = [];

    public void Initialize()
    {
    }

    public int GetSumForPastDays(int days, DateTime currentTimeGmt0) => 0;

    /// <summary>The amount that the player has paid most often.</summary>
    public int GetAverageModeForPastDays(int days, DateTime currentTimeGmt0) => 0;

    public int GetTotalPayment() => TransactionDateByPrice.Values.Sum();
}
