/*
 * Holds the tuning numbers of a player's progression and answers questions about them. The values
 * are serialized fields, and the initialisers stand where nothing else was loaded. Callers reach
 * the object through GameParamsStorage.Player and either read a value or table directly or ask a
 * method. GetBattleLevel picks one of the unlock levels by battle type, while the lookups by level
 * all pass through At, which checks the level, reads the table and rounds. Nothing here compares a
 * level with the player's own; that is left to the caller.
 */
namespace Game.Data;

/// <summary>The player's progression, and the lowest level (or the mission) at which each feature opens.</summary>
public sealed class PlayerParams : IGameParams
{
    /// <summary>
    /// The lookups below don't clamp to this: with a maximum of 100, level 101 still goes to the
    /// table.
    /// </summary>
    [Serialize, Member(1)] private int m_maxLevel = 100;
    [Serialize, Member(3)] private int m_maxVIPLevel = 100;
    /// <summary>
    /// The first label names what goes into the table and the second what comes out, as for the
    /// other tables here. This is the only one whose output is a level.
    /// </summary>
    [Serialize, Member(4)] private LinearTableFunction m_expToVIPLevel = new("VIP Experience", "VIP Level");
    [Serialize, Member(5)] private LinearTableFunction m_playerLevelToMaxStamina = new("Player Level", "Max Stamina");
    [Serialize, Member(6)] private int m_startSilverCount = 150;
    [Serialize, Member(7)] private LinearTableFunction m_playerLevelToRegenStamina = new("Player Level", "Stamina");
    /// <summary>
    /// Levels count from 1, the lowest that At accepts, so a value of 1 opens the feature from the
    /// start.
    /// </summary>
    [Serialize, Member(8)] private int m_autoBattlePlayerLevel = 1;
    [Serialize, Member(9)] private int m_fastBattlePlayerLevel = 1;
    /// <summary>
    /// A mission id, not a level, so it must not be compared with the player's level.
    /// </summary>
    [Serialize, Member(10)] private int m_missionIdForShowDifficultButtons = -1;
    [Serialize, Member(11)] private int m_missionIdForShowRecordButton = -1;
    /// <summary>
    /// GetBattleLevel has no case that returns this one; it is read through FlappyPlayerLevel.
    /// </summary>
    [Serialize, Member(12)] private int m_flappyModePlayerLevel = 5;
    [Serialize, Member(13)] private int m_crusadePlayerLevel = 7;
    [Serialize, Member(14)] private int m_arenaPlayerLevel = 11;
    [Serialize, Member(15)] private int m_titanPlayerLevel = 25;
    /// <summary>
    /// Shared by clan bosses and clan wars in GetBattleLevel, so a change moves both.
    /// </summary>
    [Serialize, Member(16)] private int m_clanPlayerLevel = 50;
    /// <summary>
    /// Applies to one kind of challenge only. Ship graveyard battles have the same battle type but
    /// their own level, and a challenge of any other kind gets 0.
    /// </summary>
    [Serialize, Member(17)] private int m_challengesPlayerLevel = 15;
    [Serialize, Member(18)] private int m_missionIdForUnlockHardMode = -1;
    [Serialize, Member(19)] private int m_dailyQuestsPlayerLevel = 8;
    [Serialize, Member(20)] private int m_shipGraveyardPlayerLevel = 15;
    [Serialize, Member(21)] private int m_grandArenaPlayerLevel = 20;
    [Serialize, Member(22)] private int m_shipsFactoryPlayerLevel = 10;
    [Serialize, Member(23)] private LinearTableFunction m_levelToExp = new("Level", "Experience");
    [Serialize, Member(24)] private int m_crewPlayerLevel = 30;
    [Serialize, Member(25)] private int m_destroyerPlayerLevel = 15;
    [Serialize, Member(26)] private int m_dropoutMenuPlayerLevel = 20;
    [Serialize, Member(27)] private int m_spaceLootPlayerLevel = 5;
    [Serialize, Member(28)] private LinearTableFunction m_levelToSupplyPointExp = new("Level", "Supply Point Experience");

    public string Name => "Player";
    public int MaxLevel => m_maxLevel;
    public int MaxVIPLevel => m_maxVIPLevel;
    public LinearTableFunction ExpToVIPLevel => m_expToVIPLevel;
    public LinearTableFunction PlayerLevelToMaxStamina => m_playerLevelToMaxStamina;
    public int StartSilverCount => m_startSilverCount;
    public LinearTableFunction PlayerLevelToRegenStamina => m_playerLevelToRegenStamina;
    public int AutoBattlePlayerLevel => m_autoBattlePlayerLevel;
    public int FastBattlePlayerLevel => m_fastBattlePlayerLevel;
    public int MissionIdForShowDifficultButtons => m_missionIdForShowDifficultButtons;
    public int MissionIdForShowRecordButton => m_missionIdForShowRecordButton;
    public int FlappyPlayerLevel => m_flappyModePlayerLevel;
    public int CrusadePlayerLevel => m_crusadePlayerLevel;
    public int ArenaPlayerLevel => m_arenaPlayerLevel;
    public int TitanPlayerLevel => m_titanPlayerLevel;
    public int ClanPlayerLevel => m_clanPlayerLevel;
    public int ChallengesPlayerLevel => m_challengesPlayerLevel;
    public int MissionIdForUnlockHardMode => m_missionIdForUnlockHardMode;
    public int DailyQuestsPlayerLevel => m_dailyQuestsPlayerLevel;
    public int ShipGraveyardPlayerLevel => m_shipGraveyardPlayerLevel;
    public int GrandArenaPlayerLevel => m_grandArenaPlayerLevel;
    public int ShipsFactoryPlayerLevel => m_shipsFactoryPlayerLevel;
    /// <summary>
    /// Reading the table directly skips the level check in At; GetExpForLevel includes it.
    /// </summary>
    public LinearTableFunction PlayerLevelToExp => m_levelToExp;
    public int CrewPlayerLevel => m_crewPlayerLevel;
    public int DestroyerPlayerLevel => m_destroyerPlayerLevel;
    public int DropoutMenuPlayerLevel => m_dropoutMenuPlayerLevel;
    public int SpaceLootPlayerLevel => m_spaceLootPlayerLevel;
    public LinearTableFunction PlayerLevelToSupplyPointExp => m_levelToSupplyPointExp;

    /// <summary>The level that opens the battles of a mode; 0 for those that are always open.</summary>
    /// <param name="kind">Of the challenges.</param>
    public int GetBattleLevel(BattleType type, Challenge.Mode kind) => type switch
    {
        BattleType.Crusade => CrusadePlayerLevel,
        BattleType.Challenge when kind == Challenge.Mode.Challenge => ChallengesPlayerLevel,
        BattleType.Challenge when kind == Challenge.Mode.ShipGraveyard => ShipGraveyardPlayerLevel,
        BattleType.Arena => ArenaPlayerLevel,
        BattleType.Titan => TitanPlayerLevel,
        BattleType.GrandArena => GrandArenaPlayerLevel,
        BattleType.ClanBoss or BattleType.ClanWar => ClanPlayerLevel,
        BattleType.Destroyer => DestroyerPlayerLevel,
        _ => 0,
    };

    public int GetExpForLevel(int level) => At(m_levelToExp, level);
    public int GetMaxStamina(int playerLevel) => At(m_playerLevelToMaxStamina, playerLevel);
    public int GetRegenStamina(int playerLevel) => At(m_playerLevelToRegenStamina, playerLevel);
    public int GetSupplyPointExpForLevel(int level) => At(m_levelToSupplyPointExp, level);

    /// <summary>The VIP table leads from experience to level, so it is read backwards; one that cannot be gives 0.</summary>
    public int GetExpForVIPLevel(int vipLevel) => At(m_expToVIPLevel.CachedInverse, vipLevel);

    /// <summary>
    /// The level is checked first, so 0 or a negative one throws even when there is no table. For a
    /// valid level a missing table gives 0: level 1 without a table is 0, level 0 is an exception.
    /// The inverse of the VIP table relies on this, since it may be null. There is no upper limit
    /// here.
    /// </summary>
    private static int At(LinearTableFunction? table, int level) =>
        level < 1 ? throw new ArgumentException() : table?.EvaluateAndRoundToInt(level) ?? 0;
}
