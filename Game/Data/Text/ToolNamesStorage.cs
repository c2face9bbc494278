/*
 * Gathers id-to-name tables for items, heroes and crew and writes them to one binary file, with
 * the matching icon pictures, below a root that the caller passes. SaveNamesAndIconForTool fills
 * the dictionaries of the shared Instance, copies the icons and ends in Save, which serializes
 * whatever Instance holds at that moment. Load goes the other way and replaces Instance as a
 * whole, so a reference taken earlier keeps the old tables.
 */
namespace Game.Data;

/// <summary>The Russian names and the icons of items, ships and crew, exported for the game masters' tool.</summary>
public sealed class ToolNamesStorage
{
    public const string fileName = "data/tool_names";
    public const string TEXTURES_SRC = DataLoader.ResourcesPath + "UI/Textures/";
    public const string TOOL_IMAGES_DIR = "ZAZeri/ZAZeri/Images/Game";

    private static readonly StorageType[] s_itemTables =
    [
        StorageType.Items_Currency, StorageType.Items_Bundle, StorageType.Items_AddExp, StorageType.Items_Equipment,
        StorageType.Items_HeroTicket,
        StorageType.Items_HeroSkin, StorageType.Items_PlayerTitle, StorageType.Items_Avatar, StorageType.Items_Frame,
        StorageType.Items_CampaignProgress,
    ];

    public static ToolNamesStorage Instance { get; private set; } = new();

    [Member(1)] public Dictionary<int, string> itemsDictionary { get; private set; } = [];
    [Member(2)] public Dictionary<int, string> heroesDictionary { get; private set; } = [];
    [Member(3)] public Dictionary<int, string> crewDictionary { get; private set; } = [];

    /// <summary>Reads the file that a deployed server has in its working folder.</summary>
    public static void Load() => Load(File.ReadAllBytes(fileName + ".bin"));

    /// <summary>
    /// A null from the deserializer becomes an empty storage, so Instance is not null after a load.
    /// </summary>
    public static void Load(byte[] bytes) => Instance = Rududa.Deserialize<ToolNamesStorage>(bytes) ?? new ToolNamesStorage();

    /// <summary>Writes names and icons below the root; false when the names could not be saved.</summary>
    public static bool SaveNamesAndIconForTool(string root)
    {
        // Names are looked up in the current language when they are read, so the switch must come
        // before NamesOf; the finally block restores the choice even when a table throws.
        Language chosen = TextStorage.Language;
        TextStorage.Language = Language.Russian;
        try
        {
            // One array serves both the names and the icons. Ids must be unique across these
            // tables, because they end up in one dictionary and ToDictionary throws on a repeated
            // key.
            ItemData[] items = [.. s_itemTables.SelectMany(type => DesignData.Get(type)!.Records).Cast<ItemData>()];
            Instance.itemsDictionary = NamesOf(items);
            Instance.heroesDictionary = NamesOf(HeroStorage.Instance.Items);
            Instance.crewDictionary = NamesOf(CrewStorage.Instance.Items);
            foreach (string icon in items.Select(item => item.Icon).Concat(HeroStorage.Instance.Items.Select(hero => hero.Icon)))
                CopyIcon(root, icon);
            return Save(root);
        }
        finally
        {
            TextStorage.Language = chosen;
        }
    }

    public static bool Save(string root)
    {
        string path = Path.Combine(root, $"Deploy/Server/{fileName}.bin");
        try
        {
            Write(path, Rududa.Serialize(Instance));
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Write(LogKind.Warning, "Server data not saved. Path: " + path);
            return false;
        }
    }

    /// <summary>
    /// Copies a packed picture, if there is one of that name. A name that would lead out of the images' folder is refused.
    /// </summary>
    public static void CopyIcon(string root, string? iconName)
    {
        if (string.IsNullOrEmpty(iconName))
            return;

        try
        {
            // The closing separator ends the prefix test at the folder's edge: without it
            // "../GameOld/x" would pass, because "GameOld" also starts with "Game".
            string folder = Path.GetFullPath(Path.Combine(root, TOOL_IMAGES_DIR)) + Path.DirectorySeparatorChar;
            // Resolves ".." segments and rooted names, so the test below sees where the file would
            // really land.
            string destination = Path.GetFullPath(iconName + ".png", folder);
            if (!destination.StartsWith(folder, StringComparison.Ordinal))
                throw new IOException("the name leaves the folder");

            string source = $"{TEXTURES_SRC}{iconName}.png";
            if (BundleManager.Instance.TryGetAssetBundle(BundleType.UI_Textures, out Bundle? textures) && textures.Has(source))
                Write(destination, textures.ReadBytes(source));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ContentException)
        {
            Log.Write(LogKind.Warning, $"Exception during copy icon {iconName}, Exception: {error.Message}");
        }
    }

    private static Dictionary<int, string> NamesOf(IEnumerable<IStorageData> records) =>
        records.ToDictionary(record => record.Id, record => record.Name);

    private static void Write(string path, byte[] bytes)
    {
        // WriteAllBytes does not create folders, so they are made first; an existing file is
        // overwritten.
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, bytes);
    }
}
