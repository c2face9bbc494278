// Shell: the stored members.
namespace Game.Net;

/// <summary>The platform account that is attached to the game account.</summary>
public sealed class SocialAggregator;
