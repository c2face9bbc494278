namespace Game.Modes;

/// <summary>
/// What the player record keeps of the grand arena, and its fights: series of up to three battles, fleet against fleet, whose majority
/// decides. The server keeps the ladder and offers the opponents.
/// </summary>
public sealed partial class GrandArenaState : IRestartingSection
{
    private List<Player?> m_agressors = [];
    private List<Player?> m_defenders = [];

    /// <summary>
    /// <see cref="Pending"/> is a fight that is under way. All but that and <see cref="None"/> wait for the server;
    /// <see cref="Repick"/> asks it for other opponents.
    /// </summary>
    public enum ResultType { None = 0, Repick = 1, Victory = 2, Defeat = 3, Pending = 4, Draw = 5 }

    public static GrandArenaState? Instance => PlayerData.WorkingCopy?.GrandArenaState;
    public static GrandArenaConfig ArenaConfig => GeneralData.Current.GrandArenaConfig;

    [Member(1), Key("result")] public ResultType Result { get; set; }

    /// <summary>-1 until the first answer of the server.</summary>
    [Member(3), Key("lives")] public int Lives { get; set; } = -1;

    /// <summary>Those of this season.</summary>
    [Member(4), Key("lpurch")] public int LivesPurchases { get; set; }

    [Member(5), Key("enemy_ids")] public List<int>? EnemyIds { get; set; }
    [Member(6), Key("sel_enemy_id")] public int SelectedEnemyId { get; set; } = SharedConsts.INVALID_CLIENT_ID;

    /// <summary>Names the last fight, so that it is scored only once.</summary>
    [Member(7), Key("uid")] public string? StateUId { get; set; }

    [Member(8), Key("ssn")] public int Season { get; set; } = -1;

    public bool IsBattleResult => Result is ResultType.Victory or ResultType.Defeat or ResultType.Draw;
    public bool Victory => Result == ResultType.Victory;
    public bool Repick => Result == ResultType.Repick;

    /// <summary>A series is under way.</summary>
    public bool IsBattleActive { get; private set; }

    /// <summary>The number of battles that are decided.</summary>
    public int BattleNumber { get; private set; }

    public int VictoryCount { get; private set; }
    public int DefeatCount => BattleNumber - VictoryCount;
    public int NumberOfDecks { get; private set; }
    public Player? CurrentAgressor => m_agressors.ElementAtOrDefault(BattleNumber);
    public Player? CurrentDefender => m_defenders.ElementAtOrDefault(BattleNumber);

    /// <summary>The player's own place when the last fight began.</summary>
    public int LastRank { get; private set; }

    /// <summary>The outcome of the last fight, also after the server has taken it.</summary>
    public ResultType LastResult { get; private set; }

    /// <summary>The chosen opponent; null while the server is being asked.</summary>
    public PlayerLeaderboardInfo? SelectedPlayer =>
        GrandArenaStateObserverTask.ArenaInfo?.Enemies.Find(enemy => enemy?.ClientId == SelectedEnemyId);

    public static void Init() => BattleCore.Modes[BattleType.GrandArena] = new BattleMode();

    /// <summary>A series doesn't outlive its battles. Its fight then counts as lost.</summary>
    public void OnRestart()
    {
        IsBattleActive = false;
        ForgetPreload();
    }

    /// <summary>The battles of a fight against somebody at a place, counted from 0.</summary>
    public static int GetNumberOfDecksByRank(int rank) => ArenaConfig.GetData(rank).GetNumberOfDecks();

    /// <summary>Whether somebody at a place may fight with his fleets in another order than the one that is shown.</summary>
    public static bool IsOrderUnknown(int rank) => GetShuffled(GetNumberOfDecksByRank(rank), rank) is not null;

    /// <summary>Spends a life on a fight against the chosen opponent and enters its first battle.</summary>
    /// <returns>False also when empty fleets have decided the fight: the life is spent, and the outcome stands.</returns>
    public bool Start()
    {
        if (IsBattleActive || Lives < 1 || SelectedPlayer is not { } opponent)
            return false;

        HeroCollection ships = PlayerData.Current.HeroCollection;
        NumberOfDecks = GetNumberOfDecksByRank(opponent.Rank);
        List<HeroInstanceDeck?> theirs = [.. Enumerable.Range(0, NumberOfDecks).Select(index => opponent.Decks?.ElementAtOrDefault(index))];
        m_agressors =
        [
            .. Enumerable.Range(0, NumberOfDecks)
                .Select(index => CreateSide("Player", BattleSide.Agressor, ships.GetInstanceDeck(HeroDeckType.GrandArena_Attack1 + index))),
        ];
        m_defenders = Shuffle(theirs, opponent.Rank).ConvertAll(fleet => CreateSide("Enemy", BattleSide.Defender, fleet));

        BattleNumber = 0;
        VictoryCount = 0;
        IsBattleActive = true;
        Result = ResultType.Pending;
        Lives--;
        GenerateId();
        SkipEmptyPairs();
        Evaluate();
        LastRank = GrandArenaStateObserverTask.ArenaInfo!.Rank;
        DataSync.LocalSaveAll();
        if (!IsBattleActive)
            return false;

        IsBattleActive = BattleCore.Enter(
            [CurrentAgressor!], [CurrentDefender!], BattleType.GrandArena, enemyProfileInfo: new PvpEnemyProfileInfo(opponent));
        return IsBattleActive;
    }

    /// <summary>Hands over the next battle of the series. The battle scene then has to be restarted.</summary>
    public bool StartNextBattle() => IsBattleActive && BattleCore.EnterNextBattle(CurrentAgressor!, CurrentDefender!);

    /// <summary>Counts a battle of the series. Who leaves one has lost them all.</summary>
    public void ProcessBattleResult(BattleResult result)
    {
        if (Result != ResultType.Pending || !IsBattleActive)
            return;

        if (result.EndType == BattleEndType.Quit)
        {
            VictoryCount = 0;
            BattleNumber = NumberOfDecks;
            ForgetPreload();
        }
        else
        {
            BattleNumber++;
            VictoryCount += result.EndType == BattleEndType.Victory ? 1 : 0;
            SkipEmptyPairs();
        }

        Evaluate();
    }

    public void GenerateId() => StateUId = Guid.NewGuid().ToString();

    /// <summary>Whether the server must hear of something. A fight whose series a restart has ended counts as lost.</summary>
    internal bool CheckNews()
    {
        if (Result == ResultType.Pending && !IsBattleActive)
            Result = ResultType.Defeat;
        return Result is not (ResultType.None or ResultType.Pending);
    }

    /// <summary>Null for a fleet without ships.</summary>
    private static Player? CreateSide(string name, BattleSide side, HeroInstanceDeck? fleet) =>
        PlayerFleets.CreateSide(name, side, fleet) is { Units.Count: > 0 } team ? team : null;

    /// <summary>The best players have an advantage: nobody knows the order of their fleets.</summary>
    private static List<HeroInstanceDeck?> Shuffle(List<HeroInstanceDeck?> fleets, int rank)
    {
        if (GetShuffled(fleets.Count, rank) is not { } shuffled)
            return fleets;

        List<HeroInstanceDeck?> left = fleets[shuffled];
        for (int i = shuffled.Start.Value; i < shuffled.End.Value; i++)
        {
            int drawn = Rng.Range(0, left.Count);
            fleets[i] = left[drawn];
            left.RemoveAt(drawn);
        }

        return fleets;
    }

    /// <summary>Those of somebody's fleets that may change places. Null for most players.</summary>
    private static Range? GetShuffled(int fleetCount, int rank)
    {
        if (fleetCount < HeroCollection.GRAND_ARENA_DECK_COUNT || !ArenaConfig.ChampionAdvantageEnabled)
            return null;

        (int first, int second, int third) = GetChampionTiers();
        return rank <= first ? 0..3 : rank <= second ? 0..2 : rank <= third ? 1..3 : null;
    }

    /// <summary>The places up to which all fleets, the first two and the last two are shuffled.</summary>
    private static (int First, int Second, int Third) GetChampionTiers()
    {
        const EventActivity SHUFFLE = EventActivity.GrandArenaShuffleChampions;
        return GameplayEvents.GetActiveEvents(SHUFFLE).FirstOrDefault() is { } live
            && live.TryGet("tier1", SHUFFLE, out int first) && live.TryGet("tier2", SHUFFLE, out int second)
            && live.TryGet("tier3", SHUFFLE, out int third)
                ? (first, second, third)
                : (ArenaConfig.ChampionAdvantageTier1, ArenaConfig.ChampionAdvantageTier2, ArenaConfig.ChampionAdvantageTier3);
    }

    /// <summary>A missing fleet loses without a battle, and so does the player's own where both are missing.</summary>
    private void SkipEmptyPairs()
    {
        for (; BattleNumber < NumberOfDecks && (CurrentAgressor == null || CurrentDefender == null); BattleNumber++)
            VictoryCount += CurrentAgressor != null ? 1 : 0;
    }

    private void Evaluate()
    {
        if (Result != ResultType.Pending)
            return;

        int half = NumberOfDecks / 2;
        if (VictoryCount <= half && DefeatCount <= half && BattleNumber < NumberOfDecks)
            return;

        Result = LastResult = VictoryCount > half ? ResultType.Victory : DefeatCount > half ? ResultType.Defeat : ResultType.Draw;
        IsBattleActive = false;
    }

    private sealed class BattleMode : IBattleMode
    {
        public BattleLook Look { get; } = new GrandArenaLook();
        public bool CanRestart => false;
        public string GiveUpQuestion => "BattleMenuWindow_GiveUpFight";
        public bool IsAutomatic => true;

        public BattleReward? GetReward(BattleResult result) => new();

        public void ProcessResult(BattleResult result) => Instance?.ProcessBattleResult(result);

        public void OnLeft() => Instance?.OnRestart();
    }
}
