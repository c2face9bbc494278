// Shell: the shake itself.
namespace Game.Scene;

/// <summary>How the battle camera shakes.</summary>
public sealed class ShakeConfig
{
    public enum ShakeStrength { Default = 0, Small = 1, Disabled = 2 }
}
