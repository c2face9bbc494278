namespace Game.Worlds;

/// <summary>
/// The Endless Portal: the ship stays where it is, gates come towards it, and each tap kicks it upwards. Gates beyond the day's best pay.
/// </summary>
public sealed class FlappyGame : Component
{
    private const float DEPTH = -50;
    private const int GOLD_EVERY = 5;

    /// <summary>How many gates ahead of the ship are still to be scored when one is used again.</summary>
    private const int AHEAD = 3;

    private static readonly Quaternion s_blastTilt = Quaternion.Euler(20, 0, 0);
    private static bool s_wait4Dialog2End;

    private readonly List<FlappyPipe> m_pipes = [];

    [Serialize] private FlappyShip m_ship = null!;
    [Serialize] private float m_pipeSpeed = 10;

    // The middles of the gaps lie between m_minY and m_deltaY above it.
    [Serialize] private float m_deltaY = 10;
    [Serialize] private float m_minY = 44;

    [Serialize] private FlappyPipe m_pipeTemplate = null!;
    [Serialize] private float m_pipeDistance;
    [Serialize] private float m_startX;

    // A gate that has come to the first is used again at the second.
    [Serialize] private float m_minX;
    [Serialize] private float m_maxX;

    [Serialize] private FxExplosion m_explTemplate = null!;
    [Serialize] private BattleCamera m_cameraHolder = null!;
    [Serialize] private AudioSourceEx m_coin = null!;

    /// <summary>What passes behind the gates.</summary>
    [Serialize] private List<ScrollingLayer> m_layers = [];

    private Vector3 m_startPosition;

    /// <summary>The gates that have passed without a run since the last restart.</summary>
    private int m_deadScore;

    static FlappyGame() => App.reset += () => s_wait4Dialog2End = false;

    public enum State { Waiting = 0, NotStarted = 1, InProgress = 2, Over = 3 }

    public enum Coin { None = 0, Silver = 1, Gold = 2 }

    public static FlappyGame? Instance { get => field.Alive(); private set; }

    /// <summary>A dialog of the tutorial explains the game, which takes no taps meanwhile.</summary>
    public static bool Wait4Dialog2End
    {
        get => s_wait4Dialog2End;
        set
        {
            s_wait4Dialog2End = value;
            Instance?.GameState = value ? State.Waiting : State.NotStarted;
        }
    }

    public State GameState { get; private set; } = State.NotStarted;

    /// <summary>Gates up to this number carry no coin.</summary>
    public int MaxScore { get; set; }

    public int Score { get; private set; }

    public float PipeSpeed
    {
        get;
        private set
        {
            field = value;
            m_layers.ForEach(layer => layer.Speed = value);
        }
    }

    public float MinX => m_minX;
    public float MaxX => m_maxX;
    public float XPosScore => m_startPosition.x;
    public bool IsOver => GameState == State.Over;
    public float NextY => m_minY + m_deltaY * (float)RandomStatic.NextDouble();

    /// <summary>What the gate carries that is used again now.</summary>
    public Coin NextCoin => CoinForIndex(Score + m_deadScore + AHEAD);

    public FlappyShip Ship => m_ship;
    public IReadOnlyList<FlappyPipe> Pipes => m_pipes;
    public Action? OnGameOver { get; set; }
    public Action? OnStarted { get; set; }
    public Action<Coin>? OnScored { get; set; }

    /// <param name="index">The number of a gate, from 1.</param>
    public Coin CoinForIndex(int index) => index <= MaxScore ? Coin.None : index % GOLD_EVERY == 0 ? Coin.Gold : Coin.Silver;

    public void StartGame()
    {
        Run();
        OnStarted?.Invoke();
    }

    public void GameOver(Transform killingPipe)
    {
        if (GameState != State.InProgress)
            return;

        if (Fx.Spawn(m_explTemplate, m_ship.transform.position, s_blastTilt) is { } blast)
        {
            // It stays with the wreckage, which drifts on with the gate.
            blast.transform.SetParent(killingPipe);
            m_cameraHolder.Shake(blast.ShakeConfig);
        }

        m_ship.obj.SetActive(false);
        PipeSpeed /= 2;
        GameState = State.Over;
        OnGameOver?.Invoke();
    }

    /// <summary>A gate has passed the ship. Answers whether there was a ship to take its coin.</summary>
    public bool IncrementScore(Coin coin)
    {
        if (GameState != State.InProgress)
        {
            m_deadScore++;
            return m_ship.obj.active;
        }

        if (coin != Coin.None)
            m_coin.Play();
        Score++;
        OnScored?.Invoke(coin);
        return m_ship.obj.active;
    }

    public void ResetCoins()
    {
        for (int i = 0; i < m_pipes.Count; i++)
            m_pipes[i].ResetScored(CoinForIndex(i + 1));
    }

    public void Restart()
    {
        m_deadScore = 0;
        Score = 0;
        for (int i = 0; i < m_pipes.Count; i++)
            m_pipes[i].transform.JumpTo(GetStart(i));
        ResetCoins();
        m_ship.PutAt(m_startPosition);
        Run();
    }

    protected override void OnWake()
    {
        Instance = this;
        m_startPosition = m_ship.transform.position;
        float ringEnd = m_maxX + (m_startX - m_minX);
        for (int i = 0; GetStart(i) is var place && place.x < ringEnd; i++)
        {
            FlappyPipe pipe = Clone(m_pipeTemplate, transform);
            pipe.transform.JumpTo(place);
            m_pipes.Add(pipe);
        }

        ResetCoins();
        if (s_wait4Dialog2End)
            GameState = State.Waiting;
    }

    // Between two fixed steps a short tap would be lost.
    protected override void OnFrame()
    {
        if (!Input.Down(Key.Mouse0))
            return;

        if (GameState == State.NotStarted && !UICore.IsOverUI())
        {
            StartGame();
            m_ship.Jump();
        }
        else if (GameState == State.InProgress)
        {
            m_ship.Jump();
        }
    }

    private Vector3 GetStart(int index) => new(m_startX + m_pipeDistance * index, NextY, DEPTH);

    private void Run()
    {
        FrameRateSettings.Apply();
        PipeSpeed = m_pipeSpeed;
        GameState = State.InProgress;
    }
}
