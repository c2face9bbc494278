/*
 * Describes promo codes from their setup to the answer a player gets. A campaign holds the message
 * and the time limits, and each code points to its campaign by id and records its own redemption.
 * An edit of a campaign travels as a separate record, and the outcome of redeeming a code as a
 * response with a text.
 */
namespace Game.Data;

/// <summary>A set of promo codes and the mail that each of them brings.</summary>
public sealed class PromoCampaign
{
    [Member(1), Key("id")] public int Id { get; set; }
    [Member(2), Key("msg")] public GenericMessage Message { get; set; } = new();
    [Member(3), Key("promo_campaign_type")] public PromoCampaignType CampaignType { get; set; }
    /// <summary>
    /// Computed anew for each object: 365 days after its creation, in Unix seconds. Stored data
    /// that has an end time replaces it.
    /// </summary>
    [Member(4), Key("end_time")] public long EndUnixTime { get; set; } = DateTimeOffset.UtcNow.AddDays(365).ToUnixTimeSeconds();
    [Member(5), Key("limit_by_time")] public bool LimitByTime { get; set; }
    [Member(6), Key("redeem_condition")] public LocalizedString RedeemCondition { get; set; } = new();
    [Member(7), Key("redeem_condition_description")] public LocalizedString RedeemConditionDescription { get; set; } = new();
    [Member(8), Key("start_time")] public long StartUnixTime { get; set; }

    public enum PromoCampaignType { Finite = 0, Infinite = 1 }
}

/// <summary>An administrator's edit of a campaign.</summary>
public sealed class PromoCampaignChangesData
{
    [Member(1)] public int Id { get; set; }
    /// <summary>
    /// The message and both condition texts may be null here, unlike in the campaign itself. The
    /// numbers, the flag and the type can't be: left unset, they read as 0, false and Finite.
    /// </summary>
    [Member(2)] public GenericMessage? Message { get; set; }
    [Member(3)] public PromoCampaign.PromoCampaignType CampaignType { get; set; }
    [Member(4)] public long EndUnixTime { get; set; }
    [Member(5)] public bool LimitByTime { get; set; }
    [Member(6)] public LocalizedString? RedeemCondition { get; set; }
    [Member(7)] public LocalizedString? RedeemConditionDescription { get; set; }
    [Member(8)] public long StartUnixTime { get; set; }
}

/// <summary>One code, and who redeemed it when.</summary>
public sealed class PromoCode
{
    /// <summary>
    /// The code itself is stored under the id key, and stays null until it is set.
    /// </summary>
    [Member(1), Key("_id")] public string? Code { get; set; }
    [Member(2), Key("campaign")] public int CampaignId { get; set; }
    [Member(3), Key("is_redeemed")] public bool IsRedeemed { get; set; }
    [Member(4), Key("client_id")] public int ClientId { get; set; }
    [Member(5), Key("ts")] public int Time { get; set; }
    [Member(6), Key("redeem_condition")] public LocalizedString RedeemCondition { get; set; } = new();
    [Member(7), Key("redeem_condition_description")] public LocalizedString RedeemConditionDescription { get; set; } = new();
}

/// <summary>The server's verdict on a code.</summary>
public sealed class RedeemPromoCodeResponse
{
    [Member(1)] public ServerResponseCodes ServerResponseCode { get; set; }
    [Member(2)] public LocalizedString PromoMessage { get; set; } = new();

    /// <summary>
    /// A null text becomes an empty LocalizedString, so a response made here has a PromoMessage
    /// that can be read without a null check.
    /// </summary>
    public static RedeemPromoCodeResponse Create(ServerResponseCodes code, LocalizedString? text) =>
        new() { ServerResponseCode = code, PromoMessage = text ?? new LocalizedString() };
}
