namespace Game.Data;

/// <summary>Which ships on its way the effect of a sequence hits.</summary>
public enum SequenceHitType { NoHit = 10, HitFirst = 20, HitAll = 21, HitTarget = 22 }

/// <summary>Whether a chance was set. Only a note for people: the battle rolls for every sequence.</summary>
public enum ChanceType { Always = 0, Chance = 10 }

/// <summary>One shot of an ability: its effect, its automatic target, its timing, and the actions that follow a hit.</summary>
public sealed partial class AbilityActionSequence
{
    public const int MaxChance = 100;
    public const int MinChance = 0;

    private static readonly SeededRandom s_random = new(nameof(AbilityActionSequence));
    private static readonly AbilityEffectPos[] s_effectPositions = Enum.GetValues<AbilityEffectPos>();

    [Member(1)] private List<AbilityAction> m_actions = [AbilityAction.Attack];
    [Member(2)] private SequenceHitType m_hitType = SequenceHitType.NoHit;
    [Member(3)] private string m_effect = "";
    [Member(4)] private ActionSide m_autoSide = ActionSide.Enemy;
    [Member(5)] private ActionTarget m_autoTarget;
    [Member(6)] private List<Param> m_effectParams = [];
    [Member(7)]
    private AbilityEffectPos m_effectPosition =
        AbilityEffectPos.Gun1 | AbilityEffectPos.Gun2 | AbilityEffectPos.Gun3 | AbilityEffectPos.Gun4;
    [Member(8)] private HeroRoleFilter m_autoTargetFilter = new();
    [Member(9)] private int m_autoTargetRolePriority = -1;
    [Member(10)] private ChanceType m_chanceType;
    [Member(11)] private string m_chance = "100";

    public IReadOnlyList<AbilityAction> Actions => m_actions;
    public SequenceHitType HitType => m_hitType;
    public string Effect => m_effect;
    public ActionSide AutoSide => m_autoSide;
    public IReadOnlyList<Param> EffectParams => m_effectParams;
    public HeroRoleFilter AutoTargetFilter => m_autoTargetFilter;
    public ChanceType ChanceType => m_chanceType;
    public AbilityEffectPos EffectPos => m_effectPosition;
    public HeroRole? AutoTargetRolePriority => HeroStorage.Const.Roles.Get(m_autoTargetRolePriority);

    /// <summary>The formula of the chance, in percent, that a repetition fires.</summary>
    public string Chance => string.IsNullOrEmpty(m_chance) ? "100" : m_chance;

    /// <summary>The sequence that this one was cloned from.</summary>
    public AbilityActionSequence? Original { get; private set; }

    /// <summary>Rolls whether a repetition of the sequence fires.</summary>
    public static bool IsActionSequenceChance(AbilityActionSequence sequence, Unit caster, AbilityBase ability)
    {
        float chance = AbilityProcessor.GetResult(sequence.Chance, caster, ability, false);
        int roll = s_random.Next(MinChance, MaxChance + 1);
        return chance > MinChance && chance >= roll;
    }

    public ActionTarget GetAutoTarget(AbilityBase? ability) => m_autoTarget == ActionTarget.FromModifier
        ? ability?.Modifiers?.GetModifier(AbilityModifierType.SequenceTarget)?.Data.SequenceTarget ?? ActionTarget.Default
        : m_autoTarget;

    /// <summary>One of the allowed starting points; the charge point when none is allowed.</summary>
    public AbilityEffectPos GetRandomEffectPos()
    {
        Span<AbilityEffectPos> allowed = stackalloc AbilityEffectPos[s_effectPositions.Length];
        int count = 0;
        foreach (AbilityEffectPos position in s_effectPositions)
        {
            if ((m_effectPosition & position) == position)
                allowed[count++] = position;
        }

        return count == 0 ? AbilityEffectPos.Charge : allowed[s_random.Next(0, count)];
    }

    /// <summary>A parameter by the plain calculator, which knows nothing of a battle.</summary>
    public bool TryGetParam(Param.Type type, out float value) => Param.TryGetValue(m_effectParams, type, out value);

    /// <summary>For switches, which count by being there.</summary>
    public bool HasParam(Param.Type type) => Param.Find(m_effectParams, type) != null;

    /// <summary>The seconds from the use of the ability to this repetition.</summary>
    public float GetDelay(AbilityBase? ability, int repeatIndex)
    {
        TryGetParam(Param.Type.Delay, out float delay);
        if (TryGetParam(Param.Type.RepeatDelay, out float repeatDelay))
        {
            float saved = HasParam(Param.Type.RepeatDelayModifier) ? ability?.Modifiers?.GetValue(AbilityModifierType.RepeatDelay) ?? 0 : 0;
            delay += (repeatDelay - saved) * Math.Max(repeatIndex, 0);
        }

        return Math.Max(delay, 0);
    }

    public void AddAbilityAction(AbilityAction action) => m_actions.Add(action);

    public AbilityActionSequence Clone() => Clone(m_autoTarget);

    /// <summary>A copy that picks its automatic target by another rule.</summary>
    public AbilityActionSequence Clone(ActionTarget autoTarget)
    {
        var clone = (AbilityActionSequence)MemberwiseClone();
        clone.m_autoTarget = autoTarget;
        clone.m_autoTargetFilter = m_autoTargetFilter.Clone();
        clone.m_actions = m_actions.ConvertAll(action => action.Clone());
        clone.m_effectParams = m_effectParams.ConvertAll(param => param.Clone());
        clone.Original = this;
        return clone;
    }
}
