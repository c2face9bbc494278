/*
 * Runs one battle as a state machine stepped by Update. Create checks and copies the teams, Start
 * brings the first pair in, and each later Update runs the handler of the current state once the
 * view has confirmed the last transition. A round passes through RoundBegin, RoundActive and
 * RoundEnd; then either RoundPreload and RoundChange bring the next team and lead back to
 * RoundBegin, or BattleEnd builds the Result. The handlers share the two team indices,
 * LastRoundResult and the action lists, and abilities enter through PushAction.
 */
namespace Game.Battle;

/// <summary>
/// The states follow in numeric order with two exceptions: RoundEnd goes straight to BattleEnd when
/// no team is left to continue, and RoundChange goes back to RoundBegin.
/// </summary>
public enum BattleInstanceState
{
    IdleBegin = 0,
    BattleBegin = 1,
    RoundBegin = 2,
    RoundActive = 3,
    RoundEnd = 4,
    RoundPreload = 5,
    RoundChange = 6,
    BattleEnd = 7,
    IdleEnd = 8,
}

/// <summary>One battle from its first frame to its result: the teams, the battlefield, the round and the running actions.</summary>
public sealed class BattleInstance : TransitionLogic<BattleInstanceState, IBattleInstanceView>
{
    /// <summary>What a wave is freed of before it meets the next attacking team.</summary>
    public static readonly IReadOnlyList<ConditionType> RemoveConditionsOnNewRound =
    [
        ConditionType.Capture, ConditionType.VoidRay, ConditionType.LifeDrain, ConditionType.PlagueLifeDrain,
        ConditionType.AxePassiveRay, ConditionType.Rage, ConditionType.Stealing, ConditionType.StunActiveAbility,
    ];

    private static readonly Logger s_log = LogManager.GetLogger(typeof(BattleInstance));

    private readonly List<Player> m_agressors;
    private readonly List<Player> m_defenders;
    private readonly List<IBattleAction> m_actions = [];
    /// <summary>
    /// Holds pushed actions until UpdateRoundActive moves them to m_actions, so a push made while
    /// actions are being advanced doesn't change the list under the loop.
    /// </summary>
    private readonly List<IBattleAction> m_newActions = [];
    private bool m_isStarted;

    /// <summary>
    /// Round receives this instance before the team lists are assigned, so its constructor must not
    /// read Agressor or Defender. Battlefield already exists by then.
    /// </summary>
    private BattleInstance(IEnumerable<Player> agressors, IEnumerable<Player> defenders, BattleType type, float duration, int maxRealTime)
    {
        Type = type;
        MaxRoundDuration = duration;
        MaxRealTime = maxRealTime;
        Battlefield = new Battlefield();
        Round = new Round(this, duration, maxRealTime);
        m_agressors = [.. agressors.Select(team => team.Clone())];
        m_defenders = [.. defenders.Select(team => team.Clone())];
    }

    public BattleType Type { get; }
    public Battlefield Battlefield { get; }

    /// <summary>One round serves all waves, so its features hold for the whole battle.</summary>
    public Round Round { get; }

    /// <summary>
    /// Written when a round ends, and read by the later states to decide which side brings its next
    /// team. It has no meaning before the first RoundEnd.
    /// </summary>
    public RoundEndType LastRoundResult { get; private set; }
    /// <summary>
    /// Null until BattleEnd has been handled; it is set just before the transition to IdleEnd
    /// starts.
    /// </summary>
    public BattleResult? Result { get; private set; }
    public StarsConditionData? StarsCondition { get; private set; }

    /// <summary>
    /// Resolved through the index on each read, so after AgressorIndex changes the same expression
    /// yields another team.
    /// </summary>
    public Player Agressor => m_agressors[AgressorIndex];
    public int AgressorIndex { get; private set; }
    public int AgressorCount => m_agressors.Count;

    /// <summary>The current wave.</summary>
    public Player Defender => m_defenders[DefenderIndex];
    /// <summary>
    /// Zero-based number of the wave; it rises only in UpdateRoundPreload, after a won round.
    /// </summary>
    public int DefenderIndex { get; private set; }
    public int DefenderCount => m_defenders.Count;

    /// <summary>Server time of the creation in seconds; 0 in battles that belong to no mode.</summary>
    public int StartTime { get; private set; }
    public float MaxRoundDuration { get; }

    /// <summary>Server time at which the round is lost; -1 for never.</summary>
    public int MaxRealTime { get; }

    /// <summary>Indexed by <see cref="BattleSide"/>. The controller overwrites the slots before the start.</summary>
    public BattleModifiers[] Modifiers { get; } = [new(), new()];

    /// <inheritdoc cref="Modifiers"/>
    public ExpressionParams.Mode[] ExpressionParamsModes { get; } = new ExpressionParams.Mode[2];

    public bool BattleQuit { get; set; }

    /// <summary>False once the last round is decided.</summary>
    public bool GoesOn => Round.Result?.EndType switch
    {
        null => true,
        RoundEndType.Victory => DefenderIndex + 1 < DefenderCount,
        RoundEndType.Defeat => AgressorIndex + 1 < AgressorCount,
        _ => false,
    };

    /// <summary>Abilities and conditions that threw and were dropped. Automated runs fail when this is not 0.</summary>
    public int FailureCount { get; private set; }

    /// <summary>Ability uses that are running or about to start.</summary>
    public int ActionCount => m_actions.Count + m_newActions.Count;

    /// <summary>Those that are running.</summary>
    public IReadOnlyList<IBattleAction> Actions => m_actions;

    /// <summary>
    /// Compares the numeric values of the enum: Custom and the types below it send no reports and
    /// keep StartTime at 0. The value given to a new battle type therefore decides whether it is
    /// reported.
    /// </summary>
    private bool IsReported => Type > BattleType.Custom;

    /// <summary>
    /// A single attacking team without a real-time limit. A null attacker becomes a list holding
    /// null, which HasShips rejects, so the result is null and not an exception.
    /// </summary>
    public static BattleInstance? Create(Player? agressor, IReadOnlyList<Player?>? defenders, BattleType type, float roundDuration) =>
        Create([agressor], defenders, type, roundDuration, -1);

    /// <summary>Makes a battle between copies of the teams; null when a side or one of its teams has no ships.</summary>
    public static BattleInstance? Create(
        IReadOnlyList<Player?>? agressors, IReadOnlyList<Player?>? defenders, BattleType type, float roundDuration, int maxRealTime)
    {
        // Stops at the first side that fails, so only that side is named in the log. The
        // null-forgiving operators below rely on this check.
        if (!HasShips(agressors, BattleSide.Agressor) || !HasShips(defenders, BattleSide.Defender))
            return null;

        var battle = new BattleInstance(agressors!, defenders!, type, roundDuration, maxRealTime);
        BattleCalculator.PreparePhantoms(battle.m_agressors.Concat(battle.m_defenders).SelectMany(team => team.Units));
        BattleHost.Current.OnBattleCreated(battle);
        battle.View.OnLogicInitialized();
        if (battle.IsReported)
        {
            // Set after the host and the view have been told of the battle, so both still see a
            // StartTime of 0 in those calls.
            battle.StartTime = BattleHost.Current.ServerTime;
            BattleHost.Current.SendEnterToBattle(type, battle.DefenderCount);
        }

        return battle;
    }

    public IReadOnlyList<Player> GetAllAgressors() => m_agressors;

    public IReadOnlyList<Player> GetAllDefenders() => m_defenders;

    /// <summary>The team that now fights on a side.</summary>
    public Player GetPlayer(BattleSide side) => side == BattleSide.Agressor ? Agressor : Defender;

    /// <summary>The boss of the latest wave that has one.</summary>
    public Unit? GetBossUnit() => m_defenders.Select(FindBoss).LastOrDefault(boss => boss != null);

    public Unit? GetBossUnitInCurrentWave() => FindBoss(Defender);

    /// <summary>
    /// May be called once; a second call throws. The flag is set before the teams enter, so a start
    /// that fails halfway can't be repeated either.
    /// </summary>
    public void Start()
    {
        if (m_isStarted)
            throw BattleErrors.InvalidState(State);

        m_isStarted = true;
        // Both teams enter before the first transition starts, so the view already knows them when
        // it is asked to show BattleBegin.
        Enter(Agressor);
        Enter(Defender);
        StarsCondition = BattleCore.StarsCondition;
        StartTransition(BattleInstanceState.BattleBegin);

        s_log.Info($"Start battle. Agressor: {Agressor.Name}, Defender: {Defender.Name}");
        LogTeams(BattleSide.Agressor, m_agressors);
        LogTeams(BattleSide.Defender, m_defenders);
    }

    /// <param name="deltaTime">Scaled seconds since the last step.</param>
    /// <param name="realTime">Server time in whole seconds.</param>
    public void Update(float deltaTime, int realTime)
    {
        // Runs in every step, also while the view is still holding a transition and no state
        // handler is reached.
        BattleHost.Current.OnStep(deltaTime);

        // The view confirms each change of state, so it can hold the battle while ships fly in.
        if (UpdateTransition(deltaTime) != TransitionStatus.Done)
            return;

        switch (State)
        {
            // Nothing is left to do in these states, so a battle that has reached its end may go
            // on being updated.
            case BattleInstanceState.IdleBegin or BattleInstanceState.IdleEnd:
                break;
            case BattleInstanceState.BattleBegin:
                StartTransition(BattleInstanceState.RoundBegin, Round.Start);
                break;
            case BattleInstanceState.RoundBegin:
                UpdateRoundBegin(deltaTime, realTime);
                break;
            case BattleInstanceState.RoundActive:
                UpdateRoundActive(deltaTime, realTime);
                break;
            case BattleInstanceState.RoundEnd:
                UpdateRoundEnd();
                break;
            case BattleInstanceState.RoundPreload:
                UpdateRoundPreload();
                break;
            case BattleInstanceState.RoundChange:
                UpdateRoundChange();
                break;
            case BattleInstanceState.BattleEnd:
                UpdateBattleEnd();
                break;
            default:
                throw BattleErrors.UnknownCase(State);
        }
    }

    /// <summary>Queues an action; it starts with the next step.</summary>
    public void PushAction(IBattleAction? action)
    {
        if (action != null)
            m_newActions.Add(action);
    }

    /// <summary>
    /// Only raises the flag. The battle ends as a quit when the round itself reports
    /// RoundEndType.Quit, which UpdateBattleEnd turns into the result.
    /// </summary>
    public void QuitBattle() => BattleQuit = true;

    /// <summary>
    /// Only the current teams are told to leave, because UpdateRoundPreload has already done so for
    /// those before them.
    /// </summary>
    public override void Dispose()
    {
        Agressor.OnExitBattle();
        Defender.OnExitBattle();
        m_actions.Clear();
        m_newActions.Clear();
        Round.Dispose();
        Battlefield.Dispose();
        base.Dispose();
    }

    /// <summary>Advances an action; true when it is finished. One that throws is finished too, or it would fail in every step.</summary>
    internal bool Advance(IBattleAction action, float deltaTime)
    {
        try
        {
            action.Update(deltaTime);
            return action.IsDone;
        }
        catch (Exception error)
        {
            // Other kinds of action leave this null, and ReportFailure then has neither caster nor
            // ability to name.
            var use = action as UseAbility;
            ReportFailure(use?.Caster, use?.Ability, error);
            return true;
        }
    }

    /// <summary>Counts a failed ability. It is logged once for each ship, since it will fail again with every use.</summary>
    internal void ReportFailure(Unit? caster, AbilityBase? ability, Exception error)
    {
        // Counts every failure, logged or not: an ability that throws in three uses by one ship
        // adds 3 but writes one line. Without a caster there is no ship to remember the fault, so
        // each failure is logged.
        FailureCount++;
        if (caster == null || caster.IsFirstFault(ability, nameof(Exception)))
            KzLog.Error($"Ability {ability?.Id} of {caster?.Name} failed: {error}");
    }

    /// <summary>Counts a failed condition; it too is logged once for each ship.</summary>
    internal void ReportFailure(Unit carrier, ConditionType condition, Exception error)
    {
        FailureCount++;
        if (carrier.IsFirstFault(null, $"{condition}"))
            KzLog.Error($"Condition {condition} on {carrier.Name} failed: {error}");
    }

    protected override IBattleInstanceView GetView() => BattleHost.Current.CreateView(this);

    /// <summary>
    /// A null or empty list fails, and so does a single null or empty team among several: three
    /// waves of which one has no ships make no battle.
    /// </summary>
    private static bool HasShips(IReadOnlyList<Player?>? teams, BattleSide side)
    {
        if (teams is { Count: > 0 } && teams.All(team => team is { Units.Count: > 0 }))
            return true;

        KzLog.Warning($"No battle: the side {side} has no ships in one of its teams");
        return false;
    }

    private static Unit? FindBoss(Player team) =>
        Player.Positions.Select(team.GetUnit).FirstOrDefault(unit => unit != null && unit.HasTag(UnitTags.Type.Boss));

    private static void LogTeams(BattleSide side, List<Player> teams)
    {
        for (int i = 0; i < teams.Count; i++)
        {
            s_log.Info($"{side}: {i}");
            foreach (Unit unit in teams[i].Units)
                s_log.Info($"Unit: {unit.Name}, Power: {unit.Instance.Power}");
        }
    }

    private static void LogFormation(Player team)
    {
        s_log.Info($"{team.Side}s:");
        foreach (Unit unit in team.Units)
            s_log.Info($"Unit: {unit.Name}, Cell: {unit.Cell?.Position}, Power: {unit.Instance.Power}");
    }

    private static void RemoveConditions(Unit unit, IEnumerable<ConditionType> types)
    {
        foreach (ConditionType type in types)
        {
            // Death is checked again for each type, so a unit that dies while its conditions are
            // being removed is left alone from then on.
            if (!unit.IsDead && unit.Conditions.Has(type))
                unit.Conditions.Remove(new RemovedCondition(type, UnitActionCause.RoundEnd));
        }
    }

    private void Enter(Player team)
    {
        team.OnEnterBattle(this);
        View.OnPlayerEnterBattle(team);
    }

    private void UpdateRoundBegin(float deltaTime, int realTime)
    {
        // Reached with each update spent in this state, so the host gets the call repeatedly while
        // the round is still in Idle or Begin.
        if (Type == BattleType.Destroyer)
            BattleHost.Current.SelectDestroyerWaveUpgrades(Agressor.Units[0], DefenderIndex);

        if (Round.State is RoundState.Idle or RoundState.Begin)
        {
            Round.Update(deltaTime, realTime);
            return;
        }

        // Only BeginToRun may follow here; any other state means that the round and the battle
        // have fallen out of step.
        if (Round.State != RoundState.BeginToRun)
            throw BattleErrors.InvalidState(Round.State);

        Battlefield.OnRoundBegin();
        Agressor.OnRoundBegin();
        Defender.OnRoundBegin();
        s_log.Info($"Start round {DefenderIndex}");
        LogFormation(Agressor);
        LogFormation(Defender);
        StartTransition(BattleInstanceState.RoundActive);
    }

    private void UpdateRoundActive(float deltaTime, int realTime)
    {
        // A round that ends inside Round.Update below is left only with the next step; until then
        // no action is advanced.
        if (Round.State == RoundState.End)
        {
            LeaveRoundActive();
            return;
        }

        // Done before anything is updated, so what is pushed later in this step waits for the next
        // one.
        m_actions.AddRange(m_newActions);
        m_newActions.Clear();

        Round.Update(deltaTime, realTime);
        if (Round.State != RoundState.Run)
            return;

        for (int i = 0; i < m_actions.Count;)
        {
            // The index stays after a removal, because the next action slides into the gap. With
            // A, B and C, when B finishes at index 1, C moves to 1 and is still advanced in this
            // step.
            if (Advance(m_actions[i], deltaTime))
                m_actions.RemoveAt(i);
            else
                i++;
        }
    }

    private void LeaveRoundActive()
    {
        // Ability uses that survive the round stay in the list, but stand still until the next
        // RoundActive, the only state that advances them. Queued actions are dropped without this
        // test.
        m_actions.RemoveAll(action => action is not UseAbility { SurvivesRound: true });
        m_newActions.Clear();
        BattleHost.Current.EnsureTimeRestore();
        Agressor.OnRoundEnd();
        Defender.OnRoundEnd();
        StartTransition(BattleInstanceState.RoundEnd);
    }

    private void UpdateRoundEnd()
    {
        s_log.Info($"Round {DefenderIndex} ends");
        LastRoundResult = Round.Result!.EndType;

        // Covers both sides after every round, the last one included. Wrecks are in the list too,
        // but RemoveConditions skips them.
        foreach (Unit unit in Battlefield.GetAllUnits())
            RemoveConditions(unit, [ConditionType.Invisibility, ConditionType.NyxDebuff]);

        if (Type == BattleType.Destroyer)
            FinishDestroyerWave();

        // Must be read before UpdateRoundPreload moves an index, since it looks one team ahead.
        // With three waves, a victory at DefenderIndex 1 gives 2 < 3 and goes on; at 2 it gives 3
        // < 3 and ends the battle.
        bool goesOn = GoesOn;
        if (goesOn && IsReported)
            BattleHost.Current.SendFinishWave(this, StartTime * 1000L);

        // After a defeat the same wave stays to meet the next attackers, so it is cleaned here; a
        // beaten wave is replaced instead.
        if (goesOn && LastRoundResult == RoundEndType.Defeat)
        {
            foreach (Unit unit in Defender.Units)
                RemoveConditions(unit, RemoveConditionsOnNewRound);
        }

        StartTransition(goesOn ? BattleInstanceState.RoundPreload : BattleInstanceState.BattleEnd);
    }

    private void FinishDestroyerWave()
    {
        if (LastRoundResult == RoundEndType.Victory)
            GameEventManager.SendEvent(new PassDestroyerWaveEvent());

        // The destroyer loses its debuffs whatever the outcome of the wave, while the event above
        // is sent for a victory alone.
        if (Agressor.GetDestroyerUnit() is { } destroyer)
            RemoveConditions(destroyer, ConditionHelper.Debuffs);
    }

    private void UpdateRoundPreload()
    {
        // GoesOn lets only Victory and Defeat come this far, so the other branch always means a
        // won round. New attackers enter here at once, but a new wave enters only in
        // UpdateRoundChange, after the view has confirmed the change.
        if (LastRoundResult == RoundEndType.Defeat)
        {
            // Has to come before the index moves, or the new team would be told to leave in place
            // of the old one.
            Agressor.OnExitBattle();
            AgressorIndex++;
            Round.Continue();
            Enter(Agressor);
        }
        else
        {
            Defender.OnExitBattle();
            DefenderIndex++;
            Round.Continue();
        }

        // The view is asked at once, so that it starts loading the next wave in this frame.
        StartTransition(BattleInstanceState.RoundChange, Round.Start);
        UpdateTransition(0);
    }

    private void UpdateRoundChange()
    {
        if (LastRoundResult == RoundEndType.Victory)
            Enter(Defender);

        // Applies to living attackers only, including a team that has just come in after a defeat.
        // Defenders get nothing here.
        foreach (BattlePos position in Player.Positions)
        {
            if (Agressor.GetUnitAt(position) is { IsDead: false } unit)
                Regenerate(unit);
        }

        StartTransition(BattleInstanceState.RoundBegin, Round.Start);
    }

    /// <summary>
    /// The shield gain is a share of the maximum: with a constant of 0.2, a ship with 5,000 maximum
    /// shield is given 1,000. A Destroyer battle without the reset setting falls through to the
    /// charge by rank, and a unit without a role then gets none.
    /// </summary>
    private void Regenerate(Unit unit)
    {
        double shield = HeroStorage.Const.ShieldRegenOnRoundChange * unit.MaxShield;
        unit.RecoverShield(new RecoverShieldIn(unit, unit, UnitActionCause.RoundEnd) { Value = shield });

        if (Type == BattleType.Destroyer && DestroyerStorage.Const.ResetChargeOnRoundEnd)
            unit.RecoverCharge(-1, UnitActionCause.RoundEnd);
        else if (unit.Data.Role != null)
            unit.RecoverCharge(unit.Data.GetChargePerRound(unit.Instance.Rank), UnitActionCause.RoundEnd);
    }

    private void UpdateBattleEnd()
    {
        // Done before the result is built, so BattleResult is made from attackers that have been
        // asked to return to their first form.
        foreach (Unit unit in Agressor.Units)
            unit.SetForm(UnitFormAction.First, UnitActionCause.RoundEnd, false);

        BattleEndType endType = LastRoundResult switch
        {
            RoundEndType.Victory => BattleEndType.Victory,
            RoundEndType.Defeat => BattleEndType.Defeat,
            RoundEndType.Quit => BattleEndType.Quit,
            _ => throw BattleErrors.InvalidState(LastRoundResult),
        };

        Result = new BattleResult(this, endType);
        s_log.Info($"Battle is over. Result {endType}");
        StartTransition(BattleInstanceState.IdleEnd);
    }
}
