/*
 * Fails if any ship lacks the role or the role is unknown; a fleet without ships passes, even
 * without victory.
 */
namespace Game.Data;

/// <summary>Bring only ships of one role.</summary>
public sealed class UseShipTypeConditionState : Condition
{
    [Member(0)] private int m_roleIdx;

    public HeroRole? Role => HeroStorage.Const.Roles.GetByIndex(m_roleIdx);

    public override bool Check(BattleResult battleResult) => Ships(battleResult).All(ship => Role != null && ship.Data.Role == Role);
}
