namespace Game.Data;

/// <summary>The items, bundles as a rule, that the server defines in addition to the design tables.</summary>
public sealed class ItemBundleRemoteStorage
{
    [Member(1), Key("items")] public List<ItemData> Items { get; set; } = [];
    [Member(2), Key("names")] public Dictionary<int, string> Names { get; set; } = [];
}
