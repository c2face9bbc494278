namespace Game.Data;

/// <summary>Uses of the exchanger.</summary>
public sealed partial class UseExchangerCondition : BaseCondition
{
    public override string DefaultIcon => @"questicones\quest_exhange_icon";

    public override long CheckCondition(GameEventBase? e) => Once(e is ExchangerUsedEvent);
}

/// <summary>Purchases in the shops that take the game's own currencies.</summary>
public sealed partial class BuyItemCondition : BaseCondition
{
    public override string DefaultIcon => @"questicones\quest_merchant_icon";

    public override long CheckCondition(GameEventBase? e) => Once(e is ItemBoughtEvent);
}

/// <summary>An amount of one currency that comes in.</summary>
public sealed partial class CollectCurrencyCondition : BaseCondition
{
    [Member(1), Key("c")] public CurrencyType Currency { get; set; } = CurrencyType.Silver;

    /// <summary>Hides a quest for the events' currency while no event drops it.</summary>
    [Member(2), Key("np")] public bool IsEvent { get; set; }

    /// <summary>Counts only what is bought.</summary>
    [Member(3), Key("must_buy")] public bool MustBuy { get; set; }

    public override string DefaultIcon => @"questicones\quest_subscription_icon";

    public override long CheckCondition(GameEventBase? e)
    {
        int itemId = CurrencyStorage.GetResourceId(Currency);
        int count = e switch
        {
            ItemBoughtEvent bought when MustBuy => bought.Items.Find(pack => pack.Id == itemId)?.Count ?? 0,
            ItemCollectedEvent collected when !MustBuy && collected.ItemId == itemId => collected.Count,
            _ => 0,
        };
        return Math.Max(count, 0);
    }

    public override bool IsQuestDisplayed() =>
        !IsEvent || Currency != CurrencyType.DynamicCurrency ||
        GameplayEvents.GetActiveEvents(EventType.ItemsDrop, EventActivity.Any).Count > 0;
}

/// <summary>An amount of one currency that goes out. The events' currency is whichever is in force then.</summary>
public sealed partial class SpendCurrencyCondition : BaseCondition
{
    [Member(1), Key("c")] public CurrencyType Currency { get; set; } = CurrencyType.Silver;

    public override string DefaultIcon =>
        Currency == CurrencyType.Stamina ? @"questicones\quest_fuel_icon" : @"questicones\quest_exhange_icon";

    private CurrencyType CurrentCurrency =>
        Currency == CurrencyType.DynamicCurrency ? ItemHelper.GetCurrentDynamicCurrency() : Currency;

    public override long CheckCondition(GameEventBase? e) =>
        e is ItemRemovedEvent removed && removed.ItemId == CurrencyStorage.GetResourceId(CurrentCurrency) ? Math.Max(removed.Count, 0) : 0;
}

/// <summary>Spins of one wheel, or of any.</summary>
public sealed class MakeRouletteSpinCondition : BaseCondition
{
    public const int AnyConfigId = -1;

    [Member(1), Key("roulette_config_id")] public int ConfigId { get; set; } = AnyConfigId;

    public override string DefaultIcon => @"questicones\quest_stars_icon";

    public override long CheckCondition(GameEventBase? e) => Once(
        e is RouletteSpinEvent spin &&
        (ConfigId == AnyConfigId || spin.RouletteConfigId == AnyConfigId || spin.RouletteConfigId == ConfigId));
}

/// <summary>Levels of the battle pass.</summary>
public sealed class CompleteCurrentBattlePassStepCondition : BaseCondition
{
    public override string DefaultIcon => @"questicones\quest_clanboss";

    public override long CheckCondition(GameEventBase? e) => Once(e is BattlePassLevelUpEvent);

    public override bool IsQuestDisplayed() => GeneralData.Current.Battlepass.CurrentSeason != null;
}
