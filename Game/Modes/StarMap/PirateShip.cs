// Shell: patrol and pursuit.
namespace Game.Modes;

/// <summary>A pirate on the star map.</summary>
public sealed class PirateShip : NodeMapShip;
