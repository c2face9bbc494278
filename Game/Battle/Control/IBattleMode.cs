namespace Game.Battle;

/// <summary>What a game mode does for the battles of its type. It registers in <see cref="BattleCore.Modes"/>.</summary>
public interface IBattleMode
{
    /// <summary>Applies modifiers and saved wounds before the battle starts, and again after each restart.</summary>
    void OnInstanceCreated(BattleInstance battle) { }

    /// <summary>Asked only when the controller finds that a reward is due.</summary>
    BattleReward? GetReward(BattleResult result);

    /// <summary>Pays and records. Called for every end, also for a quit.</summary>
    void ProcessResult(BattleResult result);
}
