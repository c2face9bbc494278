using SequenceParam = Game.Data.AbilityActionSequence.Param.Type;

namespace Game.Battle;

public enum UseAbilityState { Idle = 0, Begin = 1, BeginToRun = 2, Run = 3, RunToEnd = 4, End = 5 }

/// <summary>One use of one ability: it consumes the charge and runs every repetition of every sequence side by side.</summary>
public sealed class UseAbility : TransitionLogic<UseAbilityState, IView<UseAbilityState>>, IBattleAction
{
    private readonly Round m_round;
    private readonly AbilityCharge? m_charge;
    private readonly int m_abilityIndex;
    private readonly List<UseActionSequence> m_sequences = [];
    private readonly Action m_reportUse;

    /// <param name="round">The round in which it runs.</param>
    /// <param name="caster">The acting unit.</param>
    /// <param name="ability">The ability, whose charge the creator has activated.</param>
    /// <param name="abilityIndex">Its place among the caster's abilities of that type.</param>
    /// <param name="predefinedTargets">Cells fixed by the event that triggered it.</param>
    /// <param name="charge">The cooldown of an additional ability; any other uses the caster's own.</param>
    public UseAbility(
        Round round, Unit caster, AbilityBase ability, int abilityIndex,
        IReadOnlyList<Cell>? predefinedTargets = null, AbilityCharge? charge = null)
    {
        m_round = round;
        m_abilityIndex = abilityIndex;
        Caster = caster;
        Ability = ability;
        IsAdditionalAbility = ability.Type == AbilityType.Active && ability.HasTag(AbilityTags.Type.PartOfComplexAbility);
        m_charge = IsAdditionalAbility ? charge : caster.GetCharge(ability);

        // Made now, so that the steps which only carry the use on allocate nothing.
        m_reportUse = ReportUse;
        _ = View;

        caster.BeforeUseAbility(ability);
        try
        {
            CreateRuns(predefinedTargets);
        }
        catch (Exception error)
        {
            // The creators stand in the middle of a step or of a hit. The use goes on with what it has, so the charge is consumed.
            round.BattleInstance.ReportFailure(caster, ability, error);
        }
    }

    public Unit Caster { get; }
    public AbilityBase Ability { get; }

    /// <summary>Lent by an aura instead of standing in the caster's own list.</summary>
    public bool IsAdditionalAbility { get; }

    public IReadOnlyList<UseActionSequence> Sequences => m_sequences;
    public UseActionSequence? AnySequence => m_sequences.Count > 0 ? m_sequences[0] : null;
    public bool IsRun => State is not (UseAbilityState.Idle or UseAbilityState.End);
    public bool IsDone => State == UseAbilityState.End;

    /// <summary>Goes on in the next wave. One that has not begun gets its charge back instead.</summary>
    public bool SurvivesRound => IsRun && Ability.Type == AbilityType.Active && Ability.HasTag(AbilityTags.Type.EnableSurviveThruRounds);

    /// <summary>The hits of all runs together.</summary>
    public int HitNumber { get; internal set; }

    /// <summary>Passives also fire from a wreck; nothing fires from a form that has left the board.</summary>
    internal bool CanCasterAct => Caster.Cell is { IsPrimary: true } && (!Caster.IsDead || Ability.Type == AbilityType.Passive);

    public void Update(float deltaTime)
    {
        if (UpdateTransition(deltaTime) != TransitionStatus.Done)
            return;

        switch (State)
        {
            case UseAbilityState.Idle when Ability.IData?.ActionSequences.Count > 0:
                StartTransition(UseAbilityState.Begin);
                break;
            case UseAbilityState.Begin when CanCasterAct:
                ConsumeCharge();
                StartTransition(UseAbilityState.BeginToRun);
                break;
            case UseAbilityState.Idle or UseAbilityState.Begin:
                JumpTo(UseAbilityState.End);
                break;
            case UseAbilityState.BeginToRun:
                m_sequences.ForEach(sequence => sequence.Start());
                StartTransition(UseAbilityState.Run, m_reportUse);
                break;
            case UseAbilityState.Run:
                UpdateRuns(deltaTime);
                break;
            case UseAbilityState.RunToEnd:
                StartTransition(UseAbilityState.End);
                break;
        }
    }

    protected override IView<UseAbilityState> GetView() => BattleHost.Current.CreateView(this);

    private void CreateRuns(IReadOnlyList<Cell>? predefinedTargets)
    {
        IReadOnlyList<AbilityActionSequence> sequences = Ability.IData?.ActionSequences ?? [];
        for (int i = 0; i < sequences.Count; i++)
        {
            int count = CountRepeats(sequences[i], i);
            for (int repeat = 0; repeat < count; repeat++)
            {
                if (AbilityActionSequence.IsActionSequenceChance(sequences[i], Caster, Ability))
                    m_sequences.Add(new UseActionSequence(m_round, this, sequences[i], repeat, predefinedTargets));
            }
        }
    }

    private int CountRepeats(AbilityActionSequence sequence, int sequenceIndex)
    {
        int count = sequence.TryGetParam(SequenceParam.Repeat, out float repeats)
            ? Math.Max(0, (int)repeats) + Caster.GetActionSequenceExtraRepeat(Ability.Type, sequenceIndex)
            : 1;
        return count + (int)sequence.GetModifier(SequenceParam.RepeatModifier, Ability, AbilityModifierType.Repeat);
    }

    private void ConsumeCharge()
    {
        if (m_charge == null)
            return;

        if (m_charge is { Immediate: true, State: not AbilityChargeState.Available })
        {
            throw new ArgumentException(
                $"Immediate ability {Ability.IData?.Name} with index {m_abilityIndex} is not available. Charge state is {m_charge.State}");
        }

        if (m_charge.Immediate)
            return;

        if (m_charge.State != AbilityChargeState.Activated)
            throw new ArgumentException(
                $"Ability {Ability.IData?.Name} with index {m_abilityIndex} is not activated. Charge state is {m_charge.State}");

        m_charge.State = AbilityChargeState.NotAvailable;
    }

    private void ReportUse() => m_round.Events.OnUseAbility(Caster, Ability);

    private void UpdateRuns(float deltaTime)
    {
        bool allEnded = true;
        foreach (UseActionSequence sequence in m_sequences)
        {
            sequence.Update(deltaTime);
            allEnded &= sequence.State == UseActionSequenceState.End;
        }

        if (allEnded)
            StartTransition(UseAbilityState.RunToEnd);
    }
}
