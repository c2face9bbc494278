/*
 * Runs the waves of a battle as a state machine that goes from Idle through Begin, BeginToRun, Run
 * and RunToEnd to End. The caller uses Start, then Update repeatedly, and Continue once End is
 * reached, before the next Start. Update first lets the view confirm a proposed state and then
 * acts on the state reached; in Run that means one Step. Step ticks conditions, charges, abilities
 * and AI in a fixed order and hands ability uses to the battle instance. IsOver stores the Result
 * and jumps out of Run, after which the losers' leftover phantoms are killed.
 */
namespace Game.Battle;

public enum RoundState { Idle = 0, Begin = 1, BeginToRun = 2, Run = 3, RunToEnd = 4, End = 5 }

/// <summary>How a round ended, seen from the attacking side.</summary>
public enum RoundEndType { Victory = 0, Defeat = 1, Quit = 2 }

public sealed record RoundResult(RoundEndType EndType);

/// <summary>The fighting part of one wave. <see cref="Step"/> holds the order in which everything in a battle happens.</summary>
public sealed class Round(BattleInstance battleInstance, float maxDuration, int maxRealTime)
    : TransitionLogic<RoundState, IView<RoundState>>
{
    private static readonly Logger s_log = LogManager.GetLogger(typeof(Round));

    private readonly List<Unit> m_activeUnits = [];
    /// <summary>
    /// Set at the end of a step, so the real time limit is judged by the value passed to the step
    /// before.
    /// </summary>
    private int m_realTime;
    private float m_stoppedAt;

    public static bool LogAutoAttacks { get; set; }

    public BattleInstance BattleInstance => battleInstance;
    public RoundEvents Events { get; } = new(battleInstance);
    public RoundResult? Result { get; private set; }
    public int Number { get; private set; } = 1;
    public RoundFeatures EnabledFeatures { get; private set; } = RoundFeatures.AllEnabled;

    /// <summary>Seconds simulated in this wave.</summary>
    public float Duration { get; set; }

    /// <summary>Seconds of fighting in all waves so far.</summary>
    public float TotalDuration { get; private set; }

    private Battlefield Battlefield => battleInstance.Battlefield;
    /// <summary>
    /// A negative maxRealTime means no real time limit, while 0 is over at once. Both limits count
    /// as reached on equality.
    /// </summary>
    private bool IsTimeUp => Duration >= maxDuration || (maxRealTime >= 0 && m_realTime >= maxRealTime);

    public void Start()
    {
        if (State != RoundState.Idle)
            throw BattleErrors.InvalidState(State);

        StartTransition(RoundState.Begin);
    }

    /// <summary>Makes the ended round ready for the next wave.</summary>
    public void Continue()
    {
        // Only an ended round may go on. Duration keeps its value here and is reset when the next
        // wave reaches Begin.
        if (State != RoundState.End)
            throw BattleErrors.InvalidState(State);

        Result = null;
        Number++;
        JumpTo(RoundState.Idle);
    }

    /// <summary>
    /// A combined feature counts as enabled only when all its bits are set: with AgressorCrit on
    /// and DefenderCrit off, Crit gives false.
    /// </summary>
    public bool IsEnabled(RoundFeatures feature) => (EnabledFeatures & feature) == feature;

    /// <summary>
    /// With <see cref="RoundFeatures.Timer"/> back on, the wave's clock goes on from where it stood: reading a lesson that holds the fight
    /// would otherwise cost the time to win it.
    /// </summary>
    public void SetEnabled(RoundFeatures feature, bool enabled)
    {
        // Comparing the timer before and after the change also covers combined values that contain
        // Timer, and ignores calls that leave it as it was. If it goes off at 30 seconds and on
        // again at 45, Duration returns to 30, while TotalDuration keeps the 15 seconds between.
        bool wasTimed = IsEnabled(RoundFeatures.Timer);
        EnabledFeatures = enabled ? EnabledFeatures | feature : EnabledFeatures & ~feature;
        bool isTimed = IsEnabled(RoundFeatures.Timer);
        if (wasTimed && !isTimed)
            m_stoppedAt = Duration;
        else if (isTimed && !wasTimed)
            Duration = m_stoppedAt;
    }

    public void Update(float deltaTime, int realTime)
    {
        // While the view holds a transition, nothing below runs and no time is simulated. When the
        // view lets go, the new state is handled in this same call, so the first step is taken in
        // the update that enters Run.
        if (UpdateTransition(deltaTime) != TransitionStatus.Done)
            return;

        switch (State)
        {
            case RoundState.Idle or RoundState.End:
                break;
            case RoundState.Begin:
                StartTransition(RoundState.BeginToRun);
                // The clocks are cleared before Run is reached, since IsOver would otherwise
                // measure the new wave by the time of the last one.
                Duration = 0;
                m_stoppedAt = 0;
                m_realTime = 0;
                break;
            case RoundState.BeginToRun:
                StartTransition(RoundState.Run);
                break;
            case RoundState.Run:
                Step(deltaTime, realTime);
                break;
            case RoundState.RunToEnd:
                // Happens once per wave: the proposal of End makes the next Update either wait for
                // the view or arrive in End.
                KillRemainingPhantoms();
                StartTransition(RoundState.End);
                break;
            default:
                throw BattleErrors.UnknownCase(State);
        }
    }

    /// <summary>This decides, it does not just answer: whoever asks first after the last death ends the round.</summary>
    public bool IsOver()
    {
        if (Result != null)
            return true;

        // Before Run there is no verdict, so a side that is still empty during the opening does
        // not lose.
        if (State < RoundState.Run || FindEnd() is not { } endType)
            return false;

        if (State != RoundState.Run)
            throw BattleErrors.InvalidState(State);

        // The stored Result makes later calls return true without looking at the units again, so
        // deaths after this point cannot change the outcome.
        Result = new RoundResult(endType);
        JumpTo(RoundState.RunToEnd);
        return true;
    }

    protected override IView<RoundState> GetView() => BattleHost.Current.CreateView(this);

    private RoundEndType? FindEnd()
    {
        if (battleInstance.BattleQuit)
            return RoundEndType.Quit;

        // Checked before victory, so the attackers lose when both sides fall in the same step or
        // when time runs out as the last defender dies. Switching Timer off suspends both the
        // simulated and the real time limit.
        if ((IsTimeUp && IsEnabled(RoundFeatures.Timer)) || !HasFighters(BattleSide.Agressor))
            return RoundEndType.Defeat;

        return HasFighters(BattleSide.Defender) ? null : RoundEndType.Victory;
    }

    private bool HasFighters(BattleSide side)
    {
        foreach (Unit unit in Battlefield.GetAllUnits(side))
        {
            // Executor phantoms do not count, so a side that has only these left is beaten
            // although they still live.
            if (!unit.IsDead && !unit.Instance.IsExecutorPhantom)
                return true;
        }

        return false;
    }

    private void Step(float deltaTime, int realTime)
    {
        if (IsOver())
            return;

        // A round that conditions end still runs the rest of this step.
        TickConditions(BattleSide.Defender, deltaTime);
        // Defenders tick first, and the attackers' conditions tick only if that did not end the
        // round. If a condition kills the last defender here, one that would kill the last
        // attacker in the same step no longer gets the chance.
        if (!IsOver())
        {
            TickConditions(BattleSide.Agressor, deltaTime);
            IsOver();
        }

        foreach (Unit unit in Battlefield.GetAllUnits())
            unit.Auras.Tick();

        // Charges advance before abilities are used, so a charge that fills in this step can fire
        // in it.
        UpdateCharges(deltaTime);
        UseAutoAbilities(BattleSide.Agressor);
        UseAutoAbilities(BattleSide.Defender);
        UsePassiveAbilities(BattleSide.Agressor);
        UsePassiveAbilities(BattleSide.Defender);
        UpdateAi(battleInstance.Agressor, deltaTime);
        UpdateAi(battleInstance.Defender, deltaTime);
        UpdateLivingUnits(deltaTime);

        // The clocks move last, so the time of this step counts from the check that opens the next
        // one.
        m_realTime = realTime;
        Duration += deltaTime;
        TotalDuration += deltaTime;
    }

    private void TickConditions(BattleSide side, float deltaTime)
    {
        foreach (Unit unit in Battlefield.GetAllUnits(side))
        {
            if (!unit.IsDead)
                unit.Conditions.Tick(ConditionTickType.EveryFrame, deltaTime);
        }
    }

    private void UpdateCharges(float deltaTime)
    {
        UpdateCharges(AbilityType.Auto, RoundFeatures.AgressorAuto, RoundFeatures.DefenderAuto, deltaTime);
        UpdateCharges(AbilityType.Active, RoundFeatures.AgressorActive, RoundFeatures.DefenderActive, deltaTime);
        UpdateCharges(AbilityType.Passive, RoundFeatures.AgressorPassive, RoundFeatures.DefenderPassive, deltaTime);

        foreach (Unit unit in Battlefield.GetAllUnits())
        {
            // Additional charges depend neither on a feature nor on the unit being alive.
            if (unit.AdditionalCharges.Count > 0)
                unit.UpdateAbilityCharge(deltaTime, AbilityType.Additional);
        }
    }

    private void UpdateCharges(AbilityType type, RoundFeatures ofAgressor, RoundFeatures ofDefender, float deltaTime)
    {
        foreach (Unit unit in Battlefield.GetAllUnits())
        {
            // The feature is picked by the side of the unit, so one side's charging can stop while
            // the other's goes on.
            if (IsEnabled(unit.Side == BattleSide.Agressor ? ofAgressor : ofDefender) && !IsChargeHeld(unit, type))
                unit.UpdateAbilityCharge(deltaTime, type);
        }
    }

    /// <summary>
    /// Stun holds only auto charges, silence and capture only active ones. Passive charges are
    /// never held, not even by death.
    /// </summary>
    private static bool IsChargeHeld(Unit unit, AbilityType type) => type switch
    {
        AbilityType.Auto => unit.IsDead || unit.Conditions.Has(ConditionType.Stun),
        AbilityType.Active => unit.IsDead || unit.Conditions.Has(ConditionType.Silence) || unit.Conditions.Has(ConditionType.Capture),
        _ => false,
    };

    private void UseAutoAbilities(BattleSide side)
    {
        foreach (Unit unit in Battlefield.GetAllUnits(side))
        {
            for (int i = 0; i < unit.AutoAbilities.Count; i++)
            {
                if (!unit.CanUseAutoAbility(i))
                    continue;

                AutoAbility ability = unit.AutoAbilities[i];
                // The charge is marked as used before the action is queued. Charges and abilities
                // share the index i.
                unit.GetCharges(AbilityType.Auto)[i].State = AbilityChargeState.Activated;
                battleInstance.PushAction(new UseAbility(this, unit, ability, i));
                if (LogAutoAttacks)
                    s_log.Info($"{unit.Name} uses auto attack {ability.IData?.Name}");
            }
        }
    }

    private void UsePassiveAbilities(BattleSide side)
    {
        Battlefield.FillActiveUnits(side, m_activeUnits);
        foreach (Unit unit in m_activeUnits)
        {
            // A snapshot stays the same while it is walked, even if the unit gets a new list of
            // charges meanwhile.
            Snapshot<AbilityCharge> charges = unit.GetCharges(AbilityType.Passive);
            for (int i = 0; i < charges.Count; i++)
            {
                AbilityCharge charge = charges[i];
                PassiveAbility ability = unit.PassiveAbilities[i];
                // Only abilities that wait for no event start here; the others are started by
                // RoundEvents.
                if (charge.State != AbilityChargeState.Available || ability.Data!.EventType != UnitEventType.None)
                    continue;

                if (!unit.CanUsePassiveAbility)
                    continue;

                charge.State = AbilityChargeState.Activated;
                battleInstance.PushAction(new UseAbility(this, unit, ability, i));
                // An immediate charge is ready again at once and can be used in the next step,
                // instead of staying Activated.
                if (charge.Immediate)
                    charge.State = AbilityChargeState.Available;
            }
        }
    }

    private static void UpdateAi(Player team, float deltaTime)
    {
        if (team.AiEnabled)
            team.Ai?.Update(deltaTime);
    }

    private void UpdateLivingUnits(float deltaTime)
    {
        foreach (Unit unit in Battlefield.GetAllUnits())
        {
            if (unit.IsDead)
                continue;

            unit.GetCurrentStats().LifeTime += deltaTime;
            // Lets the unit try its buff steals, after both teams have had their turn in this
            // step.
            Events.OnUpdate(unit);
        }
    }

    private void KillRemainingPhantoms()
    {
        RoundEndType endType = Result!.EndType;
        foreach (Unit unit in Battlefield.GetAllUnits())
        {
            // After Quit neither side has won, so the phantoms of both are killed. After Victory
            // only those of the defenders are, after Defeat only those of the attackers.
            bool hasWon = endType == (unit.Side == BattleSide.Agressor ? RoundEndType.Victory : RoundEndType.Defeat);
            if (hasWon || unit.IsDead || !unit.Instance.IsExecutorPhantom)
                continue;

            // A copy has its caster's perks too, and one of them would leave it its last point of health.
            unit.Conditions.RemoveAll(UnitActionCause.RoundEnd);
            if (unit.IsDead)
                continue;

            // Just enough, since the statistics show what a ship has taken; and one more, because both amounts are rounded.
            unit.Damage(new DamageIn(null, unit, UnitActionCause.Debuff, DamageIn.NO_ABILITY, 0)
            {
                Damage = unit.Health + unit.Shield + 1,
                IgnoreAbsorb = true,
                IgnoreReflection = true,
            });
        }
    }
}
