namespace Game.Net;

/// <summary>Redeems a promo code. After each answer the player has to wait before he may try another.</summary>
public sealed class RedeemPromoCodeRequestTask(string promoCode) : SimpleRequestTask
{
    /// <summary>In seconds of the server's clock.</summary>
    public static int NextRequestAvailableIn { get; set; }

    public static bool NextRequestAvailable => TimeManager.CurrentTimeGMT0 > NextRequestAvailableIn;

    public string PromoCode { get; } = promoCode;

    /// <summary>The verdict on the code.</summary>
    public ServerResponseCodes ServerResponse { get; private set; } = ServerResponseCodes.NoData;

    /// <summary>What the server has to say about it, if anything.</summary>
    public LocalizedString? ServerMessage { get; private set; }

    protected override void Request() => PromoServiceProxy.RemoteInstance.RedeemCode(PromoCode, (answer, _) =>
    {
        if (answer != null)
        {
            NextRequestAvailableIn = TimeManager.CurrentTimeGMT0 + PlayerSession.Config.PromoCodeRedeemCooldown;
            ServerResponse = answer.ServerResponseCode;
            ServerMessage = answer.PromoMessage;
        }

        FinishRequest(ServerResponse == ServerResponseCodes.OK ? RequestTaskResult.Success : RequestTaskResult.Failure);
    });
}
