/*
 * Keeps text records in one sorted list per language and finds them by binary search. Look-ups go
 * through GetItems, which loads the language's file while its status is NotLoaded; Load hands each
 * pair of the file to the derived class's TrySetValue. Item inserts a new record for a missing
 * key, while TryGetValue only reports the miss. The lists must stay in Compare order with one
 * record per key, or the search misses records.
 */
using System.Diagnostics.CodeAnalysis;

namespace Game.Data;

/// <summary>The records of one text file, per language a list in key order that is read when first needed.</summary>
public abstract partial class TextStorageBase<TKey, TValue> : ITextStorage<TKey, TValue> where TValue : class, ITextData<TKey, TValue>
{
    [Serialize] private Language m_language = Language.English;
    /// <summary>
    /// Indexed by TextStorage.SlotOf, so a status belongs to a place among the active languages,
    /// English being 1. Other languages have slot -1 and no status, and Load refuses them.
    /// </summary>
    [Serialize] private Status[] m_status = new Status[TextStorage.ActiveLanguages.Count];
    [Serialize] private List<TValue> m_itemsRu = [];
    [Serialize] private List<TValue> m_itemsEn = [];
    [Serialize] private List<TValue> m_itemsFr = [];
    [Serialize] private List<TValue> m_itemsJa = [];
    [Serialize] private List<TValue> m_itemsCn = [];
    [Serialize] private List<TValue> m_itemsDe = [];
    [Serialize] private List<TValue> m_itemsEs = [];
    [Serialize] private List<TValue> m_itemsPt = [];
    [Serialize] private List<TValue> m_itemsPl = [];
    [Serialize] private List<TValue> m_itemsUa = [];

    // A look-up may insert, and the server and batches of battles read names on several threads.
    private readonly Lock m_lock = new();

    /// <summary>
    /// Loading lets look-ups made during a read use the half-filled list; under NotLoaded, GetItems
    /// would call Load again without end.
    /// </summary>
    private enum Status { NotLoaded = 0, Loading = 1, Loaded = 2 }

    public abstract string AssetPath { get; }
    /// <summary>
    /// Import takes only rows whose first cell equals this, so two storages with the same value
    /// would both claim a row.
    /// </summary>
    public abstract string CsvLinePath { get; }

    public Language Language
    {
        get => m_language;
        set => m_language = value;
    }

    public TValue Item(TKey key) => Item(m_language, key);

    public TValue Item(Language language, TKey key)
    {
        lock (m_lock)
        {
            List<TValue> items = GetItems(language);
            int index = BinarySearch(key, items);
            // A miss returns the complement of the insertion place. With keys 3, 8, 12 in
            // ascending order, a search for 10 gives -3, and ~-3 = 2 puts the record between 8 and
            // 12. CreateValue must give it this very key to keep the order.
            if (index < 0)
                items.Insert(index = ~index, CreateValue(key));
            return items[index];
        }
    }

    public bool TryGetValue(TKey key, [NotNullWhen(true)] out TValue? value) => TryGetValue(m_language, key, out value);

    public bool TryGetValue(Language language, TKey key, [NotNullWhen(true)] out TValue? value)
    {
        lock (m_lock)
        {
            List<TValue> items = GetItems(language);
            int index = BinarySearch(key, items);
            value = index >= 0 ? items[index] : null;
            return index >= 0;
        }
    }

    public void ForeachPair(Language language, Action<TKey, TValue>? action)
    {
        if (action is null)
            return;

        // The action must not add records in this language, as Item does for a missing key: the
        // enumerator throws once the list has changed.
        foreach (TValue item in GetItems(language))
            action(item.Key, item);
    }

    public string GetTextAssetPath(Language language) => $"{TextStorage.LocalizationPath}{language.GetLanguageKey()}/{AssetPath}";
    public IReadOnlyList<string> GetAssetPaths() => [.. TextStorage.ActiveLanguages.Select(GetTextAssetPath)];
    public bool IsLoaded(Language language) => TextStorage.SlotOf(language) is var slot and >= 0 && m_status[slot] == Status.Loaded;

    /// <summary>Reads the language's file anew. False when there is none; the next look-up then tries again.</summary>
    public bool Load(Language language)
    {
        int slot = TextStorage.SlotOf(language);
        if (slot < 0 || TextStorage.Loader.LoadTextAsset(GetTextAssetPath(language)) is not { } text)
            return false;

        // Set before Unload, which then clears the list but leaves the status alone. Under
        // NotLoaded it would return early and keep records that look-ups inserted after a failed
        // load.
        m_status[slot] = Status.Loading;
        Unload(language);
        foreach ((string key, string value, _) in KeyValueReader.Read(text))
        {
            if (!TrySetValue(language, key, value))
                KzLog.Error($"Set value failed. Key: {key}, Value: {value}");
        }
        m_status[slot] = Status.Loaded;
        return true;
    }

    /// <summary>
    /// Count tries each language even after one fails, where All would stop at the first.
    /// </summary>
    public bool LoadAll() => TextStorage.ActiveLanguages.Count(Load) == TextStorage.ActiveLanguages.Count;

    public void Unload(Language language)
    {
        int slot = TextStorage.SlotOf(language);
        if (slot < 0 || m_status[slot] == Status.NotLoaded)
            return;

        ListOf(language).Clear();
        if (m_status[slot] == Status.Loaded)
            m_status[slot] = Status.NotLoaded;
    }

    public void UnloadAll()
    {
        foreach (Language language in TextStorage.ActiveLanguages)
            Unload(language);
    }

    public void Copy(Language language, TKey srcKey, TKey dstKey) => Item(language, srcKey).CopyValueTo(Item(language, dstKey));

    public void Copy(TKey srcKey, TKey dstKey)
    {
        foreach (Language language in TextStorage.ActiveLanguages)
            Copy(language, srcKey, dstKey);
    }

    public abstract bool TrySetValue(Language language, string key, string? value);
    protected abstract TValue CreateValue(TKey key);
    protected abstract int Compare(TKey a, TKey b);

    private int BinarySearch(TKey key, List<TValue> items)
    {
        int low = 0;
        int high = items.Count - 1;
        while (low <= high)
        {
            // The unsigned shift gives the right middle even if the sum overflows int.
            int middle = (low + high) >>> 1;
            int order = Compare(items[middle].Key, key);
            if (order == 0)
                return middle;

            (low, high) = order < 0 ? (middle + 1, high) : (low, middle - 1);
        }
        // Here low is the first place whose key sorts after the one sought; the complement is
        // negative even for 0, as in an empty list.
        return ~low;
    }

    private List<TValue> GetItems(Language language)
    {
        if (TextStorage.SlotOf(language) is var slot and >= 0 && m_status[slot] == Status.NotLoaded)
            Load(language);
        return ListOf(language);
    }

    /// <summary>
    /// A language made active also needs a list and a case here, or its look-ups throw.
    /// </summary>
    private List<TValue> ListOf(Language language) => language switch
    {
        Language.Russian => m_itemsRu,
        Language.English => m_itemsEn,
        Language.French => m_itemsFr,
        Language.Japanese => m_itemsJa,
        Language.Chinese => m_itemsCn,
        Language.German => m_itemsDe,
        Language.Spanish => m_itemsEs,
        Language.Portuguese => m_itemsPt,
        Language.Polish => m_itemsPl,
        Language.Ukrainian => m_itemsUa,
        _ => throw new NotImplementedException($"Case for {language} not implemented"),
    };
}
