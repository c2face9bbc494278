namespace Game.UI;

/// <summary>
/// Turns a ship's model by dragging across this area: round its upright axis, and a little towards the eye. It coasts to rest.
/// </summary>
public sealed class ShipRotateWidget : Form
{
    private const float LEAST_MOMENTUM = 0.0001f;
    private const float DRAG_SHARE = 0.67f;
    private const float KEPT_PER_MILLISECOND = 0.991f;
    private const float COAST = 0.06f;
    private const float SECRET_DEGREES = 1500;

    private static readonly string[] s_secretModels = ["ship_r2_m_evilmask(Clone)", "ship_r2_m_evilmask_skin1(Clone)"];

    /// <summary>How much of a drag goes on after it, in hundredths.</summary>
    [Serialize] private float momentumAmount = 12;

    /// <summary>What is turned.</summary>
    [Serialize] private SceneObject? go;

    /// <summary>Degrees for each unit of the canvas.</summary>
    [Serialize] private float multiplier = 0.3f;
    [Serialize] private float m_horAxisMinRotation = -15;
    [Serialize] private float m_horAxisMaxRotation = 20;
    [Serialize] private float m_resetDuration = 0.4f;
    [Serialize] private Curve? m_resetMethod;

    /// <summary>Seconds after the last drag until the model turns back by itself; 0 or less: never.</summary>
    [Serialize] private float m_resetRotationAfter = -1;

    private Vector2 m_lastPos;
    private bool m_pressed;
    private Vector2 m_momentum;
    private float m_restMilliseconds;
    private double m_lastDragTimestamp = -1;
    private float m_secretFlappyAngle;
    private Vector3 m_targetRotation;
    private float m_totalHorzRotation;
    private Routine? m_reset;

    public void SetObject(SceneObject? model)
    {
        StopReset();

        // A window that is shown again hands over the ship that it had, as the player left it.
        if (model != go)
            m_totalHorzRotation = 0;
        go = model;
        m_secretFlappyAngle = 0;
    }

    /// <summary>Sets how the model rests, in Euler angles below its parent, and turns it there.</summary>
    public void Reset(Vector3 startRot, bool instant)
    {
        m_targetRotation = startRot;
        Reset(instant);
    }

    public void Reset(bool instant)
    {
        StopReset();
        m_momentum = default;
        if (!go)
            return;

        if (instant || !obj.active)
        {
            go.transform.localEulerAngles = m_targetRotation;
            m_totalHorzRotation = 0;
        }
        else
        {
            m_reset = StartRoutine(TurnBack(go.transform));
        }
    }

    protected override void OnEnabled()
    {
        m_momentum = default;
        m_pressed = false;
    }

    private void OnPress(bool pressed)
    {
        m_pressed = pressed;
        if (!pressed)
            return;

        StopReset();
        m_lastPos = PointerPlace();
    }

    private void OnDrag(Vector2 delta)
    {
        // Two fingers don't agree on a direction.
        if (Input.touchCount > 1)
            return;

        // A turn of the ship must not also press what lies under the pointer when it ends.
        if (UiCamera.touch is { click: ClickMode.Always } touch)
            touch.click = ClickMode.SmallMovement;

        Vector2 place = PointerPlace(), offset = place - m_lastPos;
        m_lastPos = place;
        m_momentum += offset * (DRAG_SHARE * 0.01f * momentumAmount);
        m_lastDragTimestamp = Time.now;
        if (!go)
            return;

        Turn(offset);
        SeekSecret(go, multiplier * offset.x);
    }

    protected override void OnUpdate()
    {
        if (!go)
            return;

        if (m_resetRotationAfter > 0 && m_lastDragTimestamp > 0 && !m_pressed && Time.now - m_lastDragTimestamp > m_resetRotationAfter)
        {
            Reset(instant: false);
            m_lastDragTimestamp = -1;
        }

        Vector2 step = Dampen();
        if (!m_pressed && step.length > 0)
            Turn(step);
    }

    private Vector2 PointerPlace() => UiCamera.touch is { } touch ? UiCamera.ToLocal(transform, touch.position) : default;

    /// <summary>
    /// The way that the model coasts in this frame. The loss is counted in whole milliseconds, and what is left of one waits.
    /// </summary>
    private Vector2 Dampen()
    {
        if (m_momentum.length <= LEAST_MOMENTUM)
        {
            m_momentum = default;
            m_restMilliseconds = 0;
            return default;
        }

        float passed = MathF.Min(Time.delta, 1) * 1000 + m_restMilliseconds, whole = MathF.Floor(passed);
        m_restMilliseconds = passed - whole;
        float kept = MathF.Pow(KEPT_PER_MILLISECOND, whole);
        Vector2 step = m_momentum * ((kept - 1) / MathF.Log(KEPT_PER_MILLISECOND) * COAST);
        m_momentum *= kept;
        return step;
    }

    private void Turn(Vector2 way)
    {
        go!.transform.Rotate(new Vector3(0, -way.x * multiplier, 0));
        float tilted = Mathf.Clamp(m_totalHorzRotation + way.y * multiplier, m_horAxisMinRotation, m_horAxisMaxRotation);
        go.transform.Rotate(new Vector3(tilted - m_totalHorzRotation, 0, 0), Space.World);
        m_totalHorzRotation = tilted;
    }

    private void SeekSecret(SceneObject model, float degrees)
    {
        m_secretFlappyAngle += degrees;
        if (m_secretFlappyAngle <= SECRET_DEGREES || !s_secretModels.Contains(model.name))
            return;

        m_secretFlappyAngle = 0;
        GameStateTransitionTask.Start(GameState.Flappy);
    }

    private void StopReset()
    {
        StopRoutine(m_reset);
        m_reset = null;
    }

    private IEnumerator TurnBack(Transform model)
    {
        Vector3 from = model.localEulerAngles;
        float tilt = m_totalHorzRotation;
        for (float time = 0; time < m_resetDuration && model; time += Time.delta)
        {
            float share = m_resetMethod?.Evaluate(time / m_resetDuration) ?? time / m_resetDuration;
            model.localEulerAngles = from + new Vector3(
                Mathf.DeltaAngle(from.x, m_targetRotation.x),
                Mathf.DeltaAngle(from.y, m_targetRotation.y),
                Mathf.DeltaAngle(from.z, m_targetRotation.z)) * share;
            m_totalHorzRotation = tilt * (1 - share);
            yield return null;
        }

        if (model)
            model.localEulerAngles = m_targetRotation;
        m_totalHorzRotation = 0;
    }
}
