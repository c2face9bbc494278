namespace Game.Modes;

/// <summary>
/// The player's part in a clan war. The server decides on phases, opponents and scores; here stands how far the player has come in the
/// stage's list of enemies, and how damaged the ships of both sides are.
/// </summary>
public sealed partial class ClanWarState : IRestartingSection
{
    /// <summary>The war's phase, as far as this game can know it.</summary>
    public enum Type
    {
        /// <summary>The server has not told anything yet.</summary>
        Invalid = 0,

        /// <summary>The clan is at war without the player.</summary>
        PlayerSkip = 1,

        /// <summary>The clan is not at war in this stage.</summary>
        ClanSkip = 2,

        /// <summary>What is known is out of date.</summary>
        WaitingForUpdate = 3,

        /// <summary>Preparation.</summary>
        Phase1 = 4,

        /// <summary>Preparation is over, and the server has not announced the battles yet.</summary>
        PostPhase1 = 5,

        /// <summary>The only phase in which battles start.</summary>
        Phase2 = 6,

        /// <summary>The battles are over, and the server has not announced what follows.</summary>
        PostPhase2 = 7,

        SeasonChange = 8,

        /// <summary>No season is planned.</summary>
        NotStarted = 9,
    }

    public static ClanWarState? Instance => PlayerData.WorkingCopy?.ClanWar;

    /// <summary>With <see cref="CachedStageNumber"/>, the stage that all else here belongs to.</summary>
    [Member(1), Key("season")] public int CachedSeason { get; set; } = -1;

    [Member(2), Key("stageNumber")] public int CachedStageNumber { get; set; } = -1;

    /// <summary>The player's ships that have fought in this stage. The others are whole.</summary>
    [Member(3), Key("playerUnits")] public List<UnitInfo> PlayerUnits { get; set; } = [];

    /// <summary>The ships of the enemy who is under attack.</summary>
    [Member(4), Key("enemyUnits")] public List<UnitInfo> EnemyUnits { get; set; } = [];

    /// <summary>In the order of attack. Taken from the server once in a stage; null until then.</summary>
    [Member(5), Key("enemies")] public List<PlayerInfo>? Enemies { get; set; }

    /// <summary>Who is under attack; the number of enemies once all are beaten.</summary>
    [Member(6), Key("enemyIndex")] public int EnemyIndex { get; set; } = -1;

    /// <summary>The ship for whose repair the clan was asked last.</summary>
    [Member(7), Key("shipInRepair")] public int ShipInRepair { get; set; } = ItemStorage.INVALID_ID;

    /// <summary>As the battle began. The result window compares them with the present ones.</summary>
    public int AllyScoresBeforeBattle { get; set; }

    /// <inheritdoc cref="AllyScoresBeforeBattle"/>
    public int EnemyScoresBeforeBattle { get; set; }

    public Type Current => ClanWarStateObserverTask.ClanWarInfo is { } info ? GetPhase(info, TimeManager.CurrentTimeGMT0) : Type.Invalid;

    /// <summary>Until the phase ends.</summary>
    public int SecondsLeft => Math.Max((Info?.ChangeTime ?? 0) - TimeManager.CurrentTimeGMT0, 0);

    public int NumberOfStages => Info == null ? 0 : GeneralData.Current.ClanWar.NumberOfStages;
    public int AllyScore => Info?.AllyClanScore ?? 0;
    public int EnemyScore => Info?.EnemyClanScore ?? 0;
    public string EnemyClanName => Info?.EnemyClanName ?? "";
    public PlayerInfo? CurrentEnemy => GetEnemy(EnemyIndex);

    /// <summary>The ships of the enemy who is under attack, or null.</summary>
    public IReadOnlyList<IUnitInstance>? CurrentStageDefenders => CurrentEnemy is { } enemy ? enemy.Deck?.GetHeroes() ?? [] : null;

    private static ClanWarInfo? Info => ClanWarStateObserverTask.ClanWarInfo;

    public PlayerInfo? GetEnemy(int index) => Enemies?.ElementAtOrDefault(index);

    public UnitInfo? GetSavedPlayerUnit(int id) => PlayerUnits.Find(unit => unit.Id == id);

    public UnitInfo? GetSavedEnemyUnit(int id) => EnemyUnits.Find(unit => unit.Id == id);

    public void RemoveSavedUnit(int id) => PlayerUnits.RemoveAll(unit => unit.Id == id);

    /// <summary>Takes over what the server has told. A new stage forgets all wounds; within a stage the enemies stay.</summary>
    public void OnInfoReceived(ClanWarInfo? info)
    {
        // A battle may outlast its stage, and still counts for it. The next one begins when the battle has ended.
        if (info == null || IsStarted)
            return;

        if ((info.Season, info.StageNumber) != (CachedSeason, CachedStageNumber))
        {
            PlayerUnits = [];
            EnemyUnits = [];
            Enemies = null;
            EnemyIndex = -1;
        }

        if (info.State == EClanWarState.Battle && Enemies == null && info.Enemies is { } enemies)
        {
            Enemies = [.. enemies];
            SelectEnemy(0);
        }

        CachedSeason = info.Season;
        CachedStageNumber = info.StageNumber;
    }

    /// <summary>Brings up an enemy, whole. The index behind the last one says that all are beaten.</summary>
    public void SelectEnemy(int index)
    {
        if (index < 0 || Enemies is not { } enemies || index > enemies.Count)
            return;

        EnemyIndex = index;
        EnemyUnits = [.. (GetEnemy(index)?.Deck?.HeroesAsList ?? []).Select(ship => new UnitInfo { Id = ship.Id, Level = ship.Level })];
    }

    /// <summary>Takes lost ships out of the player's fleet.</summary>
    public void UpdateDeck() => PlayerData.Current.HeroCollection.ClanWarDeck.Withdraw(
        [.. PlayerUnits.Where(ship => ship.Health01 <= 0).Select(ship => ship.Id)]);

    private Type GetPhase(ClanWarInfo info, int now)
    {
        if ((info.Season, info.StageNumber) != (CachedSeason, CachedStageNumber))
            return Type.WaitingForUpdate;

        bool isOver = now >= info.ChangeTime;
        return info.State switch
        {
            EClanWarState.Battle when Enemies == null || EnemyIndex == -1 => Type.WaitingForUpdate,
            EClanWarState.Battle => OfParticipant(isOver ? Type.PostPhase2 : Type.Phase2),
            EClanWarState.Preparing => OfParticipant(isOver ? Type.PostPhase1 : Type.Phase1),
            EClanWarState.Idle when info.ChangeTime < 0 => Type.NotStarted,
            EClanWarState.Idle => isOver ? Type.WaitingForUpdate : Type.SeasonChange,
            _ => Type.Invalid,
        };

        Type OfParticipant(Type phase) => !info.IsClanAtWar ? Type.ClanSkip : info.IsSkipping ? Type.PlayerSkip : phase;
    }
}
