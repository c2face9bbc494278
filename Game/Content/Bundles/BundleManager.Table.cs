/*
 * Lists the bundles as one table and answers questions about it by type, file name or scene. Scene
 * and Record build the rows, and the lookups are derived from the finished list, so a new bundle
 * needs only a row here to be found. A row's Http decides where its file is: in the save folder if
 * it is patchable and the http-content switch is on, otherwise with the game's own bundles.
 * BundleDownloader builds its packs from the same rows.
 */
namespace Game.Content;

// Every bundle that the game knows. The builder packs by this table and the content server serves by it.
public sealed partial class BundleManager
{
    /// <summary>
    /// Also the answer for "not found", so test for it before going on: GetPackType, for one,
    /// answers Other for a type that no pack holds.
    /// </summary>
    public const BundleType InvalidType = (BundleType)(-1);
    /// <summary>
    /// Part of every Name, so GetBundleDataByName finds ui.zedivo3d but not ui.
    /// </summary>
    public const string FILE_EXTENSION = ".zedivo3d";

    /// <summary>
    /// Each type may stand here once, as the dictionary below throws on a second row and the class
    /// then fails to initialise. File names must differ too, since a scene's folders are dropped
    /// from them and the bundles share a folder.
    /// </summary>
    public static IReadOnlyList<BundleData> Bundles { get; } =
    [
        Scene(BundleType.Scene_Battle_01, "battle/battle_scene_arena"),
        Scene(BundleType.Scene_Battle_02, "battle/battle_scene_crusade01"),
        Scene(BundleType.Scene_Battle_03, "battle/battle_scene_episode_01-03"),
        Scene(BundleType.Scene_Battle_04, "battle/battle_scene_02"),
        Scene(BundleType.Scene_Battle_05, "battle/battle_scene_alien"),
        Scene(BundleType.Scene_Battle_06_01, "battle/battle_scene_episode_06-01"),
        Scene(BundleType.Scene_Battle_06_02, "battle/battle_scene_episode_06-02"),
        Scene(BundleType.Scene_Battle_06_03, "battle/battle_scene_episode_06-03"),
        Scene(BundleType.Scene_Battle_06_04, "battle/battle_scene_episode_06-04"),
        Scene(BundleType.Scene_Battle_07_01, "battle/battle_scene_episode_07-01"),
        Scene(BundleType.Scene_Battle_07_02, "battle/battle_scene_episode_07-02"),
        Scene(BundleType.Scene_Battle_07_03, "battle/battle_scene_episode_07-03"),
        Scene(BundleType.Scene_Battle_07_04, "battle/battle_scene_episode_07-04"),
        Scene(BundleType.Scene_Battle_08_01, "battle/battle_scene_episode_08-01"),
        Scene(BundleType.Scene_Battle_08_02, "battle/battle_scene_episode_08-02"),
        Scene(BundleType.Scene_Battle_Destroyer, "battle/battle_scene_destroyer"),
        Scene(BundleType.Scene_Campaign_01, "campaign_01"),
        Scene(BundleType.Scene_Campaign_02, "campaign_02-episode"),
        Scene(BundleType.Scene_Campaign_03, "campaign_03-episode"),
        Scene(BundleType.Scene_Campaign_04, "campaign_04-episode"),
        Scene(BundleType.Scene_Campaign_05, "campaign_05-episode"),
        Scene(BundleType.Scene_Campaign_06, "campaign_06-episode"),
        Scene(BundleType.Scene_Campaign_07, "campaign_07-episode"),
        Scene(BundleType.Scene_Campaign_08, "campaign_08-episode"),
        Scene(BundleType.Scene_Crusade, "crusade_map_static"),
        Scene(BundleType.Scene_CrusadeEvent, "moon_map"),
        Scene(BundleType.Scene_Destroyer, "destroyer_map"),
        Scene(BundleType.Scene_Adventure_01, "survival_scene_christmas_01", file: "survival_scene_01"),
        Scene(BundleType.Scene_Chests, "Chest_scenes/chests"),
        Scene(BundleType.Scene_Hangar, "hangar"),
        Scene(BundleType.Scene_UICore, "ui_core"),
        Scene(BundleType.Scene_MaintenanceMinigame, "maintenance_minigame"),
        Scene(BundleType.Scene_Flappy, "april_fools"),
        Record(BundleGroup.GameData, BundleType.Config, "config", patchable: true),
        Record(BundleGroup.GameData, BundleType.Localization, "localization", patchable: true),
        Record(BundleGroup.GameData, BundleType.GameData, "game_data", patchable: true),
        Record(BundleGroup.UI, BundleType.UI_RemoteOfferTextures, "ui_remote_offers", patchable: true),
        Record(BundleGroup.UI, BundleType.UI_OfferTextures, "ui_offers"),
        Record(BundleGroup.UI, BundleType.UI_Textures, "ui_textures"),
        Record(BundleGroup.UI, BundleType.UI_Objects, "ui"),
        Record(BundleGroup.Effects, BundleType.AbilityEffects, "ability_effects"),
        Record(BundleGroup.Animations, BundleType.ShipAnimations, "ship_animations"),
        Record(BundleGroup.Sounds, BundleType.Sounds, "sounds"),
        Record(BundleGroup.Ships, BundleType.Ships, "ships"),
        Record(BundleGroup.Campaign, BundleType.CampaignModels, "campaign_prefabs"),
        Record(BundleGroup.Encounters, BundleType.Scene_Encounters, "encounters"),
    ];

    /// <summary>
    /// This and the dictionary below must stay under Bundles in the text: static initialisers run
    /// from top to bottom, and above it they would read null.
    /// </summary>
    public static IReadOnlyList<BundleType> UsedBundleTypes { get; } = [.. Bundles.Select(bundle => bundle.Type)];

    private static readonly Dictionary<BundleType, BundleData> s_recordsByType = Bundles.ToDictionary(bundle => bundle.Type);

    /// <summary>Whether the patchable bundles come from the content server.</summary>
    public static bool HTTP => Switches.Has("http-content");

    public static BundleData? GetBundleData(BundleType type) => s_recordsByType.GetValueOrDefault(type);
    public static BundleData? GetBundleDataByName(string bundleName) => Bundles.FirstOrDefault(bundle => bundle.Name == bundleName);

    public static void ForEach(BundleGroup group, Action<BundleData> action)
    {
        foreach (BundleData bundle in Bundles.Where(bundle => bundle.Group == group))
            action(bundle);
    }

    /// <summary>The bundle of a scene, by its name or path; <see cref="InvalidType"/> for built-in and encounter scenes.</summary>
    public static BundleType GetSceneBundleType(string sceneName)
    {
        // Folders, extension and case don't count: Assets/Scenes/Hangar.zedivo finds Scene_Hangar.
        string wanted = Path.GetFileNameWithoutExtension(sceneName);
        // Compares scene names, not bundle file names: survival_scene_christmas_01 finds
        // Scene_Adventure_01, but survival_scene_01 finds nothing. Rows made by Record alone have
        // no scene paths and never match.
        return Bundles.FirstOrDefault(bundle => bundle.StaticAssetPaths.Any(IsWanted))?.Type ?? InvalidType;

        bool IsWanted(string path) => wanted.Equals(Path.GetFileNameWithoutExtension(path), StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>
    /// Says where the file belongs, not that it is there; a type without a row gives an empty
    /// string. For a served bundle this must agree with the path a Pack downloads to, or, for
    /// Config, the one Commit moves it to.
    /// </summary>
    public static string GetPath(BundleType type) =>
        GetBundleData(type) is { } bundle ? Path.Combine(bundle.Http ? App.savePath : App.bundlePath, bundle.Name) : "";

    /// <summary>
    /// "battle/battle_scene_arena" gives the file battle_scene_arena.zedivo3d and the scene path
    /// assets/scenes/battle/battle_scene_arena.zedivo. A file name is passed only where it differs
    /// from the scene's. Scenes are not patchable, so GetPath looks for them in App.bundlePath
    /// whatever the switch says.
    /// </summary>
    private static BundleData Scene(BundleType type, string scene, string? file = null) =>
        Record(BundleGroup.Scenes, type, file ?? Path.GetFileName(scene)) with { StaticAssetPaths = [$"assets/scenes/{scene}.zedivo"] };

    /// <summary>
    /// Patchable is off unless a row asks for it, so only Config, Localization, GameData and
    /// UI_RemoteOfferTextures can come from the content server.
    /// </summary>
    private static BundleData Record(BundleGroup group, BundleType type, string file, bool patchable = false) =>
        new(group, type, patchable, file + FILE_EXTENSION);

    /// <summary>One row of the table.</summary>
    /// <param name="Patchable">A new version can be published without a new client.</param>
    /// <param name="Name">The file name.</param>
    public sealed record BundleData(BundleGroup Group, BundleType Type, bool Patchable, string Name)
    {
        /// <summary>The file comes from the content server and is kept in the player's data folder.</summary>
        public bool Http => Patchable && HTTP;

        /// <summary>The paths of the scenes inside.</summary>
        public IReadOnlyList<string> StaticAssetPaths { get; init; } = [];
    }
}
