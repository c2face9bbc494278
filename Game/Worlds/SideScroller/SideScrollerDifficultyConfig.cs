namespace Game.Worlds;

/// <summary>Which enemies come from a score on, how often and how many at once.</summary>
[Serialize]
public sealed class SideScrollerDifficultyConfig
{
    private int m_scoreRequirement;
    private List<SideScrollerEnemyDropOption> m_enemyOptions = [];

    /// <summary>The seconds between two waves.</summary>
    private float m_spawnEnemyTime = 1;

    private int m_minSpawnCount = 1;
    private int m_maxSpawnCount = 1;

    public int ScoreRequirement => m_scoreRequirement;
    public IReadOnlyList<SideScrollerEnemyDropOption> EnemyOptions => m_enemyOptions;
    public float SpawnEnemyTime => m_spawnEnemyTime;
    public int MINSpawnCount => m_minSpawnCount;
    public int MAXSpawnCount => m_maxSpawnCount;
}

/// <summary>A kind of enemy, and how often it comes compared with the others.</summary>
[Serialize]
public sealed class SideScrollerEnemyDropOption
{
    private SideScrollerEnemy m_enemyTemplate = null!;
    private int m_weight;

    public SideScrollerEnemy EnemyTemplate => m_enemyTemplate;
    public int Weight => m_weight;
}

/// <summary>Something that a destroyed enemy may leave behind.</summary>
[Serialize]
public sealed class SideScrollerDropOption
{
    private SideScrollerDrop m_drop = null!;
    private int m_weight;

    public SideScrollerDrop Drop => m_drop;
    public int Weight => m_weight;
}
