// Shell: its members.
namespace Game.Core;

/// <summary>A ship of the player.</summary>
public sealed class HeroInstance;
