namespace Game.Economy;

/// <summary>Every real-money payment of the player, for conditions that ask how much he spends.</summary>
public sealed class IAPTransactionHistory
{
    /// <summary>The amount of each payment, negative for refunds, by its second in UTC. A second holds one payment.</summary>
    [Member(1), Key("transaction_history")] public Dictionary<long, int> TransactionDateByPrice { get; set; } = [];

    /// <summary>The server's own history has been taken over, or there was none.</summary>
    [Member(2), Key("transaction_history_received")] public bool TransactionHistoryReceived { get; set; }

    /// <summary>When each product was bought or refunded.</summary>
    [Member(3), Key("transaction_dates_by_srv_product_id")]
    public Dictionary<int, List<int>> TransactionDatesByServerProductID { get; set; } = [];

    /// <summary>Asks for the payments that the server knows, once for each player. They arrive through the inbox.</summary>
    public void Initialize()
    {
        if (TransactionHistoryReceived)
            return;

        if (PlayerData.Current.PurchaseCount > 0)
            PlayerProfileServiceProxy.RemoteInstance.RequestPurchaseHistory(RequestResponse);
        else
            TransactionHistoryReceived = true;
    }

    public void RequestResponse(ServerResponseCodes code)
    {
        if (code != ServerResponseCodes.OK)
            ReportError($"Wrong response for RequestPurchaseHistory : {code}");
    }

    public void LoadHistory(PurchaseHistoryMessage message)
    {
        if (TransactionHistoryReceived)
        {
            EventManager.SendPurchaseHistoryLoadingError("Trying to load history that already received");
            return;
        }

        if (message.History is not { Count: > 0 } history)
        {
            ReportError("Something wrong, user purchase history is empty, " +
                $"but purchase count is {PlayerData.Current.PurchaseCount} that impossible");
            return;
        }

        TransactionHistoryReceived = true;
        TransactionDateByPrice = new(history);
        EventManager.SendPurchaseHistoryLoadingDone(GetSumForPastDays(60, TimeManager.CurrentDateTimeGMT0), history.Count);
    }

    /// <summary>Books a payment under the next second that holds none.</summary>
    public void AddTransaction(int value)
    {
        long second = TimeManager.CurrentTimeGMT0;
        while (TransactionDateByPrice.ContainsKey(second))
            second++;
        TransactionDateByPrice.Add(second, value);
    }

    public void RegisterTransactionDate(int serverProductID)
    {
        if (!TransactionDatesByServerProductID.TryGetValue(serverProductID, out List<int>? dates))
            TransactionDatesByServerProductID.Add(serverProductID, dates = []);
        dates.Add(TimeManager.CurrentTimeGMT0);
    }

    public int GetSumForPastDays(int days, DateTime currentTimeGmt0)
    {
        long start = GetStart(days, currentTimeGmt0);
        return Sum(TransactionDateByPrice.Where(payment => payment.Key > start));
    }

    /// <summary>The amount that was paid most often, the smallest of several; 0 without a payment.</summary>
    public int GetAverageModeForPastDays(int days, DateTime currentTimeGmt0)
    {
        long start = GetStart(days, currentTimeGmt0);
        return TransactionDateByPrice.Where(payment => payment.Key >= start)
            .GroupBy(payment => payment.Value)
            .OrderByDescending(amount => amount.Count())
            .ThenBy(amount => amount.Key)
            .FirstOrDefault()?.Key ?? 0;
    }

    public int GetTotalPayment() => Sum(TransactionDateByPrice);

    private static long GetStart(int days, DateTime now) =>
        TimeConverter.ConvertDateTimeToUnixTime(now) - (long)days * DailyTimeLimit.SECONDS_IN_DAY;

    private static int Sum(IEnumerable<KeyValuePair<long, int>> payments) =>
        int.CreateSaturating(payments.Sum(payment => (long)payment.Value));

    private static void ReportError(string error)
    {
        EventManager.SendPurchaseHistoryLoadingError(error);
        KzLog.Error(error);
    }
}
