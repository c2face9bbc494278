/*
 * Keeps the records of one type T in two shapes: m_items in stored order and m_itemsById for
 * lookup by id. GetInstance returns the table in force or loads the asset that the storage class
 * names in its StoragePath attribute; OnEnable builds the index and fills the static slot. Install
 * and Replace change the content at run time and report it through DesignData.Changed.
 */
using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Game.Data;

/// <summary>A read-only design table: records in the designers' order, indexed by id, loaded when first asked for.</summary>
public abstract class StorageBase<T> : Asset, IStorageBase where T : class, IStorageData
{
    public const int INVALID_ID = -1;
    public const int ID_RANGE = 9999;
    private const int FIRST_ID = 1000;

    protected static readonly Logger s_log = LogManager.GetLogger(typeof(StorageBase<T>));
    /// <summary>
    /// One slot per record type T, not per storage class, so two storages of the same T would
    /// displace each other.
    /// </summary>
    private static StorageBase<T>? m_instance;

    [Serialize, Member(1)] protected List<T> m_items = [];
    private readonly Dictionary<int, T> m_itemsById = [];

    public abstract StorageType StorageType { get; }
    public virtual int MinId => CheckedIdOffset + FIRST_ID;
    public virtual int MaxId => CheckedIdOffset + ID_RANGE;
    public virtual int Count => m_items.Count;
    public virtual int IdOffset => 0;
    public IReadOnlyList<T> Items => m_items;
    IReadOnlyList<IStorageData> IStorageBase.Records => m_items;

    /// <summary>
    /// Offset 0 gives ids 1000 to 9999 and offset 10000 gives 11000 to 19999; negative offsets and
    /// 1 to 9999 throw.
    /// </summary>
    private int CheckedIdOffset =>
        IdOffset is 0 or > ID_RANGE ? IdOffset : throw new ArgumentException($"Id offset should be greater than {ID_RANGE}");

    /// <summary>The table in force; null when its asset cannot be loaded. One destroyed with its bundle loads again.</summary>
    public static StorageBase<T>? GetInstance<TStorage>() where TStorage : StorageBase<T>
    {
        if (m_instance != null)
            return m_instance;

        // The loaded asset is not taken from the return value: GetInstance relies on OnEnable
        // having set m_instance.
        if (typeof(TStorage).GetCustomAttribute<StoragePathAttribute>() is { } mark)
            LoadAsset<TStorage>(mark.Path);
        else
            s_log.Error("No StoragePath attribute for " + typeof(TStorage).FullName);

        return m_instance != null ? m_instance : null;
    }

    public static TStorage? LoadAsset<TStorage>(string path) where TStorage : StorageBase<T> =>
        DataLoader.LoadAsset(BundleType.GameData, path + ".asset") as TStorage;

    public virtual bool Contains(int id) => m_itemsById.ContainsKey(id);
    public virtual object? GetAsObject(int id) => Get(id);
    public virtual IStorageConstants? GetConstants() => null;
    public T? Get(int id) => m_itemsById.GetValueOrDefault(id);
    public bool TryGet(int id, [NotNullWhen(true)] out T? record) => m_itemsById.TryGetValue(id, out record);
    public T? GetRandomItem() => Get(GetRandomId());

    public int GetRandomId()
    {
        if (m_items.Count > 0)
            return m_items[Rng.Range(0, m_items.Count)]?.Id ?? INVALID_ID;

        KzLog.Error($"Storage '{StorageType}' is empty");
        return INVALID_ID;
    }

    /// <summary>Swaps the record of the same id for this one; an unknown id changes nothing.</summary>
    public void Replace(T? value)
    {
        if (value is null || !m_itemsById.TryGetValue(value.Id, out T? old))
            return;

        // Searched by reference, because m_items may hold a second record with this id that the
        // index left out.
        int index = m_items.FindIndex(item => ReferenceEquals(item, old));
        if (index < 0)
            return;

        m_items[index] = value;
        m_itemsById[value.Id] = value;
        DesignData.Changed();
    }

    /// <summary>Makes this the table in force, with records that come from no bundle. Destroying it brings the packed one back.</summary>
    public void Install(params IEnumerable<T> records)
    {
        m_items = [.. records];
        DestroyNow(m_instance == this ? null : m_instance);
        // Emptied first, so that OnEnable does not warn about a table that is being replaced on
        // purpose.
        m_instance = null;
        OnEnable();
    }

    protected override void OnEnable()
    {
        m_itemsById.Clear();
        for (int index = 0; index < m_items.Count; index++)
        {
            // Null entries are skipped but keep their place in m_items. Of two records with one id
            // the first is indexed; the later stays in Items, out of reach of Get.
            if (m_items[index] is not { } item || m_itemsById.TryAdd(item.Id, item))
                continue;

            s_log.Error($"An item with the same id has already been added: {item.Id}");
            s_log.Error($"Storage '{StorageType}', GenericType {typeof(T).FullName}, ItemType {item.GetType().FullName}, Index={index}");
        }

        if (m_instance != null)
            s_log.Warn($"Storage '{StorageType}' already exist. Replace value.");
        m_instance = this;
        DesignData.Changed();
    }
}
