/*
 * Ties the shared level, rank and slot logic of ModuleBase to the active-ability records and takes
 * the silver price of a level from their constants.
 */
namespace Game.Core;

/// <summary>Raises the attack of the active abilities.</summary>
public sealed class ActiveModule : ModuleBase
{
    public ActiveModule()
    {
    }

    public ActiveModule(int id, IUnitInstance? owner, int level = 1, int rank = 1) : base(id, owner, level, rank)
    {
    }

    public ActiveModuleData? Data => BaseData as ActiveModuleData;

    public override int GetIncreaseLevelCost() => ActiveModuleStorage.Const.GetLevelCost(Level);

    public ActiveModule Clone() => CloneOf(this);
}
