namespace Game.Battle;

/// <summary>
/// A timed buff or debuff on one ship. This class keeps the clock and the refresh; a kind adds its effect.
/// Some constructors act on the battle, so never build a condition only to look at it.
/// </summary>
public abstract class ConditionBase : ICondition
{
    /// <summary>A shorter period means ticking every frame.</summary>
    public const float MIN_FIXED_TICK_TIME = 0.1f;

    /// <summary>Sums of frame times drift; without this a burn's last tick would fall behind its end.</summary>
    private const float TICK_TOLERANCE = 0.0001f;

    /// <summary>Every value of the enumeration, the two that are no kinds included.</summary>
    public static readonly IReadOnlyList<ConditionType> Types = Enum.GetValues<ConditionType>();

    /// <summary><see cref="Types"/> without <see cref="ConditionType.None"/> and <see cref="ConditionType.All"/>.</summary>
    public static readonly IReadOnlyList<ConditionType> Kinds = [.. Types.Where(ConditionHelper.IsKind)];

    private float m_fixedTickTimeLeft;
    private ConditionBaseVirtualView? m_view;

    protected ConditionBase(float duration, AbilityType abilityType, int abilityIndex, ActionGroup? actionGroup = null)
        : this(duration, 0, abilityType, abilityIndex, actionGroup)
    {
    }

    protected ConditionBase(float duration, float fixedTickTime, AbilityType abilityType, int abilityIndex, ActionGroup? actionGroup = null)
    {
        if (duration < 0)
            throw new ArgumentException($"ConditionBase.Ctor() - Invalid duration = {duration}");

        if (fixedTickTime < 0 || fixedTickTime > duration)
            throw new ArgumentException($"ConditionBase.Ctor() - Invalid fixedTickTime = {fixedTickTime}");

        Duration = TimeLeft = duration;
        FixedTickTime = m_fixedTickTimeLeft = fixedTickTime >= MIN_FIXED_TICK_TIME ? fixedTickTime : 0;
        AbilityType = abilityType;
        AbilityIndex = abilityIndex;
        ActionGroup = actionGroup ?? ActionGroup.Empty;
    }

    public abstract ConditionType Type { get; }
    public virtual ConditionTickType TickType => ConditionTickType.EveryFrame;
    public virtual bool SupportMultiple => false;

    public AbilityType AbilityType { get; private set; }
    public int AbilityIndex { get; }
    public ActionGroup ActionGroup { get; }
    public float Duration { get; set; }
    public float TimeLeft { get; private set; }

    /// <summary>The seconds between two effects; 0 for an effect in every frame.</summary>
    public float FixedTickTime { get; private set; }

    /// <summary>For the ignite modifiers: their stack starts anew on a ship that does not burn.</summary>
    public bool IsResetStackRequired { get; set; }

    public bool NoVisualEffect { get; set; }
    public bool NoCombatText { get; set; }
    public bool UseCustomCombatText { get; set; }
    public string? CustomCombatText { get; set; }

    /// <summary>Made on first need, so that a newcomer that only refreshes another never gets one.</summary>
    public ConditionBaseVirtualView View => m_view ??= GetView();

    /// <summary>Advances by one frame; false when the condition was over already. For the manager only.</summary>
    public virtual bool Tick(Unit unit, float deltaTime)
    {
        if (unit.IsDead)
        {
            KzLog.Error("ConditionBase.Tick() - Failed because unit is dead");
            return false;
        }

        if (TickType == ConditionTickType.None)
            return true;

        if (TimeLeft <= 0)
            return false;

        float step = deltaTime > TimeLeft ? TimeLeft : deltaTime > 0 ? deltaTime : 0;
        if (FixedTickTime > 0)
            TickFixed(unit, step);
        else
            OnTick(unit, step);

        View.OnFrameUpdate();
        TimeLeft = TimeLeft > step ? TimeLeft - step : 0;
        return true;
    }

    /// <summary>Takes the timing and settings of a newcomer of the same type, unless this one is better. True when it did.</summary>
    public bool Update(ConditionBase other)
    {
        NoCombatText = other.NoCombatText;
        if (other.Type != Type)
            throw new ArgumentException($"ConditionBase.Update() - Invalid condition type {other.Type}. Expected: {Type}");

        if (IsCurrentBetter(other))
            return false;

        Duration = other.Duration;
        TimeLeft = other.TimeLeft;
        FixedTickTime = m_fixedTickTimeLeft = other.FixedTickTime;
        OnUpdate(other);
        return true;
    }

    /// <summary>Merges a newcomer's value into this one, whose clock runs on.</summary>
    public virtual void Stack(ConditionBase other) { }

    /// <summary>A new condition of the present values whose clock stands where this one's does.</summary>
    public ConditionBase Clone()
    {
        ConditionBase clone = Recreate();
        clone.Copy(this);
        return clone;
    }

    /// <summary>Takes the clock, the ability type and the wish for no effect; not the group, the texts or the view.</summary>
    public void Copy(ConditionBase other)
    {
        AbilityType = other.AbilityType;
        NoVisualEffect = other.NoVisualEffect;
        Duration = other.Duration;
        TimeLeft = other.TimeLeft;
        FixedTickTime = other.FixedTickTime;
        m_fixedTickTimeLeft = other.m_fixedTickTimeLeft;
    }

    /// <summary>Ends the condition with the tick that is running.</summary>
    public void Stop() => TimeLeft = -1;

    /// <summary>Adds to the time left; the duration, by which amounts are spread, stays.</summary>
    public void IncrementCurrentDurationTime(float seconds) => TimeLeft += seconds;

    public virtual void OnBegin() => View.OnBegin();

    public virtual void OnEnd() => m_view?.OnEnd();

    /// <summary>Runs the kind's constructor again with the present values.</summary>
    protected abstract ConditionBase Recreate();

    /// <summary>The effect on the carrier; <paramref name="deltaTime"/> is the frame's step or the fixed period.</summary>
    protected virtual void OnTick(Unit unit, float deltaTime) { }

    /// <summary>Whether a newcomer of the same type is dropped instead of refreshing this one.</summary>
    protected virtual bool IsCurrentBetter(ConditionBase other) => LastsLongerThan(other);

    protected virtual void OnUpdate(ConditionBase other) => AbilityType = other.AbilityType;

    protected virtual ConditionBaseVirtualView GetView() => BattleHost.Current.CreateView(this);

    /// <summary>Whole durations are compared, never times left, so an equal newcomer restarts the clock.</summary>
    protected bool LastsLongerThan(ConditionBase other) => Duration > other.Duration;

    /// <summary>Deals damage as a hit of the ability that gave the condition; null when nobody could take it.</summary>
    protected AbilityResult? Strike(Unit caster, Unit target, AbilityBase ability, float damage)
    {
        var hit = new DamageIn(caster, target, UnitActionCause.Debuff, AbilityType, AbilityIndex) { Damage = damage };
        return BattleCalculator.ProcessDamage(ability, hit);
    }

    /// <summary>
    /// From now on the giver's death takes this type off the holder: also when this instance was dropped or has run out,
    /// and whoever gave the one that is held then.
    /// </summary>
    protected void EndWithGiver(Unit giver, Unit holder)
    {
        giver.Killed += OnCasterKilled;

        void OnCasterKilled(Unit unit, DamageOut damageOut)
        {
            giver.Killed -= OnCasterKilled;
            if (!holder.IsDead)
                holder.Conditions.Remove(Type);
        }
    }

    private void TickFixed(Unit unit, float step)
    {
        float period = FixedTickTime;
        if (step < m_fixedTickTimeLeft - TICK_TOLERANCE)
        {
            m_fixedTickTimeLeft -= step;
            return;
        }

        // The next period starts with this whole step: what the step overshot is not carried over.
        int count = step > period ? (int)(step / period) : 1;
        m_fixedTickTimeLeft = period - (step > period ? step - count * period : step);
        for (int i = 0; i < count && !unit.IsDead; i++)
            OnTick(unit, period);
    }
}
