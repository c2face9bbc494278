/*
 * Gives ModuleBase its auto-attack variant, with a typed view of the record and a level price
 * taken from the auto module constants.
 */
namespace Game.Core;

/// <summary>Raises the auto attack.</summary>
public sealed class AutoModule : ModuleBase
{
    public AutoModule()
    {
    }

    public AutoModule(int id, IUnitInstance? owner, int level = 1, int rank = 1) : base(id, owner, level, rank)
    {
    }

    public AutoModuleData? Data => BaseData as AutoModuleData;

    public override int GetIncreaseLevelCost() => AutoModuleStorage.Const.GetLevelCost(Level);

    public AutoModule Clone() => CloneOf(this);
}
