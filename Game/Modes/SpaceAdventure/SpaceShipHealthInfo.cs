namespace Game.Modes;

/// <summary>The state of the player's ship in a space adventure.</summary>
public record struct SpaceShipHealthInfo(int MaxHealth, int CurrentHealth, int PercentHealth, int Delta)
{
    public readonly bool IsFull => CurrentHealth == MaxHealth;
}
