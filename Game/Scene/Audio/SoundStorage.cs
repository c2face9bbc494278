/*
 * Holds the sound table as an asset and finds an entry by its enum value. Fields marked with Link
 * are gathered once by reflection into a static map from enum value to field. The three typed
 * getters pass their argument to GetEntry, which reads the mapped field from this instance, so
 * instances share the map but not the entries. A new entry needs just a private field whose Link
 * names its type; there is no switch or list to extend.
 */
using System.Reflection;

namespace Game.Scene;

/// <summary>The table of all music, interface sounds and sound templates that code asks for by type.</summary>
public sealed class SoundStorage : Asset
{
    /// <summary>
    /// Built once, when the type is initialized. Only non-public instance fields are scanned, so an
    /// entry made public would not be found. ToDictionary throws on a repeated key, so linking two
    /// fields to one value would make the initialization fail and with it every use of the table.
    /// </summary>
    private static readonly Dictionary<object, FieldInfo> s_fields = typeof(SoundStorage)
        .GetFields(BindingFlags.Instance | BindingFlags.NonPublic)
        .Where(field => field.IsDefined(typeof(LinkAttribute)))
        .ToDictionary(field => field.GetCustomAttribute<LinkAttribute>()!.Type);

    /// <summary>
    /// An entry starts as an object and not as null, so null from a getter points to a type without
    /// a field. A new MusicData has a delay of -1, which makes HasDelay false and Delay 0 until
    /// data sets it.
    /// </summary>
    [Serialize, Link(MusicType.Lobby)] private MusicData m_musicLobby = new();
    [Serialize, Link(MusicType.Campaign_01)] private MusicData m_musicCampaign01 = new();
    [Serialize, Link(MusicType.Campaign_02)] private MusicData m_musicCampaign02 = new();
    [Serialize, Link(MusicType.Campaign_03)] private MusicData m_musicCampaign03 = new();
    [Serialize, Link(MusicType.Campaign_04)] private MusicData m_musicCampaign04 = new();
    [Serialize, Link(MusicType.Campaign_05)] private MusicData m_musicCampaign05 = new();
    [Serialize, Link(MusicType.Battle_01)] private MusicData m_musicBattle01 = new();
    [Serialize, Link(MusicType.Battle_Crusade)] private MusicData m_musicBattleCrusade = new();
    [Serialize, Link(MusicType.Battle_Boss)] private MusicData m_musicBattleBoss = new();
    [Serialize, Link(MusicType.Battle_Victory)] private MusicData m_musicBattleVictory = new();
    [Serialize, Link(MusicType.Battle_Defeat)] private MusicData m_musicBattleDefeat = new();
    [Serialize, Link(MusicType.Flappy)] private MusicData m_musicFlappy = new();
    [Serialize, Link(MusicType.MaintenanceMinigame)] private MusicData m_musicMaintenanceMinigame = new();
    [Serialize, Link(MusicType.HalloweenMonster)] private MusicData m_musicHalloweenMonster = new();
    [Serialize, Link(MusicType.Battle_Destroyer)] private MusicData m_musicDestroyerBattle = new();
    [Serialize, Link(MusicType.SpaceAdventure01)] private MusicData m_musicSpaceAdventure = new();

    [Serialize, Link(SoundType.Common_DefaultClick)] private SoundData m_common_DefaultClick = new();
    /// <summary>
    /// ArenaMain loads this sound and three more of the battle through GetSoundData when a session
    /// starts, before the battle is built.
    /// </summary>
    [Serialize, Link(SoundType.Battle_AbilityPress)] private SoundData m_battle_AbilityPress = new();
    [Serialize, Link(SoundType.Battle_AbilityRelease)] private SoundData m_battle_AbilityRelease = new();
    [Serialize, Link(SoundType.Battle_RadarClick)] private SoundData m_battle_RadarClick = new();
    [Serialize, Link(SoundType.Battle_DebriefingStar)] private SoundData m_battle_DebriefingStar = new();
    [Serialize, Link(SoundType.Battle_RadarLootSpawn)] private SoundData m_battle_RadarLootSpawn = new();
    [Serialize, Link(SoundType.Battle_RadarResource)] private SoundData m_battle_RadarResource = new();
    [Serialize, Link(SoundType.Battle_RewardX2)] private SoundData m_battle_RewardX2 = new();
    [Serialize, Link(SoundType.MtGame_DeckSelect)] private SoundData m_metagame_DeckSelect = new();
    [Serialize, Link(SoundType.MtGame_DeckDeselect)] private SoundData m_metagame_DeckDeselect = new();
    [Serialize, Link(SoundType.MtGame_ShipEquip)] private SoundData m_metagame_ShipEquip = new();
    [Serialize, Link(SoundType.MtGame_ShipModuleRank)] private SoundData m_metagame_ShipModuleRank = new();
    [Serialize, Link(SoundType.MtGame_ShipFirmware)] private SoundData m_metagame_ShipFirmware = new();
    /// <summary>
    /// The Link value alone decides the lookup; the field's name, which differs from it here, plays
    /// no part.
    /// </summary>
    [Serialize, Link(SoundType.MtGame_ShipArrowUpgrade)] private SoundData m_metagame_ShipArrowUpdate = new();
    [Serialize, Link(SoundType.MtGame_ShipCollected)] private SoundData m_metagame_ShipCollected = new();
    [Serialize, Link(SoundType.MtGame_ShipCollected_Hide)] private SoundData m_metagame_ShipCollected_Hide = new();
    [Serialize, Link(SoundType.MtGame_ChestOpen)] private SoundData m_metagame_ChestOpen = new();
    [Serialize, Link(SoundType.MtGame_ShopPurchase)] private SoundData m_metagame_ShopPurchase = new();
    [Serialize, Link(SoundType.MtGame_ShipLevelUp)] private SoundData m_metagame_ShipLevelUp = new();
    [Serialize, Link(SoundType.MtGame_ShipEquip_Effect)] private SoundData m_metagame_ShipEquip_Effect = new();
    [Serialize, Link(SoundType.MtGame_ClaimDailyReward)] private SoundData m_metagame_ClaimDailyReward = new();
    [Serialize, Link(SoundType.MtGame_ClaimQuest)] private SoundData m_metagame_ClaimQuest = new();
    [Serialize, Link(SoundType.MtGame_ShipAddExp_Select)] private SoundData m_metagame_ShipAddExp_Select = new();
    [Serialize, Link(SoundType.MtGame_PlayerLevelUp)] private SoundData m_metagame_PlayerLevelUp = new();
    [Serialize, Link(SoundType.MtGame_ShipAddExp_Click)] private SoundData m_metagame_ShipAddExp_Click = new();
    [Serialize, Link(SoundType.MtGame_Craft)] private SoundData m_metagame_Craft = new();
    [Serialize, Link(SoundType.Lobby_ModeSelect)] private SoundData m_lobby_ModeSelect = new();
    [Serialize, Link(SoundType.Map_Pirate)] private SoundData m_mtgame_Pirate = new();
    [Serialize, Link(SoundType.Map_Click)] private SoundData m_map_Click = new();
    [Serialize, Link(SoundType.Destroyer_Lobby_Start)] private SoundData m_destroyerLobbyStart = new();
    [Serialize, Link(SoundType.SpaceAdventure_MineExplosion)] private SoundData m_spaceAdventure_MineExplosion = new();
    [Serialize, Link(SoundType.SpaceAdventure_CoinCollect)] private SoundData m_spaceAdventure_CoinCollect = new();
    [Serialize, Link(SoundType.SpaceAdventure_StoneCollect)] private SoundData m_spaceAdventure_StoneCollect = new();
    [Serialize, Link(SoundType.SpaceAdventure_ShipExplosion)] private SoundData m_spaceAdventure_ShipExplosion = new();
    [Serialize, Link(SoundType.SpaceAdventure_ExitReached)] private SoundData m_spaceAdventure_ExitReached = new();

    /// <summary>
    /// These entries hold the path of a template, with no volume or fades of their own.
    /// SoundPrefabData.Load gives its AudioSource, or null when what was loaded is not one.
    /// </summary>
    [Serialize, Link(SoundPrefabType.BattleIntro)] private SoundPrefabData m_battleIntro = new();
    [Serialize, Link(SoundPrefabType.BattleBetweenWaves)] private SoundPrefabData m_battleBetweenWaves = new();
    [Serialize, Link(SoundPrefabType.BattleShieldHit)] private SoundPrefabData m_battleShieldHit = new();
    [Serialize, Link(SoundPrefabType.BattleHullHit)] private SoundPrefabData m_battleHullHit = new();
    [Serialize, Link(SoundPrefabType.BossCall)] private SoundPrefabData m_bossCall = new();
    [Serialize, Link(SoundPrefabType.BossDeath)] private SoundPrefabData m_bossDeath = new();
    [Serialize, Link(SoundPrefabType.DestroyerDeath)] private SoundPrefabData m_destroyerDeath = new();
    [Serialize, Link(SoundPrefabType.DestroyerBattleIntro)] private SoundPrefabData m_destroyerBattleIntro = new();

    public static SoundStorage Instance => SettingsAsset<SoundStorage>.BuiltIn("data/sounds");

    /// <summary>
    /// The cast checks the class of the entry: a SoundType linked to a MusicData field would give
    /// null, just as a type without a field does. Callers have to expect null.
    /// </summary>
    public SoundData? GetSoundData(SoundType type) => GetEntry(type) as SoundData;

    public MusicData? GetMusicData(MusicType type) => GetEntry(type) as MusicData;

    public SoundPrefabData? GetPrefabData(SoundPrefabType type) => GetEntry(type) as SoundPrefabData;

    /// <summary>
    /// Makes this asset known to SettingsAsset, which Instance asks for the table.
    /// </summary>
    protected override void OnEnable() => SettingsAsset<SoundStorage>.Register(this);

    /// <summary>
    /// The key is a boxed enum, and two of these are equal only if both type and value match. So
    /// SoundType.Common_DefaultClick and MusicType.Lobby, both 1, lead to m_common_DefaultClick and
    /// m_musicLobby. For a value without a field the map gives null, and the conditional call
    /// passes that null on.
    /// </summary>
    private object? GetEntry(object type) => s_fields.GetValueOrDefault(type)?.GetValue(this);

    /// <summary>Names the type by which an entry is asked for.</summary>
    [AttributeUsage(AttributeTargets.Field)]
    private sealed class LinkAttribute(object type) : Attribute
    {
        /// <summary>
        /// Kept as object so that the enum's type stays with its value; as a plain int, equal
        /// numbers of different enums would collide in the map.
        /// </summary>
        public object Type => type;
    }
}
