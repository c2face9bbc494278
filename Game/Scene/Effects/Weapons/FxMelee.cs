// Shell: the blow.
namespace Game.Scene;

/// <summary>A weapon for close range.</summary>
public sealed class FxMelee : ColliderOwner;
