/*
 * Turns the parameter text of an event into typed item drops, and for chests also into a premium
 * item and a discount. GameplayEvent.GetData makes the object that fits the event's type and calls
 * SetValues on it before handing it out. Until then the item list is empty and neither shop flag
 * is set.
 */
using System.Text;

namespace Game.Data;

/// <summary>Adds items to the rewards of an activity.</summary>
public class ItemDropEvent : EventData
{
    private readonly StringBuilder m_buffer = new(100);
    private readonly List<ItemDropData> m_items = [];
    private string m_shop = "";

    public override EventType Type => EventType.ItemsDrop;

    /// <summary>
    /// An empty list passes. MaxCount must reach at least 1 even when MinCount is 0, so an item
    /// that can never give anything is refused.
    /// </summary>
    public override bool IsValid => m_items.TrueForAll(item =>
        ItemData.Exist(item.ItemId) && item.Chance >= 0 && item.MinCount >= 0 && item.MaxCount >= Math.Max(item.MinCount, 1));

    public IReadOnlyList<ItemDropData> Items => m_items;

    /// <summary>Whether the items are spent in the event's own shop.</summary>
    public bool IsEventStore => m_shop == "evt";

    public bool IsSkinPartStore => m_shop == "sp";

    public override void SetValues(GameplayEvent anEvent, EventActivity activity)
    {
        base.SetValues(anEvent, activity);
        // An activity's own list replaces the general one, the two are not merged. When no list is
        // found, items is empty and nothing is added.
        anEvent.TryGet("items", activity, out List<string> items);
        // Items are appended, so a second call on the same object would double them; GetData
        // avoids this with a new object each time.
        m_items.AddRange(items.Select(ReadItem));
        m_shop = anEvent.TryGet("shop", activity, out string shop) ? shop : "evt";
    }

    private ItemDropData ReadItem(string json)
    {
        // The minimum also serves as the default maximum: "min_count" 3 alone gives exactly 3,
        // while "min_count" 0 alone gives a maximum of 0, which IsValid refuses.
        int minCount = GetInt(json, "min_count", 1);
        return new ItemDropData
        {
            ItemId = GetInt(json, "id", ItemStorage.INVALID_ID),
            MinCount = minCount,
            MaxCount = GetInt(json, "max_count", minCount),
            Chance = GetInt(json, "chance", 0),
            Visible = GetInt(json, "visible", 1) != 0,
        };
    }

    private int GetInt(string json, string key, int fallback) => JsonUs.TryGet(m_buffer, json, key, out int value) ? value : fallback;
}

/// <summary>Makes chests cheaper, and may put another item into their guaranteed step.</summary>
public sealed class ContainerItemDropEvent : ItemDropEvent
{
    public override EventType Type => EventType.ContainerItemDrop;

    /// <summary>
    /// Replaces the base check. The premium item must exist only when one is named; both
    /// percentages are checked in either case.
    /// </summary>
    public override bool IsValid =>
        (!CustomState || ItemData.Exist(PremiumItemId)) && IsPercent(PremiumItemChance) && IsPercent(DiscountPercent);

    public bool CustomState => PremiumItemId != ItemStorage.INVALID_ID;
    public int PremiumItemId { get; private set; } = ItemStorage.INVALID_ID;
    public int PremiumItemChance { get; private set; }
    public int DiscountPercent { get; private set; }

    public override void SetValues(GameplayEvent anEvent, EventActivity activity)
    {
        base.SetValues(anEvent, activity);
        PremiumItemId = Get(anEvent, activity, "premium_item_id", ItemStorage.INVALID_ID);
        PremiumItemChance = Get(anEvent, activity, "premium_item_chance");
        DiscountPercent = Get(anEvent, activity, "discount");
    }
}
