/*
 * Fits on frames while enabled and on Screen.resized, both through ScreenSizeChanged. Room
 * measures the container or canvas, and SizeFor turns that into a size by the style. The result
 * goes to the widget, else to the panel's clip region, else to the object's scale.
 */
namespace Game.UI;

/// <summary>
/// Sizes its object after another one, or after the canvas, less a padding; once unless told otherwise, and when the screen is resized.
/// </summary>
public sealed class UIStretch1 : Component
{
    [Serialize] public SceneObject? container;
    [Serialize] public Style style;
    [Serialize] public bool runOnlyOnce = true;
    [Serialize] public Vector2 relativeSize = Vector2.one, initialSize = Vector2.one;
    [Serialize] public Vector2 borderPadding;

    /// <summary>The last two take the proportions that the widget has.</summary>
    public enum Style
    {
        None = 0, Horizontal = 1, Vertical = 2, Both = 3, BasedOnHeight = 4, FillKeepingRatio = 5, FitInternalKeepingRatio = 6,
        FillKeepingRatioUsingIgnoringInitialSize = 7, FitInternalKeepingRatioIgnoringInitialSize = 8,
    }

    public void ScreenSizeChanged()
    {
        // Returns before the component can be disabled below, so a playing animation only puts the
        // fit off to a later frame.
        if (style == Style.None || StretchMath.IsAnimated(this))
            return;

        bool across = style != Style.Vertical;
        bool up = style != Style.Horizontal;
        Vector2 size = SizeFor(Room()) - borderPadding;
        // Resize drops fractions, so 99.6 must be rounded here to become 100 and not 99.
        if (Get<Widget>())
            StretchMath.Resize(this, new Vector2(MathF.Round(size.x), MathF.Round(size.y)), across, up);
        else if (Get<Panel>() is { baseClip: var clip } panel)
            panel.baseClip = new Vector4(clip.x, clip.y, across ? size.x : clip.z, up ? size.y : clip.w);
        else
            StretchMath.Resize(this, size, across, up);
        // Only ever turns the component off; the resize event still reaches it, since that
        // subscription lasts until OnDestroy.
        enabled &= !runOnlyOnce;
    }

    protected override void OnWake() => Screen.resized += ScreenSizeChanged;

    protected override void OnDestroy() => Screen.resized -= ScreenSizeChanged;

    protected override void OnFrame() => ScreenSizeChanged();

    private Vector2 Room()
    {
        // The diagonal between opposite world corners, turned into the parent's space, where this
        // object's own size counts.
        if (container?.Get<Widget>() is { worldCorners: var corners })
            return transform.parent?.VectorToLocal(corners[2] - corners[0]) ?? corners[2] - corners[0];
        return container is null || container.Get<Panel>()
            ? StretchMath.RoomIn(container?.Get<Panel>())
            : Widget.BoundsOf(container.transform, transform.parent ?? container.transform, inactive: false).size;
    }

    /// <summary>
    /// With proportions of 1 by 1 in a room of 1600 by 900, filling gives 1600 by 1600 and fitting
    /// 900 by 900.
    /// </summary>
    private Vector2 SizeFor(Vector2 room) => style switch
    {
        Style.BasedOnHeight => relativeSize * room.y,
        Style.FillKeepingRatio or Style.FitInternalKeepingRatio =>
            StretchMath.KeepRatio(initialSize, room, style == Style.FillKeepingRatio),
        Style.FillKeepingRatioUsingIgnoringInitialSize or Style.FitInternalKeepingRatioIgnoringInitialSize =>
            StretchMath.KeepRatio(Get<Widget>()?.localSize ?? initialSize, room, style == Style.FillKeepingRatioUsingIgnoringInitialSize),
        _ => Vector2.Scale(room, relativeSize),
    };
}
