/*
 * Runs the panel over a flying mini-game: it charges tries, pays coins, and stores and reports
 * scores. OnShow hooks three callbacks of the shared FlappyGame and OnHide drops them; in between,
 * OnStarted takes a try, OnScored pays, and OnGameOver keeps the score, saves, and starts the Rest
 * routine that lets the buttons in. UpdateUI derives the screen from the game's state, the
 * player's tries and m_isResting, so it has to run after these change. Without a game the state
 * counts as Waiting.
 */
namespace Game.UI;

/// <summary>The score and the tries of the Endless Portal. It pays the coins, and keeps the day's best.</summary>
public sealed class FlappyPanel : Window
{
    private const int SILVER_COIN = 100;
    private const int OUT_OF_TRIES_DIALOG = 6789;

    /// <summary>So many seconds after the last tap the buttons come in: whoever has just crashed is still tapping to fly.</summary>
    private const float REST = 1;

    [Serialize] private UIButton2 m_crusade = null!;
    [Serialize] private UIButton2 m_restart = null!;
    [Serialize] private UIButton2 m_leaderboard = null!;

    /// <summary>Shown when the game is over.</summary>
    [Serialize] private SceneObject m_panel = null!;

    [Serialize] private UILabel m_press2Start = null!;
    [Serialize] private UILabel m_score = null!;
    [Serialize] private UILabel m_highScore = null!;
    [Serialize] private UILabel m_tries = null!;

    // What this run has paid.
    private int m_goldRecieved;
    private int m_silverRecieved;

    /// <summary>
    /// True from a crash until Rest has seen the tapping stop; UpdateUI keeps the end panel and the
    /// crusade button hidden meanwhile.
    /// </summary>
    private bool m_isResting;

    private static PlayerData Me => PlayerData.Current;
    private static FlappyGame? Game => FlappyGame.Instance;
    private static FlappyGame.State State => Game?.GameState ?? FlappyGame.State.Waiting;

    /// <summary>However a run ends, also with the whole game, it has come as far as it has.</summary>
    public static void KeepScore()
    {
        if (Game is not { Score: var score })
            return;

        // With a day's best of 30 and a record of 47, a score of 35 raises only the day's best. A
        // second call with the same score changes nothing, which matters because both a crash and
        // Leave come through here.
        Me.FlappyDaily = Math.Max(Me.FlappyDaily, score);
        if (score > Me.FlappyHighScore)
        {
            // PostScore is handed no score, so the new record is stored before the call.
            Me.FlappyHighScore = score;
            PlayerSession.Leaderboards?.PostScore(LeaderboardType.Flappy, true);
        }
    }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, () => Leave(GameState.Lobby));
        BindInputEvent(InputEvent.Next, () =>
            LobbyWindow.CheckLevelAndStart(GameParamsStorage.Player.CrusadePlayerLevel, () => Leave(GameState.CrusadeMap)));
        // Goes through the input event, so that button and key share one level check.
        m_crusade.OnAction = () => TriggerInput(InputEvent.Next);
        m_restart.OnAction = Restart;
        m_leaderboard.OnAction = () => LeaderboardsWindow.Open(LeaderboardType.Flappy);
    }

    protected override void OnShow()
    {
        if (Game is not { } game)
            return;

        game.OnStarted = OnStarted;
        game.OnGameOver = () => OnGameOver(showDialog: true);
        game.OnScored = OnScored;
        game.MaxScore = Me.FlappyDaily;
        game.ResetCoins();
        m_goldRecieved = 0;
        m_silverRecieved = 0;
        // Hiding the window can stop Rest before it clears this flag, and the buttons would then
        // stay hidden on the next visit.
        m_isResting = false;
        EventManager.SendFlappyStart();
    }

    protected override void OnFill() => UpdateUI();

    protected override void OnHide()
    {
        // Ends a pending Rest, which would otherwise go on to queue its dialog for a hidden
        // window.
        StopRoutines();
        if (Game is { } game)
        {
            game.OnStarted = null;
            game.OnGameOver = null;
            game.OnScored = null;
        }
    }

    // The tutorial may let the game go at any time.
    protected override void OnWindowUpdate() =>
        m_press2Start.obj.SetActive(State == FlappyGame.State.NotStarted || State == FlappyGame.State.Waiting);

    [Sample]
    private static void BeforeTheFirstTap(FlappyPanel panel)
    {
        Me.FlappyTries = 20;
        Me.FlappyHighScore = 47;
    }

    private void OnStarted()
    {
        if (Me.FlappyTries > 0)
            Me.FlappyTries--;

        // Whoever closes the game before he crashes has flown too.
        DataSync.SaveSoon();
        UpdateUI();
    }

    private IEnumerator Rest()
    {
        yield return Wait.RealSeconds(REST);
        yield return PressGate.WaitForLastTap(REST);
        m_isResting = false;
        UpdateUI();
        if (Me.FlappyTries == 0)
            ModalWindowManager.Instance.AddStoryWindowTask(OUT_OF_TRIES_DIALOG);
    }

    private void Restart()
    {
        Game?.MaxScore = Me.FlappyDaily;
        Game?.Restart();
        // Doesn't check for zero itself: it relies on UpdateUI having disabled the button when no
        // try is left.
        Me.FlappyTries--;
        DataSync.SaveSoon();
        UpdateUI();
        m_goldRecieved = 0;
        m_silverRecieved = 0;
        EventManager.SendFlappyStart();
    }

    private void OnScored(FlappyGame.Coin coin)
    {
        UpdateLabels();
        if (coin == FlappyGame.Coin.Silver)
        {
            // Paid into the inventory at once; the counters only feed the event sent at the end.
            // Three silver coins make 300 here.
            Me.Inventory.AddResource(CurrencyType.Silver, SILVER_COIN);
            m_silverRecieved += SILVER_COIN;
        }
        else if (coin == FlappyGame.Coin.Gold)
        {
            Me.Inventory.AddResource(CurrencyType.Gold, 1);
            m_goldRecieved++;
        }
    }

    private void OnGameOver(bool showDialog)
    {
        // Has to precede UpdateUI, or the panel would appear while the player is still tapping.
        // The |= lets a Leave during the rest keep the flag set.
        m_isResting |= showDialog;
        KeepScore();
        DataSync.SaveSoon();
        UpdateUI();
        EventManager.SendFlappyEnd(Game?.Score ?? 0, m_goldRecieved, m_silverRecieved);
        if (showDialog)
            StartRoutine(Rest());
    }

    private void Leave(GameState next)
    {
        // Keeps and saves the score before the state changes, without starting a rest for a window
        // that is being left.
        OnGameOver(showDialog: false);
        GameStateTransitionTask.Start(next);
    }

    private void UpdateUI()
    {
        UpdateLabels();
        m_restart.isEnabled = Me.FlappyTries > 0;
        m_panel.SetActive(State == FlappyGame.State.Over && !m_isResting);
        m_crusade.obj.SetActive(State != FlappyGame.State.InProgress && !m_isResting);
    }

    private void UpdateLabels()
    {
        int score = Game?.Score ?? 0;
        // The running try has already been deducted, so it is added back: with 20 tries the start
        // stores 19, and the label still says 20 until the crash.
        m_tries.SetTextById("Flappy_lives", State == FlappyGame.State.InProgress ? Me.FlappyTries + 1 : Me.FlappyTries);
        m_highScore.SetTextById("Flappy_record", Math.Max(score, Me.FlappyHighScore));
        m_score.SetTextById("Flappy_score", score);
    }
}
