// Shell: its members.
namespace Game.Core;

/// <summary>A member of the player's crew.</summary>
public sealed class CrewMember;
