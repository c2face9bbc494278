namespace Engine;

/// <summary>A track, which is the object's widget, with a thumb that can be dragged. It hides while everything is in view.</summary>
public class ScrollBar : Component
{
    private const float SHORTEST_THUMB = 48;

    private float m_value, m_grip;

    [Serialize] public Widget? thumb { get; set; }

    /// <summary>From 0 at the left or the top to 1.</summary>
    public float value
    {
        get => m_value;
        set
        {
            value = Mathf.Clamp01(value);
            if (value == m_value)
                return;
            Show(value, size);
            changed?.Invoke();
        }
    }

    /// <summary>The share of the content that is in view.</summary>
    public float size { get; set; } = 1;

    public event Action? changed;

    internal bool isVertical => track.height > track.width;

    private Widget track => GetOrAdd<Widget>();
    private float trackLength => isVertical ? track.height : track.width;
    private float thumbLength => MathF.Round(MathF.Min(MathF.Max(trackLength * size, SHORTEST_THUMB), trackLength));

    /// <summary>How far the pointer is from the start of the track.</summary>
    private float pointerAlong =>
        UiCamera.ToLocal(transform, Input.pointer) is var point && isVertical ? track.localRect.yMax - point.y
            : point.x - track.localRect.xMin;

    protected override void OnLateFrame() => Show(m_value, size);

    /// <summary>Follows the view without telling it.</summary>
    internal void Show(float position, float share)
    {
        m_value = position;
        size = share;
        track.opacity = share < 1 ? 1 : 0;
        Get<Collider>()?.enabled = share < 1;
        if (!thumb)
            return;

        float middle = (trackLength - thumbLength) * position + thumbLength / 2;
        Rect rect = track.localRect;
        if (isVertical)
        {
            thumb.height = (int)thumbLength;
            thumb.transform.localPosition = new Vector3(rect.center.x, rect.yMax - middle, 0);
        }
        else
        {
            thumb.width = (int)thumbLength;
            thumb.transform.localPosition = new Vector3(rect.xMin + middle, rect.center.y, 0);
        }
    }

    private void OnPress(bool pressed)
    {
        if (!pressed)
            return;
        UiEvents.touch.captured = true;
        m_grip = pointerAlong - (trackLength - thumbLength) * m_value;
        if (m_grip < 0 || m_grip > thumbLength)
            m_grip = thumbLength / 2;
        OnDrag(Vector2.zero);
    }

    private void OnDrag(Vector2 delta) => value = (pointerAlong - m_grip) / MathF.Max(trackLength - thumbLength, 1);
}
