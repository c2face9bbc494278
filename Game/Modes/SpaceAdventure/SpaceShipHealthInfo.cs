namespace Game.Modes;

/// <summary>The state of the player's ship in a space adventure.</summary>
public record struct SpaceShipHealthInfo(int MaxHealth, int CurrentHealth, int PercentHealth, int Delta)
{
    private const float PERCENT = 100;

    public SpaceShipHealthInfo(int currentHealth, int maxHealth) :
        this(maxHealth, currentHealth, (int)MathF.Round((float)currentHealth / maxHealth * PERCENT), 0)
    {
    }

    public readonly bool IsFull => CurrentHealth == MaxHealth;
}
