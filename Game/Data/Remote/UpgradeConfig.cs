namespace Game.Data;

/// <summary>How module upgrade points (MUP) come back with time, and what refills cost.</summary>
public sealed class UpgradeConfig : ICallbacks
{
    [Member(2), Key("mup_vip_to_limit")] public LinearTableFunction MUP_VipToLimit { get; set; } = new("VIP", "Limit");
    [Member(3), Key("mup_vip_to_res_limit")] public LinearTableFunction MUP_VipToResetLimit { get; set; } = new("VIP", "Resets");
    [Member(4), Key("mup_reset_to_price")] public LinearTableFunction MUP_ResetToPrice { get; set; } = new("Reset", "Price");
    [Member(5), Key("mup_reset_curr")] public CurrencyType MUP_ResetCurrency { get; set; }

    /// <summary>The seconds in which one point comes back.</summary>
    [Member(6), Key("mup_timer_cycle")] public int MUP_TimerCycle { get; set; } = 300;

    [Member(7), Key("mup_res_value")] public int MUP_ResetValue { get; set; } = 10;

    void ICallbacks.AfterDeserialize()
    {
        MUP_VipToLimit.SetNames("VIP", "Limit");
        MUP_VipToResetLimit.SetNames("VIP", "Resets");
        MUP_ResetToPrice.SetNames("Reset", "Price");
    }
}
