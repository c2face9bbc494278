/*
 * Keeps an entry per dreadnought and carries a battle from its start to its payout. Init registers
 * BattleMode, StartBattle enters the battle and remembers the id, and BattleMode passes questions
 * about reward and result back to Instance, which finds the entry by that id. A victory pays and
 * starts the cooldown; any other end only forgets the id, so the fleet stays.
 */
namespace Game.Modes;

/// <summary>What the player record keeps of all dreadnoughts, and the battles with them.</summary>
public sealed class DreadnoughtsState : ISpaceObjectCounterInfoSource
{
    private const int NONE = -1;

    /// <summary>
    /// Not a saved member; it holds an id only from a successful Start until the result is
    /// processed.
    /// </summary>
    private int m_battleId = NONE;

    public static DreadnoughtsState Instance => PlayerData.Current.Dreadnoughts;

    /// <summary>One entry for each that was ever looked at.</summary>
    [Member(1), Key("list")] public List<DreadnoughtState> List { get; set; } = [];

    /// <summary>Takes over the battles with dreadnoughts.</summary>
    public static void Init() => BattleCore.Modes[BattleType.Dreadnought] = new BattleMode();

    public static bool StartBattle(int id) => Instance.Start(id);

    /// <summary>Makes the entry on first use; null for an id that the table lacks.</summary>
    public DreadnoughtState? GetState(int id)
    {
        DreadnoughtState? state = List.Find(known => known.Id == id);
        // The new entry has no fleet or reward before its own Init, so Start refuses it until
        // then.
        if (state == null && DreadnoughtData.Exist(id))
            List.Add(state = new DreadnoughtState { Id = id });
        return state;
    }

    public BattleReward? GetBattleReward() => GetState(m_battleId)?.Reward;

    public void ProcessBattleResult(BattleResult result)
    {
        DreadnoughtState? beaten = result.EndType == BattleEndType.Victory ? GetState(m_battleId) : null;
        m_battleId = NONE;
        if (beaten == null)
            return;

        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        PlayerData.Current.Inventory.AddRange(result.Reward?.Items ?? []);
        // DreadnoughtState.Init makes a fleet only when there is none, so keeping this one would
        // bring the beaten fleet back.
        beaten.Player = null;
        beaten.ShipTransform = null;
        beaten.WaypointIndex = NONE;
        beaten.StartCooldown();
    }

    /// <summary>
    /// Asking can add an entry to the saved list, through GetState.
    /// </summary>
    public bool HasSpawned(int id) => GetState(id) is { IsActive: true };

    public int GetSecondsLeftTillNextSpawn(int id) => GetState(id)?.GetSecondsTillCooldown() ?? 0;

    private bool Start(int id)
    {
        if (GetState(id)?.Player?.Deck is not { } fleet ||
            !BattleCore.Enter(
                BattleCore.CreateAgressor(HeroDeckType.Campaign), [MapEnemies.CreateSide(fleet)], BattleType.Dreadnought,
                enemyProfileInfo: new PveEnemyProfileInfo()))
        {
            return false;
        }

        // Set only once the battle was entered, so a refused start leaves no id behind.
        m_battleId = id;
        return true;
    }

    private sealed class BattleMode : IBattleMode
    {
        public BattleLook Look { get; } = new DreadnoughtLook();

        /// <summary>
        /// Has to be asked before ProcessResult, which clears the id that the reward is found by.
        /// </summary>
        public BattleReward? GetReward(BattleResult result) => Instance.GetBattleReward();

        public void ProcessResult(BattleResult result) => Instance.ProcessBattleResult(result);
    }
}
