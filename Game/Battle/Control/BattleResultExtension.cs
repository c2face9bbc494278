namespace Game.Battle;

/// <summary>Sums over a finished battle.</summary>
public static class BattleResultExtension
{
    /// <summary>What the attacker dealt to hulls and shields; 0 once the battle is gone.</summary>
    public static long DamageDealtInBattle(this BattleResult? result) =>
        result?.BattleInstance?.GetAllDefenders().SelectMany(side => side.Units)
            .Sum(unit => unit.DamageReceived + unit.ShieldDamageReceived) ?? 0;
}
