namespace Game.Modes;

/// <summary>Counts what the player gains of a currency, and lets it pass into the inventory.</summary>
public sealed class CurrencyGainTracker : EventValueTracker.TrackerBase
{
    private readonly Inventory.Handler m_handler;

    public CurrencyGainTracker(ValueTrackerSettings data) : base(data)
    {
        m_handler = new Inventory.Handler(
            item => item.Id == data.currencyId, (pack, _) => TriggerRatingChange(pack.Count), addItemToInventory: true);
        Inventory.AddHandler(m_handler);
    }

    public override void Clear() => Inventory.RemoveHandler(m_handler);
}

/// <summary>Counts what the player spends of a currency.</summary>
public sealed class CurrencySpendTracker : EventValueTracker.TrackerBase
{
    public CurrencySpendTracker(ValueTrackerSettings data) : base(data)
    {
        if (data.currencyId == 0)
            KzLog.Error($"Can't find currency with id {data.currencyId} from {data}");
        GameEventManager.AddHandler(OnEvent);
    }

    public override void Clear() => GameEventManager.RemoveHandler(OnEvent);

    private void OnEvent(GameEventBase e)
    {
        if (e is ItemRemovedEvent removed && removed.ItemId == Data.currencyId)
            TriggerRatingChange(removed.Count);
    }
}
