namespace Engine;

/// <summary>
/// Scrolls the children of its object inside the frame that the object's widget gives. The object moves with the content and the frame
/// is moved back, so no vertex changes. Drags and the wheel reach it from every hit area inside.
/// </summary>
public class ScrollView : Component
{
    private const float USUAL_MOMENTUM = 35, FRICTION = 3.5f, FRICTION_OUTSIDE = 30, RETURN_STRENGTH = 14, WHEEL_STRENGTH = 20;
    private const float WHEEL_STEP = 130, RUBBER = 0.4f, SLOWEST = 12, CATCH_SPEED = 240, VELOCITY_STRENGTH = 25, NEAR = 0.25f;

    private Bounds m_bounds;
    private Vector2 m_wheelLeft, m_draggedThisFrame;
    private int m_measuredAt = -1;

    [Serialize] public bool horizontal { get; set; }
    [Serialize] public bool vertical { get; set; } = true;

    /// <summary>Takes no input and doesn't move by itself.</summary>
    [Serialize] public bool paused { get; set; }

    /// <summary>How far a fling carries; 0: not at all.</summary>
    [Serialize] public float momentumAmount { get; set; } = USUAL_MOMENTUM;
    [Serialize] public ScrollBar? barX { get; set; }
    [Serialize] public ScrollBar? barY { get; set; }

    /// <summary>The speed of the content, in units per second.</summary>
    public Vector3 momentum { get; set; }
    public bool dragging { get; private set; }
    public Panel panel => field ??= GetOrAdd<Panel>();
    public bool canMoveX => horizontal && Travel(0) > NEAR;
    public bool canMoveY => vertical && Travel(1) > NEAR;

    /// <summary>How far it is scrolled: from 0 at the left and the top to 1.</summary>
    public Vector2 amount => new(AmountOn(0), AmountOn(1));

    /// <summary>How far the content lies from where it starts, in the view's own space.</summary>
    public Vector2 scrolled => new(-StepTo(0, 0), -StepTo(1, 0));

    /// <summary>The content in the view's own space, padding included.</summary>
    public Bounds bounds
    {
        get
        {
            LayoutNode? layout = Get<Widget>()?.layout;
            layout?.Settle();
            if (m_measuredAt != (layout?.arrangements ?? 0))
            {
                m_bounds = MeasureContent();
                m_measuredAt = layout?.arrangements ?? 0;
            }
            return m_bounds;
        }
    }

    public event Action<Vector2>? moved;
    public event Action? dragEnded;

    internal ScrollView? outer => transform.parent?.InParents<ScrollView>();

    /// <summary>The frame, which fades only at an edge that the content goes on past, and doesn't cut where nothing scrolls.</summary>
    internal ClipRegion clipRegion
    {
        get
        {
            Rect frame = panel.localRect;
            Vector4 edges = ClipRegion.Of(frame, default).edges, fade = default;
            for (int axis = 0; axis < 2; axis++)
            {
                if (!Scrolls(axis))
                {
                    edges[axis] -= Panel.SIDE_ROOM;
                    edges[axis + 2] += Panel.SIDE_ROOM;
                    continue;
                }
                float soft = MathF.Min(panel.softness[axis], frame.size[axis] / 4);
                fade[axis] = Mathf.Clamp(frame.min[axis] - bounds.min[axis], 0, soft);
                fade[axis + 2] = Mathf.Clamp(bounds.max[axis] - frame.max[axis], 0, soft);
            }
            return ClipRegion.Of(Rect.MinMax(edges.x, edges.y, edges.z, edges.w), fade);
        }
    }

    /// <summary>Call it after code has moved things in the view; what layout moves is noticed.</summary>
    public void RecalculateBounds() => m_measuredAt = -1;

    public void ResetPosition()
    {
        RecalculateBounds();
        SetDragAmount(0, 0);
    }

    /// <summary>Scrolls to a share of the way from the left and from the top, at once or gliding.</summary>
    /// <param name="bars">Has the scroll bars follow now rather than at the end of the frame.</param>
    public void SetDragAmount(float x, float y, bool bars = false, float seconds = 0)
    {
        Glide(new Vector2(StepTo(0, x), StepTo(1, y)), seconds);
        if (bars)
            ShowOnBars();
    }

    /// <summary>
    /// Goes back to where <see cref="scrolled"/> once was, or as near as the content reaches. False when it is too short.
    /// </summary>
    public bool Return(Vector2 place)
    {
        Vector2 step = place - scrolled, allowed = Allowed(step);
        Glide(allowed, 0);
        return (step - allowed).length <= NEAR;
    }

    public void SetVertical(float value) => Glide(new Vector2(0, StepTo(1, value)), 0);

    /// <summary>Scrolls as little as it takes to show an object of the content whole.</summary>
    public void Reveal(Transform target, float seconds = 0)
    {
        Bounds wanted = Widget.BoundsOf(target, transform, inactive: false);
        Rect frame = panel.localRect;
        Vector2 step = default;
        for (int axis = 0; axis < 2; axis++)
        {
            float margin = Mathf.Clamp((frame.size[axis] - wanted.size[axis]) / 2, 0, panel.softness[axis]);
            step[axis] = Mathf.Clamp(0, frame.min[axis] + margin - wanted.min[axis], frame.max[axis] - margin - wanted.max[axis]);
        }
        Glide(Allowed(step), seconds);
    }

    /// <summary>A distance in the view's own space as one for its position.</summary>
    public Vector3 InParent(Vector2 step) => transform.localRotation * Vector3.Scale(step, transform.localScale);

    /// <summary>Moves the content by a distance in the view's own space, also past its ends.</summary>
    public void MoveBy(Vector3 local)
    {
        Vector2 step = local;
        if (step == Vector2.zero)
            return;
        transform.localPosition += InParent(step);
        panel.clipOffset -= step;
        Get<Widget>()?.layout.MoveFrame(-step);
        if (moved is null)
            return;

        // Listeners are lists that recycle their rows.
        moved(step);
        RecalculateBounds();
    }

    /// <summary>Brings the content back when it has been moved past an end. False when it hasn't.</summary>
    public bool Restrict(bool instant)
    {
        Vector2 back = Allowed(Vector2.zero);
        if (back.length <= NEAR)
            return false;
        if (instant)
            Glide(back, 0);
        return true;
    }

    protected override void OnStart()
    {
        foreach (Transform child in transform)
        {
            if (child.Get<ScrollBar>() is { } bar)
                (barX, barY) = bar.isVertical ? (barX, barY ?? bar) : (barX ?? bar, barY);
        }
        barX?.changed += () => Glide(new Vector2(StepTo(0, barX.value), 0), 0);
        barY?.changed += () => SetVertical(barY.value);
        Restrict(instant: true);
    }

    protected override void OnDisable()
    {
        dragging = false;
        momentum = Vector3.zero;
        m_wheelLeft = Vector2.zero;
    }

    protected override void OnLateFrame()
    {
        if (dragging && Time.unscaledDelta > 0)
            momentum = Vector3.Lerp(momentum, m_draggedThisFrame / Time.unscaledDelta, Spring.Share(VELOCITY_STRENGTH));
        else if (!paused && Get<Spring>() is not { enabled: true })
            Coast();
        m_draggedThisFrame = Vector2.zero;
        ShowOnBars();
    }

    /// <summary>The view that drags on an object go to.</summary>
    internal static ScrollView? Around(SceneObject? target) =>
        target ? target.Get<DragScroll>()?.target.Alive() ?? target.InParents<ScrollView>() : null;

    /// <summary>Stops the view; true when it was moving too fast for a press to be aimed.</summary>
    internal bool Catch()
    {
        bool flying = momentum.length > CATCH_SPEED;
        if (!paused)
            Stop();
        return flying;
    }

    internal void Drag(Vector2 fromPixel, Vector2 toPixel)
    {
        if (paused)
            return;
        dragging = true;
        Vector2 step = UiCamera.ToLocal(transform, toPixel) - UiCamera.ToLocal(transform, fromPixel);
        Vector2 outside = Allowed(Vector2.zero);
        step = new Vector2(canMoveX ? step.x : 0, canMoveY ? step.y : 0);
        for (int axis = 0; axis < 2; axis++)
            step[axis] *= outside[axis] * step[axis] < 0 ? RUBBER : 1;
        m_draggedThisFrame += step;
        MoveBy(step);
    }

    internal void EndDrag()
    {
        dragging = false;
        momentum *= momentumAmount / USUAL_MOMENTUM;
        dragEnded?.Invoke();
    }

    internal void Wheel(float notches)
    {
        Vector2 left = m_wheelLeft + (canMoveY ? Vector2.down : Vector2.right) * (notches * WHEEL_STEP);
        Stop();
        m_wheelLeft = left;
    }

    private bool Scrolls(int axis) => axis == 0 ? horizontal : vertical;

    private float Travel(int axis) => MathF.Max(bounds.size[axis] - panel.localRect.size[axis], 0);

    /// <summary>The step that takes the content to a share of its way.</summary>
    private float StepTo(int axis, float share)
    {
        if (!Scrolls(axis))
            return 0;
        Rect frame = panel.localRect;
        return axis == 0 ? frame.xMin - bounds.min.x - Travel(0) * share : frame.yMax - bounds.max.y + Travel(1) * share;
    }

    private float AmountOn(int axis) => Mathf.InverseLerp(StepTo(axis, 0), StepTo(axis, 1), 0);

    /// <summary>The nearest step that leaves the content within its ends.</summary>
    private Vector2 Allowed(Vector2 step) =>
        new(Mathf.Clamp(step.x, StepTo(0, 1), StepTo(0, 0)), Mathf.Clamp(step.y, StepTo(1, 0), StepTo(1, 1)));

    private void Stop()
    {
        momentum = Vector3.zero;
        m_wheelLeft = Vector2.zero;
        Get<Spring>()?.enabled = false;
    }

    private void Glide(Vector2 step, float seconds)
    {
        Stop();
        if (seconds > 0)
            Spring.Begin(obj, transform.localPosition + InParent(step), 5 / seconds);
        else
            MoveBy(step);
    }

    private void Coast()
    {
        if (m_wheelLeft != Vector2.zero)
        {
            Vector2 step = Allowed(m_wheelLeft.length < 1 ? m_wheelLeft : m_wheelLeft * Spring.Share(WHEEL_STRENGTH));
            m_wheelLeft = step.length < 0.01f ? Vector2.zero : m_wheelLeft - step;
            MoveBy(step);
            return;
        }

        MoveBy(momentum * Time.unscaledDelta);
        Vector2 back = Allowed(Vector2.zero);
        bool outside = back.length > NEAR;
        momentum = momentum.length < SLOWEST ? Vector3.zero : momentum * (1 - Spring.Share(outside ? FRICTION_OUTSIDE : FRICTION));
        if (back.length > 0.01f)
            MoveBy(outside ? back * Spring.Share(RETURN_STRENGTH) : back);
    }

    private void ShowOnBars()
    {
        for (int axis = 0; axis < 2; axis++)
            (axis == 0 ? barX : barY).Alive()?.Show(AmountOn(axis), Travel(axis) > NEAR ? 1 - Travel(axis) / bounds.size[axis] : 1);
    }

    private Bounds MeasureContent()
    {
        Bounds content = Widget.BoundsOf(transform, transform, inactive: false);
        if (Get<Widget>() is not { } widget)
            return content;
        Vector4 padding = widget.padding;
        if (widget.layout.isFree)
            return Bounds.MinMax(content.min - new Vector3(padding.x, padding.y, 0), content.max + new Vector3(padding.z, padding.w, 0));

        // Laid-out content starts at the frame's corner, whatever badges hang over it, and reaches as far as layout or code has put it.
        Rect rest = widget.localRect with { x = widget.localRect.x - widget.scrolled.x, y = widget.localRect.y - widget.scrolled.y };
        float right = MathF.Max(rest.xMax, content.max.x + padding.z), bottom = MathF.Min(rest.yMin, content.min.y - padding.y);
        return Bounds.MinMax(new Vector3(rest.xMin, bottom, 0), new Vector3(right, rest.yMax, 0));
    }
}
