// Shell: the counters.
namespace Game.Modes;

/// <summary>Counts the objects that have appeared on the star map.</summary>
public sealed class SpaceObjectsCountersManager
{
    /// <summary>The objects that are counted under these icons.</summary>
    public IEnumerable<Transform> GetTransforms(IReadOnlyList<string> iconNames) => [];
}
