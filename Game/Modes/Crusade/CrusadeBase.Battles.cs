namespace Game.Modes;

// Carries both fleets from one battle into the next.
public abstract partial class CrusadeBase
{
    /// <summary>
    /// What a ship has that is lost and must fight all the same, because its whole fleet is lost. No tolerance may swallow it.
    /// </summary>
    private const float LAST_BREATH = float.Epsilon;

    /// <summary>Enters the battle of the current stage; the caller then changes the game state.</summary>
    public bool Start()
    {
        if (!HasEnemy)
            return false;

        // The run may have chosen its variant before it could know of the event.
        if (CurrentStage == 0)
            ValidateEventData();

        Player aggressor = BattleCore.CreateAgressor(HeroDeckType);
        if (!BattleCore.Enter(aggressor, [CreateDefender()], BattleType.Crusade, enemyProfileInfo: new PveEnemyProfileInfo()))
            return false;

        return IsStarted = true;
    }

    /// <summary>
    /// Gives both fleets of a new battle their wounds and charges. The battle's ships are copies, so a restart finds them fresh.
    /// </summary>
    public void ApplySavedData(BattleInstance battle)
    {
        if (battle.AgressorIndex != 0)
            throw new ArgumentException("The battle is no longer on its first attacking team", nameof(battle));

        Wounds.Restore(battle.Agressor, GetPlayerUnit);
        Wounds.Restore(battle.Defender, GetEnemyUnit);
    }

    public void ProcessBattleResult(BattleResult result)
    {
        if (!IsStarted)
            KzLog.Error("ProcessBattleResult: IsStarted == false");
        IsStarted = false;

        if (result is { EndType: not BattleEndType.Quit, BattleInstance: { } battle })
        {
            bool isNoCharge = GameplayEvents.HasEventsWithActivity(EventActivity.CrusadeNoCharge);
            GetCurrentConfigAndLeague(out CrusadeConfig? config, out _);
            foreach (Unit unit in battle.Agressor.Units)
                SavePlayerUnit(unit, result.EndType, config?.RegenInBattleEnabled ?? true, isNoCharge);
            foreach (Unit unit in battle.Defender.Units)
                SaveEnemyUnit(unit, isNoCharge);
        }

        UpdateDeck();
        GameEventManager.SendEvent(new CrusadeBattleEvent(CurrentStage, result.EndType));
        if (result.EndType == BattleEndType.Victory)
            ProcessVictoryResult(result);
    }

    public virtual void ProcessVictoryResult(BattleResult result)
    {
        CurrentStage++;
        ShipInPosition = false;
        RaidStagesToday = CurrentStage;
        RaidStagesMax = CurrentStage;
        RaidAvailableDays = RAID_DAYS;
        result.Reward?.Pay(Me, fleet: []);
        ResetEnemyProgress();
        ShowCompletedAnimation = true;
    }

    /// <summary>Takes lost ships out of the run's deck.</summary>
    public void UpdateDeck() =>
        Me.HeroCollection.GetDeck(HeroDeckType)?.Withdraw([.. PlayerUnits.Where(ship => ship.Health01 <= 0).Select(ship => ship.Id)]);

    private static float GetTimeLeft(Unit unit) => unit.GetCharge(AbilityType.Active, 0)?.TimeLeft01 ?? 1;

    private Player CreateDefender()
    {
        var side = new Player("Enemy", BattleSide.Defender);
        bool areAllLost = CurrentStageDefenders.All(hero => GetEnemyUnit(hero.Id) is { Health01: <= LAST_BREATH });
        foreach ((int place, HeroInstance hero) in CurrentStageDefenders.Index())
        {
            if (GetEnemyUnit(hero.Id) is not { } saved || (saved.Health01 <= LAST_BREATH && !areAllLost))
                continue;

            if (areAllLost)
                saved.Health01 = LAST_BREATH;
            side.AddUnit(hero, (BattlePos)place);
        }

        return side;
    }

    private void SavePlayerUnit(Unit unit, BattleEndType end, bool regenerates, bool isNoCharge)
    {
        bool isLost = end == BattleEndType.Defeat || unit.Instance.IsPhantom;
        float health = isLost ? 0 : unit.NormalizedHealth, shield = isLost ? 0 : unit.NormalizedShield, timeLeft = GetTimeLeft(unit);
        if (end == BattleEndType.Victory && regenerates && !unit.IsDead && !isLost)
        {
            health = Math.Clamp(health + unit.Data.HealthOnCrusadeWin, 0, 1);
            shield = Math.Clamp(shield + unit.Data.ShieldOnCrusadeWin, 0, 1);
            if (unit.Data.Role != null)
                timeLeft = Math.Clamp(timeLeft - unit.Data.GetChargePerRound(unit.Instance.Rank), 0, 1);
        }

        int id = Wounds.GetOriginalId(unit);
        if (GetPlayerUnit(id) is { } saved)
        {
            saved.Health01 = health;
            saved.Shield01 = shield;
            saved.Charge = isNoCharge ? 0 : 1 - timeLeft;
        }
        else
        {
            PlayerUnits.Add(UnitInfo.Create(id, unit.Level, health01: health, shield01: shield, charge: 1 - timeLeft));
        }
    }

    private void SaveEnemyUnit(Unit unit, bool isNoCharge)
    {
        if (GetEnemyUnit(Wounds.GetOriginalId(unit)) is not { } saved)
            return;

        bool isLost = unit.Instance.IsExecutorPhantom;
        (saved.Health01, saved.Shield01) = isLost ? (0, 0) : (unit.NormalizedHealth, unit.NormalizedShield);
        saved.Charge = isNoCharge ? 0 : 1 - GetTimeLeft(unit);
    }
}
