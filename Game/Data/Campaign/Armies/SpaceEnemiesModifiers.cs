namespace Game.Data;

/// <summary>How strong a fleet of the star map is made.</summary>
public interface ISpaceEnemiesModifiers
{
    /// <summary>The step from which levels and ranks are derived.</summary>
    int DifficultyModifier { get; }

    float AttackModifier { get; }
    float HealthAndShieldModifier { get; }
}

/// <summary>The same values apart from any record.</summary>
public sealed class SpaceEnemiesModifiers : ISpaceEnemiesModifiers
{
    [Member(1)] private int m_difficultyModifier;
    [Member(2)] private float m_attackModifier;
    [Member(3)] private float m_healthAndShieldModifier;
    [Member(4)] internal float m_chargeModifier; // only carried along

    public SpaceEnemiesModifiers() : this(-1, 1, 1)
    {
    }

    public SpaceEnemiesModifiers(int difficultyModifier, float attackModifier, float healthAndShieldModifier)
    {
        m_difficultyModifier = difficultyModifier;
        m_attackModifier = attackModifier;
        m_healthAndShieldModifier = healthAndShieldModifier;
    }

    public int DifficultyModifier => m_difficultyModifier;
    public float AttackModifier => m_attackModifier;
    public float HealthAndShieldModifier => m_healthAndShieldModifier;
}
