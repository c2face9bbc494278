namespace Game.Worlds;

/// <summary>
/// One fighter against the Ravel, to pass the time while the server is being worked on. Enemies come in waves from the right; the score
/// decides how often, how many and which. Nothing of it is saved.
/// </summary>
public sealed class SideScrollerGame : Component
{
    private const float DEPTH = -50, ENTRANCE = 25;

    // The rows in which enemies enter, and how many of them one ship takes for itself on either side.
    private const int LOWEST_ROW = -8, HIGHEST_ROW = 7, ROOM = 2;

    private const int PERCENT = 100, CHANCE_PER_STEP = 5;

    private readonly WeightedRandomizer<SideScrollerDrop> m_dropRandomizer = new();
    private readonly HashSet<string> m_pools = [];

    [Serialize] private SideScrollerPlayer m_shipTemplate = null!;
    [Serialize] private List<SideScrollerDifficultyConfig> m_difficulties = [];
    [Serialize] private int m_dropChance = 25;
    [Serialize] private List<SideScrollerDropOption> m_dropOptions = [];
    [Serialize] private BattleCamera m_cameraHolder = null!;

    private WeightedRandomizer<SideScrollerEnemy> m_enemyRandomizer = new();
    private float m_currentSpawnEnemyTime;
    private SideScrollerDifficultyConfig m_currentDifficulty = new();
    private int m_currentDifficultyIndex;
    private Vector3 m_shipStartPosition;

    public enum GameState { NotStarted = 0, Playing = 1, GameOver = 2, Finished = 3 }

    public static SideScrollerGame? Instance { get => field.Alive(); private set; }

    public int Score { get; private set; }
    public GameState State { get; private set; }

    /// <summary>Keeps its last values after its death.</summary>
    public SideScrollerPlayer? Ship { get; private set; }

    /// <summary>Waves go on after the player's ship is lost.</summary>
    public bool IsRunning => State is GameState.Playing or GameState.GameOver;

    /// <summary>What the camera shows of the plane in which all fly.</summary>
    public Rect Picture
    {
        get
        {
            Camera camera = m_cameraHolder.Main;
            Vector2 half = new Vector2(camera.aspect, 1) * camera.orthographicSize;
            return new Rect((Vector2)m_cameraHolder.transform.position - half, half * 2);
        }
    }

    /// <summary>Rows for some ships of one wave, far enough apart; fewer where no more fit.</summary>
    public static List<int> DrawRows(int count)
    {
        List<int> rows = [], free = RandomStatic.GetConsecutiveIndicers(LOWEST_ROW, HIGHEST_ROW);
        while (rows.Count < count && free.Count > 0)
        {
            int row = free[RandomStatic.Next(free.Count)];
            rows.Add(row);
            free.RemoveAll(other => Math.Abs(other - row) <= ROOM);
        }

        return rows;
    }

    public void LaunchGame()
    {
        State = GameState.Playing;
        Take(SceneObject.FindFirst<SideScrollerPlayer>());
        m_dropOptions.ForEach(option => m_dropRandomizer.Set(option.Drop, option.Weight));
        m_shipStartPosition = m_shipTemplate.transform.position;
        UpdateDifficulty();
    }

    /// <summary>The last step whose score has been reached.</summary>
    public void UpdateDifficulty()
    {
        for (int i = 0; i < m_difficulties.Count && m_difficulties[i].ScoreRequirement <= Score; i++)
        {
            m_currentDifficulty = m_difficulties[i];
            m_currentDifficultyIndex = i;
        }

        m_enemyRandomizer = new WeightedRandomizer<SideScrollerEnemy>();
        foreach (SideScrollerEnemyDropOption option in m_currentDifficulty.EnemyOptions)
            m_enemyRandomizer.Set(option.EnemyTemplate, option.Weight);
    }

    public List<SideScrollerEnemy> GetNextEnemies()
    {
        int count = Rng.Range(m_currentDifficulty.MINSpawnCount, m_currentDifficulty.MAXSpawnCount + 1);
        return [.. Enumerable.Range(0, count).Select(_ => m_enemyRandomizer.Next()).OfType<SideScrollerEnemy>()];
    }

    public void SpawnEnemies()
    {
        List<SideScrollerEnemy> templates = GetNextEnemies();
        foreach ((SideScrollerEnemy template, int row) in templates.Zip(DrawRows(templates.Count)))
        {
            SideScrollerEnemy enemy = Clone(template);
            enemy.transform.JumpTo(new Vector3(ENTRANCE, row, DEPTH));
            enemy.CameraHolder = m_cameraHolder;
            enemy.OnDeath = TrySpawnDrop;
            m_currentSpawnEnemyTime = 0;
        }
    }

    public void TrySpawnDrop(Vector3 position)
    {
        if (Rng.Range(0, PERCENT) <= m_dropChance + CHANCE_PER_STEP * m_currentDifficultyIndex && m_dropRandomizer.Next() is { } template)
            Clone(template).transform.JumpTo(position);
    }

    public void AddScore(int points)
    {
        if (points < 0)
            return;

        Score += points;
        UpdateDifficulty();
    }

    /// <summary>The difficulty stays until something is gained again.</summary>
    public void AddScorePenalty(int points) => Score = State == GameState.GameOver ? Score : Math.Max(0, Score - points);

    public void GameOver() => State = GameState.GameOver;

    /// <summary>The server is back.</summary>
    public void Finish() => State = GameState.Finished;

    public void Restart()
    {
        RemoveAll<SideScrollerShip>();
        RemoveAll<SideScrollerDrop>();
        Score = 0;
        State = GameState.Playing;
        SideScrollerPlayer ship = Clone(m_shipTemplate);
        ship.transform.JumpTo(m_shipStartPosition);
        Take(ship);
        UpdateDifficulty();
    }

    /// <summary>The pool is emptied when the game is left.</summary>
    public void NotePool(string poolId) => m_pools.Add(poolId);

    protected override void OnWake()
    {
        Instance = this;
        LaunchGame();
    }

    protected override void OnFrame()
    {
        if (!IsRunning)
            return;

        m_currentSpawnEnemyTime += Time.delta;
        if (m_currentSpawnEnemyTime > m_currentDifficulty.SpawnEnemyTime)
            SpawnEnemies();
    }

    protected override void OnDestroy()
    {
        foreach (string pool in m_pools)
            StaticPool.Instance.Clear(pool);
    }

    private static void RemoveAll<T>() where T : Component
    {
        using var found = new Borrowed<T>();
        SceneObject.FindAll(found.list);
        found.list.ForEach(static component => Destroy(component.obj));
    }

    private void Take(SideScrollerPlayer? ship)
    {
        Ship = ship;
        ship?.CameraHolder = m_cameraHolder;
    }
}
