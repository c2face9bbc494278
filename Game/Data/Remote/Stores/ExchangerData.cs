namespace Game.Data;

/// <summary>The exchange of gold for silver. The tables count the exchanges that the player has made today, from 0.</summary>
public sealed class ExchangerData : ICallbacks
{
    [Member(2), Key("cooldown")] public int Cooldown { get; set; }

    /// <summary>How many exchanges a day the VIP level allows.</summary>
    [Member(3), Key("vip_to_item_count")] public LinearTableFunction VipToItemCount { get; set; } = new("VIP", "Purchases");

    [Member(4), Key("count_to_gold")] public LinearTableFunction CountToGold { get; set; } = new("Count", "Gold");
    [Member(5), Key("count_to_silver")] public LinearTableFunction CountToSilver { get; set; } = new("Count", "Silver");

    void ICallbacks.AfterDeserialize()
    {
        VipToItemCount.SetNames("VIP", "Purchases");
        CountToGold.SetNames("Count", "Gold");
        CountToSilver.SetNames("Count", "Silver");
    }
}
