namespace Game.Data;

/// <summary>Settings that belong to no one feature.</summary>
public sealed class MiscData
{
    [Member(1), Key("autoBattleVip")] public int AutoBattleVip { get; set; } = 1;
    [Member(2), Key("fastBattleVip")] public int FastBattleVip { get; set; } = 3;

    /// <summary>When the game day begins, in seconds after the player's midnight.</summary>
    [Member(3), Key("dayStartSeconds")] public int DayStartSeconds { get; set; } = 28800;

    [Member(4), Key("crusade_double_rew_vip")] public int CrusadeDoubleRewardVip { get; set; } = 10;

    [Member(5), Key("vipToCrusadeSilverCoeff")]
    public LinearTableFunction VipToCrusadeSilverCoeff { get; set; } = new("VIP", "SilverCoeff");

    [Member(6), Key("rateUsMissionId")] public int RateUsMissionId { get; set; } = -1;
    [Member(8), Key("rateAppCond")] public Expression RateAppCondition { get; set; } = new();

    // The game has no pages of its own yet, and an empty link opens nothing.
    [Member(9), Key("fbGroupLink")] public string FbGroupLink { get; set; } = "";
    [Member(10), Key("vkGroupLink")] public string VkGroupLink { get; set; } = "";
    [Member(11), Key("openURLViaApp")] public bool OpenURLViaApp { get; set; } = true;

    /// <summary>Whether new content makes a running game quit, instead of only telling the player.</summary>
    [Member(12), Key("quitOnBundleUp")] public bool ForceQuitOnBundlesUpdate { get; set; }

    [Member(13), Key("noAdsVip")] public int NoAdsVip { get; set; } = 6;

    [Member(14), Key("change_name_price")]
    public SyncPriceBase ChangeNameGoldPrice { get; set; } = new ResourcePrice(CurrencyType.Gold, 1000);

    /// <summary>The same as <see cref="NoAdsVip"/> for younger accounts.</summary>
    [Member(15), Key("noAdsVipNew")] public int NoAdsVipNew { get; set; } = 10;

    [Member(16), Key("ab_config")] public ABTestConfig ABConfig { get; set; } = new();
    [Member(17), Key("discord_group_link")] public string DiscordGroupLink { get; set; } = "";

    public bool CheckRateAppCondition() => RateAppCondition.EvaluateToBool(ClientExpressionContext.Instance);
}

/// <summary>How the server splits players into two groups for a test. A login tells the client its own group.</summary>
public sealed class ABTestConfig
{
    [Member(0)] public uint AWeight { get; set; }
    [Member(1)] public uint BWeight { get; set; }
    [Member(2)] public bool InProgress { get; set; }

    /// <summary>The group to behave as without one.</summary>
    [Member(3)] public ABTestGroup NoneBehavior { get; set; }

    [Member(4)] public bool OnlyNewPlayers { get; set; }
    [Member(5)] public int MinNewPlayerRevision { get; set; }
}
