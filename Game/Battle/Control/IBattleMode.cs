namespace Game.Battle;

/// <summary>
/// What a game mode does for the battles of its type, and all that tells them from others. It registers in <see cref="BattleCore.Modes"/>.
/// </summary>
public interface IBattleMode
{
    public const int NO_TIME_LIMIT = -1;

    /// <summary>Scene, music, header and result windows: a class of its own, so that the rules name none of them.</summary>
    BattleLook Look => BattleLook.Default;

    /// <summary>False where a battle costs a try or counts against others, and so can't be taken back.</summary>
    bool CanRestart => true;

    /// <summary>The key of the question that says what is lost when a battle is given up. Null where that costs nothing.</summary>
    string? GiveUpQuestion => null;

    /// <summary>False where a battle that was cut off by the end of the game has cost nothing, and can be begun again.</summary>
    bool IsLostWithGame => GiveUpQuestion is not null;

    /// <summary>The player only watches: his ships always choose for themselves.</summary>
    bool IsAutomatic => false;

    /// <summary>A lost battle is paid for what was reached in it.</summary>
    bool PaysForDefeat => false;

    /// <summary>Server time at which the battle is lost, however far it is.</summary>
    int EndTime => NO_TIME_LIMIT;

    /// <summary>Applies modifiers and saved wounds before the battle starts, and again after each restart.</summary>
    void OnInstanceCreated(BattleInstance battle) { }

    /// <summary>What a victory pays; null for nothing. A mode whose victories lead to no reward of this kind leaves it out.</summary>
    BattleReward? GetReward(BattleResult result) => BattleCore.ReportMissingCase(result);

    /// <summary>Pays and records. Called for every end, also for a quit.</summary>
    void ProcessResult(BattleResult result);

    /// <summary>
    /// The player is out of the battle. One that was cut off has had no result, and would count as running: no other could begin.
    /// </summary>
    void OnLeft() { }
}
