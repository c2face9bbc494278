// Shell: everything but what the design records use.
namespace Game.Core;

/// <summary>A unit at its level and rank.</summary>
public interface IUnitInstance
{
    bool IsPhantom { get; }
}
