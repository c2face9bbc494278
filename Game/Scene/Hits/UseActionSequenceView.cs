using SequenceParam = Game.Data.AbilityActionSequence.Param.Type;

namespace Game.Scene;

/// <summary>One cell that an effect has hit, and where.</summary>
public readonly record struct HitReport(UseActionSequence Run, Cell Cell, Vector3 Point)
{
    public override string ToString() => $"{Run.Caster.Cell} {Run.Caster.Name} hits {Cell} with {Run.Sequence.Effect} at {Point}";
}

/// <summary>
/// The scene's half of one run of a sequence. It aims, fires the effect, judges what that touches, and collects the cells that were hit.
/// The rules take them once a frame, and wait for as long as the effect exists.
/// </summary>
public sealed partial class UseActionSequenceView(UseActionSequence logic) : IUseActionSequenceView
{
    private List<Cell>? m_cursorTargets;
    private Unit? m_passedUnit;
    private Ship? m_cursorTarget;
    private SceneObject? m_triggerEffect;

    /// <summary>A run is about to make its effect. Both events are for logs and checks; the rules don't listen.</summary>
    public static event Action<UseActionSequence>? Firing;

    public static event Action<HitReport>? Reported;

    public bool WaitCursorTargets { get; private set; } = true;
    public Vector3 CursorPosition { get; private set; }

    /// <summary>The cells that automatic targeting last chose for this run; null while it was never asked.</summary>
    public IReadOnlyList<Cell>? AutoTargets { get; private set; }

    /// <summary>The aimed ship, or the form that has taken its place since.</summary>
    public Ship? CursorTarget => m_cursorTarget = m_cursorTarget?.Cell is { } cell ? cell.Current.Unit as Ship : m_cursorTarget;

    private Unit Caster => logic.Caster;
    private AbilityActionSequence Sequence => logic.Sequence;
    private ActionTarget AutoTarget => Sequence.GetAutoTarget(logic.Ability);
    private IEnumerable<Cell> SideCells => Caster.Battlefield?.GetAllCells().Where(cell => PassesSide(cell.Side)) ?? [];

    /// <summary>The middle of the rows of some cells, occupied or not.</summary>
    public static Vector3 GetCenter(IEnumerable<Cell> cells) => Mean(cells.Select(cell => cell.Anchor?.parent?.position)) ?? Vector3.zero;

    public bool OnInit()
    {
        if (Caster.Battlefield is not { } field)
            return false;

        bool isActive = logic.Ability.Type == AbilityType.Active;
        if (isActive && Caster.Player is { } player && player.TryGetCursorPosition(out Vector3 point))
            AimByHand(player, point);
        else if (isActive && AutoTarget is ActionTarget.Predefined or ActionTarget.SmartPredefined)
            AimAtFleet(field);
        else if (AutoTarget == ActionTarget.AllCells && Sequence.HitType is SequenceHitType.HitAll or SequenceHitType.HitTarget)
            CursorPosition = Mean(SideCells.Select(cell => cell.Anchor?.position)) ?? CursorPosition;
        else
            return AimAutomatically();

        return true;
    }

    public TransitionStatus Update(UseActionSequenceState state, float deltaTime)
    {
        if (state == UseActionSequenceState.CreateEffect)
        {
            Firing?.Invoke(logic);
            Guard(Sequence.Effect, OnCreateCasterEffect);
        }

        return TransitionStatus.Done;
    }

    public void UpdateTargets(float deltaTime) => WaitCursorTargets = m_triggerEffect;

    public Unit? PeekPassedUnit()
    {
        Unit? unit = m_passedUnit;
        m_passedUnit = null;
        return unit;
    }

    public List<Cell>? PeekCursorTargets()
    {
        List<Cell>? cells = m_cursorTargets;
        m_cursorTargets = null;
        return cells;
    }

    public void CreateEffectOnTargets(Unit caster, AbilityAction action, IReadOnlyList<Cell> targets)
    {
        if (action.TryGetParamExpression(SequenceParam.IgnoreEffect, out _)
            || DataLoader.LoadAbilityEffect(action.Effect) is not { } template)
            return;

        List<Unit> ships = [.. targets.Select(cell => cell.Unit).OfType<Unit>().Where(unit => unit.LiveBody)];
        if (ships.Count > 0 && !template.Get<LifeTime>())
            KzLog.Error($"{template.name} has no LifeTime. FIX IT!");
        else
            Guard(template.name, () => ships.ForEach(ship => CreateEffectOnTarget(template, caster, action, ship)));
    }

    private static Vector3? Mean(IEnumerable<Vector3?> points) =>
        points.OfType<Vector3>().ToList() is { Count: > 0 } known ? known.Aggregate((sum, point) => sum + point) / known.Count : null;

    /// <summary>A broken effect never stops a battle: its life time still ends it, and with it the ability.</summary>
    private static void Guard(string effect, Action show)
    {
        try
        {
            show();
        }
        catch (Exception error)
        {
            Log.Write(new InvalidOperationException($"The effect \"{effect}\" failed: {error.Message}", error));
        }
    }

    private static void CreateEffectOnTarget(SceneObject template, Unit caster, AbilityAction action, Unit target)
    {
        bool Has(SequenceParam param) => action.TryGetParamExpression(param, out _);

        ShipView view = target.Body!;
        SceneObject effect = Fx.Spawn(template, view.Behaviour.WorldPosition, view.transform.rotation)!;
        LifeTime life = effect.Get<LifeTime>()!;
        if (action.TryGetParam(SequenceParam.LifeTime, out float seconds))
            life.Reset(seconds);

        if (action.Type == ActionType.ConditionAdd)
        {
            var type = (ConditionType)action.GetConditionType();
            bool endsWithTarget = !Has(SequenceParam.DoesntDestroyOnTargetDeath);
            life.DestroyCondition = () => endsWithTarget && (target.IsDead || !target.Conditions.Has(type));
            life.IsDestroyAllowed = () => !target.Conditions.Has(type);
        }

        if (Has(SequenceParam.DestroyOnCasterDeath))
            life.DestroyCondition = () => caster.IsDead;
        if (Has(SequenceParam.NoSound))
            Fx.Silence(effect);
        if (Has(SequenceParam.Sticky))
            Fx.Stick(effect.transform, view.Model);

        effect.Get<FxShipShell>()?.Action(view);
        effect.Get<FxLink>()?.Action(caster, caster.GetTransform(), view.Model);
    }

    private void AimByHand(Player player, Vector3 point)
    {
        m_cursorTarget = player.TryGetCursorTarget(out Unit? locked) ? locked as Ship : null;
        CursorPosition = CursorTarget.Body?.Behaviour.WorldPosition ?? point;
    }

    /// <summary>
    /// At the middle of the living ships. The smart aim takes the left one where that middle would be the gap between two.
    /// </summary>
    private void AimAtFleet(Battlefield field)
    {
        IEnumerable<Unit> ships = field.GetAliveUnits().Where(unit => PassesSide(unit.Side));
        CursorPosition = Mean(ships.Select(unit => unit.Body?.WorldPosition)) ?? CursorPosition;
        if (AutoTarget == ActionTarget.SmartPredefined
            && field.GetAliveUnits(Caster.Side.Opposite()) is [{ Cell.Position: BattlePos.Left } left, { Cell.Position: BattlePos.Right }])
            CursorPosition = left.GetWorldPosition();
    }

    /// <summary>With several cells the aim stays at the middle of the field.</summary>
    private bool AimAutomatically()
    {
        IReadOnlyList<Cell> cells = FindAutoTargets();
        if (cells is not [var cell])
            return cells.Count > 0;

        m_cursorTarget = cell.Unit as Ship;
        if (CursorTarget.Body is { } view)
            CursorPosition = logic.Ability.Type is AbilityType.Auto or AbilityType.Passive ? view.Behaviour.WorldPosition
                : view.WorldPosition;
        else if (cell.IsEmpty)
            CursorPosition = cell.Anchor?.position ?? CursorPosition;
        return true;
    }

    private IReadOnlyList<Cell> FindAutoTargets() => AutoTargets =
        AbilityTargets.GetForAutoCursor(Caster, Sequence, Caster.Battlefield!.GetAllCells(), logic.Ability, logic.PredefinedTargets);

    private void AddTarget(Cell? cell, Vector3? point = null)
    {
        if (cell == null)
            return;

        (m_cursorTargets ??= []).Add(cell);
        Reported?.Invoke(new HitReport(logic, cell, point ?? cell.Unit?.GetWorldPosition() ?? CursorPosition));
    }

    /// <summary>For effects that need no contact to find their targets.</summary>
    private void AddAimedTargets()
    {
        if (CursorTarget is { } target)
        {
            AddTarget(target.Cell);
            return;
        }

        foreach (Cell cell in FindAutoTargets())
            AddTarget(cell);
    }
}
