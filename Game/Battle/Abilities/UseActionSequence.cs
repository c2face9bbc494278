/*
 * Runs one repetition of an ability's sequence as a state machine that UseAbility starts once and
 * then updates until it reaches End. Reports from the view become pending hits, each with its own
 * position in the action list and its own delay, so several hits can be under way together. Each
 * release gathers actions into a batch, evaluates it and applies it through BattleCalculator.
 * Target lists are rented, so every path that drops a hit has to return them. The end of the round
 * or a caster without a battlefield aborts the run.
 */
namespace Game.Battle;

public enum UseActionSequenceState { Idle = 0, Begin = 1, CreateEffect = 2, WaitCursorTargets = 3, WaitActionsComplete = 4, End = 5 }

/// <summary>
/// One repetition of one sequence of an ability. It waits for its delay, has the view fire the effect,
/// and for every hit that the view reports releases the sequence's actions in order, pausing at each <c>Wait</c>.
/// </summary>
public sealed class UseActionSequence : TransitionLogic<UseActionSequenceState, IUseActionSequenceView>
{
    private readonly Round m_round;
    private readonly UseAbility m_use;
    private readonly int m_repeatIndex;
    private readonly List<PendingHit> m_hits = [];
    private readonly bool m_dontStart;
    /// <summary>
    /// Stays null until Modifiers is first read; Release passes it on as it is.
    /// </summary>
    private AbilityEffectModifiers? m_modifiers;
    private float m_startDelay;
    private int m_hitNumber;

    internal UseActionSequence(
        Round round, UseAbility use, AbilityActionSequence sequence, int repeatIndex, IReadOnlyList<Cell>? predefinedTargets)
    {
        m_round = round;
        m_use = use;
        m_repeatIndex = repeatIndex;
        // Set before the try block, so that the run has a sequence even if the set-up below fails.
        Sequence = sequence;
        PredefinedTargets = predefinedTargets;
        try
        {
            m_startDelay = sequence.GetDelay(Ability, repeatIndex);
            // In the last stage of EnergyRecharge the run drops its predefined targeting and works
            // on a clone that uses the default target.
            if (IsFullyRecharged() && sequence.GetAutoTarget(Ability) is ActionTarget.Predefined or ActionTarget.SmartPredefined)
                Sequence = sequence.Clone(ActionTarget.Default);

            m_dontStart = !View.OnInit();
        }
        catch (Exception error)
        {
            // Reported and not rethrown, so the creator's loop goes on to the remaining runs. If
            // the view failed, m_dontStart is still false and this run starts.
            round.BattleInstance.ReportFailure(Caster, Ability, error);
            BattleHost.Current.SendExceptionInUseActionSequence(error, round, Caster, Ability.Id);
        }
    }

    public Unit Caster => m_use.Caster;
    public AbilityBase Ability => m_use.Ability;
    public AbilityActionSequence Sequence { get; }
    public IReadOnlyList<Cell>? PredefinedTargets { get; }

    /// <summary>The damage reductions that this run's shots have picked up on their way.</summary>
    public AbilityEffectModifiers Modifiers => m_modifiers ??= new AbilityEffectModifiers();

    /// <summary>
    /// Valid only once, from Idle; until then Update does nothing in that state. A run that the
    /// view refused goes straight to End, so that UseAbility does not wait for it.
    /// </summary>
    public void Start()
    {
        if (State != UseActionSequenceState.Idle)
            throw BattleErrors.InvalidState(State);

        StartTransition(m_dontStart ? UseActionSequenceState.End : UseActionSequenceState.Begin);
    }

    public void Update(float deltaTime)
    {
        // Checked ahead of any state, also during a transition. CollectReports relies on it when
        // it dereferences the battlefield.
        if (m_round.IsOver() || Caster.Battlefield == null)
            Abort();

        if (UpdateTransition(deltaTime) != TransitionStatus.Done)
            return;

        switch (State)
        {
            case UseActionSequenceState.Idle or UseActionSequenceState.End:
                break;
            case UseActionSequenceState.Begin:
                UpdateBegin(deltaTime);
                break;
            case UseActionSequenceState.CreateEffect:
                StartTransition(UseActionSequenceState.WaitCursorTargets);
                break;
            case UseActionSequenceState.WaitCursorTargets:
                // Collected before the hits are updated: a new hit has a delay of 0, so its first
                // actions are released in the same update.
                CollectReports(deltaTime);
                // False from UpdateHits means that the run has been aborted, and a new transition
                // would lead it out of End again.
                if (UpdateHits(deltaTime) && !View.WaitCursorTargets)
                    StartTransition(UseActionSequenceState.WaitActionsComplete);
                break;
            case UseActionSequenceState.WaitActionsComplete:
                // No reports are collected any more, so the list only shrinks; hits that are still
                // in a Wait keep the run alive.
                if (UpdateHits(deltaTime) && m_hits.Count == 0)
                    StartTransition(UseActionSequenceState.End);
                break;
            default:
                throw BattleErrors.UnknownCase(State);
        }
    }

    protected override IUseActionSequenceView GetView() => BattleHost.Current.CreateView(this);

    private bool IsFullyRecharged() =>
        !Caster.IsDead && Caster.Conditions.Get<EnergyRecharge>(ConditionType.EnergyRecharge) is { IsLastStage: true };

    private void Abort()
    {
        // The lists are returned and then cleared, so that a second Abort cannot return them
        // twice.
        JumpTo(UseActionSequenceState.End);
        m_hits.ForEach(hit => hit.Targets.Return());
        m_hits.Clear();
    }

    private void UpdateBegin(float deltaTime)
    {
        m_startDelay -= deltaTime;
        // A caster that can no longer act during the delay cancels the run. Later states don't ask
        // again, so hits go on after its death.
        if (!m_use.CanCasterAct)
            Abort();
        else if (m_startDelay <= 0)
            StartTransition(UseActionSequenceState.CreateEffect);
    }

    private void CollectReports(float deltaTime)
    {
        View.UpdateTargets(deltaTime);
        // Handled before the hit below is created. Modifiers are applied at release, so a new
        // reduction also weakens earlier hits of this run that are still pending.
        if (View.PeekPassedUnit() is { } passed)
            ProcessPassedUnit(passed);

        // Null means no report; an empty list still counts as a hit.
        if (View.PeekCursorTargets() is not { } cells)
            return;

        // The first number counts across all runs of the use, the second within this run: after
        // two hits of another run, this run's first hit gets 3 and 1.
        var hit = new HitNumbers(++m_use.HitNumber, ++m_hitNumber, m_repeatIndex);
        m_hits.Add(new PendingHit(AbilityTargets.Get(Caster, Sequence, Caster.Battlefield!.GetAllCells(), cells, Ability, hit)));
    }

    /// <summary>Each shield that a shot flies through weakens the run once.</summary>
    private void ProcessPassedUnit(Unit unit)
    {
        if (unit.Conditions.Get<ScimitarShield>(ConditionType.ScimitarShield) is not { } shield)
            return;

        // The wall counter rises only if the reduction was accepted.
        if (Modifiers.TryAdd(new DamageReduction(unit, shield.DamageReduction01, shield.OnReduceDamage)) && unit.IsWall)
            shield.TitanWallHits++;
    }

    /// <summary>Releases what is due of every hit; false when that has ended the round.</summary>
    private bool UpdateHits(float deltaTime)
    {
        for (int i = 0; i < m_hits.Count; i++)
        {
            PendingHit hit = m_hits[i];
            hit.Delay -= deltaTime;
            if (hit.Delay > 0)
                continue;

            Release(hit);
            // A Wait at the very end does not hold the hit, because NextAction has already passed
            // it.
            if (hit.NextAction == hit.Targets.Count)
            {
                hit.Targets.Return();
                // Removal shifts the next hit into this index, so the index steps back to avoid
                // skipping it.
                m_hits.RemoveAt(i--);
            }

            // Applying an effect can end the round, so this is asked after each hit, before the
            // next one can act. A finished hit is already off the list, and Abort does not return
            // it again.
            if (m_round.IsOver())
            {
                Abort();
                return false;
            }
        }

        return true;
    }

    /// <summary>Applies the hit's actions up to the next <c>Wait</c> as one effect.</summary>
    private void Release(PendingHit hit)
    {
        var batch = HitTargets.Rent();
        while (hit.NextAction < hit.Targets.Count)
        {
            (AbilityAction action, List<Cell> cells) = hit.Targets[hit.NextAction++];
            if (action.Type == ActionType.Wait)
            {
                // Replaces the old delay, and overshoot is not carried over: at -0.2 a Wait of 0.5
                // still lasts 0.5. Even a Wait of 0 holds the next actions until the next update.
                hit.Delay = AbilityProcessor.GetResult(action.Expression, Caster, Ability);
                break;
            }

            if (cells.Count > 0 && !string.IsNullOrEmpty(action.Effect))
                View.CreateEffectOnTargets(Caster, action, cells);

            batch.Add(action).AddRange(cells);
        }

        // Comes before the HasCells check, so that cells added here count as well.
        PolarBearAllies.AddFreeze(Caster, Ability, batch);
        if (batch.HasCells)
        {
            var effect = AbilityEffect.Evaluate(Caster, batch, Ability);
            effect.ApplyModifiers(m_modifiers);
            BattleCalculator.ApplyAbilityEffect(effect);
        }

        batch.Return();
    }

    /// <summary>
    /// A class, because the update changes the delay and position of the object that stays in the
    /// list.
    /// </summary>
    private sealed class PendingHit(HitTargets targets)
    {
        public HitTargets Targets => targets;
        public int NextAction { get; set; }
        public float Delay { get; set; }
    }
}
