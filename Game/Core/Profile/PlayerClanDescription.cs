// Shell: its members.
namespace Game.Core;

/// <summary>The clan of a player.</summary>
public sealed class PlayerClanDescription;
