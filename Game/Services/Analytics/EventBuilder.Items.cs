/*
 * Describes what the player holds and how it changes, for use as values in an event. GetEntity is
 * the shared shape of id, type, amount and delta. The two families for adding and reducing feed it
 * from the live inventory, so it matters whether the inventory has changed before they are called.
 * The Set methods put whole groups of counts into the event and return the builder for chaining.
 */
using System.Globalization;

namespace Game.Services;

// What the player owns, gains and spends.
public sealed partial class EventBuilder
{
    /// <summary>
    /// The order here is the order of the keys in the event. SetEquipment reports an id of this
    /// list even when the player holds none of it.
    /// </summary>
    private static readonly int[] s_watchedEquipment = [28005, 28006, 28007, 28205, 28206, 28504, 28505, 29006, 29008, 29007];

    private static Inventory Inventory => Me.Inventory;

    /// <summary>Null for an unknown item.</summary>
    public static Dictionary<string, object?>? GetEntity(int itemId, int amount, int delta)
    {
        if (ItemData.Get(itemId) is not { } item)
            return null;

        // The blueprint case has to stand before the plain CurrencyData case, which would match
        // blueprints too.
        string type = item switch
        {
            EquipmentData => "equip",
            HeroTicketData => "ticket",
            AddExpData => "exp",
            CurrencyData { IsBlueprint: true } => "blueprint",
            CurrencyData => "currency",
            _ => "unknown",
        };
        return new Dictionary<string, object?> { ["id"] = itemId, ["type"] = type, ["amount"] = amount, ["delta"] = delta };
    }

    /// <summary>What the player gains, each with the amount that he holds afterwards.</summary>
    public static List<Dictionary<string, object?>?> GetResourcesForAdd(IEnumerable<IItemPack>? items, bool inventoryAlreadyChanged) =>
        [.. (items ?? []).Select(pack => GetEntity(
            pack.Id, Saturating.Add(Inventory.GetCount(pack.Id), inventoryAlreadyChanged ? 0 : pack.Count), pack.Count))];

    public static List<Dictionary<string, object?>?> GetResourcesForAdd(IItemPack item, bool inventoryAlreadyChanged) =>
        GetResourcesForAdd([item], inventoryAlreadyChanged);

    /// <summary>What the player is about to pay; the inventory still holds it.</summary>
    public static List<Dictionary<string, object?>?> GetResourcesForReduce(IEnumerable<IItemPack>? items) =>
        [.. (items ?? []).Select(pack =>
        {
            int held = Inventory.GetCount(pack.Id);
            // Held 5 and price 3 give left 2 and delta -3. Held 5 and price 8 give left 0 and
            // delta -5, so the delta tells what can really be taken and not the price.
            int left = Math.Max(held - pack.Count, 0);
            return GetEntity(pack.Id, left, left - held);
        })];

    public static List<Dictionary<string, object?>?> GetResourcesForReduce(IItemPack item) => GetResourcesForReduce([item]);

    public EventBuilder SetCurrency()
    {
        foreach (CurrencyType type in Enum.GetValues<CurrencyType>())
            SetValue(type.ToString(), Inventory.GetResource(type));
        return this;
    }

    public EventBuilder SetEquipment()
    {
        foreach (int id in s_watchedEquipment)
            SetValue(id.ToString(CultureInfo.InvariantCulture), Inventory.GetCount(id));
        return this;
    }

    public EventBuilder SetAddExpItems() =>
        SetValue("add_exp", AddExpStorage.Const.OrderedList.Select(id => GetPlainItem(id, Inventory.GetCount(id))).ToList());

    /// <summary>
    /// Looks nothing up in ItemData, so unlike GetEntity it gives an entry for an unknown id too.
    /// </summary>
    internal static Dictionary<string, object?> GetPlainItem(int id, int amount) => new() { ["id"] = id, ["amount"] = amount };

    internal EventBuilder SetResourceChanged(List<Dictionary<string, object?>?> entities) => SetValue("resource_changed", entities);
}
