namespace Game.Modes;

/// <summary>
/// What the player record keeps of the mines, and the battles for them. There is one on each episode's map while its live event runs.
/// </summary>
public sealed class MineStates : IRestartingSection
{
    private const int NONE = -1;

    static MineStates() => App.reset += () => OnStateRemoved = null;

    /// <summary>Told the episode whose mine has gone.</summary>
    public static Action<int>? OnStateRemoved { get; set; }

    public static MineStates Instance => PlayerData.Current.Mines;

    [Member(1), Key("list")] public List<MineState> List { get; set; } = [];

    /// <summary>The story that introduces mines has been told.</summary>
    [Member(2), Key("dg_ds")] public bool DialogDisabled { get; set; }

    /// <summary>The episode whose mine is fought over; -1 for none.</summary>
    public int BattleEpisodeId { get; private set; } = NONE;

    public bool BattleIsStarted => BattleEpisodeId != NONE;

    public static void Init()
    {
        BattleCore.Modes[BattleType.Mine] = new BattleMode();
        foreach (MineState mine in Instance.List.ToList())
        {
            if (!mine.IsConfigValid || (!mine.Owned && !mine.IsEventActive))
                Instance.Remove(mine);
            else if (mine.Owned)
                Resume(mine);
        }
    }

    public void OnRestart() => BattleEpisodeId = NONE;

    public static bool StartBattle(int episodeId) => Instance.Start(episodeId);

    /// <summary>
    /// Ends a mine that is no longer valid, and makes the state of one that has opened. Null while the episode has no mine.
    /// </summary>
    public MineState? GetState(int episodeId)
    {
        if (EpisodeData.Get(episodeId) is not { } episode)
        {
            KzLog.Error($"Episode {episodeId} doesn't exist");
            return null;
        }

        if (Find(episodeId) is { } known)
        {
            if (known.IsValid)
                return known;

            Remove(known);

            // Whoever was told may have asked, and so made the next state already.
            if (Find(episodeId) is { } next)
                return next;
        }

        if (GetGate(episode) != null)
            return null;
        if (GameplayEventHelper.GetMineEvent(episodeId) is not { } opener ||
            GeneralData.Current.Mines.GetConfigByEpisodeNumber(episode.GetNumber()) is not { } config)
        {
            return null;
        }

        var mine = new MineState(episodeId, config.Id, opener.ServerId);
        List.Add(mine);
        return mine;
    }

    /// <summary>The mission that has to be won before the episode has a mine; null once it is.</summary>
    public static MissionData? GetGate(EpisodeData episode) =>
        MissionData.Get(episode.MineUnlockMissionId) is { } gate && !PlayerData.Current.IsMissionComplete(gate, MissionDifficulty.Normal)
            ? gate
            : null;

    /// <summary>The first mine that yields such an item now.</summary>
    public MineState? GetMineForItem(Predicate<int>? condition) => condition == null
        ? null
        : EpisodeStorage.Instance.OrderedItems.OfType<EpisodeData>().Select(episode => GetState(episode.Id))
            .FirstOrDefault(mine => mine is { IsValid: true, MineData: { } data } && condition(data.ItemId));

    public void OnEnterLocationWithMines(int episodeId)
    {
        if (GetState(episodeId) is { Owned: false } mine)
            mine.RequestEnemyIfNone();
    }

    public void ProcessBattleResult(BattleResult result)
    {
        if (!BattleIsStarted || GetState(BattleEpisodeId) is not { } mine)
            return;

        BattleEpisodeId = NONE;
        if (result.EndType == BattleEndType.Victory)
            mine.Capture();
    }

    /// <summary>Ends a mine for good.</summary>
    internal void Remove(MineState mine)
    {
        mine.ShutdownMine();
        List.RemoveAll(other => other.EpisodeId == mine.EpisodeId);
        Listeners.Tell(OnStateRemoved, mine.EpisodeId);
    }

    private static void Resume(MineState mine)
    {
        mine.UpdateResourceTimer();
        mine.UpdateAttackTimers();
    }

    private MineState? Find(int episodeId) => List.Find(mine => mine.EpisodeId == episodeId);

    private bool Start(int episodeId)
    {
        if (GetState(episodeId) is not { Owned: false, Enemy.Deck: { } fleet } mine ||
            !BattleCore.Enter(
                BattleCore.CreateMineAgressor(mine), [MapEnemies.CreateSide(fleet)], BattleType.Mine,
                    enemyProfileInfo: new PveEnemyProfileInfo()))
        {
            return false;
        }

        BattleEpisodeId = episodeId;
        return true;
    }

    private sealed class BattleMode : IBattleMode
    {
        public BattleLook Look { get; } = new MineLook();

        public void ProcessResult(BattleResult result) => Instance.ProcessBattleResult(result);

        public void OnLeft() => Instance.OnRestart();
    }
}
