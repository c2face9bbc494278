using SequenceParam = Game.Data.AbilityActionSequence.Param.Type;

namespace Game.Battle;

/// <summary>
/// One cast aura. It gives each unit that it covers an <see cref="AuraBase"/> of its own and takes them back when it ends.
/// </summary>
public sealed class AuraSource : IDisposable
{
    private readonly AbilityAction m_action;
    private readonly ActionSide m_actionSide;
    private readonly HeroRoleFilter m_roleFilter;
    private readonly AuraParam m_param;
    private readonly float m_value;
    private readonly float m_valueCount;
    private readonly double m_endTime;
    private readonly List<(Unit Target, AuraBase Aura)> m_covered = [];

    /// <param name="source">The caster.</param>
    /// <param name="abilityAction">Its numbers are the aura type, the side, the role mask and, for most types, the parameter.</param>
    /// <param name="value">The bonus, or its step.</param>
    /// <param name="valueCount">The damage that the counting auras wait for.</param>
    public AuraSource(Unit source, AbilityAction abilityAction, float value, float valueCount)
    {
        float[] numbers = abilityAction.GetFloatParams();
        Type = (AuraType)numbers[0];
        m_actionSide = (ActionSide)numbers[1];
        m_roleFilter = HeroRoleFilter.Create((int)numbers[2]);
        m_param = Type == AuraType.OnActionAdd ? default : (AuraParam)numbers[3];

        // Refused here, a bad source costs one action instead of throwing whenever a cell changes.
        if (m_actionSide is not (ActionSide.Ally or ActionSide.Enemy or ActionSide.Self))
            throw BattleErrors.UnknownCase(m_actionSide);

        if (Type == AuraType.None || !Enum.IsDefined(Type))
            throw BattleErrors.UnknownCase(Type);

        Owner = source;
        m_action = abilityAction;
        m_value = value;
        m_valueCount = valueCount;
        Radius = abilityAction.TryGetParam(SequenceParam.Radius, out float radius) ? radius : float.MaxValue;
        m_endTime = abilityAction.TryGetParam(SequenceParam.LifeTime, out float lifeTime)
            ? BattleHost.Current.GameTime + lifeTime : double.MaxValue;
    }

    public Unit Owner { get; }
    public AuraType Type { get; }

    /// <summary>Limits the bonus, not the coverage: a unit out of reach still feeds and triggers its aura.</summary>
    public float Radius { get; }

    public bool IsExpired => BattleHost.Current.GameTime > m_endTime;

    /// <summary>Follows the units on the board. One that stays covered keeps its aura with all that it has gathered.</summary>
    public void Update()
    {
        List<Unit> candidates = Owner.Battlefield?.GetAllUnits().Where(Covers).ToList() ?? [];
        foreach ((Unit Target, AuraBase Aura) pair in m_covered.FindAll(pair => !candidates.Contains(pair.Target)))
        {
            m_covered.Remove(pair);
            pair.Target.Auras.Remove(pair.Aura);
        }

        foreach (Unit unit in candidates)
        {
            if (m_covered.Exists(pair => pair.Target == unit))
                continue;

            AuraBase aura = CreateAura();
            m_covered.Add((unit, aura));
            unit.Auras.Add(aura);
        }
    }

    public void Dispose()
    {
        foreach ((Unit target, AuraBase aura) in m_covered)
            target.Auras.Remove(aura);

        m_covered.Clear();
    }

    private bool Covers(Unit unit) => !unit.IsDead && m_actionSide switch
    {
        ActionSide.Self => unit == Owner,
        ActionSide.Ally => unit.Side == Owner.Side && m_roleFilter.MatchRole(unit.Data),
        _ => unit.Side != Owner.Side && m_roleFilter.MatchRole(unit.Data),
    };

    private AuraBase CreateAura() => Type switch
    {
        AuraType.IncreaseParam => new IncreaseParam(this, m_param, m_value),
        AuraType.DecreaseParam => new DecreaseParam(this, m_param, m_value),
        AuraType.OnDodgeIncreaseParam => new OnDodgeIncreaseParam(this, m_param, m_value, m_action.Effect),
        AuraType.OnDamageIncreaseParam => new OnDamageIncreaseParam(this, m_param, m_value, m_action.Effect, m_valueCount),
        AuraType.OnActionAdd => new OnActionAdd(this, m_action, m_valueCount),
        _ => throw BattleErrors.UnknownCase(Type),
    };
}
