namespace Game.Core;

public sealed partial class Inventory
{
    // Replaced rather than changed: a handler may gain further items, or add handlers, while the list is being walked.
    private static Handler[] s_handlers = [];

    public static void AddHandler(Handler handler) => s_handlers = [.. s_handlers, handler];

    public static void RemoveHandler(Handler handler) => s_handlers = Array.FindAll(s_handlers, other => other != handler);

    /// <summary>Starts again from the built-in handlers; those of live events have to register anew afterwards.</summary>
    public static void InitHandlers()
    {
        s_handlers = KindHandlers.Create();
        OnCapped -= KindHandlers.HandleCapped;
        OnCapped += KindHandlers.HandleCapped;
    }

    private static Handler? FindHandler(int itemId, Predicate<Handler> offers)
    {
        if (ItemData.Get(itemId) is not { } item)
            return null;

        foreach (Handler handler in s_handlers)
        {
            if (offers(handler) && handler.Predicate(item))
                return handler;
        }

        return null;
    }

    /// <summary>Answers whether the pack is still to be stacked.</summary>
    private bool RunAddHandlers(ItemData item, ItemPack pack, bool notify)
    {
        foreach (Handler handler in s_handlers)
        {
            if (handler.OnAdd == null || !handler.Predicate(item) || handler.ItemPackPredicate?.Invoke(pack) == false)
                continue;

            handler.OnAdd(pack, notify);
            NotifyChangedIf(notify);
            if (!handler.AddItemToInventory)
                return false;
        }

        return true;
    }

    /// <summary>Takes over the gain, the spending or the count of the items that <see cref="Predicate"/> selects.</summary>
    public sealed class Handler(
        Predicate<ItemData> predicate,
        Action<ItemPack, bool>? onAdd,
        Func<ItemPack, bool, int>? onRemove = null,
        Func<int, int>? onGetCount = null,
        Predicate<ItemPack>? itemPackPredicate = null,
        bool addItemToInventory = false)
    {
        public Predicate<ItemData> Predicate { get; } = predicate;
        public Action<ItemPack, bool>? OnAdd { get; } = onAdd;
        public Func<ItemPack, bool, int>? OnRemove { get; } = onRemove;
        public Func<int, int>? OnGetCount { get; } = onGetCount;

        /// <summary>A second test, on the gained pack.</summary>
        public Predicate<ItemPack>? ItemPackPredicate { get; } = itemPackPredicate;

        /// <summary>Whether a gain goes on to later handlers and into the stacks after <see cref="OnAdd"/>.</summary>
        public bool AddItemToInventory { get; } = addItemToInventory;
    }
}
