namespace Game.Modes;

/// <summary>
/// The player's tries against the boss of a live event. He can't be killed: what counts is the damage. Tries, buffs and ships are back at
/// midnight (UTC).
/// </summary>
public sealed partial class ImmortalEventBossState : IGameplayState<ImmortalEventBossConfig>, ILimitedListElement, IStateTryAccess
{
    public const BattlePos BossUnitBattlePos = BattlePos.Front;

    public const string ID = "id";
    public const string BUFF_LEVEL = "buffLevel";
    public const string TRY_HANDLER = "try_handler";
    public const string BANNED_PLAYER_UNITS = "p_bannedUnits";
    public const string PLAYER_UNITS = "p_units";
    public const string RESET_TIMESTAMP = "reset_timestamp";

    /// <summary>Null until the storage has handed the state out.</summary>
    private ImmortalEventBossConfig? m_stateConfig;

    private GameplayEvent? m_gameplayEvent;

    [Member(0), Key(ID)] public string Id { get; set; } = "";

    /// <summary>The levels bought today.</summary>
    [Member(1), Key(BUFF_LEVEL)] public int BuffLevel { get; set; }

    [Member(2), Key(TRY_HANDLER)] public PurchasableTryHandler TryHandler { get; set; } = new();

    /// <summary>The ships that have fought since the last reset.</summary>
    [Member(4), Key(BANNED_PLAYER_UNITS)] public List<int> BannedPlayerUnits { get; set => field = value ?? []; } = [];

    /// <summary>Ships that enter their next battle worn.</summary>
    [Member(5), Key(PLAYER_UNITS)] public List<UnitInfo> PlayerUnits { get; set => field = value ?? []; } = [];

    /// <summary>When the next day begins, in Unix seconds.</summary>
    [Member(6), Key(RESET_TIMESTAMP), Moment(nameof(TimeManager.NextDayStartGMT0))] public long ResetTimestamp { get; set; }

    public int TriesLeft => TryHandler.TriesLeft;
    public int AdditionalTriesLeft => TryHandler.AdditionalTriesLeft;

    /// <summary>False too for an event that nobody knows.</summary>
    public bool IsEventOver => m_gameplayEvent?.GetState(GameplayEvents.CurrentUnixTime) == EventTimeState.Past;

    public bool NoTriesLeft => TriesLeft <= 0 && AdditionalTriesLeft <= 0;
    public static ImmortalEventBossData? BossDataStorage => GeneralData.Current.ImmortalBossData;

    private ImmortalEventBossConfig Config => m_stateConfig ?? ImmortalEventBossConfig.DefaultConfig;

    public void InitializeMetaGameplay(ImmortalEventBossConfig? config)
    {
        m_stateConfig = config ?? ImmortalEventBossConfig.DefaultConfig;
        DailyLogicTimer.OnDayStartGMT0 -= ResetCurrentPlayer;
        DailyLogicTimer.OnDayStartGMT0 += ResetCurrentPlayer;
        TryHandler.TryContainer = m_stateConfig.PurchasableTrySource.Clone();
        TryResetValues();
        m_gameplayEvent = ImmortalBossStateStorage.Instance is { } storage && Id.Contains('_') ? FindEvent(storage) : null;
    }

    public int GetBossUnitId() => Config.MobStorageId;

    public void AddTry(int amount) => TryHandler.AddTryFromExternalSource(amount);

    public UnitInfo? GetPlayerUnit(int id) => PlayerUnits.Find(unit => unit.Id == id);

    /// <summary>Takes the ships that have fought out of the boss's fleet.</summary>
    public void UpdateDeck() => PlayerData.Current.HeroCollection.ImmortalEventBossBattle.Withdraw(BannedPlayerUnits);

    /// <summary>A player who cannot pay is shown the store.</summary>
    public bool PurchaseBuff()
    {
        if (BossDataStorage == null || BuffLevel < 0 || BuffLevel >= Config.Buffs.Count)
            return false;

        ResourcePrice price = Config.GetBuffPriceAtLevel(BuffLevel);
        if (!price.ChargeOrOpenStore())
            return false;

        BuffLevel++;
        return true;
    }

    public bool PurchaseAdditionTry() => BossDataStorage != null && TryHandler.PurchaseAdditionTry();

    public void ResetValuesToDefault()
    {
        ResetBuffPurchases();
        ResetPlayerProgress();
        ResetTries();
        ResetTimestamp = TimeManager.NextDayStartGMT0InSeconds;
    }

    public void TryResetValues()
    {
        if (TimeManager.CurrentTimeGMT0 >= ResetTimestamp)
            ResetValuesToDefault();
    }

    public void ResetBuffPurchases() => BuffLevel = 0;

    public void ResetPlayerProgress()
    {
        PlayerUnits.Clear();
        BannedPlayerUnits.Clear();
    }

    public void ResetTries() => TryHandler.ResetTries();

    /// <summary>Static, so that a record which has been replaced hears nothing more.</summary>
    private static void ResetCurrentPlayer()
    {
        foreach (ImmortalEventBossState? state in ImmortalBossStateStorage.Instance?.StatesList.List ?? [])
            state?.ResetValuesToDefault();
    }

    private GameplayEvent? FindEvent(ImmortalBossStateStorage storage)
    {
        storage.GetIdFromString(Id, out int eventId, out _);
        return GameplayEvents.GetEvent(eventId);
    }
}
