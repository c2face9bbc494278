// Shell: its saved members, and what drifts in.
namespace Game.Modes;

/// <summary>What the player's salvagers have found.</summary>
public class SpaceLootState
{
    public Action? OnContentUpdated { get; set; }

    public int ItemsCount => 0;
}
