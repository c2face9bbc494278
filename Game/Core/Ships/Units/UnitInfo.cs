// Shell: levels and ranks.
namespace Game.Core;

/// <summary>A unit in compact form.</summary>
public sealed class UnitInfo
{
    [Member(1), Key("id")] public int Id { get; set; } = -1;
}
