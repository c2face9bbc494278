// Shell: owner and prices.
namespace Game.Core;

/// <summary>The passive module of a unit.</summary>
public sealed class PassiveModule : ModuleBase
{
    public PassiveModule(int id, IUnitInstance? owner, int level = 1, int rank = 1) : base(id, level, rank)
    {
    }
}
