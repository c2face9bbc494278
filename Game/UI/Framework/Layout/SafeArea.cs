/*
 * Compares the safe area, units per pixel and window scale with those last fitted, and only on a
 * change resizes and centres the widget, then raises OnUpdateTransform.
 */
namespace Game.UI;

/// <summary>Keeps its widget on the part of the screen that no notch or rounded corner hides.</summary>
public sealed class SafeArea : Component
{
    private (Rect Area, float UnitsPerPixel, Vector3 Scale) m_fitted;

    public event Action? OnUpdateTransform;

    protected override void OnWake() => OnFrame();

    protected override void OnFrame()
    {
        (Rect Area, float UnitsPerPixel, Vector3 Scale) now =
            (Area: Screen.safeArea, UnitsPerPixel: UiRoot.unitsPerPixel, Scale: InParents<Window>()?.transform.localScale ?? Vector3.one);
        // A scale of zero would divide by zero below; m_fitted stays unset, so a later frame tries
        // again.
        if (now == m_fitted || now.Scale.x == 0 || now.Scale.y == 0)
            return;

        m_fitted = now;
        var toUnits = new Vector2(now.UnitsPerPixel / now.Scale.x, now.UnitsPerPixel / now.Scale.y);
        StretchMath.Resize(this, Vector2.Scale(now.Area.size, toUnits), across: true, up: true);
        transform.localPosition = Vector2.Scale(now.Area.center - new Vector2(Screen.width, Screen.height) / 2, toUnits);
        OnUpdateTransform?.Invoke();
    }
}
