// Shell: owner and prices.
namespace Game.Core;

/// <summary>The protection module of a unit.</summary>
public sealed class ProtectionModule : ModuleBase
{
    public ProtectionModule(int id, IUnitInstance? owner, int level = 1, int rank = 1) : base(id, level, rank)
    {
    }
}
