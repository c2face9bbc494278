/*
 * Passes if no attacking ship has the role, or if the index finds no role. Victory is not
 * required.
 */
namespace Game.Data;

/// <summary>Bring no ship of one role.</summary>
public sealed class DontUseShipTypeConditionState : Condition
{
    [Member(0)] private int m_roleIdx;

    public HeroRole? Role => HeroStorage.Const.Roles.GetByIndex(m_roleIdx);

    public override bool Check(BattleResult battleResult) => Role == null || Ships(battleResult).All(ship => ship.Data.Role != Role);
}
