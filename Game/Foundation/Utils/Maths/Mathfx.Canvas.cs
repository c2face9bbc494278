namespace Game.Foundation;

// A canvas is given by the widget that is its rectangle; positions on it count from that widget's pivot.
public static partial class Mathfx
{
    public static Vector3 ViewportToCanvasPosition(Widget canvas, Vector3 viewportPos) =>
        new((viewportPos.x - canvas.pivotOffset.x) * canvas.width, (viewportPos.y - canvas.pivotOffset.y) * canvas.height, viewportPos.z);

    /// <summary>Unless allowed off the screen, a point behind the camera lands on the bottom edge, mirrored.</summary>
    public static Vector3 WorldToCanvasPosition(Widget canvas, Camera camera, Vector3 worldPos, bool allowOffscreen = false)
    {
        Vector3 viewport = camera.WorldToViewport(worldPos);
        return ViewportToCanvasPosition(canvas, viewport.z < 0 && !allowOffscreen ? new Vector3(1 - viewport.x, 0, viewport.z) : viewport);
    }

    public static Vector3 CanvasToWorldPosition(Widget canvas, Camera camera, Vector3 canvasLocalPos) => camera.ViewportToWorld(
        new Vector3(canvasLocalPos.x / canvas.width + canvas.pivotOffset.x, canvasLocalPos.y / canvas.height + canvas.pivotOffset.y, 0));

    /// <summary>Bottom left, top left, top right, bottom right, in an array that the next call overwrites.</summary>
    public static Vector3[] GetRectWorldCorners(UiRect rect) => rect.worldCorners;

    public static Vector3 GetRectWorldSize(UiRect rect)
    {
        Vector3[] corners = rect.worldCorners;
        return corners[2] - corners[0];
    }
}
