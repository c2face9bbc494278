namespace Game.Data;

/// <summary>Use no active ability, neither by hand nor automatically.</summary>
public sealed class DontUseActiveAbilityConditionState : Condition
{
    public override bool Check(BattleResult battleResult) =>
        battleResult.BattleInstance is not { } battle
        || Player.AbilityUseModes.All(mode => battle.Agressor.GetAbilityUseCount(mode) == 0);
}
