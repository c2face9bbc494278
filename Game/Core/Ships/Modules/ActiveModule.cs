// Shell: owner and prices.
namespace Game.Core;

/// <summary>The active module of a unit.</summary>
public sealed class ActiveModule : ModuleBase
{
    public ActiveModule(int id, IUnitInstance? owner, int level = 1, int rank = 1) : base(id, level, rank)
    {
    }
}
