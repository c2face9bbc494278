/*
 * Holds one text storage per design table as a field of the root and gives static access to each
 * by integer id. An accessor goes through Instance, so the first call may build the root and read
 * texts, and later calls reach whichever root is current. The root takes its map by StorageType,
 * the spread of the language, loading, unloading and export from the Families list. A new family
 * therefore needs a field, an accessor and a place in that list, with a StorageType of its own,
 * since ToDictionary throws on a duplicate key.
 */
namespace Game.Data;

// One family per design table that has texts.
public sealed partial class TextStorage
{
    /// <summary>
    /// A root built without a snapshot starts with these new storages; OnEnable maps them by
    /// StorageType, and Init gives them the root's language and loads them. The map refers to the
    /// same objects, so putting another storage into a field later would leave GetStorageByType and
    /// Copy working on the old one.
    /// </summary>
    [Serialize] private HeroTextStorage m_heroes = new();
    [Serialize] private MobTextStorage m_mobs = new();
    [Serialize] private CrewTextStorage m_crew = new();
    [Serialize] private DestroyerTextStorage m_destroyers = new();
    [Serialize] private AbilityTextStorage m_abilities = new();
    [Serialize] private PassiveAbilityTextStorage m_passiveAbilities = new();
    [Serialize] private AbilityModifierTextStorage m_abilityModifiers = new();
    [Serialize] private AbilityModifierTreeTextStorage m_abilityModifierTrees = new();
    [Serialize] private CraftTextStorage m_craft = new();
    /// <summary>
    /// Each kind of item has its own storage, so an id means something only together with its kind:
    /// 5 among currencies and 5 among equipment are different records.
    /// </summary>
    [Serialize] private ItemBundleTextStorage m_itemsBundle = new();
    [Serialize] private AddExpTextStorage m_itemsAddExp = new();
    [Serialize] private CurrencyTextStorage m_itemsCurrency = new();
    [Serialize] private EquipmentTextStorage m_itemsEquipment = new();
    [Serialize] private HeroTicketTextStorage m_itemsHeroTicket = new();
    [Serialize] private HeroSkinTextStorage m_itemsHeroSkin = new();
    [Serialize] private PlayerTitleTextStorage m_itemsPlayerTitle = new();
    [Serialize] private AvatarTextStorage m_itemsAvatar = new();
    [Serialize] private FrameTextStorage m_itemsFrame = new();
    [Serialize] private CampaignProgressTextStorage m_itemsCampaignProgress = new();
    [Serialize] private AutoModuleTextStorage m_modulesAuto = new();
    [Serialize] private ProtectionModuleTextStorage m_modulesProtection = new();
    [Serialize] private ActiveModuleTextStorage m_modulesActive = new();
    [Serialize] private PassiveModuleTextStorage m_modulesPassive = new();
    [Serialize] private ArmyTextStorage m_armies = new();
    [Serialize] private EpisodeTextStorage m_episodes = new();
    [Serialize] private MissionTextStorage m_missions = new();
    [Serialize] private DialogTextStorage m_dialogs = new();
    [Serialize] private LootTextStorage m_loot = new();
    [Serialize] private HintTextStorage m_hints = new();
    [Serialize] private SpaceEntityTextStorage m_spaceEntityTextStorage = new();
    [Serialize] private SpaceEnemiesTextStorage m_spaceEnemiesTextStorage = new();

    /// <summary>
    /// Ask for the accessor anew instead of keeping its result. Setting Language swaps the root
    /// when a snapshot loads, and RefreshData drops it, so a kept storage would belong to the
    /// destroyed root.
    /// </summary>
    public static ITextStorage<int, HeroText> Heroes => Instance.m_heroes;
    public static ITextStorage<int, MobText> Mobs => Instance.m_mobs;
    public static ITextStorage<int, CrewText> Crew => Instance.m_crew;
    public static ITextStorage<int, DestroyerText> Destroyers => Instance.m_destroyers;
    public static ITextStorage<int, AbilityText> Abilities => Instance.m_abilities;
    public static ITextStorage<int, PassiveAbilityText> PassiveAbilities => Instance.m_passiveAbilities;
    public static ITextStorage<int, AbilityModifierText> AbilityModifiers => Instance.m_abilityModifiers;
    public static ITextStorage<int, AbilityModifierTreeText> AbilityModifierTrees => Instance.m_abilityModifierTrees;
    public static ITextStorage<int, CraftText> Craft => Instance.m_craft;
    /// <summary>
    /// Code that has only a StorageType value uses GetStorageByType, which returns the same object
    /// as an ITextFamily, or null and a logged error when no family has that type.
    /// </summary>
    public static ITextStorage<int, ItemBundleText> Items_Bundle => Instance.m_itemsBundle;
    public static ITextStorage<int, AddExpText> Items_AddExp => Instance.m_itemsAddExp;
    public static ITextStorage<int, CurrencyText> Items_Currency => Instance.m_itemsCurrency;
    public static ITextStorage<int, EquipmentText> Items_Equipment => Instance.m_itemsEquipment;
    public static ITextStorage<int, HeroTicketText> Items_HeroTicket => Instance.m_itemsHeroTicket;
    public static ITextStorage<int, HeroSkinText> Items_HeroSkin => Instance.m_itemsHeroSkin;
    public static ITextStorage<int, PlayerTitleText> Items_PlayerTitle => Instance.m_itemsPlayerTitle;
    public static ITextStorage<int, AvatarText> Items_Avatar => Instance.m_itemsAvatar;
    public static ITextStorage<int, FrameText> Items_Frame => Instance.m_itemsFrame;
    public static ITextStorage<int, CampaignProgressText> Items_CampaignProgress => Instance.m_itemsCampaignProgress;
    public static ITextStorage<int, AutoModuleText> Modules_Auto => Instance.m_modulesAuto;
    public static ITextStorage<int, ProtectionModuleText> Modules_Protection => Instance.m_modulesProtection;
    public static ITextStorage<int, ActiveModuleText> Modules_Active => Instance.m_modulesActive;
    public static ITextStorage<int, PassiveModuleText> Modules_Passive => Instance.m_modulesPassive;
    /// <summary>
    /// If this is the first text asked for and ChosenLanguage is German, Instance tries the German
    /// snapshot when AvailableLoadFromAsset is on; without one it builds a root whose Init loads
    /// the families in German. Loader and ChosenLanguage must be set before that.
    /// </summary>
    public static ITextStorage<int, ArmyText> Armies => Instance.m_armies;
    public static ITextStorage<int, EpisodeText> Episodes => Instance.m_episodes;
    public static ITextStorage<int, MissionText> Missions => Instance.m_missions;
    public static ITextStorage<int, DialogText> Dialogs => Instance.m_dialogs;
    public static ITextStorage<int, LootText> Loot => Instance.m_loot;
    public static ITextStorage<int, HintText> Hints => Instance.m_hints;
    public static ITextStorage<int, SpaceEntityText> SpaceEntities => Instance.m_spaceEntityTextStorage;
    public static ITextStorage<int, SpaceEnemiesText> SpaceEnemies => Instance.m_spaceEnemiesTextStorage;

    /// <summary>All families, in the order in which they are loaded and exported.</summary>
    public IReadOnlyList<ITextFamily> Families =>
    [
        m_heroes, m_mobs, m_crew, m_destroyers, m_abilities, m_passiveAbilities, m_abilityModifiers, m_abilityModifierTrees, m_craft,
        m_itemsBundle, m_itemsAddExp, m_itemsCurrency, m_itemsEquipment, m_itemsHeroTicket, m_itemsHeroSkin, m_itemsPlayerTitle,
        m_itemsAvatar, m_itemsFrame, m_itemsCampaignProgress, m_modulesAuto, m_modulesProtection, m_modulesActive, m_modulesPassive,
        m_armies, m_episodes, m_missions, m_dialogs, m_loot, m_hints, m_spaceEntityTextStorage, m_spaceEnemiesTextStorage,
    ];
}
