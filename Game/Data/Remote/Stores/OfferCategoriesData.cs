namespace Game.Data;

/// <summary>How much an intel offer holds of what it recommends, by the offer's category.</summary>
public sealed class OfferCategoriesData
{
    [Member(1), Key("l1")] public List<OfferCategory> List { get; set; } = [];
    [Member(2), Key("max_id1")] public int MaxId { get; set; }

    public OfferCategory? GetCategory(int categoryId) => List.Find(category => category.Id == categoryId);
}

public sealed class OfferCategory
{
    [Member(1), Key("id")] public int Id { get; set; }
    [Member(2), Key("n")] public string? Name { get; set; }
    [Member(3), Key("itm_cnt")] public Dictionary<int, int> ItemIdToCount { get; set; } = [];

    /// <summary>-1 for an item that the category doesn't list.</summary>
    public int GetCount(int itemId) => ItemIdToCount.GetValueOrDefault(itemId, -1);
}
