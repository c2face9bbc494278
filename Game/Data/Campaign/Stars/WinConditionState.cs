/*
 * Passes on any victory, whatever the losses or the duration.
 */
namespace Game.Data;

/// <summary>Win.</summary>
public sealed class WinConditionState : Condition
{
    public override bool Check(BattleResult battleResult) => IsVictory(battleResult);
}
