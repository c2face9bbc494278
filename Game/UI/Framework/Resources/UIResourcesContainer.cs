using System.Diagnostics.CodeAnalysis;

namespace Game.UI;

/// <summary>A name by which code and tables ask for an atlas. Several may lead to one page, which saves draw calls.</summary>
public sealed class AtlasSetting
{
    private string m_name = "";

    /// <summary>The folder of <c>Content/ui/atlases</c> that answers for it, where none has its own name.</summary>
    private string m_targetFolder = "";

    public string Name => m_name;

    /// <summary>An entry with fonts has no sprites: it serves the texts of one language.</summary>
    private Language m_fontLanguage = Language.English;
    private List<FontSetting> m_fonts = [];

    public bool IsFontAtlas => m_fonts.Count > 0;
    public Font? DefaultFont => m_fonts.FirstOrDefault()?.ReferenceAsset;

    public Atlas? ReferenceAsset => Atlas.Named(m_name) ?? (m_targetFolder.Length > 0 ? Atlas.Named(m_targetFolder) : null);

    public bool CheckFontLanguage(Language language) => IsFontAtlas && m_fontLanguage == language;

    public void LoadFonts() => m_fonts.ForEach(font => font.Load(m_targetFolder));

    public void UnloadFonts() => m_fonts.ForEach(font => font.Unload());
}

/// <summary>Lists the interface's atlases and texture folders, and finds the atlas that holds an icon.</summary>
public sealed class UIResourcesContainer : Asset
{
    private static readonly string[] s_shipAtlases = ["ShipIconAtlas", "ShipIconAtlas2", "ShipIconAtlas3"];
    private static readonly string[] s_mainAtlases = ["MainAtlas", "MainAtlas2", "MainAtlas3", "MainAtlas4", "MainAtlas5"];

    private static readonly string[] s_itemAtlases =
    [
        "ItemIconsAtlas", "ItemIconsAtlas2", "ItemIconsAtlas3", "CharactersAtlas", "CharactersAtlas2",
        Avatars.AtlasName, Frames.AtlasName, "MissionAtlas",
    ];

    // In the order in which an icon is searched for.
    private static readonly string[] s_atlasesForShips = [.. s_shipAtlases, .. s_itemAtlases];
    private static readonly string[] s_atlasesForItems = [.. s_itemAtlases, s_shipAtlases[0]];

    private static UIResourcesContainer? s_container;

    private List<AtlasSetting> m_atlases = [];
    private List<string> m_texturePaths = [];

    public IReadOnlyList<string> TexturePaths => m_texturePaths;

    /// <summary>Null while the interface's bundle isn't open.</summary>
    public static UIResourcesContainer? GetContainer()
    {
        const string PATH = "UI/atlases.asset";
        if (!s_container && DataLoader.AssetExist(BundleType.UI_Objects, PATH))
            s_container = DataLoader.LoadAsset<UIResourcesContainer>(BundleType.UI_Objects, PATH);
        return s_container.Alive();
    }

    public static bool TryGetAtlasForItemIcon(string? itemIconName, [NotNullWhen(true)] out Atlas? atlas) => TryFind(
        itemIconName?.StartsWith("ship", StringComparison.Ordinal) == true ? s_atlasesForShips : s_atlasesForItems,
        itemIconName,
        out atlas);

    public static bool TryGetMainAtlasForIcon(string? iconName, [NotNullWhen(true)] out Atlas? atlas) =>
        TryFind(s_mainAtlases, iconName, out atlas);

    /// <summary>The first font of the first entry; none where that holds sprites.</summary>
    public Font? DefaultFont => m_atlases.FirstOrDefault()?.DefaultFont;

    /// <summary>
    /// For the loading screen: otherwise the first window that searches for an icon waits for each page on the way. Of the fonts only
    /// those of the player's language are loaded, or else the English ones.
    /// </summary>
    public void LoadAll()
    {
        foreach (AtlasSetting setting in m_atlases.Where(setting => !setting.IsFontAtlas))
            _ = setting.ReferenceAsset;

        AtlasSetting? fonts = m_atlases.FindLast(setting => setting.CheckFontLanguage(TextStorage.Language))
            ?? m_atlases.Find(setting => setting.CheckFontLanguage(Language.English));
        fonts?.LoadFonts();
    }

    /// <summary>Lets templates show the built-in fonts again.</summary>
    public void ClearReferences() => m_atlases.ForEach(setting => setting.UnloadFonts());

    /// <summary>By a listed name, or by the name of its folder.</summary>
    public Atlas? GetAtlasByName(string atlasName)
    {
        for (int i = m_atlases.Count - 1; i >= 0; i--)
        {
            if (m_atlases[i].Name == atlasName && m_atlases[i].ReferenceAsset is { } atlas)
                return atlas;
        }

        return Atlas.Named(atlasName);
    }

    // Every card that is shown asks for several icons, each of which may lie in the last atlas, so it must leave no garbage.
    private static bool TryFind(string[] atlasNames, string? sprite, [NotNullWhen(true)] out Atlas? atlas)
    {
        atlas = null;
        if (sprite is null || GetContainer() is not { } container)
            return false;

        foreach (string name in atlasNames)
        {
            atlas = container.GetAtlasByName(name);
            if (atlas?.Get(sprite) is not null)
                return true;
        }

        atlas = null;
        return false;
    }
}
