namespace Game.Battle;

/// <summary>Drives a battle without a scene, in the order in which the scene does, with both sides on automatic.</summary>
public sealed class BattleRunner : IDisposable
{
    public const float STEP = 0.02f;
    public const float ROUND_DURATION = 120;

    private int m_steps;

    private BattleRunner(BattleInstance battle) => Battle = battle;

    public BattleInstance Battle { get; }

    /// <summary>Battle seconds since the start, over all waves.</summary>
    public double Elapsed => m_steps * (double)STEP;

    public bool IsFinished => Battle.State == BattleInstanceState.IdleEnd;

    /// <summary>Creates and starts a battle between copies of the teams; null when a side has no ships.</summary>
    /// <param name="aggressors">The attacking teams. Those without ships are left out.</param>
    /// <param name="defenders">The waves, likewise.</param>
    /// <param name="type">The mode that the battle belongs to.</param>
    /// <param name="onInstanceCreated">Adjusts the battle before anybody enters it.</param>
    /// <param name="roundDuration">Seconds after which a wave is lost.</param>
    public static BattleRunner? Start(
        IEnumerable<Player> aggressors,
        IEnumerable<Player> defenders,
        BattleType type = BattleType.Custom,
        Action<BattleInstance>? onInstanceCreated = null,
        float roundDuration = ROUND_DURATION)
    {
        BattleSetup teams = new BattleSetup([.. aggressors], [.. defenders]).Manned;
        if (BattleInstance.Create(teams.Aggressors, teams.Defenders, type, roundDuration, -1) is not { } battle)
            return null;

        onInstanceCreated?.Invoke(battle);
        battle.Start();
        return new BattleRunner(battle);
    }

    public void Step()
    {
        m_steps++;
        Battle.Update(STEP, BattleHost.Current.ServerTime);
    }

    /// <summary>Steps until the battle has its result.</summary>
    public BattleResult Finish()
    {
        while (!IsFinished)
            Step();

        return Battle.Result!;
    }

    public void Dispose() => Battle.Dispose();
}
