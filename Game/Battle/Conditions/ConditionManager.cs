using System.Runtime.InteropServices;

namespace Game.Battle;

/// <summary>
/// The conditions of one ship, in the order in which they came, and the only way to add or remove them.
/// Conditions call back into managers, this one included, from their ticks and handlers.
/// </summary>
public sealed partial class ConditionManager : IDisposable
{
    private const int USUAL_CONDITIONS = 16, USUAL_ENDINGS = 8;

    private static readonly Logger s_log = LogManager.GetLogger(typeof(ConditionManager));

    private readonly List<ConditionIn> m_conditions = new(USUAL_CONDITIONS);
    private readonly List<ConditionIn> m_ended = new(USUAL_ENDINGS);
    private readonly ConditionIndex m_index = new();

    public ConditionManager(Unit owner)
    {
        Owner = owner ?? throw new ArgumentException("Condition owner is null");
        View = BattleHost.Current.CreateView(this);
    }

    public delegate void AddEventHandler(Unit target, Unit caster, ConditionType type, UnitActionCause cause);

    public delegate void UpdateEventHandler(Unit unit, ConditionType type, UnitActionCause cause);

    public delegate void RemoveEventHandler(Unit unit, ConditionType type, UnitActionCause cause);

    public event AddEventHandler? Added;

    /// <summary>A present condition was refreshed. Stacking raises nothing.</summary>
    public event UpdateEventHandler? Updated;

    public event RemoveEventHandler? Removed;

    /// <summary>A newcomer was refused, stacked or dropped. The text completes "not added because …".</summary>
    public event Action<ConditionIn, string>? NotAdded;

    public Unit Owner { get; }
    public ConditionManagerVirtualView View { get; }

    /// <summary>The condition whose tick is running, which tells its hits from those of abilities.</summary>
    public ConditionBase? Ticking { get; private set; }

    /// <summary>For reading only: whatever adds or removes a condition invalidates the span.</summary>
    public ReadOnlySpan<ConditionIn> Entries => CollectionsMarshal.AsSpan(m_conditions);

    public bool Has(ConditionType type) => m_index.First(type) != null;

    /// <summary>The earliest condition of a type. Kinds that are held once per caster thus count once.</summary>
    public ConditionBase? Get(ConditionType type) => m_index.First(type);

    /// <inheritdoc cref="Get"/>
    public T? Get<T>(ConditionType type) where T : class => m_index.First(type) as T;

    public List<T> GetAll<T>(ConditionType type) =>
        [.. m_conditions.Select(entry => entry.Condition).Where(condition => condition.Type == type).OfType<T>()];

    public int GetCount(ConditionType type) => m_index.Count(type);

    public void Remove(RemovedCondition request) => Remove(request.Type, request.Cause);

    /// <summary>Removes the conditions of a type, whoever gave them, unless a removal block protects it.</summary>
    public void Remove(ConditionType type, UnitActionCause cause = UnitActionCause.Default)
    {
        LogRemovalRequest(type, cause);
        if (type == ConditionType.None)
            return;

        if (FindRemovalBlock(type) is { } block)
        {
            s_log.Info($"Condition is not removed because of {block.Type}");
            return;
        }

        if (type == ConditionType.All)
        {
            RemoveAll(cause);
            return;
        }

        // Counted beforehand, so that a handler that adds the type again cannot keep the loop going.
        for (int left = GetCount(type); left > 0 && Get(type) is { } condition; left--)
            TakeOut(condition, cause);

        s_log.Info($"Condition {type} was removed");
    }

    /// <summary>Removes this very instance; no block stops that.</summary>
    public void Remove(ICondition condition, UnitActionCause cause)
    {
        LogRemovalRequest(condition.Type, cause);
        TakeOut(condition, cause);
        s_log.Info($"Condition {condition.Type} was removed");
    }

    /// <summary>Ends every condition, blocks or not. Unlike in other removals, handlers still find them listed.</summary>
    public void RemoveAll(UnitActionCause cause)
    {
        for (int i = 0; i < m_conditions.Count; i++)
            OnRemove(m_conditions[i].Condition, cause);

        Clear();
        s_log.Info($"All conditions were removed from {Owner.Name}. Cause: {cause}");
    }

    /// <summary>The condition that keeps a type from being removed on request, if any.</summary>
    public ConditionBase? FindRemovalBlock(ConditionType type)
    {
        if (Get<BlockConditionRemove>(ConditionType.BlockConditionRemove) is { } block && block.Condition == type)
            return block;

        return Get<BlockVirusRemove>(ConditionType.BlockVirusRemove) is { } guard && guard.IsConditionBlocked(type) ? guard : null;
    }

    /// <summary>Advances the conditions that count down, and removes those that are over. Must not be nested.</summary>
    public void Tick(ConditionTickType tickType, float deltaTime)
    {
        if (tickType == ConditionTickType.None)
            return;

        // By position: a tick may add and remove entries.
        m_ended.Clear();
        for (int i = 0; i < m_conditions.Count && !Owner.IsDead; i++)
        {
            if (m_conditions[i].Condition.TickType == tickType)
                Advance(m_conditions[i], deltaTime);
        }

        RemoveEnded();
    }

    /// <summary>Advances only the conditions of one type, or all with <see cref="ConditionType.All"/>.</summary>
    public void Tick(ConditionType type, float deltaTime)
    {
        m_ended.Clear();
        for (int i = 0; i < m_conditions.Count; i++)
        {
            if (type == ConditionType.All || m_conditions[i].Condition.Type == type)
                Advance(m_conditions[i], deltaTime);
        }

        RemoveEnded();
    }

    public void OnAttackBegin()
    {
        foreach (ConditionIn entry in m_conditions)
            View.OnAttackBegin(entry.Condition.Type);
    }

    public void OnAttackEnd()
    {
        foreach (ConditionIn entry in m_conditions)
            View.OnAttackEnd(entry.Condition.Type);
    }

    public void OnIgnore(ICondition condition) => View.OnIgnore(condition.Type);

    /// <summary>Any hit gives an invisible ship away.</summary>
    public void OnDamage(in DamageOut damageOut)
    {
        if (Has(ConditionType.Invisibility))
            Remove(ConditionType.Invisibility);
    }

    public void OnUnitDeath()
    {
        RemoveAll(UnitActionCause.Default);
        View.Dispose();
    }

    /// <summary>Drops subscribers and conditions without ending the conditions.</summary>
    public void Dispose()
    {
        Added = null;
        Updated = null;
        Removed = null;
        NotAdded = null;
        Clear();
        View.Dispose();
    }

    /// <summary>A condition that throws in a battle is ended, or it would stop every step from then on.</summary>
    private void Advance(ConditionIn entry, float deltaTime)
    {
        ConditionBase condition = Ticking = entry.Condition;
        try
        {
            if (!condition.Tick(Owner, deltaTime) || condition.TimeLeft == 0)
                MarkEnded(entry);
        }
        catch (Exception error) when (Owner.Player?.BattleInstance is { } battle)
        {
            battle.ReportFailure(Owner, condition.Type, error);
            MarkEnded(entry);
        }
        finally
        {
            Ticking = null;
        }
    }

    private void MarkEnded(ConditionIn entry)
    {
        s_log.Info($"{Owner.Name}'s condition {entry.Condition.Type} is over");
        m_ended.Add(entry);
    }

    private void RemoveEnded()
    {
        foreach (ConditionIn entry in m_ended)
            TakeOut(entry.Condition, UnitActionCause.Default);
    }

    /// <summary>Does nothing for a condition that has left already.</summary>
    private void TakeOut(ICondition condition, UnitActionCause cause)
    {
        for (int i = 0; i < m_conditions.Count; i++)
        {
            if (m_conditions[i].Condition != condition)
                continue;

            m_conditions.RemoveAt(i);
            m_index.Rebuild(condition.Type, Entries);
            OnRemove(condition, cause);
            return;
        }
    }

    private void OnRemove(ICondition condition, UnitActionCause cause)
    {
        try
        {
            condition.OnEnd();
        }
        catch (Exception error) when (Owner.Player?.BattleInstance is { } battle)
        {
            battle.ReportFailure(Owner, condition.Type, error);
        }

        Removed?.Invoke(Owner, condition.Type, cause);
        View.OnRemove(condition.Type);
    }

    private void Clear()
    {
        m_conditions.Clear();
        m_index.Clear();
    }

    private void LogRemovalRequest(ConditionType type, UnitActionCause cause) =>
        s_log.Info($"Try to remove condition {type} from {Owner.Name}. Cause {cause}");
}
