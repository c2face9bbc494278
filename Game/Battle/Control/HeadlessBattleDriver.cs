namespace Game.Battle;

/// <summary>Drives the entered battle on the bare rules, with both sides on automatic.</summary>
public sealed class HeadlessBattleDriver : IBattleDriver
{
    private readonly Action<bool> m_onStart;
    private readonly float m_roundDuration;
    private BattleRunner? m_runner;

    private HeadlessBattleDriver(Action<bool> onStart, float roundDuration)
    {
        m_onStart = onStart;
        m_roundDuration = roundDuration;
    }

    public BattleInstance? Instance => m_runner?.Battle;

    /// <summary>Battle seconds so far, over all waves.</summary>
    public double Elapsed => Runner.Elapsed;

    private BattleRunner Runner => m_runner ?? throw new InvalidOperationException("No battle is running");

    /// <summary>Starts what <see cref="BattleCore"/> holds; null when it holds nothing.</summary>
    /// <param name="roundDuration">Seconds after which a wave is lost.</param>
    public static HeadlessBattleDriver? Start(float roundDuration = BattleRunner.ROUND_DURATION)
    {
        HeadlessBattleDriver? driver = null;
        BattleCore.Start(onStart => driver = new HeadlessBattleDriver(onStart, roundDuration));
        driver?.Begin(restarted: false);
        return driver;
    }

    public void Restart()
    {
        Destroy();
        BattleCore.OnRestart();
        Begin(restarted: true);
    }

    /// <summary>Fights to the end and hands the result over.</summary>
    /// <param name="interfere">Is called before every step.</param>
    public BattleResult Finish(Action<BattleInstance>? interfere = null)
    {
        while (interfere != null && !Runner.IsFinished)
        {
            interfere(Runner.Battle);
            Runner.Step();
        }

        BattleResult result = Runner.Finish();
        BattleCore.SetupReward(result);
        EventManager.SendFinishBattle(Runner.Battle, Runner.Battle.StartTime * 1000L, result);
        EventManager.SendFinishDestroyerBattle(Runner.Battle, result);
        BattleCore.OnFinish();
        return result;
    }

    public void Destroy()
    {
        m_runner?.Dispose();
        m_runner = null;
    }

    private void Begin(bool restarted)
    {
        m_runner =
            BattleRunner.Start(BattleCore.Aggressors, BattleCore.Defenders, BattleCore.Type, BattleCore.OnInstanceCreated, m_roundDuration);
        m_onStart(restarted);
    }
}
