namespace Game.Data;

/// <summary>Gifts between friends, and what inviting them brings.</summary>
public sealed class InviteRewardsData
{
    [Member(1), Key("rewards")] public List<InviteReward> Rewards { get; set; } = [];
    [Member(2), Key("max_id")] public int MaxId { get; set; } = -1;

    /// <summary>The stamina in one gift.</summary>
    [Member(3), Key("gift_value")] public int StaminaGiftValue { get; set; } = 10;

    /// <summary>How many gifts a player may send in a day.</summary>
    [Member(4), Key("gift_max")] public int StaminaGiftMax { get; set; } = 5;

    // The same while ValentinesDayLegacy runs; each Valentine's subscription allows some more.
    [Member(5), Key("valentines_gift_max")] public int ValentinesGiftMax { get; set; } = 5;
    [Member(6), Key("valentines_gift_premium_max")] public int ValentinesGiftPremiumBonus { get; set; } = 5;
    [Member(7), Key("valentines_gift_item_id")] public int ValentinesGiftItemId { get; set; } = ItemStorage.INVALID_ID;
    [Member(8), Key("valentines_gift_value")] public int ValentinesGiftValue { get; set; } = 1;

    /// <summary>The gold that a late buyer of the subscription gets for each gift that was missed.</summary>
    [Member(9), Key("valentines_reward_for_gift_value")] public int ValentinesRewardForGiftValue { get; set; } = 20;
}

/// <summary>What a number of invited friends brings.</summary>
public sealed class InviteReward
{
    [Member(1), Key("_id")] public int Id { get; set; }
    [Member(2), Key("items")] public List<SecureItemPack> Items { get; set; } = [];
    [Member(3), Key("desc")] public LocalizedString Description { get; set; } = new();
    [Member(4), Key("inv_count")] public int InviteCount { get; set; }
    [Member(5), Key("banner")] public string Banner { get; set; } = "soc_rew_banner_01";
}
