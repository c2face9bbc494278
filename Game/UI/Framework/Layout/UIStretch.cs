namespace Game.UI;

/// <summary>
/// Sizes its object after a panel, a widget or the canvas: once, and again whenever its window is shown or the screen resized.
/// Anchors in a template do the plain cases by themselves; this is for keeping a ratio, and for what is no widget.
/// </summary>
public sealed class UIStretch : Component
{
    [Serialize] public Widget? widgetContainer;
    [Serialize] public Panel? panelContainer;
    [Serialize] public Style style;
    [Serialize] public Vector2 relativeSize = Vector2.one, initialSize = Vector2.one;
    [Serialize] public Vector2 sizeOffset;
    [Serialize] private Target mTargetType;

    public enum Style { None = 0, Horizontal = 1, Vertical = 2, Both = 3, BasedOnHeight = 4, FillKeepingRatio = 5,
        FitInternalKeepingRatio = 6 }

    public enum Target { Object = 0, Label = 1, Clipping = 2 }

    /// <summary>Stays as it is when the object lacks such a component.</summary>
    public Target targetType
    {
        get => mTargetType;
        set
        {
            if (value == mTargetType)
                return;

            Type needed = value switch { Target.Label => typeof(Label), Target.Clipping => typeof(Panel), _ => typeof(Widget) };
            if (obj.Get(needed) is not { } found)
            {
                KzLog.Error($"No UI{needed.Name} component found");
                return;
            }

            (found as Panel)?.clipping = Clipping.Soft;
            mTargetType = value;
        }
    }

    public void Fit()
    {
        if (style == Style.None || StretchMath.IsAnimated(this))
            return;

        Vector2 size = SizeFor(!panelContainer && widgetContainer
            ? Vector2.Scale(widgetContainer.localSize, widgetContainer.transform.localScale)
            : StretchMath.RoomIn(panelContainer));
        if (mTargetType == Target.Clipping && Get<Panel>() is { } panel)
            Clip(panel, size);
        else if (mTargetType == Target.Label && style != Style.Vertical)
            Get<Label>()?.width = (int)MathF.Round(size.x);
        else if (mTargetType == Target.Object)
            StretchMath.Resize(this, size, style != Style.Vertical, style != Style.Horizontal);
        enabled = false;
    }

    protected override void OnFrame() => Fit();

    private Vector2 SizeFor(Vector2 room) => style switch
    {
        Style.BasedOnHeight => relativeSize * room.y,
        Style.FillKeepingRatio or Style.FitInternalKeepingRatio =>
            StretchMath.KeepRatio(initialSize, room, style == Style.FillKeepingRatio),
        _ => Vector2.Scale(room, relativeSize) - sizeOffset,
    };

    private void Clip(Panel panel, Vector2 size)
    {
        Vector4 clip = panel.baseClip;
        if (style is Style.Horizontal or Style.Both)
        {
            clip.x = size.x / 2;
            clip.z = size.x;
        }
        if (style is Style.Vertical or Style.Both)
        {
            clip.y = -size.y / 2;
            clip.w = size.y;
        }
        panel.baseClip = clip;
    }
}
