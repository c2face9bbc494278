/*
 * Defines the keys by which sounds, templates and music are looked up in SoundStorage. A caller
 * passes a member to the getter for its enum, which finds the field linked to that member, or
 * gives null if there is none. The enums reuse numbers, such as 1 for Common_DefaultClick,
 * BattleIntro and Lobby; the lookup compares the enum's type too, so they do not clash.
 */
namespace Game.Scene;

/// <summary>The sounds that code asks for.</summary>
public enum SoundType
{
    UNKNOWN = 0,
    /// <summary>
    /// Within one enum the numbers must differ: two linked members with the same value would be one
    /// key, and building the map would throw.
    /// </summary>
    Common_DefaultClick = 1,
    Battle_AbilityPress = 101,
    Battle_AbilityRelease = 102,
    Battle_RadarClick = 103,
    Battle_DebriefingStar = 104,
    Battle_RadarLootSpawn = 105,
    Battle_RadarResource = 106,
    Battle_RewardX2 = 107,
    MtGame_BriefingShow = 201,
    MtGame_DeckSelect = 203,
    MtGame_DeckDeselect = 204,
    MtGame_ShipEquip = 205,
    MtGame_ShipModuleRank = 206,
    MtGame_ShipFirmware = 207,
    MtGame_ShipArrowUpgrade = 208,
    MtGame_ShipCollected = 209,
    MtGame_ShipCollected_Hide = 210,
    MtGame_ChestOpen = 211,
    MtGame_ShopPurchase = 212,
    MtGame_ShipLevelUp = 213,
    MtGame_ShipEquip_Effect = 214,
    MtGame_ClaimDailyReward = 215,
    MtGame_ClaimQuest = 216,
    MtGame_ShipAddExp_Select = 217,
    MtGame_PlayerLevelUp = 218,
    MtGame_ShipAddExp_Click = 219,
    MtGame_Craft = 220,
    Lobby_ModeSelect = 251,
    Map_Pirate = 301,
    Map_Click = 302,
    Destroyer_Lobby_Start = 400,
    SpaceAdventure_MineExplosion = 500,
    SpaceAdventure_CoinCollect = 501,
    SpaceAdventure_StoneCollect = 502,
    SpaceAdventure_ShipExplosion = 503,
    SpaceAdventure_ExitReached = 504,
}

/// <summary>Sounds that are templates, placed in the battle scene.</summary>
public enum SoundPrefabType
{
    UNKNOWN = 0,
    BattleIntro = 1,
    BattleBetweenWaves = 2,
    BattleShieldHit = 3,
    BossCall = 10,
    BossDeath = 11,
    DestroyerDeath = 12,
    DestroyerBattleIntro = 13,
    BattleHullHit = 14,
}

/// <summary>The lists of tracks.</summary>
public enum MusicType
{
    /// <summary>
    /// No field is linked to this value, so GetMusicData gives null for it.
    /// </summary>
    Unknown = 0,
    Lobby = 1,
    Flappy = 2,
    HalloweenMonster = 3,
    MaintenanceMinigame = 4,
    Campaign_01 = 100,
    Campaign_02 = 101,
    Campaign_03 = 102,
    Campaign_04 = 103,
    Campaign_05 = 104,
    Battle_01 = 200,
    Battle_02 = 201,
    Battle_Crusade = 250,
    Battle_Boss = 260,
    Battle_Victory = 270,
    Battle_Defeat = 280,
    Battle_Destroyer = 290,
    SpaceAdventure01 = 400,
}
