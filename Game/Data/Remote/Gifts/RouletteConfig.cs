namespace Game.Data;

/// <summary>The prize wheels. A live event names its wheel by id.</summary>
public sealed class RouletteStorage
{
    [Member(0), Key("roulette_configs_list")] public List<RouletteConfig> RouletteConfigs { get; set; } = [];
}

/// <summary>A prize wheel: what it costs, what it gives and how it turns.</summary>
public sealed class RouletteConfig
{
    [Member(0)] public int Id { get; set; }
    [Member(1), Key("reward_configs")] public List<RouletteRewardConfig> RewardConfigs { get; set; } = [];

    // How long the wheel turns, and how far at least, in degrees.
    [Member(2), Key("spin_min_seconds")] public int SpinIterationSecondsMinValue { get; set; } = 2;
    [Member(3), Key("spin_max_seconds")] public int SpinIterationSecondsMaxValue { get; set; } = 4;
    [Member(4), Key("spin_min_angle")] public int SpinIterationAnglesMinValue { get; set; } = 720;
    [Member(5), Key("spin_max_angle")] public int SpinIterationAnglesMaxValue { get; set; } = 1440;

    [Member(6), Key("spin_resource_id")] public PriceBase SpinResource { get; set; } = new ResourcePrice(CurrencyType.Gold, 1000);
    [Member(7), Key("multiple_spin_amount")] public int MultipleSpinAmount { get; set; } = 10;
    [Member(8), Key("power_panel_config")] public RoulettePowerPanelConfig PowerPanelConfig { get; set; } = new();

    /// <summary>The <see cref="IAPStoreContextSlot"/> for players who can't pay a spin.</summary>
    [Member(9), Key("spin_currency_offer")] public int SpinCurrencyOfferId { get; set; } = -1;

    [Member(10), Key("visual_config")] public RouletteVisualConfig VisualConfig { get; set; } = new();
    [Member(11), Key("enabled_ads_spin")] public bool EnableAdsSpin { get; set; }
    [Member(12), Key("ads_spin_type")] public GameAds.Type AdsSpinType { get; set; } = GameAds.Type.Roulette1;

    /// <summary>Whether that offer opens in the VIP store where possible.</summary>
    [Member(13), Key("redirect_offer_to_vip_shop")] public bool RedirectOfferToVipShop { get; set; }

    [Member(14), Key("spin_currency_offer_fallback")] public int SpinCurrencyOfferFallbackId { get; set; } = -1;

    /// <summary>Copies everything but <see cref="SpinCurrencyOfferId"/>.</summary>
    public RouletteConfig Clone() => new()
    {
        Id = Id,
        RewardConfigs = RewardConfigs.ConvertAll(reward => reward.Clone()),
        SpinIterationSecondsMinValue = SpinIterationSecondsMinValue,
        SpinIterationSecondsMaxValue = SpinIterationSecondsMaxValue,
        SpinIterationAnglesMinValue = SpinIterationAnglesMinValue,
        SpinIterationAnglesMaxValue = SpinIterationAnglesMaxValue,
        SpinResource = SpinResource.Clone(),
        MultipleSpinAmount = MultipleSpinAmount,
        PowerPanelConfig = PowerPanelConfig.Clone(),
        VisualConfig = VisualConfig.Clone(),
        EnableAdsSpin = EnableAdsSpin,
        AdsSpinType = AdsSpinType,
        RedirectOfferToVipShop = RedirectOfferToVipShop,
        SpinCurrencyOfferFallbackId = SpinCurrencyOfferFallbackId,
    };
}

/// <summary>A slot of the wheel, drawn by weight.</summary>
public sealed class RouletteRewardConfig
{
    [Member(0)] public int SlotId { get; set; } = -1;
    [Member(1), Key("items_list")] public List<SecureItemPack> Items { get; set; } = [];
    [Member(2), Key("item_weight")] public int Weight { get; set; }

    /// <summary>After every so many spins the slot weighs more, until it is drawn; 0 for never.</summary>
    [Member(3), Key("additional_weight_threshold")] public int AdditionalWeightSpinsThreshold { get; set; }

    [Member(4), Key("ADDITIONAL_WEIGHT_VALUE")] public int AdditionalWeightValue { get; set; }

    public RouletteRewardConfig Clone() => new()
    {
        SlotId = SlotId,
        Items = Items.ConvertAll(pack => pack.Clone()),
        Weight = Weight,
        AdditionalWeightSpinsThreshold = AdditionalWeightSpinsThreshold,
        AdditionalWeightValue = AdditionalWeightValue,
    };
}

/// <summary>The panel beside the wheel: each spin lifts it by a step, and high steps multiply the prizes.</summary>
public sealed class RoulettePowerPanelConfig
{
    [Member(1), Key("panel_enabled")] public bool Enabled { get; set; } = true;
    [Member(2), Key("steps_count")] public int StepsCount { get; set; } = 30;

    /// <summary>How long after the last spin the panel empties.</summary>
    [Member(3), Key("discharge_seconds")] public int DischargeSeconds { get; set; } = 3600;

    /// <summary>The last entry that the panel has reached is in force, so they stand in rising order.</summary>
    [Member(4), Key("steps_with_multipliers")] public List<RoulettePowerPanelMultiplier> StepsWithMultipliers { get; set; } = [];

    public RoulettePowerPanelConfig Clone() => new()
    {
        Enabled = Enabled,
        StepsCount = StepsCount,
        DischargeSeconds = DischargeSeconds,
        StepsWithMultipliers = StepsWithMultipliers.ConvertAll(multiplier => multiplier.Clone()),
    };
}

/// <summary>From which step on prizes are multiplied, and by what.</summary>
public sealed class RoulettePowerPanelMultiplier
{
    [Member(1), Key("step_number")] public int StepNumber { get; set; } = -1;
    [Member(2), Key("step_multiplier")] public int StepMultiplier { get; set; } = 1;

    public RoulettePowerPanelMultiplier Clone() => new() { StepNumber = StepNumber, StepMultiplier = StepMultiplier };
}
