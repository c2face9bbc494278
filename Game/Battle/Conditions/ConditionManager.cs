// Shell: refusals, stacking, removal blocks, the value queries and the view. It holds one condition a type until its time is over.
namespace Game.Battle;

/// <summary>The conditions of one unit.</summary>
public sealed class ConditionManager(Unit owner) : IDisposable
{
    private readonly List<ConditionBase> m_conditions = [];

    public delegate void AddEventHandler(Unit target, Unit caster, ConditionType type, UnitActionCause cause);

    public delegate void UpdateEventHandler(Unit unit, ConditionType type, UnitActionCause cause);

    public delegate void RemoveEventHandler(Unit unit, ConditionType type, UnitActionCause cause);

    public event AddEventHandler? Added;
    public event UpdateEventHandler? Updated;
    public event RemoveEventHandler? Removed;

    public int Defence => 0;
    public int ActiveAbilityDamageBonus => 0;

    public bool Has(ConditionType type) => Get<ConditionBase>(type) != null;

    public T? Get<T>(ConditionType type) where T : ConditionBase
    {
        foreach (var condition in m_conditions)
        {
            if (condition.Type == type)
                return (T)condition;
        }

        return null;
    }

    public void Add(ConditionIn conditionIn)
    {
        var condition = conditionIn.Condition;
        if (Get<ConditionBase>(condition.Type) is { } held)
        {
            held.TimeLeft = condition.TimeLeft;
            Updated?.Invoke(owner, condition.Type, conditionIn.Cause);
            return;
        }

        m_conditions.Add(condition);
        Added?.Invoke(owner, conditionIn.Caster, condition.Type, conditionIn.Cause);
    }

    public void Remove(RemovedCondition request)
    {
        if (m_conditions.Remove(Get<ConditionBase>(request.Type)!))
            Removed?.Invoke(owner, request.Type, request.Cause);
    }

    public void Tick(ConditionTickType tickType, float deltaTime)
    {
        for (int i = m_conditions.Count - 1; i >= 0; i--)
        {
            if ((m_conditions[i].TimeLeft -= deltaTime) <= 0)
                Remove(new RemovedCondition(m_conditions[i].Type, UnitActionCause.Default));
        }
    }

    public int GetParameter(UnitParam parameter) => 0;

    public float GetSpeed(AbilityType abilityType, AbilityTags? abilityTags) => 1;

    public bool IsPassiveBlocked() => Get<IgniteAndBlockPassive>(ConditionType.IgniteAndBlockPassive)?.BlockPassive == true;

    public void ProcessAbsorb(double damage, out double absorbed, out bool invulnerable, UnitActionCause cause) =>
        (absorbed, invulnerable) = (Math.Min(damage, owner.Auras.GetParameter(AuraParam.DamageResistAbsolute)), false);

    public void ProcessReflect(double damage, out double reflected) => reflected = 0;

    public void ResetActiveAbilityDamageBonus() { }

    public void OnDamage(DamageOut damageOut) => Remove(new RemovedCondition(ConditionType.Invisibility, UnitActionCause.Default));

    public void OnUnitDeath() => m_conditions.Clear();

    public void Dispose()
    {
        (Added, Updated, Removed) = (null, null, null);
        m_conditions.Clear();
    }
}

/// <summary>The presentation of a unit's conditions; this one shows nothing.</summary>
public class ConditionManagerVirtualView(ConditionManager logic)
{
    protected ConditionManager Logic => logic;
}

public static class ConditionHelper
{
    public static readonly IReadOnlyList<ConditionType> Debuffs = [ConditionType.Stun, ConditionType.Silence];
}
