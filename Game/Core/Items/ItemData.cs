namespace Game.Core;

/// <summary>The design record of anything that a player owns as a count.</summary>
[As(1, typeof(ItemBundleData))]
public abstract class ItemData : IStorageData
{
    [Member(1), Key("id")] public int Id { get; set; } = ItemStorage.INVALID_ID;
    [Member(2), Key("icon")] public virtual string Icon { get; set; } = "";
    [Member(3), Key("price")] public int SellingPrice { get; set; }
    [Member(4), Key("internal_name")] public string InternalName { get; set; } = "";
    [Member(5), Key("showInInv")] public bool ShowInInventory { get; set; } = true;
    [Member(6), Key("sellingCount")] public int SellingCount { get; set; } = 1;

    /// <summary>The most that a player may hold; 0 or less for no limit.</summary>
    [Member(7), Key("inventoryCap")] public int InventoryCap { get; set; }

    /// <summary>Whether windows offer a search for where to obtain the item.</summary>
    [Member(8), Key("inventorySearch")] public bool InventorySearch { get; set; }

    /// <summary>Both texts come from the text tables. Setting them changes nothing, except for equipment, which passes them on.</summary>
    public virtual string Name { get => ""; set { } }

    /// <inheritdoc cref="Name"/>
    public virtual string Desc { get => ""; set { } }

    public virtual bool IsBlueprint => false;
    public virtual bool IsSkinPart => false;
    public virtual string? SkinIcon => null;
    public virtual HeroData? AssociatedShip => null;

    public bool CanSell => SellingPrice != 0;
    public bool Craftable => CraftData.GetByItemId(Id) != null;

    /// <summary>The record from the design tables or, failing that, from the server's configuration.</summary>
    public static ItemData? Get(int id) => ItemStorage.Instance.Get(id) ?? GetServerData(id);

    public static T? Get<T>(int id) where T : ItemData => ItemStorage.Instance.Get<T>(id);

    public static bool Exist(int id) => Get(id) != null;

    public static ItemData? GetServerData(int id) => ServerItems.Get(id);

    public static bool ExistInServerData(int id) => GetServerData(id) != null;

    /// <summary>The folder of the sprite that <see cref="Icon"/> names.</summary>
    public virtual string GetIconPath() => "icons_items/";
}
