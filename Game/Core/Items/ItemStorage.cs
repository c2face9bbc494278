namespace Game.Core;

/// <summary>Finds an item in whichever of the ten item tables owns its id.</summary>
public sealed class ItemStorage
{
    /// <summary>Stands for no item: in empty packs and unset constants.</summary>
    public const int INVALID_ID = -1;

    /// <summary>The distance between the id offsets of two item kinds.</summary>
    internal const int KIND_STRIDE = 10000;

    // A kind's position is its id offset divided by the stride, so a lookup opens only the one table that can answer.
    private static readonly (Type Record, Func<IStorageBase?> Table)[] s_kinds =
    [
        (typeof(CampaignProgressData), () => CampaignProgressStorage.Instance),
        (typeof(CurrencyData), () => CurrencyStorage.Instance),
        (typeof(EquipmentData), () => EquipmentStorage.Instance),
        (typeof(AddExpData), () => AddExpStorage.Instance),
        (typeof(HeroTicketData), () => HeroTicketStorage.Instance),
        (typeof(ItemBundleData), () => ItemBundleStorage.Instance),
        (typeof(HeroSkinData), () => HeroSkinStorage.Instance),
        (typeof(PlayerTitleData), () => PlayerTitleStorage.Instance),
        (typeof(AvatarData), () => AvatarStorage.Instance),
        (typeof(FrameData), () => FrameStorage.Instance),
    ];

    private ItemStorage()
    {
    }

    public static ItemStorage Instance { get; } = new();

    public static IReadOnlyList<Type> KnownTypes { get; } = [.. s_kinds.Select(kind => kind.Record)];

    /// <summary>How many item records there are, campaign progress aside.</summary>
    public int TotalItemsCount => s_kinds.Skip(1).Sum(kind => kind.Table()?.Count ?? 0);

    public static int GetMaxStack(int itemId) => int.MaxValue;

    public ItemData? Get(int id)
    {
        int kind = id / KIND_STRIDE;
        return id < 0 || kind >= s_kinds.Length ? null : s_kinds[kind].Table()?.GetAsObject(id) as ItemData;
    }

    public bool Contains(int id) => Get(id) != null;

    public T? Get<T>(int id) where T : ItemData => Get(id) as T;

    public IReadOnlyList<T> GetItems<T>() where T : ItemData => GetStorageByItemType<T>().Items;

    public StorageBase<T> GetStorageByItemType<T>() where T : ItemData => (StorageBase<T>)GetStorageByItemType(typeof(T))!;

    public IStorageBase? GetStorageByItemType(Type itemType) => s_kinds[KindOf(itemType)].Table();

    internal static int KindOf(Type itemType)
    {
        int kind = Array.FindIndex(s_kinds, entry => entry.Record == itemType);
        return kind >= 0 ? kind : throw new ArgumentException($"Case for {itemType} not implemented");
    }
}
