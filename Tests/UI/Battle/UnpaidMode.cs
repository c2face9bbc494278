namespace Tests;

/// <summary>Lets a battle of a mode be fought whose own rules are not under test.</summary>
public sealed class UnpaidMode : IBattleMode
{
    public BattleReward? GetReward(BattleResult result) => null;

    public void ProcessResult(BattleResult result) { }
}
