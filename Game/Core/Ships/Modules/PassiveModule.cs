/*
 * Ties the level kept by ModuleBase to the passive module tables: Data is null unless the base
 * record is a PassiveModuleData, and the cost follows the current Level.
 */
namespace Game.Core;

/// <summary>Raises the attack of the passive abilities.</summary>
public sealed class PassiveModule : ModuleBase
{
    public PassiveModule()
    {
    }

    public PassiveModule(int id, IUnitInstance? owner, int level = 1, int rank = 1) : base(id, owner, level, rank)
    {
    }

    public PassiveModuleData? Data => BaseData as PassiveModuleData;

    public override int GetIncreaseLevelCost() => PassiveModuleStorage.Const.GetLevelCost(Level);

    public PassiveModule Clone() => CloneOf(this);
}
