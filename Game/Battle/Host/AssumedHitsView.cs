namespace Game.Battle;

/// <summary>
/// Stands in for projectiles where there is no scene: every shot arrives after a fixed time at the automatic targets.
/// For tests and balance only; in the scene colliders decide.
/// </summary>
/// <param name="logic">The sequence whose shots are flying.</param>
/// <param name="aim">Takes the place of an automatic target, when the sequence has a single one.</param>
public sealed class AssumedHitsView(UseActionSequence logic, Func<Unit, Cell>? aim = null) : IUseActionSequenceView
{
    public const float FLIGHT_TIME = 0.4f;
    public const float SHOT_INTERVAL = 0.1f;

    private List<Cell> m_aimed = [];
    private List<Cell>? m_hit;
    private Unit? m_passedUnit;
    private int m_shotsLeft;
    private float m_timeToShot = FLIGHT_TIME;

    public bool WaitCursorTargets { get; private set; } = true;

    public bool OnInit()
    {
        if (logic.Caster.Battlefield is not { } field)
            return false;

        m_aimed =
            AbilityTargets.GetForAutoCursor(logic.Caster, logic.Sequence, field.GetAllCells(), logic.Ability, logic.PredefinedTargets);
        if (aim != null && m_aimed is [{ Unit: { } target }])
            m_aimed = [aim(target)];
        m_shotsLeft = Math.Max(1, (int)(logic.Sequence.GetShotCount(logic.Ability) ?? 1));
        return m_aimed.Count > 0;
    }

    public TransitionStatus Update(UseActionSequenceState state, float deltaTime) => TransitionStatus.Done;

    public void UpdateTargets(float deltaTime)
    {
        if (string.IsNullOrEmpty(logic.Sequence.Effect))
        {
            m_aimed.ForEach(AddTarget);
            WaitCursorTargets = false;
            return;
        }

        m_timeToShot -= deltaTime;
        if (m_timeToShot > 0)
            return;

        foreach (Cell cell in m_aimed)
        {
            if (IsHit(cell))
                AddTarget(cell);
        }

        m_timeToShot += SHOT_INTERVAL;
        WaitCursorTargets = --m_shotsLeft > 0;
    }

    /// <summary>Reports a hit by hand.</summary>
    public void AddTarget(Cell cell) => (m_hit ??= []).Add(cell);

    /// <summary>Reports by hand that a shot flew through a unit.</summary>
    public void OnPass(Unit unit) => m_passedUnit = unit;

    public Unit? PeekPassedUnit()
    {
        Unit? unit = m_passedUnit;
        m_passedUnit = null;
        return unit;
    }

    public List<Cell>? PeekCursorTargets()
    {
        List<Cell>? cells = m_hit;
        m_hit = null;
        return cells;
    }

    public void CreateEffectOnTargets(Unit caster, AbilityAction action, IReadOnlyList<Cell> targets) { }

    private bool IsHit(Cell cell) =>
        cell.IsLiving
        && !cell.Unit.Conditions.Has(ConditionType.Invisibility)
        && !(logic.Ability.Type == AbilityType.Auto && cell.Unit.TryDodge());
}
