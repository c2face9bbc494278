using System.Diagnostics.CodeAnalysis;

namespace Game.Data;

/// <summary>The root of all texts: the families of the design tables, the interface texts by key, and the current language.</summary>
public sealed partial class TextStorage : Asset
{
    public const string ResourcesPath = DataLoader.ResourcesPath;
    public const string LocalizationPath = ResourcesPath + "localization/";
    public const string CommonTextPathsFileName = "common_text_paths.txt";
    public const string CommonTextPathsPath = LocalizationPath + CommonTextPathsFileName;
    public const string ParsedDataAssetName = "_parsed_data";

    private static readonly Language[] s_activeLanguages =
        [Language.Russian, Language.English, Language.German, Language.French, Language.Polish, Language.Ukrainian];

    private static TextStorage? s_instance;

    [Serialize] private Language m_language = ChosenLanguage;
    [Serialize] private List<CommonTextStorage> m_commonTextStorages = [];
    private readonly Dictionary<string, string> m_commonTexts = [];
    private Dictionary<StorageType, ITextFamily> m_storagesByType = [];

    /// <summary>Raised at the end of every switch, when all texts answer in the new language.</summary>
    public static event Action<Language>? onLanguageChanged;

    public static IReadOnlyList<Language> ActiveLanguages => s_activeLanguages;

    /// <summary>
    /// Whether pre-parsed snapshots are tried before the text files. Our builder packs none, so start-up switches it off.
    /// </summary>
    public static bool AvailableLoadFromAsset { get; set; } = true;

    /// <summary>The language of the early texts and of a root that is built anew. Start-up sets it before any text can be opened.</summary>
    public static Language ChosenLanguage { get; set; } = Language.English;

    public static ITextStorageLoader Loader { get; set; } = new AssetBundleTextStorageLoader(BundleType.Localization);

    public static TextStorage Instance
    {
        get
        {
            if (s_instance == null && !(AvailableLoadFromAsset && TryLoadFromAsset(ChosenLanguage)))
                new TextStorage().OnEnable();
            return s_instance!;
        }
    }

    public static Language Language
    {
        get => Instance.m_language;
        set
        {
            ChosenLanguage = value;
            if (AvailableLoadFromAsset)
                TryLoadFromAsset(value);

            Instance.SwitchTo(value);
            onLanguageChanged?.Invoke(value);
        }
    }

    /// <summary>The families, then the common-text files in the order of their list.</summary>
    public IEnumerable<ITextStorage> Storages => Families.Concat<ITextStorage>(m_commonTextStorages);

    public static bool CanLoadFromAsset() => Loader.IsAvailableTextStorage();
    public static bool TryGetText(string key, [NotNullWhen(true)] out string? text) => Instance.m_commonTexts.TryGetValue(key, out text);

    /// <summary>A missing text shows as its key in brackets.</summary>
    public static string GetText(string? key) => string.IsNullOrEmpty(key) ? "" : TryGetText(key, out string? text) ? text : $"[{key}]";

    /// <summary>Fills the text's placeholders; when they don't fit the arguments, the key shows in brackets.</summary>
    public static string GetText(string? key, params object?[]? args)
    {
        string text = GetText(key);
        if (text.Length == 0 || args is null or [])
            return text;

        try
        {
            return Figures.Fill(text, args);
        }
        catch (Exception)
        {
            return $"[{key}]";
        }
    }

    /// <summary>
    /// For screens that may show before the texts are open: these answer from <see cref="EarlyTexts"/>, and no root is built.
    /// </summary>
    public static bool TryGetTextSafe(string key, [NotNullWhen(true)] out string? text) =>
        CanLoadFromAsset() ? TryGetText(key, out text) : EarlyTexts.TryGet(ChosenLanguage, key, out text);

    public static string GetTextOrEmptyIfNotExist(string? key) =>
        !string.IsNullOrEmpty(key) && TryGetTextSafe(key, out string? text) ? text : "";

    /// <summary>The language code of the device, or empty.</summary>
    public static string GetCountryCode() => Device.language ?? "";

    public static string GetParsedResourcePath(Language language) => $"{LocalizationPath}{language.GetLanguageKey()}/{ParsedDataAssetName}";
    public static string GetParsedAssetPath(Language language) => GetParsedResourcePath(language) + ".asset";
    public static IReadOnlyList<Language> ActiveLanguagesExcept(Language language) => LanguagesExcept(s_activeLanguages, language);
    public static IReadOnlyList<Language> LanguagesExcept(IEnumerable<Language> list, Language language) =>
        [.. list.Where(l => l != language)];

    public static ITextFamily? GetStorageByType(StorageType type)
    {
        if (!Instance.m_storagesByType.TryGetValue(type, out ITextFamily? family))
            KzLog.Error($"Case for {type} not implemented");
        return family;
    }

    public static void Copy(StorageType type, int srcId, int dstId) => GetStorageByType(type)?.Copy(srcId, dstId);

    public static void Load(Language language)
    {
        foreach (ITextFamily family in Instance.Families)
            family.Load(language);
        Instance.LoadAllCommonTexts();
    }

    public static void LoadAll() => Array.ForEach(s_activeLanguages, Load);

    public static void Unload(Language language)
    {
        foreach (ITextFamily family in Instance.Families)
            family.Unload(language);
    }

    public static void UnloadAll()
    {
        Array.ForEach(s_activeLanguages, Unload);
        Instance.m_commonTextStorages.Clear();
        Instance.m_commonTexts.Clear();
    }

    /// <summary>Reads everything anew, after the files have changed.</summary>
    public static void RefreshData()
    {
        DropInstance();
        Language = ChosenLanguage;
    }

    /// <summary>The place of a language among the active ones, or -1.</summary>
    internal static int SlotOf(Language language) => Array.IndexOf(s_activeLanguages, language);

    protected override void OnEnable()
    {
        m_storagesByType = Families.ToDictionary(family => family.StorageType);
        if (ParsedDataAssetName.Equals(name, StringComparison.OrdinalIgnoreCase) || s_instance == this)
            return;

        if (s_instance != null)
        {
            KzLog.Warning($"TextStorage Memory leak? This name: {name}, static instance name: {s_instance.name}");
            DestroyNow(this);
            return;
        }

        s_instance = this;
        Init();
    }

    private static bool TryLoadFromAsset(Language language)
    {
        string path = GetParsedAssetPath(language);
        if (Loader.LoadTextStorage(path) is not { } snapshot)
        {
            KzLog.Warning($"Load text storage '{language}' from asset failed: {path}");
            return false;
        }

        // The root gathers records as it is asked, so it is a copy: the snapshot stays as packed.
        DropInstance();
        Clone(snapshot).OnEnable();
        return true;
    }

    private static void DropInstance()
    {
        DestroyNow(s_instance);
        s_instance = null;
    }

    private void Init()
    {
        SpreadLanguage();
        if (m_commonTextStorages.Count > 0)
            CommonTextsToDictionary();
        else
            LoadAllCommonTexts();

        // Mines and dreadnoughts have no texts of their own, so every start warns of these two.
        foreach (StorageType type in Enum.GetValues<StorageType>())
        {
            if (!m_storagesByType.TryGetValue(type, out ITextFamily? family))
                KzLog.Warning($"TextStorage for '{type}' not found");
            else if (!family.IsLoaded(m_language))
                family.Load(m_language);
        }
    }

    private void SwitchTo(Language language)
    {
        m_language = language;
        SpreadLanguage();

        // A root built before the bundle was open has not seen the list of files yet.
        if (m_commonTextStorages.Count == 0 && CanLoadFromAsset())
            LoadAllCommonTexts();
        else
            CommonTextsToDictionary();
        UpdateLinks();
    }

    private void SpreadLanguage()
    {
        foreach (ITextStorage storage in Storages)
            storage.Language = m_language;
    }

    private void LoadAllCommonTexts()
    {
        m_commonTextStorages.Clear();
        if (Loader.LoadTextAsset(CommonTextPathsPath) is not { } list)
        {
            KzLog.Error("Load '" + CommonTextPathsPath + "' failed");
            return;
        }

        string[] entries = list.Split(['\r', '\n'], StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        foreach (string entry in entries.Where(entry => !entry.StartsWith("//", StringComparison.Ordinal)))
            m_commonTextStorages.Add(CommonTextStorage.Create("common/" + entry, entry));
        SpreadLanguage();
        CommonTextsToDictionary();
    }

    private void CommonTextsToDictionary()
    {
        m_commonTexts.Clear();
        foreach (CommonTextStorage storage in m_commonTextStorages)
            storage.ForeachPair(m_language, (key, text) => m_commonTexts[key] = text.Value);
    }
}
