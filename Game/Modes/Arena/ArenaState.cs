// Shell: lives, buffs and battles.
namespace Game.Modes;

/// <summary>What the player record keeps of the arena.</summary>
public sealed class ArenaState
{
    [Member(1), Key("seasonNum")] public int SeasonNumber { get; set; } = -1;
    [Member(2), Key("battleNum")] public int BattleNumber { get; set; } = -1;

    /// <summary>Of the battle that the server has not yet heard of.</summary>
    [Member(3), Key("result")] public ResultType Result { get; set; }

    [Member(6), Key("pickNum")] public int PickNumber { get; set; }
    [Member(7), Key("arenaBuff")] public PlayerBuff? ArenaBuff { get; set; }
    [Member(8), Key("enemy")] public int EnemyId { get; set; } = SharedConsts.INVALID_CLIENT_ID;

    /// <summary>With <see cref="ActiveBattleNumber"/> the battle that is being fought; -1 between battles.</summary>
    public int ActiveSeasonNumber { get; private set; } = -1;

    public int ActiveBattleNumber { get; private set; } = -1;

    /// <summary>Server time at which the choice of opponents ends.</summary>
    public int LastPickEndTime { get; set; } = int.MaxValue;

    /// <summary>Server time at which the season's fights end.</summary>
    public int LastEndTime { get; set; } = int.MaxValue;

    public enum ResultType { None = 0, Victory = 1, Defeat = 2, Repick = 4 }

    public static ArenaState? Instance => PlayerData.WorkingCopy?.ArenaState;
    public int LastPoints { get; set; }
    public int LastRank { get; set; }
    public int LastBattleNumber { get; set; } = -1;

    public int GetMaxStreak() => (ArenaStateObserverTask.ArenaInfo?.StreakLength ?? 0) + 1;

    /// <summary>-1 without valid data.</summary>
    public int GetBasicPoints() => ArenaStateObserverTask.IsValidData ? ArenaStateObserverTask.ArenaInfo!.PointReward : -1;

    public bool Start() => false;
}
