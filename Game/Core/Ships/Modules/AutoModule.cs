// Shell: owner and prices.
namespace Game.Core;

/// <summary>The auto module of a unit.</summary>
public sealed class AutoModule : ModuleBase
{
    public AutoModule(int id, IUnitInstance? owner, int level = 1, int rank = 1) : base(id, level, rank)
    {
    }
}
