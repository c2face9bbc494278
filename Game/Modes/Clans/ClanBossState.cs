namespace Game.Modes;

/// <summary>
/// The player's part in the fight against the clan's boss. The server sums what all members do to it and says which boss it is;
/// here are the player's tries and the buffs that he has paid for.
/// </summary>
public sealed partial class ClanBossState : IRestartingSection
{
    private ClanBossInfo? m_info;
    private ClanBossData? m_data;
    private bool m_isValid;

    /// <summary>For each clan with whom the player has met a boss.</summary>
    [Member(5), Key("data")] public List<State> StateByClanId { get; set; } = [];

    /// <summary>When the boss was last heard of. The first time of each UTC day brings new tries.</summary>
    [Member(6), Key("ts"), Moment(nameof(TimeManager.CurrentTimeGMT0))] public DateTime Ts { get; set; }

    public static ClanBossState? Instance => PlayerData.WorkingCopy?.ClanBossState;

    public int CurrrentBossId => m_info?.Id ?? -1;

    /// <summary>The boss is known, and can be fought.</summary>
    public bool IsValidData => m_isValid;

    private static ClansData Rules => GeneralData.Current.Clans;

    public static int GetDeckCount(ClansData? rules, int cycleNumber) => rules == null || cycleNumber < rules.CycleNumberForDeck2 ? 1
        : cycleNumber < rules.CycleNumberForDeck3 ? 2
        : cycleNumber < rules.CycleNumberForDeck4 ? 3
        : 4;

    /// <summary>How many fleets fight the boss, one after the other.</summary>
    public int GetDeckCount() => m_info is { } info && m_data != null ? GetDeckCount(Rules, info.CycleNumber) : 1;

    /// <summary>Null only for an id that no clan has.</summary>
    public State? GetOrCreateState(int clanId)
    {
        if (clanId < 0)
            return null;
        if (StateByClanId.Find(known => known.ClanId == clanId) is { } state)
            return state;

        StateByClanId.Add(state = new State { ClanId = clanId });
        return state;
    }

    /// <summary>Takes over what the server has told.</summary>
    public void ApplyInfo(ClanBossInfo? info)
    {
        m_isValid = false;
        if (info == null || ClanDescriptionObserverTask.Clan is not { } clan)
            return;

        if (m_isFateOpen && (m_fought?.Index, m_fought?.CycleNumber) != (info.Index, info.CycleNumber))
            TellThatItHasFallen();
        m_isFateOpen = false;

        m_info = info;
        m_data = Rules.Get(info.Id);
        if (m_data == null)
            return;

        State state = GetOrCreateState(clan.ClanId)!;
        if (info.Id != state.LastBossId || info.CycleNumber != state.LastCycleNumber)
            state.BuffLevel = 0;
        state.LastBossId = info.Id;
        state.LastCycleNumber = info.CycleNumber;
        m_isValid = ArmyData.Exist(m_data.ArmyId);

        DateTime now = TimeManager.CurrentDateTimeGMT0;
        if (Ts.Date != now.Date)
            PlayerData.Current.Inventory.SetResource(CurrencyType.ClanBossLife, Rules.MaxBossTryCount, ignoreCap: true);
        Ts = now;
    }

    /// <summary>What the player has bought for a clan's present boss.</summary>
    public sealed class State
    {
        [Member(2), Key("buff_lvl")] public int BuffLevel { get; set; }
        [Member(3), Key("last_boss_id")] public int LastBossId { get; set; } = -1;
        [Member(4), Key("last_cycle_n")] public int LastCycleNumber { get; set; } = -1;
        [Member(5), Key("clan_id")] public int ClanId { get; set; } = SharedConsts.INVALID_CLAN_ID;
    }
}
