namespace Game.Modes;

/// <summary>What the states of seasonal events count alike.</summary>
internal static class SeasonalCounting
{
    /// <summary>Counts what the player gains of an item, which enters the inventory all the same.</summary>
    /// <param name="former">Its handler since the last start, which this one replaces.</param>
    public static Inventory.Handler Watch(Inventory.Handler? former, int itemId, Action<ItemPack, bool> onAdd)
    {
        if (former != null)
            Inventory.RemoveHandler(former);
        var handler = new Inventory.Handler(item => item.Id == itemId, onAdd, addItemToInventory: true);
        Inventory.AddHandler(handler);
        return handler;
    }

    /// <summary>Adds the damage of a battle with an immortal boss to the board of the running event.</summary>
    public static void CountDamage(GameEventBase e, EventActivity activity, LeaderboardType board)
    {
        if (e is ImmortalEventBossBattleEvent battle
            && GameplayEvents.GetActiveEvents(EventType.Custom, activity) is [{ ServerId: not 0 and var eventId }, ..])
            PlayerSession.Leaderboards?.IncrementScore(board, (uint)eventId, useShortCheckCycle: true, battle.Damage);
    }
}
