namespace Game.UI;

/// <summary>
/// Base of the small windows that explain a control. The body stands beside the control, on the side with more room
/// and wholly on the screen; a tap beside it or the back key closes it.
/// </summary>
public abstract class TooltipWindowBase : Window
{
    /// <summary>The body.</summary>
    [Serialize] protected Transform? m_tooltip;

    [Serialize] protected float m_tooltipLeftOffset, m_tooltipRightOffset, m_tooltipTopOffset;

    /// <summary>The control that is explained; without one the body is centred.</summary>
    public Transform? StickTo { get; set; }

    /// <summary>For tooltips that lead on to a search of where to get the thing.</summary>
    public Action? OnSearchOpened { get; set; }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        OnBackgroundClick(Close);
    }

    protected override void OnHide() => OnSearchOpened = null;

    /// <summary>After <see cref="Window.OnShow"/>, since the body is as large as its texts make it.</summary>
    protected override void OnContentReady()
    {
        if (m_tooltip is not { parent: { } frame })
            return;

        Bounds body = Widget.BoundsOf(m_tooltip, frame, inactive: false);
        Vector2 middle = StickTo ? Beside(AreaOf(StickTo, frame), body.size / 2, frame) : Vector2.zero;
        m_tooltip.localPosition = (Vector2)(m_tooltip.localPosition - body.center) + middle;
    }

    /// <summary>A line ends with its words, however wide its field is: beside the field the body would lie over other things.</summary>
    private static Bounds AreaOf(Transform control, Transform frame)
    {
        Bounds area = Widget.BoundsOf(control, frame, inactive: false);
        if (control.Get<Label>() is { alignment: TextAlign.Left, maxLines: 1 } line)
            area.max.x = area.min.x + area.size.x * MathF.Min(line.printedSize.x / line.localRect.width, 1);
        return area;
    }

    private Vector2 Beside(Bounds control, Vector2 half, Transform frame)
    {
        var wanted = new Vector2(
            control.center.x > 0 ? control.min.x - half.x + m_tooltipRightOffset : control.max.x + half.x - m_tooltipLeftOffset,
            control.max.y - half.y + m_tooltipTopOffset);
        Vector3[] corners = GetOrAdd<Panel>().worldCorners;
        Vector2 low = frame.PointToLocal(corners[0]), high = frame.PointToLocal(corners[2]);
        return Vector2.Min(Vector2.Max(wanted, low + half), high - half);
    }
}
