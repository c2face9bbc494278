namespace Game.Scene;

// The view's own place under its cell's anchor: its row, and the drift of interceptors.
public partial class ShipView
{
    private static readonly SeededRandom s_random = new(nameof(ShipView));

    private IdleState m_idleState;
    private float m_idleAnimTimer;
    private float m_idleAnimCooldown;
    private Action? m_onArrived;

    /// <summary>Where in its row an interceptor hovers.</summary>
    public enum IdleState { Middle = 0, Front = 1, Back = 2 }

    /// <summary>How far the ship has moved up from its own row.</summary>
    public float RowShift { get; private set; }

    /// <summary>Held by a gravity field: it neither drifts, moves up nor dodges.</summary>
    public bool GravityField { get; private set; }

    /// <summary>An ability's effect moves the ship.</summary>
    public bool MoveEffect { get; private set; }

    /// <summary>Its whole fleet flies in, on to the next wave, or away.</summary>
    public bool IsUnderWay => ShipCellAnimatorStateMachine.IsUnderWay(transform.parent);

    private bool Drifts =>
        Mode == ShipViewMode.Battle && Ship is { Data.Class: UnitClass.Interceptor, Cell.Position: BattlePos.Left or BattlePos.Right };

    public void OnMoveEffect(bool active) => MoveEffect = active;

    public void SetGlobalPosition(Vector3 position) => KzTween.MoveTo(transform, position, 0);

    /// <summary>Moves up to a row. An order that comes during a cast is lost.</summary>
    public void ShiftRow(float shift, float delay)
    {
        if (State != ShipViewState.Idle)
            return;

        RowShift = shift;
        BattleSettings.RowShift config = BattleSettings.Instance.RowShiftConfig;
        MoveAlongRow(shift, config.RowShiftTime, delay, config.RowShiftEaseCurve);
    }

    public void ShiftRowNow(float shift)
    {
        RowShift = shift;
        RestorePosition();
    }

    public void RestorePosition() => transform.localPosition = Vector3.forward * RowShift;

    /// <summary>After an ability: back to the row, unless the ship has only drifted along it.</summary>
    internal void ReturnToRow()
    {
        if (MoveEffect || m_idleState == IdleState.Middle || transform.localPosition.WithZ(0) != Vector3.zero)
            RestorePosition();
    }

    protected override void OnTriggerEnter(TriggerEventData data) => GravityField |= data.type == ColliderType.Gravity;

    protected override void OnTriggerExit(TriggerEventData data) => GravityField &= data.type != ColliderType.Gravity;

    private void PrepareMoves()
    {
        // Its whole row may still be flying to the next wave.
        m_onArrived = () => SetBoostsActive(IsUnderWay);
        KzTween.GetInstance(transform)!.ExpectMoves();
    }

    private void ResetIdleCooldown()
    {
        BattleSettings.IdleSettings config = BattleSettings.Instance.IdleConfig;
        m_idleAnimTimer = 0;
        m_idleAnimCooldown = Mathf.Lerp(config.InterceptorsIdleMinTime, config.InterceptorsIdleMaxTime, s_random.NextSingle());
    }

    private void UpdateIdle()
    {
        if (!Drifts || State != ShipViewState.Idle || GravityField || MoveEffect)
            return;

        m_idleAnimTimer += Time.delta;
        if (m_idleAnimTimer <= m_idleAnimCooldown)
            return;

        ResetIdleCooldown();
        var next = (IdleState)s_random.Next((int)IdleState.Back + 1);
        if (next == m_idleState)
            return;

        m_idleState = next;
        BattleSettings.IdleSettings config = BattleSettings.Instance.IdleConfig;
        float shift = config.InterceptorsIdleDelta * next switch { IdleState.Front => 1, IdleState.Back => -1, _ => 0 };
        MoveAlongRow(RowShift + shift, m_idleAnimCooldown / 2, 0, config.InterceptorsIdelEaseCurve);
    }

    private void MoveAlongRow(float z, float time, float delay, Curve ease)
    {
        if (GravityField)
            return;

        // The move that this one replaces puts its boosts out as it stops.
        KzTween.Stop(transform, KzTween.Type.MoveTo);
        if (transform.localPosition.z < z)
            SetBoostsActive(true);

        KzTween.MoveTo(transform, Vector3.forward * z, time, delay, false, Space.Local, ease, null, null, onComplete: m_onArrived);
    }
}
