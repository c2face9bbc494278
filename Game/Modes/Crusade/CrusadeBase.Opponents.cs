namespace Game.Modes;

// Finding the opponent of the current stage. He stays until he is beaten or the day ends.
public abstract partial class CrusadeBase
{
    /// <summary>Looks for an opponent where one is needed and nobody is looking yet.</summary>
    public void Request()
    {
        if (HasEnemy || m_request is { HasFinished: false } || CurrentStage >= NumberOfStages)
            return;

        m_request = new OpponentTask(this);
        m_request.Run();
    }

    private static float ToCharge(int percent) => Math.Clamp(percent / 100f, 0, 1);

    /// <summary>
    /// Readies the player's ships before a run's first stage, and answers how strong the opponent may be; null without a league.
    /// </summary>
    internal (int Min, int Max)? PrepareStage()
    {
        GetCurrentConfigAndLeague(out CrusadeConfig? config, out CrusadeLeagueConfig? league);
        if (config == null || league == null)
            return null;

        if (CurrentStage == 0 && PlayerUnits.Count == 0)
        {
            float charge = ToCharge(config.StartPlayerCharge);
            PlayerUnits.AddRange(Me.HeroCollection.Heroes.Select(hero => UnitInfo.Create(hero.Id, hero.Level, charge: charge)));
        }

        int min = league.GetMinEnemyPower(PlayerPowerOnStart, CurrentStage);
        int max = league.GetMaxEnemyPower(PlayerPowerOnStart, CurrentStage);
        return Me.InitiatedBattlesMap.ContainsKey(BattleType.Crusade)
            ? (min, max)
            : (BattleHelper.RecalculateFirstTimeBattleOpponentBattlePower(min),
                BattleHelper.RecalculateFirstTimeBattleOpponentBattlePower(max));
    }

    /// <summary>Fights the current stage against this player, whose ships are whole.</summary>
    internal void Meet(PlayerInfo? enemy)
    {
        ResetEnemyProgress();
        Enemy = enemy;
        GetCurrentConfigAndLeague(out CrusadeConfig? config, out _);
        float charge = ToCharge(config?.StartEnemyCharge ?? 0);
        EnemyUnits.AddRange(CurrentStageDefenders.Select(hero => UnitInfo.Create(hero.Id, hero.Level, charge: charge)));
    }

    private IEnumerator FindOpponent()
    {
        if (PrepareStage() is not var (min, max))
            yield break;

        var request = new GetCrusadeOpponentRequest(min, max);
        yield return request;
        if (request.IsSuccess)
            Meet(request.PlayerInfo);
    }

    private sealed class OpponentTask(CrusadeBase run) : TaskBase
    {
        protected override IEnumerator Routine() => run.FindOpponent();
    }
}
